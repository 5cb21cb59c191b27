using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The game's own alert canvas: besides the grey screen, it has the alarm, the fades between scenes and the versus
/// screen.
/// </summary>
public sealed class AlertCanvas : AlertCanvasBase
{
    public SceneObject alarmEffect = null!;
    public Image transitionOverlay = null!;
    public Label transitionOverlayMiddleText = null!;
    public Label transitionOverlayBottomText = null!;
    public IVSTransitionScreen? vsTransitionScreen;

    public void EnableAlarmEffect() => alarmEffect.Active = true;

    public void DisableAlarmEffect() => alarmEffect.Active = false;

    /// <summary>Fades the overlay over everything to an opacity, even while the game's time stands still.</summary>
    public Tween Cover(float alpha, double seconds)
    {
        transitionOverlay.CatchesPointer = alpha > 0;
        if (alpha > 0) HoldShade(seconds);
        var tween = transitionOverlay.FadeTo(alpha, seconds);
        tween.FollowsRealTime = true;
        return tween;
    }
}
