using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A canvas over everything, with a grey screen that keeps taps from what is behind it.</summary>
public class AlertCanvasBase : Component, AlertCanvasInterface
{
    public SceneObject greyScreen = null!;

    public void ShowScreenBlocker() => Block(block: true);

    public void ShowScreenBlocker(double delay) => Block(block: true, delay);

    public void HideScreenBlocker() => Block(block: false);

    /// <summary>A tap on the grey screen.</summary>
    public void ScreenBlockerClicked() => AlertControllerBase.Instance.DismissAllAlerts();

    /// <summary>
    /// Fades from the shade that the screen has now. One that isn't clear yet darkens without delay: a question that
    /// follows another keeps it dark.
    /// </summary>
    private void Block(bool block, double delay = 0)
    {
        var image = greyScreen.Get<Image>()!;
        image.CatchesPointer = block;
        greyScreen.Get<Button>()!.Interactable = block;
        Tweens.Current.StopFor(image);
        image.FadeTo(block ? Shade : 0, FadeTime, image.Alpha > 0 ? 0 : delay).FollowsRealTime = true;
    }

    /// <summary>
    /// A question that leads elsewhere has just closed: the scene behind it stays dark until it is covered.
    /// </summary>
    protected void HoldShade(double seconds)
    {
        var image = greyScreen.Get<Image>()!;
        if (image.CatchesPointer) return;
        Tweens.Current.StopFor(image);
        image.FadeTo(alpha: 0, FadeTime, delay: seconds).FollowsRealTime = true;
    }

    private const float Shade = 0.72f;
    private const double FadeTime = 0.15;
}
