using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Missiles, crafts and androids that rooms build.</summary>
internal static class AmmunitionActions
{
    private const int LongestText = 500;

    /// <summary>Seconds that a call may be late and still keep the start that the game has shown.</summary>
    private const double Late = 15;

    /// <summary>
    /// Takes a room's new queue. What it has more than the old one is paid, what it has less comes back.
    /// </summary>
    [Action("/RoomService/BuyMissile4", Right = nameof(AlliancePermissions.canBuyAmmo))]
    public static Reply Build(Ask ask)
    {
        var room = Rooms.Named(ask);
        var sent = new QVMainRoom
        {
            RoomDesignId = room.RoomDesignId, ShipId = room.ShipId, ManufactureString = Queue(ask, "itemDesignString"),
            ManufactureStartDate = Begun(ask),
        };
        Check(ask, room, RewardText.Read(sent.ManufactureString));
        var target = Queue(ask, "targetItemDesignString");
        // The length is checked first: the lines below go through the queue unit by unit.
        if (SpaceOf(sent) > Rooms.DesignOf(room).ManufactureCapacity + SpaceOf(room))
            throw new Refusal("This queue is too long.");
        BringToOneDate(ask, room, sent);
        CheckSpace(ask, room, sent);
        foreach (var (design, more) in Difference(sent.ManufactureItemQueue, room.ManufactureItemQueue))
            Charge(ask, design, more);
        // A start before the old one would finish units whose time hasn't passed.
        var start = room.ManufactureString.Length > 0 && room.ManufactureStartDate > sent.ManufactureStartDate
            ? room.ManufactureStartDate
            : sent.ManufactureStartDate;
        room.ManufactureString = sent.ManufactureString;
        room.ManufactureStartDate = start;
        room.TargetManufactureString = target;
        ask.Save(room);
        return new Reply { room };
    }

    [Action("/RoomService/SpeedUpBuildingMissilesUsingCredits", Right = nameof(AlliancePermissions.canSpeedUpAmmo))]
    public static Reply Rush(Ask ask)
    {
        var room = Rooms.Named(ask);
        if (room.ManufactureItemQueue.Count > 0)
        {
            ask.Pay(CurrencyType.Vorazir, ask.SpeedUpPrice(RoomPrices.SecondsToBuild(room, ask.Now), freeTime: false));
            Finish(ask, room);
        }
        return new Reply { ask.Player };
    }

    /// <summary>Finishes everything that is being built.</summary>
    public static List<QVItem> Finish(Ask ask, QVMainRoom room)
    {
        var built = room.ManufactureItemQueue.SelectMany(ask.Give).ToList();
        room.ManufactureString = "";
        ask.Save(room);
        return built;
    }

    [Action("/RoomService/SetTargetManufactureString", Right = nameof(AlliancePermissions.canView))]
    public static Reply SetTarget(Ask ask)
    {
        var room = Rooms.Named(ask);
        room.TargetManufactureString = Queue(ask, "targetItemDesignString");
        foreach (var entry in RewardText.Read(room.TargetManufactureString)) CheckFitting(room, entry);
        ask.Save(room);
        return [];
    }

    private static string Queue(Ask ask, string field) =>
        ask.Text(field, "") is { Length: <= LongestText } text ? text : throw new Refusal("This queue is too long.");

    private static DateTime Begun(Ask ask) =>
        ask.Has("manufactureStartDate") ? ask.Date("manufactureStartDate") : ask.Now;

