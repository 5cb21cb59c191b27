/*
 * Checks text from its markup to the letters on the screen: which tags are read, where lines
 * break, which shapes and places the letters get and which font they come from. Most tests lay out
 * a sample with Set and look at the result through small helpers: Drawn and Rows turn it back into
 * strings, Ink gives the height of a letter's strokes, and Afar the places after drawing at half
 * the scale. Expected widths are measured with Set as well and not written as numbers, so they
 * don't depend on a font's exact sizes. Vertical places in a layout grow downwards.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class TextTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The box of 1000 by 1000 is far larger than the short samples, so that they wrap or are cut
    /// only where a test passes a smaller one. The last argument is the scale: two pixels per unit.
    /// </summary>
    private static TextLayout Set(string text, float width = 1000, float height = 1000, TextStyle? style = null) =>
        TextLayout.Of(text, style ?? new TextStyle(), width, height, 2);

    /// <summary>The letters as they are drawn, from left to right.</summary>
    private static string Drawn(TextLayout layout)
    {
        // Sorted by line and then by place, whatever the order in the layout, which is how text
        // that runs from right to left becomes visible. Spaces aren't among the letters, so "a b"
        // gives "ab".
        var letters = layout.Letters.ToArray();
        return string.Concat(letters.OrderBy(l => l.Baseline).ThenBy(l => l.X)
            .Select(l => char.ConvertFromUtf32(l.Shape.Rune)));
    }

    /// <summary>
    /// Upper and lower case are the same in tags, and a closing tag without its opening one
    /// vanishes. Tags that are unknown, unfinished or have a wrong value stay as text. Invisible
    /// control characters are dropped, and a letter followed by separate accents becomes the single
    /// letter that combines them.
    /// </summary>
    [Theory]
    [InlineData("a <COLOR=Red>b<b>c</B></color> d", "a bc d")]
    [InlineData("<size=14><i>x</size> y", "x y")]
    [InlineData("1 < 2 and <unknown> stay, </color> goes", "1 < 2 and <unknown> stay,  goes")]
    [InlineData("<color=nocolour>a", "<color=nocolour>a")]
    [InlineData("<color=red", "<color=red")]
    [InlineData("<b=1><size=x><link></>", "<b=1><size=x><link></>")]
    [InlineData("a\u200E\u202E\uFE0F\u180B\u0007b", "ab")]
    [InlineData("Vie\u0323\u0302t", "Vi\u1EC7t")]
    public void Tags_are_read_and_anything_else_stays_in_the_text(string text, string plain) =>
        Assert.Equal(plain, Markup.Strip(text));

    [Fact]
    public void Nested_tags_end_where_they_are_closed()
    {
        var letters = new List<Letter>();
        // Red is enough to tell the colours apart, as lime has none. "d" must be 255 again,
        // because closing lime returns to the colour around it, and "e" has no colour of its own
        // any more.
        Markup.Read("<color=#FF0000>a<Color=lime>b<b>c</color>d</COLOR>e", true, letters, []);
        Assert.Equal(
            [(true, 255, false), (true, 0, false), (true, 0, true), (true, 255, false), (false, 0, false)],
            letters.Select(l => (l.HasColor, (int)l.Color.R, l.IsBold)));
    }

    [Fact]
    public void Red_words_use_a_red_that_is_readable_on_dark_panels()
    {
        var letters = new List<Letter>();
        // Only the name stands for the readable red, here in quotes and with a capital; a colour
        // given by its digits is taken exactly.
        Markup.Read("<color=\"Red\">a</color><color=#FF0000>b", true, letters, []);
        Assert.Equal([Markup.Red.To32(), new Color32(255, 0, 0)], letters.Select(static letter => letter.Color));
    }

    /// <summary>The tag's end would otherwise take the colour from what follows.</summary>
    [Theory]
    [InlineData("<color=red>Rose", "<color=red>Rose</color>")]
    [InlineData("<color=pink>Rose</color>", "{<color=pink>}Rose")]
    [InlineData("<color=red><color=pink>Ro</color>se</color>", "<color=red>{<color=pink>}Ro</color>se")]
    public void A_typed_tag_without_a_colour_is_plain_text(string typed, string expected)
    {
        // The braces in "expected" mark what must have gone through Markup.Plain. Splitting
        // "{<color=pink>}Rose" gives "", the tag and "Rose", so the pieces with odd numbers are
        // those inside braces. In the third example pink doesn't count as open, so the first
        // closing tag ends the red and the second one is dropped.
        var parts = expected.Split('{', '}');
        Assert.Equal(string.Concat(parts.Select(static (part, at) => at % 2 == 0 ? part : Markup.Plain(part))),
            Markup.PlainButColored(typed));
    }

    [Theory]
    [InlineData("<color=red>Bob")]
    [InlineData("<b><size=99>")]
    [InlineData("</color>{0}<i>")]
    [InlineData("b>")]
    [InlineData("<<b>>")]
    [InlineData("{1}{")]
    public void Typed_names_never_become_markup_or_formats(string typed)
    {
        // Plain must give exactly one character for each typed one: the loop cuts both strings at
        // the same place and expects the same text, as happens to a name that is shortened after
        // it was made plain.
        var plain = Markup.Plain(typed);
        for (var cut = 0; cut <= typed.Length; cut++)
        {
            // The game's text before the name has an open tag that the name must not close.
            var shown =
                string.Format(null, string.Format(null, "< <color=lime>{0}</color> won {{0}}", plain[..cut]), 7);
            // The name has been through string.Format twice, since the first call turns {{0}} into
            // the {0} that the second one fills with 7. A typed "{0}" must be neither filled nor
            // cause an exception. The next line asks the same after a change to capitals.
            Assert.Equal("< " + typed[..cut] + " won 7", Markup.Strip(shown));
            Assert.Equal("< " + typed[..cut].ToUpperInvariant() + " WON 7", Markup.Strip(shown.ToUpperInvariant()));
        }
        // Even with markup switched off, the player sees the characters that were typed and not
        // the ones that Plain puts in their place.
        Assert.Equal(typed.Replace(" ", "", StringComparison.Ordinal),
            Drawn(Set(plain, style: new TextStyle { Markup = false })));
    }

    [Fact]
    public void Words_wrap_and_overlong_ones_are_split()
    {
        // The box is exactly as wide as one word. The space at which a line breaks must not count,
        // or the lines would be wider than the word. Without spaces the same width splits the long
        // word, and an empty line between two breaks counts as a line.
        var word = Set("hello").Size;
        var lines = Set("hello hello hello", word.X);
        Assert.Equal((3, word.X), (lines.LineCount, lines.Size.X));
        Assert.Equal(3, Set("hellohellohello", word.X).LineCount);
        Assert.Equal(3, Set("a\n\nb").LineCount);
        Assert.Equal(1, Set("hello hello", word.X, style: new TextStyle { Wraps = false }).LineCount);
    }

    /// <summary>
    /// A full stop can't begin a line and an opening bracket can't end one. With room for four
    /// letters, "一二三四。" therefore breaks before 四, which takes the stop along, and 「 moves down to
    /// the letter that it opens.
    /// </summary>
    [Theory]
    [InlineData("一二三四五六七八", 4, "一二三四|五六七八")]
    [InlineData("一二三四。五六七", 4, "一二三|四。五六|七")]
    [InlineData("一二三「四五六」", 4, "一二三|「四五|六」")]
    public void Scripts_without_spaces_wrap_between_letters(string text, int lettersWide, string expected)
    {
        Assert.Equal(expected, Rows(Set(text, Set("一").Size.X * lettersWide)));
    }

    /// <summary>If whole phrases would take one more line, they are split as far as necessary.</summary>
    [Theory]
    [InlineData("武器がありません。店を開きましょう。", 10, "武器がありません。|店を開きましょう。")]
    [InlineData("あと3連勝で報酬がもらえます！", 11, "あと3連勝で|報酬がもらえます！")]
    [InlineData("荷物を受け取りましょう", 8, "荷物を|受け取りましょう")]
    [InlineData("一つ二つを三つと四つを五つと", 7, "一つ二つを三つ|と四つを五つと")]
    public void Japanese_lines_end_after_phrases(string text, int lettersWide, string expected) =>
        Assert.Equal(expected, Rows(Set(text, Set("一").Size.X * (lettersWide + 0.5f))));

    /// <summary>
    /// Unlike Drawn, this keeps the order of the layout. The cast to char is enough for letters
    /// below U+10000, which is all that the samples contain.
    /// </summary>
    private static string Rows(TextLayout layout) => string.Join('|', layout.Letters.ToArray().GroupBy(l => l.Baseline)
        .Select(g => string.Concat(g.Select(l => (char)l.Shape.Rune))));

    [Fact]
    public void Japanese_has_its_own_strokes()
    {
        // Makes sure that there is a real picture of the letter before its variants are compared.
        Assert.NotNull(Set("直").Letters[0].Shape.At(1).Page);
        // Drawn before a language is set, and later expected to equal the one for "zh". The way
        // back matters: a glyph kept from "ja" must not be used after the language has changed
        // again.
        var chinese = Fonts.Current.Find('直').Draw('直', 1)!;
        Fonts.Current.Language = "ja";
        Assert.NotEqual(chinese.Cover, Fonts.Current.Find('直').Draw('直', 1)!.Cover);
        Fonts.Current.Language = "zh";
        Assert.Equal(chinese.Cover, Fonts.Current.Find('直').Draw('直', 1)!.Cover);
    }

    [Theory]
    [InlineData(Alignment.UpperLeft, 0, 0)]
    [InlineData(Alignment.MiddleCenter, 0.5f, 0.5f)]
    [InlineData(Alignment.LowerRight, 1, 1)]
    public void Text_is_placed_by_its_alignment(Alignment align, float x, float y)
    {
        // The box has 40 units to spare in width and 20 in height, and the alignment decides which
        // part of them lies before the text: for MiddleCenter the caret is at (20, 10).
        var size = Set("here").Size;
        var caret = Set("here", size.X + 40, size.Y + 20, new TextStyle { Align = align }).CaretAt(0);
        Assert.Equal(new Vector2(40 * x, 20 * y), caret.Place);
        // An empty field shows its caret on the line on which the first letter will be.
        Assert.Equal(20 * y, Set("", size.X + 40, size.Y + 20, new TextStyle { Align = align }).CaretAt(0).Place.Y);
    }

    [Fact]
    public void Best_fit_takes_the_largest_size_at_which_words_stay_whole()
    {
        // The box is measured with the default style, so a style that may use 5 to 20 has to come
        // back to about the default size.
        var full = Set("A rather long title").Size;
        var style = new TextStyle { MinSize = 5, Size = 20 };
        var fitted = Set("A rather long title", full.X, full.Y, style);
        Assert.InRange(fitted.UsedSize, 9, 11);
        Assert.True(fitted.Size.X <= full.X && fitted.Size.Y <= full.Y);
        // There is height enough to split the word over several lines, but the text has to shrink
        // instead until the word fits whole.
        var word = Set("unbreakable", Set("unbreakable").Size.X, 1000, style);
        Assert.Equal(1, word.LineCount);
        // The limits hold even if they don't suit the box: 5 is used although the title is still
        // too large, and 20 although there is room for more.
        Assert.Equal(5, Set("A rather long title", 10, 5, style).UsedSize);
        Assert.Equal(20, Set("A", 1000, 1000, style).UsedSize);
    }

    [Fact]
    public void Text_that_doesnt_fit_overflows_or_is_cut()
    {
        var full = Set("A rather long title").Size;
        var line = new TextStyle { Wraps = false };
        // The box is as high as one line and, unless told otherwise, half as wide as the title.
        TextLayout In(TextStyle style, float width = 0.5f) => Set("A rather long title", full.X * width, full.Y, style);

        // By default the text runs over the edge: its size is still the full one and nothing
        // counts as cut.
        Assert.Equal((false, full.X), (In(line).IsCut, In(line).Size.X));
        var cut = In(line with { Overflow = TextOverflow.Cut });
        Assert.True(cut.IsCut && cut.Size.X <= full.X / 2);
        // The first argument is the expected beginning, so this says that what is left of the
        // title is its start, without saying how many letters fit.
        Assert.StartsWith(Drawn(cut), "Aratherlongtitle", StringComparison.Ordinal);
        foreach (var wraps in new[] { false, true })
        {
            var dotted = In(new TextStyle { Wraps = wraps, Overflow = TextOverflow.Ellipsis });
            Assert.True(dotted.IsCut && dotted.Size.X <= full.X / 2 && dotted.LineCount == 1);
            // The number of letters that fit beside the dots may vary from "Arat" to "Arather".
            // With wrapping on, the height allows only one line, so the dots must come at its end
            // as well.
            Assert.Matches(@"^Arat?h?e?r?\.\.\.$", Drawn(dotted));
        }
        // At the full width nothing is missing, so no dots may appear.
        Assert.False(In(new TextStyle { Overflow = TextOverflow.Ellipsis }, 1).IsCut);
    }

    [Fact]
    public void Thai_lines_end_between_words()
    {
        // Joined without spaces, these words leave it to the layout to find where they end.
        string[] words = ["ต้อง", "รอ", "ถึง", "วัน", "ที่", "สาม"];
        var text = string.Concat(words);
        // Holds the text up to the end of each word: the first word, the first two and so on.
        var ends = words.Select((_, count) => string.Concat(words.Take(count + 1))).ToHashSet();
        // Starts at the widest word, because in a narrower box that word would have to be split,
        // and stops before the whole text fits in one line.
        for (var width = words.Max(static word => Set(word).Size.X); width < Set(text).Size.X; width += 2)
        {
            var read = "";
            // "read" grows by one line at a time, so each line has to end where a word ends,
            // wherever it began.
            foreach (var line in Set(text, width).Letters.ToArray().GroupBy(static l => l.Baseline))
                Assert.Contains(read += string.Concat(line.Select(static l => (char)l.Shape.Rune)), ends);
        }
    }

    [Fact]
    public void Narrow_letters_of_a_monospaced_font_are_set_closer_together()
    {
        // Both letters are measured in the same wrapped font, so the difference comes from the
        // letters and not from the scales of two fonts.
        var font = Fonts.Current.Find('ก');
        var fallback = new FallbackFont(font, font.FallbackScaleFor(16), step: 1, lineAscent: 12);
        Assert.True(fallback.Advance('เ') < fallback.Advance('ก') * 0.8f);
    }

    /// <summary>
    /// The expected strings list the shapes from left to right, so Arabic words appear backwards
    /// and in their joined forms. Lam and alef merge into one shape, numbers keep their order, and
    /// brackets are mirrored. The first word alone doesn't decide the direction: "Rex" before two
    /// Arabic words is drawn at the right, while "Rex met" before one stays at the left. Text that
    /// comes with ready-made shapes is left in its order.
    /// </summary>
    [Theory]
    [InlineData("سلم", "\uFEE2\uFEE0\uFEB3")]
    [InlineData("سلام", "\uFEE1\uFEFC\uFEB3")]
    [InlineData("مُدُن", "\uFEE5\uFEAA\u064F\uFEE3\u064F")]
    [InlineData("باب 12", "12\uFE8F\uFE8E\uFE91")]
    [InlineData("at level باب 1.5 باب", "atlevel\uFE8F\uFE8E\uFE911.5\uFE8F\uFE8E\uFE91")]
    [InlineData("باب (a b)", "(ab)\uFE8F\uFE8E\uFE91")]
    [InlineData("א(ב)", "(ב)א")]
    [InlineData("א a (b)", "a(b)א")]
    [InlineData("Rex باب سلم", "\uFEE2\uFEE0\uFEB3\uFE8F\uFE8E\uFE91Rex")]
    [InlineData("Rex met باب", "Rexmet\uFE8F\uFE8E\uFE91")]
    [InlineData("\uFE8F\uFE8E\uFE91 12", "\uFE8F\uFE8E\uFE9112")]
    public void Arabic_and_Hebrew_join_and_run_from_right_to_left(string text, string drawn) =>
        Assert.Equal(drawn, Drawn(Set(text)));

    [Fact]
    public void Seen_from_afar_letters_keep_a_pixel_apart_and_words_two()
    {
        // "i" counts characters and "next" counts letters, because a space leaves no quad. At i =
        // 5, the "i" after the first space, "next" is 4 and the gap before it must be at least 2
        // pixels.
        const string text = "12.0 in it";
        var places = Afar(text);
        for (int i = 1, next = 1; i < text.Length; i++)
        {
            if (text[i] == ' ') continue;
            var gap = places[next].X - places[next - 1].XMax;
            Assert.True(gap >= (text[i - 1] == ' ' ? 2 : 1), $"{gap} pixels before \"{text[i..]}\".");
            next++;
        }
    }

    [Fact]
    public void Seen_from_afar_the_last_number_of_an_Arabic_line_stays_on_its_left()
    {
        // The quads follow the order of the text, so 3 is the "1" of 12 and the last one is the
        // final 3. In a line from right to left, what comes later must be further left.
        var places = Afar("باب 12 باب 3");
        Assert.True(places[^1].XMax < places[3].X);
    }

    /// <summary>Where each letter is drawn, at one pixel per unit.</summary>
    private static List<Rect> Afar(string text)
    {
        // Set lays the text out for a scale of 2, but it is drawn at 1. The distances can't simply
        // be halved then, as letters could touch.
        var quads = new QuadList();
        Set(text, style: new TextStyle { Face = FontFace.Small, Size = 6 }).Draw(quads, new Rect(0, 0, 1000, 1000), 1,
            default);
        // Each quad has four vertices, of which 0 and 2 are opposite corners. QuadCount tells how
        // many quads of the list are in use.
        return [.. quads.Vertices.Take(quads.QuadCount * 4).Chunk(4)
            .Select(static corners => Rect.Between(new(corners[0].X, corners[0].Y), new(corners[2].X, corners[2].Y)))];
    }

    /// <summary>Marks that are too close turn "build" into "son".</summary>
    [Theory]
    [InlineData("ابنِ", 1)]
    [InlineData("لَا", -1)]
    public void Vowel_signs_stand_clear_of_their_letters(string text, int side)
    {
        // A sign follows its letter in the layout, so the one before the first mark is the letter
        // that carries it.
        var letters = Set(text, style: new TextStyle { Size = 12 }).Letters.ToArray();
        var at = Array.FindIndex(letters, static letter => Letters.IsMark(letter.Shape.Rune));
        var (letter, sign) = (Ink(letters[at - 1]), Ink(letters[at]));
        // As places grow downwards, a side of 1 means a sign below its letter and -1 one above it.
        // The two must not even touch.
        Assert.True(side > 0 ? sign.Top > letter.Bottom : sign.Bottom < letter.Top, $"{sign} at {letter}");
    }

    /// <summary>
    /// 290 signs piled up one over the other would reach far beyond these limits, so the pile has
    /// to stop growing at some point.
    /// </summary>
    [Theory]
    [InlineData('\u0489')]
    [InlineData('\u064E')]
    [InlineData('\u0650')]
    public void However_many_signs_a_letter_has_they_stay_near_its_line(char sign)
    {
        var letters = Set("\u0628" + new string(sign, 290), style: new TextStyle { Size = 12 }).Letters.ToArray();
        Assert.All(letters, static letter => Assert.InRange(Ink(letter).Bottom, -100, 100));
    }

    /// <summary>
    /// Both orders of typing must lead to the same result: first the doubling sign U+0651, right
    /// above the letter, then the vowel U+064E on top of it. Smaller numbers are higher up.
    /// </summary>
    [Theory]
    [InlineData("\u0642\u0651\u064E")]
    [InlineData("\u0642\u064E\u0651")]
    public void The_vowel_of_a_doubled_letter_stands_over_its_other_sign(string text)
    {
        var letters = Set(text, style: new TextStyle { Size = 12 }).Letters.ToArray();
        Assert.Equal([0x651, 0x64E], letters.Skip(1).Select(static letter => letter.Shape.Rune));
        Assert.True(Ink(letters[2]).Bottom < Ink(letters[1]).Top && Ink(letters[1]).Bottom < Ink(letters[0]).Top);
    }

    /// <summary>
    /// "is var" matches anything and serves only to name the glyph within the expression, so the
    /// default is never returned.
    /// </summary>
    private static (float Top, float Bottom) Ink(PlacedLetter letter) => letter.Shape.At(1) is var glyph
        ? (letter.Baseline + glyph.Top, letter.Baseline + glyph.Top + glyph.Source.Height)
        : default;

    [Fact]
    public void A_name_in_an_Arabic_text_can_be_selected_alone()
    {
        // "Rex" stands at 4 to 6, and the end of a range isn't part of it: (4, 7) gives three
        // letters and (4, 4) none.
        const string text = "باب Rex سلم";
        var layout = Set(text);
        var name = layout.PlacesOf(4, 7).ToList();
        Assert.Equal(3, name.Count);
        Assert.Equal(Set("Rex").Size.X, name.Sum(static letter => letter.Width), 1f);
        // Over the whole text the widths add up to that of the line, so spaces have places here
        // although they aren't among the layout's letters.
        Assert.Equal(layout.Size.X, layout.PlacesOf(0, text.Length).Sum(static letter => letter.Width), 1f);
        Assert.Empty(layout.PlacesOf(4, 4));
        // From its first letter to its last.
        Assert.Equal((4, 7), (layout.IndexAt(new(name[0].X + 1, 2)), layout.IndexAt(new(name[2].XMax - 1, 2))));
    }

    [Fact]
    public void Lines_from_right_to_left_break_before_they_are_turned()
    {
        // The width has room for one word and a space. If the line were turned before it is
        // broken, the second word, which is then at the left, would come out on the first line.
        var layout = Set("باب سلم", Set("سلم ").Size.X);
        Assert.Equal("\uFE8F\uFE8E\uFE91\uFEE2\uFEE0\uFEB3", Drawn(layout));
        Assert.Equal(2, layout.LineCount);
        // The text begins at the right, so the caret moves to the left as its index grows.
        Assert.True(layout.CaretAt(0).Place.X > layout.CaretAt(1).Place.X);
    }

    /// <summary>
    /// The spare 40 units lie to the left of Arabic text if it wraps or is alone, and to its right
    /// if it is neither. Latin text stays at the left in either case.
    /// </summary>
    [Theory]
    [InlineData("باب", true, false, 40)]
    [InlineData("باب", false, true, 40)]
    [InlineData("باب", false, false, 0)]
    [InlineData("door", true, true, 0)]
    public void Right_to_left_text_starts_at_the_right_unless_it_has_neighbours(string text, bool wraps, bool isAlone,
        float spare)
    {
        var width = Set(text).Size.X;
        var layout = Set(text, width + 40, 100, new TextStyle { Wraps = wraps, IsAlone = isAlone });
        // The smaller of the two carets is the left edge of the text, whichever way it runs.
        Assert.Equal(spare, Math.Min(layout.CaretAt(0).Place.X, layout.CaretAt(text.Length).Place.X));
    }

    /// <summary>
    /// The box is 200 units wide, which is 400 pixels at the scale that Set uses, so 300 is well in
    /// its right half. The second line has no Arabic letter and takes its side from the first.
    /// </summary>
    [Fact]
    public void A_number_below_Arabic_words_is_aligned_with_them() =>
        Assert.All(Set("باب\n1/5", 200).Letters.ToArray(), static letter => Assert.True(letter.X > 300));

    [Fact]
    public void Carets_and_links_find_their_places()
    {
        // Indices count the characters of the source, tags included: "here" begins at 14, after
        // the 11 characters of its tag, "c" is at 26, and 28 is the end.
        var layout = Set("ab <link=shop>here</link>\ncd");
        var (start, second) = (layout.CaretAt(0), layout.CaretAt(1));
        Assert.True(second.Place.X > start.Place.X);
        Assert.Equal(1, layout.IndexAt(second.Place + new Vector2(0.1f, 2)));
        Assert.Null(layout.LinkAt(start.Place + new Vector2(1, 2)));
        Assert.Equal("shop", layout.LinkAt(layout.CaretAt(15).Place + new Vector2(1, 2)));
        Assert.Equal(26, layout.IndexAt(new Vector2(0, 20)));
        // A point beyond all the text gives the end, not an error.
        Assert.Equal(28, layout.IndexAt(new Vector2(100, 100)));
        Assert.True(layout.CaretAt(28).Place.X > layout.CaretAt(27).Place.X);
        // A space at the end has a width for the caret, or typing one would seem to do nothing.
        Assert.True(Set("ab ").CaretAt(3).Place.X > Set("ab ").CaretAt(2).Place.X);
    }

    [Fact]
    public void A_letter_that_no_font_has_is_drawn_as_a_box_and_logged_once()
    {
        var warnings = new List<string>();
        Log.Current.Add(l => warnings.Add(l.Text));
        // The letter is set twice here and once more in another size below, yet a single warning
        // may be logged. It still counts as one letter each time, although it takes two chars.
        Assert.Equal(2, Set("\U0005F123\U0005F123").Letters.Length);
        Assert.NotNull(Set("\U0005F123", style: new TextStyle { Size = 20 }).Letters[0].Shape.At(1).Page);
        Assert.Equal(["No font has the letter U+5F123."], warnings);
    }

    [Fact]
    public void The_games_own_fonts_cover_all_translations_in_Latin_and_Cyrillic()
    {
        var used = Directory.EnumerateFiles(AppFiles.Folder(Path.Combine("content", "world", "translations")))
            .SelectMany(File.ReadAllText).Distinct()
            .Where(static letter => letter is > ' ' and < '\u0530' or >= '\u1E00' and < '\u1F00').ToList();
        // Without this, the test would pass if no translations were found at all.
        Assert.Contains('ẩ', used);
        // Joining the missing letters makes a failure show which ones they are.
        foreach (var face in Enum.GetValues<FontFace>())
            Assert.Equal("", string.Concat(used.Where(letter => !Fonts.Current.Own(face, 19).Has(letter))));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void Small_print_is_smaller_than_text_at_each_scale_of_the_canvas(int scale)
    {
        // The nominal sizes, 8 and 10, don't settle this, because the fonts are chosen and scaled
        // by pixels. What is compared is the height that the letters really get.
        Assert.True(Height(FontFace.Small, 8 * scale) < Height(FontFace.Main, 10 * scale));

        static float Height(FontFace face, int pixels) =>
            Fonts.Current.Own(face, pixels) is var font ? font.LetterHeight * font.ScaleFor(pixels) : 0;
    }

    [Fact]
    public void A_file_that_isnt_a_font_is_skipped()
    {
        // Each file is broken in another way: a table out of range, plain words, nothing after the
        // first four letters, and no content.
        var folder = Directory.CreateDirectory(DataFolder.Path).FullName;
        // One table, said to be far beyond the end of the file.
        File.WriteAllBytes(Path.Combine(folder, "a.ttf"),
            Convert.FromHexString("000100000001001000000000676C7966000000000FFFFFFF00001000"));
        File.WriteAllText(Path.Combine(folder, "b.otf"), "no font");
        File.WriteAllText(Path.Combine(folder, "c.ttc"), "ttcf");
        File.WriteAllText(Path.Combine(folder, "d.ttf"), "");
        // This folder is the only one given, so the letter could come only from these files.
        // Reading them must not throw, and the search has to end at the empty box.
        Fonts.Current = new Fonts([folder]);
        Assert.Same(EmptyBox.Instance, Fonts.Current.Find('国'));
    }

    [Fact]
    public void Measured_and_drawn_texts_have_the_same_size()
    {
        // The texts cover wrapping at spaces, a forced break with a larger size, wrapping without
        // spaces, and no text at all.
        foreach (var text in new[]
        {
            "Ship", "Many more words than <b>fit</b> into\none <size=20>line</size>", "飛船等級修理完成請稍候飛船等級", ""
        })
        {
            foreach (var scale in new[] { 1, 1.5f, 1.87f, 2, 3 })
            {
                var style = new TextStyle { LineSpacing = 0.8f };
                var size = TextLayout.Measure(text, style, 60, scale);
                // The sizes must be exactly equal, also at scales like 1.87: a difference by
                // rounding would cut a text in a box that was measured for it.
                Assert.Equal(size, TextLayout.Of(text, style, 60, 1000, scale).Size);
                // A box as large as its text has room for it.
                var exact = TextLayout.Of(text, style with { Overflow = TextOverflow.Cut }, size.X, size.Y, scale);
                Assert.Equal((size, false), (exact.Size, exact.IsCut));
            }
        }
    }

    /// <summary>A world that somebody has sent may have megabytes for a single word.</summary>
    [Fact]
    public void An_endless_text_doesnt_fill_the_memory() =>
        Assert.InRange(Set(new string('\n', 300_000)).LineCount, 1, 100_001);

    /// <summary>A number over a figure far away would otherwise be a white block.</summary>
    [Fact]
    public void Letters_seen_at_half_their_size_keep_a_pixel_between_them()
    {
        // Laid out for a scale of 2 and drawn at 1, so each letter has half the pixels that it was
        // placed for.
        const string text = "128.06";
        var quads = new QuadList();
        quads.Clear();
        Set(text, style: new TextStyle { Size = 8 }).Draw(quads, new Rect(0, 0, 100, 20), 1,
            new Color32(255, 255, 255));
        Assert.Equal(text.Length, quads.QuadCount);
        // Vertex 4 * i is the left corner of a quad, and 4 * i - 3 the right corner of the one
        // before: for i = 1 these are 4 and 1. 0.99 instead of 1 leaves room for rounding.
        for (var i = 1; i < quads.QuadCount; i++)
            Assert.True(quads.Vertices[4 * i].X - quads.Vertices[4 * i - 3].X > 0.99f);
    }
}
