using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Goods that rooms hold and gather.</summary>
internal static class ResourceActions
{
    private static readonly TimeSpan MaxCallDelay = TimeSpan.FromMinutes(2);

    /// <summary>
    /// Rooms that burn something are filled for its price, those that charge by themselves for premium currency.
    /// </summary>
    [Action("/RoomService/Refill2", Right = nameof(AlliancePermissions.canBuyAmmo))]
    public static Reply Refill(Ask ask)
    {
        var room = Rooms.Named(ask);
        ask.Check(room.RoomId, ask.Time, ask.LoginToken, Configuration.ChecksumKey);
        if (room.CapacityUsed < Rooms.DesignOf(room).Capacity) PayForRefill(ask, room);
        Production.Refill(room, ask.Now);
        ask.Save(room);
        return new Reply { ask.Player };
    }

    private static void PayForRefill(Ask ask, QVMainRoom room)
    {
        var design = Rooms.DesignOf(room);
        if (RoomPrices.Refill(room) is { } price) ask.Pay([price]);
        else if (design is not { ManufactureType: ItemType.Capacity, ManufactureRate: > 0 })
            throw new Refusal("This room can't be filled.");
        else if (design.Capacity > Production.Charges(room, ask.Now))
            ask.Pay(CurrencyType.Vorazir,
                ask.SpeedUpPrice(RoomPrices.SecondsToRecharge(room, ask.Now), Haste.Charges));
    }

    /// <summary>Gives what the game says it took, at most what was there.</summary>
    [Action("/RoomService/CollectResources3", Right = nameof(AlliancePermissions.canView))]
    public static Reply Collect(Ask ask)
    {
        var (room, until) = (Rooms.Named(ask), Until(ask));
        ask.Check(ask.Date("collectDate"), room.RoomId, ask.Int("amount"), Configuration.ChecksumKey);
        var taken = Math.Max(0, ask.Int("amount"));
        var given = Rooms.Empty(ask, room, until, taken);
        // Today's situation adds a bonus. The answer names the new total, since the game doesn't know the bonus.
        if (BringsMinerals(room) && DrawBonus(ask, given) is { } more) return new Reply().Add(ask.GiveWhatFits(more));
        // A room that was just placed began to work a little later here than in the game, so it may hold less.
        return given < taken && !ask.IsStarbase
            ? new Reply { ask.Item(QVResourceGroup.MineralItemDesignId), ask.Item(QVResourceGroup.GasItemDesignId) }
            : [];
    }

    [Action("/RoomService/CollectAllResources", Right = nameof(AlliancePermissions.canView))]
    public static Reply CollectAll(Ask ask)
    {
        var type = ask.Enum<ItemType>("itemType");
        var until = Until(ask);
        var reply = new Reply();
        var mined = 0;
        foreach (var room in ask.Ship.QVMainRooms.Where(room => type == ItemType.None
            || room.RoomDesign?.ManufactureType == type))
        {
            var given = Rooms.Empty(ask, room, until);
            if (given > 0) reply.Add(room);
            if (BringsMinerals(room)) mined += given;
        }
        if (DrawBonus(ask, mined) is { } more) ask.GiveWhatFits(more);
        var salvaged = type is ItemType.None or ItemType.Missile
            ? ask.Ship.QVMainRooms.SelectMany(room => TakeSalvage(ask, room)).ToList()
            : [];
        reply.Add(ask.Player);
        foreach (var item in salvaged.Append(ask.Item(QVResourceGroup.MineralItemDesignId))
                .Append(ask.Item(QVResourceGroup.GasItemDesignId)).Distinct())
            reply.Add(item);
        return reply;
    }

    [Action("/RoomService/CollectSalvageItems", Right = nameof(AlliancePermissions.canView))]
    public static Reply CollectSalvage(Ask ask)
    {
        var reply = new Reply();
        foreach (var item in TakeSalvage(ask, Rooms.Named(ask)).Distinct()) reply.Add(item);
        return reply;
    }

    [Action("/RoomService/SetRoomPriority", Right = nameof(AlliancePermissions.canEditAI))]
    public static Reply SetPriority(Ask ask)
    {
        var (room, priority) = (Rooms.Named(ask), ask.Int("priority"));
        if (priority is < 1 or > QVRoom.MaxPriority)
            throw new Refusal("The priority must be between {0} and {1}.") { Filling = [1, QVRoom.MaxPriority] };
        if (ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.RoomPriority) == null)
            throw new Refusal("Requirements not met.");
        room.Priority = priority;
        ask.Save(room);
        return [];
    }

    private static bool BringsMinerals(QVMainRoom room) =>
        Production.Brings(room.RoomDesign?.ManufactureType ?? ItemType.None) == CurrencyType.Mineral;

    /// <summary>The extra minerals that a situation adds to those collected together.</summary>
    private static QVResourceGroup? DrawBonus(Ask ask, int mined)
    {
        if (mined < 1) return null;
        var more = Situations.TriggerPercent(ask, TriggerType.CollectResources, ChangeType.MiningBoost, of: mined);
        return more > 0 ? new QVResourceGroup(CurrencyType.Mineral, mined * more / 100) : null;
    }

    /// <summary>
    /// The date up to which the game has collected: its call may be late. An older date would let a room that has long
    /// been full be emptied again and again, and so would a future one: whatever restarts the room sets it back.
    /// </summary>
    private static DateTime Until(Ask ask)
    {
        var earliest = ask.Now - MaxCallDelay;
        var date = ask.Date("collectDate");
        if (date < earliest) return earliest;
        return date > ask.Now ? ask.Now : date;
    }

    private static List<QVItem> TakeSalvage(Ask ask, QVMainRoom room)
    {
        var given = room.SalvageItems.SelectMany(ask.GiveWhatFits).ToList();
        if (room.SalvageString.Length == 0) return given;
        room.SalvageString = "";
        ask.Save(room);
        return given;
    }
}
