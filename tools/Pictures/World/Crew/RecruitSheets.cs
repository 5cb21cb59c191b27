using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// Places where crew is found, with some of those who wait there, and the stages on which it is shown.
/// </summary>
public static class RecruitSheets
{
    private const int RowWidth = 556, RowHeight = 80, Painted = 206, Width = 960, Height = 600;

    public static IEnumerable<Sheet> Draw()
    {
        yield return new Sheet("world/sprites/draws", 600)
            .Add("draw.bar", Place(Plum, Gold, Bar)).Add("draw.academy", Place(Frost, Blue, Academy))
            .Add("draw.lab", Place(Cyan, Magic, Lab))
            .Add("draw.bar.people", People("cook", "pirate", "engineer", "cadet"))
            .Add("draw.academy.people", People("medic", "soldier", "robot", "scientist"))
            .Add("draw.lab.people", People("gardener", "locksmith", "diver", "turner"))
            .Frames("halo", 6, 36, frame => Halo(frame / 6.0));
        yield return new Sheet("builtin/stages", 1024).Add("stage.teleporter", Teleporter()).Add("stage.deck", Deck())
            .Add("stage.hold", Hold());
        // A world may show another place to open crates in.
        yield return new Sheet("world/sprites/stages", 1024).Add("Crate-scene", Hold());
        yield return new Sheet("builtin/shows", 512).Add("light.beam", Beam()).Add("light.rays", Rays())
            .Add("turntable", Turntable()).Add("light.glint", Glint())
            .Add("dropship", DropShip(Wood, [new(Wine.Toward(Pitch, 20), Red,
                Red.Toward(White, 30)), new(Moss, Green, Green.Toward(White, 30)), new(Rust, Amber, Straw)]));
    }

    /// <summary>The row's own picture: a place up to a slanted edge, then a plain card.</summary>
    private static Canvas Place(Ink edge, Tone slant, Action<Canvas> paint)
    {
        var place = new Canvas(RowWidth, RowHeight);
        paint(place);
        return place.Fill(Poly(236, 0, RowWidth, 0, RowWidth, RowHeight, 206, RowHeight), Ink.Parse("#1b2645"))
            .Fill(Poly(234, 0, 238, 0, 208, RowHeight, 204, RowHeight), slant.Base)
            .Fill(Poly(238, 0, 243, 0, 213, RowHeight, 208, RowHeight), slant.Dark)
            .Fill(Box(0, 0, RowWidth, 1), edge.Toward(Dusk, 40))
            .Fill(Box(0, 0, 1, RowHeight) + Box(RowWidth - 1, 0, 1, RowHeight) + Box(0, RowHeight - 1, RowWidth, 1),
                Hull);
    }

    private static void Bar(Canvas c)
    {
        c.Fill(Box(0, 0, RowWidth, RowHeight), Wine.Toward(Pitch, 70))
            .Fill(Box(0, 25, RowWidth, 2) + Box(0, 42, RowWidth, 2), Umber)
            .Fill(Box(0, 54, RowWidth, 10), Umber).Fill(Box(0, 54, RowWidth, 2), Clay)
            .Fill(Box(0, 64, RowWidth, 16), Plum.Toward(Pitch, 70));
        Ink[] bottles = [Violet, Red, Cyan, Green, Amber, Frost];
        for (int x = 3, i = 0; x < 232; x += 7, i++)
            foreach (int shelf in new[] { 25, 42 })
                c.Fill(Box(x, shelf - 9 - i % 3, 4, 9 + i % 3) + Box(x + 1, shelf - 12 - i % 3, 2, 4),
                    bottles[(i * 5 + shelf) % 6].Toward(Pitch, 15));
        for (int x = 20; x < 232; x += 62)
            c.Fill(Box(x + 4, 0, 2, 8), Umber).Fill(Box(x, 8, 11, 3), Orange).Fill(Box(x + 2, 11, 7, 1), Straw);
    }

    private static void Academy(Canvas c)
    {
        c.Fill(Box(0, 0, RowWidth, RowHeight), Hull).Fill(Box(0, 58, RowWidth, 22), Steel.Toward(Dusk, 30))
            .Fill(Box(0, 57, RowWidth, 1), Plate);
        for (int x = 8; x < 232; x += 52)
            c.Fill(Box(x, 8, 34, 44), Plate).Fill(Box(x + 1, 9, 32, 42), Pitch)
                .Fill(Box(x + 16, 9, 1, 42) + Box(x + 1, 24, 32, 1), Steel)
                .Fill(Box(x + 6, 14, 1, 1) + Box(x + 22, 33, 1, 1) + Box(x + 26, 17, 1, 1), Frost)
                .Fill(Poly(x + 38, 0, x + 47, 0, x + 47, 36, x + 42.5, 41, x + 38, 36), Orange)
                .Fill(Box(x + 42, 12, 1, 7) + Box(x + 39, 15, 7, 1), Straw);
        for (int x = -20; x < 232; x += 24)
            c.Fill(Poly(x + 12, 58, x + 20, 58, x + 6, 80, x - 4, 80), Steel.Toward(Dusk, 10));
    }

