using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>The few movements from which every effect is made. "Part" runs from 0 to 1 over the frames.</summary>
public static class EffectPainter
{
    /// <summary>Lightning that leaps outwards again in each frame.</summary>
    public static Canvas Arcs(int size, double part, Tone tone)
    {
        var canvas = Wave(size, part, tone);
        double middle = size / 2.0, reach = middle * Math.Min(0.95, 0.4 + part);
        for (int arc = 0; arc < 6 && part < 0.9; arc++)
        {
            double Kink(int at) => (Billows.Dot(arc * 9 + at, (int)(part * 40)) - 0.5) * 0.9 + arc * Math.Tau / 6;
            double X(double away, int at) => middle + Math.Cos(Kink(at)) * reach * away;
            double Y(double away, int at) => middle + Math.Sin(Kink(at)) * reach * away;
            canvas.Fill(
                Line(1.3, X(0.15, 0), Y(0.15, 0), X(0.45, 1), Y(0.45, 1), X(0.7, 2), Y(0.7, 2), X(1, 3), Y(1, 3)),
                arc % 2 == 0 ? White : tone.Light);
        }
        return canvas;
    }

    private static readonly Noise Billows = new(31);

    /// <summary>A ball of fire that billows up, cools from tone to tone into smoke, and tears apart.</summary>
    public static Canvas Burst(int size, double part, Tone tone)
    {
        double middle = size / 2.0, reach = middle * Math.Min(1, 0.5 + part * 1.1);
        var canvas = new Canvas(size, size).Dots((x, y) =>
        {
            double dx = (x + 0.5 - middle) / reach, dy = (y + 0.5 - middle) / reach, away = dx * dx + dy * dy;
            double billow = Billows.At(dx * 2.4 + 8, dy * 2.4 + 8 + part, 16) - 0.5,
                thick = 1 - away + billow * 1.3 - part * part * 1.1;
            double heat = thick * 0.75 + billow + 0.72 - part * 1.25;
            return away > 1 || thick < 0.2 ? Ink.Clear
                : heat > 0.95 ? White
                : heat > 0.7 ? tone.Light
                : heat > 0.42 ? tone.Base
                : heat > 0.2 ? tone.Dark
                : heat > 0 ? Coal
                : Ash.Fade(210);
        });
        for (int spark = 0; spark < 8; spark++)
        {
            double angle = spark * 0.8 + 0.2, away = middle * Math.Min(0.97, 0.35 + part * (0.6 + spark % 3 * 0.15));
            canvas.Fill(Box((int)(middle + Math.Cos(angle) * away), (int)(middle + Math.Sin(angle) * away),
                1 + spark % 2, 1 + spark % 2), part < 0.6 ? tone.Light : tone.Base);
        }
        return canvas;
    }

    /// <summary>Rings that run outwards and fade.</summary>
    public static Canvas Wave(int size, double part, Tone tone)
    {
        var canvas = new Canvas(size, size);
        foreach (double delay in new[] { 0, 0.35 })
            if (part - delay is > 0 and var own)
            {
                int across = (int)(size * Math.Min(1, 0.2 + own)) / 2 * 2, left = (size - across) / 2;
                canvas.Fill(Ring(left, left, across, own < 0.5 ? 3 : 2),
                    (own < 0.5 ? tone.Light : tone.Base).Fade((int)(255 * (1.1 - own))));
            }
        return canvas;
    }

    /// <summary>A fire that licks upwards; the frames join into a loop.</summary>
    public static Canvas Flame(int width, int height, double part, Tone tone)
    {
        const int period = 3;
        return new Canvas(width, height).Dots((x, y) =>
        {
            double side = (x + 0.5) / width * 2 - 1, up = 1 - (y + 0.5) / height;
            double lick = Billows.At(x / 6.0 + 40, y / 9.0 + part * period, period) - 0.5,
                heat = 1.2 - up * 1.12 - side * side * (0.75 + up * 1.1) + lick * 1.25;
            return heat > 1.2 ? Straw
                : heat > 0.85 ? tone.Light
                : heat > 0.55 ? tone.Base
                : heat > 0.22 ? tone.Dark
                : Ink.Clear;
        });
    }

