/*
 * Checks three things that move or size a scroll area: the carousel, the resizer and the ticker.
 * Carousel builds a row of equal choices and runs one frame for the layout; the test must then
 * call Initialize, which makes the first selection, before it steps or drags. Positions are read
 * only after enough frames for the movement to settle.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class CarouselTests : ListFixture
{
    /// <summary>
    /// Every index reported by OnSelectionChanged, in order, so a step that changes nothing must
    /// leave no entry.
    /// </summary>
    private readonly List<int> selections = [];

    /// <summary>
    /// Choices are 40 wide with gaps of 60, so neighbours stand 100 apart. The initial index of 9
    /// lies beyond the choices on purpose: Initialize without an argument has to bring it down to
    /// the last one.
    /// </summary>
    private FocusedScrollSelector Carousel(int choices, bool loops = true, bool wraps = false)
    {
        var area = Area<ScrollArea>(300, 60, vertical: false);
        area.ContentObject.SetAnchors(new Vector2(0, 1), new Vector2(0, 1));
        var row = area.ContentObject.Add<Row>();
        row.Gap = 60;
        for (var i = 0; i < choices; i++) new SceneObject("choice", area.ContentObject) { Size = new Vector2(40, 40) };
        var carousel =
            new FocusedScrollSelector { infiniteLoop = loops, wrapSelection = wraps, initialSelectionIndex = 9 };
        carousel.OnSelectionChanged.Add(carousel, selections.Add);
        area.Object.Add(carousel);
        game.Frame();
        return carousel;
    }

    /// <summary>
    /// Gives each choice's distance from the selected one, in the order of the children; negative
    /// is to the left.
    /// </summary>
    private static float[] Places(FocusedScrollSelector carousel)
    {
        var choices = carousel.scrollRect!.ContentObject.Children.ToArray();
        return [.. choices.Select(c =>
            MathF.Round(c.AnchoredPosition.X - choices[carousel.SelectedIndex].AnchoredPosition.X))];
    }

    [Theory]
    [InlineData(true, false, 0)]
    [InlineData(false, false, 3)]
    [InlineData(false, true, 0)]
    public void A_carousel_steps_past_its_end_only_if_it_loops_or_wraps(bool loops, bool wraps, int next)
    {
        var carousel = Carousel(4, loops, wraps);
        carousel.Initialize();
        // The initial 9 has become 3, the last of four choices.
        Assert.Equal([3], selections);
        carousel.SelectNext();
        Assert.Equal(next, carousel.SelectedIndex);
        // At the end of a carousel that neither loops nor wraps, the selection stays at 3 and is
        // not reported again.
        Assert.Equal(next == 3 ? [3] : [3, 0], selections);
    }

    [Fact]
    public void Choices_stand_around_the_selection()
    {
        var carousel = Carousel(5);
        carousel.Initialize(0);
        game.Frames(6);
        // Looping moves the far choices to the other side: of five, the last two stand on the
        // left. Of four, as below, the one exactly opposite stands on the right.
        Assert.Equal([0, 100, 200, -200, -100], Places(carousel));
        Assert.Equal(carousel.scrollRect!.Object.Position.X, Kit.Hand.Middle(carousel.SelectedRectTransform!).X, 0.1f);
        Assert.Equal(1, carousel.SelectedRectTransform!.LocalScale.X);
        Assert.InRange(carousel.scrollRect.ContentObject.Children[1].LocalScale.X, 0.3f, 0.35f);

        carousel = Carousel(4);
        carousel.Initialize(0);
        game.Frames(6);
        Assert.Equal([0, 100, 200, -100], Places(carousel));
    }

    [Fact]
    public void A_carousel_at_rest_allocates_nothing()
    {
        Carousel(5).Initialize(0);
        // Sixty frames let the carousel come to rest, as only a resting one is expected to
        // allocate nothing.
        game.Frames(60);
        Assert.Equal(0, Memory.AllocatedBy(() => game.Frame()));
    }

    [Fact]
    public void A_drag_selects_whatever_it_brings_to_the_middle()
    {
        var carousel = Carousel(5);
        carousel.Initialize(0);
        game.Frames(6);
        hand.Press(new Vector2(250, 150));
        // The pointer goes 80 to the left. With choices 100 apart, that leaves choice 1 about 20
        // from the middle and choice 0 about 80, so choice 1 wins.
        for (var x = 240; x >= 170; x -= 10) hand.MoveTo(new Vector2(x, 150));
        // The hand rests before letting go, so this is a slow drag and not a flick.
        game.Frames(60);
        hand.Release();
        game.Frames(60);
        Assert.Equal(1, carousel.SelectedIndex);
        Assert.Equal(200, Kit.Hand.Middle(carousel.SelectedRectTransform!).X, 0.5f);
    }

    /// <summary>
    /// Content of up to minSize gets the small view; one unit more, 201 against 200, gives the full
    /// 500 and nothing in between.
    /// </summary>
    [Theory]
    [InlineData(150, 200)]
    [InlineData(201, 500)]
    public void A_view_has_two_sizes(float content, float view)
    {
        var area = Area<ScrollArea>(100, 100);
        area.ContentObject.Height = content;
        var resizer = area.Object.Add<ScrollRectDynamicResizer>();
        (resizer.minSize, resizer.maxSize) = (new Vector2(0, 200), new Vector2(0, 500));
        game.Frame();
        // A size of 0 across yields a MinWidth of -1, so only the height is governed.
        Assert.Equal((-1f, view), (area.Get<LayoutElement>()!.MinWidth, area.Get<LayoutElement>()!.MinHeight));
    }

    [Fact]
    public void A_ticker_rests_runs_and_starts_again()
    {
        var area = Area<ScrollArea>(100, 20, vertical: false);
        area.ContentObject.SetAnchors(new Vector2(0.5f), new Vector2(0.5f));
        area.ContentObject.Size = new Vector2(130, 20);
        var ticker = new AutoInfiniteScroller { scrollSpeed = 100, delay = 1 };
        area.Object.Add(ticker);
        var start = area.ContentObject.LocalPosition.X;
        Assert.Equal(-50, start);
        // That is 0.9 seconds, still within the delay of 1.
        game.Frames(9, 0.1);
        Assert.Equal(start, area.ContentObject.LocalPosition.X);
        // Now 1.5 seconds have passed. Half a second of running at 100 a second is 50 at most, and
        // the range allows for a late start.
        game.Frames(6, 0.1);
        Assert.InRange(area.ContentObject.LocalPosition.X, start - 50, start - 30);
        // At 2.7 seconds the ticker has finished its run and is back exactly at the start, resting
        // again.
        game.Frames(12, 0.1);
        Assert.Equal(start, area.ContentObject.LocalPosition.X);
    }
}
