using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A ship's flame with sparks behind it. It can flare up when it is created, but no ship uses that.</summary>
public sealed class ThrusterAnimator : Component
{
    private const float Flare = 3, FlareTime = 0.5f, Pace = 8;

    public QVAnimation? anim { get; set; }
    public SpriteDesign? particleSprite { get; set; }

    /// <summary>The size of the sparks; 0 for none.</summary>
    public float particleSize { get; set; }

    /// <summary>The distance by which the flame moves out and back.</summary>
    public float animationDist { get; set; } = 2;

    /// <summary>The sparks; null if the template has none.</summary>
    public Particles? sparks;

    public void Initialize(bool intro, SceneObject parent)
    {
        AnimationManager.AddAnimationToObject(parent, anim, nativeSize: true).Play();
        if (sparks.OrNull() is { } trail)
        {
            trail.Enabled = particleSize > 0;
            trail.StartSize = particleSize;
            trail.Sprite = particleSprite?.EngineSprite ?? trail.Sprite;
        }
        if (!intro) return;
        var scale = parent.LocalScale;
        parent.LocalScale = scale with { X = scale.X * Flare };
        parent.ScaleTo(scale, FlareTime).With(Ease.QuadOut);
    }

    protected override void OnFrame() => Object.DrawOffset.Place = new Vector2(
        -animationDist * (0.5f + 0.5f * MathF.Sin((float)Clock.Current.Now * Pace)), 0);
}
