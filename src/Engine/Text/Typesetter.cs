using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvane.Engine;

/// <summary>Reads, measures and breaks texts, and places their letters. Its lists are kept from text to text.</summary>
internal sealed class Typesetter
{
    private static readonly SessionValue<Typesetter?> Idle = new();

    /// <summary>The most letters in a word. A longer run of letters may be broken anywhere.</summary>
    private const int MaxWordLength = 30;

    /// <summary>
    /// The most letters that are ever set, many more than a panel shows. Texts come from anybody's world, and set
    /// letters take a hundred times the room: a single text could fill the memory at each start.
    /// </summary>
    private const int MaxTextLength = 100_000;

    /// <summary>Pixels by which a text may be too large for its room: sizes are rounded.</summary>
    private const float Slack = 0.5f;

    private readonly record struct Line(int First, int End, float Width, float Ascent, float Descent);

    private readonly List<Letter> letters = [];
    private readonly List<string> links = [];
    private readonly List<Line> lines = [];
    private readonly List<Letter> row = [];
    private readonly List<int> order = [];
    private float[] lefts = new float[64];

    /// <summary>How far a letter reaches with the marks placed on it so far.</summary>
    private float pileTop, pileBottom;

    private TextStyle style;
    private Vector2 room;
    private float pixelsPerUnit;
    private LetterSet plain = null!;
    private bool splitsWords;

    /// <summary>The size of a text without placing it.</summary>
    public static Vector2 Measure(string text, in TextStyle style, float width, float pixelsPerUnit)
    {
        var setter = Take(text, style, new Vector2(width, float.PositiveInfinity), pixelsPerUnit);
        setter.BreakText(style.Size);
        var size = setter.letters.Count == 0 ? Vector2.Zero : setter.Size() / pixelsPerUnit;
        Idle.Value = setter;
        return size;
    }

    public static float LongestWord(string text, in TextStyle style, float pixelsPerUnit)
    {
        var setter = Take(text, style, room: default, pixelsPerUnit);
        setter.MeasureLetters(style.Size);
        var all = CollectionsMarshal.AsSpan(setter.letters);
        float x = 0, word = 0, longest = 0;
        var first = 0;
        for (var i = 0; i <= all.Length; i++)
        {
            var isEnd = i == all.Length;
            if (isEnd || i > 0 && (all[i].Rune == '\n' || LineBreaks.MayBreakBetween(all[i - 1], all[i])))
            {
                if (i - first <= MaxWordLength) longest = Math.Max(longest, word);
                x = 0;
                word = 0;
                first = i;
            }
            if (isEnd) break;
            x += all[i].Advance;
            if (!all[i].IsSpace) word = x;
        }
        Idle.Value = setter;
        return longest / pixelsPerUnit;
    }

    public static TextLayout Set(string text, in TextStyle style, Vector2 room, float pixelsPerUnit)
    {
        var setter = Take(text, style, room, pixelsPerUnit);
        var layout = setter.Set(text.Length);
        Idle.Value = setter;
        return layout;
    }

    /// <summary>
    /// A listener of the log may set a text while another is being set: then there are two typesetters.
    /// </summary>
    private static Typesetter Take(string text, in TextStyle style, Vector2 room, float pixelsPerUnit)
    {
        var setter = Idle.Value ?? new Typesetter();
        Idle.Value = null;
        setter.style = style;
        setter.room = room * pixelsPerUnit;
        setter.pixelsPerUnit = pixelsPerUnit;
        setter.letters.Clear();
        setter.links.Clear();
        Markup.Read(text.Length > MaxTextLength ? text[..MaxTextLength] : text, style.Markup, setter.letters,
            setter.links);
        if (HasOtherWriting(CollectionsMarshal.AsSpan(setter.letters)))
        {
            if (BidiOrder.Mark(CollectionsMarshal.AsSpan(setter.letters))) Arabic.Join(setter.letters);
            ThaiWords.Mark(setter.letters);
        }
        return setter;
    }

    /// <summary>Whether some letters may run from right to left, or have no spaces between their words.</summary>
    private static bool HasOtherWriting(ReadOnlySpan<Letter> letters)
    {
        foreach (ref readonly var letter in letters)
        {
            if (letter.Rune >= 0x590) return true;
        }
        return false;
    }

