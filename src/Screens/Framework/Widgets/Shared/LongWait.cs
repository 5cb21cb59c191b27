using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows a sign of waiting only to players who wait for longer than a moment.</summary>
public sealed class LongWait : Component
{
    protected override void OnEnabled() => SharedManager.FadeInLate(Object);
}
