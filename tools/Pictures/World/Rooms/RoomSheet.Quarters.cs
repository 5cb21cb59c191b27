/*
 * Supplies the last of the four room lists that Draw joins: medical, bedroom, reviver, training,
 * lab and council. An entry holds no finished picture but a delegate wrapped by Machine, which
 * runs it on a separate canvas, outlines the result and stamps it on the room. Later calls in a
 * chain paint over earlier ones, so their order is also the depth of the scene.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class RoomSheet
{
    /// <summary>
    /// Coordinates fit a room 50 pixels square, before Machine shifts the furniture 2 to the right.
    /// Feet end at 46, where Shell starts the floor: the medical legs begin at 41 and are 5 high.
    /// The third string must be a key of Glyphs.All, since Logo looks it up there.
    /// </summary>
    private static IEnumerable<Room> Quarters =>
    [
        new("medical", 2, 2, "medical",
            Machine(c => c.Solid(Box(5, 15, 14, 13, 1), Snow).Fill(Box(10, 17, 4, 9) + Box(8, 20, 8, 3), Red)
                .Solid(Box(27, 15, 18, 12, 1), Metal).Fill(Box(29, 17, 14, 8), Pitch)
                .Fill(Line(1, 29.5, 21.5, 33.5, 21.5, 35.5, 18.5, 37.5, 23.5, 39.5, 21.5, 43, 21.5), Green)
                .Solid(Box(8, 36, 34, 5, 1), Snow).Solid(Box(9, 33, 9, 4, 1), Blue)
                .Solid(Box(12, 41, 3, 5).Twin(50), Stone).Fill(Box(20, 37, 20, 1), Cyan))),
        new("bedroom", 2, 2, "bed", Machine(c =>
        {
            // The boards below start at x 8, exactly where the left post ends.
            c.Solid(Box(5, 14, 3, 32).Twin(50), Wood);
            // Here y is the top of a bunk's board. The bedding starts at y - 5 and y - 4 with
            // heights of 5 and 4, so it ends on the board. Moving the upper bunk also means
            // changing the comparison with 24 that picks its blue.
            foreach (int y in new[] { 24, 40 })
                c.Solid(Box(8, y, 34, 4), Wood).Solid(Box(9, y - 5, 9, 5, 1), Snow)
                    .Solid(Box(18, y - 4, 23, 4), y == 24 ? Blue : Blood).Fill(Box(22, y - 4, 1, 4), White);
        })),
        new("reviver", 2, 2, "heart", Machine(c => c.Solid(Box(14, 13, 22, 5, 1), Bright)
            .Solid(Box(12, 41, 26, 5, 1), Bright).Fill(Box(15, 18, 20, 23), Moss).Fill(Box(17, 18, 2, 23), Mint)
            .Fill(Oval(21, 20, 8, 8) + Box(20, 28, 10, 8, 2) + Box(21, 36, 3, 4) + Box(26, 36, 3, 4), Green)
            .Fill(Box(31, 24, 1, 2) + Box(30, 31, 1, 2) + Box(32, 36, 1, 2), White)
            .Solid(Box(4, 26, 7, 20, 1).Twin(50), Metal).Fill((Box(6, 29, 3, 3)).Twin(50), Red))),
        new("training", 2, 2, "training", Machine(c => c.Fill(Box(12, 13, 1, 6), Silver)
            .Solid(Box(8, 19, 9, 17, 2), Blood, 2).Fill(Box(8, 25, 9, 1), Wine)
            .Solid(Box(22, 28, 24, 2), Stone).Solid(Box(22, 22, 4, 14) + Box(42, 22, 4, 14), Bright)
            .Solid(Box(28, 30, 2, 10) + Box(38, 30, 2, 10), Stone)
            .Solid(Box(24, 39, 20, 4, 1), Blue).Solid(Box(26, 43, 2, 3) + Box(40, 43, 2, 3), Stone))),
        new("lab", 2, 2, "research",
            Machine(c => c.Solid(Box(4, 35, 42, 4), Snow).Solid(Box(7, 39, 4, 7).Twin(50), Metal)
                .Solid(Poly(11, 20, 15, 20, 15, 25, 20, 33, 19, 35, 7, 35, 6, 33, 11, 25), Snow)
                .Fill(Poly(9, 30, 17, 30, 19, 34, 7, 34), Violet).Fill(Box(12, 31, 2, 1), Lilac)
                .Solid(Box(23, 24, 4, 11, 1), Life).Solid(Box(28, 27, 4, 8, 1), Fire)
                .Solid(Line(3, 36, 34, 43, 34, 43, 26, 38, 22) + Line(4, 36, 20, 40, 27), Bright)
                .Fill(Box(7, 15, 14, 2) + Box(28, 15, 14, 2), Steel))),
        new("council", 2, 2, "fleet", Machine(c => c.Solid(Poly(17, 13, 32, 13, 32, 28, 24.5, 32, 17, 28), Blue, 2)
            .Fill(Star(24.5, 21, 5, 2, 5), White)
            .Solid(Oval(11, 33, 28, 9), Wood, 2).Fill(Oval(14, 34, 22, 5), Clay).Solid(Box(22, 41, 6, 5), Wood)
            .Solid((Box(4, 27, 3, 17) + Box(4, 38, 8, 4) + Box(9, 42, 3, 4)).Twin(50), Blood))),
    ];
}
