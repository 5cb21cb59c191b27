using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// A rectangle of a shared texture, counted in its pixels from the top left. Its size comes from here, never from the
/// loaded picture, so that layout, battles and picking need neither window nor file.
/// </summary>
public sealed class Sprite
{
    /// <summary>Null draws nothing, for example while the picture is still on its way.</summary>
    public Texture? Texture { get; init; }
    public string Name { get; init; } = "";
    public int X { get; init; }
    public int Y { get; init; }
    public int Width { get; init; }
    public int Height { get; init; }
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
    public Edges Border { get; init; }
}

/// <summary>Distances from the four sides.</summary>
public readonly record struct Edges(float Left, float Bottom, float Right, float Top)
{
    public Edges(float all) : this(all, all, all, all) { }
    public float Horizontal => Left + Right;
    public float Vertical => Bottom + Top;
}
