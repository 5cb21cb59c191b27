using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The flame of a ship that is only a picture: in a jump it burns, shakes and throws out sparks.</summary>
public sealed class ThrusterAnimator1 : Component
{
    private const float Overlap = 30, BehindFlame = 20;
    private const double Appears = 0.5;

    /// <summary>Sprites of sparks: they decide how much a flame shakes.</summary>
    private const int Still = 110, AlsoStill = 454, Strongest = 1274, Strong = 1275;

    private ShipDesign design = null!;
    private Image image = null!;
    private float animationDist;

    /// <summary>Null for a ship without an engine.</summary>
    public static ThrusterAnimator1? CreateThrusters(SceneObject ship, ShipDesign hull)
    {
        if (AnimationManager.GetAnimationByID(hull.ThrustLineAnimationId) is not { } animation) return null;
        var thing = new SceneObject("Thrusters", ship);
        var picture = thing.Add<Image>();
        picture.CatchesPointer = false;
        AnimationManager.AddAnimationToObject(thing, animation, nativeSize: true).Play();
        thing.SetAnchors(new Vector2(0, 1), new Vector2(0, 1));
        thing.Pivot = new Vector2(1, 0.5f);
        thing.AnchoredPosition = new Vector2(hull.EngineX + Overlap, -hull.EngineY);
        thing.SetFirst();
        var flame = thing.Add<ThrusterAnimator1>();
        flame.design = hull;
        flame.image = picture;
        thing.Active = false;
        flame.animationDist = hull.ThrustParticleSpriteId switch
        {
            Still or AlsoStill => 0,
            Strongest => 4 * hull.ThrustScale,
            Strong => 3 * hull.ThrustScale,
            _ => 2 * hull.ThrustScale,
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
