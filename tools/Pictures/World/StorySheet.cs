using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>What the first minute tells in pictures: the yard, a licence, and a last look back.</summary>
public static class StorySheet
{
    private const int Width = 960, Height = 290;

    public static Sheet Draw() => new Sheet("builtin/story", Width).Add("story.yard", Yard())
        .Add("story.licence", License()).Add("story.jump", Jump()).Add("story.farewell", Farewell());

    /// <summary>Docks on a moon at night, three ships that wait for somebody, and cranes.</summary>
    private static Canvas Yard()
    {
        const int quay = Height - 116, length = 196, step = 212;
        var (canvas, dots) = (new Canvas(Width, Height), new Noise(12));
        canvas.Fill(Oval(-700, quay - 76, 2360, 900), Navy.Toward(Deep, 30))
            .Fill(Oval(-700, quay - 76, 2360, 900) - Oval(-700, quay - 74, 2360, 900), Deep.Toward(Cyan, 45));
        for (int x = 0, at = 0; x < Width; at++)
        {
            int width = 14 + (int)(dots.Dot(at, 0) * 26),
                top = quay - 44 - (int)(dots.Dot(at, 1) * 56) + Math.Abs(x - Width / 2) / 12;
            canvas.Fill(Box(x, top, width, Height - top), Dusk).Fill(Box(x, top, width, 1), Steel)
                .Fill(Box(x, top, 1, Height - top), Hull);
            for (int y = top + 5; y < quay + 60; y += 6)
                for (int window = x + 3; window < x + width - 3; window += 5)
                    if (dots.Dot(window, y) < 0.4)
                        canvas.Fill(Box(window, y, 2, 2),
                            dots.Dot(y, window) < 0.75 ? Amber.Toward(Dusk, 25) : Cyan.Toward(Dusk, 25));
            x += width + 2 + (int)(dots.Dot(at, 2) * 8);
        }
        var ships = Shipyard.Plans.Where(static plan => plan.Name == "1").ToArray();
        for (int dock = 0; dock < ships.Length; dock++)
        {
            int left = Width / 2 - step * 3 / 2 + 8 + dock * step;
            Crane(canvas, left + 10, quay - 140, dock % 2 == 0);
            canvas.Stamp(Halved(new ShipPainter(ships[dock]).Exterior()).Outline(Pitch), left + 32, quay - 103);
            canvas.Solid(Box(left, quay, length, 8), Iron).Fill(Box(left, quay, length, 1), Plate);
            for (int x = left + 4; x < left + length - 8; x += 16)
                canvas.Fill(Poly(x, quay + 4, x + 6, quay + 4, x + 10, quay + 8, x + 4, quay + 8), Amber);
            for (int x = left + 12; x < left + length; x += 56)
                canvas.Solid(Box(x, quay + 8, 8, Height), Night).Fill(Box(x + 3, quay + 12, 2, 2), Red);
        }
        return canvas.Fill(Box(0, Height - 60, Width, 60), Pitch.Fade(110));
    }

    internal static Canvas Halved(Canvas picture)
    {
        var half = new Canvas(picture.Width / 2 + 2, picture.Height / 2 + 2);
        for (int y = 0; y < picture.Height / 2; y++)
            for (int x = 0; x < picture.Width / 2; x++)
                half[x + 1, y + 1] =
                    picture[x * 2, y * 2] is { A: > 0 } ink && ink != Pitch ? ink : picture[x * 2 + 1, y * 2 + 1];
        return half;
    }

    private static void Crane(Canvas canvas, int x, int y, bool turned)
    {
        Tone tone = new(Rust.Toward(Navy, 45), Orange.Toward(Navy, 45), Amber.Toward(Navy, 30));
        int arm = turned ? 96 : 76, hook = x + arm - 12;
        canvas.Solid(Box(x, y, 5, 140), tone).Solid(Box(x - 22, y + 8, arm + 22, 4), tone)
            .Fill(Line(1, x + 2, y, x - 20, y + 8) + Line(1, x + 2, y, x + arm - 4, y + 8), tone.Light)
            .Solid(Box(x - 22, y + 12, 12, 9), Iron);
        for (int step = y + 14; step < y + 135; step += 9) canvas.Fill(Line(1, x, step, x + 5, step + 8), tone.Dark);
        canvas.Fill(Box(hook, y + 12, 1, 16), Silver).Solid(Box(hook - 5, y + 28, 11, 8), Tan)
            .Fill(Box(x + 1, y - 3, 3, 3), Red);
    }

    private static Canvas License()
    {
        var canvas = new Canvas(236, 150).Solid(Box(4, 4, 228, 142, 6), Snow, 3).Fill(Box(12, 12, 212, 22), Deep)
            .Fill(Box(12, 34, 212, 2), Amber).Solid(Box(18, 46, 62, 72, 1), Metal, 2).Fill(Box(21, 49, 56, 66), Dusk)
            .Fill(Box(96, 50, 112, 4) + Box(96, 66, 84, 4) + Box(96, 82, 100, 4) + Box(96, 98, 60, 4), Plate)
            .Fill(Line(2, 96, 128, 108, 118, 112, 130, 122, 116, 128, 130, 140, 122, 150, 126), Deep);
        // The face of somebody who has not been asked yet.
        canvas.Fill(Oval(36, 58, 26, 30) + Oval(26, 90, 46, 50) & Box(21, 49, 56, 66), Steel)
            .Fill(Box(32, 60, 34, 7, 2), Amber);
        var stamp = new Canvas(62, 62).Fill(Ring(2, 2, 58, 4) + Ring(9, 9, 44, 1.5), Red.Fade(215))
            .Fill(Star(31, 32, 17, 7, 5, 0.04), Red.Fade(215));
        return canvas.Stamp(Glyph.Draw("rocket", 18), 18, 14).Fill(Box(42, 19, 96, 3) + Box(42, 25, 60, 3), Ice)
            .Stamp(stamp, 164, 78).Outline(Pitch);
    }

    /// <summary>Stars drawn long, all away from one place.</summary>
    private static Canvas Jump()
    {
        const int tall = 360, x = Width / 2, y = 126;
        var (canvas, dots) = (new Canvas(Width, tall), new Noise(4));
        for (int ray = 0; ray < 150; ray++)
        {
            double turn = (ray + dots.Dot(ray, 1)) / 150 * Math.Tau, from = 46 + dots.Dot(ray, 2) * 400,
                to = from * (1.15 + dots.Dot(ray, 3) * 0.3);
            var ink = dots.Dot(ray, 4) < 0.2 ? Straw : Cyan;
            canvas.Fill(Line(from > 250 ? 2 : 1, x + Math.Cos(turn) * from, y + Math.Sin(turn) * from,
                x + Math.Cos(turn) * to, y + Math.Sin(turn) * to), ink.Fade(40 + (int)Math.Min(150, from / 2)));
        }
        return canvas;
    }

    /// <summary>The small light that was the yard.</summary>
    private static Canvas Farewell() =>
        new Canvas(32, 32).Fill(EffectPainter.Round(16, 16, 15), Amber.Fade(38))
            .Fill(EffectPainter.Round(16, 16, 8), Amber.Fade(80)).Fill(Star(16, 16, 9, 1.6, 4), Straw)
            .Fill(EffectPainter.Round(16, 16, 2.4), White);
}
