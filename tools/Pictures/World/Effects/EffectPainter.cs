using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>The few movements from which every effect is made. "Part" runs from 0 to 1 over the frames.</summary>
public static class EffectPainter
{
    /// <summary>A ball of fire that opens into a ring and leaves smoke.</summary>
    public static Canvas Burst(int size, double part, Tone tone)
    {
        var canvas = new Canvas(size, size);
        double middle = size / 2.0, reach = middle * Math.Min(1, 0.35 + part * 0.9), hole = part < 0.45 ? 0 : reach * (part - 0.45) * 1.7;
        if (part > 0.3)
            for (int puff = 0; puff < 7; puff++)
            {
                double angle = puff * Math.Tau / 7 + 0.4, away = reach * 0.72, radius = size * 0.13 * (1.25 - part);
                canvas.Solid(Round(middle + Math.Cos(angle) * away, middle + Math.Sin(angle) * away, radius), Stone);
            }
        if (part < 0.85)
        {
            var fire = Star(middle, middle, reach, reach * 0.72, 9, part * 0.2);
            canvas.Fill(fire - Round(middle, middle, hole), tone.Dark).Fill(Star(middle, middle, reach * 0.8, reach * 0.56, 9, part * 0.2) - Round(middle, middle, hole), tone.Base)
                .Fill(Star(middle, middle, reach * 0.55, reach * 0.4, 8) - Round(middle, middle, hole), tone.Light);
            if (part < 0.4) canvas.Fill(Round(middle, middle, reach * 0.34), White);
        }
        for (int spark = 0; spark < 6; spark++)
        {
            double angle = spark * 1.05 + 0.2, away = middle * (0.3 + part * 0.66);
            canvas.Fill(Box((int)(middle + Math.Cos(angle) * away), (int)(middle + Math.Sin(angle) * away), 1 + spark % 2, 1 + spark % 2), tone.Light);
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
                canvas.Fill(Ring(left, left, across, own < 0.5 ? 3 : 2), (own < 0.5 ? tone.Light : tone.Base).Fade((int)(255 * (1.1 - own))));
            }
        return canvas;
    }

    /// <summary>A flame that licks upwards; the frames join into a loop.</summary>
    public static Canvas Flame(int width, int height, double part, Tone tone)
    {
        var canvas = new Canvas(width, height);
        double Sway(double phase) => Math.Sin((part + phase) * Math.Tau);
        void Tongue(double x, double half, double tip, double phase, Ink ink)
        {
            double lean = Sway(phase) * half * 0.5, top = height * tip + Sway(phase + 0.3) * height * 0.08;
            canvas.Fill(Poly(x - half, height, x - half * 1.1, height * 0.72, x - half * 0.4 + lean * 0.6, height * 0.45, x + lean, top,
                x + half * 0.6 + lean * 0.4, height * 0.5, x + half * 1.1, height * 0.74, x + half, height), ink);
        }
        double middle = width / 2.0;
        Tongue(middle - width * 0.2, width * 0.22, 0.3, 0.5, tone.Dark);
        Tongue(middle + width * 0.2, width * 0.22, 0.35, 0.2, tone.Dark);
        Tongue(middle, width * 0.3, 0.06, 0, tone.Dark);
        Tongue(middle, width * 0.22, 0.32, 0.1, tone.Base);
        Tongue(middle, width * 0.13, 0.58, 0.2, tone.Light);
        return canvas.Fill(Box((int)(middle + Sway(0.6) * width * 0.3), (int)(height * (0.9 - part) * 0.5), 1, 1), tone.Light);
    }

    /// <summary>Drifting puffs.</summary>
    public static Canvas Cloud(int size, double part, Tone tone)
    {
        var canvas = new Canvas(size, size);
        for (int puff = 0; puff < 8; puff++)
        {
            double angle = puff * Math.Tau / 8 + part * Math.Tau / 8, away = size * (0.2 + 0.07 * Math.Sin(part * Math.Tau + puff));
            double radius = size * (0.13 + puff % 3 * 0.03);
            canvas.Solid(Round(size / 2.0 + Math.Cos(angle) * away, size / 2.0 + Math.Sin(angle) * away, radius), tone, 2);
        }
        return canvas.Recolour(ink => ink.Fade(205));
    }

