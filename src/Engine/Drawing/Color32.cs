using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quorvane.Engine;

/// <summary>A colour as the device takes it: one byte per channel.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Color32(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color32 White = new(255, 255, 255);

    public static Color32 operator *(Color32 a, Color32 b) =>
        new(Times(a.R, b.R), Times(a.G, b.G), Times(a.B, b.B), Times(a.A, b.A));

    /// <summary>Compares both as one number: this runs for each corner that is drawn.</summary>
    public bool Equals(Color32 other) => Number == other.Number;

    public override int GetHashCode() => (int)Number;

    private uint Number => Unsafe.BitCast<Color32, uint>(this);

    private static byte Times(int a, int b) => (byte)((a * b + 127) / 255);
}
