using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The flame of a ship that is only a picture: in a jump it burns, shakes and throws out sparks.</summary>
public sealed class ThrusterAnimator1 : Component
{
    private const float Overlap = 30, BehindFlame = 20;
    private const double Appears = 0.5;
    private const int Still = 110, AlsoStill = 454, Strong = 1274, Stronger = 1275;

    private ShipDesign design = null!;
    private Image image = null!;
    private float animationDist;

    /// <summary>None for a ship without an engine.</summary>
    public static ThrusterAnimator1? CreateThrusters(SceneObject ship, ShipDesign design)
    {
        if (AnimationManager.GetAnimationByID(design.ThrustLineAnimationId) is not { } animation) return null;
        var thing = new SceneObject("Thrusters", ship);
        var image = thing.Add<Image>();
        image.CatchesPointer = false;
        AnimationManager.AddAnimationToObject(thing, animation, nativeSize: true).Play();
        thing.SetAnchors(new Vector2(0, 1), new Vector2(0, 1));
        thing.Pivot = new Vector2(1, 0.5f);
        thing.AnchoredPosition = new Vector2(design.EngineX + Overlap, -design.EngineY);
        thing.SetFirst();
        var flame = thing.Add<ThrusterAnimator1>();
        flame.design = design;
        flame.image = image;
        thing.Active = false;
        flame.animationDist = design.ThrustParticleSpriteId switch
        {
            Still or AlsoStill => 0,
            Strong => 4 * design.ThrustScale,
            Stronger => 3 * design.ThrustScale,
            _ => 2 * design.ThrustScale,
        };
        return flame;
    }

    /// <summary>Lets the engine's fire flare up at the start of a jump.</summary>
    public void Flare()
    {
        Object.Active = true;
        image.Alpha = 0;
        image.FadeTo(1, Appears);
        if (design.ThrustParticleSprite?.EngineSprite is not { } spark) return;
        var sparks = Templates.Current.Get("ThrustParticle").Make<Particles>(Object);
        sparks.Sprite = spark;
        sparks.StartSize = spark.Width;
        sparks.Object.LocalPosition = new Vector3(-BehindFlame, 0, 0);
        sparks.Object.SetFirst();
    }

    protected override void OnFrame() => Object.DrawOffset.Place = new Vector2(Shake(), Shake());

    private float Shake() => animationDist * (2 * Random.Shared.NextSingle() - 1);
}
