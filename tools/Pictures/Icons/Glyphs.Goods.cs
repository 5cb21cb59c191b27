/*
 * Holds the drawings of goods, vehicles, clothes and places. Goods maps each name to a function,
 * and nothing is painted until such a function is run with a Glyph. Coordinates are in the units
 * of Glyph, with y running down, and the order of calls is the order of layers, so bodies come
 * first and details after. Solid takes a whole Tone, Fill a single Ink.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class Glyphs
{
    /// <summary>
    /// The outline runs from a flat top at y = 1 over its widest line at 5.5 to a point at (7, 14).
    /// Jewel places its facets by these numbers, so a change here has to be carried over there.
    /// </summary>
    private static readonly Shape Gem = Poly(4, 1, 10, 1, 14, 5.5, 7, 14, 0, 5.5);

    /// <summary>
    /// Returns a function that keeps the tone, so one set of facets serves gems of several colours.
    /// The light triangle from x = 4 to 10 goes on first, and the base ink then covers its right
    /// half from 7 on, which leaves the left half light. The dark band comes last, over the top
    /// edge of both, and runs from 1 to 13 because the gem spans only about 0.4 to 13.6 at y = 5.
    /// </summary>
    private static Action<Glyph> Jewel(Tone tone) => g => g.Solid(Gem, tone)
        .Fill(Poly(4, 5.5, 10, 5.5, 7, 13), tone.Light).Fill(Poly(7, 5.5, 10, 5.5, 7, 13), tone.Base)
        .Fill(Box(1, 5, 12, 1), tone.Dark);

    /// <summary>
    /// Each read builds a new dictionary, and a name written twice would keep the later drawing
    /// without an error. Forms are fitted by number. In ammo the oval from 0 to 10 is widest at y =
    /// 5, where the box begins, so tip and case join smoothly. The cap is the upper half of an oval
    /// from 2 to 18, cut at 10. The ticket's notches are circles centred on its edges, at (0, 7)
    /// and (14, 7). The star in token sits at 7.4, below the middle, because it reaches 5 units up
    /// but only about 4 down.
    /// </summary>
    private static Dictionary<string, Action<Glyph>> Goods => new()
    {
        ["gas"] = g => g.Solid(Box(2, 2, 10, 12, 1), Magic).Fill(Box(2, 5, 10, 1) + Box(2, 11, 10, 1), Plum)
            .Solid(Box(5, 0, 4, 2), Snow).Fill(Poly(7, 5.6, 9.4, 9, 7, 11.2, 4.6, 9), White),
        ["mineral"] = g => g.Solid(Poly(0, 9, 3, 5, 6, 6.5, 7.5, 13.4, 1.5, 13.4), Metal)
            .Solid(Poly(4, 3, 8, 0, 11, 3, 11, 9, 7, 13.4, 4, 8), Snow)
            .Solid(Poly(9, 8, 12, 6, 14, 9, 13, 13.4, 8, 13.4), Bright).Fill(Poly(7.5, 3.5, 10.4, 3.5, 7.5, 12), Plate),
        ["gem"] = Jewel(Gold),
        ["gemBlue"] = Jewel(Blue),
        ["supply"] = g => g.Solid(Box(0, 2, 14, 12), Tan).Fill(Box(0, 6, 14, 1), Umber).Solid(Box(5, 4, 4, 5), Snow)
            .Fill(Box(6, 6, 2, 1), Red),
        ["box"] = g => g.Solid(Box(0, 3, 14, 11), Wood).Solid(Box(0, 1, 14, 4), Tan).Fill(Box(6, 1, 2, 7), Amber),
        ["boxOpen"] = g => g.Solid(Poly(0, 0, 5, 3, 5, 6, 0, 4).Twin(14), Tan).Solid(Box(1, 5, 12, 9), Wood)
            .Fill(Box(2, 5, 10, 2), Pitch).Fill(Box(5, 8, 4, 3), Amber),
        ["gift"] = g => g.Solid(Box(1, 6, 12, 8), Blood).Solid(Box(0, 4, 14, 3), Blood).Fill(Box(6, 4, 2, 10), Straw)
            .Solid(Ring(2, 0, 5, 1.4) + Ring(7, 0, 5, 1.4), Gold),
        ["coin"] = g => g.Solid(Oval(0, 0, 14, 14), Gold).Fill(Ring(2, 2, 10, 1), Orange)
            .Fill(Poly(7, 4, 10, 7, 7, 10, 4, 7), Straw),
        ["token"] = g => g.Solid(Oval(0, 0, 14, 14), Magic).Fill(Star(7, 7.4, 5, 2.2, 5), White),
        ["point"] = g =>
            g.Solid(Poly(7, 0, 13, 3.5, 13, 10.5, 7, 14, 1, 10.5, 1, 3.5), Blue).Fill(Star(7, 7.4, 4.6, 2, 5), White),
        ["xp"] = g => g.Solid(Poly(7, 0, 14, 7, 10, 7, 10, 14, 4, 14, 4, 7, 0, 7), Magic).Fill(Box(6, 4, 2, 8), Lilac),
        ["battery"] = g => g.Solid(Box(5, 0, 4, 2) + Box(2, 2, 10, 12, 1), Stone).Fill(Box(4, 4, 6, 8), Pitch)
            .Fill(Box(4, 7, 6, 5), Green).Fill(Box(4, 7, 6, 1), Mint),
        ["ammo"] = g => g.Solid(Box(1, 5, 5, 9) + Oval(1, 0, 5, 10), Gold)
            .Solid(Box(8, 5, 5, 9) + Oval(8, 0, 5, 10), Gold).Fill(Box(1, 10, 5, 1) + Box(8, 10, 5, 1), Rust),
        ["rocket"] = g => g.Solid(Poly(1, 9, 4, 6, 5, 10) + Poly(5, 13, 8, 10, 4, 9), Blood)
            .Solid(Poly(14, 0, 8.4, 1.2, 3.4, 7, 7, 10.6, 12.8, 5.6), Snow)
            .Fill(Oval(8, 3, 3, 3), Deep).Fill(Poly(0, 14, 1.4, 10.4, 3.6, 12.6), Amber),
        ["craft"] = g => g.Solid(Poly(0, 2, 6, 5, 6, 9, 0, 12), Metal).Solid(Poly(2, 5, 9, 4, 14, 7, 9, 10, 2, 9), Snow)
            .Fill(Box(8, 6, 3, 2), Cyan),
        ["ship"] = g => g.Solid(Poly(2, 0, 6, 4, 2, 5) + Poly(2, 14, 6, 10, 2, 9), Metal)
            .Solid(Poly(1, 4, 8, 3, 14, 7, 8, 11, 1, 10), Snow)
            .Fill(Box(8, 6, 3, 2), Cyan).Fill(Box(0, 6, 1, 2), Amber).Fill(Box(3, 6, 1, 2) + Box(5, 6, 1, 2), Hull),
        ["planet"] = g => g.Solid(Oval(2, 2, 10, 10), Magic).Fill(Box(4, 5, 4, 1) + Box(6, 8, 4, 1), Lilac)
            .Solid(Line(1.5, 0.8, 10.4, 4, 10, 10, 6, 13.2, 3.4), Gold),
        ["cart"] = g => g.Solid(Line(1.8, 0.9, 1, 3, 1, 5, 9, 12, 9) + Poly(3, 3, 14, 3, 12, 8, 4, 8), Bright)
            .Fill(Box(4, 11, 3, 3) + Box(9, 11, 3, 3), Amber),
        ["bag"] = g => g.Solid(Ring(4, 0, 6, 1.4) + Box(1, 4, 12, 10, 1), Tan).Fill(Box(1, 7, 12, 1), Umber)
            .Fill(Box(6, 6, 2, 3), Amber),
        ["cap"] = g => g.Solid(Oval(1, 2, 11, 16) - Box(0, 10, 14, 10), Blood).Solid(Box(0, 9, 14, 3, 1), Blood)
            .Fill(Box(5, 4, 3, 3), Amber),
        ["shirt"] = g => g.Solid(Poly(4, 0, 10, 0, 14, 4, 11.6, 7, 2.4, 7, 0, 4) + Box(3, 4, 8, 10), Blue)
            .Fill(Poly(5, 0, 9, 0, 7, 3.4), Pitch).Fill(Box(3, 10, 8, 1), White),
        ["trousers"] = g =>
            g.Solid(Box(2, 0, 10, 5) + Box(2, 4, 4, 10) + Box(8, 4, 4, 10), Metal).Fill(Box(2, 1, 10, 1), Amber),
        ["bed"] = g => g.Solid(Box(0, 2, 2, 11) + Box(12, 6, 2, 7) + Box(0, 9, 14, 2), Wood)
            .Solid(Box(2, 5, 4, 3), Snow).Solid(Box(6, 6, 6, 3), Blue),
        ["ticket"] = g => g.Solid(Box(0, 3, 14, 8) - Oval(-1.5, 5.5, 3, 3) - Oval(12.5, 5.5, 3, 3), Gold)
            .Fill(Box(9, 4, 1, 1) + Box(9, 6, 1, 1) + Box(9, 8, 1, 1), Rust).Fill(Star(5, 7.2, 2.8, 1.2, 5), White),
        ["bank"] = g => g.Solid(Poly(7, 0, 14, 4, 0, 4) + Box(0, 12, 14, 2), Snow).Solid(Box(1, 5, 3, 6), Bright)
            .Solid(Box(5.6, 5, 3, 6), Bright).Solid(Box(10, 5, 3, 6), Bright),
        ["home"] = g => g.Solid(Box(2, 6, 10, 8), Snow).Solid(Poly(7, 0, 14, 7, 0, 7), Blood)
            .Fill(Box(6, 9, 3, 5), Hull),
        ["room"] = g => g.Solid(Box(0, 1, 14, 12), Bright).Fill(Box(1, 4, 12, 8), Dusk).Fill(Box(3, 7, 3, 5), Cyan)
            .Fill(Box(8, 9, 4, 3), Amber),
    };
}
