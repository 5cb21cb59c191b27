/*
 * Checks the scroll panels that make one cell for each row: reuse of cells, filtering, taps and
 * grouping into sections. Panel builds a panel on the fixture's canvas that reads its rows from
 * the shared Source, so a test sets source.Rows, reloads and looks at the cells. Reloading does
 * nothing until a frame has run after the panel was added.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class BasicListTests : ListFixture
{
    private sealed class Source : IScrollPanelDataSource<int>
    {
        /// <summary>
        /// Null means that there is no data yet, which the panel treats differently from an empty
        /// list.
        /// </summary>
        public List<int>? Rows;
        public List<int>? GetData(BaseScrollPanelController<int> scroller) => Rows;
    }

    private readonly Source source = new();

    /// <summary>
    /// The panel gets its template, containers and source before it is added to its holder, so it
    /// is complete by the time it becomes part of the scene.
    /// </summary>
    private T Panel<T>() where T : BasicScrollPanelController<int>, new()
    {
        var holder = new SceneObject("panel", canvas);
        var panel = new T
        {
            cellTemplate = TemplateOf(
                "<Image component=\"TestCell\" with=\"Button\" click=\"CellClicked\" width=\"50\" height=\"20\" />"),
            contentContainer = new SceneObject("content", holder), emptyUi = new SceneObject("empty", holder),
            dataSource = source,
        };
        holder.Add(panel);
        return panel;
    }

    [Fact]
    public void Cells_are_kept_by_position()
    {
        var panel = Panel<BasicScrollPanelController<int>>();
        source.Rows = [.. Enumerable.Range(0, 10)];
        // No frame has run since the panel was added, so the reload is refused and makes no cells,
        // although ten rows are waiting.
        Assert.False(panel.SafeReloadData());
        Assert.Empty(panel.allCells);
        game.Frame();

        Assert.True(panel.SafeReloadData());
        var cells = panel.allCells.ToArray();
        source.Rows = [7, 8, 9];
        panel.SafeReloadData();
        // The seven cells left over are switched off, not destroyed; the next reload with ten rows
        // must bring back the same objects in the same order.
        Assert.Equal(3, cells.Count(static c => c.Active));
        source.Rows = [.. Enumerable.Range(0, 10)];
        panel.SafeReloadData();
        Assert.Equal(cells, panel.allCells);
        Assert.All(cells, static c => Assert.True(c.Active));

        cells[2].Active = cells[5].Active = false;
        // Cells 2 and 5 are both free. The one at 5 is taken, and its Index becomes 9, the last of
        // ten positions.
        Assert.Same(cells[5], panel.AddCell(4, false, true));
        Assert.Equal(9, cells[5].Get<TestCell>()!.Index);

        source.Rows = [];
        // An empty list is a successful reload that shows emptyUi, while null below makes the
        // reload fail.
        Assert.True(panel.SafeReloadData());
        Assert.True(panel.emptyUi!.Active);
        source.Rows = null;
        Assert.False(panel.SafeReloadData());
    }

    [Fact]
    public void A_filter_hides_cells_but_not_that_there_are_rows()
    {
        var panel = Panel<BasicScrollPanelController<int>>();
        var filter = canvas.Add<EvenFilter>();
        panel.filterController = filter;
        source.Rows = [1, 3, 5];
        game.Frame();
        panel.SafeReloadData();
        // All three rows are odd, so the filter lets none through. The empty notice still stays
        // hidden, because it depends on the rows and not on the cells.
        Assert.Empty(panel.allCells);
        Assert.False(panel.emptyUi!.Active);
        // AddCell asks the filter too and returns null for a row that it rejects.
        Assert.Null(panel.AddCell(9, true, true));

        filter.IsOn = false;
        // Calling the delegate is what makes the panel reload; the test does not reload it by
        // hand.
        filter.FiltersChangedDelegate!();
        Assert.Equal(3, panel.allCells.Count);
    }

    [Fact]
    public void Only_usable_cells_respond_to_taps()
    {
        var panel = Panel<BasicScrollPanelController<int>>();
        var clicked = new List<int>();
        panel.RowClicked.Add(panel, clicked.Add);
        panel.Show([42]);
        hand.Click(panel.allCells[0]);
        panel.allCells[0].Get<TestCell>()!.interactable = false;
        hand.Click(panel.allCells[0]);
        Assert.Equal([42], clicked);
        // Reloading makes the cell usable again, so the third tap counts and only the second is
        // lost.
        panel.ReloadData();
        hand.Click(panel.allCells[0]);
        Assert.Equal([42, 42], clicked);
    }

    private sealed class Headers : ListHeaderControllerBase
    {
        /// <summary>
        /// Holds what the panel has announced since the last ClearHeaders, each entry as index,
        /// section and title.
        /// </summary>
        public readonly List<string> Titles = [];
        public override void AddHeader(int index, int sectionIndex, string title, string? secondTitle, HeaderType type,
            Action<ListHeader, int> cellAction) =>
                Titles.Add($"{index} {sectionIndex} {title}");
        public override void ClearHeaders() => Titles.Clear();
    }

    private sealed class Sections : SectionScrollPanelController<int>
    {
        protected override int NumberOfSections() => 3;
        protected override string HeaderTitleAtSectionIndex(int index) => $"part {index}";
        /// <summary>
        /// The tens digit picks the section: 2 goes to section 0, 12 to section 1 and 23 to section
        /// 2.
        /// </summary>
        protected override int SectionIndexForModel(int model) => model / 10;
    }

    [Fact]
    public void Sections_hold_their_rows_in_order()
    {
        var panel = Panel<Sections>();
        var headers = canvas.Add<Headers>();
        panel.listHeaderController = headers;
        panel.sectionContainerTemplate = TemplateOf("<Tiles padding=\"7\" gap=\"1 2\" />");
        source.Rows = [1, 21, 22, 11, 2, 23, 12];
        panel.ReloadData();
        // The second reload shows that headers and cells are replaced: without clearing, there
        // would be six titles and every row twice.
        panel.ReloadData();
        Assert.Equal(["-1 0 part 0", "-1 1 part 1", "-1 2 part 2"], headers.Titles);
        // Rows are grouped by section but keep the source's order within it, so 1 and 2 meet
        // although 21, 22 and 11 stand between them.
        Assert.Equal([[1, 2], [11, 12], [21, 22, 23]],
            panel.sectionContainers.Select(static c => c.GetAll<TestCell>().Select(static r => (int)r.Row!).ToArray()));

        var grid = panel.sectionContainers[0].Get<Tiles>()!;
        Assert.Equal((new Edges(7), new Vector2(1, 2), new Vector2(92, 132.5f)),
            (grid.Padding, grid.Gap, grid.CellSize));
        (panel.padding, panel.space) = (new Edges(0, 0, 0, 3), new Vector2(5, 6));
        // A Column takes its padding and gap from the panel: the gap becomes 5, the X of space, in
        // place of the template's 1.
        panel.sectionContainerTemplate = TemplateOf("<Column gap=\"1\" />");
        panel.ReloadData();
        var column = panel.sectionContainers[0].Get<Column>()!;
        Assert.Equal((panel.padding, 5f), (column.Padding, column.Gap));
    }
}
