namespace Quorvane.Engine;

/// <summary>A moment or condition that a task waits for: <c>yield return Wait.Seconds(2);</c></summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, EndOfFrame, Seconds, RealSeconds, Task, Condition }

    internal readonly Kind What;
    internal readonly double Time;
    internal readonly object? Target;

    private Wait(Kind what, double time = 0, object? target = null)
    {
        What = what;
        Time = time;
        Target = target;
    }

    /// <summary>The next frame.</summary>
    public static Wait Frame => default;

    /// <summary>After this frame's layout.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Game time, counted from when the task's last timed wait was due. At least one frame passes.</summary>
    public static Wait Seconds(double seconds) => new(Kind.Seconds, seconds);

    /// <summary>Like <see cref="Seconds"/>, also while the game stands still.</summary>
    public static Wait RealSeconds(double seconds) => new(Kind.RealSeconds, seconds);

    /// <summary>Until the task has ended, however it ends.</summary>
    public static Wait For(GameTask? task) => new(Kind.Task, target: task);

    /// <summary>Until the condition holds, asked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Condition, target: condition);
}
