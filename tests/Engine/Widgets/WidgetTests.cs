using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class WidgetTests : IDisposable
{
    private readonly TestGame game = new(400, 300);
    private readonly Hand hand;
    private readonly SceneObject canvas = new("canvas");
    private readonly List<object> raised = [];

    public WidgetTests()
    {
        hand = new Hand(game);
        canvas.Add<Canvas>();
    }

    public void Dispose() => game.Dispose();

    private SceneObject Block(SceneObject parent, float width, float height)
    {
        var thing = new SceneObject("block", parent) { SizeDelta = new(width, height) };
        thing.Add<Image>();
        return thing;
    }

    [Fact]
    public void A_button_reports_clicks_only_while_it_can_be_used()
    {
        var panel = Block(canvas, 100, 100);
        var group = panel.Add<OpacityGroup>();
        var button = Block(panel, 50, 20).Add<Button>();
        button.Clicked.Add(button, () => raised.Add("click"));

        hand.Click(button.Object);
        group.Interactable = false;
        hand.Click(button.Object);
        Assert.True(button.Interactable);
        Assert.Equal(PressState.Disabled, button.State);
        group.Interactable = true;
        button.Interactable = false;
        hand.Click(button.Object);
        Assert.Single(raised);
        button.Click();
        Assert.Equal(2, raised.Count);
    }

    [Fact]
    public void A_colour_that_changes_under_the_pointer_stays()
    {
        var button = Block(canvas, 50, 20).Add<Button>();
        var image = button.Get<Image>()!;
        var middle = Hand.Middle(button.Object);
        hand.MoveTo(middle);
        image.Color = Color.Black;
        hand.MoveTo(middle + new Vector2(100, 0));
        Assert.Equal(Color.Black, image.Color);

        button.HighlightedColor = Color.White;
        hand.MoveTo(middle);
        Assert.Equal(Color.White, image.Color);
        hand.MoveTo(middle + new Vector2(100, 0));
        Assert.Equal(Color.Black, image.Color);
    }

    [Fact]
    public void A_slider_reports_only_real_changes_and_settles()
    {
        var slider = Block(canvas, 100, 10).Add<Slider>();
        (slider.Max, slider.IsWhole) = (10, true);
        slider.Changed.Add(slider, v =>
        {
            raised.Add(v);
            if (v > 5) slider.Value = 5;
        });
        slider.Value = 3.2f;
        slider.Value = 3;
        slider.Value = 9;
        Assert.Equal([3f, 9f, 5f], raised);
        slider.Max = 4;
        Assert.Equal(4f, raised[^1]);
        slider.Max = -1;
        Assert.Equal(0, slider.Value);
        slider.Max = 10;
        slider.SetSilently(7);
        var count = raised.Count;
        hand.Press(new(170, 150));
        Assert.Equal(2, slider.Value);
        Assert.Equal(count + 1, raised.Count);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void Taking_hold_of_a_sliders_handle_changes_nothing(int offset)
    {
        var slider = Block(canvas, 100, 10).Add<Slider>();
        var way = new SceneObject("way", slider.Object);
        way.Fill(7, 0, 7);
        slider.Knob = new SceneObject("knob", way) { SizeDelta = new(10, 10) };
        (slider.Max, slider.IsWhole, slider.Value) = (86, true, 50);
        var at = Hand.Middle(slider.Knob) + new Vector2(offset, 0);
        hand.Press(at);
        Assert.Equal(50, slider.Value);
        // From then on it follows each pixel.
        foreach (var pixels in (int[])[1, 20])
        {
            hand.MoveTo(at + new Vector2(pixels, 0));
            Assert.Equal(50 + pixels, slider.Value);
        }
    }

    [Fact]
    public void Taking_hold_of_a_scroll_bar_moves_nothing()
    {
        var area = Scrolling<ScrollArea>();
        area.ContentObject.SizeDelta = new(0, 400);
        var track = Block(area.Object, 10, 100);
        var bar = new ScrollBar { Thumb = Block(track, 0, 0) };
        track.Add(bar);
        game.Frame();
        area.VerticalPosition = 0.5f;
        game.Frame();
        var at = Hand.Middle(bar.Thumb) + new Vector2(0, 10);
        hand.Press(at);
        Assert.Equal(0.5f, area.VerticalPosition);
        hand.MoveTo(at + new Vector2(0, 15));
        Assert.Equal(0.7f, area.VerticalPosition, 0.001f);
        hand.Release();
        // A press beside the thumb moves it there.
        hand.Press(Hand.Middle(track) - new Vector2(0, 45));
        Assert.Equal(0, area.VerticalPosition);
    }

    [Fact]
    public void A_press_on_a_gliding_list_stops_it_and_counts()
    {
        var area = Scrolling<ScrollArea>();
        area.ContentObject.Add<Column>();
        for (var i = 0; i < 40; i++)
        {
            var row = Block(area.ContentObject, 100, 20).Add<Button>();
            row.Clicked.Add(row, () => raised.Add(row));
        }
        game.Frame();
        hand.Drag(new(200, 110), new(200, 190), 2);
        game.Frames(2);
        var moving = area.Offset.Y;
        game.Frame();
        Assert.NotEqual(moving, area.Offset.Y);
        hand.Press(new(200, 150));
        var held = area.Offset.Y;
        game.Frames(10);
        hand.Release();
        Assert.Equal((held, 1), (area.Offset.Y, raised.Count));
    }

    private InputField Field(float width)
    {
        var field = Block(canvas, width, 20).Add<InputField>();
        var label = new SceneObject("label", field.Object);
        label.Fill();
        field.Label = label.Add<Label>();
        field.Caret = new SceneObject("caret", field.Object);
        return field;
    }

    /// <summary>Otherwise the text would run away under the pointer.</summary>
    [Fact]
    public void A_small_drag_in_a_long_text_selects_only_what_it_covers()
    {
        var field = Field(60);
        hand.Click(field.Object);
        hand.Type(new string('n', 100));
        game.Frame();
        var start = Hand.Middle(field.Object);
        hand.Press(start);
        for (var i = 0; i < 20; i++) hand.MoveTo(start - new Vector2(10 + i % 2, 0));
        Assert.InRange(field.SelectedText.Length, 1, 5);
        hand.Release();

        // What is left after a deletion fills the field.
        hand.Key(Key.End);
        for (var i = 0; i < 50; i++) hand.Key(Key.Backspace);
        Assert.InRange(field.Label.Object.DrawOffset.Place.X + field.Label.Layout.Size.X, 50, 60);
        for (var i = 0; i < 50; i++) hand.Key(Key.Backspace);
        Assert.Equal(0, field.Label.Object.DrawOffset.Place.X);
    }

    [Fact]
    public void A_field_that_cannot_be_used_takes_no_focus()
    {
        var field = Field(60);
        field.Interactable = false;
        hand.Click(field.Object);
        Assert.False(field.HasFocus);
    }

    [Fact]
    public void A_full_field_ends_with_a_whole_character()
    {
        var field = Field(60);
        field.Limit = 4;
        field.Text = "abc🚀";
        Assert.Equal("abc", field.Text);
        hand.Click(field.Object);
        hand.Type("🚀");
        Assert.Equal("abc", field.Text);
        hand.Key(Key.Backspace);
        hand.Type("🚀");
        Assert.Equal("ab🚀", field.Text);
    }

    [Fact]
    public void Parts_of_a_text_are_selected_cut_and_replaced()
    {
        var field = Field(200);
        hand.Click(field.Object);
        hand.Type("red blue green");
        void With(Key held, params Key[] keys)
        {
            hand.Key(held, hold: true);
            foreach (var key in keys) hand.Key(key);
            hand.Key(held);
        }

        With(Key.LeftControl, Key.Backspace);
        Assert.Equal("red blue ", field.Text);
        With(Key.LeftShift, Key.LeftArrow, Key.LeftArrow);
        Assert.Equal("e ", field.SelectedText);
        With(Key.LeftControl, Key.X, Key.A, Key.C);
        Assert.Equal(("red blu", "red blu"), (field.Text, Screen.Current.Clipboard));
        hand.Type("x");
        Assert.Equal("x", field.Text);
        hand.Drag(Hand.Middle(field.Object) + new Vector2(90, 0), Hand.Middle(field.Object) - new Vector2(98, 0));
        Assert.Equal("x", field.SelectedText);
        hand.Key(Key.RightArrow);
        Assert.Equal((1, ""), (field.CaretIndex, field.SelectedText));
    }

    /// <summary>Arabic is read to the left, and a name within it is passed the same way.</summary>
    [Fact]
    public void Arrow_keys_move_the_caret_where_they_point()
    {
        var field = Field(200);
        hand.Click(field.Object);
        hand.Type("باب Rex باب");
        hand.Key(Key.RightArrow);
        Assert.Equal(10, field.CaretIndex);
        hand.Key(Key.Home);
        for (var i = 0; i < 5; i++) hand.Key(Key.LeftArrow);
        Assert.Equal(5, field.CaretIndex);
        hand.Key(Key.LeftShift, hold: true);
        hand.Key(Key.LeftArrow);
        hand.Key(Key.LeftShift);
        Assert.Equal("e", field.SelectedText);
        hand.Key(Key.LeftArrow);
        Assert.Equal(6, field.CaretIndex);
    }

    [Fact]
    public void A_focused_text_field_gets_the_keys_instead_of_the_scene()
    {
        var field = Field(200);
        field.Filter = (_, _, c) => char.IsDigit(c) ? '\0' : c;
        field.Limit = 5;
        field.Changed.Add(field, raised.Add);
        field.Submitted.Add(field, t => raised.Add("submit " + t));
        var listener = new KeyProbe();
        new SceneObject("scene").Add(listener);

        hand.Click(field.Object);
        hand.Type("<b>1x2");
        Assert.Equal("<b>x", field.Text);
        Assert.Equal("<b>x", field.Label.Text);
        hand.Key(Key.LeftArrow);
        hand.Key(Key.Backspace);
        hand.Type("éöü");
        Assert.Equal("<béöx", field.Text);
        hand.Key(Key.Return);
        Assert.Equal("submit <béöx", raised[^1]);
        Assert.Empty(listener.Keys);

        // Escape isn't a letter.
        hand.Key(Key.Escape);
        Assert.Equal((false, Key.Escape), (field.HasFocus, listener.Keys.Single()));
        listener.Keys.Clear();
        hand.Click(new Vector2(5, 5));
        hand.Key(Key.Escape);
        Assert.Equal([Key.Escape], listener.Keys);
        var before = raised.Count;
        field.SetSilently("new");
        Assert.Equal(before, raised.Count);
        field.Text = "other";
        Assert.Equal("other", raised[^1]);
    }

    private sealed class KeyProbe : Component
    {
        public readonly List<Key> Keys = [];
        protected override void OnKey(Key key) => Keys.Add(key);
    }

    private T Scrolling<T>() where T : ScrollArea, new()
    {
        var area = new T { Ends = ScrollEnds.Clamped };
        var thing = Block(canvas, 100, 100);
        area.ContentObject = new SceneObject("content", thing);
        thing.Add(area);
        return area;
    }

    [Fact]
    public void A_scroll_area_moves_glides_and_reports_its_position()
    {
        var area = Scrolling<ScrollArea>();
        area.ContentObject.Add<Column>();
        area.Scrolled.Add(area, p => raised.Add(p.Y));
        game.Frame();
        Assert.Equal(0, area.VerticalPosition);
        for (var i = 0; i < 10; i++) Block(area.ContentObject, 100, 30);
        game.Frame();
        Assert.Equal(1f, raised[^1]);

        hand.Drag(new(200, 120), new(200, 160));
        Assert.InRange(area.Offset.Y, 40, 100);
        var after = area.Offset.Y;
        game.Frames(5);
        Assert.True(area.Offset.Y > after);
        area.VerticalPosition = 1;
        // A quarter of the visible part, unless set otherwise.
        hand.Scroll(new(200, 150), -1);
        Assert.Equal(25, area.Offset.Y);
        area.WheelStep = 40;
        hand.Scroll(new(200, 150), -1);
        Assert.Equal(65, area.Offset.Y);
        hand.Scroll(new(200, 150), -100);
        Assert.Equal(0, area.VerticalPosition);
        Assert.Equal(200, area.Offset.Y);
        area.VerticalPosition = 1;
        Assert.Equal(0, area.Offset.Y);
    }

    [Fact]
    public void A_list_that_opens_short_can_be_scrolled_once_it_has_grown()
    {
        var area = Scrolling<ScrollArea>();
        area.ContentObject.Add<Column>();
        area.ContentObject.Width -= 10;
        new SceneObject("bar", area.Object).Add(new ScrollBar { Thumb = new SceneObject("thumb", area.Object) });
        game.Frames(2);
        for (var i = 0; i < 10; i++) Block(area.ContentObject, 90, 30);
        game.Frames(2);
        Assert.Equal((200, -10), (area.Range.Y, area.ContentObject.SizeDelta.X));
    }

    private sealed class Rows(Template cell) : IListSource
    {
        public readonly List<float> Heights = [];
        public int Made;
        public int Count => Heights.Count;
        public float HeightOf(int row) => Heights[row];
        public SceneObject CellFor(RecyclingList list, int row)
        {
            Made++;
            var made = list.Cell(cell);
            made.Name = "row " + row;
            return made;
        }
    }

    [Fact]
    public void A_recycling_list_keeps_only_visible_rows_alive()
    {
        var list = Scrolling<RecyclingList>();
        var rows = new Rows(new Template("cell", SceneObject.Apart("cell")));
        for (var i = 0; i < 5000; i++) rows.Heights.Add(10 + i % 3 * 5);
        list.Source = rows;
        game.Frame();
        Assert.Equal(74995f, list.TotalHeight, 20f);
        var alive = list.ContentObject.Children.Count;
        Assert.InRange(alive, 6, 9);

        list.JumpTo(2500);
        game.Frame();
        Assert.Equal("row 2500", list.CellOf(2500)!.Name);
        Assert.Equal(-list.TopOf(2500), list.CellOf(2500)!.AnchoredPosition.Y);
        Assert.InRange(list.ContentObject.Children.Count, alive, alive + 2);
        Assert.Null(list.CellOf(0));

        rows.Heights[2500] = 60;
        list.Resize(2500);
        game.Frame();
        Assert.Equal(60, list.CellOf(2500)!.Height);
        Assert.Equal(-list.TopOf(2501), list.CellOf(2501)!.AnchoredPosition.Y);

        rows.Heights.RemoveRange(3, 4997);
        list.Reload();
        game.Frame();
        Assert.Equal(0, list.Offset.Y);
        Assert.Equal(3, list.Cells.Count());
    }

    [Fact]
    public void A_drop_down_opens_over_everything_and_closes_on_a_choice_or_a_tap_elsewhere()
    {
        var box = Block(canvas, 80, 20);
        var drop = Choice(box, ["one", "two", "three"]);
        drop.Changed.Add(drop, v => raised.Add(v));

        hand.Click(box);
        game.Frame();
        Assert.True(drop.IsOpen);
        hand.Click(new Vector2(200, 150 - 10 - 30));
        Assert.Equal([1], raised);
        Assert.Equal("two", drop.Label.Text);
        Assert.False(drop.IsOpen);
        hand.Click(box);
        hand.Click(new Vector2(5, 5));
        Assert.False(drop.IsOpen);
        Assert.Single(raised);
    }

    /// <summary>The window has room for seven entries below the field.</summary>
    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(19, 1, 14)]
    public void A_long_choice_stays_in_the_window_and_shows_what_is_chosen(int chosen, int line, int expected)
    {
        var drop = Choice(Block(canvas, 80, 20), [.. Enumerable.Range(0, 20).Select(static i => $"{i}")]);
        drop.SetSilently(chosen);
        hand.Click(drop.Object);
        game.Frame();
        hand.Click(new Vector2(200, 150 - 10 - 20 * line - 10));
        Assert.Equal(expected, drop.Value);
    }

    private DropDown Choice(SceneObject box, List<string> options)
    {
        var list = new SceneObject("list", box);
        var content = new SceneObject("content", list);
        content.Add<Column>();
        var entry = Block(content, 80, 20);
        entry.Add<Button>();
        new SceneObject("text", entry).Add<Label>();
        var area = new ScrollArea { ContentObject = content };
        list.Add(area);
        var drop = new DropDown { Label = new SceneObject("label", box).Add<Label>(), List = area, Options = options };
        box.Add(drop);
        return drop;
    }
}
