using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// A long list, or one with rows of different heights: only the visible rows have cells. It can load more rows when the
/// player reaches its end.
/// </summary>
public partial class EnhancedScrollPanelController<T> : BaseScrollPanelController<T>, IListSource
{
    private float reloadScrollPositionFactorIntent;

    /// <summary>The list on this object, unless another is named.</summary>
    public RecyclingList scroller { get => field.OrNull() ?? Get<RecyclingList>()!; set; } = null!;

    public Template cellTemplate = null!;

    /// <summary>Measures each row. When off, all rows are as high as the first.</summary>
    public bool dynamicHeight;

    /// <summary>The rows shown, in order.</summary>
    [NotCopied]
    public List<ScrollerCellData<T>> modelData { get; private set; } = [];

    int IListSource.Count => GetNumberOfCells(scroller);
    float IListSource.HeightOf(int row) => GetCellViewSize(scroller, row);
    SceneObject? IListSource.CellFor(RecyclingList list, int row) => GetCellView(list, row, row)?.Object;

    /// <summary>Opens the list at a share of the way down: 0 is its start, 1 its end.</summary>
    public void ReloadData(float scrollPositionFactor)
    {
        reloadScrollPositionFactorIntent = scrollPositionFactor;
        ReloadData();
        reloadScrollPositionFactorIntent = 0;
    }

    /// <summary>Adds a row, at the end unless told otherwise, and keeps the place.</summary>
    /// <returns>Always null: the list makes the cell when the row comes into view.</returns>
    public SceneObject? AddCell(T newElement, bool checkFilters, int? at = null)
    {
        if (checkFilters && !CheckFilter(newElement)) return null;
        modelData.Insert(at ?? modelData.Count, new ScrollerCellData<T>(newElement));
        if (emptyUi.IsAlive()) emptyUi.Active = false;
        KeepPlace();
        return null;
    }

    /// <summary>Redraws the visible rows: a record has changed.</summary>
    public void Redraw()
    {
        foreach (var (_, cell) in scroller.Cells) cell.Get<ScrollCellView>()!.RefreshCellView();
    }

    public void ClearAllCells()
    {
        modelData.Clear();
        scroller.Reload(place: 0);
    }

    public void SnapToDataIndex(int index, Action? snapCompleteAction = null)
    {
        scroller.JumpTo(index);
        snapCompleteAction?.Invoke();
    }

    public int GetNumberOfCells(RecyclingList view) =>
        modelData.Count == 0 ? 0 : modelData.Count + (loadMoreEnabled ? 1 : 0);

    public virtual float GetCellViewSize(RecyclingList view, int dataIndex) =>
        IsLoadMoreIndex(dataIndex) ? loadMoreCellHeight : modelData[dataIndex - Shift].cellSize;

    public virtual ScrollCellView? GetCellView(RecyclingList view, int dataIndex, int cellIndex)
    {
        if (IsLoadMoreIndex(dataIndex)) return GetLoadMoreCell(view);
        if (cellTemplate.Get<EnhancedScrollCellController<T>>() == null)
        {
            Log.Error("Tried to use a cell in BaseScrollPanelController which does not inherit from EnhancedScrollCellController! This will cause runtime errors!");
            return null;
        }
        var cell = view.Cell(cellTemplate).Get<EnhancedScrollCellController<T>>()!;
        cell.Object.Name = $"Cell {dataIndex}";
        cell.CellIndex = cellIndex;
        cell.DataIndex = dataIndex;
        cell.ClickedDelegate = CellClicked;
        cell.SetData(modelData[dataIndex - Shift]);
        return cell;
    }

    protected virtual void CellClicked(EnhancedScrollCellController<T> host) =>
        RowClicked.Raise(host.cellData.modelData);

    protected override void ReloadCells(List<T> updateElements)
    {
        modelData.Clear();
        foreach (var row in updateElements) modelData.Add(new ScrollerCellData<T>(row));
        ResizeScroller(scroller.FromEnd ? 1 : reloadScrollPositionFactorIntent);
    }

    protected override void OnResized() => FitTexts();

    protected override void OnLateFrame()
    {
        FitTexts();
        AskForMore();
    }

    private (float Width, float? Scale) measuredFor;

    /// <summary>
    /// What the heights of rows depend on: texts wrap differently at another width, or with other letters.
    /// </summary>
    private (float Width, float? Scale) Room => (scroller.ContentObject.Width, Canvas.RootOf(Object)?.ScaleFactor);

    private void FitTexts()
    {
        if (!dynamicHeight || modelData.Count == 0 || measuredFor == Room) return;
        KeepPlace();
    }

    /// <summary>
    /// Measures the rows again, and leaves the list where it is. A player who is reading the end of a conversation
    /// stays there.
    /// </summary>
    private void KeepPlace()
    {
        if (scroller is { FromEnd: true, IsAtEnd: true }) ResizeScroller(scrollPositionFactor: 1);
        else ResizeScroller(scrollPositionFactor: 0, scroller.Along);
    }

    private void ResizeScroller(float scrollPositionFactor, float? overrideScrollPosition = null)
    {
        MeasureRows();
        scroller.StopMovement();
        if (scroller.Source == this) scroller.Reload(scrollPositionFactor);
        else Attach(scrollPositionFactor);
        // A list that is pulled beyond its start goes back there.
        if (overrideScrollPosition is { } along && along >= 0) scroller.Along = Math.Min(along, scroller.Farthest);
    }

    private void Attach(float scrollPositionFactor)
    {
        scroller.Recycling.Add(this, static cell => cell.Get<EnhancedScrollCellController<T>>()?.OnRecycle());
        scroller.Source = this;
        if (scrollPositionFactor != 0) scroller.Reload(scrollPositionFactor);
    }

    private void MeasureRows()
    {
        if (modelData.Count == 0 || cellTemplate.Get<EnhancedScrollCellController<T>>() == null) return;
        // The height of a row holds as long as the list has the same width and scale. Only new rows need
        // to be measured then.
        var isKnown = measuredFor == Room;
        measuredFor = Room;
        IEnumerable<ScrollerCellData<T>> toMeasure = modelData;
        if (!dynamicHeight) toMeasure = modelData.Take(1);
        else if (isKnown) toMeasure = modelData.FindAll(static row => row.cellSize == 0);
        scroller.Measure(cellTemplate, toMeasure,
            static (cell, row) => cell.Get<EnhancedScrollCellController<T>>()!.SetData(row),
            static (row, height) => row.cellSize = height);
        if (dynamicHeight) return;
        foreach (var row in modelData) row.cellSize = modelData[0].cellSize;
    }
}
