/*
 * Paints the moving parts of working rooms. Working copies the still picture, looks up the room's
 * action in Idle and lets it paint one frame on the copy. Because each frame starts from the still
 * picture and not from the frame before, an action must first cover what it replaces, as the
 * medical screen is blackened before its new line is drawn. The actions return nothing and rely on
 * Fill, Solid and Stamp changing the canvas itself.
 */
using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class RoomSheet
{
    /// <summary>
    /// Frames run from 0 to 3, and the arrays in Idle hold four numbers to match. Much of the
    /// motion is plain arithmetic on the frame: the reactor's core has radii 6, 7, 7 and 8, because
    /// f % 2 and f / 2 are whole numbers, and f * 3 % 7 multiplies first, giving its spark heights
    /// of 0, 3, 6 and 2. For the two stores and "debuffer" the number is a state instead: the bar
    /// of "debuffer" is 24, 18, 12 or 6 long.
    /// </summary>
    private const int IdleFrames = 4;

    /// <summary>What moves in a room while it works, drawn over its picture; four frames make a loop.</summary>
    private static readonly Dictionary<string, Action<Canvas, int>> Idle = new()
    {
        ["engine"] = (c, f) => c.Fill(Oval(14, 20, 21, 21), Pitch).Fill(Star(24.5, 30.5, 10, 4, 6, f / 24.0), Steel)
            .Fill(Oval(20, 26, 9, 9), f % 2 == 0 ? Orange : Amber).Fill(Oval(22, 28, 5, 5), Straw),
        ["reactor"] = (c, f) => c.Fill(Box(20, 20, 16, 20), Deep).Solid(Round(27, 30, 6 + f % 2 + f / 2), Blue, 2)
            .Fill(Round(27, 30, 2.5 + f % 2), White)
            .Fill(Box(20 + f * 4, 21 + f * 3 % 7, 1, 3) + Box(33 - f * 3, 35 - f, 1, 3), Ice),
        ["shield"] = (c, f) =>
            c.Fill(Ring(14 - f * 2, 21 - f * 2, 26 + f * 4, 1) & Box(0, 13, 50, 23), f < 2 ? White : Ice),
        ["radar"] = (c, f) => c.Fill(Oval(37, 32, 9, 9), Moss)
            .Fill(Line(1, 41.5, 36.5, 41.5 + new[] { 0, 4, 0, -4 }[f], 36.5 + new[] { -4, 0, 4, 0 }[f]), Mint),
        ["bridge"] = (c, f) => c.Fill(Box(9, 16, 24, 14), Pitch).Fill(Box(13 + (12 - f * 3), 19, 1, 1)
            + Box(10 + (16 - f * 4), 25, 1, 1) + Box(14 + (15 - f * 4), 28, 1, 1)
            + Box(12 + (14 - f * 3), 22, 1, 1), White),
        ["medical"] = (c, f) => c.Fill(Box(31, 17, 14, 8), Pitch).Fill(Line(1, 31.5, 21.5, 33.5 + f * 2, 21.5,
            34.5 + f * 2, 18.5, 35.5 + f * 2, 23.5, 36.5 + f * 2, 21.5, 44, 21.5), Green),
        ["hacker"] = (c, f) =>
        {
            foreach (int x in new[] { 9, 23, 37 })
            {
                // Blanks the screen first, or longer lines of the still picture would show behind
                // shorter new ones.
                c.Fill(Box(x, 18, 9, 12), Pitch);
                for (int y = 19; y < 29; y += 2) c.Fill(Box(x + 1, y, 3 + (x + (y + f * 2) * 3) % 5, 1), Green);
            }
        },
        ["command"] = (c, f) => c.Fill(Oval(21, 21, 12, 12), Deep)
            .Fill(Oval(24 + new[] { 0, 1, 0, -1 }[f], 24, 6, 6), Cyan)
            .Fill(Box(25 + new[] { 0, 1, 0, -1 }[f], 25, 2, 2), White),
        ["teleport"] = (c, f) =>
            c.Fill(Box(18 + f * 2, 18 + f * 5 % 12, 2, 4) + Box(32 - f * 3, 34 - f * 4, 2, 4), White),
        ["stealth"] = (c, f) => c.Fill(Star(27, 24, 3 + f % 2 * 2, 1, 4), White),
        ["lab"] = (c, f) => c.Fill(Box(14, 31 - f * 2, 2, 2) + Box(17, 33 - f, 1, 1), Lilac),
        ["gas"] = (c, f) => c.Fill(Box(13, 27, 6, 9) + Box(37, 27, 6, 9), Pitch)
            .Fill(Box(14, 31 - f % 3, 4, 4 + f % 3) + Box(38, 29 + f % 3, 4, 6 - f % 3), Lilac),
        ["mineral"] = (c, f) => c.Fill(Box(37, 24, 2, 9), f % 2 == 0 ? White : Amber)
            .Fill(Box(34 + f * 2, 31 - f, 1, 1) + Box(41 - f, 30 - f * 2, 1, 1), Amber),
        ["recycler"] = (c, f) => c.Fill(Oval(19, 29, 16, 15), Pitch).Fill(Star(27, 36.5, 7, 2.4, 3, f / 12.0), Mint),
        ["printer"] = (c, f) => c.Fill(Box(12, 19, 30, 12), Dusk.Toward(Hull, 48))
            .Solid(Box(16 + f * 5, 19, 8, 7), Metal).Fill(Poly(18 + f * 5, 26, 22 + f * 5, 26, 20 + f * 5, 30), Amber),
        ["reviver"] = (c, f) =>
            c.Fill(Box(33, 36 - f * 4, 1, 2) + Box(24, 40 - f * 5, 1, 2) + Box(21, 24 + f, 1, 1), White),
        ["booster"] = (c, f) => c.Fill(Box(15, 38, 24, 2), Pitch).Fill(Box(15, 38, 6 + f * 6, 2), Green),
        ["laser"] = (c, f) => c.Fill(Box(13, 27, 12, 4), Red).Fill(Box(13 + f * 3, 27, 3, 4), Rose)
            .Fill(Box(44, 27, 1, 5), f % 2 == 0 ? Rose : Red),
        ["cannon"] = (c, f) =>
            c.Fill(Round(20, 38, 3), f < 2 ? Amber : Orange).Fill(Box(32 + f / 2 * 6, 20, 2, 12), Plate),
        ["missile"] = (c, f) => c.Fill(Box(43, 17 + f * 7, 1, 2), Green).Fill(Box(9, 17 + (3 - f) * 7, 1, 2), Green),
        ["antiCraft"] = (c, f) => c.Fill(Box(23, 29, 4, 4), f % 2 == 0 ? Amber : Straw)
            .Fill(Ring(25 - 2 * f, 31 - 2 * f, 4 * f, 1) & Box(0, 13, 50, 20), Amber.Fade(150)),
        ["superWeapon"] = (c, f) =>
            c.Solid(Round(21, 31, 6.5 + f % 2 + f / 2 * 0.5), Fire, 3).Fill(Round(21, 31, 2.5 + f % 2), White),
        ["hangar"] = (c, f) =>
            c.Fill(Box(87, 19, 6, 4), f % 2 == 0 ? Green : Moss).Fill(Box(10 + f * 21, 43, 5, 2), Straw),
        ["oddments"] = (c, f) =>
            c.Fill(Star(new[] { 14, 36, 20, 40 }[f], new[] { 20, 22, 34, 35 }[f], 2.6, 0.8, 4), White),
        ["stable"] = (c, f) =>
            c.Fill(f % 2 == 0 ? Box(85, 18, 2, 2) : Box(85, 19, 2, 1), Bark).Fill(Box(12 + f * 9, 40, 2, 1), Straw),
        ["android"] = (c, f) => c.Fill(Box(16, 22 + f * 5, 22, 1), Ice.Fade(190)),
        ["trap"] = (c, f) => c.Fill(Box(24, 15, 6, 2), f % 2 == 0 ? Red : Wine),
        ["antiTeleport"] = (c, f) => c.Fill(Box(16, 14 + f * 7, 22, 2), Rose.Fade(150)),
        ["bedroom"] = (c, f) => Snore(c, 27 + f, 32 - f * 2, f),
        ["training"] = (c, f) => c.Fill(Box(9, 13, 13, 24), Dusk.Toward(Hull, 48))
            .Fill(Line(1, 14.5, 13, 14.5 + new[] { 0, 2, 0, -2 }[f], 20), Silver)
            .Solid(Box(10 + new[] { 0, 2, 0, -2 }[f], 19, 9, 17, 2), Blood, 2),
        ["council"] = (c, f) => c.Fill(Star(26.5, 21, 5, 2, 5, f / 20.0), f % 2 == 0 ? White : Ice),
        // These don't play: they show how full the room is.
        ["gasStore"] = (c, f) => Tank(f)(c.Stamp(Shell(2, 2), 0, 0)),
        ["mineralStore"] = (c, f) => Vault(f)(c.Stamp(Shell(2, 2), 0, 0)),
        ["debuffer"] = (c, f) => c.Fill(Box(15, 38, 24, 2), Pitch).Fill(Box(15, 38, 24 - f * 6, 2), Red),
    };

    /// <summary>
    /// Draws a Z from two bars and a slanting line. Half the size, rounded down, is added to width
    /// and height, so sizes 0 and 1 give bars of 3 pixels and sizes 2 and 3 bars of 4. The bedroom
    /// moves it right and up with each frame.
    /// </summary>
    private static void Snore(Canvas canvas, int x, int y, int size) =>
        canvas.Fill(Box(x, y, 3 + size / 2, 1) + Box(x, y + 3 + size / 2, 3 + size / 2, 1)
            + Line(1, x + 2 + size / 2, y + 1.5, x + 0.5, y + 2.5 + size / 2), Ice);

    /// <summary>
    /// The room must have an entry in Idle; an unknown name makes the dictionary throw.
    /// </summary>
    private static Canvas Working(string room, Canvas still, int frame)
    {
        // Without the copy, the action would paint on the still picture, and later frames would
        // carry the marks of earlier ones.
        var canvas = still.Copy();
        Idle[room](canvas, frame);
        return canvas;
    }
}
