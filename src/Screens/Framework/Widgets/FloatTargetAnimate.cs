using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Flies to where it belongs, shrinks and is gone.</summary>
public sealed class FloatTargetAnimate : Component
{
    private const double UsualDelay = 0.35, FlyTime = 1, ShrinkTime = 1.75;

    [NotCopied] public SceneObject? targetAnimate { get; set; }

    /// <summary>Seconds before it starts. 0 or less stands for the usual delay.</summary>
    public double Delay { get; set => field = value > 0 ? value : UsualDelay; } = UsualDelay;

    protected override void OnStart()
    {
        if (targetAnimate.OrNull() is not { } target) return;
        Object.MoveTo(target.ToWorldPoint(new Vector3(target.Rect.Center, 0)), FlyTime, Delay)
            .Then(static () => SoundManager.Instance.PlaySound("vorazir.ogg"));
        Object.ScaleTo(Vector3.Zero, ShrinkTime, Delay).Then(Object.Destroy);
    }
}
