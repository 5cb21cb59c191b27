using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shades a graphic from one colour to another.</summary>
public sealed class UIGradientBasic : MeshEffect
{
    /// <summary>At the far end.</summary>
    public Color m_color1 = Color.White;

    /// <summary>At the near end.</summary>
    public Color m_color2 = Color.White;

    /// <summary>0 shades upwards, 90 to the right.</summary>
    public float m_angle;

    /// <summary>If off, the angle holds for what is seen, however long the rectangle.</summary>
    public bool m_ignoreRatio = true;

    public void SetColor(Color color1, Color color2)
    {
        m_color1 = color1;
        m_color2 = color2;
        Redraw();
    }

    /// <summary>The far end takes the shade of a rarity, behind the item or crew member that has it.</summary>
    public void Show(Rarity rarity) =>
        SetColor(ColorHelper.gradientColors.TryGetValue(rarity, out var shade) ? shade.ToColor() : Color.Clear,
            m_color2);

    public override void ModifyMesh(Span<Vertex> vertices, Rect place)
    {
        if (!Enabled || vertices.Length == 0) return;
        var direction = UIGradientUtilsBase.RotationDir(m_angle);
        if (!m_ignoreRatio) direction = UIGradientUtilsBase.CompensateAspectRatio(place, direction);
        var toGradient = UIGradientUtilsBase.LocalPositionMatrix(place, direction);
        foreach (ref var vertex in vertices)
        {
            var share = Math.Clamp((toGradient * new Vector2(vertex.X, vertex.Y)).Y, 0, 1);
            var own = vertex.Color;
            vertex.Color = (Color.Of(own.R, own.G, own.B, own.A) * Color.Lerp(m_color2, m_color1, share)).To32();
        }
    }
}

public static class UIGradientUtilsBase
{
    /// <summary>Turns, stretches and moves a point.</summary>
    public readonly record struct Matrix2x3(float m00, float m01, float m02, float m10, float m11, float m12)
    {
        public static Vector2 operator *(Matrix2x3 m, Vector2 v) =>
            new(m.m00 * v.X - m.m01 * v.Y + m.m02, m.m10 * v.X + m.m11 * v.Y + m.m12);
    }

    /// <summary>The corners of a rectangle of size 1: upper left, then clockwise.</summary>
    public static IReadOnlyList<Vector2> VerticePositions { get; } = [new(0, 1), new(1, 1), new(1, 0), new(0, 0)];

    public static float InverseLerp(float a, float b, float v) => a == b ? 0 : (v - a) / (b - a);

    public static float Bilerp(float a1, float a2, float b1, float b2, Vector2 t) =>
        float.Lerp(float.Lerp(a1, a2, t.X), float.Lerp(b1, b2, t.X), t.Y);

    /// <summary>Puts a corner between two others.</summary>
    public static void Lerp(in Vertex a, in Vertex b, float t, ref Vertex c)
    {
        c.X = float.Lerp(a.X, b.X, t);
        c.Y = float.Lerp(a.Y, b.Y, t);
        c.U = float.Lerp(a.U, b.U, t);
        c.V = float.Lerp(a.V, b.V, t);
        c.Color = new Color32(Channel(a.Color.R, b.Color.R), Channel(a.Color.G, b.Color.G),
            Channel(a.Color.B, b.Color.B), Channel(a.Color.A, b.Color.A));

        byte Channel(byte from, byte to) => (byte)Math.Clamp(from + (to - from) * t, 0, 255);
    }

    public static Vector2 RotationDir(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
        return new Vector2(cos, sin);
    }

    public static Vector2 CompensateAspectRatio(Rect rect, Vector2 dir)
    {
        var skewed = dir with { X = dir.X * rect.Height / rect.Width };
        var length = skewed.Length();
        return length > 0.00001f ? skewed / length : Vector2.Zero;
    }

    /// <summary>Converts places in a rectangle to the gradient's own: y runs from 0 to 1 along its direction.</summary>
    public static Matrix2x3 LocalPositionMatrix(Rect rect, Vector2 dir)
    {
        var (x, y) = (rect.X / rect.Width + 0.5f, rect.Y / rect.Height + 0.5f);
        return new Matrix2x3(
            dir.X / rect.Width, dir.Y / rect.Height, -(x * dir.X - y * dir.Y - 0.5f),
            dir.Y / rect.Width, dir.X / rect.Height, -(x * dir.Y + y * dir.X - 0.5f));
    }
}
