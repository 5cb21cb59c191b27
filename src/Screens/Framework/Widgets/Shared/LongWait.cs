using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What tells of a wait is seen only by who waits for longer than a moment.</summary>
public sealed class LongWait : Component
{
    protected override void OnEnabled() => SharedManager.FadeInLate(Object);
}
