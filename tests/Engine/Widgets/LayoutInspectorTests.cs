using Quorvane.Kit;

namespace Quorvane.Engine.Tests;

public sealed class LayoutInspectorTests : IDisposable
{
    private readonly TestGame game = new();
    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void A_button_cut_off_by_its_list_is_a_mistake_unless_the_list_scrolls_that_way(bool scrolls, int mistakes)
    {
        var list = Background(200, 40, new Color(0, 0, 0));
        list.Active = false;
        list.Add<Mask>();
        var area = list.Add<ScrollArea>();
        (area.Horizontal, area.Vertical, area.ContentObject) = (scrolls, true, new SceneObject("content", list));
        var button = new SceneObject("last", area.ContentObject) { Size = new(60, 20), LocalPosition = new(90, 0, 0) };
        button.Add<Image>().Color = new Color(0, 1, 0);
        button.Add<Button>();
        list.Active = true;
        game.Frames(2);
        Assert.Equal(mistakes,
            LayoutInspector.Inspect().Count(static mistake => mistake.Contains("cut off", StringComparison.Ordinal)));
    }

    [Theory]
    [InlineData("Go", 0)]
    [InlineData("Back to the starbase", 1)]
    public void A_text_that_doesnt_fit_on_its_button_is_a_mistake(string text, int mistakes)
    {
        foreach (var style in (TextStyle[])
        [
            new() { Wraps = false }, new() { Wraps = false, Overflow = TextOverflow.Ellipsis }, new() { MinSize = 6 }
        ])
        {
            var button = Background(50, 20, new Color(0, 0, 1));
            (button.Get<Image>()!.Kind, button.Get<Image>()!.Sprite) =
                (ImageKind.Sliced, Sprites.Current.Find("white"));
            var label = new SceneObject("text", button) { Size = new(50, 20) }.Add<Label>();
            (label.Text, label.Style) = (text, style);
            game.Frames(2);
            Assert.Equal(mistakes, Math.Min(1, LayoutInspector.Inspect().Count));
            button.Parent!.Destroy();
        }
    }

    [Theory]
    [InlineData("Won in {0}.", 1)]
    [InlineData("Won in 2 m.", 0)]
    public void An_unfilled_placeholder_is_a_mistake(string text, int mistakes)
    {
        var label =
            new SceneObject("text", Background(200, 20, new Color(0, 0, 1))) { Size = new(200, 20) }.Add<Label>();
        label.Text = text;
        game.Frames(2);
        Assert.Equal(mistakes, LayoutInspector.Inspect().Count);
    }

    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(2, 0)]
    public void A_notice_may_hide_a_text_but_not_half_of_it(float size, int mistakes)
    {
        var background = Background(200, 100, new Color(0, 0, 1));
        foreach (var (text, width) in (ReadOnlySpan<(string, float)>)[("Power 20", 1), ("Task done", size)])
        {
            var plate = new SceneObject(text, background) { Size = new(60 * width, 20 * width) };
            plate.Add<Button>();
            (plate.Add<Image>().Kind, plate.Get<Image>()!.Sprite) = (ImageKind.Sliced, Sprites.Current.Find("white"));
            new SceneObject("text", plate) { Size = new(60, 20) }.Add<Label>().Text = text;
        }
        game.Frames(2);
        Assert.Equal(mistakes,
            LayoutInspector.Inspect().Count(static mistake => mistake.Contains("text and", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_background_without_sprite_or_colour_is_a_mistake()
    {
        Background(200, 100, Color.White);
        game.Frames(2);
        Assert.Contains(LayoutInspector.Inspect(),
            static mistake => mistake.Contains("blank white", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void A_row_can_be_pressed_only_if_something_in_it_catches_the_pointer(bool feels, int mistakes)
    {
        var row = new SceneObject("row", Background(200, 100, new Color(0, 0, 0)));
        row.Add<Button>();
        new SceneObject("icon", row) { Size = new(16, 16) }.Add<Image>().CatchesPointer = feels;
        game.Frames(2);
        Assert.Equal(mistakes, LayoutInspector.Inspect()
            .Count(static mistake => mistake.Contains("can't be pressed", StringComparison.Ordinal)));
    }

    private static SceneObject Background(float width, float height, Color color)
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var background = new SceneObject("background", canvas.Object) { Size = new(width, height) };
        background.Add<Image>().Color = color;
        return background;
    }
}
