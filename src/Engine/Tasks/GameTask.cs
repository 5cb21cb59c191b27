namespace Quorvane.Engine;

/// <summary>
/// A running sequence of steps (a C# iterator) that belongs to a scene object and ends for good when that is hidden or
/// destroyed. Its end disposes of the iterator: in the scheduler, or in the call that stops it or hides its object, but
/// never within a step.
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

    /// <summary>How many intervals have passed since the last timed wait was due; they count as used up.</summary>
    public int TicksDue(double interval)
    {
        var clock = Clock.Current;
        var now = wait.What == Wait.Kind.RealSeconds ? clock.RealNow : clock.Now;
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
        if (HasEnded || inStep || endOfFrame != (wait.What == Wait.Kind.EndOfFrame)) return;
        if (!endOfFrame && steppedIn == clock.Frame) return;
        if (!IsDue(clock)) return;
        Step(clock, starting: false);
    }

    private bool IsDue(Clock clock)
    {
        switch (wait.What)
        {
            case Wait.Kind.Seconds:
                return clock.Now >= due;
            case Wait.Kind.RealSeconds:
                return clock.RealNow >= due;
            case Wait.Kind.Task:
                return wait.Target is not GameTask { HasEnded: false };
            case Wait.Kind.Condition:
                try
                {
                    return ((Func<bool>)wait.Target!)();
                }
                catch (Exception e)
                {
                    Log.Error($"{Name}: {e.Message}", e);
                    Stop();
                    return false;
                }
            default:
                return true;
        }
    }

    private void Step(Clock clock, bool starting)
    {
        var wasTimed = wait.What is Wait.Kind.Seconds or Wait.Kind.RealSeconds;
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

        var before = wait;
        wait = steps.Current;
        if (wait.What is Wait.Kind.Seconds or Wait.Kind.RealSeconds)
        {
            var now = wait.What == Wait.Kind.RealSeconds ? clock.RealNow : clock.Now;
            due = (wasTimed && before.What == wait.What ? due : now) + wait.Time;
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
