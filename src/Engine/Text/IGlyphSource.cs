namespace Quorvane.Engine;

/// <summary>Something that can draw letters: a font file, or the few built into the window library.</summary>
public interface IGlyphSource
{
    string Name { get; }
    bool Has(int rune);

    /// <summary>Pixels from the baseline up to the top of a line, and down to its bottom, at a size.</summary>
    (float Up, float Down) Height(float pixelSize);

    float Advance(int rune, float pixelSize);

    /// <summary>How a letter covers its pixels; null for one without ink.</summary>
    GlyphPicture? Draw(int rune, float pixelSize);
}

/// <summary>Left and top are pixels from the pen on the baseline, y downwards.</summary>
public sealed record GlyphPicture(int Left, int Top, int Width, int Height, byte[] Cover);
