using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The fire behind the hull: the ship's own, or what a dressed engine room brings.</summary>
public partial class ShipEntity
{
    /// <summary>How far the fire reaches into the hull.</summary>
    private const float Overlap = 30;
    private const float DustScale = 3;

    public SceneObject? thrustAnimation { get; private set; }
    public List<SceneObject> engineDustParticles { get; } = [];

    /// <summary>In degrees.</summary>
    public float ThrusterAngle
    {
        get
        {
            float angle = 0;
            if (QVShip.HasEngineCosmetic(out List<Skin> skins))
                angle = skins[0].SkinDesignMetadata!.CustomEngineTrailAngle;
            else if (QVShip.HasEngineCosmetic(out List<RoomDesignSprite> sprites))
                angle = sprites[0].Metadata!.CustomEngineTrailAngle;
            return angle > 0 ? angle : QVShip.ShipDesign?.Metadata?.CustomEngineTrailAngle ?? 0;
        }
    }

    /// <summary>Called again after a change of rooms that can change the engine's look.</summary>
    public void CreateOrRefreshThrusters()
    {
        CleanEngineCosmeticParticle();
        thrustAnimation.OrNull()?.Destroy();
        if (QVShip.ShipDesign is not { ThrustLineAnimationId: not 0 }) return;
        if (!CreateEngineCosmeticParticle(Object.Layer)) CreateDefaultThrusters();
    }

    public void CreateDefaultThrusters()
    {
        if (QVShip.ShipDesign is not { ThrustLineAnimationId: not 0 } design) return;
        thrustAnimation.OrNull()?.Destroy();
        if (Templates.Current.Find("ThrustersNew") is not { } template) return;
        var thrust = template.Make(thrusterLayer);
        thrustAnimation = thrust;
        thrust.Name = "Thrusters";
        thrust.SetLayerRecursively(Object.Layer);
        if (AnimationManager.GetAnimationByID(design.ThrustLineAnimationId) is not { } animation) return;
        var animator = thrust.GetOrAdd<ThrusterAnimator>();
        animator.anim = animation;
        animator.particleSprite = design.ThrustParticleSprite;
        // Some spark pictures have sizes and reaches of their own; two of them aren't shown at all.
        var (size, reach) = design.ThrustParticleSpriteId switch
        {
            110 or 454 => (0, 0),
            1274 => (16.8f, 4),
            1275 => (12.8f, 3),
            _ => (4, 2),
        };
        animator.particleSize = design.ThrustScale * size;
        if (reach > 0) animator.animationDist = design.ThrustScale * reach;
        animator.Initialize(intro: false, thrust);
        AdjustShipTailEffect(isFlipped, thrust, scaleFactor: 1);
    }

    public bool CreateEngineCosmeticParticle(int layerIndex)
    {
        CleanEngineCosmeticParticle();
        if (QVShip.HasEngineCosmetic(out List<Skin> skins))
            CreateEngineDustParticleWithTexture(skins[0].SkinDesignMetadata!.CustomEngineTrailSprite, layerIndex,
                withTexture: true);
        else if (QVShip.HasEngineCosmetic(out List<RoomDesignSprite> sprites))
            CreateEngineDustParticleWithTexture(sprites[0].Metadata!.CustomEngineTrailSprite, layerIndex,
                withTexture: true);
        else return false;
        return true;
    }

    public void CleanEngineCosmeticParticle()
    {
        foreach (var dust in engineDustParticles) dust.Destroy();
        engineDustParticles.Clear();
    }

    public void CreateEngineDustParticleWithTexture(SpriteDesign? spriteDesign, int layerIndex, bool withTexture)
    {
        if (Templates.Current.Find("EngineDust") is not { } template) return;
        var dust = template.Make(thrusterLayer);
        dust.Layer = layerIndex;
        AdjustShipTailEffect(isFlipped, dust, DustScale);
        // Where the stern has steps, the innermost engine is far inside. Sparks from there would die behind the hull.
        dust.AnchoredPosition = dust.AnchoredPosition with
        {
            X = isFlipped ? Math.Max(0, dust.AnchoredPosition.X) : Math.Min(0, dust.AnchoredPosition.X)
        };
        if (withTexture && spriteDesign?.EngineSprite is { } sprite && dust.Get<Particles>() is { } particles)
            particles.Sprite = sprite;
        engineDustParticles.Add(dust);
    }

    /// <summary>Puts the fire where the design has the ship's engine, counted from the hull's upper left.</summary>
    public void AdjustShipTailEffect(bool flipped, SceneObject effect, float scaleFactor)
    {
        if (QVShip.ShipDesign is not { } design) return;
        var side = flipped ? -1 : 1;
        var corner = new Vector2(flipped ? 1 : 0, 1);
        effect.SetAnchors(corner, corner);
        effect.LocalScale = new Vector3(side * design.ThrustScale * scaleFactor, design.ThrustScale * scaleFactor, 1);
        effect.AnchoredPosition = new Vector2(side * (design.EngineX + Overlap - effect.Width / 2), -design.EngineY);
        effect.LocalRotation = side * ThrusterAngle;
    }
}
