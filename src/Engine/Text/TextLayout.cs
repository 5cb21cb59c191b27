using System.Numerics;

namespace Quorvane.Engine;

/// <summary>One letter of a set text, in pixels from the upper left corner, y downwards.</summary>
internal readonly record struct PlacedLetter(LetterShape Shape, float X, float Baseline, Color32 Color, bool HasColor,
    bool IsItalic, float BoldStep);

/// <summary>
/// A text set in a rectangle: <c>TextLayout.Of(text, style, width, height, pixelsPerUnit)</c> places each
/// letter on whole pixels, and <see cref="Draw"/> turns them into quads. It needs no window, and <c>Measure</c>
/// gives the size that it wants without placing anything. Places are units from the upper left corner, y downwards.
/// </summary>
public sealed class TextLayout
{
    private readonly record struct Caret(int Index, float X, float Ahead);
    private readonly record struct Line(float Top, float Height, int FirstCaret);
    private readonly record struct LinkPlace(int Link, int Line, float Left, float Right);

    private readonly PlacedLetter[] letters;
    private readonly Caret[] carets;
    private readonly Line[] lines;
    private readonly string[]? links;
    private List<LinkPlace>? linkPlaces;
    private int letterCount, caretCount, lineCount;

    internal TextLayout(int lineCount, int letterCount, string[]? links)
    {
        // A cut row ends with three more dots.
        letters = new PlacedLetter[letterCount + 3 * lineCount];
        carets = new Caret[letterCount + 4 * lineCount];
        lines = new Line[lineCount];
        this.links = links;
    }

    /// <summary>Size of the text, without the space around it.</summary>
    public Vector2 Size { get; internal set; }
    public int LineCount => lineCount;

    /// <summary>The size that the text was set in, which best fit may have lowered.</summary>
    public float UsedSize { get; internal init; }

    /// <summary>Letters or lines were left out for want of room.</summary>
    public bool IsCut { get; internal set; }

    /// <summary>A word is wider than its line, and goes on in the next.</summary>
    public bool SplitsWords { get; internal init; }

    /// <summary>The text is read from right to left, whatever is in it.</summary>
    public bool IsRightToLeft { get; internal init; }

    internal float PixelsPerUnit { get; init; }
    internal ReadOnlySpan<PlacedLetter> Letters => letters.AsSpan(0, letterCount);

    /// <summary>Some letters have a colour of their own.</summary>
    internal bool HasColors { get; private set; }

    public static TextLayout Of(string text, in TextStyle style, float width, float height, float pixelsPerUnit) =>
        Typesetter.Set(text, style, new Vector2(width, height), pixelsPerUnit);

    /// <summary>The size that a text takes in full-size letters when lines may be this wide.</summary>
    public static Vector2 Measure(string text, in TextStyle style, float width, float pixelsPerUnit) =>
        Typesetter.Measure(text, style, width, pixelsPerUnit);

    /// <summary>The smallest width at which a text breaks between words only.</summary>
    public static float LongestWord(string text, in TextStyle style, float pixelsPerUnit) =>
        Typesetter.LongestWord(text, style, pixelsPerUnit);

    /// <summary>The id of the link at a point; null elsewhere.</summary>
    public string? LinkAt(Vector2 point)
    {
        if (linkPlaces == null) return null;
        point *= PixelsPerUnit;
        foreach (var (link, line, left, right) in linkPlaces)
        {
            if (point.X >= left && point.X < right && point.Y >= lines[line].Top
                    && point.Y < lines[line].Top + lines[line].Height)
                return links![link - 1];
        }
        return null;
    }

    /// <summary>Where the caret is before the letter with this index in the text, and how tall it is.</summary>
    public (Vector2 Place, float Height) CaretAt(int index)
    {
        var found = 0;
        while (found < caretCount - 1 && carets[found + 1].Index <= index) found++;
        var line = lineCount - 1;
        while (line > 0 && lines[line].FirstCaret > found) line--;
        return (new Vector2(carets[found].X, lines[line].Top) / PixelsPerUnit, lines[line].Height / PixelsPerUnit);
    }

    /// <summary>
    /// Where the letters between two indices in the text are: in mixed writing, not always side by side.
    /// </summary>
    public IEnumerable<Rect> PlacesOf(int start, int end)
    {
        for (var line = 0; line < lineCount; line++)
        {
            var last = LastCaret(line);
            for (var i = lines[line].FirstCaret; i < last; i++)
            {
                if (carets[i].Index >= end || carets[i + 1].Index <= start) continue;
                var (_, x, ahead) = carets[i];
                yield return new Rect(Math.Min(x, x + ahead) / PixelsPerUnit, lines[line].Top / PixelsPerUnit,
                    Math.Abs(ahead) / PixelsPerUnit, lines[line].Height / PixelsPerUnit);
            }
        }
    }

