/*
 * Paints the hair, hats, masks and props that make each specialist recognisable, one entry per
 * member name. An entry gets the canvas and the member and chains Fill and Solid calls; the result
 * of the chain is dropped, so the painting has to happen in the canvas itself. Later calls cover
 * earlier ones, so a hat has to follow the hair it sits on. Crown, LongHair, Sideburn, Face and
 * Mouth are each used by several entries, and changing one of them alters all of those portraits.
 * TopHat serves the undertaker and the chimneySweep.
 */
using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class PortraitPainter
{
    /// <summary>
    /// The oval spans y 2 to 22 and the box keeps what lies above y = 11, which leaves a dome with
    /// a flat lower edge. Entries colour it as hair or as a cap, and several put a band over that
    /// edge: the courier's starts at y = 10, the mattressTester's at 9. A lower cut could let the
    /// dome show under such bands. The umbrellaMaker moves the shape down by 3, so its edge lies at
    /// 14. When joining shapes, remember that &amp; binds more loosely than + and -, so A + B &amp;
    /// C clips A as well.
    /// </summary>
    private static Shape Crown => Oval(6, 2, 23, 20) & Box(0, 0, 34, 11);

    /// <summary>
    /// Keys are member names, matched exactly, case included. Each read builds the dictionary anew,
    /// and a key written twice would not fail: the later entry replaces the earlier. Colours taken
    /// from m follow the member's tones, while inks such as Snow stay fixed. Aggregate joins
    /// repeated pieces into one shape, such as the beekeeper's bars at x = 7, 12, 17, 22 and 27,
    /// and would throw on an empty range. FigurePainter.Head erases bits of the drummer's stick and
    /// the teaSteward's bow at fixed places, so moving either here means moving those boxes too.
    /// </summary>
    private static Dictionary<string, Action<Canvas, CrewMember>> Specialists => new()
    {
        ["undertaker"] = (c, m) => TopHat(c.Fill(Sideburn, m.Hair.Base), m, 0),
        ["chimneySweep"] = (c, m) => TopHat(
            c.Fill(Sideburn, m.Hair.Base).Fill(Box(12, 20, 3, 2) + Box(23, 19, 2, 3) + Box(20, 25, 2, 1), Coal), m, 2),
        ["beekeeper"] = (c, m) => c.Fill(Box(7, 11, 21, 16), White.Fade(90))
            .Fill(Enumerable.Range(0, 5).Select(static at => Box(7 + at * 5, 11, 1, 16))
                .Aggregate(static (all, one) => all + one), Frost)
            .Solid(Oval(9, 1, 17, 14) & Box(0, 0, 34, 9), m.Trim, 2).Solid(Oval(1, 7, 32, 5), m.Trim, 2),
        ["umbrellaMaker"] = (c, m) => c.Solid(Crown.Move(0, 3), m.Hair, 2).Fill(Box(16, 3, 2, 6), Silver)
            .Solid(Oval(1, 0, 32, 18) & Box(0, 0, 34, 6), m.Trim, 2)
            .Fill(Line(1, 17, 0, 10, 6) + Line(1, 17, 0, 24, 6), m.Trim.Dark),
        ["hypnotist"] = (c, m) => c.Fill(Ring(11.5, 13, 7, 1.6) + Ring(20.5, 13, 7, 1.6), Cyan)
            .Fill(Round(15, 16.5, 1) + Round(24, 16.5, 1), White, finely: Nothing)
            .Solid(Oval(5, 0, 25, 16) & Box(0, 0, 34, 12), m.Cloth, 3)
            .Fill(Line(1, 6, 10, 17, 3) + Line(1, 29, 10, 18, 3), m.Cloth.Dark)
            .Solid(Poly(17.5, 3, 21, 7, 17.5, 11, 14, 7), m.Trim).Fill(Box(14, 22, 11, 2), m.Hair.Base),
        ["courier"] = (c, m) => c.Solid(Crown, m.Trim, 2).Solid(Box(5, 10, 25, 3, 1), m.Trim)
            .Solid(Poly(7, 9, 0, 0, 1, 8, 5, 12) + Poly(28, 9, 33, 0, 33, 8, 30, 12), Snow)
            .Fill(Sideburn & Box(0, 13, 11, 8), m.Hair.Base),
        ["iceSeller"] = (c, m) =>
            c.Solid(Oval(3, 1, 29, 29) - Oval(10, 9, 17, 18), m.Cloth, 2).Solid(Ring(7, 6, 22, 3), Snow),
        ["boxingCoach"] = (c, m) => c.Solid(Crown, m.Hair, 2).Fill(Box(7, 10, 21, 3), Red)
            .Solid(Poly(8, 11, 3, 15, 2, 10), Blood).Fill(Box(15, 22, 9, 2), m.Hair.Base)
            .Solid(Line(4, 7, 28, 13, 33) + Line(4, 27, 28, 21, 33), Snow),
        ["pickpocket"] = (c, m) => c.Solid(Oval(3, 0, 29, 30) - Oval(10, 10, 17, 18), m.Cloth, 2)
            .Fill(Oval(10, 10, 17, 18) & Box(0, 10, 34, 9), Coal).Fill(Box(13, 14, 4, 2) + Box(21, 14, 4, 2), White),
        ["houseGhost"] = (c, m) => c.Solid(Oval(4, 1, 27, 30) + Poly(4, 16, 31, 16, 33, 34, 1, 34), m.Skin, 3)
            .Fill(Oval(10, 11, 6, 8) + Oval(19, 11, 6, 8) + Oval(14, 22, 6, 6), Pitch),
        ["fireworkMaker"] = (c, m) => c.Solid(Crown, Blood, 2).Solid(Box(14, 0, 6, 9), Snow)
            .Fill(Line(1.6, 14, 7, 20, 3), Red).Solid(Poly(12, 3, 17, -3, 22, 3), m.Trim)
            .Fill(Box(8, 10, 20, 2), m.Trim.Base).Fill(Sideburn & Box(0, 12, 11, 9), m.Hair.Base),
        ["drummer"] = (c, m) => c.Solid(Poly(12, 10, 11, 1, 15, 3, 17, -1, 20, 3, 24, 1, 22, 10), m.Hair, 2)
            .Fill(Round(9, 19, 1.5), Amber).Fill(Line(1.6, 25, 33, 33, 24), Clay),
        ["barber"] = (c, m) => c.Solid(Crown, m.Hair, 3).Fill(Sideburn & Box(0, 10, 11, 8), m.Hair.Base)
            .Solid(Line(2.6, 18, 22, 12, 23, 10, 20) + Line(2.6, 19, 22, 25, 23, 27, 20), m.Hair),
        ["teaSteward"] = (c, m) => c.Solid(Round(8, 16, 4), m.Hair).Fill(Ring(19.5, 12.5, 8, 1.2), Amber)
            .Fill(Line(1, 26, 19, 27, 28), Amber).Solid(Poly(12, 27, 17, 29, 22, 27, 22, 32, 17, 30, 12, 32), Blood),
        ["mattressTester"] = (c, m) => c.Fill(Box(13, 14, 4, 5) + Box(21, 14, 4, 5), m.Skin.Base)
            .Fill(Box(13, 17, 4, 1) + Box(21, 17, 4, 1), Pitch)
            .Solid(Crown + Poly(8, 6, 1, 10, 2, 18, 6, 12), m.Cloth, 2).Solid(Box(6, 9, 23, 4, 1), Snow)
            .Solid(Round(3, 19, 3), Snow),
        ["gamekeeper"] = (c, m) => c.Solid(Crown, m.Cloth, 2)
            .Solid(Poly(5, 10, 30, 10, 34, 14, 27, 13, 8, 13, 2, 15), m.Cloth).Solid(Oval(6, 10, 6, 11), m.Trim)
            .Solid(Face & Box(0, 23, 34, 10), m.Hair, 2),
        ["fuseCollector"] = (c, m) => c.Solid(Star(17, 9, 15, 8, 11) & Box(0, 0, 34, 13), m.Hair, 2)
            .Fill(Round(15, 16.5, 3.2) + Round(24, 16.5, 3.2), White)
            .Fill(Round(15.5, 17, 1.2) + Round(23.5, 17, 1.2), Pitch).Fill(Box(15, 23, 8, 2), White),
        ["hypochondriac"] = (c, m) => c.Fill(Sideburn, m.Hair.Base).Solid(Oval(7, 0, 20, 12), Blue, 2)
            .Solid(Box(14, -2, 6, 4), Snow).Solid(Line(2.4, 20, 24, 29, 21), Snow).Fill(Round(29.5, 20.5, 2), Red)
            .Fill(Box(12, 20, 3, 1) + Box(24, 19, 2, 1), Rose),
        ["upholsterer"] = (c, m) => c.Solid(Oval(7, -6, 21, 20) & Box(0, 0, 34, 12), m.Hair, 3)
            .Fill(Line(1, 8, 4, 27, 3) + Line(1, 7, 9, 28, 8), m.Hair.Dark,
                finely: (Line(1, 8, 4, 27, 3) + Line(1, 7, 9, 28, 8)) & Oval(7, -6, 21, 20))
            .Fill(Sideburn, m.Hair.Base).Fill(Round(9, 22, 1.6), m.Trim.Base).Fill(Mouth, Red, finely: Lips),
        ["herbalist"] = (c, m) => c.Solid(Oval(6, 3, 23, 25), m.Skin, 2)
            .Solid(Poly(9, 10, 6, 1, 13, 6, 17, 0, 21, 6, 28, 1, 26, 10), Life, 2)
            .Fill(Oval(10, 12, 7, 8) + Oval(20, 12, 7, 8), Pitch)
            .Fill(Box(12, 13, 2, 2) + Box(22, 13, 2, 2), White,
                finely: Oval(11.6, 12.9, 2.7, 2.4) + Oval(21.6, 12.9, 2.7, 2.4))
            .Fill(Box(15, 23, 7, 1), m.Skin.Dark),
        ["tinker"] = (c, m) => c.Solid(Box(7, 9, 21, 17, 2), m.Skin, 2).Fill(Box(10, 13, 17, 5), Pitch)
            .Fill(Box(12, 14, 5, 3) + Box(20, 14, 5, 3), Cyan).Solid(Box(8, 1, 19, 9, 1), Stone, 2)
            .Solid(Box(4, 9, 27, 2), Stone).Solid(Box(27, 3, 7, 2), Wood).Fill(Box(12, 22, 13, 1), m.Skin.Dark),
        ["soreLoser"] = (c, m) => c.Fill(Sideburn, m.Hair.Base)
            .Solid(Poly(7, 12, 6, 3, 12, 7, 17, 1, 22, 7, 28, 3, 27, 12), m.Trim, 2)
            .Fill(Line(1.6, 12, 13, 17, 15.5) + Line(1.6, 26, 13, 21, 15.5), Pitch)
            .Fill(Poly(14, 25, 17, 22, 21, 22, 24, 25, 21, 23.6, 17, 23.6), Pitch).Fill(Box(13, 19, 1, 3), Cyan),
        ["understudy"] = (c, m) => c.Solid(Crown, m.Hair, 2).Solid(Face & Box(0, 10, 19, 20), Snow, 2)
            .Fill(Poly(12, 16, 14.5, 14, 17, 16, 14.5, 18), Pitch).Fill(Line(1.4, 12, 22, 15, 24, 18, 24), Pitch)
            .Fill(Box(14, 18, 1, 3), Violet),
        ["gunnersMate"] = (c, m) => c.Solid(Crown, m.Hair, 2)
            .Fill((Oval(4, 0, 27, 30) - Oval(6.5, 2.5, 22, 26)) & Box(0, 0, 34, 14), m.Trim.Base)
            .Solid(Oval(3, 11, 8, 11), Blood, 2).Solid(Oval(25, 11, 7, 11), Blood, 2)
            .Solid(Face & Box(0, 23, 34, 10), m.Hair, 2),
        ["powderClerk"] = (c, m) => c.Solid(Oval(5, 11, 6, 10), m.Hair).Solid(Poly(7, 9, 28, 8, 33, 13, 8, 14), m.Trim)
            .Fill(Box(7, 8, 21, 2), Wood.Base).Fill(Ring(11.5, 14, 6, 1) + Ring(20.5, 14, 6, 1), Amber),
        ["bailiff"] = (c, m) =>
            c.Solid(Enumerable.Range(0, 6).Select(static at => Round(6, 7 + at * 4.4, 4) + Round(29, 7 + at * 4.4, 3.6))
                        .Aggregate(static (all, one) => all + one)
                    + Enumerable.Range(0, 4).Select(static at => Round(9 + at * 5.6, 5, 4.6))
                        .Aggregate(static (all, one) => all + one),
                Snow, 2).Fill(Box(14, 23, 8, 1), m.Skin.Dark),
        ["harbourmaster"] = (c, m) => c.Fill(Sideburn, m.Hair.Base).Solid(Face & Box(0, 21, 34, 12), m.Hair, 2)
            .Solid(Poly(5, 10, 7, 3, 16, 1, 26, 3, 29, 10), m.Cloth, 2).Solid(Poly(5, 10, 29, 9, 33, 13, 7, 13), m.Legs)
            .Fill(Round(18, 6, 2.4), m.Trim.Base).Solid(Line(2, 21, 24, 28, 26), Wood).Solid(Box(27, 20, 5, 7, 1), Wood)
            .Fill(Box(28, 20, 3, 1), Amber),
        ["recruiter"] = (c, m) => c.Fill(Sideburn, m.Hair.Base).Solid(Box(9, 0, 17, 10), m.Trim, 2)
            .Fill(Star(17.5, 4, 3.6, 1.6, 5), White).Fill(Box(9, 8, 17, 2), Red).Solid(Box(4, 10, 27, 3, 1), m.Trim)
            .Fill(Box(14, 24, 8, 3), m.Hair.Base),
        ["nib"] = (c, m) => c.Solid(Oval(5, 11, 6, 10), m.Hair)
            .Fill(Ring(11.5, 13, 7, 1.2) + Ring(20.5, 13, 7, 1.2) + Box(18, 16, 3, 1), Pitch)
            .Solid(Line(2, 5, 14, 14, 5), m.Trim).Fill(Box(16, 23, 7, 1), m.Skin.Dark),
        ["cinder"] = (c, m) => c.Solid(LongHair, m.Hair, 2)
            .Solid(Poly(7, 10, 6, 2, 10, 6, 13, -1, 17, 5, 21, -1, 24, 6, 29, 2, 27, 11), m.Hair, 3)
            .Fill(Poly(11, 8, 13, 3, 15, 8) + Poly(19, 8, 21, 3, 23, 8), Amber).Fill(Mouth, Red, finely: Lips),
        ["merrin"] = (c, m) => c.Solid(LongHair, m.Hair, 2).Solid(Poly(6, 11, 8, 4, 16, 2, 25, 4, 28, 11), m.Cloth, 2)
            .Solid(Poly(6, 11, 28, 10, 32, 13, 7, 13), m.Trim).Fill(Line(1, 24, 13, 26, 21), m.Skin.Dark)
            .Fill(Mouth, Red, finely: Lips),
        ["garnet"] = (c, m) => c.Solid(Round(12, 3, 4), m.Hair, 2).Solid(Crown, m.Hair, 2).Fill(Sideburn, m.Hair.Base)
            .Solid(Box(8, 9, 20, 2), m.Trim).Fill(Ring(20, 13, 7, 1.4), Amber).Fill(Round(23.5, 16.5, 2.2), Cyan)
            .Fill(Mouth, Red, finely: Lips),
        ["stuntwoman"] = (c, m) => c.Solid(LongHair, m.Hair, 2).Solid(Oval(5, 1, 25, 22) & Box(0, 0, 34, 12), m.Trim, 3)
            .Fill(Star(18, 7, 4.6, 2, 5), White).Fill(Mouth, Red, finely: Lips),
    };

    /// <summary>
    /// The height 10 - top keeps the lower edge at y = 10 wherever the hat begins: the undertaker's
    /// 0 gives a hat 10 high, the chimneySweep's 2 one of 8. The band stays at y 7 and 8, so top
    /// has to be less than 7 for any of the hat to show over it. The brim goes on last, from y = 9,
    /// covering the foot of the hat and standing out by 5 on both sides, 4 to 30 against 9 to 25.
    /// Callers paint sideburns and soot within the canvas argument, hence before the hat.
    /// </summary>
    private static void TopHat(Canvas canvas, CrewMember member, int top) =>
        canvas.Solid(Box(9, top, 16, 10 - top), new(Coal, Ash.Toward(Coal, 50), Ash), 2)
            .Fill(Box(9, 7, 16, 2), member.Trim.Base).Solid(Box(4, 9, 26, 3, 1), new(Coal, Ash.Toward(Coal, 50), Ash));
}
