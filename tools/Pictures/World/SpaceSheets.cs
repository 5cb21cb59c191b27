using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// Skies that can be tiled, each in a file of its own, star layers to slide over them, and what drifts there.
/// </summary>
public static class SpaceSheets
{
    private const int Size = 512;

    /// <summary>Wider than a large window, so that nobody sees the pattern repeat.</summary>
    private const int SkySize = 1024;

    public static IEnumerable<Sheet> Draw()
    {
        yield return new Sheet("world/sprites/space/sky1", SkySize).Add("Space_Background_1", Sky(3, Navy, Dusk, Plum));
        yield return new Sheet("world/sprites/space/sky2", SkySize).Add("space.teal",
            Sky(11, Navy, Deep.Toward(Navy, 60), Deep));
        yield return new Sheet("world/sprites/space/sky3", SkySize).Add("space.ember",
            Sky(27, Wine.Toward(Pitch, 72), Wine.Toward(Pitch, 50), Rust));
        yield return new Sheet("world/sprites/space/sky4", SkySize).Add("space.moss",
            Sky(41, Navy, Moss.Toward(Pitch, 60), Moss));
        yield return new Sheet("world/sprites/space/sky5", SkySize).Add("space.violet",
            Sky(58, Plum.Toward(Pitch, 70), Plum.Toward(Pitch, 45), Plum));
        yield return new Sheet("world/sprites/space/sky6", SkySize).Add("space.void", Sky(73, Pitch, Navy, Dusk));
        yield return new Sheet("world/sprites/space/stars", Size).Add("space.stars.far", Stars(5, 190, false))
            .Add("space.stars.near", Stars(9, 46, true));
        yield return Bodies();
        yield return Hazards();
        yield return new Sheet("world/sprites/space/orbits", Size).Frames("space.orbit", 40, 720,
            static frame => WithMoon(Planet(26, Bright, 22, false), frame / 40.0));
    }

    /// <summary>A far planet whose moon passes before and behind it.</summary>
    private static Canvas WithMoon(Canvas planet, double round)
    {
        const int width = 60, height = 32;
        double turn = round * Math.Tau;
        int x = (int)Math.Round(width / 2.0 + Math.Cos(turn) * 26) - 3,
            y = (int)Math.Round(height / 2.0 + Math.Sin(turn) * 6 - Math.Cos(turn) * 5) - 3;
        var (canvas, moon) = (new Canvas(width, height), Planet(6, Stone, 44, false));
        bool isBehind = Math.Sin(turn) < 0;
        if (isBehind) canvas.Stamp(moon, x, y);
        canvas.Stamp(planet, (width - planet.Width) / 2, (height - planet.Height) / 2);
        return isBehind ? canvas : canvas.Stamp(moon, x, y);
    }

    /// <summary>
    /// What floats where battles are dangerous: a few specks on a transparent background, to be tiled over a sky.
    /// </summary>
    private static Sheet Hazards()
    {
        Canvas Specks(int seed, Action<Canvas, int, int, bool> draw)
        {
            const int width = 340, height = 210, count = 14;
            var canvas = new Canvas(width, height);
            var dots = new Noise(seed);
            // Steps that keep the places from crowding.
            for (int speck = seed; speck < seed + count; speck++)
                draw(canvas, 6 + (int)((speck * 0.7549 + dots.Dot(speck, 1) * 0.1) % 1 * (width - 14)),
                    6 + (int)(speck * 0.5698 % 1 * (height - 14)), speck % 3 == 0);
            return canvas;
        }

        return new Sheet("world/sprites/space/hazards", 340)
            .Add("hazard.fire", Specks(5, (canvas, x, y, large) =>
                canvas.Fill(Box(x, y, large ? 2 : 1, 2), Orange).Fill(Box(x - 1, y + 2, 1, 1), Rust)))
            .Add("hazard.emp",
                Specks(23, (canvas, x, y, large) => canvas.Fill(Box(x + 2, y, 1, 1) + Box(x + 1, y + 1, 1, 1)
                    + Box(x, y + 2, 3, 1) + Box(x + 1, y + 3, 1, 1) + Box(x, y + 4, 1, 1), large ? Cyan : Blue.Base)))
            .Add("hazard.ice", Specks(41, (canvas, x, y, large) =>
            {
                if (large)
                    canvas.Fill(Box(x - 2, y, 5, 1) + Box(x, y - 2, 1, 5) + Box(x - 1, y - 1, 1, 1)
                            + Box(x + 1, y - 1, 1, 1) + Box(x - 1, y + 1, 1, 1) + Box(x + 1, y + 1, 1, 1),
                        Cyan).Fill(Box(x, y, 1, 1), White);
                else canvas.Fill(Box(x, y, 1, 1), Ice);
            }));
    }

    /// <summary>Four flat tones with clear borders between them, as if cut out of paper.</summary>
    private static Canvas Sky(int seed, Ink low, Ink middle, Ink high)
    {
        var canvas = new Canvas(SkySize, SkySize);
        Noise hills = new(seed), bends = new(seed + 1);
        Ink[] tones = [Pitch, Pitch.Toward(low, 60), low, low.Toward(middle, 60), middle, middle.Toward(high, 35)];
        const int cells = SkySize / 128;
        for (int y = 0; y < SkySize; y++)
            for (int x = 0; x < SkySize; x++)
            {
                double u = x / 2 * 2 / 128.0, v = y / 2 * 2 / 128.0;
                double bend = bends.At(u, v, cells);
                double height = hills.At(u + bend * 0.9, v + bend * 0.5, cells);
                canvas[x, y] = tones[Math.Clamp((int)((height - 0.3) * 13), 0, tones.Length - 1)];
            }
        return canvas.Stamp(Stars(seed + 2, 480, false, SkySize), 0, 0);
    }

