namespace Quorvane.Engine;

/// <summary>A letter's place on a page; left and top are pixels from the pen on the baseline, y downwards.</summary>
internal readonly record struct Glyph(Texture? Page, Rect Source, int Left, int Top);

/// <summary>The textures that hold drawn letters, filled row by row.</summary>
internal sealed class GlyphPages
{
    public const int MaxSize = PageSize - 2 * Gap;
    private const int PageSize = 512;

    /// <summary>Pixels between letters, and around them all: a letter's outline must not touch the next one.</summary>
    private const int Gap = 2;

    private readonly Dictionary<(IGlyphSource, int Rune, float Scale), Glyph> glyphs = [];
    private Texture? page;
    private int pageCount, x, y, rowHeight;

    public Glyph Get(IGlyphSource font, int rune, float scale)
    {
        var key = (font, rune, scale);
        if (glyphs.TryGetValue(key, out var known)) return known;
        var glyph = font.Draw(rune, scale) is { } picture ? Store(picture) : default;
        glyphs[key] = glyph;
        return glyph;
    }

    private Glyph Store(GlyphPicture picture)
    {
        if (x + picture.Width > PageSize - Gap)
        {
            x = Gap;
            y = y + rowHeight + Gap;
            rowHeight = 0;
        }
        if (page is null || y + picture.Height > PageSize - Gap)
        {
            page = Texture.FromPixels($"letters {pageCount}", new PixelBuffer(PageSize, PageSize));
            pageCount++;
            x = Gap;
            y = Gap;
            rowHeight = 0;
        }
        for (var row = 0; row < picture.Height; row++)
        {
            var from = picture.Cover.AsSpan(row * picture.Width, picture.Width);
            var to = page.Pixels!.Data.AsSpan((y + row) * PageSize + x);
            for (var i = 0; i < from.Length; i++) to[i] = new Color32(255, 255, 255, from[i]);
        }
        page.Changed();
        var place = new Rect(x, y, picture.Width, picture.Height);
        x += picture.Width + Gap;
        rowHeight = Math.Max(rowHeight, picture.Height);
        return new Glyph(page, place, picture.Left, picture.Top);
    }
}
