namespace Quorvane.Engine;

/// <summary>
/// A running sequence of steps (a C# iterator) that belongs to a scene object and ends for good when that object is
/// hidden or destroyed. Its end disposes of the iterator: in the scheduler, or in the call that starts it, stops it or
/// hides its object, but never within a step.
/// </summary>
public sealed class GameTask
{
    private readonly IEnumerator<Wait> steps;
    private bool inStep;
    private bool stopped;
    private Wait wait;
    private double due;
    private long steppedIn;

    internal GameTask(SceneObject owner, IEnumerator<Wait> steps, string name)
    {
        Owner = owner;
        Name = name;
        this.steps = steps;
    }

    public SceneObject Owner { get; }
    public string Name { get; }
    public bool HasEnded { get; private set; }

    /// <summary>Runs the clean-up blocks of the steps. Harmless on a task that ended; a task may stop itself.</summary>
    public void Stop()
    {
        if (HasEnded) return;
        stopped = true;
        if (!inStep) End();
    }

    /// <summary>
    /// Uses up the intervals that have passed since the last timed wait was due, and returns how many.
    /// </summary>
    public int TakeTicks(double interval)
    {
        var clock = Clock.Current;
        var now = wait.What == Wait.Kind.RealSeconds ? clock.RealNow : clock.Now;
        // An interval that rounding makes a hair too long has passed as well.
        var ticks = (int)Math.Floor((now - due) / interval + 1e-9);
        if (ticks <= 0) return 0;
        due += ticks * interval;
        return ticks;
    }

    internal void Begin()
    {
        due = Clock.Current.Now;
        Step(Clock.Current, starting: true);
    }

    internal void Resume(Clock clock, bool endOfFrame)
    {
        var waitsForEndOfFrame = wait.What == Wait.Kind.EndOfFrame;
        if (HasEnded || inStep || waitsForEndOfFrame != endOfFrame) return;
        if (!endOfFrame && steppedIn == clock.Frame) return;
        bool isDue;
        try
        {
            isDue = IsDue(clock);
        }
        catch (Exception e)
        {
            Log.Error($"{Name}: {e.Message}", e);
            Stop();
            return;
        }
        if (isDue) Step(clock, starting: false);
    }

    private bool IsDue(Clock clock) => wait.What switch
    {
        Wait.Kind.Seconds => clock.Now >= due,
        Wait.Kind.RealSeconds => clock.RealNow >= due,
        Wait.Kind.Task => wait.Target is null or GameTask { HasEnded: true },
        Wait.Kind.Condition => ((Func<bool>)wait.Target!)(),
        _ => true,
    };

    private void Step(Clock clock, bool starting)
    {
        steppedIn = clock.Frame;
        inStep = true;
        var more = false;
        try
        {
            more = steps.MoveNext();
        }
        catch (Exception e) when (!starting)
        {
            Log.Error($"{Name}: {e.Message}", e);
        }
        finally
        {
            inStep = false;
            if (!more || stopped) End();
        }
        if (HasEnded) return;

        var before = wait.What;
        wait = steps.Current;
        if (wait.What is Wait.Kind.Seconds or Wait.Kind.RealSeconds)
        {
            var now = wait.What == Wait.Kind.RealSeconds ? clock.RealNow : clock.Now;
            due = (wait.What == before ? due : now) + wait.Time;
        }
    }

    private void End()
    {
        if (HasEnded) return;
        HasEnded = true;
        Owner.Forget(this);
        try
        {
            steps.Dispose();
        }
        catch (Exception e)
        {
            Log.Error($"{Name}: {e.Message}", e);
        }
    }
}
