/*
 * Builds a pixel font in memory and saves it as TrueType or shows it as sample lines. Draw and
 * DrawMarks read patterns into letters and marks; Same, Mirror, Turn and Tuck then work on letters
 * that are already there. Compose comes after them, since it joins only what it finds. Save hands
 * the sorted letters to TrueType, and Samples paints them with Line.
 */
using System.Text;

namespace Quorvane.Pictures;

/// <summary>
/// Pixel letters that are kept as a font. Each is drawn once, from the
/// baseline up; accented ones are put together from a letter and its marks.
/// </summary>
public sealed class Typeface(string path, int capital, int left)
{
    private const char Grave = '\u0300', Tilde = '\u0303', Caron = '\u030C', Apostrophe = '\u0315', Horn = '\u031B',
        DotBelow = '\u0323', CommaBelow = '\u0326', Cedilla = '\u0327', Ogonek = '\u0328';

    /// <summary>
    /// Sorted, because TrueType numbers its glyphs in this order and joins neighbouring characters
    /// into runs.
    /// </summary>
    private readonly SortedDictionary<char, Glyph> letters =
        new() { [' '] = new([], capital * 2 / 5), ['\u00A0'] = new([], capital * 2 / 5) };
    /// <summary>
    /// Moved so that their ink starts at 0, 0: Right is then the width of a mark and Top its
    /// height.
    /// </summary>
    private readonly Dictionary<char, Glyph> marks = [];

    public string Path => path;
    public int Count => letters.Count;

    /// <summary>Squares of ink with y upwards from the baseline, and how far the pen moves on.</summary>
    internal sealed record Glyph(IReadOnlyList<(int X, int Y)> Ink, int Advance)
    {
        /// <summary>
        /// The four edges need ink: on an empty glyph Min and Max throw. Right and Top lie one past
        /// the last square.
        /// </summary>
        public int Left => Ink.Min(static square => square.X);
        public int Right => Ink.Max(static square => square.X) + 1;
        public int Bottom => Ink.Min(static square => square.Y);
        public int Top => Ink.Max(static square => square.Y) + 1;

        /// <summary>
        /// A half turn within the glyph's own box: with Left 1 and Right 5, column 1 goes to 4 and
        /// column 4 to 1.
        /// </summary>
        public Glyph Turned() =>
            this with { Ink = [.. Ink.Select(square => (Left + Right - 1 - square.X, Bottom + Top - 1 - square.Y))] };
        public Glyph At(int x, int y) => this with { Ink = [.. Ink.Select(square => (square.X + x, square.Y + y))] };
    }

    /// <summary>Letters side by side, a blank between them; some rows may lie below the baseline.</summary>
    public Typeface Draw(string drawn, string rows, int below = 0)
    {
        // Add throws if a letter is already there, so a letter cannot be drawn twice by mistake.
        foreach (var (letter, glyph) in Read(drawn, rows, below)) letters.Add(letter, glyph);
        return this;
    }

    public Typeface DrawMarks(string drawn, string rows)
    {
        foreach (var (mark, glyph) in Read(drawn, rows, 0)) marks.Add(mark, glyph.At(-glyph.Left, -glyph.Bottom));
        return this;
    }

    public Typeface Same(string drawn, string models) => Each(drawn, models, static glyph => glyph);

    public Typeface Mirror(string drawn, string models) =>
        Each(drawn, models, static glyph =>
            glyph with { Ink = [.. glyph.Ink.Select(square => (glyph.Left + glyph.Right - 1 - square.X, square.Y))] });

    /// <summary>
    /// Turning keeps the lowest row where it was; lower then pushes the result that many rows down,
    /// for letters with a tail below the baseline.
    /// </summary>
    public Typeface Turn(string drawn, string models, int lower = 0) =>
        Each(drawn, models, glyph => glyph.Turned().At(0, -lower));

    /// <summary>Letters that reach into the room before them.</summary>
    public Typeface Tuck(string reaching)
    {
        // Moving the ink and the pen by the same one square leaves the room after the letter as it
        // was.
        foreach (char letter in reaching)
            letters[letter] = letters[letter].At(-1, 0) with { Advance = letters[letter].Advance - 1 };
        return this;
    }