    /// <summary>Sparks that climb around somebody, with an arrow or a cross between them if wished.</summary>
    public static Canvas Rise(int width, int height, double part, Tone tone, string? glyph = null)
    {
        var canvas = new Canvas(width, height);
        for (int spark = 0; spark < 9; spark++)
        {
            double own = (part + spark * 0.37) % 1;
            int x = 1 + spark * 7 % (width - 3), y = (int)((1 - own) * (height - 5));
            canvas.Fill(Box(x, y, 2, own < 0.5 ? 5 : 3), own < 0.35 ? tone.Light : own < 0.7 ? tone.Base : tone.Dark);
        }
        return glyph is null ? canvas : canvas.Stamp(Glyph.Draw(glyph, 12), (width - 12) / 2, (int)((1 - part) * (height - 12)));
    }

    /// <summary>A pillar of light that narrows to a thread, or opens from one.</summary>
    public static Canvas Column(int width, int height, double part, Tone tone)
    {
        double half = width / 2.0 * (1 - part) + 0.6, middle = width / 2.0;
        return new Canvas(width, height).Fill(Box(middle - half, 0, half * 2, height), tone.Base.Fade(120)).Fill(Box(middle - half * 0.6, 0, half * 1.2, height), tone.Light.Fade(200))
            .Fill(Box(middle - half * 0.25, 0, half * 0.5, height), White).Fill(Oval(middle - half, height - 5, half * 2, 5), tone.Light);
    }

    /// <summary>A bolt of light that runs through a barrel's mouth.</summary>
    public static Canvas Shot(int width, int height, double part, Tone tone)
    {
        double middle = height / 2.0, thick = height * (0.5 - Math.Abs(part - 0.35) * 0.6);
        if (thick < 0.7) thick = 0.7;
        return new Canvas(width, height).Fill(Box(0, middle - thick, width, thick * 2, 2), tone.Base).Fill(Box(0, middle - thick * 0.5, width * 0.9, thick), tone.Light)
            .Fill(Star(3, middle, height * 0.5 * (1 - part), 1, 4), White);
    }

    /// <summary>A ray that the game stretches from ship to ship: alike from end to end, it swells at once and dies away.</summary>
    public static Canvas Beam(double part, Tone tone, int thick, bool isDouble = false)
    {
        const int width = 30, height = 15;
        double half = thick / 2.0 * (part < 0.25 ? 0.6 + part * 1.6 : 1.2 - part), middle = height / 2.0;
        var canvas = new Canvas(width, height).Fill(Box(0, middle - half - 2, width, half * 2 + 4), tone.Base.Fade((int)(110 * (1 - part)))).Fill(Box(0, middle - half, width, half * 2), tone.Base)
            .Fill(Box(0, middle - half * 0.55, width, half * 1.1), tone.Light);
        if (isDouble) canvas.Fill(Box(0, 1 + part * 3, width, 1) + Box(0, height - 2 - part * 3, width, 1), tone.Light.Fade((int)(255 * (1 - part))));
        return canvas.Fill(Box(0, (int)middle, width, 1), White.Fade((int)(255 * (1 - part * 0.6))));
    }

    /// <summary>Light that sweeps over a button.</summary>
    public static Canvas Shine(int width, int height, double part)
    {
        double x = part * (width + height * 2) - height;
        return new Canvas(width, height).Fill(Poly(x, height, x + height * 0.6, 0, x + height * 0.6 + 7, 0, x + 7, height) & Box(1, 1, width - 2, height - 2, 1), White.Fade(120));
    }

    public static Shape Round(double x, double y, double radius) => Oval(x - radius, y - radius, radius * 2, radius * 2);
}
