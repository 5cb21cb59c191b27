/*
 * Gives cells to the lines in view plus a buffer, and pads the grid so that the other lines still
 * take up their room. ReadSettings has to come first, as it stores the sizes and ties UpdateGrid
 * to scrolling. UpdateContentSize sets the full length; UpdateGrid picks the range of lines,
 * ShowCells moves the cells there and SetSpacing pads the rest. The cells form one unbroken run:
 * _activeCells[k] shows item firstActive + k.
 */
using Quorvane.Engine;

namespace Quorvane.Screens;

// Only lines in sight, and a few around them, have cells. Empty space stands for the others.
public partial class GridScrollPanelController<T>
{
    private readonly List<GridScrollCellController> _activeCells = [];
    private int firstActive, cellsPerLine;
    private bool hasSettings;
    /// <summary>
    /// _rowSize and _layoutSpacing run along the scroll direction, _rowConstraintSize and
    /// crossSpacing across it.
    /// </summary>
    private float _initialPaddingAbove, _initialPaddingBelow, _rowSize, _rowConstraintSize, _layoutSpacing,
        crossSpacing;

    /// <summary>The cells in use, in order.</summary>
    public IReadOnlyList<GridScrollCellController> ActiveCells => _activeCells;

    /// <summary>Stores the grid's own padding: before the first line and after the last.</summary>
    public void GridPaddingUpdated(Edges offset)
    {
        WarnOfTwoDirections();
        (_initialPaddingAbove, _initialPaddingBelow) =
            IsVertical ? (offset.Top, offset.Bottom) : (offset.Left, offset.Right);
    }

    /// <summary>
    /// With both directions on, the list counts as vertical; the warning only logs.
    /// </summary>
    private bool IsVertical => scrollRect.Vertical;

    private void WarnOfTwoDirections()
    {
        if (scrollRect.Vertical && scrollRect.Horizontal)
            Log.Error("GridScrollPanelController scrollRect must be vertical or horizontal, not both.");
    }

    /// <summary>
    /// Runs once, when all fields are filled in: the grid's own example cells go, its spacing is remembered.
    /// </summary>
    private void ReadSettings()
    {
        if (hasSettings) return;
        hasSettings = true;
        var grid = gridLayoutGroup;
        grid.Object.DestroyChildren();
        // Must be read before SetSpacing writes to the same padding, or the room of hidden lines
        // would count as the grid's own.
        GridPaddingUpdated(grid.Padding);
        grid.ByColumns = !IsVertical;
        (_layoutSpacing, crossSpacing) = IsVertical ? (grid.Gap.Y, grid.Gap.X) : (grid.Gap.X, grid.Gap.Y);
        (_rowSize, _rowConstraintSize) =
            IsVertical ? (grid.CellSize.Y, grid.CellSize.X) : (grid.CellSize.X, grid.CellSize.Y);
        scrollRect.Scrolled.Add(this, _ => UpdateGrid());
    }

    /// <summary>
    /// Cells of 100 with a spacing of 10 in a room of 320 give 330.01 / 110, so 3. A result of 0
    /// means that nothing can be laid out, and UpdateGrid then stops.
    /// </summary>
    private int NumberOfCellsInARow()
    {
        if (_rowConstraintSize <= 0) return 0;
        if (gridLayoutGroup.Constraint != GridConstraint.Flexible) return gridLayoutGroup.Count;
        var (content, padding) = (scrollRect.ContentObject, gridLayoutGroup.Padding);
        var room = IsVertical ? content.Width - padding.Horizontal : content.Height - padding.Vertical;
        // The spacing after the last cell needn't fit. A hair of room makes up for rounding.
        return Math.Max(0, (int)((room + crossSpacing + 0.01f) / (_rowConstraintSize + crossSpacing)));
    }

    /// <summary>
    /// Rounds up, so a part-filled line counts: 10 cells at 4 per line make 3 lines.
    /// </summary>
    private static int Lines(int cells, int perLine) => perLine == 0 ? 0 : (cells + perLine - 1) / perLine;

    private void UpdateContentSize()
    {
        WarnOfTwoDirections();
        cellsPerLine = NumberOfCellsInARow();
        var lines = Lines(GetNumberOfCells(this), cellsPerLine);
        // Spacing lies only between lines: 3 lines of 100 with a spacing of 10 and paddings of 5
        // make 330.
        var length = _initialPaddingAbove + _rowSize * lines + _layoutSpacing * (lines - 1) + _initialPaddingBelow;
        if (IsVertical) scrollRect.ContentObject.Height = length;
        else scrollRect.ContentObject.Width = length;
    }

