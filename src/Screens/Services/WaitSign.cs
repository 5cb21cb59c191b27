using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Spins in a panel's header while the server is asked, and is red while the connection is broken. Most answers arrive
/// before anybody sees it.
/// </summary>
public sealed class WaitSign : Component
{
    private const double FadeTime = 0.25, MaxFrameTime = 0.05;

    private static readonly Color Usual = Color.Of(41, 199, 232);

    /// <summary>How long the server has been asked, without the frames that the game itself has held up.</summary>
    private double waited;

    protected override void OnFrame()
    {
        var isBroken = ServerCall.AskedAgain > 0;
        var isAsking = isBroken || AlertController.numberOfServerLoadQueued > 0;
        waited = isAsking ? waited + Math.Min(Clock.Current.RealDelta, MaxFrameTime) : 0;
        var shown = Math.Clamp((waited - SharedManager.Unnoticed) / FadeTime, 0, 1);
        Get<Image>()!.Color = (isBroken ? Markup.Red : Usual) with { A = (float)shown };
    }
}
