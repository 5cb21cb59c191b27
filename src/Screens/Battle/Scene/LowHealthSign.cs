using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>The window's edges glow red, pulsing like a heartbeat.</summary>
public sealed class LowHealthSign : Component
{
    private const double Beat = 1.2;

    public OpacityGroup glow = null!;

    protected override void OnFrame() =>
        glow.Alpha = 0.35f + 0.25f * (float)Math.Sin(Clock.Current.Now * Math.Tau / Beat);
}
