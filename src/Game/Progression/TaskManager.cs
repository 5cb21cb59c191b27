using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What players and fleets are asked to do.</summary>
public partial class TaskManager : SingletonManager<TaskManager>
{
    /// <summary>New tasks are told of.</summary>
    [PerSession] public static partial bool CanCreateTaskNotifications { get; set; }

    public static TaskDesign? GetTaskDesignById(int id) => DesignTables.TaskDesigns.Find(id);

    public static List<QVTask> GetAvailableTasks() => Later.Answer<List<QVTask>>();

    /// <summary>Without those of the season.</summary>
    public static List<QVTask> GetAllObjectiveTasks() => GetAvailableTasks().FindAll(static task => task.TaskDesign?.IsBattlePassTask == false);

    /// <summary>Counts what a battle has brought the player's tasks on.</summary>
    public void EvaluateBattleReport(BattleReport report, bool isReplayValidation) => Later.Answer();
}