    /// <summary>Adds all letters whose parts are there.</summary>
    public Typeface Compose()
    {
        foreach (var (first, last) in new[] { ('\u00C0', '\u024F'), ('\u0400', '\u04FF'), ('\u1E00', '\u1EFF') })
        {
            for (char letter = first; letter <= last; letter++)
            {
                // Splits a letter into its base and its marks. One that has no parts yields
                // itself, is not in letters and is passed over; one that was drawn by hand is
                // kept.
                string parts = letter.ToString().Normalize(NormalizationForm.FormD);
                if (!letters.ContainsKey(letter) && letters.ContainsKey(parts[0])
                        && parts.Skip(1).All(marks.ContainsKey))
                    letters[letter] = Compose(parts[0], parts[1..]);
            }
        }
        // For texts that bring their marks separately: they go over a small letter of the usual width.
        var usual = letters['o'];
        // The pen already stands behind the letter, so the mark goes back by the advance of 'o'
        // and moves the pen no further. With an 'o' from 1 to 6, an advance of 7 and a mark 3
        // wide, x is (7 - 3) / 2 - 7 = -5.
        foreach (var (mark, glyph) in marks)
            letters[mark] = glyph.At((usual.Left + usual.Right - glyph.Right) / 2 - usual.Advance,
                IsBelow(mark) ? -1 - glyph.Top : usual.Top + Gap) with
            { Advance = 0 };
        return this;
    }