    /// <summary>The index in the text that is nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        point *= PixelsPerUnit;
        var line = lineCount - 1;
        while (line > 0 && lines[line].Top > point.Y) line--;
        var last = LastCaret(line);
        var (best, nearest) = (lines[line].FirstCaret, float.MaxValue);
        for (var i = best; i < last; i++)
        {
            // Which half of a letter was hit decides on which side of it the caret goes. Where the writing direction
            // changes, the two sides of one place in the text are apart.
            var (_, x, ahead) = carets[i];
            var toMiddle = x + ahead / 2 - point.X;
            var away = Math.Abs(toMiddle) - Math.Abs(ahead / 2);
            if (away >= nearest) continue;
            var isPastMiddle = toMiddle * ahead < 0;
            best = isPastMiddle ? i + 1 : i;
            nearest = Math.Max(0, away);
        }
        return carets[best].Index;
    }

    /// <summary>The last caret of a line, after all its letters.</summary>
    private int LastCaret(int line) => (line + 1 < lineCount ? lines[line + 1].FirstCaret : caretCount) - 1;

    internal void AddLine(float top, float up, float down)
    {
        lines[lineCount] = new Line(top, up + down, caretCount);
        lineCount++;
    }

    /// <param name="ahead">How far the letter after it reaches; to the left where it is read from the right.</param>
    internal void AddCaret(int index, float x, float ahead = 0)
    {
        carets[caretCount] = new Caret(index, x, ahead);
        caretCount++;
    }

    internal void Add(in PlacedLetter letter)
    {
        letters[letterCount] = letter;
        letterCount++;
        HasColors |= letter.HasColor;
    }

    internal void AddLink(int link, float left, float width)
    {
        linkPlaces ??= [];
        if (linkPlaces is [.., var last] && last.Link == link && last.Line == lineCount - 1 && last.Right == left)
            linkPlaces[^1] = last with { Right = left + width };
        else linkPlaces.Add(new LinkPlace(link, lineCount - 1, left, left + width));
    }

    /// <summary>
    /// Adds the letters to a graphic's quads. Seen at another scale than it was set for (a moving camera, a growing
    /// panel) the text keeps its lines, and its letters are drawn larger or smaller.
    /// </summary>
    internal void Draw(QuadList quads, Rect place, float pixelsPerUnit, Color32 color, float margin = 0)
    {
        // A hair more, since a scale that rounding makes a hair smaller is still the same.
        var ratio = pixelsPerUnit / PixelsPerUnit + 0.01f;
        var zoom = ratio >= 1 ? MathF.Floor(ratio) : Math.Max(0.25f, MathF.Floor(ratio * 4) / 4);
        var unit = 1 / PixelsPerUnit;
        var (left, top) = (place.X, place.YMax);
        float? line = null;
        var end = 0f;
        var free = 0f;
        foreach (ref readonly var letter in Letters)
        {
            var glyph = letter.Shape.At(zoom);
            if (glyph.Page == null) continue;
            var height = glyph.Source.Height / zoom * unit;
            var x = letter.X + glyph.Left / zoom;
            // Small letters have large pixels. Without a free pixel between letters a number would be a block, and
            // without two between words these would run together. Other scripts join their letters on purpose, and some
            // lead back to the left.
            if (zoom < 1 && letter.Shape.Font is not FallbackFont)
            {
                if (letter.Baseline == line && letter.X >= end)
                    x = MathF.Max(x, letter.X > end ? free + 1 / zoom : free);
                line = letter.Baseline;
                end = letter.X + letter.Shape.Advance + letter.BoldStep;
                free = x + (glyph.Source.Width + 1) / zoom;
            }
            var at = new Rect(left + x * unit, top - (letter.Baseline + glyph.Top / zoom) * unit - height,
                glyph.Source.Width / zoom * unit, height);
            var own = letter.HasColor ? letter.Color : color;
            // Slanted letters lean around the baseline, so that tall and low ones stay in line.
            var (lean, foot) =
                letter.IsItalic ? (-glyph.Top / zoom * unit / 4, -glyph.Top / zoom * unit / 4 - height / 4) : (0, 0);
            // An outline would cut letters that join, and those that are made bold by a second one.
            if (margin > 0 && letter.BoldStep == 0 && letter.Shape.Font is not FallbackFont)
            {
                glyph = glyph with { Source = glyph.Source.Wider(margin) };
                at = at.Wider(margin / zoom * unit);
            }
            Add(quads, glyph, at, lean, foot, own);
            if (letter.BoldStep > 0) Add(quads, glyph, at with { X = at.X + letter.BoldStep * unit }, lean, foot, own);
        }
    }

    private static void Add(QuadList quads, in Glyph glyph, Rect at, float lean, float foot, Color32 color)
    {
        var from = glyph.Source;
        if (lean == foot) quads.Add(glyph.Page, at, from, color);
        else
        {
            quads.Add(glyph.Page,
                new Vertex { X = at.X + foot, Y = at.Y, U = from.X, V = from.YMax, Color = color },
                new Vertex { X = at.XMax + foot, Y = at.Y, U = from.XMax, V = from.YMax, Color = color },
                new Vertex { X = at.XMax + lean, Y = at.YMax, U = from.XMax, V = from.Y, Color = color },
                new Vertex { X = at.X + lean, Y = at.YMax, U = from.X, V = from.Y, Color = color });
        }
    }
}
