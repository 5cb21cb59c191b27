using System.Numerics;
using System.Text;

namespace Quorvane.Engine;

/// <summary>
/// A text set in a rectangle: where each letter stands, in units from the upper left corner, y downwards. It needs no
/// window; measuring and drawing use the same result.
/// </summary>
public sealed class TextLayout
{
    internal readonly record struct Placed(Texture? Page, Rect Place, Rect Source, Color32 Color, bool HasColor, bool IsItalic, int Link);
    private readonly record struct Caret(int Index, Vector2 Place, float Height);
    private readonly record struct Line(int First, int End, float Width, float Up, float Down);

    internal readonly List<Placed> Letters = [];
    private readonly List<string> links = [];
    private readonly List<Caret> carets = [];
    private readonly List<(Rect Place, int Link)> linkPlaces = [];

    private TextLayout() { }

    /// <summary>What the text covers, without the space around it.</summary>
    public Vector2 Size { get; private set; }
    public int LineCount { get; private set; }

    /// <summary>The size that the text was set in, which best fit may have lowered.</summary>
    public float UsedSize { get; private set; }

    /// <summary>Letters or lines were left out for want of room.</summary>
    public bool IsCut { get; private set; }

    public static TextLayout Of(string text, in TextStyle style, float width, float height, float pixelsPerUnit)
    {
        var size = style.Size;
        while (true)
        {
            var layout = new TextLayout { UsedSize = size };
            layout.Set(text, style, size, width, height, pixelsPerUnit);
            var fits = layout.Size.X <= width + 0.01f && layout.Size.Y <= height + 0.01f && !layout.IsCut;
            if (fits || style.MinSize <= 0 || size <= style.MinSize) return layout;
            size = Math.Max(style.MinSize, size - 1);
        }
    }

    /// <summary>The id of the link at a point; none elsewhere.</summary>
    public string? LinkAt(Vector2 point)
    {
        foreach (var (place, link) in linkPlaces)
        {
            if (place.Contains(point)) return links[link - 1];
        }
        return null;
    }

    /// <summary>Where the caret stands before the letter with this index in the text, and how high it is.</summary>
    public (Vector2 Place, float Height) CaretAt(int index)
    {
        var found = carets[0];
        foreach (var caret in carets)
        {
            if (caret.Index <= index) found = caret;
        }
        return (found.Place, found.Height);
    }

    /// <summary>The index in the text that is nearest to a point.</summary>
    public int IndexAt(Vector2 point) => carets.MinBy(c =>
        Math.Abs(point.X - c.Place.X) + (point.Y < c.Place.Y ? c.Place.Y - point.Y : Math.Max(0, point.Y - c.Place.Y - c.Height)) * 1000).Index;

