using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The items of the tab as the grid over the whole screen shows them.</summary>
public sealed partial class InventoryBar
{
    private readonly List<QVItem> fullInventoryItems = new(64);

    /// <summary>The panel for which the tab was left, and whether the tab had grown.</summary>
    private (ItemOptionsMenuPanel Panel, bool IsGrown)? leftFor;

    /// <summary>
    /// Opens an item's panel. Once that has gone and nothing else was opened from
    /// it, the tab is back as it was: one often sells or recycles several things.
    /// </summary>
    internal ItemOptionsMenuPanel? LeaveFor(QVMainItem item, EquipmentInventoryItem cell)
    {
        var isGrown = FullInventoryController.instance.OrNone() is { IsOn: true };
        var wasOpen = inventoryEquipmentOpened;
        var panel = ItemOptionsMenuPanel.Open(item, cell);
        if (panel != null && wasOpen) leftFor = (panel, isGrown);
        return panel;
    }

    protected override void OnFrame()
    {
        if (leftFor is not { } left || left.Panel.IsAlive()) return;
        leftFor = null;
        if (IsOpen || isHidden || isSelecting || isDragging || HomeScene.mouseAttached
                || !EquipmentButton.Object.Active)
            return;
        Open(item: true, empty: activeInventoryItems.Count == 0 ? NoItems : null);
        if (left.IsGrown) FullInventoryController.instance.OrNone()?.Grow();
    }

    /// <summary>In the order of the bar's cells, or in the one that is given.</summary>
    public void UpdateOrRefreshFullInventory(List<EquipmentInventoryItem>? sortedItems = null)
    {
        fullInventoryItems.Clear();
        foreach (var cell in sortedItems ?? inventoryEquipmentList.GetAll<EquipmentInventoryItem>())
        {
            if (cell.IsAlive() && cell.Object.Active && cell.item is { Quantity: > 0 } item)
                fullInventoryItems.Add(item);
        }
        FullInventoryController.instance.OrNone()?.UpdateFullScreenInventory(fullInventoryItems);
    }
}
