using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What players and fleets are asked to do.</summary>
public partial class TaskManager : SingletonManager<TaskManager>
{
    /// <summary>New tasks are told of.</summary>
    [PerSession] public static partial bool CanCreateTaskNotifications { get; set; }

    public static TaskDesign? GetTaskDesignById(int id) => DesignTables.TaskDesigns.Find(id);

    /// <summary>Counts what a battle has brought the player's tasks on.</summary>
    public void EvaluateBattleReport(BattleReport report, bool isReplayValidation) => Later.Answer();
}
