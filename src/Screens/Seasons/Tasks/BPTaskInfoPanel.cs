/*
 * Shows one season task in full and lets the player pay to swap a daily one. Fill sets the task,
 * and UpdateTaskInfo redraws everything from it; the same method runs again when tasks are
 * updated, when the countdown ends and after a re-roll. A re-roll goes from RerollTaskClicked
 * through a question to TaskManager, whose answer arrives in RerollCompleted. The task field is
 * shared by all these steps, so it must be set before any redraw.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A task of the season in full. One of the day can be changed for another.</summary>
public sealed class BPTaskInfoPanel : MenuPanel
{
    /// <summary>From this number of changes on, there is no limit worth mentioning.</summary>
    private const int Unlimited = 10000;

    /// <summary>
    /// The running countdown, kept so that a redraw can stop it before another starts.
    /// </summary>
    private GameTask? countdown;
    private QVTask task = null!;

    public Image taskIcon = null!;
    public Label taskDescription = null!;
    public Bar taskProgressBar = null!;
    public Label taskProgressBarText = null!;
    public SceneObject rewardPanel = null!;
    public Image rewardIcon = null!;
    public Label rewardQuantityText = null!;
    public Label unlockTimeText = null!;
    public CostButton refreshButton = null!;

    public void Fill(QVTask shown)
    {
        task = shown;
        UpdateTaskInfo();
    }

    /// <summary>
    /// A new day puts another task into the same place. The panel
    /// must show it, or the player would pay to change an unseen one.
    /// </summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        TaskManager.Instance.taskUpdatedDelegate.Add(this, _ => UpdateTaskInfo());
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Asking HasInstance first avoids reaching for a manager that is already gone when this
        // panel is disabled.
        if (TaskManager.HasInstance) TaskManager.Instance.taskUpdatedDelegate.RemoveFor(this);
    }

    public void UpdateTaskInfo()
    {
        if (task.TaskDesign is not { } design) return;
        // Without this, each redraw of a task that hasn't opened would add one more countdown
        // writing to the same label.
        countdown?.Stop();
        titleText.Text = design.Name;
        taskDescription.Text = design.Description;
        taskIcon.SetImageSprite(design.IconSprite);
        taskProgressBar.Value = BPTaskCard.ShareOf(task);
        taskProgressBarText.Text = BPTaskCard.CountOf(task);
        if (design.RewardItems.FirstOrDefault() is { } reward)
        {
            if (reward.GetSpriteForReward() is { } sprite) rewardIcon.SetImageSprite(sprite);
            rewardQuantityText.Text = reward.quantity.ToString(CultureInfo.InvariantCulture);
        }
        rewardPanel.Active = task.HasStarted;
        unlockTimeText.Object.Active = !task.HasStarted;
        if (!task.HasStarted) countdown = Run(CountDown(design.AvailableFrom));
        var settings = SettingsManager.Instance.settings;
        // The "or" belongs to the pattern, so both daily categories still need a re-roll left and
        // a task that is neither collectable nor collected.
        refreshButton.Object.Active = task is { IsCollectable: false, Collected: false }
            && BPSubTaskPanelController.RerollsLeft > 0
            && design.TaskCategory is TaskCategory.BattlePassDaily or TaskCategory.BattlePassDailyReroll;
        refreshButton.ShowCost(settings.TaskRerollCost.ToVorazirObject(), verb: "Re-roll".Translate());
    }

    private IEnumerator<Wait> CountDown(DateTime opens)
    {
        while (SharedManager.CurrentTime() < opens)
        {
            unlockTimeText.Text = $"{"Unlocks in:".Translate()} {SharedManager.ConvertTimeToString((int)(opens - SharedManager.CurrentTime()).TotalSeconds)}";
            yield return Wait.Seconds(1);
        }
        UpdateTaskInfo();
    }

    private void RerollTaskClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var settings = SettingsManager.Instance.settings;
        // A balance equal to the cost is enough. Too small a balance ends here, before any
        // question or request.
        if (UserManager.Vorazir < settings.TaskRerollCost)
        {
            SharedManager.ShowInsufficientVorazirDialogue(settings.TaskRerollCost.ToVorazirObject());
            return;
        }
        var message = "Are you sure you want to re-roll for a new Task?".Translate();
        // A maximum of 9999 still adds the attempts left to the question; 10000 does not.
        if (settings.TaskRerollMaxCount < Unlimited) message += " " + BPSubTaskPanelController.AttemptsLeft;
        AlertController.ShowOptionPanel("Re-roll Task".Translate(), message, () =>
        {
            // The button stays locked until RerollCompleted, so a second tap can't send another
            // request meanwhile.
            refreshButton.Interactable = false;
            TaskManager.Instance.RefreshDailyTask(task.TaskId,
                new QVSTypedActionCompletionHandler<QVServerMessage>(Object, RerollCompleted));
        });
    }

    /// <summary>Shows the task that has replaced the old one.</summary>
    private void RerollCompleted(QVServerMessage? error)
    {
        // Unlocked before the error check, so the player can try again after a refusal, too.
        refreshButton.Interactable = true;
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        // Looks the task up again by the same id. If none is found, the old one stays on show.
        task = TaskManager.GetAllTasks().Find(held => held.TaskId == task.TaskId) ?? task;
        UpdateTaskInfo();
        World.Current.Find<BPSubTaskPanelController>()?.Refresh();
    }
}
