using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Destroys its object after a time that passes only while the object is shown. An <see cref="AutoDestroy"/> gives up
/// once its object is hidden.
/// </summary>
public sealed class TimedLife : Component
{
    public float lifetime = 1;

    [NotCopied]
    public float timeRemaining = 1;

    protected override void OnStart() => timeRemaining = lifetime;

    protected override void OnFrame()
    {
        if (timeRemaining > 0) timeRemaining -= (float)Clock.Current.Delta;
        else Object.Destroy();
    }
}
