using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The player's items over the whole screen.</summary>
public sealed class InventoryGridScrollController : GridScrollPanelController<QVItem>
{
    private List<QVItem> _qvItems = [];

    /// <summary>The list is kept, not copied: changes to it show when the grid is next loaded.</summary>
    public void UpdateData(List<QVItem> qvItems, bool reloadData)
    {
        _qvItems = qvItems;
        if (reloadData) RefreshView();
    }

    public void RefreshView() => ReloadCells(_qvItems);
}
