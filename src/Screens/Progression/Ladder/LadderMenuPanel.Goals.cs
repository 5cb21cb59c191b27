/*
 * Builds the cards of the tasks page and the achievements page. Both lists are destroyed and made
 * anew from the managers' current records, while UpdateTasks only refreshes the task cards in
 * place. An achievement card raises Collected, Collect sends the request, and the answer leads to
 * a rebuilt list. The ids in collecting carry the waiting state over such rebuilds, since the
 * cards themselves do not survive them.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Objectives and achievements, each on a card.</summary>
public sealed partial class LadderMenuPanel
{
    public SceneObject tasksList = null!;
    public SceneObject taskExpireyDisclaimer = null!;
    public SceneObject noTasksText = null!;
    public Template taskCell = null!;
    public SceneObject achievementsList = null!;
    public SceneObject noAchievements = null!;
    public Template achievementCell = null!;

    /// <summary>Achievements whose rewards are on their way.</summary>
    private readonly HashSet<int> collecting = [];

    private static Signal<int>[] TaskNews =>
    [
        TaskManager.Instance.taskUpdatedDelegate, TaskManager.Instance.allianceTaskUpdatedDelegate,
        TaskManager.Instance.taskDesignUpdatedDelegate
    ];

    public void ShowTasks()
    {
        Show(Page.Tasks);
        Remember(PlayerPreferences.TasksSeen);
        CreateTasks();
    }

    /// <summary>Lists the tasks: first what can be collected, then by kind, then what has come furthest.</summary>
    public void CreateTasks()
    {
        tasksList.DestroyChildren();
        // The sort relies on each task having a design. ToList runs the query once, so the cards
        // and the two counts below come from the same tasks.
        var tasks = TaskManager.GetAllObjectiveTasks().OrderByDescending(static task => task.IsCollectable)
            .ThenByDescending(static task => task.TaskDesign!.TaskCategory)
            .ThenByDescending(static task => task.Progress).ToList();
        foreach (var task in tasks) taskCell.Make<TaskMenuItem>(tasksList).SetTask(task);
        noTasksText.Active = tasks.Count == 0;
        taskExpireyDisclaimer.Active = tasks.Count > 0;
    }

    public void ShowAchievements()
    {
        Show(Page.Achievements);
        // Shows what is known at once; the sync below may then rebuild the list. If it brings a
        // server message, that is only logged and the cards stay as they are.
        UpdateAchievements();
        AchievementManager.Instance.CheckSync(() => new(Object, result =>
        {
            if (result?.serverMessage is { } message)
                Log.Info($"AchievementsDownloaded --check sync return : {message.Message}");
            else UpdateAchievements();
        }));
    }

    public void UpdateAchievements()
    {
        achievementsList.DestroyChildren();
        var records = AchievementManager.GetAvailableAchievableAchievements();
        foreach (var record in records)
        {
            var cell = achievementCell.Make<AchievementsMenuItem>(achievementsList);
            cell.Changed.Add(this, UpdateAchievements);
            cell.Collected.Add(this, Collect);
            // The id is looked up on each rebuild, so a card made while its reward is on the way
            // starts with its button disabled.
            cell.UpdateUI(record, isFirst: record == records[0], collecting.Contains(record.AchievementId));
        }
        noAchievements.Active = records.Count == 0;
    }

    private void Collect(QVAchievement record)
    {
        // Add is false for an id that is already waiting, which stops a second request for the
        // same reward.
        if (record.AchievementDesign is not { } design || !collecting.Add(record.AchievementId)) return;
        AchievementManager.Instance.CollectAchievements(design.AchievementKey, failure =>
        {
            // Has to come before the rebuild below, or the new card would still have its button
            // disabled.
            collecting.Remove(record.AchievementId);
            if (failure == null) TutorialManager.StepComplete(TutorialStep.CollectAchievementReward);
            else AlertController.ShowRefusal(failure);
            // After a refusal the server's own list shows what can still be collected.
            var wasRefused = failure is { IsRefusal: true };
            if (wasRefused)
                AchievementManager.Instance.DownloadAchievements(new(Object, (_, _, _, _) => UpdateAchievements()));
            else UpdateAchievements();
        });
    }

    /// <summary>Cards keep their places while the player reads them.</summary>
    private void UpdateTasks()
    {
        foreach (var cell in tasksList.GetAll<TaskMenuItem>()) cell.UpdateTask();
        availableObjectivesIcon.Show(TaskManager.GetAllObjectiveTasks().Count);
    }
}
