using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quorvane.Engine;

/// <summary>Turns, scales and moves in the plane; depth is scaled and moved separately.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Transform2D
{
    // Two groups of four numbers each, so that following an upright parent takes two vector operations.
    public float M11, M22, ScaleZ;
    private float one;
    public float X, Y, Z;
    private float zero;
    public float M12, M21;

    public static readonly Transform2D Identity = new() { M11 = 1, M22 = 1, ScaleZ = 1, one = 1 };

    /// <summary>
    /// Follows an upright parent without a turn of its own. The fourth number of a place is 0, of a scale 1.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static void Follow(in Transform2D parent, Vector4 place, Vector4 scale, ref Transform2D result)
    {
        var up = Unsafe.As<float, Vector4>(ref Unsafe.AsRef(in parent.M11));
        Unsafe.As<float, Vector4>(ref result.M11) = up * scale;
        Unsafe.As<float, Vector4>(ref result.X) = Unsafe.As<float, Vector4>(ref Unsafe.AsRef(in parent.X)) + up * place;
        result.M12 = 0;
        result.M21 = 0;
    }

    public readonly Vector2 Apply(Vector2 p) => new(p.X * M11 + p.Y * M21 + X, p.X * M12 + p.Y * M22 + Y);

    public readonly Vector3 Apply(Vector3 p) =>
        new(p.X * M11 + p.Y * M21 + X, p.X * M12 + p.Y * M22 + Y, p.Z * ScaleZ + Z);

    /// <summary>False for a flat transform (scale 0), through which no point can be mapped back.</summary>
    public readonly bool TryInvert(Vector2 p, out Vector2 local)
    {
        var determinant = M11 * M22 - M12 * M21;
        if (determinant == 0 || !float.IsFinite(determinant))
        {
            local = default;
            return false;
        }
        var dx = p.X - X;
        var dy = p.Y - Y;
        local = new Vector2((dx * M22 - dy * M21) / determinant, (dy * M11 - dx * M12) / determinant);
        return true;
    }

    /// <summary>This transform seen through its parent's.</summary>
    public static void Combine(in Transform2D parent, float x, float y, float z, float degrees, Vector3 scale,
        out Transform2D result)
    {
        result.X = x * parent.M11 + y * parent.M21 + parent.X;
        result.Y = x * parent.M12 + y * parent.M22 + parent.Y;
        result.Z = z * parent.ScaleZ + parent.Z;
        result.ScaleZ = scale.Z * parent.ScaleZ;
        result.one = 1;
        result.zero = 0;
        if (degrees == 0)
        {
            result.M11 = parent.M11 * scale.X;
            result.M12 = parent.M12 * scale.X;
            result.M21 = parent.M21 * scale.Y;
            result.M22 = parent.M22 * scale.Y;
            return;
        }
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180));
        float a = cos * scale.X, b = sin * scale.X, c = -sin * scale.Y, d = cos * scale.Y;
        result.M11 = a * parent.M11 + b * parent.M21;
        result.M12 = a * parent.M12 + b * parent.M22;
        result.M21 = c * parent.M11 + d * parent.M21;
        result.M22 = c * parent.M12 + d * parent.M22;
    }
}
