/*
 * Drives lists with rows of uneven height through scrolling, filtering, refreshing and the loading
 * of further pages. Panel builds a list of 200 x 100 units with Paged as both controller and data
 * source, so a test changes All or calls Receive and then looks at the scroller. Cells and heights
 * follow in frames, which is why a step is often followed by game.Frame before its result is read.
 */
using Quorvane.Engine;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class LongListTests : ListFixture
{
    private sealed class Paged : EnhancedScrollPanelController<int>, IScrollPanelDataSource<int>
    {
        public List<int> All = [];
        public List<int> GetData(BaseScrollPanelController<int> scroller) => All;
        /// <summary>
        /// All goes by ref, so the base class can fill this very list or put another in its place.
        /// Null stands for a reply that brings no rows.
        /// </summary>
        public void Receive(List<int>? page) => LoadMoreDataReceived(ref All, page);
    }

    private Paged Panel(int rows, bool pages = false, LoadMoreDirection direction = LoadMoreDirection.Bottom,
        int pageSize = -1)
    {
        var list = Area<RecyclingList>(200, 100);
        var panel = new Paged
        {
            scroller = list, cellTemplate = TemplateOf("<Image component=\"TestRow\" with=\"Column\" />"),
            dynamicHeight = true, loadMoreEnabled = pages, loadMoreDirection = direction, dataFetchCount = pageSize,
            loadMoreCellTemplate = TemplateOf("<Object component=\"TestMoreCell\" />"),
            All = [.. Enumerable.Range(0, rows)],
        };
        panel.dataSource = panel;
        list.Object.Add(panel);
        game.Frame();
        panel.SafeReloadData();
        game.Frame();
        return panel;
    }

    /// <summary>
    /// OfType drops a cell without a TestRow, such as the load-more cell, and the sorting makes the
    /// result independent of the order of Cells.
    /// </summary>
    private static IEnumerable<int> Shown(Paged panel) =>
        panel.scroller.Cells.Select(static c => c.Cell.Get<TestRow>()).OfType<TestRow>()
            .Select(static r => r.cellData.modelData).Order();

    /// <summary>
    /// The row is laid out at a scale of 3 first and then at 2. Its height must be measured again,
    /// or the total would still fit the letters of the old scale.
    /// </summary>
    [Fact]
    public void Rows_have_room_for_the_letters_of_a_smaller_window()
    {
        canvas.Get<Canvas>()!.ScaleFactor = 3;
        var panel = new EnhancedScrollPanelController<string>
        {
            scroller = Area<RecyclingList>(200, 100),
            cellTemplate = TemplateOf("<Column component=\"TestWords\"><Label /></Column>"), dynamicHeight = true
        };
        panel.scroller.Object.Add(panel);
        panel.Show(["Then wave. My crew has been waving for an hour."]);
        game.Frame();
        canvas.Get<Canvas>()!.ScaleFactor = 2;
        game.Frame();
        Assert.Equal(panel.scroller.Cells.Single().Cell.GetBelow<Label>()!.NaturalSize(200).Y,
            panel.scroller.TotalHeight);
    }

    [Fact]
    public void A_player_who_reads_further_down_stays_there_after_a_change()
    {
        var list = Area<RecyclingList>(200, 100);
        var view =
            new ListView { cell = TemplateOf("<Image component=\"TestRow\" with=\"Column\" />"), dynamicHeight = true };
        list.Object.Add(view);
        var places = new List<float>();
        // Refresh keeps the place: 0 at the start, then 300 with 99 rows. Eight rows are only
        // 10+15+20+10+15+20+10+15 = 115 high, so in a window of 100 the place is drawn back to the
        // new end, about 15.
        foreach (var rows in (int[])[100, 99, 8])
        {
            view.Refresh([.. Enumerable.Range(0, rows)]);
            game.Frame();
            places.Add(list.Along);
            list.Along = 300;
            game.Frame();
        }
        Assert.Equal([0, 300, list.Farthest], places);
        Assert.InRange(list.Farthest, 1, 50);
        // Show, unlike Refresh, begins at the top again.
        view.Show([.. Enumerable.Range(0, 100)]);
        Assert.Equal(0, list.Along);
    }

    [Fact]
    public void A_list_is_filtered_while_it_scrolls()
    {
        var panel = Panel(1000);
        // Rows 0 to 998 make 333 rounds of 45 and row 999 adds 10, which gives 14995 and is within
        // the tolerance.
        Assert.Equal(1000 * 15, panel.scroller.TotalHeight, 10f);
        var filter = canvas.Add<EvenFilter>();
        filter.IsOn = false;
        panel.filterController = filter;
        panel.ReloadData();
        var middle = Kit.Hand.Middle(panel.scroller.Object);
        hand.Press(middle);
        // Five moves of 8 units and a release leave the list coasting, so the filter changes in
        // the middle of a movement.
        for (var i = 1; i < 6; i++) hand.MoveTo(middle with { Y = middle.Y + i * 8 });
        hand.Release();
        game.Frame();
        Assert.True(panel.scroller.Along > 0 && panel.scroller.Velocity.Y > 0);

        filter.IsOn = true;
        filter.FiltersChangedDelegate!();
        game.Frames(3);
        Assert.Equal(0, panel.scroller.Along);
        Assert.Equal([0, 2, 4, 6, 8], Shown(panel).Take(5));
        // About seven rows of 15 fill 100 units. A count near 500 would mean that rows out of
        // sight have cells too.
        Assert.InRange(panel.scroller.ContentObject.Children.Count, 6, 14);
        panel.scroller.Along = panel.scroller.Farthest;
        game.Frame();
        Assert.Equal(998, Shown(panel).Last());
        panel.AddCell(2000, false);
        // The filter leaves 500 of the 1000 numbers, and the added 2000 makes 501.
        Assert.Equal(500, panel.modelData.Count - 1);
    }

    [Fact]
    public void The_end_of_the_list_requests_one_page_at_a_time()
    {
        var panel = Panel(20, pages: true);
        var asked = 0;
        panel.loadMoreEvent.Add(panel, () => asked++);
        // It goes to the end, to the top and to the end again. The first request is still
        // unanswered, so the second arrival must not ask.
        for (var i = 0; i < 3; i++)
        {
            panel.scroller.Along = i == 1 ? 0 : panel.scroller.Farthest;
            game.Frame();
        }
        Assert.Equal(1, asked);
        var place = panel.scroller.Along;
        panel.Receive([100, 101, 102]);
        Assert.Equal(place, panel.scroller.Along);
        Assert.Equal(23, panel.All.Count);
        game.Frame();
        Assert.Equal(1, asked);
        panel.scroller.Along = panel.scroller.Farthest;
        game.Frame();
        Assert.Equal(2, asked);
        panel.Receive(null);
        game.Frame();
        // The rows take 0 to 22, so the load-more cell is at 23. It stays after the empty reply,
        // but in its final state.
        Assert.Equal(LoadMoreState.NoMoreToLoad, panel.scroller.CellOf(23)!.Get<TestMoreCell>()!.State);
    }

    [Fact]
    public void Older_rows_come_in_at_the_top()
    {
        var panel = Panel(20, pages: true, LoadMoreDirection.Top);
        // Here the load-more cell comes first, with index 0 and a height of 50, which moves row 19
        // to index 20.
        Assert.Equal((21, 50f), (panel.scroller.Count, panel.GetCellViewSize(panel.scroller, 0)));
        Assert.Equal(panel.modelData[19].cellSize, panel.GetCellViewSize(panel.scroller, 20));
        panel.Receive([90, 91, 92, 93, 94]);
        Assert.Equal([90, 91, 92, 93, 94, 0], panel.All.Take(6));
        // The place moves on with the five rows put in front, or the player would be thrown back
        // to the oldest.
        Assert.Equal(panel.scroller.TopOf(5), panel.scroller.Along);
    }

    [Fact]
    public void A_short_first_page_is_the_last()
    {
        // Twelve rows where a page has 30 show that nothing is left, so reaching the end must not
        // ask.
        var panel = Panel(12, pages: true, pageSize: 30);
        var asked = 0;
        panel.loadMoreEvent.Add(panel, () => asked++);
        panel.scroller.Along = panel.scroller.Farthest;
        game.Frame();
        Assert.Equal(0, asked);
        Assert.Equal(LoadMoreState.NoMoreToLoad, panel.scroller.CellOf(12)!.Get<TestMoreCell>()!.State);
        panel.All = [];
        panel.ReloadData();
        // Without rows the load-more cell goes too, or the count would be 1.
        Assert.Equal(0, panel.scroller.Count);
    }

    [Fact]
    public void A_cell_of_the_wrong_class_is_reported()
    {
        var panel = Panel(0);
        panel.cellTemplate = TemplateOf("<Image />");
        panel.Show([1]);
        Assert.Empty(panel.scroller.Cells);
        game.ExpectError("does not inherit from EnhancedScrollCellController");
    }
}
