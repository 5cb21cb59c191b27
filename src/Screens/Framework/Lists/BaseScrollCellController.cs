using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A cell that a list fills with one row. Its button calls <see cref="CellClicked"/>.</summary>
public abstract class BaseScrollCellController : Component, IHasSubject
{
    [NotCopied]
    public Action<BaseScrollCellController>? ClickedDelegate;

    /// <summary>If off, taps do nothing.</summary>
    public bool interactable = true;

    /// <summary>The row that the cell shows now.</summary>
    public object? Row { get; private set; }

    object? IHasSubject.Subject => Row;

    public virtual void UpdateCell(object? update, int index) { }

    /// <summary>
    /// Called before the cell gets another row. Grids also call it when they put the cell aside, short lists before its
    /// first row.
    /// </summary>
    public virtual void OnRecycle() { }

    public virtual void CellClicked()
    {
        if (interactable) ClickedDelegate?.Invoke(this);
    }

    internal void Fill(object? row, int index)
    {
        Row = row;
        UpdateCell(row, index);
    }
}

public class BasicScrollCellController : BaseScrollCellController;

public class SectionScrollCellController : BaseScrollCellController;

/// <summary>A cell for rows of one kind: only <see cref="ShowRow"/> is left to write.</summary>
public abstract class BasicScrollCellController<T> : BasicScrollCellController
{
    public sealed override void UpdateCell(object? update, int index) => ShowRow((T)update!, index);

    protected abstract void ShowRow(T row, int index);
}

/// <inheritdoc cref="BasicScrollCellController{T}"/>
public abstract class SectionScrollCellController<T> : SectionScrollCellController
{
    public sealed override void UpdateCell(object? update, int index) => ShowRow((T)update!, index);

    protected abstract void ShowRow(T row, int index);
}
