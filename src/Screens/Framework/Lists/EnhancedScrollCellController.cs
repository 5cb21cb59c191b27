using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A cell of a recycling list.</summary>
public abstract class ScrollCellView : Component
{
    /// <summary>The place in the list, where a cell at the top that loads more rows counts, too.</summary>
    [NotCopied]
    public int CellIndex;

    /// <summary>The same place.</summary>
    [NotCopied]
    public int DataIndex;

    /// <summary>Draws the same row again.</summary>
    public virtual void RefreshCellView() { }
}

/// <summary>
/// A cell for rows of one kind: only <see cref="UpdateUI"/> is
/// left to write. Its button calls <see cref="CellClicked"/>.
/// </summary>
public abstract class EnhancedScrollCellController<T> : ScrollCellView, IHasSubject
{
    [NotCopied]
    public ScrollerCellData<T> cellData { get; private set; } = null!;

    [NotCopied]
    public Action<EnhancedScrollCellController<T>>? ClickedDelegate;

    /// <summary>The row that the cell shows.</summary>
    protected T Row => cellData.modelData;

    /// <summary>
    /// What a tap on the cell is about: a tap during which this changes is lost. So if the server's answers bring the
    /// rows as new objects, it must be the record's id.
    /// </summary>
    protected virtual object? Subject => Row;

    object? IHasSubject.Subject => cellData == null ? null : Subject;

    public override void RefreshCellView() => UpdateUI();

    public virtual void SetData(ScrollerCellData<T> data)
    {
        cellData = data;
        UpdateUI();
    }

    protected virtual void UpdateUI() { }

    public virtual void CellClicked() => ClickedDelegate?.Invoke(this);

    /// <summary>Called before it is put aside.</summary>
    public virtual void OnRecycle() { }
}

/// <summary>A row with its length along the list.</summary>
public sealed class ScrollerCellData<T>(T data)
{
    public float cellSize { get; set; }
    public T modelData { get; } = data;
}

public enum LoadMoreState { None = 0, Loading = 1, NoMoreToLoad = 2 }

/// <summary>Stands at the end of a list that loads its rows in pages.</summary>
public abstract class LoadMoreCellBase<T> : EnhancedScrollCellController<T>
{
    public virtual void SetState(LoadMoreState state) { }

    public override void RefreshCellView() { }
}