    private void Set(string text, in TextStyle style, float size, float width, float height, float pixelsPerUnit)
    {
        var letters = new List<Letter>(text.Length);
        Markup.Read(text, style.Markup, letters, links);
        Arabic.Join(letters);

        var setter = new Setter(style.Face, size, pixelsPerUnit, size / style.Size);
        var lines = Break(letters, style, setter, width * pixelsPerUnit);
        var room = height * pixelsPerUnit;
        if (style.Overflow != TextOverflow.Visible) CutLines(lines, style, room);

        float tall = 0, wide = 0;
        foreach (var line in lines)
        {
            tall += MathF.Round((line.Up + line.Down) * style.LineSpacing);
            wide = Math.Max(wide, line.Width);
        }
        Size = new Vector2(wide, tall) / pixelsPerUnit;
        LineCount = lines.Count;

        var top = float.IsFinite(room) ? MathF.Round((room - tall) * ((int)style.Align / 3) / 2f) : 0;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var spare = float.IsFinite(width) ? width * pixelsPerUnit - line.Width : 0;
            var left = MathF.Round(spare * ((int)style.Align % 3) / 2f);
            var cut = IsCut && style.Overflow == TextOverflow.Ellipsis && i == lines.Count - 1;
            Place(letters, line, setter, left, top, style.Wraps || style.Overflow == TextOverflow.Visible ? float.PositiveInfinity : width * pixelsPerUnit, cut, width * pixelsPerUnit);
            top += MathF.Round((line.Up + line.Down) * style.LineSpacing);
        }
        if (carets.Count == 0)
        {
            var (up, down) = setter.Height(default);
            carets.Add(new Caret(0, new Vector2(0, 0), (up + down) / pixelsPerUnit));
        }
    }

    /// <summary>How letters measure at one size; all in pixels.</summary>
    private readonly struct Setter(FontFace face, float size, float pixelsPerUnit, float share)
    {
        public readonly float Scale = pixelsPerUnit;

        public IGlyphSource Font(in Letter letter) => Fonts.Current.Find(Face(letter), letter.Rune);

        /// <summary>Below its smallest crisp size the main face gives way to the small one.</summary>
        private FontFace Face(in Letter letter) => PixelSize(letter) < 17 ? FontFace.Small : face;
        public float PixelSize(in Letter letter) => (letter.Size > 0 ? letter.Size * share : size) * Scale;
        public float Advance(in Letter letter) => letter.Rune == '\n' ? 0
            : letter.Rune == '\t' ? 4 * Font(letter with { Rune = ' ' }).Advance(' ', PixelSize(letter))
            : Font(letter).Advance(letter.Rune, PixelSize(letter)) + (letter.IsBold ? 1 : 0);

        public (float Up, float Down) Height(in Letter letter) => Fonts.Current.Find(Face(letter), 'x').Height(PixelSize(letter));
    }

    private static List<Line> Break(List<Letter> letters, in TextStyle style, Setter setter, float width)
    {
        var lines = new List<Line>();
        int first = 0, breakAt = -1;
        float x = 0, widthAtBreak = 0, ink = 0;
        for (var i = 0; i < letters.Count; i++)
        {
            var letter = letters[i];
            if (letter.Rune == '\n')
            {
                Add(first, i, ink);
                Start(i + 1);
                continue;
            }
            var advance = setter.Advance(letter);
            var isSpace = letter.Rune is ' ' or '\t' or 0x3000;
            if (i > first && MayBreakBefore(letters, i)) (breakAt, widthAtBreak) = (i, ink);
            if (style.Wraps && !isSpace && x + advance > width + 0.5f && i > first)
            {
                // After the last chance to break, or in the middle of a word that is wider than the line.
                var end = breakAt > first ? breakAt : i;
                Add(first, end, breakAt > first ? widthAtBreak : ink);
                while (end < letters.Count && letters[end].Rune == ' ') end++;
                Start(end);
                i = end - 1;
                continue;
            }
            x += advance;
            if (!isSpace) ink = x;
        }
        if (letters.Count > 0) Add(first, letters.Count, ink);
        return lines;

        void Start(int at) => (first, breakAt, x, ink) = (at, -1, 0, 0);

        void Add(int from, int end, float wide)
        {
            var (up, down) = setter.Height(from < letters.Count ? letters[from] : default);
            for (var i = from + 1; i < end; i++)
            {
                var (u, d) = setter.Height(letters[i]);
                (up, down) = (Math.Max(up, u), Math.Max(down, d));
            }
            lines.Add(new Line(from, end, wide, up, down));
        }
    }

    private static bool MayBreakBefore(List<Letter> letters, int at)
    {
        int before = letters[at - 1].Rune, here = letters[at].Rune;
        if (before is ' ' or '\t' or 0x3000 or '-' or 0x200B) return here != ' ';
        // Scripts without spaces break between letters, but not before closing marks or after opening ones.
        if (!IsIdeograph(before) && !IsIdeograph(here)) return false;
        return "、。，．！？；：）」』】〉》,.!?;:)]}%".IndexOf((char)here) < 0 && "（「『【〈《([{".IndexOf((char)before) < 0;
    }

    private static bool IsIdeograph(int rune) => rune is >= 0x2E80 and <= 0x9FFF or >= 0xAC00 and <= 0xD7AF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFFEF or >= 0x20000;

    private void CutLines(List<Line> lines, in TextStyle style, float room)
    {
        float tall = 0;
        for (var i = 0; i < lines.Count; i++)
        {
            tall += MathF.Round((lines[i].Up + lines[i].Down) * style.LineSpacing);
            if (i == 0 || tall <= room + 1) continue;
            lines.RemoveRange(i, lines.Count - i);
            IsCut = true;
        }
    }

    private void Place(List<Letter> all, in Line line, Setter setter, float left, float top, float end, bool cut, float width)
    {
        var letters = all.GetRange(line.First, line.End - line.First);
        var dots = new Letter { Rune = '.', Index = line.End > 0 && line.End <= all.Count ? all[line.End - 1].Index : 0 };
        var dotsWide = setter.Advance(dots) * 3;
        if (cut || line.Width > end)
        {
            IsCut = true;
            var limit = Math.Min(end, width);
            var wide = letters.Sum(l => setter.Advance(l));
            while (letters.Count > 0 && (wide + dotsWide > limit || letters[^1].Rune == ' '))
            {
                wide -= setter.Advance(letters[^1]);
                letters.RemoveAt(letters.Count - 1);
            }
            if (letters.Count > 0) dots = letters[^1] with { Rune = '.' };
            letters.AddRange([dots, dots, dots]);
            left = Math.Max(0, left);
        }
        var last = line.End < all.Count ? all[line.End].Index : all.Count > 0 ? all[^1].Index + new Rune(all[^1].Rune).Utf16SequenceLength : 0;
        Arabic.Order(letters);

        var baseline = top + line.Up;
        var scale = setter.Scale;
        var x = left;
        foreach (var letter in letters)
        {
            var advance = setter.Advance(letter);
            carets.Add(new Caret(letter.Index, new Vector2(x, top) / scale, (line.Up + line.Down) / scale));
            if (letter.Link > 0) linkPlaces.Add((new Rect(x / scale, top / scale, advance / scale, (line.Up + line.Down) / scale), letter.Link));
            if (letter.Rune > ' ')
            {
                var glyph = Fonts.Current.Get(setter.Font(letter), letter.Rune, setter.PixelSize(letter));
                if (glyph.Page != null)
                {
                    var place = new Rect((x + glyph.Left) / scale, (baseline + glyph.Top) / scale, glyph.Source.Width / scale, glyph.Source.Height / scale);
                    var placed = new Placed(glyph.Page, place, glyph.Source, letter.Color, letter.HasColor, letter.IsItalic, letter.Link);
                    Letters.Add(placed);
                    // Bold letters are drawn twice, one pixel apart.
                    if (letter.IsBold) Letters.Add(placed with { Place = place with { X = place.X + 1 / scale } });
                }
            }
            x += advance;
        }
        carets.Add(new Caret(last, new Vector2(x, top) / scale, (line.Up + line.Down) / scale));
    }
}
