using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The flame of a ship that is only a picture: it flickers, and sparks drift away behind it.</summary>
public sealed class ThrusterAnimator1 : Component
{
    private const float Overlap = 30, Grown = 1.6f;
    private const int Still = 110, AlsoStill = 454, Strong = 1274, Stronger = 1275;

    private float animationDist;

    /// <summary>None for a ship without an engine.</summary>
    public static ThrusterAnimator1? Make(SceneObject ship, ShipDesign design)
    {
        if (AnimationManager.GetAnimationByID(design.ThrustLineAnimationId) is not { } animation) return null;
        var thing = new SceneObject("Thrusters", ship);
        thing.Add<Image>().CatchesPointer = false;
        AnimationManager.AddAnimationToObject(thing, animation, nativeSize: true).Play();
        thing.SetAnchors(new Vector2(0, 1), new Vector2(0, 1));
        thing.Pivot = new Vector2(1, 0.5f);
        thing.AnchoredPosition = new Vector2(design.EngineX + Overlap, -design.EngineY);
        thing.SetFirst();
        var flame = thing.Add<ThrusterAnimator1>();
        flame.animationDist = design.ThrustParticleSpriteId switch { Still or AlsoStill => 0, Strong => 4 * design.ThrustScale, Stronger => 3 * design.ThrustScale, _ => 2 * design.ThrustScale };
        return flame;
    }

    /// <summary>At the start of a jump.</summary>
    public void Flare() => Object.ScaleTo(new Vector3(Grown, Grown, 1), 0.5).With(Ease.QuadOut);

    protected override void OnFrame() => Object.DrawOffset.Place = new Vector2(-animationDist * (0.5f + 0.5f * MathF.Sin((float)Clock.Current.Now * 20)), 0);
}
