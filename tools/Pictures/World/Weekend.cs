using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// What the long weekend's promotion wears in place of the usual
/// frames: a sunset. The game slices all but the sun in thirds.
/// </summary>
public static class Weekend
{
    /// <summary>A panel's head.</summary>
    public static Canvas Band() => Frame.Window(42, 42, Orange, Straw, Wine.Toward(Navy, 40)).Crop(0, 0, 42, 24)
        .Fill(Box(1, 21, 40, 1), Rust).Fill(Box(1, 22, 40, 1), Orange).Fill(Box(1, 23, 40, 1), Pitch);

    public static Canvas Close() => Frame.Key(20, 20, Frame.Lit(Fire), "", WidgetSheet.Cross);

    /// <summary>Green, since it acts.</summary>
    public static Canvas Button()
    {
        var key = Frame.Key(24, 24, Frame.Lit(Life), "");
        return key.Fill(Box(0, 0, 24, 24, 2) - Box(1, 1, 22, 22, 2), Orange).Fill(Box(2, 0, 20, 1), Straw);
    }

    /// <summary>Half of it has already come down.</summary>
    public static Canvas Sun()
    {
        var sky = Oval(1, 1, 18, 18);
        return new Canvas(20, 20).Fill(Oval(0, 0, 20, 20), Pitch).Fill(sky, Wine).Fill(sky & Box(0, 6, 20, 7), Orange)
            .Fill(Oval(4, 6, 12, 12) & Box(0, 0, 20, 13), Amber).Fill(Oval(6, 8, 8, 8) & Box(0, 0, 20, 13), Straw)
            .Fill(sky & Box(0, 13, 20, 7), Plum).Fill(Box(6, 14, 8, 1) + Box(7, 16, 6, 1), Amber);
    }
}
