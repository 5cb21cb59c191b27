using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The flame of a ship that is only a picture. It flickers; in a jump it shakes, and sparks drift away behind it.</summary>
public sealed class ThrusterAnimator1 : Component
{
    private const float Overlap = 30, Grown = 1.6f;
    private const int Still = 110, AlsoStill = 454, Strong = 1274, Stronger = 1275;

    private ShipDesign design = null!;
    private float animationDist;
    private bool isJumping;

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
        flame.design = design;
        flame.animationDist = design.ThrustParticleSpriteId switch { Still or AlsoStill => 0, Strong => 4 * design.ThrustScale, Stronger => 3 * design.ThrustScale, _ => 2 * design.ThrustScale };
        return flame;
    }

    /// <summary>At the start of a jump.</summary>
    public void Flare()
    {
        isJumping = true;
        Object.ScaleTo(new Vector3(Grown, 1, 1), 0.5).With(Ease.QuadOut);
        var sparks = Templates.Current.Get("ThrustParticle").Make<Particles>(Object);
        // All engines throw them out, and they stay behind the flames.
        sparks.Sprite = design.ThrustParticleSprite?.EngineSprite;
        sparks.Shape = new Vector2(0, Object.Height);
        sparks.Object.SetFirst();
    }

    protected override void OnFrame() => Object.DrawOffset.Place = isJumping ? new Vector2(Shake(), Shake())
        : new Vector2(-animationDist * (0.5f + 0.5f * MathF.Sin((float)Clock.Current.Now * 20)), 0);

    private float Shake() => animationDist * (2 * Random.Shared.NextSingle() - 1);
}
