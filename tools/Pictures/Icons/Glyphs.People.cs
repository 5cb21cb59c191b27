/*
 * Draws people, creatures, messages and awards, through a table from names to functions that paint
 * on the Glyph they get. Limbs and bodies are joined with + into one Shape before Solid, so that
 * they take their tone as one body, while parts in another colour follow in calls of their own. In
 * this table only crew uses the shared Head and Shoulders; the other figures bring forms of their
 * own.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class Glyphs
{
    /// <summary>
    /// Both are centred on x = 7, with one unit free between the head, which ends at y = 7, and the
    /// shoulders, which start at 8. At scale 1 the cut of 2 takes three pixels off each corner:
    /// those whose distances from the two edges add up to 1 or 2, as the sum must exceed 2.5.
    /// </summary>
    private static readonly Shape Head = Oval(3.5, 0, 7, 7), Shoulders = Box(1, 8, 12, 6, 2);

    /// <summary>
    /// Twin(14) mirrors just the form it is called on, since a call binds tighter than +. In skull
    /// the eye from x = 3 to 6 gains a second one from 8 to 11, and the boxes after it stay single.
    /// The handles of trophy are whole rings that go on first, so that the cup hides their inner
    /// parts; friends likewise paints the figure behind before the one in front.
    /// </summary>
    private static Dictionary<string, Action<Glyph>> People => new()
    {
        ["crew"] = g => g.Solid(Shoulders, Blue).Solid(Head, Flesh).Fill(Box(4, 0, 6, 2), Umber),
        ["friends"] = g =>
            g.Solid((Oval(7, 0, 6, 6) + Box(6, 7, 8, 6, 2)), Metal).Solid(Oval(2, 2, 6, 6) + Box(0, 9, 10, 5, 2), Snow),
        ["addFriend"] = g =>
            g.Solid(Oval(1, 0, 7, 7) + Box(0, 8, 10, 6, 2), Snow).Solid(Box(9, 6, 5, 1.9) + Box(10.5, 4.5, 2, 5), Life),
        ["chat"] = g => g.Solid(Box(0, 1, 14, 9, 2) + Poly(2, 9, 7, 9, 2, 13.6), Snow)
            .Fill(Box(3, 5, 2, 2) + Box(6, 5, 2, 2) + Box(9, 5, 2, 2), Hull),
        ["mail"] = g => g.Solid(Box(0, 2, 14, 10), Snow).Fill(Line(1.2, 1, 3, 7, 8, 13, 3), Hull),
        ["announce"] = g =>
            g.Solid(Poly(0, 5, 5, 5, 12, 0, 12, 13, 5, 9, 0, 9) + Box(2, 8, 3, 5), Gold).Fill(Box(12, 5, 2, 3), Red),
        ["fleet"] = g => g.Solid(Box(1, 0, 2, 14), Stone).Solid(Poly(3, 1, 13, 1, 10, 4.5, 13, 8, 3, 8), Blue),
        ["flag"] = g => g.Solid(Box(1, 0, 2, 14), Stone).Solid(Poly(3, 1, 13, 4.5, 3, 8), Blood),
        ["crown"] = g =>
            g.Solid(Poly(0, 2, 4, 6, 7, 0, 10, 6, 14, 2, 12.6, 12, 1.4, 12), Gold).Fill(Box(6, 8, 2, 2), Red),
        ["trophy"] = g => g.Solid(Ring(0, 1, 7, 1.8).Twin(14), Fire)
            .Solid(Poly(3, 0, 11, 0, 10.4, 6, 8, 8.4, 6, 8.4, 3.6, 6) + Box(6, 7, 2, 4) + Box(3, 11, 8, 3), Gold),
        ["medal"] = g => g.Solid(Poly(2, 0, 6, 0, 8.4, 6, 5, 7), Blood).Solid(Poly(12, 0, 8, 0, 5.6, 6, 9, 7), Blue)
            .Solid(Oval(3, 5, 8, 8), Gold).Fill(Box(6, 8, 2, 2), Straw),
        ["alien"] = g => g.Solid(Poly(2, 0, 12, 0, 14, 4, 12, 9, 8, 14, 6, 14, 2, 9, 0, 4), Life)
            .Fill((Poly(2, 4, 6, 6.5, 6, 9, 3, 8)).Twin(14), Pitch),
        ["robot"] = g => g.Solid(Box(6, 0, 2, 4) + Box(1, 3, 12, 10, 1), Bright).Fill(Box(3, 6, 3, 3).Twin(14), Cyan)
            .Fill(Box(4, 11, 6, 1), Hull),
        ["skull"] = g => g.Solid(Oval(0.5, 0, 13, 11) + Box(4, 9, 6, 5), Snow)
            .Fill(Box(3, 5, 3, 3).Twin(14) + Box(6, 9, 2, 1) + Box(5, 12, 1, 2) + Box(8, 12, 1, 2), Pitch),
        ["egg"] = g => g.Solid(Oval(2, 2, 10, 12) + Oval(3, 0, 8, 10), Snow)
            .Fill(Box(4, 5, 2, 2) + Box(8, 8, 2, 2) + Box(5, 10, 2, 1), Green),
        ["sleep"] = g => g.Solid(Box(0, 5, 8, 2) + Box(0, 12, 8, 2) + Line(2.4, 6.6, 6.5, 1.4, 12.5), Blue)
            .Solid(Box(9, 0, 5, 1.6) + Box(9, 5, 5, 1.6) + Line(1.6, 13, 1, 10, 5.5), Snow),
        ["run"] = g => g.Solid(Oval(8, 0, 5, 5) + Line(3, 8.5, 5.5, 6, 9, 9, 10.5, 8, 13)
            + Line(2.2, 6, 9, 3, 11, 1, 10.6) + Line(2, 8, 6, 4, 5.4, 3, 8) + Line(2, 9, 6, 12.6, 8), Snow),
        ["walk"] = g => g.Solid(Oval(5, 0, 5, 5) + Line(3.4, 7, 6, 7, 9) + Line(2.4, 7, 9, 4, 13)
            + Line(2.4, 7, 9, 10, 13) + Line(1.8, 7, 6, 3.5, 9) + Line(1.8, 7, 6, 10.5, 8.6), Snow),
    };
}
