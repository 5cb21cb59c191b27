using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// Where missions play, and the faces of those who aren't crew: a door, a nebula and the host of a show.
/// </summary>
public static class MissionSheets
{
    private const int Width = 960, Height = 600, Face = 34;

    public static IEnumerable<Sheet> Draw()
    {
        yield return new Sheet("world/sprites/faces")
            .Add("face.door", Door()).Add("face.nebula", Nebula()).Add("face.host", Host());
        yield return new Sheet("world/sprites/places/toll", Width).Add("place.toll", Lowered(Toll()));
        yield return new Sheet("world/sprites/places/station", Width).Add("place.station", Lowered(Station()));
        // The shipwrights borrow the hall of the show.
        yield return new Sheet("world/sprites/places/gala", Width).Add("place.gala", Lowered(Show()));
        yield return new Sheet("builtin/missions", Width).Add("stage.show", Lowered(Show()))
            .Add("adventure.ground", new Canvas(18, 6).Fill(Oval(0, 0, 18, 6), White))
            .Add("adventure.ring", new Canvas(18, 6).Fill(Oval(0, 0, 18, 6) - Oval(1.6, 1.1, 14.8, 3.8), White))
            .Add("adventure.side", new Canvas(3, 5).Fill(Poly(0, 0, 3, 2.5, 0, 5), new(255, 255, 255)))
            .Add("adventure.shield", Shield()).Add("adventure.glow", Glow())
            .Add("adventure.arrow", new Canvas(11, 9).Solid(Poly(1, 1, 10, 1, 5.5, 8), Gold).Outline(Pitch));
    }

    /// <summary>An airlock that looks back.</summary>
    private static Canvas Door() =>
        new Canvas(Face, Face).Solid(Box(3, 1, 28, 33, 3), Metal, 2).Solid(Box(6, 4, 22, 30, 2), Bright, 1)
            .Solid(Round(17, 14, 8.5), Iron, 1).Fill(Round(17, 14, 6.5), Pitch)
            .Fill(Box(13, 12, 3, 4) + Box(19, 12, 3, 4), Straw,
                finely: Oval(12.6, 11.4, 3.8, 5) + Oval(18.6, 11.4, 3.8, 5))
            .Fill(Box(14, 13, 1, 2) + Box(20, 13, 1, 2), Pitch,
                finely: Oval(13.8, 12.6, 1.6, 2.6) + Oval(19.8, 12.6, 1.6, 2.6))
            .Solid(Box(9, 26, 16, 3), Fire).Fill(Box(12, 26, 2, 3) + Box(17, 26, 2, 3) + Box(22, 26, 2, 3), Pitch)
            .Fill(Box(8, 6, 1, 1) + Box(25, 6, 1, 1) + Box(8, 31, 1, 1) + Box(25, 31, 1, 1), Steel).Outline(Pitch);

    private static Canvas Nebula() => new Canvas(Face, Face)
        .Solid(Round(11, 19, 9) + Round(22, 20, 9.5) + Round(17, 12, 9.5) + Round(6, 25, 5) + Round(27, 27, 5)
                + Round(16, 27, 6), Magic, 3)
        .Fill(Oval(9, 8, 8, 4), Lilac)
        .Fill(Star(12, 17, 4, 1.4, 4) + Star(23, 17, 4, 1.4, 4), White)
        .Fill(Line(1.5, 13, 24, 17, 26, 22, 25, 24, 22), Pitch)
        .Fill(Box(27, 8, 1, 1) + Box(5, 13, 1, 1) + Box(29, 18, 1, 1), Straw).Outline(Pitch);

