using System.Runtime.InteropServices;

namespace Quorvane.Engine;

/// <summary>A colour as the device takes it: one byte each.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Color32(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color32 White = new(255, 255, 255);
}
