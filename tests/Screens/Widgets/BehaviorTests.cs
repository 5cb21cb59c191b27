/*
 * Tests small widgets one at a time: a bar made of blocks, objects that destroy themselves,
 * followers, backgrounds, rotating tips and a sideways list. Each test that needs a scene puts
 * boxes on the canvas inherited from ListFixture and adds the component under test. Most
 * components do their work when the game runs a frame, so the checks follow game.Frame or
 * game.Frames; the progress bar is driven by direct calls instead.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class BehaviorTests : ListFixture
{
    private SceneObject Box(float width, float height, SceneObject? parent = null) =>
        new("box", parent ?? canvas) { Size = new Vector2(width, height) };

    private static readonly Color Lost = new(0.1f, 0, 0), Shown = new(0, 1, 0);

    /// <summary>
    /// The margins and the spacing all differ from zero, and top differs from bottom, so a
    /// forgotten one shows up in the sizes checked below.
    /// </summary>
    private QVSProgressBar Bar(int blocks)
    {
        var bar = new QVSProgressBar
        {
            block = TemplateOf("<Image />"), value = blocks, marginLeft = 5, marginRight = 5, marginTop = 1,
            marginBottom = 2, spacing = 2, LossColor = Lost, ShowColor = Shown,
        };
        Box(100, 20).Add(bar);
        return bar;
    }

    [Fact]
    public void Blocks_share_the_bar()
    {
        var bar = Bar(4);
        bar.Refresh();
        // The width of 100 less margins of 5 and 5 and three gaps of 2 leaves 84, so each block is
        // 21 wide. The first centre is -50 + 5 + 10.5 = -34.5 and the next ones follow at steps of
        // 23. The height is 20 - 1 - 2 = 17.
        Assert.Equal([-34.5f, -11.5f, 11.5f, 34.5f], bar.blocks.Select(static b => b.Object.LocalPosition.X));
        Assert.Equal(new Vector2(21, 17), bar.blocks[0].Object.Size);
    }

    [Fact]
    public void Blocks_are_lost_by_share_or_by_number()
    {
        var bar = Bar(5);
        bar.Refresh();
        bar.SetPercentage(0.5f);
        // Half of five blocks is 2.5: two are shown in full, the third at half alpha and the rest
        // in the loss colour.
        Assert.Equal([Shown, Shown, Shown.WithAlpha(0.5f), Lost, Lost], bar.blocks.Select(static b => b.Color));
        bar.SetPercentage(1);
        Assert.All(bar.blocks, static b => Assert.Equal(Shown, b.Color));
        bar.SetCount(2);
        // The number counts lost blocks from the front, whereas a share keeps the front blocks and
        // loses those at the end.
        Assert.Equal([Lost, Lost, Shown, Shown, Shown], bar.blocks.Select(static b => b.Color));
    }

    [Fact]
    public void Objects_with_a_limited_life_are_destroyed()
    {
        var (timed, auto, drifting) = (Box(1, 1), Box(1, 1), Box(1, 1));
        timed.Add<TimedLife>().lifetime = 0;
        auto.Add<AutoDestroy>().delayTime = 0.1f;
        drifting.Add<ObjectDestroyer>().distanceLimit = 0;
        game.Frame();
        // A lifetime of 0 ends within the first frame. A distance of 0 is not yet beyond a limit
        // of 0, so the object that has not moved stays alive.
        Assert.Equal((false, true, true), (timed.IsAlive(), auto.IsAlive(), drifting.IsAlive()));
        drifting.Position = new Vector3(-1, 0, 0);
        game.Frames(10);
        Assert.Equal((false, false), (auto.IsAlive(), drifting.IsAlive()));
    }

    [Fact]
    public void Followers_keep_up()
    {
        var target = Box(40, 30);
        target.Position = new Vector3(10, 20, 3);
        var frame = Box(1, 1).Add<FollowObject>();
        (frame.target, frame.ShouldResize) = (target, true);
        var behind = Box(1, 1).Add<FollowTargetZ>();
        behind.target = target;
        var beside = Box(7, 7).Add<FollowTargetXY>();
        beside.target = target;
        game.Frame();
        // The frame takes the target's size plus 5 each way: 40 + 5 and 30 + 5.
        Assert.Equal((target.Position, new Vector2(45, 35)), (frame.Object.Position, frame.Object.Size));
        // One further than the target's Z of 3.
        Assert.Equal(4, behind.Object.Position.Z);
        // Only X and Y are taken over; its own Z stays 0.
        Assert.Equal(new Vector3(10, 20, 0), beside.Object.Position);
    }

    /// <summary>
    /// The sprite is twice as wide as high and keeps that shape. For 200 by 150, a width of 200
    /// would give a height of only 100, so the height decides and the width becomes 300. For 400 by
    /// 100 the width decides and the height becomes 200.
    /// </summary>
    [Theory]
    [InlineData(200, 100, 200, 100)]
    [InlineData(200, 150, 300, 150)]
    [InlineData(400, 100, 400, 200)]
    public void A_background_covers_its_target(float width, float height, float wide, float high) =>
        Assert.Equal(new Vector2(wide, high),
            CoveringSize.Of(new Sprite { Width = 64, Height = 32 }, new Vector2(width, height)));

    [Fact]
    public void A_stage_is_continued_on_both_sides_of_its_picture()
    {
        var stage = Box(960, 600);
        stage.Add<Image>().Sprite =
            new Sprite { Texture = new Texture("stage", static () => []), X = 5, Y = 7, Width = 960, Height = 600 };
        stage.Add<StageEdges>();
        game.Frame();
        // The sky joins on above, the ground below.
        var (sky, next, ground) = (stage.Children[0], stage.Children[1], stage.Children[^3]);
        // The picture's top edge is at 300, half its height. The first strip starts there and is
        // 100 high, so the next starts at 400.
        Assert.Equal((300, 100, 400), (sky.LocalPosition.Y, sky.Height, next.LocalPosition.Y));
        // The ground repeats the picture's last row: 7 + 600 - 1 = 606.
        Assert.Equal((-300, 960, 606), (ground.LocalPosition.Y, ground.Width, ground.Get<Image>()!.Sprite!.Y));
        Assert.Equal((-480, 480), (stage.Children[^2].LocalPosition.X, stage.Children[^1].LocalPosition.X));
    }

    [Fact]
    public void Tips_follow_one_another()
    {
        var label = Box(100, 20).Add<Label>();
        label.Object.Add(new TooltipRotator { stringsCollection = new StringsCollection { strings = ["Aim well"] } });
        game.Frame();
        Assert.Equal("Aim well", label.Text);
        Box(1, 1).Add<TooltipRotator>();
        game.Frame();
        // A missing collection is reported as an error, and the frame still runs to its end.
        game.ExpectError("StringsCollection is not assigned on TooltipRotator!");
    }

    [Fact]
    public void A_list_can_run_sideways()
    {
        var list = Area<RecyclingList>(100, 40, vertical: false);
        var panel = new BasicScrollerController
        {
            cellTemplate = TemplateOf("<Object component=\"BasicCellController\"><Label field=\"text\" /></Object>")
        };
        list.Object.Add(panel);
        game.Frames(2);
        // The content is as long as 100 cells of 25, though only the few cells around the visible
        // 100 exist at a time.
        Assert.Equal((2500f, 40f), (list.ContentObject.Width, list.ContentObject.Height));
        Assert.InRange(list.Cells.Count(), 4, 6);
        // Scrolls cell 50 to the left edge. Cell 51 can be found only after the next frame has
        // filled the cells for the new position.
        list.Along = 50 * 25;
        game.Frame();
        var cell = list.CellOf(51)!;
        Assert.Equal((51 * 25f, "I am holding data at index 51"),
            (cell.AnchoredPosition.X, cell.Get<BasicCellController>()!.text.Text));
    }
}