    /// <summary>More teeth than questions.</summary>
    private static Canvas Host() => new Canvas(Face, Face)
        .Solid(Poly(2, 34, 4, 27, 11, 24, 24, 24, 31, 27, 33, 34), Magic, 2).Solid(Poly(13, 25, 18, 32, 23, 25), Snow)
        .Solid(Poly(12, 27, 18, 30, 12, 33) + Poly(24, 27, 18, 30, 24, 33), Blood)
        .Solid(Oval(8, 6, 20, 21), new(Orange, Amber, Straw), 2)
        .Solid(Poly(6, 13, 5, 5, 11, 1, 20, 0, 29, 3, 31, 8, 25, 7, 14, 8, 10, 11, 9, 16),
            new(Coal, Ash.Toward(Coal, 50), Silver), 2)
        .Fill(Line(1.3, 13, 11, 16, 10) + Line(1.3, 21, 10, 25, 11), Pitch)
        .Fill(Box(13, 13, 3, 4) + Box(21, 13, 3, 4), Pitch, finely: Oval(13, 12, 3.4, 5.2) + Oval(21, 12, 3.4, 5.2))
        .Fill(Box(13, 13, 1, 1) + Box(21, 13, 1, 1), White, finely: Oval(13.4, 12.6, 2, 2) + Oval(21.4, 12.6, 2, 2))
        .Fill(Nothing, Orange, finely: Box(18.4, 14, 1, 4) + Box(17.4, 17, 1, 1))
        .Fill(Poly(11, 19, 27, 19, 24, 25, 14, 25), Pitch).Fill(Box(13, 20, 12, 3), White)
        .Fill(Box(16, 20, 1, 3) + Box(19, 20, 1, 3) + Box(22, 20, 1, 3), Frost).Outline(Pitch);

    private static Canvas Shield() => new Canvas(8, 20).Fill(Oval(-6, 0, 13, 20) - Oval(-8, 1, 13, 18), Cyan.Fade(210))
        .Fill(Oval(-6, 0, 13, 20) - Oval(-6.5, 0.6, 12.5, 18.8), Ice);

    private static Canvas Glow()
    {
        var canvas = new Canvas(20, 24);
        for (int at = 0; at < 7; at++)
            canvas.Fill(Box(1 + at * 3, 20 - at * 7 % 17, 1, 4), (at % 2 == 0 ? Straw : Amber).Fade(230 - at * 10));
        return canvas;
    }

