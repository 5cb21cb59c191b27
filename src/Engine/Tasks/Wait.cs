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

    /// <summary>The end of this frame, after its layout.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>
    /// Game time. Right after another wait of this kind it counts from when that one was due, so that loops keep their
    /// pace. At least one frame passes.
    /// </summary>
    public static Wait Seconds(double seconds) => new(Kind.Seconds, seconds);

    /// <summary>
    /// Real time, which also passes while the game stands still. Otherwise it counts like <see cref="Seconds"/>.
    /// </summary>
    public static Wait RealSeconds(double seconds) => new(Kind.RealSeconds, seconds);

    /// <summary>The end of a task, whatever ends it.</summary>
    public static Wait For(GameTask? task) => new(Kind.Task, target: task);

    /// <summary>The first frame in which the condition holds.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Condition, target: condition);
}
