/*
 * Fits items to rooms by keeping their ids in each room's ModuleItemIds. An item's Quantity stays
 * as it is; Fit finds out whether a unit is free by counting the id across the ship's rooms. The
 * actions change these lists first and save last, so a refusal on the way comes before the save.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Items that are fitted to rooms. A reply brings every room that has changed.</summary>
internal static class ModuleActions
{
    [Action("/RoomService/UpdateItemIdsForRoom2", Right = nameof(AlliancePermissions.canDeployItem))]
    public static Reply Replace(Ask ask)
    {
        var (room, ids) = (Rooms.Named(ask), ask.Ids("itemIds"));
        Check(ask, room.RoomId, ask.Text("itemIds"));
        // Emptied first, so that the room's present modules count as free: otherwise an item with
        // Quantity 1 that is to stay here would be refused as used up.
        room.ModuleItemIds = [];
        foreach (var id in ids) Fit(ask, room, id);
        ask.Save(room);
        return new Reply { room };
    }

    [Action("/RoomService/AddItemIdToRoom", Right = nameof(AlliancePermissions.canDeployItem))]
    public static Reply Add(Ask ask)
    {
        var (room, id) = (Rooms.Named(ask), ask.Int("itemId"));
        Check(ask, room.RoomId, id);
        Fit(ask, room, id);
        ask.Save(room);
        return new Reply { room };
    }

    [Action("/RoomService/RemoveItemIdFromRoom", Right = nameof(AlliancePermissions.canDeployItem))]
    public static Reply Remove(Ask ask)
    {
        var (room, id) = (Rooms.Named(ask), ask.Int("itemId"));
        Check(ask, room.RoomId, id);
        TakeOut(room, id);
        ask.Save(room);
        return new Reply { room };
    }

    [Action("/RoomService/MoveItemIdToRoom3", Right = nameof(AlliancePermissions.canDeployItem))]
    public static Reply Move(Ask ask)
    {
        var from = Rooms.Named(ask);
        var to = Rooms.Named(ask, "toRoomId");
        var id = ask.Int("itemId");
        Check(ask, from.RoomId, to.RoomId, id);
        // Out before in: the last unit of an item would be refused by Fit while it still sat in
        // the old room.
        TakeOut(from, id);
        Fit(ask, to, id);
        ask.Save(from);
        ask.Save(to);
        return new Reply { from, to };
    }

    private static void Check(Ask ask, params object[] values) =>
        ask.Check([.. values, ask.Time, ask.LoginToken, Configuration.ChecksumKey]);

    /// <summary>
    /// Takes out one unit; others with the same id stay. A room without a list is refused like one
    /// that lacks the item.
    /// </summary>
    private static void TakeOut(QVMainRoom room, int id)
    {
        if (room.ModuleItemIds?.Remove(id) != true) throw new Refusal("This item isn't in the room.");
    }

    /// <summary>Needs a module that nothing else uses, and a free cell.</summary>
    private static void Fit(Ask ask, QVMainRoom room, int id)
    {
        var item = ask.Ship.QVMainItems.FirstOrDefault(item => item.ItemId == id);
        if (item?.ItemDesign is not { } design || design.ModuleType == ModuleType.None)
            throw new Refusal(RoomEntity.FitsNoRoom);
        // Each time an id is held counts as one unit, in this room too. With Quantity 2 and one
        // unit fitted, 1 is below 2, so one more may go in.
        var used = ask.Ship.QVMainRooms.Sum(other => other.ModuleItemIds?.Count(held => held == id) ?? 0);
        if (used >= item.Quantity) throw new Refusal("You have no more of this item.");
        room.ModuleItemIds ??= [];
        if (room.ModuleItemIds.Count >= RoomEntity.ModulesFor(Rooms.DesignOf(room)))
            throw new Refusal(RoomEntity.HoldsNoMore);
        room.ModuleItemIds.Add(id);
    }
}
