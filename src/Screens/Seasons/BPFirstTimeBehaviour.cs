/*
 * Shrinks a token from four times its size into place, calls finished as it lands, then waits,
 * fades the whole effect out and destroys it.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A token falls into the place of the season's button.</summary>
public sealed class BPFirstTimeBehaviour : Component
{
    private const double FallTime = 0.6, StayTime = 1, Fade = 0.5;

    public SceneObject token = null!;

    public void Play(Action finished)
    {
        // Holds tips back for 0.6 + 1 = 1.6 seconds, until the final fade begins.
        TutorialTips.DelayTips(FallTime + StayTime);
        SoundManager.Instance.PlaySound("RewardReveal.ogg");
        token.LocalScale = new Vector3(4, 4, 1);
        token.ScaleTo(Vector3.One, FallTime).With(Ease.QuadIn).Then(() =>
        {
            finished();
            Get<OpacityGroup>()!.FadeTo(0, Fade, StayTime).Then(Object.Destroy);
        });
    }
}
