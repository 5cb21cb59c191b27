/*
 * Keeps the item cells in step with the ship's equipment. Refresh goes through the whole ship,
 * RefreshEquipmentInInventory through a single item, and both leave the making of new cells to
 * Home.CreateEquipment. FilterInventoryItems then switches cells on or off, renews the notice and
 * has the visible ones sorted, and the sort passes its order to the full-screen grid.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Gear, modules and other items in store, as a tab of the inventory bar, which can grow into a grid of several lines.
/// </summary>
public sealed class InventoryItems() : InventoryPage(typeof(ItemFilter), "LastItemFilter", "LastItemSortOrder")
{
    /// <summary>
    /// Refilled on each update and handed to the grid as the same list object. 64 is only the
    /// starting capacity.
    /// </summary>
    private readonly List<QVItem> fullInventoryItems = new(64);

    /// <summary>Its children are the cells, in the order in which they are shown.</summary>
    public SceneObject inventoryEquipmentList = null!;
    public Button itemFilterButton = null!;
    public Label itemFilterTypeText = null!, itemSortOrderText = null!;

    /// <summary>By item id.</summary>
    public Dictionary<int, EquipmentInventoryItem> dictEquipmentInventory { get; } = [];

    /// <summary>Cells that pass the filter.</summary>
    public List<EquipmentInventoryItem> activeInventoryItems { get; } = [];

    public ItemFilter ItemFilter => (ItemFilter)Choice;
    public bool itemSortByDescending => IsDescending;
    public override Button FilterButton => itemFilterButton;
    /// <summary>
    /// Depends on the last filter run, so the notice has to be refreshed after the list is
    /// refilled.
    /// </summary>
    public override string? Notice =>
        activeInventoryItems.Count == 0 ? "There are no available items matching the current filter." : null;
    protected override (Label, Label) Labels => (itemFilterTypeText, itemSortOrderText);

    /// <summary>
    /// Counts cells that the filter hides, too. With 5 cells and none passing, the tab stays and
    /// shows the notice, so the player can still change the filter.
    /// </summary>
    public override bool HasContent(QVMainShip ship) => inventoryEquipmentList.Children.Count > 0;

    public void Refresh(QVMainShip ship)
    {
        foreach (var item in Equipment(ship)) RefreshItem(item);
        FilterInventoryItems();
    }

    public void RefreshEquipmentInInventory(QVMainItem item)
    {
        // A missing entry and a destroyed cell both come out as null here and are treated as an
        // item without a cell.
        if (dictEquipmentInventory.GetValueOrDefault(item.ItemId).OrNull() is { } cell)
        {
            cell.item = item;
            Hud.RefreshEquipmentInInventory(cell);
        }
        else
        {
            // An item of another type, of another ship or with none left gets no cell; only the
            // resource panels are updated.
            if (IsEquipment(item) && item.Quantity > 0)
            {
                Home.CreateEquipment(item);
                FilterInventoryItems();
            }
            Hud.UpdateAllResourcePanels(refreshInventory: false);
        }
        // Feeds the grid even when no cell was made and the filter didn't run.
        UpdateOrRefreshFullInventory();
    }

    /// <summary>Items that the player has seen aren't new any more.</summary>
    public void CheckInventoryItemsNewStatus()
    {
        // The list is fixed before the flags are cleared, or the count below would find nothing
        // left to report.
        var fresh =
            Ship is { } ship ? Equipment(ship).Where(static item => item.Quantity > 0 && item.IsNew).ToList() : [];
        foreach (var item in fresh) item.IsNew = false;
        if (fresh.Count > 0) ItemManager.Instance.MarkItemsNotNew(endAction: null);
    }

    public void NextItemFilter() => Choose(Choice + 1, keep: false);
    public void ToggleItemSortOrder() => ReverseOrder();

    public void FilterInventoryItems()
    {
        activeInventoryItems.Clear();
        foreach (var cell in inventoryEquipmentList.Children)
        {
            if (cell.Get<EquipmentInventoryItem>() is not { } item) continue;
            cell.Active = InventoryFilters.Passes(ItemFilter, item.item?.ItemDesign);
            if (cell.Active) activeInventoryItems.Add(item);
        }
        // Needs the finished count, so it follows the loop.
        Hud.inventory.RefreshNotice(this);
        SortInventoryItems(activeInventoryItems);
    }

    public void SortInventoryItems(List<EquipmentInventoryItem> sortedItems)
    {
        var order = InventoryFilters.Sort(sortedItems, static cell => cell.item, itemSortByDescending);
        // Moves each cell to the end in turn, which leaves the visible ones in sorted order behind
        // the hidden ones.
        foreach (var cell in order) cell.Object.SetLast();
        UpdateOrRefreshFullInventory(order);
    }

    /// <summary>Gives the items to the grid, in the order of the bar's cells or in the given one.</summary>
    public void UpdateOrRefreshFullInventory(List<EquipmentInventoryItem>? sortedItems = null)
    {
        fullInventoryItems.Clear();
        foreach (var cell in sortedItems ?? inventoryEquipmentList.GetAll<EquipmentInventoryItem>())
        {
            // Without a given list the bar's cells include those that the filter switched off, so
            // Active is tested here. Used-up items are left out as well.
            if (cell.IsAlive() && cell.Object.Active && cell.item is { Quantity: > 0 } item)
                fullInventoryItems.Add(item);
        }
        FullInventoryController.instance.OrNull()?.UpdateFullScreenInventory(fullInventoryItems);
    }

    protected override void Arrange() => FilterInventoryItems();

    private static bool IsEquipment(QVItem item) =>
        item.ItemDesign?.ItemType == ItemType.Equipment && item.ShipId == Ship?.ShipId;

    private static List<QVMainItem> Equipment(QVMainShip ship) =>
        ship.ItemsBelongingToShip.OfType<QVMainItem>().Where(IsEquipment).ToList();

    /// <summary>
    /// Brings one cell in line with its item's quantity: from 0 to 2 a cell is created, from 2 to 5
    /// the count is redrawn, and from 5 to 0 the cell goes.
    /// </summary>
    private void RefreshItem(QVMainItem item)
    {
        if (dictEquipmentInventory.GetValueOrDefault(item.ItemId).OrNull() is not { } cell)
        {
            if (item.Quantity > 0) Home.CreateEquipment(item);
            return;
        }
        if (item.Quantity < 1)
        {
            // The entry goes together with the cell, so the item gets a new one when its quantity
            // rises again.
            dictEquipmentInventory.Remove(item.ItemId);
            cell.Object.Destroy();
            return;
        }
        cell.ShowCount();
    }
}
