using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>The stars of the map, each with a shape and a cloud of light of its own, and the sky behind them.</summary>
public static class GalaxySheet
{
    private const int Size = 48;

    private static readonly (string Name, Ink Light, Action<Canvas> Draw)[] Stars =
    [
        ("haven", Cyan, Haven), ("lantern", Amber, Lantern), ("rustbelt", Rust, Rustbelt),
        ("greenhouse", Green, Greenhouse),
        ("cinder", Red, Cinder), ("quiet", Plum, Quiet), ("slipway", Steel, Slipway),
        ("chandelier", Violet, Chandelier),
        ("tollgate", Wine, Tollgate), ("waitingroom", Plate, WaitingRoom), ("lostproperty", Umber, LostProperty),
        ("lastorders", Orange, LastOrders),
    ];

    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/galaxy", 1024).Add("galaxy.sky", Sky(960, 600));
        int seed = 100;
        foreach (var (name, light, draw) in Stars)
        {
            var star = new Canvas(Size, Size);
            draw(star);
            sheet.Add($"system.{name}", star.Outline(Pitch)).Add($"system.{name}.small", Small(star))
                .Add($"system.{name}.light", Cloud(240, 180, light, seed++));
        }
        return sheet.Add("galaxy.chevron",
            new Canvas(8, 7).Fill(Poly(0, 0, 4, 0, 8, 3.5, 4, 7, 0, 7, 4, 3.5), new(255, 255, 255)))
            .Add("StarSystemPanel", Orbit(206));
    }

    /// <summary>For lists and alerts: the most frequent colour of each four pixels, ignoring the outline.</summary>
    private static Canvas Small(Canvas star)
    {
        var small = new Canvas(Size / 2 + 2, Size / 2 + 2);
        for (int y = 0; y < Size / 2; y++)
            for (int x = 0; x < Size / 2; x++)
            {
                Ink[] four =
                [
                    star[2 * x, 2 * y], star[2 * x + 1, 2 * y], star[2 * x, 2 * y + 1], star[2 * x + 1, 2 * y + 1]
                ];
                var seen = four.Where(static ink => ink.A > 0 && ink != Pitch).ToArray();
                if (seen.Length > 1)
                    small[x + 1, y + 1] = seen.GroupBy(static ink => ink).MaxBy(static same => same.Count())!.Key;
            }
        return small.Outline(Pitch);
    }

    /// <summary>Two arms of dust around a bright middle, in flat tones.</summary>
    private static Canvas Sky(int width, int height)
    {
        var (canvas, hills, dots) = (new Canvas(width, height), new Noise(7), new Noise(8));
        Ink[] tones = [Pitch, Pitch.Toward(Navy, 45), Pitch.Toward(Navy,
            90), Navy.Toward(Dusk, 40), Dusk.Toward(Plum, 14), Dusk.Toward(Plum, 34), Plum.Toward(Dusk, 38)];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                double dx = (x / 2 * 2 - width * 0.5) / (width * 0.5),
                    dy = (y / 2 * 2 - height * 0.5 + dx * 40) / (height * 0.46),
                    away = Math.Sqrt(dx * dx + dy * dy) + 0.015;
                double arm = Math.Cos(2 * (Math.Atan2(dy, dx) - Math.Log(away) * 2.1)
                    + (hills.At(dx * 3 + 9, dy * 2.2 + 9, 64) - 0.5) * 3.4);
                double light = Math.Max(0, arm) * (1.05 - away * 0.55) + Math.Exp(-away * away * 26) * 1.2
                    + (hills.At(dx * 5 + 30, dy * 3.6 + 30, 128) - 0.5) * 0.9;
                canvas[x, y] = tones[Math.Clamp((int)(light * 5.2 + 0.8), 0, tones.Length - 1)];
            }
        for (int star = 0; star < 900; star++)
        {
            int x = (int)(dots.Dot(star, 1) * width), y = (int)(dots.Dot(star, 2) * height),
                kind = (int)(dots.Dot(star, 3) * 24);
            Ink ink = kind switch { 0 => Straw, 1 => Ice, 2 => Lilac, < 9 => Plate, _ => Steel };
            canvas[x, y] = ink;
            if (kind < 2)
                canvas.Fill(Box(x - 1, y, 3, 1) + Box(x, y - 1, 1, 3), ink.Toward(Steel, 55)).Fill(Box(x, y, 1, 1),
                    White);
        }
        return canvas;
    }

    /// <summary>What a star lights up around itself; it grows while the star is explored.</summary>
    private static Canvas Cloud(int width, int height, Ink ink, int seed)
    {
        var (canvas, hills) = (new Canvas(width, height), new Noise(seed));
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                double dx = (x / 2 * 2 + 1 - width / 2.0) / (width / 2.0),
                    dy = (y / 2 * 2 + 1 - height / 2.0) / (height / 2.0);
                double light =
                    1.02 - Math.Sqrt(dx * dx + dy * dy) * 1.25 + (hills.At(dx * 2.1 + 8, dy * 1.7 + 8, 64) - 0.5) * 1.5;
                int tone = Math.Clamp((int)(light * 4.6), 0, 4);
                if (tone > 0)
                    canvas[x, y] =
                        ink.Toward(Navy, 44 - tone * 11).Fade(tone switch { 1 => 34, 2 => 62, 3 => 92, _ => 122 });
            }
        return canvas;
    }

    /// <summary>The night around a chosen star, and the orbit of its planets.</summary>
    private static Canvas Orbit(int size)
    {
        var canvas = new Canvas(size, size).Fill(Oval(0, 0, size, size), Pitch.Fade(110))
            .Fill(Oval(26, 26, size - 52, size - 52), Navy.Toward(Dusk, 40).Fade(120));
        for (int step = 0; step < 120; step++)
        {
            double angle = step / 120.0 * Math.Tau;
            canvas.Fill(Box(Math.Round(size / 2.0 + Math.Cos(angle) * (size / 2.0 - 2)),
                Math.Round(size / 2.0 + Math.Sin(angle) * (size / 2.0 - 2)), step % 5 == 0 ? 2 : 1,
                step % 5 == 0 ? 2 : 1), Plate.Fade(150));
        }
        return canvas;
    }

    private static Canvas Globe(Canvas canvas, int size, Tone tone, int seed, double x = 24, double y = 24) =>
        canvas.Stamp(SpaceSheets.Planet(size, tone, seed, false), (int)(x - size / 2.0), (int)(y - size / 2.0));

    /// <summary>Home: seas, land, and a ring with lights on.</summary>
    private static void Haven(Canvas c)
    {
        Globe(c, 34, new(Deep, Cyan, Mint), 4);
        c.Fill(Oval(12, 14, 9, 6) + Oval(23, 23, 10, 6), Green).Fill(Oval(13, 14, 5, 3), Mint);
        var ring =
            (Oval(0, 18, 48, 14) - Oval(4, 20, 40, 9)) & (Box(0, 25, 48, 12) + Box(0, 15, 6, 20) + Box(42, 15, 6, 20));
        c.Solid(ring, Bright);
        for (int x = 6; x < 44; x += 5)
            c.Fill(Box(x, 29 + (x is > 14 and < 34 ? 1 : x is > 9 and < 39 ? 0 : -2), 2, 1), Amber);
    }

    /// <summary>A lighthouse on a small moon of ice.</summary>
    private static void Lantern(Canvas c)
    {
        c.Fill(Poly(24, 12, 0, 3, 0, 15), Straw.Fade(120)).Fill(Poly(24, 12, 0, 6, 0, 12), Straw.Fade(190))
            .Fill(Poly(24, 12, 48, 9, 48, 21), Amber.Fade(110)).Fill(Poly(24, 12, 48, 12, 48, 18), Amber.Fade(160));
        Globe(c, 28, Bright, 22, 24, 33);
        c.Solid(Poly(20.5, 14, 27.5, 14, 29, 27, 19, 27), Snow)
            .Fill(Poly(20.2, 17, 27.8, 17, 28.2, 20, 19.8, 20) + Poly(19.5, 23, 28.5, 23, 29, 26, 19, 26), Red)
            .Solid(Box(19, 13, 10, 2), Iron).Fill(Box(21, 8, 6, 5), Amber).Fill(Box(22, 8, 3, 4), White)
            .Solid(Poly(19, 8, 24, 3, 29, 8), Blood);
    }

    /// <summary>Wrecks all around it.</summary>
    private static void Rustbelt(Canvas c)
    {
        Globe(c, 30, new(Bark, Umber, Clay), 8);
        var dots = new Noise(31);
        for (int i = 0; i < 30; i++)
        {
            double angle = i / 30.0 * Math.Tau, x = 24 + Math.Cos(angle) * 21.5,
                y = 24 + Math.Sin(angle) * 6 - Math.Cos(angle) * 5;
            if (Math.Sin(angle) < -0.1 && Math.Abs(x - 24) < 15) continue;
            int wide = 2 + (int)(dots.Dot(i, 1) * 4), high = 2 + (int)(dots.Dot(i, 2) * 3);
            c.Solid(Box(Math.Round(x - wide / 2.0), Math.Round(y - high / 2.0), wide, high),
                (i % 4) switch { 0 => Metal, 1 => Fire, 2 => Stone, _ => Tan });
        }
    }

    /// <summary>A jungle under glass.</summary>
    private static void Greenhouse(Canvas c)
    {
        Globe(c, 34, Life, 31, 24, 23);
        c.Fill(Ring(4, 3, 40, 2), Ice.Toward(Steel, 30))
            .Fill(Oval(6, 5, 36, 36) - Oval(15, 5, 18, 36) - Oval(16.6, 5, 14.8, 36) & (Oval(13.6, 5, 20.8, 36)),
                Ice.Fade(150))
            .Fill(Box(5, 22, 38, 1), Ice.Fade(150))
            .Fill(Line(2, 11, 16, 17, 9), White).Solid(Box(14, 41, 20, 4, 1), Metal)
            .Solid(Oval(34, 12, 10, 5) + Oval(37, 6, 6, 9), Life).Fill(Box(3, 28, 4, 4), Rose)
            .Fill(Box(4, 29, 2, 2), Straw).Solid(Oval(1, 32, 8, 4), Life);
    }

    /// <summary>Too hot to stay.</summary>
    private static void Cinder(Canvas c) => Globe(c.Solid(Star(24, 24, 23.5, 16, 11, 0.01), new(Wine, Red, Orange))
            .Fill(Star(24, 24, 20, 15, 11, 0.055), Orange).Fill(Star(24, 24, 18, 14.5, 11, 0.03), Amber),
        28, new(Wine, Red, Amber), 52)
        .Fill(Line(1.6, 15, 20, 21, 23, 20, 29, 27, 33) + Line(1.6, 21, 23, 30, 19, 33, 24), Straw);

    /// <summary>Waves that end before they arrive anywhere.</summary>
    private static void Quiet(Canvas c)
    {
        var gap = Poly(24, 24, 60, 6, 60, 42) + Poly(24, 24, -12, 6, -12, 42);
        c.Fill(Ring(1, 1, 46, 1.4) & gap, Plum).Fill(Ring(5, 5, 38, 1.4) & gap, Violet.Toward(Plum, 40));
        Globe(c, 28, new(Pitch, Navy, Plum), 36);
        c.Fill(Ring(10, 10, 28, 1.3) & Poly(24, 24, -20, 30, -10, -20, 40, -16), Lilac)
            .Fill(Line(1.4, 18, 23, 21, 23) + Line(1.4, 27, 23, 30, 23) + Line(1.2, 22, 29, 26, 29), Violet);
    }

    /// <summary>A hull in its frame, cranes, and a lamp for the night shift.</summary>
    private static void Slipway(Canvas c)
    {
        c.Solid(Ring(3, 3, 42, 5), Metal, 2).Erase(Poly(24, 24, 44, -6, 52, 20)).Solid(Box(4, 32, 40, 5, 1), Iron);
        for (int x = 7; x < 40; x += 7) c.Fill(Poly(x, 33, x + 3, 33, x + 5, 36, x + 2, 36), Amber);
        c.Solid(Poly(11, 23, 18, 16, 29, 16, 38, 24, 29, 31, 13, 31), Bright, 2)
            .Fill(Box(24, 18, 5, 3) + Box(18, 18, 4, 3), Cyan)
            .Fill(Poly(11, 23, 18, 16, 22, 16, 16, 31, 13, 31), Orange)
            .Fill(Line(1, 20, 17, 18, 31) + Line(1, 30, 17, 30, 31), Hull)
            .Solid(Box(34, 4, 3, 18), Gold).Solid(Box(20, 5, 20, 3), Gold).Fill(Box(22, 8, 1, 6), Silver)
            .Fill(Box(35, 1, 2, 3), Red).Fill(Star(22.5, 15, 4, 1, 4), White);
    }

    /// <summary>Glass that sings.</summary>
    private static void Chandelier(Canvas c)
    {
        Shape Drop(double x, double y, double w, double h) =>
            Poly(x, y - h, x + w, y - h * 0.2, x, y + h, x - w, y - h * 0.2);
        c.Fill(Box(23, 0, 2, 8), Gold.Base).Solid(Oval(16, 6, 16, 5), Gold)
            .Fill(Line(1.4, 24, 10, 12, 15, 5, 14) + Line(1.4, 24, 10, 36, 15, 43, 14), Amber)
            .Solid(Drop(24, 27, 8, 17), Magic, 2).Fill(Poly(24, 10, 24, 44, 16, 24), Lilac)
            .Fill(Poly(24, 24, 24, 44, 16, 24), Violet)
            .Solid(Drop(11, 24, 4.4, 9), Blue).Solid(Drop(37, 24, 4.4, 9), Blue).Solid(Drop(4, 20, 3, 6), Magic)
            .Solid(Drop(44, 20, 3, 6), Magic).Fill(Star(17, 15, 5, 1, 4) + Star(38, 36, 4, 0.9, 4), White);
    }

    /// <summary>Two towers and a barrier.</summary>
    private static void Tollgate(Canvas c)
    {
        Globe(c, 26, new(Wine, Rust, Clay), 15, 24, 18);
        c.Solid(Box(3, 12, 9, 32, 1), Metal, 2).Solid(Box(36, 12, 9, 32, 1), Metal, 2).Solid(Box(1, 9, 13, 4, 1), Iron)
            .Solid(Box(34, 9, 13, 4, 1), Iron)
            .Fill(Box(5, 17, 5, 4) + Box(38, 17, 5, 4), Amber).Fill(Box(6, 4, 3, 4), Red).Fill(Box(39, 4, 3, 4), Green)
            .Solid(Box(7, 29, 35, 6, 1), Snow);
        for (int x = 10; x < 38; x += 8) c.Fill(Poly(x + 2, 29, x + 6, 29, x + 4, 35, x, 35), Red);
        c.Solid(Oval(19, 36, 10, 10), Gold).Fill(Box(23, 38, 2, 6), Rust);
    }

    /// <summary>The hour hand moves once a year.</summary>
    private static void WaitingRoom(Canvas c)
    {
        c.Solid(Oval(5, 3, 38, 38), Bright, 3).Fill(Oval(9, 7, 30, 30), White)
            .Fill(Oval(9, 7, 30, 30) - Oval(9, 5, 30, 30), Frost);
        for (int hour = 0; hour < 12; hour++)
            c.Fill(Round(24 + Math.Sin(hour / 12.0 * Math.Tau) * 12.2, 22 - Math.Cos(hour / 12.0 * Math.Tau) * 12.2,
                hour % 3 == 0 ? 1.5 : 0.8), Hull);
        c.Fill(Line(2, 24, 22, 24, 13) + Line(2, 24, 22, 30, 25), Navy).Fill(Round(24, 22, 1.8), Red)
            .Solid(Box(9, 38, 30, 9, 1), Blood)
            .Fill(Box(12, 40, 2, 5) + Box(16, 40, 4, 1) + Box(18, 40, 2, 5) + Box(22, 40, 4, 5) + Box(28, 40, 4, 1)
                + Box(30, 40, 2, 5) + Box(34, 40, 2, 5), White)
            .Fill(Box(23, 41, 2, 3), Red);
    }

    /// <summary>A box of moons that nobody has asked for.</summary>
    private static void LostProperty(Canvas c)
    {
        Globe(c, 20, Stone, 44, 15, 15);
        Globe(c, 16, Magic, 36, 33, 14);
        Globe(c, 13, Gold, 8, 24, 20);
        c.Solid(Poly(2, 20, 10, 24, 10, 30, 0, 26), Tan).Solid(Poly(46, 20, 38, 24, 38, 30, 48, 26), Wood)
            .Solid(Box(6, 24, 36, 20, 1), Tan, 2).Fill(Box(22, 24, 4, 20), Peach.Toward(Clay, 40))
            .Solid(Box(28, 29, 11, 9), Snow)
            .Fill(Box(32, 30, 3, 1) + Box(34, 31, 1, 2) + Box(33, 33, 1, 1) + Box(33, 35, 1, 1), Red);
    }

    /// <summary>A world of beer, with foam and a handle.</summary>
    private static void LastOrders(Canvas c)
    {
        c.Solid(Oval(31, 13, 16, 22) - Oval(35, 17, 8, 14), Bright);
        c.Stamp(SpaceSheets.Planet(36, new(Orange, Amber, Straw), 15, false), 3, 9)
            .Solid(Oval(4, 8, 13, 11) + Oval(12, 4, 15, 13) + Oval(23, 8, 14, 11) + Oval(8, 11, 28, 9), Snow, 2)
            .Solid(Box(9, 16, 4, 9, 1), Snow)
            .Fill(Box(16, 27, 2, 2) + Box(23, 33, 2, 2) + Box(26, 25, 1, 1) + Box(14, 35, 1, 1) + Box(20, 22, 1, 1),
                White)
            .Fill(Star(41, 7, 5, 1.1, 4), Ice);
    }
}
