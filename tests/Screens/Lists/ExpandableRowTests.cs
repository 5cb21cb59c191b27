/*
 * Checks that a row which opens gradually pushes down the rows below it in a RecyclingList.
 * Pressing a cell toggles its row's data, whose Size changes over time; each step calls
 * updateTween, which has the list measure that row again through HeightOf.
 */
using Quorvane.Engine;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class OpeningCell : QVSSuperView
{
    public void Press(QVSExpandableData<int> row) => Toggle(row);
}

public sealed class ExpandableRowTests : ListFixture
{
    private sealed class Rows(Template cell) : IListSource
    {
        public readonly QVSExpandableData<int>[] All =
            [.. Enumerable.Range(0, 5).Select(static i => new QVSExpandableData<int>
            {
                coreData = i, collapsedSize = 10, expandedSize = 50, tweenType = Ease.Linear, tweenTimeExpand = 1
            })];

        public int Count => All.Length;
        public float HeightOf(int row) => All[row].Size;
        public SceneObject CellFor(RecyclingList list, int row)
        {
            var made = list.Cell(cell);
            // The index and the callback are set each time a cell is handed out, so that both
            // belong to the row it now shows.
            var view = made.Get<OpeningCell>()!;
            (view.DataIndex, view.updateTween) = (row, (_, _) => list.Resize(row));
            return made;
        }
    }

    [Fact]
    public void An_opening_row_moves_those_below()
    {
        var list = Area<RecyclingList>(100, 100);
        var rows = new Rows(TemplateOf("<Object component=\"OpeningCell\" />"));
        list.Source = rows;
        game.Frame();
        var ended = 0;
        var cell = list.CellOf(1)!.Get<OpeningCell>()!;
        cell.endTween = _ => ended++;
        cell.Press(rows.All[1]);
        game.Frames(32);
        // Halfway from 10 to 50 the row is 30 high, and row 2 begins below row 0 and this one, at
        // 10 + 30.
        Assert.Equal((30f, 40f), (list.CellOf(1)!.Height, list.TopOf(2)));
        game.Frames(34);
        // Fully open, row 2 begins at 10 + 50, and the end was reported once.
        Assert.Equal((50f, 60f, 1), (list.CellOf(1)!.Height, list.TopOf(2), ended));
    }
}
