/*
 * Base for the cells of a grid: ItemIdentifier tells which cells can stand in for one another, and
 * the generic class passes each untyped row on as a T.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public class GridScrollCellController : BaseScrollCellController, IPoolItem
{
    /// <summary>Cells with different templates have different identifiers.</summary>
    public string ItemIdentifier { get; set; } = "DefaultGridCell";

    Component IPoolItem.ItemComponent => this;
}

/// <inheritdoc cref="BasicScrollCellController{T}"/>
public abstract class GridScrollCellController<T> : GridScrollCellController
{
    /// <summary>
    /// A row of another type makes the cast throw.
    /// </summary>
    public sealed override void UpdateCell(object? update, int index) => ShowRow((T)update!, index);

    protected abstract void ShowRow(T row, int index);
}
