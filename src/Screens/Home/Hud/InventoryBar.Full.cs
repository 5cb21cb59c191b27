using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The items of the tab as the grid over the whole screen shows them.</summary>
public sealed partial class InventoryBar
{
    private readonly List<QVItem> fullInventoryItems = new(64);

    /// <summary>In the order of the bar's cells, or in the one that is given.</summary>
    public void UpdateOrRefreshFullInventory(List<EquipmentInventoryItem>? sortedItems = null)
    {
        fullInventoryItems.Clear();
        foreach (var cell in sortedItems ?? inventoryEquipmentList.GetAll<EquipmentInventoryItem>())
        {
            if (cell.IsAlive() && cell.Object.Active && cell.item is { Quantity: > 0 } item) fullInventoryItems.Add(item);
        }
        FullInventoryController.instance.OrNone()?.UpdateFullScreenInventory(fullInventoryItems);
    }
}
