/*
 * Supplies the weapon rooms and the bays that launch things, as the first of the lists that Draw
 * joins. Rooms whose contents can leave are painted by Rack, Bay, Oddments and Stable, which take
 * the distance that the departing object has travelled; the list passes 0, which gives the picture
 * at rest. Fixtures ignore that distance, so a moving picture differs from the still one by
 * nothing but the object on its way. Stripes builds the hazard marking for the floor beams of the
 * trap and the hangar.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class RoomSheet
{
    /// <summary>
    /// Width follows the columns: the superWeapon's three give 75 pixels and its barrel ends at 70,
    /// or 72 once Machine has shifted it. The antiCraft dome is an oval down to 54, cut at the
    /// floor line of 46.
    /// </summary>
    private static IEnumerable<Room> Weapons =>
    [
        new("laser", 2, 2, "target",
            Machine(c => c.Solid(Poly(14, 46, 18, 36, 28, 36, 32, 46), Metal, 2).Solid(Box(7, 23, 24, 13, 3), Bright, 2)
                .Solid(Box(31, 26, 11, 7), Metal).Solid(Box(41, 25, 4, 9), Blood).Fill(Box(11, 27, 12, 4), Red)
                .Fill(Box(11, 27, 12, 1), Rose).Fill(Box(26, 26, 2, 7), Steel))),
        new("cannon", 2, 2, "bomb", Machine(c => c.Solid(Oval(8, 30, 20, 16), Metal, 2)
            .Solid(Poly(10, 22, 28, 18, 44, 18, 44, 34, 28, 34, 10, 36), Bright, 3)
            .Solid(Box(42, 16, 5, 20), Metal).Fill(Box(45, 20, 2, 12), Pitch)
            .Fill(Box(30, 18, 2, 16) + Box(36, 18, 2, 16), Steel).Fill(Oval(15, 35, 6, 6), Amber))),
        new("missile", 2, 2, "rocket", Machine(c => Rack(c, 0))),
        new("hangar", 4, 2, "craft", Machine(c => Bay(c, 0))),
        new("oddments", 2, 2, "gift", Machine(c => Oddments(c, 0))),
        new("stable", 4, 2, "egg", Machine(c => Stable(c, 0))),
        new("android", 2, 2, "robot",
            Machine(c => c.Solid(Box(9, 15, 32, 31, 5), Metal, 2).Fill(Box(13, 19, 24, 25, 4), Pitch)
                .Solid(Box(20, 20, 10, 8, 1), Bright).Fill(Box(22, 23, 2, 2) + Box(26, 23, 2, 2), Cyan)
            .Solid(Box(18, 29, 14, 9, 1), Bright, 2).Fill(Box(23, 32, 4, 3), Amber).Solid(Box(20, 38, 4, 6), Metal)
            .Solid(Box(26, 38, 4, 6), Metal).Fill(Box(11, 20, 1, 20) + Box(38, 20, 1, 20), Cyan))),
        new("antiCraft", 2, 2, "swords", Machine(c => c.Solid(Oval(12, 30, 24, 24) & Box(0, 0, 50, 46), Metal, 2)
            .Solid(Box(18, 26, 12, 12, 2), Bright, 2)
            .Solid(Line(4, 26, 28, 43, 17), Metal).Solid(Line(4, 26, 36, 45, 25), Metal)
            .Fill(Box(21, 29, 4, 4), Amber))),
        new("superWeapon", 3, 2, "explosion", Machine(c => c.Solid(Box(6, 18, 26, 26, 5), Metal, 2)
            .Fill(Oval(10, 22, 18, 18), Pitch).Solid(Oval(11, 23, 16, 16), Fire, 3).Fill(Oval(16, 28, 6, 6), White)
            .Solid(Poly(32, 22, 56, 26, 70, 24, 70, 40, 56, 37, 32, 41), Bright, 3)
            .Fill(Box(40, 26, 2, 12) + Box(47, 27, 2, 11), Amber).Fill(Box(67, 27, 3, 10), Orange))),
        new("trap", 2, 2, "warning", Machine(c =>
        {
            c.Solid(Box(4, 42, 42, 4), Iron).Fill(Stripes(6, 42, 38), Amber).Solid(Box(4, 14, 42, 5), Metal)
                .Fill(Box(22, 15, 6, 2), Red);
            // Gives four pairs, at 7, 16, 25 and 34, the last ending at 41. Points from below
            // reach up to 31 and those from above come down to 27, which leaves a gap of 4.
            for (int x = 7; x < 42; x += 9)
                c.Solid(Poly(x, 42, x + 3.5, 31, x + 7, 42), Bright).Solid(Poly(x, 19, x + 7, 19, x + 3.5, 27), Bright);
        })),
        new("hacker", 2, 2, "chip", Machine(c =>
        {
            c.Solid(Box(5, 36, 40, 10), Metal, 2);
            foreach (int x in new[] { 6, 20, 34 })
            {
                c.Solid(Box(x, 17, 11, 15), Iron).Fill(Box(x + 1, 18, 9, 12), Pitch);
                // The remainder gives uneven lines that are the same on every run. At x 6 and y 19
                // it is 63 % 5 = 3, so the line is 6 long. The longest is 7 and ends at x + 9,
                // inside the window's edge at x + 10.
                for (int y = 19; y < 29; y += 2) c.Fill(Box(x + 2, y, 3 + (x + y * 3) % 5, 1), Green);
            }
            c.Fill(Box(12, 39, 26, 1) + Box(12, 41, 26, 1), Frost);
        })),
    ];

    /// <summary>Three rockets in their rack; the upper one is on its way.</summary>
    private static void Rack(Canvas c, int way)
    {
        c.Solid(Box(6, 15, 4, 31), Metal).Solid(Box(40, 15, 4, 31), Metal);
        // The step resets x to 0, so the distance applies to the first rocket alone. Rows lie at
        // 17, 27 and 37, and the last shelf ends at 46, on the floor.
        for (int y = 17, x = way; y < 40; y += 10, x = 0)
            c.Solid(Box(10 + x, y, 22, 6), Snow).Solid(Poly(32 + x, y, 39 + x, y + 3, 32 + x, y + 6), Blood)
                .Fill(Box(14 + x, y, 2, 6) + Box(27 + x, y, 1, 6), Red).Solid(Box(8, y + 7, 34, 2), Iron);
    }

    /// <summary>
    /// Hull, wing, cockpit and exhaust must all carry the distance, or the craft would come apart.
    /// It is painted after the console and so passes in front of it: the nose rests at 74 and meets
    /// the console's edge at 82 when way is 8.
    /// </summary>
    private static void Bay(Canvas c, int way) =>
        c.Solid(Box(4, 42, 92, 4), Iron).Fill(Stripes(8, 42, 84), Amber).Solid(Box(82, 16, 12, 26), Metal, 2)
            .Fill(Box(85, 19, 6, 4), Green).Fill(Box(85, 26, 6, 1) + Box(85, 29, 6, 1), Dusk)
        .Solid(Poly(18, 18, 34, 26, 34, 38, 18, 41).Move(way, 0), Metal, 2)
        .Solid(Poly(22, 26, 52, 22, 74, 31, 52, 38, 22, 37).Move(way, 0), Snow, 2)
        .Fill(Poly(50, 25, 60, 27, 62, 30, 50, 30).Move(way, 0), Cyan).Fill(Box(18 + way, 28, 4, 6), Orange);

    /// <summary>A rack for whatever else can be thrown; the bottle is on its way.</summary>
    private static void Oddments(Canvas c, int way)
    {
        c.Solid(Box(4, 14, 3, 32).Twin(50), Wood);
        foreach (int y in new[] { 28, 43 }) c.Solid(Box(6, y, 38, 3), Tan);
        // The bottle is stamped first, so it passes behind the hail on the same shelf.
        c.Stamp(ItemSheet.Thing("bottle"), 7 + way, 17).Stamp(ItemSheet.Thing("hail"), 29, 19)
            .Stamp(ItemSheet.Thing("letter"), 7, 30).Stamp(ItemSheet.Thing("jar"), 27, 30);
    }

    /// <summary>Perch, straw and a lamp for the helpers among the craft; the pigeon is on its way.</summary>
    private static void Stable(Canvas c, int way)
    {
        c.Solid(Box(4, 42, 92, 4), Wood)
            .Fill(Poly(6, 42, 10, 38, 20, 39, 30, 37, 40, 40, 50, 38, 62, 40, 70, 42), Amber)
            .Fill(Line(1, 8, 41, 16, 39) + Line(1, 26, 38, 34, 41) + Line(1, 44, 41, 54, 39), Orange)
            .Solid(Box(60, 31, 34, 2) + Box(76, 33, 3, 9), Tan).Stamp(ItemSheet.Thing("shield"), 6, 23)
            .Stamp(ItemSheet.Thing("blocker"), 34, 25);
        // Whole-number division makes the climb one pixel for every eight travelled: at 20 the
        // bird is at 82, 12. Stamped last, it stays in front of the rest.
        c.Stamp(ItemSheet.Thing("recall"), 62 + way, 14 - way / 8);
    }

    /// <summary>
    /// Expects y to be the top of a beam 4 high and fills its two middle rows.
    /// </summary>
    private static Shape Stripes(int x, int y, int length)
    {
        var stripes = Poly(x, y + 1, x + 3, y + 1, x + 5, y + 3, x + 2, y + 3);
        // A stripe is 5 wide, so the limit keeps the last one within the length. For 38 the steps
        // are 7, 14, 21 and 28, which makes five stripes with the one above.
        for (int step = 7; step < length - 5; step += 7)
            stripes += Poly(x + step, y + 1, x + step + 3, y + 1, x + step + 5, y + 3, x + step + 2, y + 3);
        return stripes;
    }
}
