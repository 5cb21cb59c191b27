/*
 * Turns the room lists into sprite sheets: one with the plain rooms, their wrecks, logos,
 * scaffolds and wall tiles, then one in white and one in gold for the upgraded rooms. Shell paints
 * the empty room, and Machine wraps a furniture painter so that it can be applied to such a
 * canvas. Moving adds idle and action frames for the rooms registered for them, with the same coat
 * as the still picture. Sprite keys are built from the room's name, which is also what Idle, Acts
 * and Upgraded are searched by, so renaming a room touches all of these.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// Rooms as the crew sees them. The upper eleven pixels lie behind
/// the frame's name plate; wall, floor and lamp are the same in all.
/// </summary>
public static partial class RoomSheet
{
    /// <summary>
    /// Head is the height of the strip for the name plate and Skirting that of the floor. Furniture
    /// uses plain numbers that rest on both, such as 46 for the floor of a room 50 high, so
    /// changing either means redrawing the rooms.
    /// </summary>
    private const int Cell = ShipPlan.Cell, Head = 12, Skirting = 4;

    private sealed record Room(string Name, int Columns, int Rows, string Logo, Action<Canvas> Furnish);

    /// <summary>
    /// An iterator: drawing starts when the caller enumerates, and a second enumeration draws
    /// everything again.
    /// </summary>
    public static IEnumerable<Sheet> Draw()
    {
        // The lists build new entries whenever they are read, so they are joined once into an
        // array that the later loops share.
        var all = Weapons.Concat(Systems).Concat(Stores).Concat(Quarters).ToArray();
        var sheet = new Sheet("world/sprites/rooms", 1024);
        foreach (var room in all)
        {
            // The logo entry names a sprite that is not added until the next loop. Still is called
            // again for the wreck, which is then darkened separately.
            sheet.Add($"room.{room.Name}", Still(room),
                extra: [("columns", $"{room.Columns}"), ("rows", $"{room.Rows}"), ("logo", $"room.{room.Name}.logo")])
                .Add($"room.{room.Name}.destroyed", Wrecked(Still(room)));
            Moving(sheet, room, $"room.{room.Name}", static ink => ink);
        }
        foreach (var room in all)
            sheet.Add($"room.{room.Name}.logo", Logo(room.Logo));
        // These are the sizes that occur in the room lists. A room of a new size needs a scaffold
        // here as well.
        foreach (var (columns, rows) in new[] { (2, 2), (3, 2), (4, 2) })
            sheet.Add($"room.construction.{columns}x{rows}", Scaffold(columns, rows));
        foreach (var (name, wall) in Walls)
            sheet.Add($"room.{name}", wall, extra: [("columns", "1"), ("rows", "1")]);
        yield return sheet;

        foreach (var (name, coat) in new (string, Func<Ink, Ink>)[] { ("white", InWhite), ("gold", InGold) })
        {
            var coated = new Sheet($"world/sprites/rooms-{name}", 1024);
            foreach (var room in all.Where(static room => Upgraded.Contains(room.Name)))
            {
                coated.Add($"room.{room.Name}.{name}", Still(room).Recolor(coat));
                Moving(coated, room, $"room.{room.Name}.{name}", coat);
            }
            // Fortune is in none of the lists, so it is added by hand. The frame number serves as
            // its filling level, which allows 0 to 3.
            if (name == "gold")
                coated.Add("room.fortune", Fortune(2)).Frames("room.fortune.idle", IdleFrames, 32, Fortune);
            yield return coated;
        }
    }

    /// <summary>
    /// Adds nothing for a room found in neither table. The coat is applied to the finished frame,
    /// so moving pieces are coloured along with the room.
    /// </summary>
    private static void Moving(Sheet sheet, Room room, string key, Func<Ink, Ink> coat)
    {
        if (Idle.ContainsKey(room.Name))
            sheet.Frames($"{key}.idle", IdleFrames, 32, frame => Working(room.Name, Still(room), frame).Recolor(coat));
        if (Acts.TryGetValue(room.Name, out var act))
            sheet.Frames($"{key}.act", ActFrames, 18, frame => act(room, frame).Recolor(coat));
    }

    private static Canvas Shell(int columns, int rows)
    {
        int width = columns * Cell, height = rows * Cell, floor = height - Skirting;
        var canvas = new Canvas(width, height).Fill(Box(0, 0, width, height), Wall);
        // Seams are 13 apart: 12, 25 and 38 in a room 50 wide. The band above the floor is painted
        // later and covers their lower ends.
        for (int x = 12; x < width; x += 13)
            canvas.Fill(Box(x, Head, 1, floor - Head), Seam);
        // The pale cone widens from 4 to 12 pixels either side of the middle, from lamp to floor.
        // It follows the wall and the band so that it tints both.
        return canvas.Fill(Box(0, 0, width, Head), Navy).Fill(Box(0, floor - 5, width, 5), Dusk.Toward(Hull, 15))
            .Fill(Poly(width / 2 - 4, Head, width / 2 + 4, Head, width / 2 + 12, floor, width / 2 - 12, floor),
                Straw.Fade(26))
            .Fill(Box(width / 2 - 4, Head, 8, 2), Straw).Fill(Box(width / 2 - 4, Head + 2, 8, 1), Amber)
            .Fill(Box(0, floor, width, Skirting), Hull).Fill(Box(0, floor, width, 1), Plate)
            .Fill(Box(0, height - 1, width, 1), Pitch);
    }

    /// <summary>
    /// Machines are drawn on their own canvas, so that their outline
    /// sets them off the wall, and stand clear of the door on the left.
    /// </summary>
    private static Action<Canvas> Machine(Action<Canvas> draw) => room =>
    {
        var machine = new Canvas(room.Width, room.Height);
        draw(machine);
        // A painter's x is thus 2 less than its place in the room: 5 lands on 7. The canvas is as
        // wide as the room, so whatever is painted in its last two columns is lost.
        room.Stamp(machine.Outline(Pitch), 2, 0);
    };

    private static Canvas Wrecked(Canvas room)
    {
        int width = room.Width, height = room.Height;
        var wreck = room.Copy().Recolor(ink => ink.Toward(Pitch, 62));
        // Two burns per 25 pixels of width: four in a room 50 wide, eight in one of 100.
        for (int i = 0; i < width / 25 * 2; i++)
        {
            // Multiples wrapped by a remainder scatter the burns the same way on every run. In a
            // room 50 square the first two lie at 6, 16 and 29, 33. Math.Max keeps the divisor
            // above zero for a canvas 30 high or less.
            int x = 6 + i * 23 % (width - 14), y = Head + 4 + i * 17 % Math.Max(1, height - 30);
            wreck.Fill(Star(x + 3, y + 4, 6, 2.4, 5, i * 0.13), Pitch)
                .Fill(Box(x + 2, y + 2, 1, 1) + Box(x + 5, y + 5, 1, 1), i % 2 == 0 ? Orange : Amber);
        }
        return wreck.Fill(Poly(4, height - 4, 8, height - 9, 13, height - 6, 17, height - 4), Coal)
            .Fill(Poly(width - 20, height - 4, width - 13, height - 10, width - 5, height - 4), Coal);
    }

    private static Canvas Scaffold(int columns, int rows)
    {
        int width = columns * Cell, height = rows * Cell;
        var canvas = new Canvas(width, height).Fill(Box(0, 0, width, height), Navy);
        // Braces rise from one post to the next, 20 further on. The last runs past the right edge:
        // in a width of 50 it goes from 44 to 64.
        for (int x = 4; x < width; x += 20)
            canvas.Fill(Line(1.6, x, height - 4, x + 20, Head), Rust).Fill(Box(x, Head, 2, height - Head - 4), Amber)
                .Fill(Box(x, Head, 1, height - Head - 4), Straw);
        canvas.Fill(Box(0, height / 2 + 4, width, 2), Amber).Fill(Box(0, Head, width, 2), Amber);
        // A slanted band is 4 wide and repeats after 8, so paint and gap are equal.
        for (int x = 0; x < width; x += 8)
            canvas.Fill(Poly(x, height - 4, x + 4, height - 4, x + 8, height, x + 4, height), Amber);
        return canvas;
    }

    private static Canvas Logo(string glyph)
    {
        var canvas = new Canvas(11, 11);
        // The cast keeps the fraction in the scale.
        Glyphs.All[glyph](new Glyph(canvas, 9 / (double)Glyph.Units));
        // Stamping at -1, -1 crops a pixel from every side: 1, 1 becomes 0, 0 and 9, 9 becomes 8,
        // 8.
        var small = new Canvas(9, 9).Stamp(canvas, -1, -1);
        return small;
    }

    /// <summary>
    /// Tiles of one cell, matching the columns and rows of 1 that Draw records for them. The
    /// corridor starts from Shell, so its wall and floor follow any change to the rooms.
    /// </summary>
    private static IEnumerable<(string, Canvas)> Walls =>
    [
        ("lift", Shaft(Dusk, Hull, Steel, Cyan)),
        ("corridor", Shell(1, 1).Fill(Box(0, 0, Cell, Head), Dusk.Toward(Hull, 48)).Fill(Box(8, 3, 9, 2), Straw)
            .Fill(Box(0, 14, Cell, 1), Steel)),
        ("rock", new Canvas(Cell, Cell).Fill(Box(0, 0, Cell, Cell), Pitch)
            .Solid(Poly(1, 4, 5, 1, 15, 1, 18, 6, 13, 13, 4, 12, 1, 9), Stone, 2)
            .Solid(Poly(19, 1, 24, 3, 24, 14, 17, 13, 16, 9), Stone, 2)
            .Solid(Poly(1, 12, 12, 15, 11, 24, 1, 24), Stone, 2).Solid(Poly(14, 15, 24, 16, 24, 24, 13, 24), Stone, 2)
            .Fill(Box(7, 5, 2, 2) + Box(20, 7, 2, 2) + Box(5, 18, 2, 2), Coal).Fill(Box(18, 19, 2, 1), Violet)),
        ("wall", Block(Metal)), ("hull", Block(Iron)), ("armor", Block(Bright)), ("firewall", Bricks(Blood)),
        ("lift.coral", Shaft(Plum.Toward(Navy, 55), Plum.Toward(Hull, 30), Violet.Toward(Steel, 40), Green)),
    ];

    /// <summary>
    /// The arrows are the wall colour moved a quarter of the way to the sign colour, which keeps
    /// them faint.
    /// </summary>
    private static Canvas Shaft(Ink wall, Ink rail, Ink edge, Ink sign) =>
        new Canvas(Cell, Cell).Fill(Box(0, 0, Cell, Cell), Navy)
            .Fill((Box(2, 0, 2, Cell) + Box(6, 0, 1, Cell)).Twin(Cell), rail)
            .Fill(Box(2, 0, 1, Cell) + Box(21, 0, 1, Cell), edge).Fill(Box(0, 0, Cell, 1) + Box(0, 12, Cell, 1), wall)
            .Fill(Poly(12.5, 3, 16, 8, 9, 8) + Poly(9, 16, 16, 16, 12.5, 21), wall.Toward(sign, 25));

    /// <summary>
    /// Stones leave the dark ground bare at 0, 12 and 24, which makes the joints.
    /// </summary>
    private static Canvas Block(Tone tone) => new Canvas(Cell, Cell).Fill(Box(0, 0, Cell, Cell), Pitch)
        .Solid(Box(1, 1, 23, 11), tone, 2).Solid(Box(1, 13, 11, 11), tone, 2)
        .Solid(Box(13, 13, 11, 11), tone, 2)
        .Fill(Box(4, 4, 2, 2) + Box(19, 4, 2, 2) + Box(4, 16, 2, 2) + Box(16, 16, 2, 2), tone.Dark);

    /// <summary>Told from the others by its courses, since a ship's paint changes the colour.</summary>
    private static Canvas Bricks(Tone tone)
    {
        var wall = new Canvas(Cell, Cell).Fill(Box(0, 0, Cell, Cell), Pitch);
        for (var course = 0; course < 4; course++)
        {
            // Even courses have their joint at 12, odd ones at 6 and 18, so joints do not line up.
            // The second arm needs new[] because a bare bracketed list has no type of its own for
            // the loop to infer.
            foreach (var (x, width) in course % 2 == 0 ? [(1, 11), (13, 11)] : new[] { (1, 5), (7, 11), (19, 5) })
                wall.Solid(Box(x, 1 + 6 * course, width, 5), tone, 1);
        }
        return wall;
    }
}
