using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Flakes, sparks, drops and stars that some skins bring along. They are cut to the hull and fade with it.
/// </summary>
public sealed class ShipSkinParticleManager : Component
{
    private const int Liquid = 1;

    /// <summary>The templates' counts are meant for a ship of this area.</summary>
    private const float UsualArea = 300 * 200;

    /// <summary>By the start of the skin's key.</summary>
    private static readonly (string Key, string Effect)[] Effects =
    [
        ("SnowflakeWrap", "SkinSnow"), ("NewYearWrap", "SkinSparks"), ("Ooze_Wrap", "SkinOoze"),
        ("Snowball_Wrap", "SkinBalls"),
    ];

    private SceneObject? effect, galaxy;

    /// <param name="itemDesign">Null removes the effects.</param>
    public void ActivateSkinParticle(ShipEntity shipEntity, ItemDesign? itemDesign)
    {
        effect.OrNull()?.Destroy();
        var key = itemDesign?.ItemDesignKey ?? "";
        (shipEntity as ShipRendererEntity)?.SwitchExteriorSkinMaterial(
            Starts("RainbowWrap") ? ExteriorSkinMaterialType.UberRainbow : ExteriorSkinMaterialType.ShareWithShip);
        if (Array.Find(Effects, known => Starts(known.Key)).Effect is { } name)
            effect = Make(name, shipEntity.Object.Size, itemDesign?.SkinParticleSprite);
        else if (itemDesign?.Metadata is { MetaSkinType: Liquid } meta)
            effect = MakeLiquid(shipEntity.Object.Size, meta);

        bool Starts(string wrap) => key.StartsWith(wrap, StringComparison.Ordinal);
    }

    /// <summary>Stars flash up all over the hull.</summary>
    public void ActivateGalaxySkin()
    {
        if (!galaxy.IsAlive()) galaxy = Templates.Current.Get("SkinGalaxy").Make(Object);
    }

    public void DeactivateGalaxySkin() => galaxy.OrNull()?.Destroy();

    /// <summary>The particles vanish with the hull, and start again with it.</summary>
    public void OnShipOpacityChanged(float alpha)
    {
        if (alpha > 0) return;
        foreach (var particles in Object.GetAll<Particles>()) particles.Clear();
    }

    private SceneObject Make(string template, Vector2 area, SpriteDesign? picture)
    {
        var made = Templates.Current.Get(template).Make(Object);
        foreach (var particles in made.GetAll<Particles>())
        {
            var share = area.X * area.Y / UsualArea;
            particles.Shape = area;
            particles.MaxCount = (int)(particles.MaxCount * share);
            particles.Rate *= share;
            picture.WhenLoaded(particles.Object, sprite => particles.Sprite = sprite);
        }
        return made;
    }

    /// <summary>Makes drops that rise and drops that fall, as many as the skin says.</summary>
    private SceneObject MakeLiquid(Vector2 area, ItemDesignMetadata meta)
    {
        var made = Make("SkinLiquid", area, picture: null);
        var rising = made.Children[0].Get<Particles>()!;
        var falling = made.Children[1].Get<Particles>()!;
        Fill(rising, meta.MetaLiquidFloatingCount, meta.MetaLiquidFloatingColor, meta.MetaLiquidFloatingSpriteId);
        Fill(falling, meta.MetaLiquidFallingCount, meta.MetaLiquidFallingColor, meta.MetaLiquidFallingSpriteId);
        return made;

        // If the skin has no value for rising or falling drops, the one for all applies.
        void Fill(Particles particles, int count, Color color, int sprite)
        {
            particles.MaxCount = count;
            particles.StartColor = color == default ? meta.MetaColor : color;
            Designs.Find<SpriteDesign>(sprite == 0 ? meta.MetaSpriteId : sprite).WhenLoaded(particles.Object,
                picture => particles.Sprite = picture);
        }
    }
}
