/*
 * Tests the layout of stat lists and of frames that take their height from what they hold. The
 * widgets are made from the real templates, so a change to StatList, Panel, ScrollArea or HelpLine
 * can break the expected numbers. HeightOfContent works during frames, while the stat lists are
 * checked straight after Show.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class FrameTests : ListFixture
{
    [Fact]
    public void The_bars_and_numbers_of_a_list_are_aligned_in_columns()
    {
        var list = Templates.Current.Get("Widgets/StatList").Make<StatList>(canvas);
        list.Object.Size = new Vector2(232, 200);
        // The rows differ on purpose: short and long numbers, one without a bar, and changes for
        // better and worse. One row's width must not shift another's columns.
        list.Show([new("HP", "5", 0.5f), new("Attack", "1.02/1.36", 0.5f, new(true, "0.17", 0.6f)), new("Type",
            "Quite a long mineral"), new("Run", "12", 1, new(false, "-1", 0.6f))]);
        var lines = list.rows.GetAll<AttributeMenuItem>();
        Assert.Single(lines.Where(static line => line.barFrame.Active)
            .Select(static line => (line.barFrame.LocalPosition.X, line.barFrame.Width)).Distinct());
        Assert.Single(lines.Select(static line => RightEdge(line.barText.Object)).Distinct());

        list.Show([new("HP", "5", 0.5f)]);
        // Without any change to show, the number ends 4 short of the right edge, which lies half
        // the width from the centre.
        Assert.Equal(list.rows.Width / 2 - 4, RightEdge(list.rows.GetAll<AttributeMenuItem>()[^1].barText.Object));

        // The position marks the pivot, so the part of the width to its right is added: half of it
        // for a pivot of 0.5, nothing for a pivot of 1.
        static float RightEdge(SceneObject thing) => thing.LocalPosition.X + thing.Width * (1 - thing.Pivot.X);
    }

    /// <summary>Otherwise the tab between the two would move away from under the hand.</summary>
    [Fact]
    public void A_list_has_room_for_the_stats_that_can_take_its_place()
    {
        var list = Templates.Current.Get("Widgets/StatList").Make<StatList>(canvas);
        Stat[] few = [new("HP", "5")], many = [new("HP", "5"), new("Attack", "1"), new("Run", "12")];
        // The list reserves the height of the longer of the two sets, so three rows with one in
        // reserve are as high as one row with three in reserve.
        list.Show(many, others: few);
        var height = list.rows.Height;
        list.Show(few, others: many);
        Assert.Equal(height, list.rows.Height);
    }

    /// <summary>
    /// Three rows of 40 with two gaps of 2 come to 38 + 8 + 120 + 4 = 170. By the same sum one row
    /// would need only 86, but the frame does not go below 90. Twenty rows would need far more than
    /// the upper limit of 262.
    /// </summary>
    [Theory]
    [InlineData(1, 90)]
    [InlineData(3, 38 + 8 + 3 * 40 + 2 * 2)]
    [InlineData(20, 300 - 38)]
    public void A_frame_is_as_high_as_what_it_holds_and_no_higher_than_the_window(int count, float height)
    {
        var frame = Templates.Current.Get("Widgets/Panel").Make(canvas);
        var list = Templates.Current.Get("Widgets/ScrollArea").Make<ScrollArea>(frame.GetBelow<Column>()!.Object);
        list.Object.GetOrAdd<LayoutElement>().Grow = 1;
        for (var i = 0; i < count; i++) _ = new SceneObject("row", list.ContentObject) { Size = new Vector2(50, 40) };
        // Starts at 100, so the case of 90 shows that the frame also shrinks.
        frame.Size = new Vector2(200, 100);
        frame.Add<HeightOfContent>();
        game.Frame();
        Assert.Equal(height, frame.Height);
    }

    /// <summary>The frame has room however low it begins, and with the larger letters of a smaller window.</summary>
    [Fact]
    public void A_frame_has_room_for_its_texts()
    {
        (game.Window.Width, game.Window.Height) = (1920, 1080);
        canvas.Get<Canvas>()!.ScaleFactor = 3;
        var frame = Templates.Current.Get("Widgets/Panel").Make(canvas);
        for (var i = 0; i < 4; i++)
            Templates.Current.Get("Widgets/HelpLine").Make(frame.GetBelow<Column>()!.Object).GetBelow<Label>()!.Text =
                "A good engine dodges some of them.";
        frame.Size = new Vector2(200, 100);
        frame.Add<HeightOfContent>();
        HasRoom();
        (game.Window.Width, game.Window.Height) = (1200, 675);
        canvas.Get<Canvas>()!.ScaleFactor = 2;
        HasRoom();

        // Measures each active label at the width it really got: the height its text needs there
        // must not exceed the height of its object. It runs again after the window and scale
        // change, on the same frame, so the height must be worked out anew.
        void HasRoom()
        {
            game.Frames(3);
            Assert.All(frame.GetAll<Label>(includeInactive: false),
                static label => Assert.InRange(label.NaturalSize(label.Object.Width).Y, 0, label.Object.Height));
        }
    }
}