    private static void Lab(Canvas c)
    {
        c.Fill(Box(0, 0, RowWidth, RowHeight), Deep.Toward(Pitch, 60)).Fill(Box(0, 66, RowWidth, 14), Dusk)
            .Fill(Box(0, 65, RowWidth, 1), Steel);
        for (int x = 6; x < 232; x += 36)
            c.Fill(Box(x, 6, 26, 58), Hull).Fill(Box(x + 2, 9, 22, 52), Deep)
                .Fill(Box(x + 4, 11, 4, 48), Cyan.Fade(150)).Fill(Box(x, 6, 26, 2), Plate)
                .Fill(Box(x + 9, 62, 8, 1), Cyan);
    }

    private static Canvas People(params string[] names)
    {
        var canvas = new Canvas(Painted, 66);
        for (int at = 0; at < names.Length; at++)
            canvas.Stamp(Large(CrewList.All.First(member => member.Name == names[at]).Figure(false), 3), 6 + at * 49,
                2);
        return canvas;
    }

    internal static Canvas Large(Canvas small, int by)
    {
        var large = new Canvas(small.Width * by, small.Height * by);
        for (int y = 0; y < large.Height; y++)
            for (int x = 0; x < large.Width; x++) large[x, y] = small[x / by, y / by];
        return large;
    }

    /// <summary>White: each collection gives it a colour.</summary>
    private static Canvas Halo(double part)
    {
        var canvas = new Canvas(30, 26).Fill(Oval(3, 19, 24, 7) - Oval(6, 21, 18, 3), White.Fade(170));
        for (int spark = 0; spark < 6; spark++)
        {
            double own = (part + spark * 0.37) % 1;
            canvas.Fill(Box(4 + spark * 11 % 22, 20 - own * 19, 1, 3), White.Fade((int)(200 * (1 - own))));
        }
        return canvas;
    }

    private static Canvas Wall(Ink back, Ink floor, int horizon)
    {
        var canvas = new Canvas(Width, Height).Fill(Box(0, 0, Width, Height), back)
            .Fill(Box(0, horizon, Width, Height - horizon), floor)
            .Fill(Box(0, horizon, Width, 1), Steel.Toward(floor, 40));
        for (int y = horizon + 8, step = 12; y < Height; y += step, step += 12)
            canvas.Fill(Box(0, y, Width, 1), floor.Toward(Pitch, 45));
        for (int x = -20; x <= 20; x++)
            canvas.Fill(Line(1, Width / 2 + x * 62, horizon, Width / 2 + x * 150, Height), floor.Toward(Pitch, 45));
        return canvas;
    }

    private static Canvas Teleporter()
    {
        var canvas = Wall(Dusk.Toward(Navy, 60), Dusk, 402);
        for (int x = 0; x < Width; x += 48)
            canvas.Fill(Box(x, 0, 1, 402), Pitch.Toward(Navy, 40)).Fill(Box(x + 1, 0, 1, 402), Dusk);
        foreach (int x in new[] { 208, 456 })
        {
            canvas.Fill(Box(x + 3, 140, 30, 262), Dusk.Toward(Hull, 40));
            for (int y = 154; y < 390; y += 22)
                canvas.Solid(Box(x, y, 40, 11), Iron).Fill(Box(x + 8, y + 4, 24, 1), Cyan)
                    .Fill(Box(x + 8, y + 5, 24, 1), Deep);
        }
        // The pad stands 128 left of the middle.
        return canvas.Solid(Oval(260, 398, 184, 46), Iron, 2).Fill(Oval(274, 400, 156, 32), Deep)
            .Fill(Oval(274, 400, 156, 32) - Oval(277, 402, 150, 28), Cyan)
            .Fill(Oval(297, 406, 110, 20) - Oval(299, 407, 106, 18), Cyan)
            .Fill(Oval(262, 104, 180, 20), Cyan).Fill(Oval(268, 106, 168, 12), Ice);
    }

    /// <summary>What lies behind its windows is seen through them.</summary>
    private static Canvas Deck()
    {
        var canvas = Wall(Navy, Dusk.Toward(Hull, 30), 366);
        canvas.Fill(Box(0, 128, Width, 14), Dusk).Fill(Box(0, 142, Width, 3), Steel).Fill(Box(0, 356, Width, 3), Steel)
            .Fill(Box(0, 359, Width, 7), Dusk);
        canvas.Erase(Box(0, 145, 268, 211) + Box(282, 145, 396, 211) + Box(692, 145, 268, 211));
        canvas.Fill(Box(268, 142, 2, 217) + Box(680, 142, 2, 217), Steel)
            .Fill(Box(270, 142, 10, 217) + Box(682, 142, 10, 217), Dusk)
            .Fill(Box(280, 142, 2, 217) + Box(690, 142, 2, 217), Steel);
        for (int x = 30; x < Width; x += 60) canvas.Fill(Box(x, 122, 26, 4), Straw).Fill(Box(x, 126, 26, 1), Orange);
        return canvas.Fill(Oval(330, 380, 300, 36), Steel.Toward(Dusk, 35)).Fill(Oval(360, 385, 240, 26),
            Steel.Toward(Dusk, 10));
    }

