namespace Quorvane.Engine;

/// <summary>A look that graphics share: hue, outlines, glow and the rest, all read by one shader.</summary>
public sealed class Material(string name) : MaterialValues
{
    private static readonly int OuterFade = MaterialProperty.Id("_OuterOutlineFade");
    private static readonly int OuterWidth = MaterialProperty.Id("_OuterOutlineWidth");
    private static readonly int PixelWidth = MaterialProperty.Id("_PixelOutlineWidth");

    public string Name { get; } = name;

    /// <summary>Adds its light to what is behind, for flames and beams.</summary>
    public bool IsAdditive { get; set; }

    public Material Copy()
    {
        var copy = new Material(Name) { IsAdditive = IsAdditive };
        copy.CopyFrom(this);
        return copy;
    }

    /// <summary>How many pixels beyond the sprite the look needs.</summary>
    internal static float Margin(Material? material, MaterialValues? own)
    {
        if (material == null) return 0;
        float Read(int id) => (own != null && own.Has(id) ? own : material).Get(id).X;
        var outer = Read(OuterFade) > 0 ? Read(OuterWidth) : 0;
        return MathF.Ceiling(Math.Max(outer, Read(PixelWidth)));
    }
}