    public void Save(string folder)
    {
        string file = System.IO.Path.Combine(folder, path + ".ttf");
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, TrueType.Write(letters));
    }

    /// <summary>All letters and some lines, to be looked at.</summary>
    public Sheet Samples()
    {
        var sheet = new Sheet(path);
        // A character without a glyph makes Line throw, so these texts also test whether the font
        // covers them. Combining marks are left out of the rows, as they have no width of their
        // own.
        string[] lines =
        [
            .. letters.Keys.Where(static letter => letter is < '\u0300' or > '\u036F').Chunk(24)
                .Select(static row => new string(row)),
            "Quick & quiet: Illegal 1lI 0O rn m, 500 / 2160 (+8%)", "Příliš žluťoučký kůň úpěl ďábelské ódy",
            "Đã nâng cấp động cơ, hãy chữa lửa! ẤẦẨẪẬ", "Съешь ещё этих мягких французских булок",
        ];
        for (int i = 0; i < lines.Length; i++) sheet.Add($"{i}", Line(lines[i]));
        return sheet;
    }

    /// <summary>
    /// Blank rows between a letter and the mark above it: 1 for capitals of 7 to 13 rows, 0 for
    /// lower ones.
    /// </summary>
    private int Gap => capital / 7;

    private static bool IsBelow(char mark) => mark is DotBelow or CommaBelow or Cedilla or Ogonek;

    private IEnumerable<(char Letter, Glyph Glyph)> Read(string drawn, string rows, int below)
    {
        var lines = rows.Split('\n', StringSplitOptions.TrimEntries);
        int start = 0, end;
        foreach (char letter in drawn)
        {
            // A space in the first row ends a column, and the check below wants it in all rows.
            // Clear squares inside a letter therefore need another sign, such as a dot.
            end = lines[0].IndexOf(' ', start) is var blank and >= 0 ? blank : lines[0].Length;
            if (lines.Any(line => line.Length != lines[0].Length || end < line.Length && line[end] != ' '))
                throw new ArgumentException($"{path}: the columns of {letter} differ.");
            // The last row lands at y = -below. The query runs only when it is spread into the
            // glyph, which must happen before start moves on.
            var ink = from y in Enumerable.Range(0, lines.Length) from x in Enumerable.Range(start,
                end - start) where lines[y][x] == '#' select (x - start + left, lines.Length - below - 1 - y);
            yield return (letter, new([.. ink], left + end - start + 1));
            start = end + 1;
        }
        // After the last column start is one past the end of the row; anything less means that a
        // column was left over. It is reached only once the caller has taken all letters.
        if (start <= lines[0].Length) throw new ArgumentException($"{path}: more letters are drawn than {drawn}.");
    }

    private Typeface Each(string drawn, string models, Func<Glyph, Glyph> change)
    {
        // A model must exist by now, though it may come from an earlier pair of the same call. Zip
        // stops at the shorter text without complaint.
        foreach (var (letter, model) in drawn.Zip(models)) letters.Add(letter, change(letters[model]));
        return this;
    }

    private Glyph Compose(char letter, string signs)
    {
        // Marks above the letter only. They decide whether the dot goes and whether two marks must
        // share the room; ị keeps its dot.
        char[] over = [.. signs.Where(static sign => !IsBelow(sign) && sign != Horn)];
        // A dot gives way to a mark.
        var bare = letters[over.Length == 0 ? letter : letter switch { 'i' or 'і' => 'ı', 'j' => 'ȷ', _ => letter }];
        // Union drops squares that letter and mark share, so none is outlined twice.
        Glyph result =
            new([.. bare.Ink.Union(signs.SelectMany(sign => Place(sign, letter, bare, over).Ink))], bare.Advance);
        // Marks that are wider than their letter keep clear of its neighbours'.
        int move = Math.Max(0, -result.Left);
        // With left = 1, ink from -1 to 6 and an advance of 4, move is 1 and the advance becomes 6
        // + 1 = 7. The next letter's ink starts left squares after the pen, which leaves one blank
        // column.
        return result.At(move, 0) with { Advance = Math.Max(result.Advance, result.Right + 1 - left) + move };
    }

    private Glyph Place(char sign, char letter, Glyph bare, char[] over)
    {
        var mark = marks[sign];
        // Centres the mark over the ink of the letter, not over its advance.
        int middle = (bare.Left + bare.Right - mark.Right) / 2;
        switch (sign)
        {
            case Cedilla when letter == 'g':
                return marks[CommaBelow].Turned().At(middle, bare.Top + Gap);
            case Cedilla when "GKLNRklnr".Contains(letter):
                return marks[CommaBelow].At(middle, bare.Bottom - 1 - marks[CommaBelow].Top);
            // These carons become an apostrophe at the height of a capital: inside the right edge
            // of L, one blank column after the others.
            case Caron when "Ldlt".Contains(letter):
                return marks[Apostrophe].At(bare.Right + (letter == 'L' ? -marks[Apostrophe].Right : 1),
                    capital - marks[Apostrophe].Top);
            case Horn:
                return mark.At(bare.Right - (letter is 'u' or 'U' ? 0 : 1), bare.Top - mark.Top + 1);
            case Ogonek:
                return mark.At(bare.Right - mark.Right, -mark.Top);
            case Cedilla:
                // Touches the baseline from below, while the case after it leaves a blank row
                // under the letter.
                return mark.At(middle, -mark.Top);
            case DotBelow or CommaBelow:
                return mark.At(middle, bare.Bottom - 1 - mark.Top);
        }
        if (over.Length == 1) return mark.At(middle, bare.Top + Gap);
        var (first, second) = (marks[over[0]], marks[over[1]]);
        // Stacked: the second mark goes above the first with one blank row between.
        if (bare.Top < capital || over[1] == Tilde)
            return mark.At(middle, bare.Top + Gap + (sign == over[1] ? first.Top + 1 : 0));
        // Two marks need the height of a line: over a capital they stand side by side, a grave before the other,
        // everything else after it.
        int width = first.Right + 1 + second.Right, start = (bare.Left + bare.Right - width) / 2;
        // The comparison swaps the sides when the second mark is a grave. With marks 3 and 2 wide
        // and start 0, the first lies at 0 and the second at 4; a grave as second takes 0 and the
        // first moves to 3.
        return mark.At(sign == over[0] == (over[1] == Grave) ? start + width - mark.Right : start,
            bare.Top + Gap + (sign == over[1] ? 1 : 0));
    }

    private Canvas Line(string text)
    {
        // The baseline lies at three quarters of the height: with capital = 10 it is row 15 of 20,
        // which leaves room for marks above and tails below.
        var line = new Canvas(text.Sum(letter => letters[letter].Advance) + 2, capital * 2);
        int pen = 0;
        foreach (char letter in text)
        {
            foreach (var (x, y) in letters[letter].Ink) line[pen + x, capital * 3 / 2 - y] = Palette.White;
            pen += letters[letter].Advance;
        }
        return line;
    }
}
