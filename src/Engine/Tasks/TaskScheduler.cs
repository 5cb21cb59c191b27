namespace Quorvane.Engine;

/// <summary>Resumes the session's tasks, in the order in which they were started.</summary>
internal sealed class TaskScheduler
{
    private readonly List<GameTask> tasks = [];

    public int Count => tasks.Count;

    public void Add(GameTask task) => tasks.Add(task);

    public void Resume(Clock clock, bool endOfFrame)
    {
        // Tasks started by a resumed one are added last and have had their first step: they wait for the next frame.
        for (int i = 0, count = tasks.Count; i < count; i++) tasks[i].Resume(clock, endOfFrame);
        if (endOfFrame) tasks.RemoveAll(static t => t.HasEnded);
    }
}
