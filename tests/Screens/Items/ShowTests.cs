using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>Reel and scratch card.</summary>
public sealed class ShowTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(3, 1)]
    [InlineData(3, 0)]      // shown as its copy at the end
    [InlineData(9, 7)]
    public void The_reel_rests_on_the_reward(int rewards, int due)
    {
        var row = new SceneObject("Row");
        for (var i = 0; i <= rewards; i++) _ = new SceneObject("Slot", row);
        var reel = new SceneObject("Reel").Add<RowBehavior>();
        (reel.row, reel.slotHeight, reel.forceItemIndex) = (row, 50, due);
        var ended = 0;
        reel.endAction = () => ended++;
        reel.Open();
        for (var i = 0; i < 10000 && ended == 0; i++) game.Frame();
        Assert.Equal((1, 50f * (due == 0 ? rewards : due)), (ended, row.LocalPosition.Y));
    }

    [Fact]
    public void A_box_is_revealed_when_half_of_its_blocks_are_gone()
    {
        var box = Templates.Current.Get("Widgets/ScratchBox").Make<ScratchBoxGenerator>(new SceneObject("Canvas")
            .Add<Canvas>().Object);
        game.Frame();
        var all = box.totalBlocks;
        Assert.Equal(17 * 17, all);
        for (var i = 0; i < all / 2; i++)
        {
            Assert.False(box.revealed);
            box.ScratchBlock(i % 17, i / 17);
        }
        Assert.True(box.revealed);
    }

    [Fact]
    public void A_quick_stroke_also_scratches_the_boxes_that_it_jumps_over()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>().Object;
        var boxes = Enumerable.Range(-1, 3).Select(place =>
        {
            var box = Templates.Current.Get("Widgets/ScratchBox").Make<ScratchBoxGenerator>(canvas);
            box.Object.AnchoredPosition = new(place * 80, 0);
            return box;
        }).ToList();
        var hand = new Hand(game);
        Assert.DoesNotContain(boxes, static box => box.prize.Active);
        hand.Press(Hand.Middle(boxes[0].Object));
        hand.MoveTo(Hand.Middle(boxes[2].Object));
        hand.Release();
        Assert.All(boxes, static box => Assert.True(box.prize.Active && box.scratched > 0));
    }

    [Fact]
    public void A_card_scratches_itself_in_a_few_seconds()
    {
        var box = Templates.Current.Get("Widgets/ScratchBox").Make<ScratchBoxGenerator>(new SceneObject("Canvas")
            .Add<Canvas>().Object);
        game.Frame();
        box.AutoScratch();
        game.Frames(600);
        Assert.True(box.revealed);
    }
}