    private static Canvas Stars(int seed, int count, bool near, int size = Size)
    {
        var canvas = new Canvas(size, size);
        var dots = new Noise(seed);
        for (int star = 0; star < count; star++)
        {
            int x = 4 + (int)(dots.Dot(star, 1) * (size - 10)), y = 4 + (int)(dots.Dot(star, 2) * (size - 10)),
                kind = (int)(dots.Dot(star, 3) * 10);
            Ink ink = kind switch { 0 => Straw, 1 => Ice, 2 => Lilac, < 6 => Frost, _ => Plate };
            canvas[x, y] = ink;
            if (near || kind == 9)
                canvas.Fill(Box(x - 1, y, 3, 1) + Box(x, y - 1, 1, 3), ink.Toward(Steel, near ? 30 : 60))
                    .Fill(Box(x, y, 1, 1), White);
            if (near && kind < 3)
                canvas.Fill(Box(x - 3, y, 7, 1) + Box(x, y - 3, 1, 7), ink.Fade(110)).Fill(Box(x - 1, y - 1, 3, 3), ink)
                    .Fill(Box(x, y, 1, 1), White);
        }
        return canvas;
    }

    private static Sheet Bodies()
    {
        var sheet = new Sheet("world/sprites/space/bodies", Size);
        foreach (var (name, size, tone, seed) in new[]
                 {
                     ("earth", 96, Blue, 4), ("desert", 80, Fire, 8), ("gas", 128, new Tone(Wine, Rust, Clay), 15),
                     ("ice", 64, Bright, 22), ("jungle", 88, Life, 31), ("violet", 72, Magic, 36),
                     ("moon", 36, Stone, 44), ("lava", 56, Blood, 52)
                 })
            sheet.Add($"planet.{name}", Planet(size, tone, seed, name == "gas"))
                .Add($"planet.{name}.small", Planet(Math.Max(14, size / 5), tone, seed, name == "gas"))
                .Add($"planet.{name}.orbit", Planet(Math.Max(24, size * 3 / 8), tone, seed, name == "gas"));
        for (int rock = 0; rock < 4; rock++)
        {
            int size = 18 + rock * 9;
            var dots = new Noise(rock + 60);
            var corners = Enumerable.Range(0, 9).SelectMany(i =>
            {
                double angle = i / 9.0 * Math.Tau, away = (size / 2.0 - 1) * (0.72 + dots.Dot(i, 0) * 0.28);
                return new[] { size / 2.0 + Math.Cos(angle) * away, size / 2.0 + Math.Sin(angle) * away };
            }).ToArray();
            sheet.Add($"asteroid.{rock + 1}", new Canvas(size, size).Solid(Poly(corners), Stone, 1 + size / 12)
                .Fill(Round(size * 0.4, size * 0.45, size * 0.1) + Round(size * 0.62, size * 0.6, size * 0.08), Coal)
                .Outline(Pitch));
        }
        return sheet;
    }

    /// <summary>Two kinds of ground, and night from the lower right in two steps.</summary>
    public static Canvas Planet(int size, Tone tone, int seed, bool banded)
    {
        var ground = new Noise(seed);
        double radius = (size / 2.0 - 1) * (banded ? 0.66 : 1);
        var canvas = new Canvas(size, size).Dots((x, y) =>
        {
            double dx = (x + 0.5 - size / 2.0) / radius, dy = (y + 0.5 - size / 2.0) / radius;
            if (dx * dx + dy * dy > 1) return Ink.Clear;
            double bulge = 1 / (0.55 + Math.Sqrt(1 - dx * dx - dy * dy) * 0.45);
            double height = banded
                ? 0.53 + Math.Sin(dy * bulge * 9 + ground.At(dx * 1.5 + 6, dy * 4 + 6, 64) * 5) * 0.2
                : ground.At(dx * bulge * 1.7 + 6, dy * bulge * 1.7 + 6, 64);
            Ink ink = height > 0.6 ? tone.Light.Toward(tone.Base, 40)
                : height > 0.47 ? tone.Base
                : tone.Base.Toward(tone.Dark, 55);
            double light = Math.Sqrt(1 - dx * dx - dy * dy) * 0.6 - (dx + dy) * 0.57;
            return light < -0.12 ? ink.Toward(Pitch, 72)
                : light < 0.22 ? ink.Toward(Pitch, 40)
                : light > 0.93 ? ink.Toward(White, 25)
                : ink;
        });
        return banded ? Ringed(canvas.Outline(Pitch)) : canvas.Outline(Pitch);
    }

    /// <summary>A tilted ring of dust: its upper half passes behind.</summary>
    private static Canvas Ringed(Canvas planet)
    {
        double middle = planet.Width / 2.0;
        for (int y = 0; y < planet.Height; y++)
            for (int x = 0; x < planet.Width; x++)
            {
                double across = (x + 0.5 - middle) / (middle - 1),
                    along = (y + 0.5 - middle + (x + 0.5 - middle) * 0.3) / (middle * 0.24),
                    away = Math.Sqrt(across * across + along * along);
                if (away is < 0.74 or > 1 || along < 0 && planet[x, y].A > 0) continue;
                planet[x, y] = away < 0.8 ? Clay : away < 0.84 ? Umber : away < 0.94 ? Peach : Skin;
            }
        return planet;
    }
}