    /// <summary>Stands 100 below the window's lower edge, so that it reaches the top of high windows, too.</summary>
    private static Canvas Lowered(Canvas place)
    {
        var lowered = new Canvas(Width, Height);
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++) lowered[x, y] = place[x, Math.Abs(y - 20)];
        return lowered;
    }

    private static Canvas Sky(int seed, params Ink[] tones)
    {
        var (canvas, hills, dots) = (new Canvas(Width, Height), new Noise(seed), new Noise(seed + 1));
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
                canvas[x, y] = tones[Math.Clamp((int)((hills.At(x / 2 * 2 / 120.0, y / 2 * 2 / 120.0, 8) - 0.3) * 12),
                    0, tones.Length - 1)];
        for (int star = 0; star < 260; star++)
            canvas[(int)(dots.Dot(star, 1) * Width), (int)(dots.Dot(star, 2) * Height)] =
                dots.Dot(star, 3) < 0.2 ? Straw : Plate;
        return canvas;
    }

    /// <summary>A barrier across nothing at all, and those who stopped at it.</summary>
    private static Canvas Toll()
    {
        var canvas = Sky(21, Pitch, Wine.Toward(Pitch, 82), Wine.Toward(Pitch, 74), Wine.Toward(Pitch, 62),
            Wine.Toward(Pitch, 50), Rust.Toward(Pitch, 52));
        canvas.Fill(Round(640, 250, 74), Rust.Toward(Pitch, 35)).Fill(Round(640, 250, 74) - Round(652, 262, 74),
            Orange.Toward(Rust, 40));
        // The queue: parked as their captains fly.
        foreach (var (x, y, hull) in new (int, int, Tone)[] { (842, 196, Iron), (742, 178, Night), (592, 190, Night) })
            canvas.Solid(Poly(x, y + 6, x + 12, y, x + 50, y, x + 66, y + 10, x + 50, y + 20, x + 12, y + 20), hull, 2)
                .Fill(Box(x + 44, y + 6, 8, 4), Cyan.Toward(Pitch, 30)).Fill(Box(x - 5, y + 7, 5, 6), Orange)
                .Fill(Box(x + 14, y + 9, 3, 3) + Box(x + 22, y + 9, 3, 3) + Box(x + 30, y + 9, 3, 3),
                    Amber.Toward(Pitch, 30));
        // The booth, with a lamp that never sleeps, and its boom.
        canvas.Solid(Box(150, 176, 232, 424, 6), Night, 3).Solid(Box(138, 158, 256, 22, 4), Iron, 2);
        for (int x = 142; x < 388; x += 24)
            canvas.Fill(Poly(x + 10, 161, x + 20, 161, x + 10, 177, x, 177), Amber.Toward(Rust, 30));
        canvas.Solid(Box(168, 196, 196, 222, 2), Iron, 2).Fill(Box(173, 201, 186, 212), Amber.Toward(Pitch, 62))
            .Fill(Poly(266, 201, 340, 413, 192, 413), Amber.Toward(Pitch, 48));
        for (int row = 0; row < 4; row++)
            for (int at = 0; at < 9; at++)
                canvas.Fill(Box(178 + at * 20, 208 + row * 24, 15, 18), (at * 3 + row) % 4 == 0
                    ? Clay.Toward(Pitch, 45)
                    : Umber.Toward(Pitch, 45)).Fill(Box(182 + at * 20, 213 + row * 24, 7, 1), Straw.Toward(Pitch, 40));
        canvas.Solid(Box(394, 330, 20, 270), Iron, 2).Solid(Box(386, 318, 36, 22, 3), Metal, 2);
        var boom = Poly(404, 322, Width, 262, Width, 276, 404, 338);
        canvas.Solid(boom, Snow, 1);
        for (int x = 430; x < Width; x += 44)
            canvas.Fill(boom & Poly(x, 200, x + 22, 200, x + 12, 420, x - 10, 420), Red);
        for (int x = 452; x < Width; x += 88)
            canvas.Fill(Round(x, 318 - (x - 404) * 60 / 556 + 14, 4), Amber)
                .Fill(Round(x, 318 - (x - 404) * 60 / 556 + 14, 9), Amber.Fade(60));
        return canvas;
    }

    /// <summary>A hall that runs on for ever: its right edge meets its left one.</summary>
    private static Canvas Station()
    {
        const int floor = 318, bay = 240;
        var canvas = Sky(35, Pitch, Navy, Deep.Toward(Pitch, 72), Deep.Toward(Pitch, 58), Deep.Toward(Pitch, 45));
        var wall = new Canvas(Width, Height).Fill(Box(0, 0, Width, floor), Dusk.Toward(Navy, 35))
            .Fill(Box(0, floor, Width, Height - floor), Hull.Toward(Dusk, 45)).Fill(Box(0, floor, Width, 2), Steel);
        for (int x = 0; x < Width; x += bay)
        {
            wall.Fill(Box(x + 34, 134, 132, 120, 12), Steel).Erase(Box(x + 38, 138, 124, 112, 10))
                .Fill(Box(x + 98, 138, 4, 112) + Box(x + 38, 192, 124, 3), Hull);
            wall.Solid(Box(x + 190, 96, 26, floor - 96), Night, 2)
                .Fill(Box(x + 194, 118, 18, 3) + Box(x + 194, 280, 18, 3), Steel);
            // Lanterns: one of them has given up.
            bool lit = x != bay;
            wall.Fill(Box(x + 202, 128, 2, 20), Steel).Solid(Box(x + 193, 148, 20, 26, 3), lit ? Gold : Stone, 2)
                .Fill(Box(x + 193, 156, 20, 2) + Box(x + 193, 166, 20, 2), lit ? Rust : Coal);
            if (lit) wall.Fill(Round(x + 203, 161, 34), Amber.Fade(26)).Fill(Round(x + 203, 161, 22), Amber.Fade(36));
            wall.Fill(Box(x, 268, bay, 3) + Box(x, 276, bay, 6), Hull).Fill(Box(x, 276, bay, 1), Steel)
                .Fill(Box(x + 60, 274, 6, 10) + Box(x + 150, 274, 6, 10), Steel);
            for (int y = floor + 10, step = 12; y < Height; y += step, step += 8)
                wall.Fill(Box(x, y, bay, 1), Dusk.Toward(Pitch, 25));
            for (int at = 0; at < 4; at++)
                wall.Fill(Line(1, x + at * 60, floor, x + at * 60 - 60, floor + 120), Dusk.Toward(Pitch, 25));
        }
        // Quarantine: tape across a hatch, a bucket, and advice nobody took.
        wall.Solid(Box(438, 206, 84, 112, 6), Iron, 2).Fill(Box(479, 210, 2, 108), Pitch)
            .Solid(Box(447, 214, 66, 14, 2), Blood, 1).Fill(Box(455, 219, 50, 3), White);
        foreach (var tape in new[]
        {
            Poly(430, 250, 530, 280, 530, 290, 430, 260), Poly(430, 288, 530, 258, 530, 268, 430, 298)
        })
        {
            wall.Fill(tape, Amber);
            for (int x = 420; x < 540; x += 14)
                wall.Fill(tape & Poly(x, 240, x + 6, 240, x + 1, 300, x - 5, 300), Pitch);
        }
        wall.Solid(Poly(400, 320, 424, 320, 420, 344, 404, 344), Blue, 1)
            .Fill(Line(1.4, 400, 320, 412, 308, 424, 320), Silver).Fill(Box(402, 318, 20, 3), Ice);
        return canvas.Stamp(wall, 0, 0).Fill(Box(0, 0, Width, 126), Pitch.Fade(120));
    }

    /// <summary>Curtains, bulbs and a floor that somebody polishes before every question.</summary>
    private static Canvas Show()
    {
        const int floor = 432;
        var canvas = new Canvas(Width, Height).Fill(Box(0, 0, Width, Height), Plum.Toward(Pitch, 55));
        for (int ray = 0; ray < 18; ray++)
        {
            double from = ray * Math.Tau / 18, to = from + Math.Tau / 36;
            canvas.Fill(Poly(480, 330, 480 + Math.Cos(from) * 700, 330 + Math.Sin(from) * 700, 480 + Math.Cos(to) * 700,
                330 + Math.Sin(to) * 700), Plum.Toward(Pitch, 32));
        }
        canvas.Fill(Box(0, floor, Width, Height - floor), Wine.Toward(Pitch, 55))
            .Fill(Box(0, floor, Width, 2), Amber.Toward(Rust, 30))
            .Fill(Oval(200, floor + 8, 560, 110), Wine.Toward(Pitch, 35))
            .Fill(Oval(260, floor + 18, 440, 80), Wine.Toward(Pitch, 18));
        for (int fold = 0; fold < 7; fold++)
            foreach (int x in new[] { fold * 30, Width - 30 - fold * 30 })
                canvas.Solid(Box(x, 0, 30, floor + 40 - fold * 5),
                    new(Wine.Toward(Pitch, 40), Wine, Red.Toward(Wine, 55)),
                    4).Fill(Box(x, floor + 32 - fold * 5, 30, 5), Amber.Toward(Rust, 20));
        for (int x = 0; x < Width; x += 80)
            canvas.Solid(Oval(x - 4, 60, 88, 112) & Box(0, 116, Width, 80), new(Wine, Red.Toward(Wine, 40), Red), 3)
                .Fill((Oval(x - 4, 60, 88, 112) - Oval(x - 4, 56, 88, 110)) & Box(0, 116, Width, 80), Amber);
        canvas.Fill(Box(0, 0, Width, 118), Wine.Toward(Pitch, 35));
        for (int x = 10; x < Width; x += 20)
            canvas.Fill(Round(x, 122, 7), Amber.Fade(50)).Fill(Round(x, 122, 3), x / 20 % 2 == 0 ? Straw : Amber);
        for (int x = 14; x < Width; x += 32) canvas.Fill(Round(x, floor + 1, 3), Straw);
        return canvas;
    }
}
