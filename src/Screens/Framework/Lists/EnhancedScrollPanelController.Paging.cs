using Quorvane.Engine;

namespace Quorvane.Screens;

public enum LoadMoreDirection { Bottom = 0, Top = 1 }

// Rows that come in pages: a cell at one end shows that more are on their way.
public partial class EnhancedScrollPanelController<T>
{
    private bool _loadingNew;
    private bool _hasMoreToLoad = true;

    public bool loadMoreEnabled;

    /// <summary>The end at which more rows come in.</summary>
    public LoadMoreDirection loadMoreDirection;

    public float loadMoreCellHeight = 50;
    public Template? loadMoreCellTemplate;

    /// <summary>Rows in a page: a list that holds fewer has no more to load. Below 1 it isn't known.</summary>
    public int dataFetchCount = -1;

    /// <summary>The player reached the end: fetch a page and call <see cref="LoadMoreDataReceived"/>.</summary>
    [TemplateName("loadMore")]
    public Signal loadMoreEvent { get; } = new();

    /// <summary>Puts a fetched page in front of the rows or behind them, without moving what the player sees.</summary>
    protected void LoadMoreDataReceived(ref List<T> dataSet, List<T>? updateElements)
    {
        var position = scroller.Along;
        if (updateElements is not { Count: > 0 })
        {
            _hasMoreToLoad = false;
            scroller.Reload(place: 0);
            scroller.Along = Math.Min(position, scroller.Farthest);
            return;
        }
        // Rows that a filter hides still belong to the list.
        var held = filterController.IsAlive() ? dataSet : modelData.ConvertAll(static row => row.modelData);
        var isTop = loadMoreDirection == LoadMoreDirection.Top;
        dataSet = isTop ? [.. updateElements, .. held] : [.. held, .. updateElements];
        ReloadData(scrollPositionFactor: 0);
        if (isTop) position = scroller.TopOf(updateElements.Count);
        scroller.Along = Math.Min(position, scroller.Farthest);
        _loadingNew = false;
    }

    private bool IsAtDataLimit => !_hasMoreToLoad || (dataFetchCount >= 1 && modelData.Count < dataFetchCount);

    /// <summary>By how many cells the one that loads moves the rows down.</summary>
    private int Shift => loadMoreEnabled && loadMoreDirection == LoadMoreDirection.Top ? 1 : 0;

    private bool IsLoadMoreIndex(int dataIndex) =>
        loadMoreEnabled && dataIndex == (loadMoreDirection == LoadMoreDirection.Top ? 0 : modelData.Count);

    private LoadMoreCellBase<T>? GetLoadMoreCell(RecyclingList view)
    {
        if (loadMoreCellTemplate?.Get<LoadMoreCellBase<T>>() == null)
        {
            Log.Error("loadMoreCellTemplate has no LoadMoreCellBase component. This will cause runtime errors!");
            return null;
        }
        var cell = view.Cell(loadMoreCellTemplate).Get<LoadMoreCellBase<T>>()!;
        cell.Object.Name = "Loading Cell";
        cell.SetState(IsAtDataLimit ? LoadMoreState.NoMoreToLoad : LoadMoreState.Loading);
        return cell;
    }

    /// <summary>
    /// Runs in each frame: a page that doesn't fill the view calls for the next although nothing moves.
    /// </summary>
    private void AskForMore()
    {
        if (!loadMoreEnabled || _loadingNew || IsAtDataLimit || modelData.Count == 0) return;
        var isAtEnd =
            loadMoreDirection == LoadMoreDirection.Top ? scroller.Along <= 0 : scroller.Along >= scroller.Farthest;
        if (!isAtEnd) return;
        _loadingNew = true;
        loadMoreEvent.Raise();
    }
}