    /// <summary>
    /// Compares the queues of game and server. Each side may have finished a unit of which the other doesn't know yet:
    /// both go on to the same date.
    /// </summary>
    private static void BringToOneDate(Ask ask, QVMainRoom room, QVMainRoom sent)
    {
        var soon = ask.Now.AddSeconds(Due.Grace);
        var isEarly = room.ManufactureString.Length == 0 && sent.ManufactureStartDate < ask.Now.AddSeconds(-Late);
        if (isEarly || sent.ManufactureStartDate > soon) sent.ManufactureStartDate = ask.Now;
        var isNew = room.ManufactureString.Length == 0
            || Math.Abs((sent.ManufactureStartDate - ask.Now).TotalSeconds) <= Due.Grace;
        var later = sent.ManufactureStartDate > room.ManufactureStartDate
            ? sent.ManufactureStartDate
            : room.ManufactureStartDate;
        while (room.ManufactureQvItem is { } item && room.TakeFinished(later))
        {
            item.Quantity++;
            ask.Save(item);
        }
        while (sent.ManufactureStartDate < later)
        {
            if (!sent.TakeFinished(later)) break;
        }
        if (!isNew && Math.Abs((sent.ManufactureStartDate - room.ManufactureStartDate).TotalSeconds) > 1)
            throw new Refusal("This room has built something else in the meantime.");
    }

    private static void Check(Ask ask, QVMainRoom room, List<QVResourceGroup> queue)
    {
        var designs = queue.ConvertAll(entry => CheckFitting(room, entry));
        foreach (var design in designs) ask.Meet(design.RequirementString);
        if (designs.Exists(design => !QVResearch.IsCompleted(design.RequiredResearchDesignId)))
            throw new Refusal("Requirements not met.");
    }

    /// <summary>
    /// Refuses a queue that is too long. Units that are there already stay, also when a rearming has made the queue
    /// longer than players can make it; only more units are refused.
    /// </summary>
    private static void CheckSpace(Ask ask, QVMainRoom room, QVMainRoom sent)
    {
        var (design, wanted) = (Rooms.DesignOf(room), SpaceOf(sent));
        var more = wanted - SpaceOf(room);
        if (more > 0 && wanted > design.ManufactureCapacity) throw new Refusal("This queue is too long.");
        var stored = ask.Ship.QVMainItems.Where(item => item.ItemDesign is { } kind
            && kind.ItemType == design.ManufactureType
            && kind.Rank == design.ItemRank).Sum(static item => (long)item.Quantity * item.ItemDesign!.ItemSpace);
        if (more > 0 && stored + ask.Ship.GetTotalItemsQueuedStorageUsedByRoomDesign(design) + more
                > ask.Ship.GetCapacityOfItem(design.ManufactureType, design.ItemRank))
            throw new Refusal("There is no space left for more.");
    }

    /// <summary>The space that a room's queue takes. The numbers may be any that a game has sent.</summary>
    private static long SpaceOf(QVMainRoom room) => room.ManufactureItemQueue.Sum(static entry =>
        (long)entry.quantity * Designs.Find<ItemDesign>(entry.resourceId)!.ItemSpace);

    /// <summary>Refuses what the room can't build.</summary>
    private static ItemDesign CheckFitting(QVRoom room, QVResourceGroup entry) =>
        entry is { quantity: > 0 } && Designs.Find<ItemDesign>(entry.resourceId) is { } design
        && room.RoomDesign?.Builds(design) == true
            ? design
            : throw new Refusal("This room can't build that.");

    /// <summary>
    /// The units that the new queue has more or less. Those that come back are first: they may pay for the rest.
    /// </summary>
    private static IEnumerable<(ItemDesign Design, int More)> Difference(List<QVResourceGroup> wanted,
        List<QVResourceGroup> had) =>
            wanted.Concat(had).Select(static entry => entry.resourceId).Distinct()
                .Select(id => (Design: Designs.Find<ItemDesign>(id)!, More: Count(wanted, id) - Count(had, id)))
                .OrderBy(static change => change.More);

    private static int Count(List<QVResourceGroup> queue, int id) =>
        queue.Where(entry => entry.resourceId == id).Sum(static entry => entry.quantity);

    private static void Charge(Ask ask, ItemDesign design, int more)
    {
        var price = design.PriceToBuild(Math.Abs(more));
        if (more > 0) ask.Pay(price);
        else price.ForEach(part => ask.Give(part));
    }
}
