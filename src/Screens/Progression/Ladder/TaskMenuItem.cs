/*
 * Shows a task and lets the player collect its reward. SetTask fills in what stays the same, then
 * starts a loop that calls UpdateTask every second for progress, time left and state. Collecting
 * goes from CollectTaskCompletion through RewardHelper to Collect, and the answer arrives in
 * TaskCollected. In between, isCollecting keeps the refresh from enabling the button again.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A task on a card: how far it is, what it pays, how long is left.</summary>
public sealed class TaskMenuItem : Component
{
    /// <summary>
    /// The greatest width, in the sprite's own units, at which an icon is drawn at double size: 16
    /// is doubled, 17 is not. A missing icon keeps the normal scale.
    /// </summary>
    private const int SmallIcon = 16;

    public Image taskIcon = null!;
    public Label titleText = null!;
    public Label descriptionText = null!;
    public Image bar = null!;
    public Label barText = null!;
    public SceneObject rewardPanel = null!;
    public Label timerText = null!;
    public Button collectButton = null!;
    public Template rewardPrefab = null!;

    private QVTask? task;

    public void SetTask(QVTask shown)
    {
        // A task without a design leaves the card as it was and starts no loop.
        if (shown.TaskDesign is not { } design) return;
        task = shown;
        titleText.Text = design.Name;
        descriptionText.Text = design.Description;
        taskIcon.SetImageSprite(design.IconSprite);
        taskIcon.Object.LocalScale = design.IconSprite?.Width <= SmallIcon ? new(2, 2, 1) : Vector3.One;
        // Rewards of an earlier task are cleared first, or the new ones would be added to them.
        rewardPanel.DestroyChildren();
        foreach (var reward in design.RewardItems) rewardPrefab.Make<TaskMenuItemReward>(rewardPanel).SetReward(reward);
        UpdateTask();
        Run(KeepUpToDate());
    }

    /// <summary>The answer is on its way; until then, the card is refreshed every second.</summary>
    private bool isCollecting;

    public void UpdateTask()
    {
        if (task?.TaskDesign is not { } design) return;
        // A purged task takes its whole card away, so nothing below may run after this.
        if (task.IsPurged)
        {
            Object.Destroy();
            return;
        }
        Get<Image>()!.SetImageSprite(task.ButtonFrameSprite, nativeSize: false, ImageKind.Sliced);
        // Progress 3 of 4 fills 0.75 and 6 of 4 stops at 1. An objective of 0 leaves the bar empty
        // instead of dividing by zero.
        bar.Fill = design.ObjectiveAmount > 0 ? Math.Min(1, (float)task.Progress / design.ObjectiveAmount) : 0;
        barText.Text = $"{Short(task.Progress)}/{Short(design.ObjectiveAmount)}";
        // A task that was completed before it expired is not lost: its card stays bright and its
        // reward can still be collected.
        var isLost = task is { HasExpired: true, Collected: false, IsComplete: false };
        var isOver = isLost || task.Collected;
        var group = Object.GetOrAdd<OpacityGroup>();
        group.Alpha = isOver ? 0.5f : 1;
        group.Interactable = !isOver;
        group.CatchesPointer = !isOver;
        collectButton.Object.Active = task.IsComplete;
        collectButton.Interactable = !task.Collected && !isCollecting;
        // A completed task shows how long its reward can be collected. A reward that is sent needs no such time.
        timerText.Text = isLost
            ? "Expired".Translate().Capitals()
            : TimeUntil(task.IsComplete && !design.SendsReward ? task.PurgeDate : design.AvailableTo);

        static string Short(int number) => number.ToFormattedString(roundUp: true);
        static string TimeUntil(DateTime end) =>
            SharedManager.HasEnd(end) ? SharedManager.ConvertTimeUntil(end) : "";
    }

    public void CollectTaskCompletion()
    {
        if (task?.TaskDesign is { } design) RewardHelper.CollectWithCare(design.RewardItems, () => Collect(design));
    }

    private void Collect(TaskDesign design)
    {
        SoundManager.Instance.PlaySound("vorazir.ogg");
        isCollecting = true;
        collectButton.Interactable = false;
        TaskManager.Instance.CollectTask(design.TaskDesignId, new(Object, TaskCollected));
    }

    private void TaskCollected(string message, bool success, ErrorCode errorCode, string source)
    {
        // Cleared before the refresh, which sets the button from it. After a failure, a completed
        // task that is still uncollected can therefore be tried again.
        isCollecting = false;
        UpdateTask();
        if (success) return;
        // These codes only show the message and let the player go on; any other failure calls for
        // a reload.
        if (errorCode is ErrorCode.NoError or ErrorCode.NonCriticalError or ErrorCode.Warning)
            AlertController.ShowAlert("Oops".Translate(), message, isError: true);
        else AlertController.ShowReloadAlert(message);
    }

    private IEnumerator<Wait> KeepUpToDate()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            UpdateTask();
        }
    }
}
