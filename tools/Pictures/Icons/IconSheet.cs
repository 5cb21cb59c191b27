namespace Quorvane.Pictures;

/// <summary>The signs of the interface: 16 × 16 under their own name, 24 × 24 with ".large" after it.</summary>
public static class IconSheet
{
    public static Sheet Draw()
    {
        var sheet = new Sheet("builtin/icons");
        foreach (string name in Glyphs.All.Keys)
            sheet.Add($"icon.{name}", Glyph.Draw(name, 16)).Add($"icon.{name}.large", Glyph.Draw(name, 24));
        return sheet;
    }
}
