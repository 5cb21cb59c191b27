using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public interface IGridScrollerDelegate<T>
{
    int GetNumberOfCells(GridScrollPanelController<T> scroller);
    GridScrollCellController GetCell(GridScrollPanelController<T> scroller, int cellIndex);
    IPoolItem GetCellTemplate(GridScrollPanelController<T> scroller, int cellIndex);
    T GetDataForIndex(GridScrollPanelController<T> scroller, int cellIndex);

    /// <summary>The number of lines beyond the visible ones that have cells, too.</summary>
    int GetRowBufferCount();
}

/// <summary>
/// A long grid of which only the lines in view, and a few around them, have cells. A line is a row, or a column
/// where the grid scrolls sideways. Padding before and after the cells stands for the lines that have none.
/// </summary>
public partial class GridScrollPanelController<T> : BaseScrollPanelController<T>, IGridScrollerDelegate<T>
{
    private List<T> _cellData = [];

    public Template defaultCellTemplate = null!;

    /// <summary>The scroll area of this object, unless another one is named.</summary>
    public ScrollArea scrollRect { get => field.OrNull() ?? Get<ScrollArea>()!; set; } = null!;
    public Tiles gridLayoutGroup { get => field.OrNull() ?? Object.GetBelow<Tiles>()!; set; } = null!;

    [NotCopied]
    public SceneObjectPool<GridScrollCellController>? CellPool { get; private set; }

    /// <summary>Gives all cells back; with <paramref name="clearPool"/> also destroys them.</summary>
    public void ClearPool(bool clearPool)
    {
        if (CellPool == null) return;
        ReturnAllPooledCells();
        if (!clearPool) return;
        CellPool.Dispose();
        CellPool = null;
    }

    /// <summary>Fits the cells to the view, after a reload and whenever the view's size changes.</summary>
    public void OnScrollViewportChanged()
    {
        if (CellPool == null) return;
        fittedTo = scrollRect.Object.Size;
        var before = cellsPerLine;
        UpdateContentSize();
        // The lines may hold more or fewer cells now. The same cell
        // stays on top, and a shorter grid isn't left beyond its end.
        var offset = before > 0 && cellsPerLine > 0 && before != cellsPerLine
            ? scrollRect.Offset * before / cellsPerLine
            : scrollRect.Offset;
        if (scrollRect.Ends != ScrollEnds.Unrestricted) scrollRect.Offset = Vector2.Min(offset, scrollRect.Range);
        UpdateGrid();
    }

    public virtual int GetNumberOfCells(GridScrollPanelController<T> scroller) => _cellData.Count;
    public virtual IPoolItem GetCellTemplate(GridScrollPanelController<T> scroller, int cellIndex) =>
        defaultCellTemplate.Get<GridScrollCellController>()!;
    public virtual T GetDataForIndex(GridScrollPanelController<T> scroller, int cellIndex) => _cellData[cellIndex];
    public virtual int GetRowBufferCount() => 5;

    public virtual GridScrollCellController GetCell(GridScrollPanelController<T> scroller, int cellIndex)
    {
        var cell = CellPool!.GetNext(GetCellTemplate(this, cellIndex));
        cell.Fill(GetDataForIndex(this, cellIndex), cellIndex);
        cell.ClickedDelegate = CellClicked;
        return cell;
    }

    protected override void ReloadCells(List<T> updateElements)
    {
        ReadSettings();
        _cellData = updateElements;
        ClearPool(clearPool: false);
        CellPool ??= new SceneObjectPool<GridScrollCellController>(gridLayoutGroup.Object);
        OnScrollViewportChanged();
    }

    private Vector2 fittedTo;

    private void FitView()
    {
        if (CellPool == null) return;
        if (fittedTo != scrollRect.Object.Size || cellsPerLine != NumberOfCellsInARow()) OnScrollViewportChanged();
    }

    /// <summary>A cell went out of view on one side and shows another item on the other.</summary>
    protected virtual void OnCellRepurposed(GridScrollCellController cell, int cellIndex) { }

    protected override void OnResized() => FitView();

    /// <summary>The view or its content may have got its first real size since the cells were made.</summary>
    protected override void OnLateFrame() => FitView();

    protected override void OnDestroyed() => CellPool?.Dispose();
}
