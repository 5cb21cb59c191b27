using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Makes its picture grow faint and clear again in turn, for as long as it is shown.</summary>
public sealed class FadeImageAnimator : Component
{
    public float minFade;
    public float maxFade = 1;

    /// <summary>Seconds to grow faint, and as many to grow clear.</summary>
    public double animTime = 1;

    protected override void OnEnabled()
    {
        var image = Get<Image>()!;
        image.Alpha = maxFade;
        image.FadeTo(minFade, animTime).Alternates = true;
    }

    protected override void OnDisabled() => Tweens.Current.StopFor(Get<Image>()!, "alpha");
}
