using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Tasks for players and fleets. The server counts their progress; this class keeps, lists and announces them.
/// </summary>
public partial class TaskManager : SingletonManager<TaskManager>
{
    /// <summary>The place where a completed task is shown.</summary>
    public enum TaskContextEnum { Objective, Season }

    /// <summary>Whether to announce progress in the season. It is true once the player can look at it.</summary>
    [PerSession] public static partial bool CanCreateTaskNotifications { get; set; }

    public static TaskDesign? GetTaskDesignById(int id) => DesignTables.TaskDesigns.Find(id);
    public static List<QVTask> GetAllTasks() => [.. Designs.All<QVTask>()];
    public static QVTask? GetTaskByTaskDesignId(int taskDesignId) =>
        GetAllTasks().Find(task => task.TaskDesignId == taskDesignId);
    public static List<QVTask> GetAvailableTasks() => GetAllTasks().FindAll(static task => task.IsAvailable);

    /// <summary>All tasks except the season's.</summary>
    public static List<QVTask> GetAllObjectiveTasks() =>
        GetAvailableTasks().FindAll(static task => task.TaskDesign?.IsBattlePassTask == false);

    public static List<QVTask> GetTasksByObjectiveType(ObjectiveType type) =>
        GetAllObjectiveTasks().FindAll(task => task.TaskDesign?.ObjectiveType == type);
    public static List<QVTask> GetActiveTasks() =>
        GetAllTasks().FindAll(static task => task is { HasStarted: true, HasExpired: false });
    public static QVTask? GetCurrentGlobalTask() =>
        GetActiveTasks().Find(static task => task.TaskDesign?.TaskCategory == TaskCategory.Global);

    /// <summary>
    /// The season's tasks of a category. Those that can still be done come first, sorted by their progress.
    /// </summary>
    public static List<QVTask> GetSeasonTaskByTaskCategory(int seasonDesignId, TaskCategory category) =>
    [
        .. GetAllTasks().Where(task => task.TaskDesign is { } design
            && (design.SeasonDesignId == 0 || design.SeasonDesignId == seasonDesignId)
            && design.TaskCategory == category && !task.HasExpired)
            .OrderBy(static task => task.Collected).ThenByDescending(static task => task.IsAvailable)
            .ThenByDescending(static task => task.ProgressValue),
    ];

    /// <summary>Counts a battle for the season's tasks at once. The server's next list replaces the result.</summary>
    /// <param name="isReplayValidation">The battle is only fought again to check it, and counts for nothing.</param>
    public void EvaluateBattleReport(BattleReport report, bool isReplayValidation)
    {
        foreach (var task in GetAvailableTasks())
        {
            if (task is not
                {
                    IsTemplate: false,
                    TaskDesign: { IsBattlePassTask: true, ObjectiveType: ObjectiveType.BattleReport } design
                })
                continue;
            var gained = report.EvalInt(design.ObjectiveArgument);
            if (gained < 1 || task.IsCollectable || isReplayValidation) continue;
            var before = task.ProgressValue;
            task.ProgressValue = Math.Min(design.ObjectiveAmount, before + gained);
            if (CanCreateTaskNotifications) AlertController.ShowNotification(new TaskProgress(task, before));
        }
    }
}
