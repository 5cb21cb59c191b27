/*
 * Holds colours as floats, so that tints and blends can go beyond 0 to 1 unharmed, and converts
 * them from bytes, hue and text. The arithmetic here clamps nothing; only To32 brings each channel
 * into range, and ToHex goes through it, so what it writes is rounded to bytes. TryParse takes
 * names from a table and hex digits by their count.
 */
using System.Globalization;

namespace Quorvane.Engine;

/// <summary>A colour of four numbers from 0 to 1; values beyond that are clamped when they are drawn.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>
    /// Must stay below White, Black and Clear: static fields are set in textual order, and the
    /// table would otherwise copy them while still all zero. Lookups ignore case.
    /// </summary>
    private static readonly Dictionary<string, Color> Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = White, ["black"] = Black, ["clear"] = Clear, ["red"] = Of(255, 0, 0), ["lime"] = Of(0, 255, 0),
        ["green"] = Of(0, 128, 0), ["blue"] = Of(0, 0, 255), ["yellow"] = Of(255, 235, 4), ["orange"] = Of(255, 165, 0),
        ["grey"] = Of(128, 128, 128), ["gray"] = Of(128, 128, 128), ["silver"] = Of(192, 192, 192),
        ["aqua"] = Of(0, 255, 255), ["cyan"] = Of(0, 255, 255), ["magenta"] = Of(255, 0, 255),
        ["fuchsia"] = Of(255, 0, 255), ["purple"] = Of(128, 0, 128), ["brown"] = Of(165, 42, 42),
        ["teal"] = Of(0, 128, 128), ["navy"] = Of(0, 0, 128), ["maroon"] = Of(128, 0, 0), ["olive"] = Of(128, 128, 0),
        ["lightblue"] = Of(173, 216, 230), ["darkblue"] = Of(0, 0, 160), ["lightred"] = Markup.Red,
    };

    public static Color Of(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Makes a colour from hue, saturation and value, each from 0 to 1.</summary>
    public static Color FromHsv(float hue, float saturation, float value)
    {
        // Each channel is the same trapezoid over the hue circle, shifted by a third. Subtracting
        // the floor wraps the hue, so 1.25 acts like 0.25. For hue 0, red gets |0 * 6 - 3| - 1 =
        // 2, clamped to 1, while green and blue get 0.
        float Channel(float shift) => value * (1 - saturation
            + saturation * Math.Clamp(Math.Abs((hue + shift - MathF.Floor(hue + shift)) * 6 - 3) - 1, 0, 1));
        return new(Channel(1), Channel(2 / 3f), Channel(1 / 3f));
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// A t outside 0 to 1 extrapolates past a or b.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public Color32 To32() => new(Byte(R), Byte(G), Byte(B), Byte(A));

    /// <summary>Reads a colour name, #RGB, #RRGGBB or #RRGGBBAA.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        text = text.Trim();
        if (text.Length == 0 || text[0] != '#')
            return Names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out color);

        color = default;
        var digits = text[1..];
        // Fails on a lone "#", on signs or inner spaces, and on a value too big for 32 bits; the
        // colour then stays the default, transparent black.
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        switch (digits.Length)
        {
            case 3:
                // Times 17 doubles a hex digit: 8 becomes 136, which is 0x88, and 15 becomes 255.
                color = Of((int)(value >> 8 & 15) * 17, (int)(value >> 4 & 15) * 17, (int)(value & 15) * 17);
                return true;
            case 6:
                color = Of((int)(value >> 16 & 255), (int)(value >> 8 & 255), (int)(value & 255));
                return true;
            case 8:
                color = Of((int)(value >> 24), (int)(value >> 16 & 255), (int)(value >> 8 & 255), (int)(value & 255));
                return true;
            default:
                return false;
        }
    }

    /// <summary>Writes the colour as <see cref="TryParse"/> and texts read it, without the "#".</summary>
    public string ToHex()
    {
        var bytes = To32();
        return $"{bytes.R:x2}{bytes.G:x2}{bytes.B:x2}{bytes.A:x2}";
    }

    private static byte Byte(float value)
    {
        // Adding a half rounds to the nearest byte: 0.5 gives 128. NaN fails both comparisons and
        // becomes 0.
        if (value >= 1) return 255;
        return value > 0 ? (byte)(value * 255 + 0.5f) : (byte)0;
    }
}
