/*
 * Paints what sets a captain apart on a portrait: hair and mouth first, headgear over them.
 * Captain reads the member's name, whose beginning chooses the face and whose end chooses
 * ShellHat, Crest or Cap. They drop the canvas that the drawing calls return, so the work depends
 * on the calls changing the canvas in place, and what is drawn later covers what came before.
 */
using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class PortraitPainter
{
    /// <summary>
    /// Operators run left to right: the face is cut out of the oval first and the lock on the left
    /// added afterwards, so the cut does not touch it.
    /// </summary>
    private static Shape LongHair => Oval(5, 2, 23, 18) - Oval(13, 9, 18, 20) + Poly(5, 9, 12, 9, 11, 29, 4, 30);
    private static Shape Sideburn => Face & Box(0, 0, 11, 20);

    private static void Captain(Canvas canvas, CrewMember member)
    {
        var hair = member.Hair;
        // A name like captainMaraReef leaves MaraReef: Mara picks long hair and red lips, Reef the
        // shell hat. The match is case-sensitive, and an unknown beginning or end falls to the
        // last else. A name shorter than the prefix would throw.
        string name = member.Name["captain".Length..];
        if (name.StartsWith("Mara", StringComparison.Ordinal))
            canvas.Solid(LongHair, hair, 2).Fill(Mouth, Red, finely: Lips)
                .Fill(Box(24, 20, 1, 1) + Box(13, 20, 1, 1) + Box(15, 21, 1, 1), member.Skin.Dark);
        else if (name.StartsWith("Oba", StringComparison.Ordinal))
            canvas.Fill(Sideburn, hair.Base).Solid(Face & Box(0, 22, 34, 20), hair, 2)
                .Fill(Box(16, 23, 6, 1), member.Skin.Light);
        else if (name.StartsWith("Zuri", StringComparison.Ordinal))
            canvas.Solid(Round(6, 15, 6) + Round(5, 21, 5) + Round(9, 11, 5) - Oval(11, 10, 18, 20), hair, 2)
                .Fill(Mouth, Red.Toward(Wine, 40), finely: Lips).Fill(Round(9.5, 25, 1.5), Amber);
        else if (name.StartsWith("Kenji", StringComparison.Ordinal))
            canvas.Fill(Sideburn, hair.Base).Fill(Box(18, 26, 3, 2), hair.Base, finely: Oval(18, 24.6, 3, 2));
        else if (name.StartsWith("Yuki", StringComparison.Ordinal))
            canvas.Solid(LongHair & Box(0, 0, 34, 25), hair, 2).Fill(Box(17, 23, 4, 1), Red, finely: Lips);
        else canvas.Fill(Sideburn, hair.Base).Solid(Box(13, 22, 11, 3, 1), hair);
        if (name.EndsWith("Reef", StringComparison.Ordinal)) ShellHat(canvas, member.Trim);
        else if (name.EndsWith("Choir", StringComparison.Ordinal))
            Crest(canvas.Solid(Face & Box(0, 0, 34, 12), hair), member.Trim);
        else Cap(canvas, member.Trim);
    }

    private static void Cap(Canvas canvas, Tone trim) =>
        canvas.Solid(Poly(6, 11, 8, 3, 15, 1, 25, 3, 28, 11), trim, 2).Solid(Poly(6, 11, 28, 10, 32, 14, 7, 14), Iron)
            .Fill(Poly(18.5, 4, 21, 6.5, 18.5, 9, 16, 6.5), White).Fill(Box(6, 29, 5, 1) + Box(23, 29, 5, 1), Amber);

    private static void ShellHat(Canvas canvas, Tone trim) =>
        canvas.Solid(Poly(9, 7, 5, 1, 13, 0, 19, 5), new(Rust, Orange, Amber))
            .Solid(Oval(5, 3, 25, 20) & Box(0, 0, 34, 13), trim, 2)
        .Fill(Line(1, 17, 4, 11, 12) + Line(1, 18, 4, 18, 12) + Line(1, 19, 4, 25, 12), trim.Dark)
        .Solid(Box(6, 11, 24, 3, 1), trim).Fill(Line(1.4, 10, 27, 17, 31, 24, 27), trim.Base);

    /// <summary>
    /// The points take the trim's tone moved up one step, with White at the end, which sets them
    /// off from the band in plain trim. Captain paints hair on the head first because it shows
    /// between the points.
    /// </summary>
    private static void Crest(Canvas canvas, Tone trim) =>
        canvas.Solid(Poly(7, 12, 8, 3, 12, 10) + Poly(11, 11, 17.5, 0, 23, 11) + Poly(22, 10, 27, 3, 28, 12),
            new(trim.Base, trim.Light, White), 2)
        .Solid(Box(6, 10, 24, 4, 1), trim).Fill(Poly(17.5, 8, 20, 11.5, 17.5, 15, 15, 11.5), Ice)
        .Fill(Poly(12, 26, 17, 33, 22, 26, 22, 28, 17, 34, 12, 28), trim.Base);
}
