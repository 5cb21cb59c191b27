using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A short list: one cell for each row, kept and used again by position.</summary>
public class BasicScrollPanelController<T> : BaseScrollPanelController<T>
{
    public Template cellTemplate = null!;

    /// <summary>The content of this object's scroll area, unless another object is named.</summary>
    public SceneObject contentContainer { get => field.OrNull() ?? Get<ScrollArea>()?.ContentObject!; set; } = null!;

    /// <summary>A reload puts them in the order of the rows, and hides those beyond the last row.</summary>
    [NotCopied]
    public List<SceneObject> allCells { get; private set; } = [];

    /// <summary>Adds a row at the end.</summary>
    /// <returns>The row's cell; null if the filter hides it.</returns>
    public virtual SceneObject? AddCell(T newElement, bool checkFilters, bool shouldRecycle)
    {
        if (checkFilters && !CheckFilter(newElement)) return null;
        var cell = (shouldRecycle ? allCells.FindLast(static c => !c.Active) : null) ?? NewCell();
        var controller = cell.Get<BaseScrollCellController>()!;
        controller.OnRecycle();
        // The row gets the last index, even if a hidden cell further up is used again for it.
        controller.Fill(newElement, allCells.Count - 1);
        cell.Active = true;
        controller.ClickedDelegate = CellClicked;
        return cell;
    }

    public void ClearAllCells()
    {
        contentContainer.DestroyChildren();
        allCells.Clear();
    }

    public void HideAllCells() => HideExtraCells(visibleCount: 0);

    public void HideExtraCells(int visibleCount)
    {
        for (var i = visibleCount; i < allCells.Count; i++) allCells[i].Active = false;
    }

    protected override void ReloadCells(List<T> updateElements)
    {
        HideExtraCells(updateElements.Count);
        for (var i = 0; i < updateElements.Count; i++)
        {
            var cell = i < allCells.Count ? allCells[i] : NewCell();
            cell.Active = true;
            var controller = cell.Get<BaseScrollCellController>()!;
            controller.ClickedDelegate = CellClicked;
            controller.interactable = true;
            controller.OnRecycle();
            controller.Fill(updateElements[i], i);
            OnCellUpdated(cell, updateElements[i]);
        }
    }

    protected virtual void OnCellUpdated(SceneObject cellView, T element) { }

    private SceneObject NewCell()
    {
        var cell = cellTemplate.Make(contentContainer);
        allCells.Add(cell);
        return cell;
    }
}
