/*
 * Draws signs for actions, states and directions. The shape fields keep some of the outlines out
 * of the table, and Signs maps names to functions that paint an outline in a tone, often with
 * details on top. Some signs come in pairs with one outline: star and starEmpty differ in tone
 * alone, while soundOff and eyeOff also lay strokes over theirs. These outlines are written out in
 * both entries, so a change to one has to be repeated in the other to keep the pair alike.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class Glyphs
{
    /// <summary>
    /// None of these reads another field of Glyphs, so the order of static initialisation does not
    /// matter to them. Drop joins a tip to an oval whose middle is at y = 9; the tip ends on that
    /// line and both are 10 wide there, so no step shows. In RoundArrow a wedge from the centre
    /// opens the ring at the upper right. The arrowhead is added after the cut, because it lies
    /// inside the wedge and would be removed with it. The drawing fireShield uses Drop and
    /// ShieldShape too, so changes reach it as well.
    /// </summary>
    private static readonly Shape
        TickShape = Line(3, 2, 7, 5.5, 10.5, 12, 3),
        CrossShape = Line(3.2, 2.5, 2.5, 11.5, 11.5) + Line(3.2, 11.5, 2.5, 2.5, 11.5),
        Drop = Poly(7, 0, 11.5, 6, 12, 9, 2, 9, 2.5, 6) + Oval(2, 4, 10, 10),
        ShieldShape = Poly(7, 0, 13, 2, 13, 7, 11, 11, 7, 14, 3, 11, 1, 7, 1, 2),
        Bolt = Poly(8, 0, 2, 8, 6, 8, 5, 14, 12, 5.5, 7.8, 5.5, 10, 0),
        RoundArrow = (Ring(1, 1, 12, 2.4) - Poly(7, 7, 14, 7, 14, 0, 9, 0)) + Poly(8.5, 6.5, 14, 6.5, 14, 1);

    /// <summary>
    /// The arrows are mirrored by hand: the shaft of left, from x = 8 to 13, becomes 1 to 6 in
    /// right. Each shaft overlaps its head by one unit, so that no gap opens when the sign is
    /// scaled. The lobes of heart run from 0 to 7.6 and, through Twin, from 6.4 to 14, and the
    /// triangle closes them to a point. With centre and radius both 7.6, star touches y = 0 and its
    /// lower points end at about 13.75. The bars of chart keep y plus height at 14, which gives
    /// them one ground line.
    /// </summary>
    private static Dictionary<string, Action<Glyph>> Signs => new()
    {
        ["plus"] = g => g.Solid(Box(5, 1, 4, 12) + Box(1, 5, 12, 4), Life),
        ["minus"] = g => g.Solid(Box(1, 5, 12, 4), Blood),
        ["check"] = g => g.Solid(TickShape, Life),
        ["cross"] = g => g.Solid(CrossShape, Blood),
        ["info"] = g => g.Solid(Oval(0, 0, 14, 14), Blue).Fill(Box(6, 3, 2, 2) + Box(6, 6, 2, 5), White),
        ["question"] = g => g.Solid(Oval(0, 0, 14, 14), Metal)
            .Fill(Box(5, 2, 4, 2) + Box(8, 3, 2, 3) + Box(6, 6, 3, 2) + Box(4, 3, 2, 2) + Box(6, 7, 2, 2)
                + Box(6, 10, 2, 2), White),
        ["warning"] = g => g.Solid(Poly(7, 0, 14, 13, 0, 13), Gold).Fill(Box(6, 4, 2, 5) + Box(6, 10, 2, 2), Pitch),
        ["star"] = g => g.Solid(Star(7, 7.6, 7.6, 3.5, 5), Gold),
        ["starEmpty"] = g => g.Solid(Star(7, 7.6, 7.6, 3.5, 5), Night),
        ["heart"] = g =>
            g.Solid(Oval(0, 1, 7.6, 7.6).Twin(14) + Poly(0.6, 6, 13.4, 6, 7, 13.4), Blood).Fill(Box(3, 3, 2, 2), Peach),
        ["bolt"] = g => g.Solid(Bolt, Gold),
        ["shield"] = g => g.Solid(ShieldShape, Blue).Fill(Poly(7, 2, 11, 3.4, 11, 7, 7, 11.6), Deep),
        ["fire"] = g =>
            g.Solid(Poly(7, 0, 10, 4, 12.6, 7, 13, 10, 10, 14, 4, 14, 1, 10, 1.4, 6.5, 3.4, 4, 4.6, 6), Fire)
                .Solid(Poly(7, 6, 10, 10, 9, 14, 5, 14, 4, 10), Gold),
        ["ice"] = g => g.Solid(Line(2, 7, 1, 7, 13) + Line(2, 1.8, 4, 12.2, 10) + Line(2, 12.2, 4, 1.8, 10), Blue)
            .Fill(Box(6, 6, 2, 2), White),
        ["drop"] = g => g.Solid(Drop, Blue).Fill(Box(4, 8, 2, 3), White),
        ["poison"] = g => g.Solid(Drop, Life).Fill(Box(4, 8, 2, 2) + Box(8, 8, 2, 2) + Box(6, 11, 2, 1), Pitch),
        ["bell"] = g => g.Solid(Oval(3, 1, 8, 9) + Box(3, 5, 8, 5) + Box(1, 9, 12, 2) + Box(6, 0, 2, 2), Gold)
            .Fill(Box(5, 12, 4, 2), Orange),
        ["clock"] = g => g.Solid(Oval(0, 0, 14, 14), Metal).Fill(Oval(2, 2, 10, 10), White)
            .Fill(Box(6, 3, 2, 5) + Box(6, 6, 4, 2), Dusk),
        ["calendar"] = g => g.Solid(Box(1, 2, 12, 11), Snow).Solid(Box(1, 2, 12, 3), Blood)
            .Fill(Box(3, 0, 2, 3) + Box(9, 0, 2, 3), Silver)
            .Fill(Box(3, 7, 2, 2) + Box(6, 7, 2, 2) + Box(9, 7, 2, 2) + Box(3, 10, 2, 2) + Box(6, 10, 2, 2), Steel),
        ["eye"] = g => g.Solid(Poly(0, 7, 4, 2.6, 10, 2.6, 14, 7, 10, 11.4, 4, 11.4), Snow).Fill(Oval(4, 4, 6, 6), Deep)
            .Fill(Box(6, 6, 2, 2), Pitch),
        ["eyeOff"] = g => g.Solid(Poly(0, 7, 4, 2.6, 10, 2.6, 14, 7, 10, 11.4, 4, 11.4), Metal)
            .Fill(Oval(4, 4, 6, 6), Dusk).Solid(Line(2.4, 1.5, 12.5, 12.5, 1.5), Blood),
        ["sound"] = g => g.Solid(Box(0, 5, 4, 4) + Poly(3, 5, 8, 0.5, 8, 13.5, 3, 9), Snow)
            .Fill(Box(10, 5, 1, 4) + Box(12, 3, 1, 8) + Box(11, 2, 1, 1) + Box(11, 11, 1, 1), Cyan),
        ["soundOff"] = g => g.Solid(Box(0, 5, 4, 4) + Poly(3, 5, 8, 0.5, 8, 13.5, 3, 9), Metal)
            .Solid(Line(1.6, 10, 5, 13.4, 9) + Line(1.6, 13.4, 5, 10, 9), Blood),
        ["music"] = g => g.Solid(
            Box(4, 0, 9, 3) + Box(4, 0, 2, 11) + Box(11, 0, 2, 9) + Oval(1, 8.5, 5, 5) + Oval(8, 6.5, 5, 5), Blue),
        ["play"] = g => g.Solid(Poly(2, 0, 13, 7, 2, 14), Life),
        ["pause"] = g => g.Solid(Box(2, 1, 4, 12) + Box(8, 1, 4, 12), Snow),
        ["forward"] = g => g.Solid(Poly(0, 1, 7, 7, 0, 13) + Poly(7, 1, 14, 7, 7, 13), Blue),
        ["left"] = g => g.Solid(Poly(9, 0, 9, 14, 1, 7) + Box(8, 5, 5, 4), Snow),
        ["right"] = g => g.Solid(Poly(5, 0, 5, 14, 13, 7) + Box(1, 5, 5, 4), Snow),
        ["up"] = g => g.Solid(Poly(0, 9, 14, 9, 7, 1) + Box(5, 8, 4, 5), Life),
        ["down"] = g => g.Solid(Poly(0, 5, 14, 5, 7, 13) + Box(5, 1, 4, 5), Blood),
        ["refresh"] = g => g.Solid(RoundArrow, Snow),
        ["speedUp"] = g => g.Solid(
            Poly(0, 7, 7, 0, 14, 7, 14, 10, 7, 4, 0, 10) + Poly(0, 11, 7, 4.5, 14, 11, 14, 14, 7, 8.4, 0, 14), Gold),
        ["menu"] = g => g.Solid(Box(1, 1, 12, 3), Snow).Solid(Box(1, 6, 12, 3), Snow).Solid(Box(1, 11, 12, 3), Snow),
        ["filter"] = g => g.Solid(Poly(0, 1, 14, 1, 14, 3, 9, 8, 9, 14, 5, 12, 5, 8, 0, 3), Bright),
        ["sort"] = g => g.Solid(Poly(0, 9, 7, 9, 3.5, 14) + Box(2, 1, 3, 9), Blue)
            .Solid(Poly(7, 5, 14, 5, 10.5, 0) + Box(9, 4, 3, 9), Snow),
        ["link"] = g => g.Solid(Ring(0, 5, 9, 2.2), Bright).Solid(Ring(5, 0, 9, 2.2), Snow),
        ["globe"] = g => g.Solid(Oval(0, 0, 14, 14), Blue)
            .Fill(Box(3, 2, 4, 4) + Box(5, 5, 3, 3) + Box(8, 8, 4, 3) + Box(10, 3, 2, 3), Green),
        ["trend"] = g => g.Solid(Line(2.2, 1, 11, 5, 7, 8, 9, 12, 3), Life).Fill(Box(0, 13, 14, 1), Frost),
        ["chart"] = g => g.Solid(Box(1, 8, 3, 6), Blue).Solid(Box(5.5, 4, 3, 10), Gold).Solid(Box(10, 0, 3, 14), Life),
    };
}
