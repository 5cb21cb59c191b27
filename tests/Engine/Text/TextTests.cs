using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class TextTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    private static TextLayout Set(string text, float width = 1000, float height = 1000, TextStyle? style = null) =>
        TextLayout.Of(text, style ?? new TextStyle(), width, height, 2);

    [Theory]
    [InlineData("a <COLOR=Red>b<b>c</B></color> d", "a bc d")]
    [InlineData("<size=14><i>x</size> y", "x y")]
    [InlineData("1 < 2 and <unknown> stay, </color> goes", "1 < 2 and <unknown> stay,  goes")]
    [InlineData("<color=nocolour>a", "<color=nocolour>a")]
    [InlineData("<color=red", "<color=red")]
    public void TagsAreReadAndWhatIsNoneStays(string text, string plain) => Assert.Equal(plain, Markup.Strip(text));

    [Theory]
    [InlineData("<color=red>Bob")]
    [InlineData("<b><size=99>")]
    [InlineData("</color>{0}<i>")]
    public void TypedNamesNeverBecomeMarkup(string typed)
    {
        var shown = string.Format(null, "<color=lime>{0}</color> won", Markup.Plain(typed));
        Assert.Equal(typed + " won", Markup.Strip(shown));
        Assert.Equal(typed.ToUpperInvariant() + " WON", Markup.Strip(shown.ToUpperInvariant()));
        for (var cut = 1; cut < typed.Length + 1; cut++)
            Assert.Equal(Markup.Strip(Markup.Plain(typed)[..cut]), typed[..Markup.Strip(Markup.Plain(typed)[..cut]).Length]);
    }

    [Fact]
    public void WordsWrapAndOverlongOnesAreParted()
    {
        var word = Set("hello").Size;
        var lines = Set("hello hello hello", word.X + 1);
        Assert.Equal(3, lines.LineCount);
        Assert.Equal(word.X, lines.Size.X);
        Assert.InRange(Set("hellohellohello", word.X + 1).LineCount, 3, 4);
        Assert.Equal(2, Set("一二三四五六七八", Set("一二三四").Size.X + 1).LineCount);
        Assert.Equal(3, Set("a\n\nb").LineCount);
    }

    [Fact]
    public void TextFitsOrIsCutWithDots()
    {
        var full = Set("A rather long title").Size;
        var fitted = Set("A rather long title", full.X * 0.7f, full.Y, new TextStyle { MinSize = 5, Wraps = false });
        Assert.InRange(fitted.UsedSize, 5, 9);
        Assert.True(fitted.Size.X <= full.X * 0.7f);

        var cut = Set("A rather long title", full.X * 0.5f, full.Y, new TextStyle { Overflow = TextOverflow.Ellipsis, Wraps = false });
        Assert.True(cut.IsCut);
        Assert.All(cut.Letters, l => Assert.True(l.Place.XMax <= full.X * 0.5f + 0.5f));
        Assert.False(Set("A rather long title", full.X + 1, full.Y, new TextStyle { Overflow = TextOverflow.Ellipsis }).IsCut);
    }

    [Fact]
    public void ArabicJoinsAndRunsFromRightToLeft()
    {
        static string Drawn(string text)
        {
            var letters = new List<Letter>();
            Markup.Read(text, true, letters, null);
            Arabic.Join(letters);
            Arabic.Order(letters);
            return string.Concat(letters.Select(l => char.ConvertFromUtf32(l.Rune)));
        }
        Assert.Equal("\uFEE2\uFEE0\uFEB3", Drawn("سلم"));
        Assert.Equal("\uFEE1\uFEFC\uFEB3", Drawn("سلام"));
        Assert.Equal("12 \uFE8F\uFE8E\uFE91", Drawn("باب 12"));
        Assert.Equal("level \uFE8F\uFE8E\uFE91", Drawn("level باب"));
    }

    [Fact]
    public void CaretsAndLinksFindTheirPlaces()
    {
        var layout = Set("ab <link=shop>here</link>\ncd");
        var start = layout.CaretAt(0);
        var second = layout.CaretAt(1);
        Assert.True(second.Place.X > start.Place.X);
        Assert.Equal(1, layout.IndexAt(second.Place + new Vector2(0.1f, 2)));
        Assert.Null(layout.LinkAt(start.Place + new Vector2(1, 2)));
        Assert.Equal("shop", layout.LinkAt(layout.CaretAt(15).Place + new Vector2(1, 2)));
        Assert.Equal(26, layout.IndexAt(new Vector2(0, 20)));
    }

    [Fact]
    public void ALetterThatNoFontHasIsSeenAsABox()
    {
        var warnings = new List<string>();
        Log.Current.Add(l => warnings.Add(l.Text));
        Assert.NotEmpty(Set("\U0005F123").Letters);
        Assert.Equal(["No font has the letter U+5F123."], warnings);
    }

    [Fact]
    public void ALabelKeepsItsKeyAndMeasuresWhatItShows()
    {
        Label.Translator = key => key + " (de)";
        var panel = new SceneObject("panel") { Width = 60 };
        panel.Add<Column>();
        var label = new SceneObject("label", panel).Add<Label>();
        label.Key = "Ship";
        label.Key = label.Key;
        Assert.Equal("Ship (de)", label.Text);
        var one = label.Object.Height;
        label.Text = "Many more words than fit into one line";
        Assert.True(label.Object.Height > one * 2);
        Assert.Equal(label.Object.Height, label.Layout.Size.Y);
        Assert.Equal(panel.Height, label.Object.Height);
    }
}
