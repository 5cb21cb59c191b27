using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Rooms as they are now, and what their actions have in common.</summary>
internal static class Rooms
{
    [FallsDue]
    public static IEnumerable<Due> Constructions(Ask ask) =>
        from room in ask.Ship.QVMainRooms
        where room.HasConstruction
        let end = room.ConstructionEnd
        // Ships of missions are always finished, whatever the date says.
        select new Due(room.ConstructionTimeRemaining <= 0 && end > ask.Now ? ask.Now : end.AddSeconds(-Due.Grace),
            () => Finish(ask, room));

    /// <summary>Builds ammunition, one unit after another; the game counts them by the same clock.</summary>
    [FallsDue]
    public static IEnumerable<Due> Queues(Ask ask) =>
        from room in ask.Ship.QVMainRooms
        where room.ManufactureString.Length > 0 && room is { BuildsAmmunition: true, RoomDesign.IsAmmoRoom: true }
        let next = Designs.Find<ItemDesign>(room.ManufactureItemQueue.FirstOrDefault()?.resourceId)
        where next != null
        let end = room.ManufactureStartDate.AddSeconds(next.BuildTime)
        select new Due(end, () =>
        {
            room.TakeFinished(end);
            ask.Save(room);
            ask.Give(new QVResourceGroup(CurrencyType.Item, 1, next.ItemDesignId));
        });

    /// <summary>Finishes a construction. A new look alone doesn't count as an upgrade.</summary>
    public static void Finish(Ask ask, QVMainRoom room)
    {
        if (room.FinishConstruction(ask.Now)) ask.Count(ObjectiveType.UpgradeRooms);
        ask.Save(room);
    }

    /// <summary>
    /// Takes seconds off a construction, at most all that are left: with more, the room would have worked before it was
    /// there. An upgrade that is finished by that is settled with the next call, on both sides alike.
    /// </summary>
    public static void Hurry(Ask ask, QVMainRoom room, double seconds)
    {
        room.Hurry(seconds);
        // A new room whose time is over looks as if it had never been under construction, so it is finished now.
        if (room.IsNew && room.ConstructionTimeRemaining <= 0) Finish(ask, room);
        else ask.Save(room);
    }

    public static QVMainRoom Named(Ask ask, string field = "roomId") => Find(ask, ask.Int(field));

    public static QVMainRoom Find(Ask ask, int id) =>
        ask.Ship.QVMainRooms.FirstOrDefault(room => room.RoomId == id) ?? throw new Refusal("This isn't yours.");

    /// <summary>Refuses a room that isn't the player's.</summary>
    public static void CheckOwn(Ask ask, int id) => Find(ask, id);

    public static RoomDesign DesignOf(QVRoom room) => room.RoomDesign ?? throw new Refusal("This room is unknown.");

    public static void CheckPlace(Ask ask, RoomDesign design, int row, int column, QVRoom? moving, bool maySwap = false)
    {
        var verdict = RoomSpace.Judge(ask.Ship, design, row, column, moving);
        if (verdict.IsInvalid || verdict.Swap != null && !maySwap)
            throw new Refusal(verdict.Message ?? RoomSpace.NoPlace);
    }

    /// <summary>
    /// Gives what a room has gathered, as far as it fits: the rest
    /// stays there. The game adds the same without being told.
    /// </summary>
    public static int Empty(Ask ask, QVMainRoom room, DateTime? until = null, int max = int.MaxValue)
    {
        // The room keeps whole seconds: the fraction after them could be collected again and again.
        var now = XmlValues.WholeSecond(until ?? ask.Now);
        if (Production.TakeCharges(room, now)) ask.Save(room);
        var there = Production.Produced(room, now, ask.Player.BoostEndDate, ask.World.Designs.Settings.BoostMultiplier);
        var produced = Math.Min(max, there);
        if (produced < 1 || room.RoomDesign is not { } design) return 0;
        var currency = Production.Brings(design.ManufactureType);
        var before = ask.Balance(currency);
        ask.GiveWhatFits(new QVResourceGroup(currency, produced));
        var given = ask.Balance(currency) - before;
        if (given == 0) return 0;
        if (currency == CurrencyType.Gas) ask.Count(ObjectiveType.CollectGeneratedGasCount, given);
        else if (currency == CurrencyType.Mineral) ask.Count(ObjectiveType.CollectGeneratedMineralCount, given);
        Production.Leave(room, there - given, now, ask.Player.BoostEndDate, ask.World.Designs.Settings.BoostMultiplier);
        ask.Save(room);
        return given;
    }

    /// <summary>Puts a room into the inventory, with what it has gathered given out and no crew in it.</summary>
    public static void Store(Ask ask, QVMainRoom room, DateTime? date = null)
    {
        Empty(ask, room, date);
        Clear(ask, room);
        room.RoomStatus = RoomStatus.Inventory;
        room.Row = QVRoom.NoPlace;
        room.Column = QVRoom.NoPlace;
        ask.Save(room);
    }

    /// <summary>Sends the crew out of a room that is removed.</summary>
    public static void Clear(Ask ask, QVRoom room)
    {
        foreach (var member in ask.Ship.QVMainCharacters.Where(member => member.RoomId == room.RoomId))
        {
            member.RoomId = 0;
            ask.Save(member);
        }
    }
}
