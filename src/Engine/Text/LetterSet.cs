namespace Quorvane.Engine;

/// <summary>The letters of one face at one size in pixels, each looked up once.</summary>
internal sealed class LetterSet
{
    private readonly Fonts fonts;
    private readonly IGlyphSource own;
    private readonly float scale, letterHeight;
    private readonly LetterShape?[] common = new LetterShape?[256];
    private readonly Dictionary<int, LetterShape> others = [];
    private readonly Dictionary<IGlyphSource, FallbackFont> fallbacks = [];

    public LetterSet(Fonts fonts, FontFace face, int pixels)
    {
        this.fonts = fonts;
        own = fonts.Own(face, pixels);
        scale = own.ScaleFor(pixels);
        letterHeight = own.LetterHeight * scale;
        Ascent = MathF.Round(own.Line.Ascent * scale);
        Descent = MathF.Round(own.Line.Descent * scale);
    }

    /// <summary>Pixels from the baseline to the top and to the bottom of a line.</summary>
    public float Ascent { get; }
    public float Descent { get; }

    /// <summary>How far apart a bold letter is drawn twice.</summary>
    public float BoldStep => MathF.Max(1, MathF.Round(letterHeight / 20));

    public LetterShape this[int rune]
    {
        get
        {
            if (rune < common.Length)
            {
                common[rune] ??= Make(rune);
                return common[rune]!;
            }
            if (!others.TryGetValue(rune, out var shape))
            {
                shape = Make(rune);
                others[rune] = shape;
            }
            return shape;
        }
    }

    private LetterShape Make(int rune)
    {
        if (own.Has(rune)) return new LetterShape(fonts.Pages, own, rune, scale);
        var font = fonts.Find(rune);
        var fallbackScale = font.FallbackScaleFor(letterHeight);
        if (!fallbacks.TryGetValue(font, out var fallback))
        {
            fallback = new FallbackFont(font, fallbackScale, BoldStep, own.Line.Ascent * scale);
            fallbacks[font] = fallback;
        }
        return new LetterShape(fonts.Pages, fallback, rune, fallbackScale);
    }
}

internal sealed class LetterShape(GlyphPages pages, IGlyphSource font, int rune, float scale)
{
    private Glyph? plain;

    public IGlyphSource Font => font;
    public int Rune => rune;
    public float Scale => scale;
    public float Advance { get; } = MathF.Round(font.Advance(rune) * scale);

    /// <summary>The letter as it was set, or drawn larger or smaller for a camera that has moved.</summary>
    public Glyph At(float zoom)
    {
        if (zoom != 1) return pages.Get(font, rune, scale * zoom);
        plain ??= pages.Get(font, rune, scale);
        return plain.Value;
    }
}
