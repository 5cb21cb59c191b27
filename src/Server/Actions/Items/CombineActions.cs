using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Making one item out of others. A reply brings every stack that has changed.</summary>
internal static class CombineActions
{
    private const int MaxAtOnce = 10000;

    [Action("/ItemService/CombineItem4")]
    public static Reply Combine(Ask ask)
    {
        ask.CheckByTime();
        var (design, count) = (Items.Design(ask), ask.Int("quantity"));
        if (design.Ingredients.Count == 0 || count is < 1 or > MaxAtOnce) throw new Refusal("This can't be made.");
        ask.Meet(design.RequirementString);
        var chosen = ask.Ids("itemIds").Distinct().Select(id => Items.Find(ask, id)).ToList();
        if (chosen.Exists(item => !design.Ingredients.Exists(entry => entry.resourceId == item.ItemDesignId)))
            throw new Refusal("This isn't part of the recipe.");
        var spent = design.Ingredients.SelectMany(entry => Take(ask, entry.resourceId, checked(entry.quantity * count),
            chosen)).ToList();
        ask.Count(ObjectiveType.CraftItemCount, count);
        return new Reply().Add([.. spent, .. ask.Receive(design, count)]);
    }

    /// <summary>Turns spent modules into intact ones, even those fitted in a room.</summary>
    [Action("/ItemService/RepairBrokenModules", Right = nameof(AlliancePermissions.canDeployItem))]
    public static Reply Repair(Ask ask)
    {
        var item = Items.Named(ask);
        var count = ask.Int("quantity");
        var roomId = ask.Int("roomId");
        ask.Check(ask.Time, roomId, item.ItemId, count, Configuration.ChecksumKey);
        // A module fitted in another room stays there, and can't be repaired in two places.
        var repairable = roomId == 0 ? item.Quantity : item.QuantityAvailable
            + (ask.Ship.GetRoomByRoomId(roomId)?.ModuleItems.Count(fitted => fitted.ItemId == item.ItemId) ?? 0);
        if (item.ItemDesign is not { IsDestroyed: true, ParentDesign: { } whole } || count < 1 || count > repairable)
            throw new Refusal("This can't be repaired.");
        if (item.ItemDesign.ManufactureCost is { } cost)
            ask.Pay([new QVResourceGroup(cost) { quantity = checked(cost.quantity * count) }]);
        var (rooms, items) = Exchange(ask, item, whole, count, roomId);
        return new Reply { { "Rooms", rooms } }.Add(items);
    }

    /// <summary>Replaces spent modules with intact ones, or intact ones with spent ones, in their rooms too.</summary>
    /// <param name="roomId">The only room in which they are exchanged; 0 for all rooms.</param>
    public static (List<QVMainRoom> Rooms, QVMainItem[] Items) Exchange(Ask ask, QVMainItem item, ItemDesign other,
        int count, int roomId)
    {
        item.Quantity -= count;
        ask.Save(item);
        var received = ask.Receive(other, count);
        var rooms = new List<QVMainRoom>();
        foreach (var room in ask.Ship.QVMainRooms.Where(room => roomId == 0 || room.RoomId == roomId))
        {
            var replaced = Replace(room, item.ItemId, received[0].ItemId, atMost: count);
            if (replaced == 0) continue;
            count -= replaced;
            ask.Save(room);
            rooms.Add(room);
        }
        return (rooms, [item, .. received]);
    }

    /// <summary>
    /// Takes the pieces that the player chose, or any; of those with a bonus, the ones that no crew member is wearing
    /// go first.
    /// </summary>
    private static List<QVMainItem> Take(Ask ask, int designId, int count, List<QVMainItem> chosen)
    {
        var pieces = chosen.FindAll(item => item.ItemDesignId == designId);
        if (pieces.Count > 0 && pieces.Count != count) throw new Refusal("Choose as many as the recipe needs.");
        if (pieces.Count == 0)
            pieces = [.. ask.Ship.QVMainItems.Where(item => item.ItemDesignId == designId && item.Quantity > 0)
                .OrderByDescending(static item => item.QuantityAvailable)];
        var spent = new List<QVMainItem>();
        foreach (var item in pieces)
        {
            if (count == 0) break;
            var isPiece = item.ItemDesign!.HasBonusStats;
            var taken = Math.Min(count, isPiece ? item.Quantity : item.QuantityAvailable);
            if (taken < 1) continue;
            if (isPiece) Items.TakeOff(ask, item);
            item.Quantity -= taken;
            ask.Save(item);
            spent.Add(item);
            count -= taken;
        }
        return count == 0 ? spent : throw new Refusal("You don't have everything that the recipe needs.");
    }

    /// <returns>The number of modules that were replaced.</returns>
    private static int Replace(QVMainRoom room, int oldItemId, int newItemId, int atMost)
    {
        var replaced = 0;
        for (var i = 0; i < room.ModuleItemIds?.Count && replaced < atMost; i++)
        {
            if (room.ModuleItemIds[i] != oldItemId) continue;
            room.ModuleItemIds[i] = newItemId;
            replaced++;
        }
        return replaced;
    }
}
