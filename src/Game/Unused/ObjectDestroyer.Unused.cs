using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Removes what drifts off to the left.</summary>
public sealed class ObjectDestroyer : Component
{
    public float distanceLimit = -5000;

    protected override void OnFrame()
    {
        if (Object.Position.X < distanceLimit) Object.Destroy();
    }
}
