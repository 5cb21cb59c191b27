/*
 * Paints a 50 × 50 drawing for each sign in a fixed list and gathers them in one sheet under names
 * such as "plan.fire". Draw walks the list, and Plan lays paper, grid, recoloured glyph and frame
 * over one another, so a later layer hides an earlier one.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>What a lab works on: drawings on violet squared paper, 50 × 50, each named by its sign.</summary>
public static class PlanSheet
{
    private const int Size = 50, Square = 10;

    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/plans");
        foreach (string sign in (string[])
        [
            "mineral", "fire", "drop", "hammer", "boxOpen", "pencil", "radar", "training", "shield", "box", "bag",
            "chip", "ammo", "paint", "ship", "cart", "star", "coin", "explosion", "speedUp", "friends", "rocket",
            "craft", "bolt", "swords", "heart"
        ])
            sheet.Add($"plan.{sign}", Plan(sign));
        return sheet;
    }

    private static Canvas Plan(string sign)
    {
        Ink paper = Plum.Toward(Pitch, 35), line = Plum.Toward(Violet, 35);
        var canvas = new Canvas(Size, Size).Fill(Box(0, 0, Size, Size), paper);
        // Lines fall at 5, 15, 25, 35 and 45; starting half a square in keeps them off the edge,
        // where the frame goes.
        for (int at = Square / 2; at < Size; at += Square)
            canvas.Fill(Box(at, 0, 1, Size) + Box(0, at, Size, 1), line);
        // Ink of one colour, light where the thing is light.
        var drawing = Glyph.Draw(sign, 34).Recolor(static ink => ink == Pitch
            ? White
            : Violet.Toward(Lilac, (ink.R + ink.G + ink.B) * 100 / 765).Toward(Plum,
                60 - (ink.R + ink.G + ink.B) * 60 / 765));
        // The 34-pixel glyph ends at 42, above the two short lines at 44 and 46. A box less one
        // that is a pixel smaller all round leaves the frame.
        return canvas.Stamp(drawing, 8, 8).Fill(Box(0, 0, Size, Size) - Box(1, 1, Size - 2, Size - 2), Violet)
            .Fill(Box(4, 44, 14, 1) + Box(4, 46, 9, 1), Lilac);
    }
}