    /// <summary>Thin gas that drifts through a room; the frames join into a loop.</summary>
    public static Canvas Cloud(int size, double part, Tone tone)
    {
        double swayX = Math.Cos(part * Math.Tau) * 0.4 + 8, swayY = Math.Sin(part * Math.Tau) * 0.4 + 8;
        return new Canvas(size, size).Dots((x, y) =>
        {
            double dx = (x + 0.5) / size * 2 - 1, dy = (y + 0.5) / size * 2 - 1;
            double drift = Billows.At(x * 3.4 / size + swayX, y * 3.4 / size + swayY, 64) - 0.5,
                thick = 0.78 - dx * dx * dx * dx - dy * dy * 0.9 + drift * 2.2;
            return thick > 1.15 ? tone.Light.Fade(200)
                : thick > 0.75 ? tone.Base.Fade(170)
                : thick > 0.5 ? tone.Dark.Fade(170)
                : thick > 0.25 ? tone.Dark.Fade(100)
                : Ink.Clear;
        });
    }

    /// <summary>Sparks that climb around somebody, optionally with an arrow or a cross between them.</summary>
    public static Canvas Rise(int width, int height, double part, Tone tone, string? glyph = null)
    {
        var canvas = new Canvas(width, height);
        for (int spark = 0; spark < 9; spark++)
        {
            double own = (part + spark * 0.37) % 1;
            int x = 1 + spark * 7 % (width - 3), y = (int)((1 - own) * (height - 5));
            canvas.Fill(Box(x, y, 2, own < 0.5 ? 5 : 3), own < 0.35 ? tone.Light : own < 0.7 ? tone.Base : tone.Dark);
        }
        return glyph is null
            ? canvas
            : canvas.Stamp(Glyph.Draw(glyph, 12), (width - 12) / 2, (int)((1 - part) * (height - 12)));
    }

    /// <summary>A pillar of light that narrows to a thread, or opens from one.</summary>
    public static Canvas Column(int width, int height, double part, Tone tone)
    {
        double half = width / 2.0 * (1 - part) + 0.6, middle = width / 2.0;
        return new Canvas(width, height).Fill(Box(middle - half, 0, half * 2, height), tone.Base.Fade(120))
            .Fill(Box(middle - half * 0.6, 0, half * 1.2, height), tone.Light.Fade(200))
            .Fill(Box(middle - half * 0.25, 0, half * 0.5, height), White)
            .Fill(Oval(middle - half, height - 5, half * 2, 5), tone.Light);
    }

    /// <summary>A bolt of light that runs through a barrel's mouth.</summary>
    public static Canvas Shot(int width, int height, double part, Tone tone)
    {
        double middle = height / 2.0, thick = height * (0.5 - Math.Abs(part - 0.35) * 0.6);
        if (thick < 0.7) thick = 0.7;
        return new Canvas(width, height).Fill(Box(0, middle - thick, width, thick * 2, 2), tone.Base)
            .Fill(Box(0, middle - thick * 0.5, width * 0.9, thick), tone.Light)
            .Fill(Star(3, middle, height * 0.5 * (1 - part), 1, 4), White);
    }

    /// <summary>
    /// A ray that the game stretches from ship to ship: alike from end to end, it swells at once and dies away.
    /// </summary>
    public static Canvas Beam(double part, Tone tone, int thick, bool isDouble = false)
    {
        const int width = 30, height = 15;
        double half = thick / 2.0 * (part < 0.25 ? 0.6 + part * 1.6 : 1.2 - part), middle = height / 2.0;
        var canvas = new Canvas(width, height)
            .Fill(Box(0, middle - half - 2, width, half * 2 + 4), tone.Base.Fade((int)(110 * (1 - part))))
            .Fill(Box(0, middle - half, width, half * 2), tone.Base)
            .Fill(Box(0, middle - half * 0.55, width, half * 1.1), tone.Light);
        if (isDouble)
            canvas.Fill(Box(0, 1 + part * 3, width, 1) + Box(0, height - 2 - part * 3, width, 1),
                tone.Light.Fade((int)(255 * (1 - part))));
        return canvas.Fill(Box(0, (int)middle, width, 1), White.Fade((int)(255 * (1 - part * 0.6))));
    }

    /// <summary>Light that sweeps over a button.</summary>
    public static Canvas Shine(int width, int height, double part)
    {
        double x = part * (width + height * 2) - height;
        return new Canvas(width, height).Fill(Poly(x, height, x + height * 0.6, 0, x + height * 0.6 + 7, 0, x + 7,
            height) & Box(1, 1, width - 2, height - 2, 1), White.Fade(120));
    }

    public static Shape Round(double x, double y, double radius) =>
        Oval(x - radius, y - radius, radius * 2, radius * 2);
}
