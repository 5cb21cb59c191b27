/*
 * Checks how XML templates turn into scene objects. A test hands named XML texts to With, or a
 * single one to Of, fetches a template by its path, makes a copy and inspects the components of
 * that copy. The names given to With begin with a folder such as Chat or A and end in .xml, while
 * Get and the attributes that refer to templates leave out both: "Chat/Cells/Cell.xml" is found as
 * "Cells/Cell".
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Tests;

public sealed class TemplateTests : TemplateFolder
{
    /// <summary>
    /// Several tests refer to this template, and the width of 30 is how they recognise it: a part
    /// that is 30 wide without saying so itself must have come from here.
    /// </summary>
    private static readonly (string, string) Cell =
        ("Chat/Cells/Cell.xml", "<Object component='SamplePart' width='30'/>");

    /// <summary>
    /// The style "big" sets only its size of 20 and takes the red from its base "text". Both parts
    /// name the field "tabs", so they are gathered in one list in the order of the XML.
    /// </summary>
    [Fact]
    public void A_copy_is_filled_before_its_first_hook_and_points_into_itself()
    {
        var template = With(Cell,
            ("Framework/Styles/texts.xml",
                "<Styles><Style name='text' size='12' color='red'/><Style name='big' base='text' size='20'/></Styles>"),
            ("Chat/MenuPrefabs/Panel.xml", """
                <Object component="SamplePanel" width="200" columns="3" cell="Cells/Cell">
                  <Label field="title" style="big">
                    News of
                    the day
                  </Label>
                  <Column anchor="bottom wide" height="40">
                    <SamplePart field="tabs" clicked="Press(1)" partner="second"/>
                    <SamplePart field="tabs" name="second" clicked="Press(2, ', please')" typed="Take" shift="3 4"/>
                  </Column>
                </Object>
                """)).Get("MenuPrefabs/Panel");
        // Columns and cell are already set on the template itself, before a copy exists.
        Assert.Equal(3, template.Get<SamplePanel>()!.Columns);
        Assert.Equal(30, template.Get<SamplePanel>()!.Cell!.Prototype.Width);

        // This copy is made only to be left alone: at the end it must have seen nothing but its
        // own creation, although the events of the other copy were raised.
        var first = template.Make<SamplePanel>();
        var panel = template.Make<SamplePanel>();

        Assert.Equal("Panel(Clone)", panel.Object.Name);
        // The hook records the title and the number of tabs, so both were in place when it ran. It
        // also shows that the line breaks and indentation around the title's words shrink to
        // single spaces.
        Assert.Equal(["created News of the day 2"], panel.Calls);
        Assert.Equal((20, new Color(1, 0, 0)), (panel.Title.Size, panel.Title.Color));
        // Assert.Same compares references: the partner has to be the part in this copy, not its
        // counterpart in the template or in the first copy.
        Assert.Same(panel.Tabs[1], panel.Tabs[0].Partner);
        Assert.Equal(new Vector2(3, 4), panel.Tabs[1].Shift);
        Assert.True(panel.Tabs[0].Object.IsBelow(panel.Object));

        panel.Tabs[0].Clicked.Raise();
        // The quoted argument keeps its leading comma and space, which gives "press 2, please".
        // The method named by "typed" receives the raised value instead, hence "take x".
        panel.Tabs[1].Clicked.Raise();
        panel.Tabs[1].Changed.Raise("x");
        Assert.Equal(["press 1", "press 2, please", "take x"], panel.Calls.Skip(1));
        Assert.Single(first.Calls);
    }

    [Fact]
    public void Widgets_and_templates_nest()
    {
        // Box.xml becomes an element of its own. "caption.size" reaches the element named caption
        // inside it, the text "Hello" ends up in that label, and "shift" goes to the root, which
        // keeps its width of 50.
        var row = With(Cell,
            ("Framework/Widgets/Box.xml", "<SamplePart width='50'><Label name='caption'/></SamplePart>"),
            ("Chat/Row.xml",
                    "<Object><Box caption.size='7' shift='1 2'>Hello</Box><Use template='Cells/Cell' height='9'/></Object>"))
                .Get("Row").Make();
        var box = row.Children[0];
        Assert.Equal((50f, new Vector2(1, 2), 7f, "Hello"),
            (box.Width, box.Get<SamplePart>()!.Shift, box.GetBelow<Label>()!.Size, box.GetBelow<Label>()!.Text));
        // The width comes from the cell, the height from the attribute on Use.
        Assert.Equal(new Vector2(30, 9), row.Children[1].Size);
    }

    [Fact]
    public void A_frames_open_fields_and_methods_belong_to_the_panel_that_uses_it()
    {
        // The fields and HandleClose named here are looked up on the component that the user of
        // the frame chooses. The field of "extra" may stay unmatched: Own.xml leaves it as it is
        // and still gets its panel, with 0 tabs.
        const string frame = """
            <Object>
              <Label field="title"/>
              <SamplePart name="cross" field="close" clicked="HandleClose"/>
              <SamplePart name="extra" field="notEveryPanelHasThis"/>
              <Object name="body" with="ContentSlot"/>
            </Object>
            """;
        var templates = With(("Framework/Widgets/Frame.xml", frame),
            ("Chat/Plain.xml", "<Frame component='SamplePanel' extra.field='tabs'><Label>Inside</Label></Frame>"),
            ("Chat/Own.xml", "<Frame component='SamplePanel' cross.clicked='Press(5)'/>"));

        var plain = templates.Get("Plain").Make<SamplePanel>();
        // The two spaces in "created  1" surround an empty title. The 1 is the "extra" part, which
        // "extra.field" has moved into the tabs.
        plain.Close!.Clicked.Raise();
        Assert.Equal(["created  1", "close"], plain.Calls);
        // The label was written directly below Frame, but its place is in "body", the element with
        // the ContentSlot.
        Assert.Equal("Inside", plain.Object.Find("body/Label")!.Get<Label>()!.Text);

        var own = templates.Get("Own").Make<SamplePanel>();
        // "cross.clicked" replaces the frame's HandleClose and isn't added to it, so "close" must
        // not appear among the calls.
        own.Close!.Clicked.Raise();
        Assert.Equal(["created  0", "press 5"], own.Calls);
    }

    [Fact]
    public void Values_are_read_by_the_type_of_their_member()
    {
        // An empty flag means null, and two edges are repeated to make four. Words are divided by
        // "|" alone, so that "Yes, sir" stays whole, while counts may be divided by spaces and
        // commas alike.
        var values = With(Cell, ("A/Values.xml", """
            <SampleValues number="-0.5" flag="" color="#ff000080" edges="1 2" area="1 2 3 4" kind="very large" gradient="white, black 0.25, clear"
                          points="1 2 | 3 4" counts="5 6, 7" words="Yes, sir | No" cells="Cells/Cell|Values"/>
            """)).Get("Values").Make<SampleValues>();

        Assert.Equal((-0.5, null, SampleSize.VeryLarge), (values.Number, values.Flag, values.Kind));
        Assert.Equal((Color.Of(255, 0, 0, 128), new Edges(1, 2, 1, 2), new Rect(1, 2, 3, 4)),
            (values.Color, values.Edges, values.Area));
        // The colours stand at 0, 0.25 and 1. 0.625 is halfway between the last two, so the alpha
        // there is halfway between 1 and 0.
        Assert.Equal((new Color(0, 0, 0), 0.5f), (values.Gradient!.At(0.25f), values.Gradient.At(0.625f).A));
        Assert.Equal([new(1, 2), new(3, 4)], values.Points);
        Assert.Equal([5, 6, 7], values.Counts);
        Assert.Equal(["Yes, sir", "No"], values.Words);
        Assert.Equal(["Cells/Cell", "Values"], values.Cells.Select(c => c.Path));
    }

    [Fact]
    public void The_order_of_attributes_does_not_matter()
    {
        // Value is written before its limit, and x before the fill and pivot that also decide the
        // place, yet 50 and 5 must both survive. The fill takes 10 from the parent's width of 100,
        // which leaves 90.
        var made = Of("<SamplePart value='50' limit='60' x='5' fill='10 0 0 0' pivot='0 0'/>")
            .Make(new SceneObject("parent") { SizeDelta = new(100, 100) });
        Assert.Equal(50, made.Get<SamplePart>()!.Value);
        Assert.Equal((new Vector2(90, 100), 5f), (made.Size, made.AnchoredPosition.X));
    }

    [Fact]
    public void A_name_means_the_nearest_element_with_that_name()
    {
        // Both rows have an "icon", so the second row's partner must not be the first match in the
        // whole list. "last" isn't in the row at all and is found one level further up; friends
        // keep the order in which they are named.
        var list = Of("""
            <Column>
              <Row><SamplePart partner="icon"/><SamplePart name="icon"/></Row>
              <Row><SamplePart partner="icon" friends="icon last"/><SamplePart name="icon"/></Row>
              <SamplePart name="last"/>
            </Column>
            """).Make();
        var second = list.Children[1];
        Assert.Same(second.Children[1].Get<SamplePart>(), second.Children[0].Get<SamplePart>()!.Partner);
        Assert.Equal([second.Children[1], list.Children[2]],
            second.Children[0].Get<SamplePart>()!.Friends.Select(f => f.Object));
    }
}
