/*
 * Supplies the rooms that make, hold or work up goods, along with the golden treasure room that
 * Draw adds to the gold sheet. Simple rooms are painted inline, while the two stores get their
 * painters from Tank and Vault, which take a filling level so that one routine can show different
 * amounts. Fortune works differently: it returns a finished canvas, wall included, and is passed
 * straight to Frames as the frame painter. Crate is a helper for the shelves of the general store.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class RoomSheet
{
    /// <summary>
    /// Tank(2) and Vault(2) are called while the list is built, but they return delegates, so
    /// nothing is painted until a room is furnished.
    /// </summary>
    private static IEnumerable<Room> Stores =>
    [
        new("gas", 2, 2, "gas", Machine(c =>
        {
            // The pipe goes first so that the cylinders cover its ends.
            c.Solid(Line(3, 14, 18, 14, 14, 36, 14, 36, 18), Stone).Solid(Box(21, 40, 8, 6), Metal);
            // The cylinders are 16 wide and cover 5 to 21 and 29 to 45. The gap of 8 between them
            // is the exact width of the gauge and of the plinth.
            foreach (int x in new[] { 5, 29 })
                c.Solid(Box(x, 18, 16, 28, 4), Magic, 2).Fill(Box(x, 24, 16, 1) + Box(x, 38, 16, 1), Plum)
                    .Fill(Box(x + 5, 27, 6, 9), Pitch).Fill(Box(x + 6, 30, 4, 5), Lilac);
            c.Solid(Oval(21, 22, 8, 8), Snow).Fill(Box(24, 24, 1, 3) + Box(25, 26, 2, 1), Red);
        })),
        new("gasStore", 2, 2, "gas", Tank(2)),
        new("mineral", 2, 2, "mineral", Machine(c => c.Solid(Box(30, 13, 12, 8), Metal, 2)
            .Fill(Box(33, 21, 6, 3), Amber).Fill(Box(35, 24, 2, 9), Straw)
            .Solid(Poly(8, 41, 13, 30, 18, 33, 23, 41), Bright, 2)
            .Solid(Poly(17, 41, 20, 27, 26, 24, 29, 30, 31, 41), Snow, 2)
            .Solid(Poly(29, 41, 34, 33, 38, 35, 41, 41), Bright, 2)
            .Solid(Box(4, 41, 42, 5, 2), Iron)
            .Fill(Box(8, 42, 3, 3) + Box(18, 42, 3, 3) + Box(28, 42, 3, 3) + Box(38, 42, 3, 3), Silver))),
        new("mineralStore", 2, 2, "mineral", Vault(2)),
        new("store", 2, 2, "box", Machine(c =>
        {
            // Shelf tops are at 28 and 44, and a crate stands on one when its y plus its size
            // equals that number, as in 17 + 11 = 28 or 31 + 13 = 44. Resize a crate and its y
            // must change too.
            foreach (int y in new[] { 28, 44 }) c.Solid(Box(4, y, 42, 2), Stone);
            Crate(c, 6, 17, 11, Tan); Crate(c, 18, 19, 9, Life); Crate(c, 31, 16, 12, Wood);
            Crate(c, 5, 31, 13, Wood); Crate(c, 20, 33, 11, Tan); Crate(c, 33, 34, 10, Metal);
        })),
        new("recycler", 2, 2, "refresh", Machine(c => c.Solid(Poly(6, 14, 44, 14, 34, 27, 16, 27), Metal, 2)
            .Solid(Box(12, 27, 26, 19, 2), Life, 2).Fill(Oval(17, 29, 16, 15), Pitch)
            .Fill(Star(25, 36.5, 7, 2.4, 3), Mint).Fill(Box(13, 16, 4, 4) + Box(27, 17, 5, 3), Clay)
            .Fill(Box(20, 15, 4, 4), Red))),
        new("printer", 2, 2, "factory", Machine(c => c.Solid(Box(6, 14, 38, 5), Bright).Solid(Box(6, 14, 4, 32), Bright)
            .Solid(Box(40, 14, 4, 32), Bright).Solid(Box(6, 41, 38, 5), Metal)
            .Solid(Box(22, 19, 8, 7), Metal).Fill(Poly(24, 26, 28, 26, 26, 30), Amber)
            .Solid(Box(17, 31, 17, 10), Blue, 2).Fill(Box(17, 31, 17, 1), White).Fill(Box(11, 43, 4, 1), Green))),
        new("workshop", 2, 2, "hammer",
            Machine(c => c.Solid(Box(4, 35, 42, 4), Tan).Solid(Box(7, 39, 4, 7).Twin(50), Wood)
                .Solid(Line(4, 12, 34, 20, 24, 30, 28), Bright).Fill(Oval(17, 21, 6, 6), Amber)
            .Solid(Poly(28, 26, 33, 29, 29, 33), Metal).Fill(Star(31, 33, 3, 1, 4), White)
            .Solid(Box(36, 27, 7, 8), Blood).Fill(Box(33, 15, 10, 1) + Box(34, 16, 2, 6) + Box(39, 16, 2, 5), Silver))),
    ];

    /// <param name="filled">From 0, empty, to 3.</param>
    private static Action<Canvas> Vault(int filled) => Machine(c =>
    {
        // Scales a height above the tray's line at 42. The height is a double, so halves survive:
        // the peak of 18 lies at 42 for level 0, 33 for 1, 24 for 2 and 15 for 3, still below the
        // name plate.
        double Up(double height) => 42 - height * filled / 2;
        var heap = Poly(8, 42, 12, Up(8), 17, Up(6), 21, Up(15), 28, Up(18), 33, Up(9), 38, Up(11), 43, 42);
        // The intersection with the heap keeps the shaded facet inside its outline at every level.
        // The tray comes last to hide the foot of the heap.
        c.Solid(heap, Snow, 3).Fill(Poly(21, Up(15), 28, Up(18), 26, 42, 18, 42) & heap, Plate)
            .Solid(Poly(4, 30, 9, 30, 12, 40, 38, 40, 41, 30, 46, 30, 43, 46, 7, 46), Metal, 2)
            .Fill(Box(20, 42, 10, 2), Amber);
    });

    /// <summary>A vault that plays the treasure: minerals as cubes, since that is how fool's gold grows.</summary>
    private static Canvas Fortune(int filled)
    {
        // Recoloured before the chest is painted, so the gold coat changes the room but leaves the
        // chest's wood and dark lock as they are.
        var room = Shell(2, 2).Recolor(InGold);
        Machine(c =>
        {
            c.Solid(Poly(9, 17, 41, 17, 44, 30, 6, 30), Wood, 2).Fill(Poly(12, 20, 38, 20, 40, 30, 10, 30), Bark);
            // Order matters twice: a level takes the first cubes of this list, and later cubes
            // overlap earlier ones. The last two lie on the floor beside the chest, as 40 + 6 and
            // 41 + 5 both give 46.
            var cubes = new (int X, int Y, int Size)[] { (10, 27, 7), (19, 26, 8), (29, 27,
                7), (36, 28, 5), (14, 21, 7), (24, 19, 9), (33, 23, 6), (20, 16, 7), (2, 40, 6), (41, 41, 5) };
            // Level 2 shows seven cubes. As Draw uses the frame number for the level, a frame
            // outside 0 to 3 would fail on this index.
            foreach (var (x, y, size) in cubes.Take(new[] { 0, 4, 7, 10 }[filled]))
                c.Solid(Box(x, y, size, size), Gold).Fill(Box(x + 1, y + 1, 2, 1), White);
            // Painted after the cubes, so that they seem to sit inside the chest.
            c.Solid(Box(6, 31, 38, 15, 1), Wood, 2).Fill(Box(6, 37, 38, 1), Bark)
                .Fill(Box(10, 31, 2, 15) + Box(38, 31, 2, 15), Amber).Solid(Box(21, 33, 8, 8, 1), Gold)
                .Fill(Box(24, 36, 2, 3), Pitch);
        })(room);
        return room;
    }

    /// <summary>Gauges show what can't be seen.</summary>
    private static Action<Canvas> Tank(int filled) => Machine(c =>
    {
        // The dark window is 14 wide and the bar starts one pixel in, so level 3 gives 12 and
        // leaves a pixel free at the right. Level 2 gives 8.
        foreach (int y in new[] { 15, 31 })
            c.Solid(Box(6, y, 38, 13, 3), Magic, 2).Fill(Box(14, y, 2, 13) + Box(34, y, 2, 13), Plum)
                .Fill(Box(18, y + 3, 14, 6), Pitch).Fill(Box(19, y + 4, 4 * filled, 4), Lilac);
        c.Solid(Box(4, 44, 42, 2), Iron);
    });

    /// <summary>
    /// The strap is centred by whole-number division: size 12 puts it at 5 and 6, right in the
    /// middle, while size 11 puts it at 4 and 5, half a pixel to the left.
    /// </summary>
    private static void Crate(Canvas canvas, int x, int y, int size, Tone tone) =>
        canvas.Solid(Box(x, y, size, size), tone).Fill(Box(x + size / 2 - 1, y, 2, size), tone.Dark)
            .Fill(Box(x + size / 2 - 1, y + 2, 2, 2), Straw);
}
