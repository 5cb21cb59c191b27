/*
 * Draws tools, weapons, machines and commands, each as a function that Tools lists under its name.
 * Layers carry much of the form: back parts such as the shackle of lock or the handle of search
 * are painted first and then partly covered by the body, which spares cutting them to fit. Shapes
 * are subtracted where a real opening is wanted, as in the hub of settings or the jaw of wrench. A
 * Fill in a dark ink, such as the keyhole, is paint and leaves no hole.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class Glyphs
{
    /// <summary>
    /// Four strokes through the centre (7, 7) give Cog its eight teeth. Pens and ends are matched
    /// so that the teeth reach about equally far: an upright stroke ends 5.5 from the centre and
    /// its round pen adds 1.5, which makes 7, while a slanting one ends about 5.66 away and adds
    /// 1.3. Cog itself is solid, and settings cuts the hole. The liquid in research is fitted to
    /// the slanted sides of Flask, with its surface at y = 8, so the two have to change together.
    /// </summary>
    private static readonly Shape
        Cog = Oval(2, 2, 10, 10) + Line(3, 7, 1.5, 7, 12.5) + Line(3, 1.5, 7, 12.5, 7) + Line(2.6, 3, 3, 11, 11)
            + Line(2.6, 11, 3, 3, 11),
        Blade = Line(3, 12, 2, 5, 9), Flask = Poly(5, 0, 9, 0, 9, 5, 13.4, 12, 12, 14, 2, 14, 0.6, 12, 5, 5);

    /// <summary>
    /// The glass of search fills exactly the hole of its ring: size 10 less twice the thickness of
    /// 2 leaves 6, from 2 to 8. The pins of chip cross the whole picture, and the body from 2 to 12
    /// leaves two units showing at each end. The wedge cut from wrench reaches past the picture to
    /// open the jaw at the edge; a difference keeps the bounds of its first shape, so no area is
    /// added. In fireShield a scale of 0.56 makes Drop 5.6 wide, and the move then centres it near
    /// x = 7.
    /// </summary>
    private static Dictionary<string, Action<Glyph>> Tools => new()
    {
        ["settings"] = g => g.Solid(Cog - Oval(5, 5, 4, 4), Bright),
        ["search"] = g => g.Solid(Line(3, 8.5, 8.5, 12.4, 12.4), Tan).Solid(Ring(0, 0, 10, 2), Snow)
            .Fill(Oval(2, 2, 6, 6), Deep).Fill(Box(3, 3, 2, 1) + Box(3, 3, 1, 2), Ice),
        ["lock"] = g => g.Solid(Ring(2, 0, 10, 2.2) + Box(2, 5, 2, 3) + Box(10, 5, 2, 3), Stone)
            .Solid(Box(1, 6, 12, 8), Gold).Fill(Box(6, 8, 2, 4), Pitch),
        ["unlock"] = g => g.Solid(Ring(2, 0, 10, 2.2) - Box(9, 4, 6, 9), Stone).Solid(Box(1, 6, 12, 8), Life)
            .Fill(Box(6, 8, 2, 4), Pitch),
        ["key"] = g => g.Solid(Ring(0, 0, 8, 2.4) + Line(2.4, 6, 6, 12.5, 12.5) + Line(2, 9, 12, 11.5, 9.5), Gold),
        ["wrench"] = g =>
            g.Solid((Line(3.4, 2.4, 11.6, 8.5, 5.5) + Oval(6, 0, 8, 8)) - Poly(10.2, 3.8, 12.4, -1, 16, 2), Bright),
        ["hammer"] = g => g.Solid(Line(2.4, 1.5, 12.5, 8, 6), Tan).Solid(Poly(4, 3, 8, 0, 14, 5, 11, 9.6), Bright),
        ["sword"] = g => g.Solid(Blade, Snow).Solid(Line(2.2, 2.4, 6.6, 7.4, 11.6), Gold)
            .Solid(Line(2.4, 4.4, 9.6, 1.4, 12.6), Wood),
        ["swords"] = g => g.Solid(Line(2.6, 2, 2, 11, 11), Bright).Solid(Line(2.6, 12, 2, 3, 11), Snow)
            .Solid(Line(2, 1.4, 8.6, 5.4, 12.6) + Line(2, 12.6, 8.6, 8.6, 12.6), Gold),
        ["target"] = g => g.Solid(Ring(1, 1, 12, 2) + Box(6, 0, 2, 4).TwinDown(14) + Box(0, 6, 4, 2).Twin(14), Blood)
            .Fill(Box(6, 6, 2, 2), White),
        ["gun"] = g => g.Solid(Box(0, 3, 12, 4) + Poly(1, 7, 5, 7, 4, 13, 0, 13), Metal).Fill(Box(5, 7, 2, 2), Hull)
            .Fill(Box(12, 4, 2, 2) + Box(4, 4, 6, 1), Cyan),
        ["research"] = g => g.Solid(Flask, Snow).Fill(Poly(4, 8, 10, 8, 12.4, 12, 11.4, 13, 2.6, 13, 1.6, 12), Violet)
            .Fill(Box(6, 9, 2, 2), Lilac),
        ["training"] = g => g.Solid(Box(3, 6, 8, 2), Stone).Solid(Box(2, 2, 3, 10).Twin(14), Bright)
            .Solid(Box(0, 4, 2, 6).Twin(14), Metal),
        ["joystick"] = g => g.Solid(Box(6, 3, 2, 8), Stone).Solid(Oval(4, 0, 6, 6), Blood)
            .Solid(Box(1, 10, 12, 4, 1), Metal).Fill(Box(10, 11, 2, 1), Amber),
        ["engine"] = g => g.Solid(Poly(5, 2, 10, 0, 14, 0, 14, 14, 10, 14, 5, 12), Bright).Fill(Box(9, 1, 1, 12), Steel)
            .Solid(Poly(0, 7, 5, 3, 5, 11), Fire).Fill(Poly(2, 7, 5, 5, 5, 9), Straw),
        ["ability"] = g => g.Solid(Star(7, 7, 7.4, 2.4, 4), Magic).Fill(Star(7, 7, 3.6, 1.4, 4), White),
        ["fireShield"] = g => g.Solid(ShieldShape, Bright).Solid((Drop.Scale(0.56)).Move(3.1, 2.4), Fire)
            .Fill(Oval(5.6, 6.6, 3, 3.4), Amber),
        ["pencil"] = g => g.Solid(Line(4, 11, 3, 4.4, 9.6), Gold).Solid(Line(3.4, 11.6, 2.4, 10.6, 3.4), Blood)
            .Solid(Poly(0, 14, 1.5, 9, 5, 12.5), Flesh),
        ["paint"] = g => g.Solid(Oval(0, 1, 14, 12) - Oval(8, 9, 6, 6), Tan).Fill(Box(3, 4, 2, 2), Red)
            .Fill(Box(7, 3, 2, 2), Amber).Fill(Box(11, 5, 2, 2), Green).Fill(Box(3, 8, 2, 2), Cyan),
        ["trash"] = g => g.Solid(Box(5, 0, 4, 3) + Box(1, 2, 12, 2), Stone)
            .Solid(Poly(2, 5, 12, 5, 11, 14, 3, 14), Bright).Fill(Box(5, 6, 1, 6) + Box(8, 6, 1, 6), Hull),
        ["copy"] = g => g.Solid(Box(4, 0, 10, 10), Metal).Solid(Box(0, 4, 10, 10), Snow)
            .Fill(Box(2, 7, 6, 1) + Box(2, 10, 4, 1), Steel),
        ["save"] = g => g.Solid(Box(0, 0, 14, 14, 0), Blue).Fill(Box(3, 0, 8, 5), Frost).Fill(Box(8, 1, 2, 3), Deep)
            .Fill(Box(2, 7, 10, 7), White).Fill(Box(4, 9, 6, 1) + Box(4, 11, 6, 1), Plate),
        ["share"] = g => g.Solid(Line(1.8, 3, 7, 11, 2.6) + Line(1.8, 3, 7, 11, 11.4) + Oval(0, 4.5, 5, 5)
            + Oval(9, 0, 5, 5) + Oval(9, 9, 5, 5), Snow),
        ["download"] = g => g.Solid(Box(5, 0, 4, 5) + Poly(1, 5, 13, 5, 7, 11), Blue).Solid(Box(0, 11, 14, 3), Snow),
        ["upload"] = g => g.Solid(Box(5, 5, 4, 5) + Poly(1, 6, 13, 6, 7, 0), Life).Solid(Box(0, 11, 14, 3), Snow),
        ["camera"] = g => g.Solid(Box(4, 1, 6, 3) + Box(0, 3, 14, 10, 1), Metal).Solid(Oval(4, 4, 7, 7), Snow)
            .Fill(Oval(5, 5, 5, 5), Deep).Fill(Box(6, 6, 1, 1), Ice),
        ["radar"] = g => g.Solid(Oval(0, 0, 14, 14), Life).Fill(Oval(1, 1, 12, 12), Moss)
            .Fill(Poly(7, 7, 7, 1, 12, 3), Green).Fill(Box(3, 8, 2, 2) + Box(9, 9, 1, 1), Mint),
        ["chip"] = g => g.Solid(Box(2, 0, 2, 14) + Box(6, 0, 2, 14) + Box(10, 0, 2, 14) + Box(0, 2, 14, 2)
                + Box(0, 6, 14, 2) + Box(0, 10, 14, 2), Gold)
            .Solid(Box(2, 2, 10, 10), Iron).Fill(Box(5, 5, 4, 4), Cyan),
        ["bomb"] = g => g.Solid(Oval(0, 3, 11, 11), Iron).Fill(Box(3, 5, 2, 2), Plate)
            .Solid(Line(1.8, 8.5, 5, 11, 2), Tan).Fill(Star(12, 2, 2.6, 1, 4), Amber),
        ["explosion"] = g => g.Solid(Star(7, 7, 7.6, 4, 8), Fire).Fill(Star(7, 7, 4.6, 2.6, 8), Amber)
            .Fill(Oval(5, 5, 4, 4), White),
        ["medical"] = g => g.Solid(Box(0, 0, 14, 14, 1), Snow).Fill(Box(5, 2, 4, 10) + Box(2, 5, 10, 4), Red),
        ["teleport"] = g => g.Solid(Oval(0, 9, 14, 5), Blue).Fill(Oval(3, 10, 8, 3), White)
            .Solid(Box(6, 0, 2, 9) + Box(3, 3, 1, 6) + Box(10, 3, 1, 6), Blue),
        ["factory"] = g => g.Solid(Box(0, 7, 14, 7) + Poly(0, 7, 0, 4, 5, 7, 5, 4, 9, 7), Bright)
            .Solid(Box(10, 0, 3, 8), Blood).Fill(Box(2, 10, 2, 2) + Box(6, 10, 2, 2) + Box(10, 10, 2, 2), Amber),
    };
}