    private TextLayout Set(int textLength)
    {
        var used = style.Size;
        while (true)
        {
            BreakText(used);
            var isSmallest = style.MinSize <= 0 || used <= style.MinSize;
            if (isSmallest || !splitsWords && Fits(Size())) break;
            used = Math.Max(style.MinSize, used - 1);
        }

        var isCut = style.Overflow != TextOverflow.Visible && CutLines();
        var size = Size();
        var layout = new TextLayout(lines.Count, letters.Count, links.Count == 0 ? null : [.. links])
        {
            UsedSize = used, SplitsWords = splitsWords, PixelsPerUnit = pixelsPerUnit,
            IsRightToLeft = letters.Count > 0 && letters[0].RightToLeft
        };
        var top = float.IsFinite(room.Y) ? MathF.Round((room.Y - size.Y) * style.Align.Down()) : 0;
        var widest = 0f;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            row.Clear();
            row.AddRange(CollectionsMarshal.AsSpan(letters)[line.First..line.End]);
            var width = line.Width;
            var isTooWide = style.Overflow != TextOverflow.Visible && width > room.X + Slack;
            // Three dots stand for everything that is left out below.
            var needsDots = style.Overflow == TextOverflow.Ellipsis && isCut && i == lines.Count - 1;
            if (isTooWide || needsDots)
            {
                width = CutRow();
                isCut = true;
            }
            widest = Math.Max(widest, width);
            // Arabic and Hebrew begin on the right where the text wraps or has no neighbour in its row.
            var side = style.Align.Across();
            if (side == 0 && (style.Wraps || style.IsAlone) && row.Count > 0 && row[0].RightToLeft) side = 1;
            var left = float.IsFinite(room.X) ? MathF.Round((room.X - width) * side) : 0;
            var end = line.End < letters.Count ? letters[line.End].Index : textLength;
            layout.AddLine(top, line.Ascent, line.Descent);
            Place(layout, left, top + line.Ascent, end);
            top += Step(line);
        }
        // An empty text takes no room, though its caret has a height.
        layout.Size = letters.Count == 0 ? Vector2.Zero : new Vector2(widest, size.Y) / pixelsPerUnit;
        layout.IsCut = isCut;
        return layout;
    }

    private bool Fits(Vector2 size) => size.X <= room.X + Slack && size.Y <= room.Y + Slack;

    private float Step(in Line line) => MathF.Round((line.Ascent + line.Descent) * style.LineSpacing);

    private Vector2 Size()
    {
        var size = Vector2.Zero;
        foreach (ref readonly var line in CollectionsMarshal.AsSpan(lines))
            size = new Vector2(Math.Max(size.X, line.Width), size.Y + Step(line));
        // Line spacing only goes between lines: the last one keeps its own height.
        var last = lines[^1];
        return size with { Y = size.Y - Step(last) + last.Ascent + last.Descent };
    }

    /// <summary>Looks up each letter at a size. Letters with a size of their own shrink along with the text.</summary>
    private void MeasureLetters(float size)
    {
        var fonts = Fonts.Current;
        plain = fonts.Set(style.Face, size * pixelsPerUnit);
        var (set, setSize) = (plain, 0f);
        foreach (ref var letter in CollectionsMarshal.AsSpan(letters))
        {
            if (letter.Size != setSize)
            {
                setSize = letter.Size;
                set = setSize == 0 ? plain : fonts.Set(style.Face, setSize * size / style.Size * pixelsPerUnit);
            }
            letter.Set = set;
            var isBlank = letter.Rune is '\n' or '\t' or Letters.ZeroWidthSpace or Letters.NonJoiner
                or Letters.NarrowSpace;
            letter.Shape = set[isBlank ? ' ' : letter.Rune];
            letter.Advance = letter.Rune switch
            {
                '\n' or Letters.ZeroWidthSpace or Letters.NonJoiner => 0,
                '\t' => letter.Shape.Advance * 4,
                _ => letter.Shape.Advance + (letter.IsBold ? set.BoldStep : 0),
            };
        }
    }

    /// <summary>Measures the letters at a size, and breaks them into lines.</summary>
    private void BreakText(float size)
    {
        MeasureLetters(size);
        BreakLines(spare: 0);
        if (lines.Count == 1 || !letters.Exists(static letter => LineBreaks.IsHiragana(letter.Rune))) return;
        // Japanese lines end after phrases where that takes no more lines.
        var fewest = lines.Count;
        for (var spare = room.X; ; spare /= 2)
        {
            BreakLines(spare < 1 ? 0 : spare);
            if (lines.Count <= fewest || spare < 1) return;
        }
    }

    /// <param name="spare">How much of a line may stay empty for the sake of a whole phrase.</param>
    private void BreakLines(float spare)
    {
        lines.Clear();
        splitsWords = false;
        var all = CollectionsMarshal.AsSpan(letters);
        int first = 0, breakAt = 0, phraseAt = 0;
        float x = 0, ink = 0, inkAtBreak = 0, inkAtPhrase = 0;
        for (var i = 0; i < all.Length; i++)
        {
            ref readonly var letter = ref all[i];
            if (letter.Rune == '\n')
            {
                AddLine(first, i, ink);
                first = i + 1;
                breakAt = i + 1;
                x = 0;
                ink = 0;
                continue;
            }
            if (style.Wraps && i > first)
            {
                if (LineBreaks.MayBreakBetween(all[i - 1], letter))
                {
                    breakAt = i;
                    inkAtBreak = ink;
                }
                if (spare > 0 && LineBreaks.EndsPhrase(all[i - 1].Rune, letter.Rune))
                {
                    phraseAt = i;
                    inkAtPhrase = ink;
                }
                if (!letter.IsSpace && x + letter.Advance > room.X + Slack)
                {
                    // After the last chance to break, or inside a word that is wider than the line.
                    if (breakAt == first)
                    {
                        breakAt = i;
                        inkAtBreak = ink;
                        splitsWords = true;
                    }
                    else if (phraseAt > first && room.X - inkAtPhrase <= spare)
                    {
                        breakAt = phraseAt;
                        inkAtBreak = inkAtPhrase;
                    }
                    AddLine(first, breakAt, inkAtBreak);
                    first = breakAt;
                    x = 0;
                    ink = 0;
                    i = breakAt - 1;
                    continue;
                }
            }
            x += letter.Advance;
            if (!letter.IsSpace) ink = x;
        }
        AddLine(first, all.Length, ink);
    }

    private void AddLine(int first, int end, float width)
    {
        var tallest = first < letters.Count ? letters[first].Set : plain;
        var (ascent, descent) = (tallest.Ascent, tallest.Descent);
        foreach (ref readonly var letter in CollectionsMarshal.AsSpan(letters)[first..end])
        {
            if (letter.Set != tallest)
            {
                ascent = Math.Max(ascent, letter.Set.Ascent);
                descent = Math.Max(descent, letter.Set.Descent);
            }
        }
        lines.Add(new Line(first, end, width, ascent, descent));
    }

    /// <summary>
    /// Leaves out the lines that have no room, and says whether there were any; the first always stays.
    /// </summary>
    private bool CutLines()
    {
        var bottom = lines[0].Ascent + lines[0].Descent;
        for (var i = 1; i < lines.Count; i++)
        {
            bottom += Step(lines[i]);
            if (bottom <= room.Y + Slack) continue;
            lines.RemoveRange(i, lines.Count - i);
            return true;
        }
        return false;
    }

    /// <summary>
    /// Leaves out the letters at the end of the row that have no room, and says how wide the rest is.
    /// </summary>
    private float CutRow()
    {
        var dots = default(Letter);
        var endsInDots = style.Overflow == TextOverflow.Ellipsis && row.Count > 0;
        if (endsInDots)
        {
            dots = row[^1] with { Rune = '.', Shape = row[^1].Set['.'] };
            dots.Advance = dots.Shape.Advance;
        }
        var width = dots.Advance * 3;
        foreach (ref readonly var letter in CollectionsMarshal.AsSpan(row)) width += letter.Advance;
        while (row.Count > 0 && (width > room.X || row[^1].IsSpace))
        {
            width -= row[^1].Advance;
            row.RemoveAt(row.Count - 1);
        }
        if (endsInDots)
        {
            for (var i = 0; i < 3; i++) row.Add(dots);
        }
        return width;
    }

    /// <summary>
    /// Puts a mark over or under the middle of its letter, and returns how far down it goes to stand clear. Fonts
    /// disagree on where such marks begin in writing from right to left, and some run into tall and deep letters.
    /// </summary>
    private float CenterMark(Span<Letter> all, int mark)
    {
        var under = mark;
        while (under > 0 && Letters.IsMark(all[under].Rune)) under--;
        var glyph = all[mark].Shape.At(zoom: 1);
        lefts[mark] = lefts[under] + MathF.Round((all[under].Advance - glyph.Source.Width) / 2f) - glyph.Left;
        if (under >= mark - 1)
        {
            var letter = all[under].Shape.At(zoom: 1);
            pileTop = letter.Top;
            pileBottom = letter.Top + letter.Source.Height;
        }
        var isBelow = glyph.Top >= 0;
        var down = isBelow
            ? MathF.Max(0, pileBottom + 1 - glyph.Top)
            : MathF.Min(0, pileTop - 1 - glyph.Top - glyph.Source.Height);
        // Hundreds of them on one letter would cover the whole window.
        if (MathF.Abs(glyph.Top + down) > 2 * all[mark].Set.Ascent) return 0;
        // A second mark goes beyond the first: a doubled letter often has a vowel, too.
        if (isBelow) pileBottom = glyph.Top + down + glyph.Source.Height;
        else pileTop = glyph.Top + down;
        return down;
    }

    private void Place(TextLayout layout, float left, float baseline, int endIndex)
    {
        var all = CollectionsMarshal.AsSpan(row);
        if (lefts.Length <= all.Length) lefts = new float[all.Length * 2];
        var inked = all.Length;
        while (inked > 0 && all[inked - 1].IsSpace) inked--;

        var x = left;
        var turns = false;
        foreach (ref readonly var letter in all) turns |= letter.Level > 0;
        if (turns)
        {
            BidiOrder.Arrange(all[..inked], order);
            foreach (var place in order)
            {
                lefts[place] = x;
                x += all[place].Advance;
            }
        }
        else
        {
            for (var i = 0; i < inked; i++)
            {
                lefts[i] = x;
                x += all[i].Advance;
            }
        }
        // Spaces at the end hang over the side on which the line ends.
        var before = left;
        for (var i = inked; i < all.Length; i++)
        {
            if (all[i].RightToLeft)
            {
                before -= all[i].Advance;
                lefts[i] = before;
            }
            else
            {
                lefts[i] = x;
                x += all[i].Advance;
            }
        }

        for (var i = 0; i < all.Length; i++)
        {
            ref readonly var letter = ref all[i];
            var isRightToLeft = i < inked ? letter.Level == 1 : letter.RightToLeft;
            layout.AddCaret(letter.Index, isRightToLeft ? lefts[i] + letter.Advance : lefts[i],
                isRightToLeft ? -letter.Advance : letter.Advance);
            if (letter.Link > 0) layout.AddLink(letter.Link, lefts[i], letter.Advance);
            if (i >= inked || letter.IsSpace || letter.Rune == Letters.NonJoiner) continue;
            var down = letter.Level == 1 && Letters.IsMark(letter.Rune) ? CenterMark(all, i) : 0;
            // The order of writing may have turned a bracket round.
            var shape = letter.Level == 1 ? letter.Set[letter.Rune] : letter.Shape;
            layout.Add(new PlacedLetter(shape, lefts[i], baseline + down, letter.Color, letter.HasColor,
                letter.IsItalic, letter.IsBold ? letter.Set.BoldStep : 0));
        }
        if (all.IsEmpty) layout.AddCaret(endIndex, left);
        else
        {
            var last = all.Length - 1;
            var isRightToLeft = last < inked ? all[last].Level == 1 : all[last].RightToLeft;
            layout.AddCaret(endIndex, isRightToLeft ? lefts[last] : lefts[last] + all[last].Advance);
        }
    }
}
