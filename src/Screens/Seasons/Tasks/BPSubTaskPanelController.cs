/*
 * Lists the daily and seasonal tasks of the active season, counts down to the next day and lets
 * the player pay to re-roll the daily ones. OnEnabled draws both lists, starts the countdown and
 * listens for task updates; these only set isStale, and OnFrame does the redrawing. When the day
 * is over the countdown downloads the tasks and tries again until that succeeds. A re-roll passes
 * two checks, a question with the price and a request whose answer arrives in DailyTasksReset.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The pass's page of tasks: the day's, which can be changed for others, and the season's.
/// </summary>
public sealed class BPSubTaskPanelController : Component
{
    /// <summary>
    /// Seconds until the next attempt to download the tasks of a new day.
    /// </summary>
    private const double Retry = 10;

    private DateTime nextRefreshTime;
    private bool isStale;

    public SceneObject dailyTasks = null!;
    public SceneObject seasonTasks = null!;
    public Label timerText = null!;
    public Button resetButton = null!;
    public Template card = null!;

    /// <summary>Refreshes all tasks, also after one has been swapped or has moved on.</summary>
    public void Refresh()
    {
        // Cleared before the lists are drawn, so an update that arrives meanwhile still causes
        // another redraw.
        isStale = false;
        UpdateSeasonDailyTask();
        UpdateSeasonChallengeTask();
    }

    public void UpdateSeasonDailyTask() => Show(dailyTasks, TasksOfToday);

    /// <summary>Shows the season's tasks: those that opened first come first, locked ones last.</summary>
    public void UpdateSeasonChallengeTask() =>
        Show(seasonTasks, Of(TaskCategory.BattlePassSeason).OrderBy(static task => task.TaskDesign!.AvailableFrom));

    protected override void OnEnabled()
    {
        // The coming midnight by the game's clock: at 22:00 on the 5th this is 00:00 on the 6th.
        nextRefreshTime = SharedManager.CurrentTime().Date.AddDays(1);
        Refresh();
        Run(CountDown());
        TaskManager.Instance.taskUpdatedDelegate.Add(this, _ => isStale = true);
    }

    /// <summary>Refreshes the tasks once a frame at most, since a whole list of them changes in one go.</summary>
    protected override void OnFrame()
    {
        if (isStale) Refresh();
    }

    protected override void OnDisabled()
    {
        if (TaskManager.HasInstance) TaskManager.Instance.taskUpdatedDelegate.RemoveFor(this);
    }

    /// <summary>
    /// Read afresh at each use, with the re-rolled tasks after the ordinary ones.
    /// </summary>
    private static IEnumerable<QVTask> TasksOfToday =>
        [.. Of(TaskCategory.BattlePassDaily), .. Of(TaskCategory.BattlePassDailyReroll)];

    /// <summary>
    /// Without an active season the list is empty, and the page then shows no tasks.
    /// </summary>
    private static List<QVTask> Of(TaskCategory category) => SeasonManager.CurrentActiveSeasonDesign is { } season
        ? TaskManager.GetSeasonTaskByTaskCategory(season.SeasonDesignId, category)
        : [];

    private void Show(SceneObject list, IEnumerable<QVTask> tasks)
    {
        list.DestroyChildren();
        foreach (var task in tasks) card.Make<BPTaskCard>(list).SetTask(task);
    }

    private IEnumerator<Wait> CountDown()
    {
        while (true)
        {
            var left = (nextRefreshTime - SharedManager.CurrentTime()).TotalSeconds;
            timerText.Text = SharedManager.ConvertTimeToChatDateString((int)Math.Max(0, left), twoWeekCap: true);
            if (left <= 0)
            {
                // An open question names the tasks and the price of the day that is over.
                AlertController.HideOptionPanel();
                // Set before the download starts, or the loop would ask again every second. If the
                // download fails, the next attempt comes when these seconds have run out; a
                // success moves the end to the next midnight.
                nextRefreshTime = SharedManager.CurrentTime().AddSeconds(Retry);
                TaskManager.Instance.DownloadTasks(new QVSDownloadCompletionHandler(Object, (_, success, _, _) =>
                {
                    if (success) nextRefreshTime = SharedManager.CurrentTime().Date.AddDays(1);
                    Refresh();
                }));
            }
            yield return Wait.Seconds(1);
        }
    }

    private void ResetDailyTaskButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var (done, changed) =
            (SeasonManager.CompletedDailyTasksInCurrentSeason, UserManager.Instance.user.TaskRerollCount);
        // A task that is complete but not yet collected doesn't count as open, so it alone can't
        // be re-rolled.
        if (done >= Setting.TasksPerDay
            || !TasksOfToday.Any(static task => task is { Collected: false, IsComplete: false }))
        {
            AlertController.ShowAlert("Daily Tasks Completed".Translate(),
                "You have already completed all Daily Tasks for the day.".Translate());
            return;
        }
        // The price depends on how many tasks are done and how many were changed today; null means
        // that no further re-roll is allowed.
        if (SettingsManager.Instance.settings.PriceOfAllRerolls(done, changed) is not { } cost)
        {
            AlertController.ShowAlert("Maximum Refreshes Reached".Translate(),
                "You have reached the daily allowed limit for refreshing Daily Tasks.".Translate());
            return;
        }
        var price = cost.ToVorazirObject();
        AlertController.ShowPurchaseOptionPanel("Re-roll Task".Translate(), price,
            $"{"Are you sure you want to re-roll your available Daily Tasks?".Translate()}\n{AttemptsLeft}", yes =>
            {
                if (!yes) return;
                // The balance is read when the player answers, not when the question opens, and
                // compared with the price that was shown.
                if (UserManager.Vorazir < price.quantity)
                {
                    SharedManager.ShowInsufficientVorazirDialogue(price);
                    return;
                }
                // Stays disabled until DailyTasksReset, so that a second re-roll can't be ordered
                // while the first is under way.
                resetButton.Interactable = false;
                TaskManager.Instance.RefreshDailyTasks(new QVSTypedActionCompletionHandler<QVServerMessage>(Object,
                    DailyTasksReset));
            });
    }

    /// <summary>How many of the day's tasks the player can still change today.</summary>
    internal static int RerollsLeft =>
        SettingsManager.Instance.settings.TaskRerollMaxCount - UserManager.Instance.user.TaskRerollCount;

    /// <summary>
    /// With a maximum of 5 and 2 already used, it says that 3 attempts remain, the number in
    /// yellow.
    /// </summary>
    internal static string AttemptsLeft =>
        $"({"{0} re-roll attempts remaining".Filled($"<color=yellow>{RerollsLeft}</color>")})";

    /// <summary>
    /// No error means success. The button comes back in both cases, but only a success redraws the
    /// daily list; the season's tasks aren't affected by a re-roll.
    /// </summary>
    private void DailyTasksReset(QVServerMessage? error)
    {
        resetButton.Interactable = true;
        if (error != null) AlertController.ShowRefusal(error);
        else UpdateSeasonDailyTask();
    }
}
