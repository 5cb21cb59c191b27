using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Missiles, craft and androids that rooms build.</summary>
internal static class AmmunitionActions
{
    private const int MaxTextLength = 500;

    /// <summary>Seconds that a call may be late and still keep the start that the game has shown.</summary>
    private const double Late = 15;

    /// <summary>Takes a room's new queue. Units that it adds are paid for, units that it drops are refunded.</summary>
    [Action("/RoomService/BuyMissile4", Right = nameof(AlliancePermissions.canBuyAmmo))]
    public static Reply Build(Ask ask)
    {
        var room = Rooms.Named(ask);
        var sent = new QVMainRoom
        {
            RoomDesignId = room.RoomDesignId, ShipId = room.ShipId, ManufactureStartDate = Begun(ask),
            ManufactureItemQueue = Read(ask, room, "itemDesignString"),
        };
        var target = Read(ask, room, "targetItemDesignString");
        CheckResearch(ask, sent);
        SyncQueues(ask, room, sent);
        CheckSpace(ask, room, sent);
        foreach (var (design, more) in Difference(sent.ManufactureItemQueue, room.ManufactureItemQueue))
            Charge(ask, design, more);
        room.ManufactureStartDate = StartOf(ask, room, sent);
        room.ManufactureString = sent.ManufactureString;
        room.TargetManufactureItemQueue = target;
        ask.Save(room);
        return new Reply { room };
    }

    [Action("/RoomService/SpeedUpBuildingMissilesUsingCredits", Right = nameof(AlliancePermissions.canSpeedUpAmmo))]
    public static Reply Rush(Ask ask)
    {
        var room = Rooms.Named(ask);
        if (room.ManufactureItemQueue.Count > 0)
        {
            ask.Pay(CurrencyType.Vorazir, ask.SpeedUpPrice(RoomPrices.SecondsToBuild(room, ask.Now), Haste.Ammunition));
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
        room.TargetManufactureItemQueue = Read(ask, room, "targetItemDesignString");
        ask.Save(room);
        return [];
    }

    /// <summary>
    /// Reads the queue or the target that a game sends, and refuses what the room can't build. Only what was understood
    /// is kept: the text itself may mean other goods to the code that pays it out. An older kind is kept as the newest
    /// one researched, together with any others of that kind: it is paid for, built and refunded as such.
    /// </summary>
    private static List<QVResourceGroup> Read(Ask ask, QVMainRoom room, string field)
    {
        var text = ask.Text(field, "");
        if (text.Length > MaxTextLength) throw new Refusal("This queue is too long.");
        var queue = RewardText.Read(text);
        // Other rooms keep something else in the place of a queue.
        if (room.RoomDesign is not { IsAmmoRoom: true } maker || !queue.TrueForAll(entry =>
                entry is { resourceType: CurrencyType.Item, quantity: > 0 }
                && Designs.Find<ItemDesign>(entry.resourceId) is { } design && maker.Builds(design)))
            throw new Refusal("This room can't build that.");
        if (queue.Sum(static entry => (long)entry.quantity) > QVMainRoom.MaxQueueLength)
            throw new Refusal("This queue is too long.");
        return [.. queue.GroupBy(static entry => Newest(entry).ItemDesignId, static entry => entry.quantity)
            .Select(static same => new QVResourceGroup(CurrencyType.Item, same.Sum(), same.Key))];
    }

    private static DateTime Begun(Ask ask) =>
        ask.Has("manufactureStartDate") ? ask.Date("manufactureStartDate") : ask.Now;

    /// <summary>
    /// Compares the queues of game and server. Each side may have finished a unit that the other doesn't know of yet:
    /// both are brought to the same date.
    /// </summary>
    private static void SyncQueues(Ask ask, QVMainRoom room, QVMainRoom sent)
    {
        var soon = ask.Now.AddSeconds(Due.Grace);
        var isEarly = room.ManufactureItemQueue.Count == 0 && sent.ManufactureStartDate < ask.Now.AddSeconds(-Late);
        if (isEarly || sent.ManufactureStartDate > soon) sent.ManufactureStartDate = ask.Now;
        var isNew = room.ManufactureItemQueue.Count == 0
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

    /// <summary>
    /// The start of the unit in production. An earlier start than the old one would finish units whose time isn't up,
    /// and so would that of another kind, which was cancelled.
    /// </summary>
    private static DateTime StartOf(Ask ask, QVMainRoom room, QVMainRoom sent)
    {
        if (room.ManufactureItemQueue.FirstOrDefault() is not { } old) return sent.ManufactureStartDate;
        var start = room.ManufactureStartDate > sent.ManufactureStartDate
            ? room.ManufactureStartDate
            : sent.ManufactureStartDate;
        var goesOn = sent.ManufactureItemQueue.FirstOrDefault() is { } next && Newest(next) == Newest(old);
        return goesOn || start > ask.Now.AddSeconds(-Late) ? start : ask.Now;
    }

    private static void CheckResearch(Ask ask, QVMainRoom sent)
    {
        var designs = sent.ManufactureItemQueue.ConvertAll(DesignOf);
        foreach (var design in designs) ask.Meet(design.RequirementString);
        if (designs.Exists(design => !QVResearch.IsCompleted(design.RequiredResearchDesignId)))
            throw new Refusal("Requirements not met.");
    }

    /// <summary>
    /// Refuses a queue that is too long. Units already in it stay, even if rearming has made the queue longer than
    /// players can make it; only further units are refused.
    /// </summary>
    private static void CheckSpace(Ask ask, QVMainRoom room, QVMainRoom sent)
    {
        var (design, wanted) = (Rooms.DesignOf(room), sent.ManufactureSpaceUsed);
        var more = wanted - room.ManufactureSpaceUsed;
        if (more > 0 && wanted > design.ManufactureCapacity) throw new Refusal("This queue is too long.");
        var stored = ask.Ship.QVMainItems.Where(item => item.ItemDesign is { } kind
            && kind.ItemType == design.ManufactureType
            && kind.Rank == design.ItemRank).Sum(static item => (long)item.Quantity * item.ItemDesign!.ItemSpace);
        if (more > 0 && stored + ask.Ship.GetTotalItemsQueuedStorageUsedByRoomDesign(design) + more
                > ask.Ship.GetCapacityOfItem(design.ManufactureType, design.ItemRank))
            throw new Refusal("There is no space left for more.");
    }

    /// <summary>
    /// The units that the new queue adds or drops. Refunded ones come first: they may pay for the rest. An older kind
    /// comes as the newest one researched, so it has that one's price.
    /// </summary>
    private static IEnumerable<(ItemDesign Design, int More)> Difference(List<QVResourceGroup> wanted,
        List<QVResourceGroup> had) =>
            wanted.Select(static entry => (Design: Newest(entry), More: entry.quantity))
                .Concat(had.Select(static entry => (Design: Newest(entry), More: -entry.quantity)))
                .GroupBy(static change => change.Design, static change => change.More)
                .Select(static changes => (Design: changes.Key, More: changes.Sum()))
                .OrderBy(static change => change.More);

    private static ItemDesign Newest(QVResourceGroup entry)
    {
        var design = DesignOf(entry);
        return ItemManager.GetHighestResearchedItemDesign(design.RootItemDesignId) ?? design;
    }

    private static ItemDesign DesignOf(QVResourceGroup entry) => Designs.Find<ItemDesign>(entry.resourceId)!;

    private static void Charge(Ask ask, ItemDesign design, int more)
    {
        var price = design.PriceToBuild(Math.Abs(more));
        if (more > 0) ask.Pay(price);
        else price.ForEach(part => ask.Give(part));
    }
}
