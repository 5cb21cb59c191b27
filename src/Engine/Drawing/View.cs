using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// How points of a world are mapped to window pixels. Cameras look along +z without turning, so each depth is a scale.
/// </summary>
internal readonly record struct View(Vector2 Eye, float EyeZ, float Scale, bool Perspective, Vector2 Middle)
{
    /// <summary>The view in which one world unit is one pixel.</summary>
    public static readonly View Flat = new(Eye: default, EyeZ: 0, Scale: 1, Perspective: false, Middle: default);

    /// <summary>Pixels per unit at a depth; 0 behind the eye.</summary>
    public float ScaleAt(float z)
    {
        if (!Perspective) return Scale;
        var distance = z - EyeZ;
        return distance > 0.01f ? Scale / distance : 0;
    }

    public Vector2 ToScreen(Vector3 point) => (new Vector2(point.X, point.Y) - Eye) * ScaleAt(point.Z) + Middle;

    public Vector3 ToWorld(Vector2 screen, float z)
    {
        var scale = ScaleAt(z);
        return scale == 0 ? new Vector3(Eye, z) : new Vector3((screen - Middle) / scale + Eye, z);
    }

    public Matrix3x2 MatrixAt(float z)
    {
        var scale = ScaleAt(z);
        return new Matrix3x2(scale, 0, 0, scale, Middle.X - Eye.X * scale, Middle.Y - Eye.Y * scale);
    }
}
