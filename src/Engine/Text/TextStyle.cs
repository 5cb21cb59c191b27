namespace Quorvane.Engine;

public enum TextOverflow
{
    /// <summary>Goes on beyond its rectangle.</summary>
    Visible,
    /// <summary>Text that has no room gives way to "...".</summary>
    Ellipsis,
    /// <summary>Lines and letters that have no room are left out.</summary>
    Cut,
}

/// <summary>Font, size and other settings of a text.</summary>
public readonly record struct TextStyle()
{
    public FontFace Face { get; init; }
    public float Size { get; init; } = 10;
    public Alignment Align { get; init; }
    public bool Wraps { get; init; } = true;
    public TextOverflow Overflow { get; init; }

    /// <summary>Reads tags such as &lt;color=red&gt;; off for what players typed.</summary>
    public bool Markup { get; init; } = true;

    /// <summary>Uses the largest size down to this one at which everything fits; 0 keeps the size.</summary>
    public float MinSize { get; init; }

    /// <summary>The text has no neighbour in its row.</summary>
    internal bool IsAlone { get; init; }

    /// <summary>The distance from one line to the next, as a share of the line's own height.</summary>
    public float LineSpacing { get; init; } = 1;
}
