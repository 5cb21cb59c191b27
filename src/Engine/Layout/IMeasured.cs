using System.Numerics;

namespace Quorvane.Engine;

/// <summary>Content that has a size of its own.</summary>
public interface IMeasured
{
    /// <summary>The wanted size; the height may depend on the width it gets.</summary>
    Vector2 NaturalSize(float width);

    /// <summary>Looks right at any size, so a row may make it as tall, and a column as wide, as itself.</summary>
    bool Stretches => false;

    /// <summary>How narrow it may get, like a text that wraps.</summary>
    float SmallestWidth => NaturalSize(float.PositiveInfinity).X;

    /// <summary>How short it may get at a given width, like a text whose letters may shrink.</summary>
    float SmallestHeight(float width) => NaturalSize(width).Y;
}
