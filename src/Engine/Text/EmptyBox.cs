/*
 * Gives the same hollow box for any rune: Has claims none, yet Advance and Draw answer regardless
 * of the rune.
 */
namespace Quorvane.Engine;

/// <summary>A box in place of a letter that no font has.</summary>
internal sealed class EmptyBox : IGlyphSource
{
    public static readonly EmptyBox Instance = new();

    private const int Width = 5, Height = 7;

    public float LetterHeight => Height;
    public (float Ascent, float Descent) Line => (Height + 2, 2);

    public bool Has(int rune) => false;
    public float ScaleFor(float pixels) => PixelScale.Fit(Height, pixels);
    public float Advance(int rune) => Width + 1;

    public GlyphPicture Draw(int rune, float scale)
    {
        // The edge is one unit thick but at least a pixel, so the box keeps its outline at small
        // scales. Scale 2 gives 10 by 14 pixels with an edge of 2.
        int width = Math.Max(1, (int)(Width * scale)), height = Math.Max(1, (int)(Height * scale)),
            edge = Math.Max(1, (int)scale);
        var cover = new byte[width * height];
        for (var i = 0; i < cover.Length; i++)
        {
            var (x, y) = (i % width, i / width);
            var isInside = x >= edge && x < width - edge && y >= edge && y < height - edge;
            if (!isInside) cover[i] = 255;
        }
        // A top of -height stands the box on the base line.
        return new GlyphPicture(Left: 0, Top: -height, width, height, cover);
    }
}
