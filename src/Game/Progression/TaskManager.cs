namespace Quorvane.Game;

/// <summary>What players and fleets are asked to do.</summary>
public partial class TaskManager : SingletonManager<TaskManager>
{
    public static TaskDesign? GetTaskDesignById(int id) => DesignTables.TaskDesigns.Find(id);
}
