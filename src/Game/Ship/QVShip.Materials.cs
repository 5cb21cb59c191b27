using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Copies of the named looks in the ship's own colours: a change to one ship never reaches another.</summary>
public partial class QVShip
{
    private const float GridGlow = 0.2f;

    /// <summary>The colour of unpainted steel: paint is a shift from its hue.</summary>
    private const float SteelHue = 0.6f, SteelSaturation = 0.55f;

    public void MakeMaterials()
    {
        unlitSpriteMaterial = Plain("Materials/SpriteUnlitMaterial");
        litSpriteMaterial = Plain("Materials/SpriteLitMaterial");
        sharedShipHsbMaterial = Colored("HSBMaterial");
        unlitShipHsbMaterial = Colored("HSBMaterialUnlit");
        skinMaskMaterial = Colored("SpriteMask");
        skinMaterial = Colored("BlendModeRamp");
        skinMaterial.Set("_Color", Color.White.WithAlpha(SkinOpacityValue));
        if (!FeatureManager.animateGrid) return;
        gridFlashMaterial = Plain("Materials/GridEffect");
        gridFlashMaterial.Set("_RimColor", Glow(HueValue, SaturationValue));
    }

    /// <summary>Tries colours on; the record keeps its own until they are saved.</summary>
    public void ShowColors(float hue, float saturation, float brightness, float skinOpacity)
    {
        foreach (var material in (Material?[])
        [
            sharedShipHsbMaterial, unlitShipHsbMaterial, skinMaskMaterial, skinMaterial
        ])
            if (material != null) Paint(material, hue, saturation, brightness);
        skinMaterial?.Set("_Color", Color.White.WithAlpha(skinOpacity));
        gridFlashMaterial?.Set("_RimColor", Glow(hue, saturation));
    }

    private static Color Glow(float hue, float saturation) =>
        Color.FromHsv((SteelHue + hue) % 1, Math.Max(SteelSaturation, saturation), 1).WithAlpha(GridGlow);

    private static Material Plain(string name) => Materials.Current.Find(name)!.Copy();

    private Material Colored(string name)
    {
        var material = Plain(name);
        Paint(material, HueValue, SaturationValue, BrightnessValue);
        return material;
    }

    private static void Paint(Material material, float hue, float saturation, float brightness)
    {
        material.Set("_Hue", hue);
        material.Set("_Saturation", saturation);
        material.Set("_Brightness", brightness);
    }
}
