/*
 * Fills the tab with one card for each stack of stored rooms and keeps the cards filtered and
 * sorted. Refresh has RoomManager create the cards under the list, then runs FilterInventoryRooms,
 * which shows or hides each card, gathers the visible ones, updates the notice and sorts. A new
 * filter or order set through the base class comes back through Arrange to the same method.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The rooms in store, as a tab of the inventory bar.</summary>
public sealed class InventoryRooms() : InventoryPage(typeof(RoomFilter), "LastRoomFilter", "LastRoomSortOrder")
{
    /// <summary>Its children are the cards, in the order in which they are shown.</summary>
    public SceneObject inventoryRoomList = null!;
    public Button roomFilterButton = null!;
    public Label roomFilterTypeText = null!, roomSortOrderText = null!;

    /// <summary>By design and skin, "12-0": one card stands for a stack.</summary>
    public Dictionary<string, RoomUIEntity> dictRoomInventory { get; } = [];

    /// <summary>Cards that pass the filter.</summary>
    public List<RoomEntity> activeInventoryRooms { get; } = [];

    public RoomFilter RoomFilter => (RoomFilter)Choice;
    public bool roomSortByDescending => IsDescending;
    public override Button FilterButton => roomFilterButton;
    public override string? Notice =>
        activeInventoryRooms.Count == 0 ? "There are no available rooms matching the current filter." : null;
    protected override (Label, Label) Labels => (roomFilterTypeText, roomSortOrderText);

    public override bool HasContent(QVMainShip ship) =>
        ship.Rooms.Any(static room => room.RoomStatus == RoomStatus.Inventory);

    public void Refresh(QVMainShip ship)
    {
        foreach (var room in ship.Rooms.Where(static room => room.RoomStatus == RoomStatus.Inventory
            && room.RoomDesign != null).ToList())
            RoomManager.Instance.CreateRoomInInventory(Home.playerShipEntity!, room, room.RoomDesign!,
                Home.RoomInputEvent, inventoryRoomList, setAsFirstSibling: false);
        FilterInventoryRooms();
    }

    /// <summary>
    /// After the last filter, Choice + 1 is no defined value, so the base class falls back to 0 and
    /// the round begins again.
    /// </summary>
    public void NextRoomFilter() => Choose(Choice + 1, keep: false);
    public void ToggleRoomSortOrder() => ReverseOrder();

    public void FilterInventoryRooms()
    {
        activeInventoryRooms.Clear();
        foreach (var card in inventoryRoomList.Children)
        {
            if (card.Get<RoomUIEntity>() is not { } room) continue;
            card.Active = InventoryFilters.Passes(RoomFilter, room.inventoryRoomDesign);
            if (card.Active) activeInventoryRooms.Add(room);
        }
        // The notice depends on the count of activeInventoryRooms, so the list must be complete by
        // now.
        Hud.inventory.RefreshNotice(this);
        SortInventoryRooms(activeInventoryRooms);
    }

    public void SortInventoryRooms(List<RoomEntity> sortedRooms)
    {
        var order = sortedRooms.OrderBy(static room => room.inventoryRoomDesign?.CategoryType)
            .ThenBy(static room => room.inventoryRoomDesign?.RoomType).ToList();
        if (roomSortByDescending) order.Reverse();
        // Each card moves behind all others in turn, so A, B, C end up in that order, after the
        // hidden cards.
        foreach (var room in order) room.Object.SetLast();
    }

    protected override void Arrange() => FilterInventoryRooms();
}
