namespace Quorvane.Engine;

/// <summary>
/// Something that can draw letters. Its measures are in units of its own; a scale is pixels for one of them.
/// </summary>
internal interface IGlyphSource
{
    bool Has(int rune);

    /// <summary>
    /// Height from the top of a capital to the foot of a "g": what a text's size means in every font.
    /// </summary>
    float LetterHeight { get; }

    /// <summary>Heights from the baseline to the top and to the bottom of a line.</summary>
    (float Ascent, float Descent) Line { get; }

    /// <summary>The sharpest scale that makes letters about this many pixels tall.</summary>
    float ScaleFor(float pixels);

    /// <summary>
    /// The scale for single letters within another font's text: there an even height counts for more.
    /// </summary>
    float FallbackScaleFor(float pixels) => ScaleFor(pixels);

    float Advance(int rune);

    /// <summary>How a letter covers its pixels; null for one without ink, or too large for a page.</summary>
    GlyphPicture? Draw(int rune, float scale);
}

/// <summary>Left and top are pixels from the pen on the baseline, y downwards.</summary>
internal sealed record GlyphPicture(int Left, int Top, int Width, int Height, byte[] Cover);

internal static class PixelScale
{
    /// <summary>
    /// The pixels per side of the squares that pixel letters are made of: a whole number. The letters get at most a
    /// tenth taller than wanted, otherwise smaller; but a square never has less than one pixel.
    /// </summary>
    public static int Fit(float squaresTall, float pixels) => Math.Max(1, (int)(pixels * 1.1f / squaresTall));

    /// <summary>The scale for letters beside another font's: half steps where whole ones are much too small.</summary>
    public static float FitFallback(float squaresTall, float pixels)
    {
        var whole = Fit(squaresTall, pixels);
        return whole * squaresTall > pixels * 0.8f ? whole : MathF.Round(pixels * 2 / squaresTall) / 2;
    }
}
