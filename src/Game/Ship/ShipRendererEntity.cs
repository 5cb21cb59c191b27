using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A ship in the world, not on a canvas. Its skin can shine in all colours.</summary>
public partial class ShipRendererEntity : ShipEntity
{
    private Material? rainbow;

    public bool UberSkinMaterial { get; private set; }

    public void SwitchExteriorSkinMaterial(ExteriorSkinMaterialType materialType)
    {
        UberSkinMaterial = materialType == ExteriorSkinMaterialType.UberRainbow;
        if (UberSkinMaterial) rainbow = Materials.Current.Find("Materials/Rainbow")!.Copy();
        exteriorSkin.Get<Image>()!.Material = UberSkinMaterial ? rainbow : QVShip.skinMaterial;
        SyncCustomMaterialSetting();
    }

    public void SyncCustomMaterialSetting() => SyncCustomMaterialSetting(QVShip.HueValue, QVShip.SaturationValue,
        QVShip.BrightnessValue, QVShip.SkinOpacityValue);

    /// <summary>Follows the colours while the player changes them.</summary>
    public void SyncCustomMaterialSetting(float hue, float saturation, float brightness, float opacity)
    {
        if (rainbow == null) return;
        rainbow.Set("_Hue", hue);
        rainbow.Set("_Saturation", saturation);
        rainbow.Set("_RainbowBrightness", Math.Clamp(10 * brightness, 0, 1) + 1);
        rainbow.Set("_FullDistortionFade", opacity);
    }
}
