using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The task that all players work on while the map has a challenge, and how far they are.</summary>
public sealed class GalaxyMapChallengePanel : Component
{
    private const double JoinInterval = 5;

    public Label titleText = null!;
    public Label progressText = null!;
    public Bar foregroundBarImage = null!;

    private QVTask? _currentTask;

    public static bool IsOpen => !UserManager.stationLogin && TaskManager.GetCurrentGlobalTask() != null
        && ChallengeManager.GetActiveGalaxyMapChallengeDesigns()
            .Exists(static challenge => challenge.StartDate < SharedManager.CurrentTime());

    protected override void OnEnabled()
    {
        _currentTask = TaskManager.GetCurrentGlobalTask();
        TaskManager.Instance.taskDesignUpdatedDelegate.Add(this, TaskDesignUpdated);
        Run(Listen());
        // Other players may have gone on with the task while this panel was closed.
        TaskManager.Instance.DownloadTasks(done: null);
        UpdateUI();
    }

    protected override void OnDisabled()
    {
        if (TaskManager.HasInstance) TaskManager.Instance.taskDesignUpdatedDelegate.RemoveFor(this);
        PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Task);
    }

    /// <summary>Joins the channel again and again, since the list of tasks leaves it when it closes.</summary>
    private static IEnumerator<Wait> Listen()
    {
        while (true)
        {
            PusherManager.Instance.SubscribeToChannel(PusherManager.PusherChannelType.Task, "message");
            yield return Wait.Seconds(JoinInterval);
        }
    }

    private void TaskDesignUpdated(int taskDesignId)
    {
        if (_currentTask?.TaskDesignId == taskDesignId) UpdateUI();
    }

    private void UpdateUI()
    {
        if (_currentTask?.TaskDesign is not { } design) return;
        titleText.Text = design.Name;
        progressText.Text =
            $"{Short(design.GlobalProgress)} <color=aqua><b>/{Short(design.ObjectiveAmount)}</b></color>";
        foregroundBarImage.Value =
            design.ObjectiveAmount < 1 ? 1 : (float)design.GlobalProgress / design.ObjectiveAmount;
        Get<Animator>()!.Trigger("pop");
    }

    private static string Short(int count) => count.ToFormattedString(roundUp: true);
}
