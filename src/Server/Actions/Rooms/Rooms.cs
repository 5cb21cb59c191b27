using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Rooms as they are now, and what their actions have in common.</summary>
internal static class Rooms
{
    /// <summary>A call takes its time: what ends so soon counts as over.</summary>
    public const double Grace = 5;

    /// <summary>Ends constructions and queues whose time has passed.</summary>
    public static void Settle(Ask ask, QVMainShip ship)
    {
        foreach (var room in ship.QVMainRooms)
        {
            var isDue = room.UpgradeRoomDesignId != 0 || room.IsConstructing;
            if (isDue && room.ConstructionTimeRemaining <= 0) Finish(ask, room);
            if (room.ManufactureString.Length == 0 || room.RoomDesign?.IsAmmoRoom != true) continue;
            var (before, item) = (room.ManufactureString, room.ManufactureQvItem);
            room.UpdateManufactureQueue();
            if (room.ManufactureString == before) continue;
            ask.Save(room);
            foreach (var made in ship.QVMainItems.Where(made => made.ItemDesign?.ItemType == room.RoomDesign.ManufactureType)) ask.Save(made);
        }
    }

    /// <summary>The room is what it was to become, and works from the moment on at which that was due.</summary>
    public static void Finish(Ask ask, QVMainRoom room)
    {
        var end = room.ConstructionStartDate.AddSeconds(room.UpgradeToRoomDesign?.ConstructionTime ?? 0);
        if (room.UpgradeRoomDesignId != 0) room.RoomDesignId = room.UpgradeRoomDesignId;
        if (room.RoomStatus != RoomStatus.Inventory) room.RoomStatus = RoomStatus.Normal;
        (room.UpgradeRoomDesignId, room.UpgradeToRoomDesign) = (0, null);
        room.ManufactureStartDate = end < ask.Now ? end : ask.Now;
        ask.Save(room);
    }

    public static QVMainRoom Named(Ask ask, string field = "roomId") => Find(ask, ask.Int(field));

    public static QVMainRoom Find(Ask ask, int id) => ask.Ship.QVMainRooms.FirstOrDefault(room => room.RoomId == id) ?? throw new Refusal("This isn't yours.");

    public static RoomDesign DesignOf(QVRoom room) => room.RoomDesign ?? throw new Refusal("This room is unknown.");

    public static void CheckPlace(Ask ask, RoomDesign design, int row, int column, QVRoom? moving, bool maySwap = false)
    {
        var verdict = RoomSpace.Judge(ask.Ship, design, row, column, moving);
        if (verdict.IsInvalid || verdict.Swap != null && !maySwap) throw new Refusal(verdict.Message ?? "There is no space for this room.");
    }

    /// <summary>What a room costs: the first entry of its price.</summary>
    public static QVResourceGroup? PriceOf(Ask ask, RoomDesign design) => (ask.IsStarbase ? design.StarbaseCost : design.PlayerCost).FirstOrDefault();

    /// <summary>Gives what a room has gathered, as far as it fits, and lets it begin anew. The game adds the same without being told.</summary>
    public static int Empty(Ask ask, QVMainRoom room, DateTime? until = null, int most = int.MaxValue)
    {
        var now = until ?? ask.Now;
        var produced = Math.Min(most, Production.Produced(room, now, ask.Player.BoostEndDate, ask.World.Designs.Settings.BoostMultiplier));
        if (produced < 1 || room.RoomDesign is not { } design) return 0;
        var (currency, space) = design.ManufactureType switch
        {
            ItemType.Mineral => (CurrencyType.Mineral, ask.Ship.MineralCapacity - ask.Ship.TotalMinerals),
            ItemType.Gas => (CurrencyType.Gas, ask.Ship.GasCapacity - ask.Ship.TotalGas),
            _ => (CurrencyType.Vorazir, int.MaxValue),
        };
        if (space < 1) return 0;
        room.ManufactureStartDate = now;
        ask.Save(room);
        ask.Give(new QVResourceGroup(currency, Math.Min(produced, space), 0));
        return Math.Min(produced, space);
    }

    /// <summary>Nobody stays in a room that goes.</summary>
    public static void Clear(Ask ask, QVRoom room)
    {
        foreach (var member in ask.Ship.QVMainCharacters.Where(member => member.RoomId == room.RoomId))
        {
            member.RoomId = 0;
            ask.Save(member);
        }
    }
}
