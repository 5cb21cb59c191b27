/*
 * Restores a ship's ammunition, charges and modules for the categories that are asked for. Rebuild
 * draws up a RearmPlan, pays its prices and hands the same plan to Refill, which does the work but
 * takes no payment for it. Order, Charge and Repair add the rooms they change to one shared set,
 * and Refill saves these at the end, once each.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Fills up in one step what battles have used: ammunition, charges, broken modules.</summary>
internal static class RearmActions
{
    [Action("/RoomService/RebuildAmmo3", Right = nameof(AlliancePermissions.canBuyAmmo))]
    public static Reply Rebuild(Ask ask)
    {
        var category = ask.Enum<AmmoCategory>("ammoCategory");
        ask.Check(category, ask.Time, ask.LoginToken, Configuration.ChecksumKey);
        var plan = new RearmPlan(ask.Ship);
        foreach (var price in plan.Price(category)) ask.Pay([price]);
        var (rooms, items) = Refill(ask, plan, category);
        return new Reply { { "Rooms", rooms } }.Add([.. items]);
    }

    /// <summary>Orders the ammunition that is missing, refills charges, and repairs modules.</summary>
    public static (HashSet<QVMainRoom> Rooms, HashSet<QVMainItem> Items) Refill(Ask ask, RearmPlan plan,
        AmmoCategory category)
    {
        var (rooms, items) = (new HashSet<QVMainRoom>(), new HashSet<QVMainItem>());
        foreach (var (item, units) in plan.Orders(category)) Order(ask, item, units, rooms);
        if (RearmPlan.IsAsked(AmmoCategory.Charge, category)) Charge(ask, rooms);
        if (RearmPlan.IsAsked(AmmoCategory.Module, category)) Repair(ask, rooms, items);
        foreach (var room in rooms) ask.Save(room);
        return (rooms, items);
    }

    /// <summary>
    /// Orders ammunition. Rooms that build this kind share it as their queues have space; the last one takes the rest.
    /// </summary>
    private static void Order(Ask ask, ItemDesign item, int units, HashSet<QVMainRoom> changed)
    {
        // Only rooms whose target names this very design take part, not all that could build it.
        var makers = ask.Ship.QVMainRooms.Where(room => room.RoomStatus == RoomStatus.Normal
            && room.RoomDesign?.Builds(item) == true
            && QVMainRoom.ReadQueue(room.TargetManufactureString)
                .Exists(entry => entry.resourceId == item.ItemDesignId)).ToList();
        foreach (var room in makers)
        {
            // Space is turned into whole units: with a capacity of 20, 12 used and 3 per unit, 8 /
            // 3 leaves room for 2. The result is negative if the queue is already longer than the
            // capacity, so it is clamped below.
            var free = (room.RoomDesign!.ManufactureCapacity - room.ManufactureSpaceUsed) / item.ItemSpace;
            // With 10 units and space for 4, 3 and 1, the rooms get 4, 3 and 3: the last one may
            // go beyond its capacity, so that no unit is lost.
            var share = room == makers[^1] ? units : Math.Clamp(free, 0, units);
            if (share < 1) continue;
            units -= share;
            var queue = room.ManufactureItemQueue;
            // Rooms.Queues counts the first unit's build time from this date, so an old one would
            // finish it too early. A queue that is already running keeps its start and thereby its
            // progress.
            if (queue.Count == 0) room.ManufactureStartDate = ask.Now;
            if (queue.Find(entry => entry.resourceId == item.ItemDesignId) is { } queued) queued.quantity += share;
            else queue.Add(new QVResourceGroup(CurrencyType.Item, share, item.ItemDesignId));
            room.ManufactureItemQueue = queue;
            changed.Add(room);
        }
    }

    private static void Charge(Ask ask, HashSet<QVMainRoom> changed)
    {
        foreach (var room in ask.Ship.QVMainRooms)
        {
            // Leaves out rooms that are full or have no refill cost, and ammunition rooms, which
            // get their units through Order.
            if (room.RoomStatus != RoomStatus.Normal || room.RoomDesign is not { RefillCost.Count: > 0 } design
                    || room.CapacityUsed >= design.Capacity || design.IsAmmoRoom)
                continue;
            room.CapacityUsed = design.Capacity;
            changed.Add(room);
        }
    }

    private static void Repair(Ask ask, HashSet<QVMainRoom> rooms, HashSet<QVMainItem> items)
    {
        foreach (var room in ask.Ship.QVMainRooms.Where(static room => room.RoomStatus == RoomStatus.Normal).ToList())
        {
            // A broken module is one whose design is marked as destroyed and has a parent; the
            // exchange turns one unit into that parent. The lists are copied because the exchange
            // may change rooms and their modules during the loop.
            foreach (var item in room.ModuleItems.OfType<QVMainItem>()
                .Where(static item => item.ItemDesign is { IsDestroyed: true, ParentDesign: not null }).ToList())
            {
                // Worlds may have a room whose broken module was repaired elsewhere.
                if (item.Quantity < 1) continue;
                var repaired =
                    CombineActions.Exchange(ask, item, item.ItemDesign!.ParentDesign!, count: 1, room.RoomId);
                rooms.UnionWith(repaired.Rooms);
                items.UnionWith(repaired.Items);
            }
        }
    }
}
