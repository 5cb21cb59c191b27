using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// A list or grid that shows rows of any kind in one call. <c>&lt;RowList&gt;</c> and
/// <c>&lt;CellGrid&gt;</c> carry it; the cell's template decides what a row looks like.
/// </summary>
public sealed class ListView : Component
{
    public Template cell = null!;
    public SceneObject? emptyUi;
    public FilterControllerBase? filterController;

    /// <summary>Rows of a list have different heights.</summary>
    public bool dynamicHeight;

    /// <summary>
    /// Shows the rows: a list from its start, a grid where it stands.
    /// <paramref name="clicked"/> gets the row of a tapped cell.
    /// </summary>
    public BaseScrollPanelController<T> Show<T>(List<T> rows, Action<T>? clicked = null)
    {
        var panel = Object.Get<BaseScrollPanelController<T>>() ?? MakePanel<T>();
        panel.RowClicked.Clear();
        if (clicked != null) panel.RowClicked.Add(this, clicked);
        panel.Show(rows);
        return panel;
    }

    /// <summary>Shows the rows after a change. A player who is reading further down stays there.</summary>
    public BaseScrollPanelController<T> Refresh<T>(List<T> rows, Action<T>? clicked = null)
    {
        var list = Get<ScrollArea>()!;
        var place = list.Offset;
        var panel = Show(rows, clicked);
        list.Offset = Vector2.Min(place, list.Range);
        return panel;
    }

    private BaseScrollPanelController<T> MakePanel<T>()
    {
        BaseScrollPanelController<T> panel = Get<RecyclingList>() != null
            ? new EnhancedScrollPanelController<T> { cellTemplate = cell, dynamicHeight = dynamicHeight }
            : new GridScrollPanelController<T> { defaultCellTemplate = cell };
        panel.emptyUi = emptyUi;
        panel.filterController = filterController;
        Object.Add(panel);
        return panel;
    }
}
