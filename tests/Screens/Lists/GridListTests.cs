/*
 * Checks a grid that makes cells only for the lines near the view and pads the rest, so that the
 * content is as long as if every cell existed. Panel sets up the scroll area and grid, runs a
 * frame for the layout, shows the items 0, 1, 2 and so on, and runs another frame. Since each item
 * equals its own index, Shown tells directly which part of the list has cells. Tests then move or
 * resize the view and run a frame before they look.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class GridListTests : ListFixture
{
    /// <summary>
    /// The length of one line along the scroll direction: a cell of 40 and its gap of 10. Content
    /// is 10 shorter than its lines together, as no gap follows the last one.
    /// </summary>
    private const float Line = 50;

    /// <summary>Four cells of 50 x 40 with gaps of 10 fit into a line.</summary>
    private GridScrollPanelController<int> Panel(float linesInView, int items, bool vertical = true, float across = 230)
    {
        var area = vertical
            ? Area<ScrollArea>(across, linesInView * Line)
            : Area<ScrollArea>(linesInView * Line, across, vertical: false);
        var grid = new SceneObject("grid", area.ContentObject);
        grid.Fill();
        var panel = new GridScrollPanelController<int>
        {
            scrollRect = area, defaultCellTemplate = TemplateOf("<Image component=\"TestGridCell\" />"),
            gridLayoutGroup = grid.Add<Tiles>(),
        };
        panel.gridLayoutGroup.CellSize = vertical ? new Vector2(50, 40) : new Vector2(40, 50);
        panel.gridLayoutGroup.Gap = new Vector2(10, 10);
        // Sideways content is anchored to the left edge and stretched over the full height, so
        // that its width is free to grow with the columns.
        if (!vertical) area.ContentObject.SetAnchors(Vector2.Zero, new Vector2(0, 1));
        area.Object.Add(panel);
        game.Frame();
        panel.Show([.. Enumerable.Range(0, items)]);
        game.Frame();
        return panel;
    }

    private static int[] Shown(GridScrollPanelController<int> panel) =>
        [.. panel.ActiveCells.Select(static c => (int)c.Row!)];

    [Fact]
    public void Only_lines_around_the_view_have_cells()
    {
        var panel = Panel(5.2f, 103);
        // 103 items make 26 lines, the last with three cells. Eleven lines have cells, and the
        // other 15 are stood in for by the bottom padding.
        Assert.Equal(Enumerable.Range(0, 44), Shown(panel));
        Assert.Equal(15 * Line, panel.gridLayoutGroup.Padding.Bottom);
        Assert.Equal(26 * Line - 10, panel.scrollRect.ContentObject.Height);

        panel.scrollRect.VerticalPosition = 0;
        game.Frame();
        Assert.Equal(Enumerable.Range(60, 43), Shown(panel));
        // The last item stands at the end of the content, where it would be if all cells were there.
        var last = panel.ActiveCells[^1].Object;
        // Item 102 is third in its line: two steps of 60, then 25 to the middle of its cell. Its
        // middle is 20 above the bottom.
        Assert.Equal(2 * 60 + 25, last.LocalPosition.X - last.Parent!.Rect.X, 0.01f);
        Assert.Equal(20, last.LocalPosition.Y - last.Parent.Rect.Y, 0.01f);
    }

    [Fact]
    public void Scrolling_along_five_thousand_items_makes_no_new_objects()
    {
        var panel = Panel(5, 5000);
        var area = panel.scrollRect;
        area.Offset = new Vector2(0, 1000 * Line);
        game.Frame();
        var made = area.Object.GetAll<TestGridCell>().ToHashSet();
        Assert.InRange(made.Count, 40, 48);

        var fills = made.Sum(static c => c.Fills);
        area.Offset += new Vector2(0, Line);
        game.Frame();
        // One line further, only the four cells of the line that comes in are filled; the others
        // keep their rows.
        Assert.Equal(fills + 4, made.Sum(static c => c.Fills));

        // Covers short steps, long jumps and both ends. Of 1250 lines, 1244 is the last that can
        // stand on top of a view five lines high.
        foreach (var line in new[] { 900, 903, 20, 0, 1200, 1244 })
        {
            area.Offset = new Vector2(0, line * Line);
            game.Frame();
            // Every cell found must be one of those made at the start, so jumps have to reuse
            // cells.
            Assert.Subset(made, area.Object.GetAll<TestGridCell>().ToHashSet());
            Assert.Contains(line * 4, Shown(panel));
            var first = panel.ActiveCells.First(c => (int)c.Row! == line * 4).Object;
            var place = area.Object.ToLocalPoint(new Vector2(first.Position.X, first.Position.Y));
            // The middle of a cell on the top line lies half its height, 20, below the upper edge
            // of the view.
            Assert.Equal(area.Object.Rect.YMax - 20, place.Y, 0.6f);
        }
    }

    /// <summary>A list is often filled before the tab that it is on has been laid out.</summary>
    [Fact]
    public void A_grid_whose_content_gets_its_width_later_can_be_scrolled()
    {
        var panel = Panel(5, items: 0);
        var content = panel.scrollRect.ContentObject;
        var width = content.Width;
        // With no width, the number of cells in a line can't be worked out properly when the items
        // arrive, so the grid has to do it again once the width is back.
        content.Width = 0;
        panel.Show([.. Enumerable.Range(0, 40)]);
        content.Width = width;
        game.Frame();
        Assert.Equal(10 * Line - 10, content.Height);
        Assert.Equal(Enumerable.Range(0, 40), Shown(panel));
    }

    [Fact]
    public void A_wider_view_keeps_what_is_on_top()
    {
        var panel = Panel(5, 5000);
        panel.scrollRect.Offset = new Vector2(0, 600 * Line);
        game.Frame();
        panel.scrollRect.Object.Width = 350;
        game.Frames(2);
        Assert.Equal(400 * Line, panel.scrollRect.Offset.Y);
        Assert.Contains(2400, Shown(panel));
    }

    /// <summary>
    /// Three cells and two gaps need exactly 170; at 169 only two cells fit.
    /// </summary>
    [Theory]
    [InlineData(170, 3)]
    [InlineData(169, 2)]
    public void The_gap_after_the_last_cell_neednt_fit(float width, int perLine)
    {
        var panel = Panel(5, 100, across: width);
        // Whole-number division rounded up: three in a line gives 102 / 3 = 34 lines, two gives
        // 101 / 2 = 50.
        Assert.Equal((100 + perLine - 1) / perLine * Line - 10, panel.scrollRect.ContentObject.Height);
        panel.gridLayoutGroup.Constraint = GridConstraint.FixedColumns;
        panel.gridLayoutGroup.Count = 3;
        panel.ReloadData();
        // A fixed count overrules the width: three columns make 34 lines even where only two would
        // fit.
        Assert.Equal(34 * Line - 10, panel.scrollRect.ContentObject.Height);
    }

    [Fact]
    public void A_grid_can_scroll_sideways_column_by_column()
    {
        var panel = Panel(5, 103, vertical: false);
        Assert.Equal(26 * Line - 10, panel.scrollRect.ContentObject.Width);
        panel.scrollRect.HorizontalPosition = 1;
        game.Frame();
        Assert.Equal(102, Shown(panel)[^1]);
        var last = panel.ActiveCells[^1].Object;
        // Item 102 is third in column 25, so its middle is 25 columns and 20 from the left, and
        // 145 from the top.
        Assert.Equal(25 * Line + 20, last.LocalPosition.X - last.Parent!.Rect.X, 0.01f);
        Assert.Equal(2 * 60 + 25, last.Parent.Rect.YMax - last.LocalPosition.Y, 0.01f);
    }

    [Fact]
    public void Scrolling_in_two_directions_is_reported_as_an_error_and_a_lost_cell_is_replaced()
    {
        var panel = Panel(5, 20);
        panel.ActiveCells[3].Object.Destroy();
        // The destroyed cell is noticed when the view is next updated, and item 3 gets a new one
        // in its old place.
        panel.OnScrollViewportChanged();
        Assert.Equal(Enumerable.Range(0, 20), Shown(panel));
        panel.scrollRect.Horizontal = true;
        // The error is reported and not thrown, so this call returns and the test goes on.
        panel.OnScrollViewportChanged();
        game.ExpectError("must be vertical or horizontal, not both");
        game.ExpectError("must be vertical or horizontal, not both");
    }
}
