using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The player's tasks and the fleet's. News is copied into the same records, since displays keep them.
/// </summary>
public partial class TaskManager
{
    private readonly Dictionary<int, QVTask> tasks = [];
    private readonly Dictionary<int, AllianceTask> allianceTasks = [];
    private readonly Dictionary<TaskContextEnum, Stack<QVTask>> complete =
        new() { [TaskContextEnum.Objective] = [], [TaskContextEnum.Season] = [] };

    /// <summary>Completed tasks that were announced or soon will be, each with its round.</summary>
    private readonly HashSet<(int Task, DateTime Round)> announced = [];

    /// <summary>Raised with the id of a task that has changed.</summary>
    [NotCopied] public Signal<int> taskUpdatedDelegate { get; } = new();
    [NotCopied] public Signal<int> allianceTaskUpdatedDelegate { get; } = new();
    [NotCopied] public Signal<int> taskDesignUpdatedDelegate { get; } = new();

    public void TrackTasks()
    {
        Designs.Current.Add(id => tasks.GetValueOrDefault(id), () => tasks.Values);
        Designs.Current.Add(id => allianceTasks.GetValueOrDefault(id), () => allianceTasks.Values);
        Received.Take("Tasks", ParseTasks);
        Received.Take("AllianceTasks", ParseAllianceTasks);
        Received.TakePushed("Task", ParseTask);
        Received.TakePushed("AllianceTask", ParseAllianceTask);
        Received.TakePushed("TaskDesign", ParseTaskDesign);
        Run(WatchEnds());
    }

    /// <summary>Forgets everything, since another player may log in next.</summary>
    public override void ClearData()
    {
        tasks.Clear();
        allianceTasks.Clear();
        // Completed tasks that weren't shown yet come up at the next start.
        foreach (var stack in complete.Values)
        {
            announced.ExceptWith(stack.Select(static task => (task.TaskId, task.BeginDate)));
            stack.Clear();
        }
    }

    /// <summary>Takes over a list of tasks from any reply.</summary>
    public void ParseTasks(string xml)
    {
        foreach (var task in QVObject.DeserializeList<QVTask>(xml))
        {
            UpdateTask(task, callUpdateDelegates: true);
            if (tasks.GetValueOrDefault(task.TaskId) is not
                {
                    IsCollectable: true, HasExpired: false, IsTemplate: false,
                    TaskDesign: { } design
                } held)
                continue;
            var isNew = announced.Add((held.TaskId, held.BeginDate));
            var context = design.IsBattlePassTask ? TaskContextEnum.Season : TaskContextEnum.Objective;
            if (isNew) complete[context].Push(held);
        }
    }

    public void ParseTask(string xml) => UpdateTask(QVObject.Deserialize<QVTask>(xml), callUpdateDelegates: true);

    public void UpdateTask(QVTask? task, bool callUpdateDelegates)
    {
        // A record without a design means that the server has withdrawn the task.
        if (task?.TaskDesignId == 0 && tasks.Remove(task.TaskId)) taskUpdatedDelegate.Raise(task.TaskId);
        if (task?.TaskDesign is not { } design) return;
        var held = tasks.GetValueOrDefault(task.TaskId);
        var before = held != null && held.BeginDate == task.BeginDate ? held.ProgressValue : 0;
        if (held == null)
        {
            held = task;
            tasks[task.TaskId] = task;
        }
        else held.MapFrom(task);
        if (CanCreateTaskNotifications && design.IsBattlePassTask && !held.IsTemplate && before < held.ProgressValue)
            AlertController.ShowNotification(new TaskProgress(held, before));
        if (callUpdateDelegates) taskUpdatedDelegate.Raise(held.TaskId);
    }

    public void ParseAllianceTasks(string xml) => QVObject.DeserializeList<AllianceTask>(xml)
        .ForEach(task => UpdateAllianceTask(task, callUpdateDelegates: true));
    public void ParseAllianceTask(string xml) =>
        UpdateAllianceTask(QVObject.Deserialize<AllianceTask>(xml), callUpdateDelegates: true);

    /// <summary>Takes over the progress of a fleet. A record without a fleet has the progress of all players.</summary>
    public void UpdateAllianceTask(AllianceTask? task, bool callUpdateDelegates)
    {
        if (task?.TaskDesign is not { } design) return;
        if (task.AllianceId == 0)
        {
            design.RaiseGlobalProgress(task.BeginDate, task.ProgressValue);
            taskDesignUpdatedDelegate.Raise(design.TaskDesignId);
            return;
        }
        if (allianceTasks.TryGetValue(task.AllianceTaskId, out var held)) held.MapFrom(task);
        else allianceTasks[task.AllianceTaskId] = task;
        if (callUpdateDelegates) allianceTaskUpdatedDelegate.Raise(task.AllianceTaskId);
    }

    /// <summary>Takes over a new or changed task, or the progress of all players together.</summary>
    public void ParseTaskDesign(string xml)
    {
        var design = QVObject.Deserialize<TaskDesign>(xml);
        if (GetTaskDesignById(design.TaskDesignId) is { } held) held.MapFrom(design);
        else DesignTables.TaskDesigns.Update(design);
        taskDesignUpdatedDelegate.Raise(design.TaskDesignId);
    }

    /// <summary>The number of completed tasks that are still to be announced. Those of the season come first.</summary>
    /// <param name="isSeasonOpen">False keeps the season's tasks waiting.</param>
    public int GetTotalAvailableCompleteTask(out TaskContextEnum context, bool isSeasonOpen = true)
    {
        context = isSeasonOpen && complete[TaskContextEnum.Season].Any(IsNews)
            ? TaskContextEnum.Season
            : TaskContextEnum.Objective;
        return complete[context].Count(IsNews);
    }

    public QVTask? GetAvaiableCompleteTask(TaskContextEnum context)
    {
        while (complete[context].TryPop(out var task))
        {
            if (IsNews(task)) return task;
        }
        return null;
    }

    /// <summary>
    /// Whether a completed task is still news. If the reward was collected, the player knows. But the season pays by
    /// itself, often before the task can be announced.
    /// </summary>
    private static bool IsNews(QVTask task) =>
        task.IsCollectable || task is { IsComplete: true, TaskDesign.IsBattlePassTask: true };

    public void ClearTasksComplete(TaskContextEnum context) => complete[context].Clear();
}
