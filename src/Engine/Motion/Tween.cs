namespace Quorvane.Engine;

/// <summary>
/// Drives a value to its end. It takes over the value once its delay has passed: only then does it read the start and
/// end any older tween of that value. A tween that was stopped, or whose target is gone, calls nothing.
/// </summary>
public abstract class Tween
{
    private double startsAt;
    private double realStart;
    private bool running;

    public object Target { get; private set; } = null!;

    /// <summary>The name of the target's value that is driven. Without one the tween ends no other tween.</summary>
    public string? ValueName { get; private set; }

    public double Length { get; private set; }
    public Ease Ease { get; set; } = Ease.Linear;

    /// <summary>Goes back and forth until it is stopped.</summary>
    public bool Alternates { get; set; }

    /// <summary>Moves on while the game's time stands still.</summary>
    public bool FollowsRealTime { get; set; }

    public Action? OnEnd { get; set; }
    public bool HasEnded { get; private set; }

    public Tween With(Ease ease)
    {
        Ease = ease;
        return this;
    }

    public Tween Then(Action action)
    {
        OnEnd += action;
        return this;
    }

    public void Stop() => HasEnded = true;

    protected abstract void ReadStart();
    protected abstract void Write(float share);

    internal void Begin(Clock clock, object target, string? valueName, double length, double delay)
    {
        Target = target;
        ValueName = valueName;
        Length = length;
        startsAt = clock.Now + delay;
        realStart = clock.RealNow + delay;
    }

    internal void Step(Clock clock, Tweens all)
    {
        if (HasEnded) return;
        if (Target is IDestroyable { IsDestroyed: true })
        {
            Stop();
            return;
        }
        var passed = Passed(clock);
        if (passed < 0) return;
        if (!running)
        {
            running = true;
            // One that was begun by the end of another, in this very step, hasn't taken over its value yet.
            all.TakeOver(this);
            ReadStart();
        }
        var share = Length > 0 ? passed / Length : 1;
        if (Alternates && Length > 0)
        {
            share %= 2;
            if (share > 1) share = 2 - share;
            Write(Ease.At((float)share));
            return;
        }
        Write(Ease.At((float)share));
        if (share < 1 || HasEnded) return;
        HasEnded = true;
        if (OnEnd != null) Log.Guard(OnEnd);
    }

    internal bool BeginsNow(Clock clock) => !running && !HasEnded && Passed(clock) >= 0;

    private double Passed(Clock clock) => FollowsRealTime ? clock.RealNow - realStart : clock.Now - startsAt;

    /// <summary>Whether this tween already drives the value that another one is about to drive.</summary>
    internal bool DrivesValueOf(Tween other) => running && !HasEnded && other != this && ValueName != null
        && ValueName == other.ValueName && ReferenceEquals(Target, other.Target);
}

internal sealed class Tween<T>(Func<T> read, Action<T> write, T end, Func<T, T, float, T> between) : Tween
{
    private T start = default!;

    protected override void ReadStart() => start = read();

    // The end is written as it was given, not calculated.
    protected override void Write(float share) => write(share == 1 ? end : between(start, end, share));
}
