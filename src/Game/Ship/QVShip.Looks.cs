using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What the ship's scene object is drawn with.</summary>
public partial class QVShip
{
    private SpriteDesign? shieldSprite, shieldActiveSprite;

    [NotXml] public Material? unlitSpriteMaterial, litSpriteMaterial;

    /// <summary>Carry the hull's colours.</summary>
    [NotXml] public Material? sharedShipHsbMaterial, unlitShipHsbMaterial;
    [NotXml] public Material? skinMaskMaterial, skinMaterial, gridFlashMaterial;

    /// <summary>The shield that isn't being hit. A custom one is called its active picture.</summary>
    [NotXml]
    public SpriteDesign? ShieldSprite
    {
        get => shieldSprite ??= SpriteDesign.ByKey("Shield");
        set => shieldSprite = value;
    }
    /// <summary>The shield while it is hit.</summary>
    [NotXml]
    public SpriteDesign? ShieldActiveSprite
    {
        get => shieldActiveSprite ??= SpriteDesign.ByKey("ShieldActive");
        set => shieldActiveSprite = value;
    }

    public Material? LightingMaterial =>
        Configuration.LightingFeatureEnabled ? sharedShipHsbMaterial : unlitShipHsbMaterial;
    public Material? SpriteLightingMaterial =>
        Configuration.LightingFeatureEnabled ? litSpriteMaterial : unlitSpriteMaterial;
}
