using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Destroys its object after a while.</summary>
public sealed class AutoDestroy : Component
{
    public float delayTime { get; set; } = 2;

    protected override void OnStart() => Run(Wait());

    private IEnumerator<Wait> Wait()
    {
        yield return Engine.Wait.Seconds(delayTime);
        Object.Destroy();
    }
}

/// <summary>Like <see cref="AutoDestroy"/>, but hiding the object only stops the clock.</summary>
public sealed class TimedLife : Component
{
    public float lifetime { get; set; } = 1;

    [NotCopied]
    public float timeRemaining { get; set; } = 1;

    protected override void OnStart() => timeRemaining = lifetime;

    protected override void OnFrame()
    {
        if (timeRemaining > 0) timeRemaining -= (float)Clock.Current.Delta;
        else Object.Destroy();
    }
}

/// <summary>Removes what drifts off to the left.</summary>
public sealed class ObjectDestroyer : Component
{
    public float distanceLimit { get; set; } = -5000;

    protected override void OnFrame()
    {
        if (Object.Position.X < distanceLimit) Object.Destroy();
    }
}