    private void UpdateGrid()
    {
        WarnOfTwoDirections();
        var (cells, perLine) = (GetNumberOfCells(this), NumberOfCellsInARow());
        if (CellPool == null || cells == 0 || perLine == 0) return;
        // One destroyed cell breaks the run, so the living ones go back to the pool and ShowCells
        // builds the range anew.
        if (_activeCells.Exists(static c => !c.IsAlive())) ReturnAllPooledCells();

        var (view, range, offset) = IsVertical
            ? (scrollRect.Object.Height, scrollRect.Range.Y, scrollRect.Offset.Y)
            : (scrollRect.Object.Width, scrollRect.Range.X, scrollRect.Offset.X);
        var buffer = GetRowBufferCount();
        var visible = (int)MathF.Ceiling(view / (_rowSize + _layoutSpacing));
        var total = Lines(cells, perLine);
        var rendering = Math.Min(visible + buffer, total);
        // Content that fits its view has no range to divide by.
        var scrolled = range <= 0 ? 0 : Math.Clamp(offset / range, 0, 1);
        var above = Math.Clamp((int)MathF.Floor(scrolled * (total - visible)) - buffer / 2, 0, total - rendering);

        ShowCells(above * perLine, Math.Min(cells, (above + rendering) * perLine));
        SetSpacing(above, total - rendering - above);
    }

    /// <summary>Cells that left this range serve the items that came into it; the others stay untouched.</summary>
    private void ShowCells(int from, int to)
    {
        var free = new List<GridScrollCellController>();
        while (_activeCells.Count > 0 && firstActive < from)
        {
            Free(0);
            firstActive++;
        }
        while (_activeCells.Count > 0 && firstActive + _activeCells.Count > to) Free(_activeCells.Count - 1);
        // After a jump no old cell is left. Without this, a jump from item 88 to 0 would make
        // cells for all the items between.
        if (_activeCells.Count == 0) firstActive = from;

        while (firstActive > from)
        {
            firstActive--;
            _activeCells.Insert(0, CellFor(firstActive));
            // A reused cell may come from the other end, so its object has to move along with its
            // list entry.
            _activeCells[0].Object.SetFirst();
        }
        while (firstActive + _activeCells.Count < to)
        {
            _activeCells.Add(CellFor(firstActive + _activeCells.Count));
            _activeCells[^1].Object.SetLast();
        }
        // Cells return to the pool only after both loops had the chance to reuse them.
        foreach (var cell in free) CellPool!.Return(cell);

        // Leaves firstActive alone; a caller that frees the front must raise it.
        void Free(int at)
        {
            _activeCells[at].OnRecycle();
            free.Add(_activeCells[at]);
            _activeCells.RemoveAt(at);
        }

        GridScrollCellController CellFor(int index)
        {
            var template = GetCellTemplate(this, index);
            // Only a cell with the same identifier as the item's template will do; failing that,
            // GetCell supplies one.
            var at = free.FindLastIndex(c => c.ItemIdentifier == template.ItemIdentifier);
            if (at < 0) return GetCell(this, index);
            var cell = free[at];
            free.RemoveAt(at);
            cell.Fill(GetDataForIndex(this, index), index);
            OnCellRepurposed(cell, index);
            return cell;
        }
    }

    /// <summary>
    /// Each hidden line counts with one spacing, so the total length stays the same: 22 lines of
    /// 100 + 10 take 2420, plus the grid's own padding.
    /// </summary>
    private void SetSpacing(int linesAbove, int linesBelow)
    {
        var before = MathF.Truncate(_initialPaddingAbove + linesAbove * (_rowSize + _layoutSpacing));
        var after = MathF.Truncate(_initialPaddingBelow + linesBelow * (_rowSize + _layoutSpacing));
        gridLayoutGroup.Padding = IsVertical
            ? gridLayoutGroup.Padding with { Top = before, Bottom = after }
            : gridLayoutGroup.Padding with { Left = before, Right = after };
    }

    private void ReturnAllPooledCells()
    {
        foreach (var cell in _activeCells)
        {
            if (!cell.IsAlive())
            {
                Log.Warning("RepurposeRowOfCells: An active cell has been destroyed unexpectedly.");
                continue;
            }
            cell.OnRecycle();
            CellPool!.Return(cell);
        }
        // firstActive may now be out of date, but ShowCells sets it whenever the run is empty.
        _activeCells.Clear();
    }
}
