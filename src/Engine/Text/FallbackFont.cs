namespace Quorvane.Engine;

/// <summary>
/// Another font's letters within a text in the game's own font: drawn a step bolder, so that they don't look thin
/// beside it, and those that fill a square are level with its capitals.
/// </summary>
internal sealed class FallbackFont(IGlyphSource font, float scale, float step, float lineAscent) : IGlyphSource
{
    /// <summary>The share that a capital takes of a line that has room for accents.</summary>
    private const float Capital = 0.77f;

    /// <summary>A letter that leaves nothing of its square: 国.</summary>
    private const int Full = 0x56FD;

    public float LetterHeight => font.LetterHeight;
    public (float Ascent, float Descent) Line => font.Line;

    public bool Has(int rune) => font.Has(rune);
    public float ScaleFor(float pixels) => font.ScaleFor(pixels);
    public float FallbackScaleFor(float pixels) => font.FallbackScaleFor(pixels);

    public float Advance(int rune)
    {
        var own = font.Advance(rune);
        if (own <= 0) return 0;
        var (left, right) = Spare(rune);
        return own - left - right + step / scale;
    }

    public GlyphPicture? Draw(int rune, float newScale)
    {
        if (font.Draw(rune, newScale) is not { } thin) return null;
        var zoom = newScale / scale;
        var apart = Math.Max(1, (int)MathF.Round(step * zoom));
        var (width, cover) = (thin.Width + apart, new byte[(thin.Width + apart) * thin.Height]);
        for (var y = 0; y < thin.Height; y++)
        {
            for (var x = 0; x < thin.Width; x++)
            {
                var ink = thin.Cover[y * thin.Width + x];
                for (var i = y * width + x; i <= y * width + x + apart; i++) cover[i] = Math.Max(cover[i], ink);
            }
        }
        return new GlyphPicture(thin.Left - (int)MathF.Round(Spare(rune).Left * newScale),
            thin.Top + Drop(rune, newScale), width, thin.Height, cover);
    }

    /// <summary>
    /// Pixels by which a letter sinks to the middle of the capitals: all characters of a square script by the same
    /// amount, so that a comma stays at the foot of its neighbours.
    /// </summary>
    private int Drop(int rune, float newScale)
    {
        if (!FillsSquare(rune) || font.Draw(font.Has(Full) ? Full : rune, newScale) is not { } full) return 0;
        var zoom = newScale / scale;
        var middle = -(full.Top + full.Height / 2f) / zoom;
        var middleOfCapitals = lineAscent * Capital / 2;
        return Math.Max(0, (int)MathF.Round((middle - middleOfCapitals) * zoom));
    }

    /// <summary>
    /// The air around a narrow letter of a monospaced font, beyond what wide letters have. More is kept on the right,
    /// since the marks over a letter are placed from there.
    /// </summary>
    private (float Left, float Right) Spare(int rune)
    {
        var cell = font.Advance(rune);
        if (cell <= 0 || FillsSquare(rune)) return (0, 0);
        var isMonospaced = font.Has('i') && font.Advance('i') == font.Advance('m');
        if (!isMonospaced || font.Draw(rune, scale) is not { } ink) return (0, 0);
        return (Math.Max(0, ink.Left / scale - cell / 8), Math.Max(0, cell * 3 / 4 - (ink.Left + ink.Width) / scale));
    }

    /// <summary>Whether a letter fills a square: Chinese, Japanese and Korean, with their punctuation.</summary>
    private static bool FillsSquare(int rune) => rune is >= 0x2E80 and < 0xA000 or >= 0xAC00 and < 0xD7B0
        or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000;
}
