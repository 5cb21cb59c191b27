using Quorvane.Engine;

namespace Quorvane.Screens;

public interface IScrollPanelDataSource<T>
{
    /// <summary>Null while there is nothing to show yet.</summary>
    List<T>? GetData(BaseScrollPanelController<T> scroller);
}

/// <summary>
/// What all lists share: rows come from a data source, pass the filter and become cells. The short way is
/// <see cref="Show"/>; a panel with more to say makes itself the data source and reloads.
/// </summary>
public abstract class BaseScrollPanelController<T> : Component
{
    /// <summary>Shown while the data source has no rows, not when a filter hides them all.</summary>
    public SceneObject? emptyUi;

    public FilterControllerBase? filterController;

    [NotCopied]
    public IScrollPanelDataSource<T>? dataSource;

    public bool Initialized { get; private set; }

    /// <summary>The row of a tapped cell.</summary>
    public Signal<T> RowClicked { get; } = new();

    public void Show(List<T> rows)
    {
        dataSource = new Rows(rows);
        ReloadData();
        ShowEmptyUi();
    }

    /// <summary>Refills the list.</summary>
    /// <returns>False, and nothing is done, before the first frame and while the data source has no list.</returns>
    public virtual bool SafeReloadData()
    {
        if (!Initialized || dataSource?.GetData(this) == null) return false;
        ReloadData();
        ShowEmptyUi();
        return true;
    }

    public virtual void ReloadData() => ReloadCells(ProcessFilters(dataSource?.GetData(this) ?? []));

    public virtual List<T> ProcessFilters(List<T> updateElements)
    {
        if (!filterController.IsAlive()) return updateElements;
        filterController.FiltersChangedDelegate = () =>
        {
            if (this.IsAlive()) ReloadData();
        };
        return filterController.RunFilter(updateElements);
    }

    protected bool CheckFilter(T element) => ProcessFilters([element]).Count > 0;

    protected virtual void ReloadCells(List<T> updateElements) { }

    protected virtual void CellClicked(BaseScrollCellController host)
    {
        if (host.Row is T row) RowClicked.Raise(row);
    }

    protected override void OnStart() => Initialized = true;

    private void ShowEmptyUi()
    {
        if (emptyUi.IsAlive()) emptyUi.Active = dataSource?.GetData(this) is { Count: 0 };
    }

    private sealed record Rows(List<T> All) : IScrollPanelDataSource<T>
    {
        public List<T> GetData(BaseScrollPanelController<T> scroller) => All;
    }
}
