/*
 * Draws one season task as a card and opens its full view on a tap. SetTask fills the card in one
 * pass and, for a task that has not started, runs CountDown, which has the panel above refresh
 * once the opening time is reached. CountOf and ShareOf also serve BPTaskInfoPanel, so a change to
 * them shows in both places.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// One task of the season: what to do, and how far it is or when it opens. Tapping it shows everything.
/// </summary>
public sealed class BPTaskCard : Component
{
    private static readonly Color Dim = new(0.5f, 0.5f, 0.5f);

    public Image taskIcon = null!;
    public Label titleText = null!;
    public SceneObject taskProgressBarFrame = null!;
    public Label taskProgressBarText = null!;
    public SceneObject taskRewardPanel = null!;
    public Image taskRewardIcon = null!;
    public Label taskRewardText = null!;
    public SceneObject taskCompletedIcon = null!;
    public Label timerText = null!;

    [NotCopied] public QVTask task { get; private set; } = null!;

    /// <summary>"460/1.5k", never above the objective.</summary>
    public static string CountOf(QVTask task)
    {
        // A task without a design counts as having an objective of 0. Progress of 1700 towards
        // 1500 is cut to 1500, so both halves then read the same.
        var max = task.TaskDesign?.ObjectiveAmount ?? 0;
        return $"{Short(Math.Min(task.ProgressValue, max))}/{Short(max)}";

        static string Short(int value) => value.ToFormattedString(roundUp: true);
    }

    /// <summary>
    /// 460 of 1500 gives about 0.31. The divisor is at least 1, so an objective of 0 can't divide
    /// by zero; the result is not capped here.
    /// </summary>
    public static float ShareOf(QVTask task) =>
        (float)task.ProgressValue / Math.Max(1, task.TaskDesign?.ObjectiveAmount ?? 1);

    /// <summary>Fills the card once: the panel makes new ones when a task has changed.</summary>
    public void SetTask(QVTask newTask)
    {
        task = newTask;
        if (task.TaskDesign is not { } design) return;
        taskIcon.SetImageSprite(design.IconSprite);
        titleText.Text = design.Description;
        timerText.Object.Active = !task.HasStarted;
        taskProgressBarFrame.Active = task.HasStarted;
        if (task.HasStarted)
        {
            taskProgressBarFrame.Get<Bar>()!.Value = ShareOf(task);
            taskProgressBarText.Text = CountOf(task);
        }
        else Run(CountDown(design.AvailableFrom));
        taskRewardPanel.Active = !task.Collected;
        taskCompletedIcon.Active = task.Collected;
        // Multiplying halves the colours as they are now, so a second call on the same card would
        // take them down to a quarter.
        if (!task.HasStarted || task.Collected)
            foreach (var picture in Object.GetAll<Image>())
                picture.Color *= Dim;
        if (design.RewardItems.FirstOrDefault() is not { } reward) return;
        if (reward.GetSpriteForReward() is { } sprite) taskRewardIcon.SetImageSprite(sprite);
        taskRewardText.Text = reward.quantity.ToString(CultureInfo.InvariantCulture);
    }

    private void CellClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MenuPanelController.Open<BPTaskInfoPanel>(panel => panel.Fill(task), "BattlePass/BPTaskInfoPanel");
    }

    private IEnumerator<Wait> CountDown(DateTime opens)
    {
        while (SharedManager.CurrentTime() < opens)
        {
            // The cast drops the fraction: 59.9 seconds left shows as 59.
            timerText.Text = SharedManager.ConvertTimeToString((int)(opens - SharedManager.CurrentTime()).TotalSeconds);
            yield return Wait.Seconds(1);
        }
        // The card has to sit below a BPSubTaskPanelController, as a missing one would fail here.
        Object.GetAbove<BPSubTaskPanelController>()!.Refresh();
    }
}
