using System.Globalization;

namespace Quorvane.Pictures;

/// <summary>One colour of a pixel; alpha isn't premultiplied.</summary>
public readonly record struct Ink(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Ink Clear = default;

    public static Ink Parse(string hex)
    {
        uint value = uint.Parse(hex.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new((byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    public Ink Fade(int alpha) => this with { A = (byte)alpha };

    /// <summary>This many percent of the way to another colour, for surfaces between two palette tones.</summary>
    public Ink Toward(Ink other, int percent)
    {
        byte Mix(byte from, byte to) => (byte)(from + (to - from) * percent / 100);
        return new(Mix(R, other.R), Mix(G, other.G), Mix(B, other.B), Mix(A, other.A));
    }

    public Ink Over(Ink below)
    {
        if (A == 255 || below.A == 0) return this;
        if (A == 0) return below;
        int rest = below.A * (255 - A) / 255;
        int own = A, alpha = own + rest;
        byte Mix(byte top, byte bottom) => (byte)((top * own + bottom * rest) / alpha);
        return new(Mix(R, below.R), Mix(G, below.G), Mix(B, below.B), (byte)alpha);
    }
}

/// <summary>The tones of one surface under the light from the top left.</summary>
public sealed record Tone(Ink Dark, Ink Base, Ink Light)
{
    public Tone Flat => new(Base, Base, Base);
}