    private static Canvas Hold()
    {
        var (canvas, dots) = (Wall(Navy.Toward(Pitch, 40), Navy, 380), new Noise(17));
        Tone[] boxes = [Iron, Wood, new(Moss.Toward(Pitch, 40), Moss,
            Green.Toward(Moss, 60)), new(Wine.Toward(Pitch, 40), Wine, Red.Toward(Wine, 60))];
        for (int shelf = 172, row = 0; shelf < 380; shelf += 83, row++)
        {
            for (int x = 4, at = 0; x < Width - 50; at++)
            {
                int width = 18 + (int)(dots.Dot(at, row) * 26), height = 16 + (int)(dots.Dot(at, row + 9) * 32);
                if (dots.Dot(at, row + 20) < 0.7)
                    canvas.Solid(Box(x, shelf - height, width, height), boxes[(int)(dots.Dot(at, row + 30) * 4) % 4], 1)
                        .Fill(Box(x, shelf - height + height / 3, width, 1), Pitch)
                        .Fill(Box(x + width / 2 - 2, shelf - height + height / 3 - 1, 4, 4), Plate);
                x += width + 6 + (int)(dots.Dot(at, row + 40) * 20);
            }
            canvas.Fill(Box(0, shelf, Width, 3), Hull).Fill(Box(0, shelf, Width, 1), Steel);
        }
        for (int x = 0; x < Width; x += 28)
            canvas.Fill(Poly(x + 8, 386, x + 18, 386, x + 12, 395, x + 2, 395), Rust.Toward(Navy, 40));
        return canvas.Fill(Box(0, 0, Width, Height), Pitch.Fade(90));
    }

    private static Canvas Beam()
    {
        var canvas = new Canvas(200, 300);
        for (int step = 0; step < 5; step++)
            canvas.Fill(Poly(20 + step * 9, 0, 180 - step * 9, 0, 196 - step * 12, 300, 4 + step * 12, 300),
                Cyan.Toward(White, step * 12).Fade(34));
        return canvas;
    }

    /// <summary>White: the prize gives the colour.</summary>
    private static Canvas Rays()
    {
        var canvas = new Canvas(480, 480);
        for (int ray = 0; ray < 14; ray++)
            for (int part = 0; part < 6; part++)
            {
                double from = 30 + part * 34, to = from + 34, at = ray * Math.Tau / 14, half = 0.095;
                double X(double r, double a) => 240 + r * Math.Cos(a);
                double Y(double r, double a) => 240 + r * Math.Sin(a);
                canvas.Fill(Poly(X(from, at - half), Y(from, at - half), X(to, at - half), Y(to, at - half),
                        X(to, at + half), Y(to, at + half), X(from, at + half), Y(from, at + half)),
                    White.Fade(110 - part * 18));
            }
        return canvas;
    }

    /// <summary>A small freighter with three boxes between cabin and engine.</summary>
    public static Canvas DropShip(Tone cabin, Tone[] boxes)
    {
        var canvas = new Canvas(68, 34).Solid(Box(0, 12, 9, 12), Metal).Fill(Box(0, 14, 2, 8), Cyan)
            .Solid(Box(7, 20, 44, 7), Iron).Solid(Poly(49, 7, 60, 7, 67, 16, 67, 23, 61, 28, 49, 28), cabin);
        for (int at = 0; at < boxes.Length; at++)
            canvas.Solid(Box(9 + at * 13, 7, 12, 13), boxes[at]).Fill(Box(14 + at * 13, 10, 2, 8), Pitch.Fade(70));
        return canvas.Fill(Box(56, 11, 6, 5), Cyan).Fill(Box(56, 11, 6, 1), Ice)
            .Fill(Box(12, 28, 10, 2) + Box(36, 28, 10, 2), Steel).Outline(Pitch);
    }

    private static Canvas Turntable() =>
        new Canvas(240, 44).Solid(Oval(0, 4, 240, 38), Iron, 3).Solid(Oval(14, 4, 212, 28), Metal)
            .Fill(Oval(30, 8, 180, 20), Dusk).Fill(Oval(30, 8, 180, 20) - Oval(33, 10, 174, 16), Steel);
    private static Canvas Glint() => new Canvas(21, 21).Fill(Box(10, 0, 1, 21) + Box(0, 10, 21, 1), Straw.Fade(190))
        .Fill(Line(1, 5, 5, 15, 15) + Line(1, 15, 5, 5, 15), White.Fade(150)).Fill(Box(8, 8, 5, 5, 1), White);
}
