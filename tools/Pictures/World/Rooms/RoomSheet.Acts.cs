/*
 * Paints the frames of a room in action. Acts finds a function by room name, which takes the room
 * and a frame number and returns a finished canvas. Still gives the room as usual, Kick shifts its
 * furniture, and Furnished lets an entry draw the furniture in another pose; flashes, rings and
 * beams then go on top. Slam and Hack build on Still for rooms whose effect needs a loop.
 */
using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class RoomSheet
{
    /// <summary>
    /// Frames run from 0 to 4, and the arrays picked by frame in Acts and Kick hold five numbers
    /// each. More frames need longer arrays, or the index runs past the end.
    /// </summary>
    private const int ActFrames = 5;

    /// <summary>How a room fires, heals or shields: five frames, once.</summary>
    private static readonly Dictionary<string, Func<Room, int, Canvas>> Acts = new()
    {
        ["laser"] = (r, f) => Kick(r, f, 3).Fill(Box(14, 27, 12, 4), f < 3 ? White : Rose)
            .Stamp(Flash(f, 18, Blood), 38, 20),
        ["cannon"] = (r, f) => Kick(r, f, 4).Stamp(Flash(f, 26, Fire), 35, 13),
        ["missile"] = (r, f) =>
            Furnished(r, Machine(c => Rack(c, new[] { 5, 16, 34, -30, -9 }[f]))).Stamp(Flash(f - 1, 16, Fire), 0, 12),
        ["hangar"] = (r, f) => Furnished(r, Machine(c => Bay(c, new[] { 6, 24, 60, 90, -40 }[f]))),
        ["oddments"] = (r, f) => Furnished(r, Machine(c => Oddments(c, new[] { 4, 14, 30, -30, -8 }[f]))),
        ["stable"] = (r, f) => Furnished(r, Machine(c => Stable(c, new[] { 2, 10, 24, 40, -90 }[f]))),
        ["antiCraft"] = (r, f) => Kick(r, f, 1).Stamp(Flash(f, 13, Gold), 38, f % 2 == 0 ? 11 : 19),
        ["superWeapon"] = (r, f) => Kick(r, f, 5)
            .Fill(Round(new[] { 19, 16, 18, 19, 20 }[f], 31, 5), f < 3 ? White : Amber)
            .Stamp(Flash(f, 34, Gold), 50, 15),
        ["shield"] = (r, f) => Still(r)
            .Fill((Ring(8 - f, 15 - f, 38 + 2 * f, 4) + Ring(14 - f, 21 - f, 26 + 2 * f, 3)) & Box(0, 13, 50, 23),
                f < 2 ? White : Ice)
            .Fill(Round(27, 33, 6 - f), White),
        ["engine"] = (r, f) => Still(r).Fill(Round(24.5, 30.5, 10), f < 2 ? Straw : Orange)
            .Fill(Star(24.5, 30.5, 10, 3, 6, f / 12.0), f < 2 ? White : Amber).Fill(Round(24.5, 30.5, 3), White),
        ["teleport"] = (r, f) => Still(r).Fill(Box(16 + f * 2, 14, 22 - f * 4, 28), White)
            .Fill(Oval(10, 38, 34, 8), f < 3 ? White : Cyan),
        ["antiTeleport"] = (r, f) =>
            Still(r).Fill(Line(6 - f, 18, 16, 36, 38) + Line(6 - f, 36, 16, 18, 38), f % 2 == 0 ? White : Rose),
        ["radar"] = (r, f) => Still(r).Fill(Ring(31 - f * 5 - 4, 22 - f * 5 - 4, 8 + f * 10, 2) & Box(3, 13, 44, 30),
            f < 3 ? Mint : Green),
        ["stealth"] = (r, f) => Still(r).Recolor(ink => ink.Toward(Violet, new[] { 20, 45, 60, 40, 20 }[f]))
            .Fill(Star(27, 24, 4 + f * 3, 2, 4), White),
        ["trap"] = (r, f) => Slam(r, new[] { 3, 6, 5, 3, 1 }[f]),
        ["android"] = (r, f) => Still(r).Fill(Box(15, 19, 24, 25, 4), f < 2 ? White : Cyan.Fade(200 - f * 35))
            .Fill(Box(13, 20, 1, 20) + Box(40, 20, 1, 20), White),
        ["medical"] = (r, f) => Still(r)
            .Fill(Plus(10, 33 - f * 4, 3) + Plus(24, 36 - f * 5, 3) + Plus(37, 34 - f * 3, 3), f < 3 ? Mint : Green),
        ["hacker"] = (r, f) => Hack(r, f < 2 ? White : f < 4 ? Mint : Green),
        ["reviver"] = (r, f) => Still(r).Fill(Box(17, 18, 20, 23), White.Fade(230 - f * 40))
            .Fill(Plus(27, 34 - f * 3, 4), Green),
    };

    /// <summary>
    /// Walls come first because the furniture is painted over them. The action returns nothing; it
    /// changes the canvas it is given.
    /// </summary>
    private static Canvas Furnished(Room room, Action<Canvas> furnish)
    {
        var canvas = Shell(room.Columns, room.Rows);
        furnish(canvas);
        return canvas;
    }

    private static Canvas Still(Room room) => Furnished(room, room.Furnish);

    /// <summary>The whole gun jumps back and comes to rest.</summary>
    private static Canvas Kick(Room room, int frame, int strength)
    {
        // The furniture is drawn apart from the shell, so that the gun moves and the walls don't.
        var gun = new Canvas(room.Columns * Cell, room.Rows * Cell);
        room.Furnish(gun);
        // Multiplying before the whole-number division keeps small kicks alive: strength 3 gives
        // shifts of -1, -3, -2, -1 and 0. Strengths 4 and 5 still leave the gun 1 pixel back in
        // the last frame.
        return Shell(room.Columns, room.Rows).Stamp(gun, -strength * new[] { 2, 4, 3, 2, 1 }[frame] / 4, 0);
    }

    private static Canvas Flash(int frame, int size, Tone tone)
    {
        var canvas = new Canvas(size, size);
        // Grows to the full half size in frame 1, then dies: size 18 gives 6.3, 9, 6.75, 3.6 and
        // 0. Any other frame gives 0 too, so the missile room can pass f - 1 and have nothing in
        // its first frame.
        double middle = size / 2.0, reach = middle * (frame switch { 0 => 0.7, 1 => 1, 2 => 0.75, 3 => 0.4, _ => 0 });
        return reach == 0
            ? canvas
            : canvas.Fill(Star(middle, middle, reach, reach * 0.5, 8, frame * 0.03), tone.Base)
                .Fill(Star(middle, middle, reach * 0.7, reach * 0.4, 8), tone.Light)
                .Fill(Round(middle, middle, reach * 0.35), White);
    }

    private static Canvas Slam(Room room, int deep)
    {
        var canvas = Still(room);
        // Four pairs of spikes, at 9, 18, 27 and 36. Their tips meet at a depth of 2; at 6 the
        // lower ones rise to 25 and the upper ones come down to 33, so they cross.
        for (int x = 9; x < 44; x += 9)
            canvas.Solid(Poly(x, 42, x + 3.5, 31 - deep, x + 7, 42) + Poly(x, 19, x + 7, 19, x + 3.5, 27 + deep),
                Bright);
        // The red glow follows the depth, from 30 at depth 1 to 180 at depth 6.
        return canvas.Fill(Box(6, 28, 42, 3), Red.Fade(deep * 30)).Fill(Box(24, 15, 6, 2), White);
    }

    /// <summary>All screens say the same to the enemy's gunners: shoot here.</summary>
    private static Canvas Hack(Room room, Ink light)
    {
        var canvas = Still(room);
        // The same three screens as in the idle picture of "hacker"; if they move, both places
        // must change.
        foreach (int x in new[] { 9, 23, 37 })
            canvas.Fill(Box(x, 18, 9, 12), light).Fill(Box(x + 3, 19, 3, 5) + Poly(x, 23.5, x + 9, 23.5, x + 4.5, 28.5),
                Pitch);
        return canvas;
    }

    /// <summary>
    /// The centre is at x, y and the bars are 2 thick, so an arm of 3 makes a cross 6 wide and
    /// high.
    /// </summary>
    private static Shape Plus(double x, double y, double arm) =>
        Box(x - 1, y - arm, 2, arm * 2) + Box(x - arm, y - 1, arm * 2, 2);
}
