using System.Diagnostics;
using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Tests;

public sealed class MistakeTests : TemplateFolder
{
    [Theory]
    [InlineData("<Nothing/>", "There is no component \"Nothing\".")]
    [InlineData("<SamplePrt/>", "Did you mean \"SamplePart\"?")]
    [InlineData("<Label field='titel'/>", "SamplePanel has no field \"titel\". Did you mean \"title\"?")]
    [InlineData("<Label field='calls'/>", "SamplePanel has no field \"calls\". It is [NotCopied].")]
    [InlineData("<Label field='part'/>", "<Label> isn't of type SamplePart, which SamplePanel.Part needs.")]
    [InlineData("<Row><SamplePart field='part'/><SamplePart field='part'/></Row>", "SamplePanel.Part is filled twice.")]
    [InlineData("<SamplePart clicked='Vanish'/>", "SamplePanel has no method \"Vanish\".")]
    [InlineData("<SamplePart clicked='Press'/>", "SamplePanel.Press doesn't take the arguments that \"Press\" gives.")]
    [InlineData("<SamplePart clicked='Press(many)'/>", "clicked: \"many\" should be a whole number.")]
    [InlineData("<SamplePart clicked='Press(1'/>", "\"Press(1\" should be a method's name")]
    [InlineData("<SamplePart typed='Press'/>",
        "SamplePanel.Press doesn't take the arguments that \"Press\" gives with the String from Changed.")]
    [InlineData("<SamplePart partner='nobody'/>", "No element is called \"nobody\".")]
    [InlineData("<SamplePart partner='word'/>", "\"word\" has no SamplePart.")]
    [InlineData("<Row><Row name='two'/><Row name='two'/><SamplePart partner='two'/></Row>",
        "2 elements are called \"two\".")]
    [InlineData("<Label colour='red'/>", "<Label> has no \"colour\". Did you mean \"color\"?")]
    [InlineData("<Label color='ocean'/>", "color: \"ocean\" should be a colour")]
    [InlineData("<Label align='sideways'/>", "align: \"sideways\" should be one of UpperLeft")]
    [InlineData("<Image sprite='no.such'/>", "sprite: There is no sprite \"no.such\".")]
    [InlineData("<Image width='wide'/>", "width: \"wide\" should be a number.")]
    [InlineData("<Image style='plian'/>", "There is no style \"plian\". Did you mean \"plain\"?")]
    [InlineData("<Row style='tinted'/>", "The style sets \"color\". <Row> has no \"color\".")]
    [InlineData("<Image>Text</Image>", "<Image> shows no text: put \"Text\" into a <Label>.")]
    [InlineData("<Use template='Tset'/>", "There is no template \"Tset\". Did you mean \"Test\"?")]
    [InlineData("<Use template='Test'/>", "Test would contain itself.")]
    public void A_mistake_is_reported_with_its_line(string element, string expected)
    {
        var mistakes = With(
            ("A/Styles/all.xml", "<Styles><Style name='plain' fill='1'/><Style name='tinted' color='red'/></Styles>"),
            ("A/Test.xml",
                $"<Object component='SamplePanel'>\n<Label field='title' name='word'/>\n{element}\n</Object>")).Check();

        Assert.Contains(expected, Assert.Single(mistakes));
        Assert.Matches(@"^templates/A/Test\.xml\(3\): ", mistakes[0]);
    }

    /// <summary>A template that somebody has sent could otherwise stop the game for hours.</summary>
    [Theory]
    [InlineData("Press{0}x")]
    [InlineData("Press({0}x{0}({0}")]
    [InlineData("Press(1,{0}'x'{0}y)")]
    [InlineData("Press(1){0}x")]
    public void Any_number_of_spaces_is_read_quickly(string call)
    {
        var watch = Stopwatch.StartNew();
        var mistakes = With(("A/Test.xml",
            $"<Object component='SamplePanel'><Label field='title'/><SamplePart clicked=\"{string.Format(CultureInfo.InvariantCulture, call, new string(' ', 100_000))}\"/></Object>")).Check();
        Assert.Contains("should be a method's name", Assert.Single(mistakes));
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 10);
    }

    [Fact]
    public void A_mistake_in_a_widget_is_reported_where_it_is()
    {
        var mistakes = With(
            ("A/Widgets/Frame.xml", "<Column>\n<Label field='titel'/>\n<Label field='spare'/></Column>"),
            ("A/Panel.xml", "<Frame component='SamplePanel'/>")).Check();
        Assert.EndsWith("A/Widgets/Frame.xml(2): SamplePanel has no field \"titel\". Did you mean \"title\"?",
            Assert.Single(mistakes), StringComparison.Ordinal);
    }

    [Fact]
    public void Files_are_checked_together()
    {
        var mistakes = With(
            ("A/Bad.xml", "<Object component='SamplePanel'/>"), ("B/Good.xml", "<Object/>"),
            ("A/Broken.xml", "<Object>"), ("A/Free.xml", "<Object field='title'/>"),
            ("A/Styles/a.xml",
                "<Styles><Style name='a' base='b'/>\n<Style name='b' base='a'/>\n<Style name='c' color='ocean'/></Styles>"),
            ("B/One.xml", "<Label style='c'/>"), ("B/Two.xml", "<Label style='c'/>")).Check();
        string[] expected =
        [
            "A/Bad.xml(1): SamplePanel.Title is left unfilled", "A/Broken.xml(1): ",
            "A/Free.xml(1): No element above has a component=",
            "a.xml(1): The style builds on itself", "a.xml(2): The style builds on itself",
            "a.xml(3): color: \"ocean\"",
        ];
        Assert.Equal(expected.Length, mistakes.Count);
        Assert.All(expected, text => Assert.Contains(mistakes, m => m.Contains(text, StringComparison.Ordinal)));
    }

    [Fact]
    public void A_template_that_exists_twice_is_reported_with_both_files()
    {
        With(("A/Same.xml", "<Object/>"), ("B/Same.xml", "<Object/>"));
        Game.ExpectError("B/Same.xml: \"Same\" is also in");
    }

    [Fact]
    public void A_bad_file_is_logged_when_it_is_needed_and_leaves_the_rest_usable()
    {
        var templates = With(("A/Bad.xml", "<Label size='big'>Still here</Label>"));
        Assert.Null(templates.Find("Gone"));
        Assert.Contains("Did you mean \"Bad\"?", Assert.Throws<ArgumentException>(() => templates.Get("Bat")).Message);
        Assert.Equal("Still here", templates.Get("Bad").Make<Label>().Text);
        Game.ExpectError("A/Bad.xml(1): size: \"big\" should be a number.");
    }
}
