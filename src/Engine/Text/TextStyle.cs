namespace Quorvane.Engine;

public enum TextOverflow
{
    /// <summary>Goes on beyond its rectangle.</summary>
    Visible,
    /// <summary>What has no room gives way to "...".</summary>
    Ellipsis,
    /// <summary>Lines and letters that have no room are left out.</summary>
    Cut,
}

/// <summary>How a text is set.</summary>
public readonly record struct TextStyle()
{
    public FontFace Face { get; init; }
    public float Size { get; init; } = 10;
    public Alignment Align { get; init; }
    public bool Wraps { get; init; } = true;
    public TextOverflow Overflow { get; init; }

    /// <summary>Reads tags such as &lt;color=red&gt;; off for what players typed.</summary>
    public bool Markup { get; init; } = true;

    /// <summary>Takes the largest size down to this one at which all fits; 0 keeps the size.</summary>
    public float MinSize { get; init; }

    /// <summary>Nothing stands beside it.</summary>
    internal bool IsAlone { get; init; }

    /// <summary>Of the font's own line height.</summary>
    public float LineSpacing { get; init; } = 1;
}
