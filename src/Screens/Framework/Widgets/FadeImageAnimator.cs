using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Fades its picture out and in again for as long as it is shown.</summary>
public sealed class FadeImageAnimator : Component
{
    public float minFade;
    public float maxFade = 1;

    /// <summary>Seconds to fade out, and as many to fade in.</summary>
    public double animTime = 1;

    protected override void OnEnabled()
    {
        var image = Get<Image>()!;
        image.Alpha = maxFade;
        image.FadeTo(minFade, animTime).Alternates = true;
    }

    protected override void OnDisabled() => Tweens.Current.StopFor(Get<Image>()!, "alpha");
}
