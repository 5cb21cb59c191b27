using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Ships as they are now: what was due since the last look has happened.</summary>
internal static class Ships
{
    /// <summary>The player's ship by the id that the call names.</summary>
    public static QVMainShip Named(Ask ask) =>
        ask.Ship.ShipId == ask.Int("shipId") ? ask.Ship : throw new Refusal("This isn't yours.");

    /// <summary>Refuses a call that names a ship other than the player's.</summary>
    public static void CheckNamed(Ask ask) => Named(ask);

    /// <summary>The ship of any player.</summary>
    public static QVMainShip? Of(Ask ask, int owner) => ask.Of(owner).ShipOrNull;

    /// <summary>The intact hull in points, as the ship's Hp counts it: MaxHp is in hundredths.</summary>
    public static double FullHull(QVShip ship) => ship.MaxHp / 100;

    /// <summary>
    /// Whether enemies find anything to aim at. Nobody could beat a ship whose rooms are all in the inventory.
    /// </summary>
    public static bool CanBeHit(QVMainShip ship) =>
        ship.QVMainRooms.Any(static room => room.RoomStatus != RoomStatus.Inventory && room.MaxHp > 0);

    /// <summary>
    /// The level of the largest hull that the player has ever had. Going back to a small one costs nothing and keeps
    /// the crew with everything it has learned: such a player would beat beginners.
    /// </summary>
    public static int HighestLevel(QVUser player) => player.UnlockedShipDesigns
        .Append(Designs.Find<ShipDesign>(player.ShipDesignId)).Max(static design => design?.ShipLevel ?? 0);

    [FallsDue]
    public static IEnumerable<Due> Upgrades(Ask ask)
    {
        var ship = ask.Ship;
        if (ship.UpgradeShipDesignId == 0) yield break;
        var end = ask.Now.AddSeconds(ship.UpgradeSecondsLeft(ask.Player, ask.Now) - Due.Grace);
        yield return new Due(end, () => Finish(ask, ship, end));
    }

    /// <summary>Completes a change of the hull. Hulls that were owned once can be had again for nothing.</summary>
    /// <param name="date">The date on which it was complete, if not now.</param>
    public static void Finish(Ask ask, QVMainShip ship, DateTime? date = null)
    {
        if (!ask.Player.HasUnlockedShipDesign(ship.ShipDesignId))
            ask.Player.UnlockedShipDesignIds.Add(ship.ShipDesignId);
        if (!ask.Player.HasUnlockedShipDesign(ship.UpgradeShipDesignId))
            ask.Player.UnlockedShipDesignIds.Add(ship.UpgradeShipDesignId);
        var before = ship.ShipDesignId;
        ship.ShipDesignId = ship.UpgradeShipDesignId;
        ship.UpgradeShipDesignId = 0;
        ship.UpgradeStartDate = XmlValues.OriginDate;
        ship.ReadMask();
        Arrange(ask, ship, ship.ShipDesign?.RequiredShipDesignId == before ? ship.ShipDesign : null, date);
        ask.Player.ShipDesignId = ship.ShipDesignId;
        ask.Save(ship);
        ask.Save(ask.Player);
    }

    /// <summary>A larger hull grows around its rooms. Rooms that are then outside it go to the inventory.</summary>
    private static void Arrange(Ask ask, QVMainShip ship, ShipDesign? grown, DateTime? date)
    {
        foreach (var room in ship.QVMainRooms.Where(static room => room.RoomStatus != RoomStatus.Inventory))
        {
            room.Row += grown?.UpgradeOffsetRows ?? 0;
            room.Column += grown?.UpgradeOffsetColumns ?? 0;
            ask.Save(room);
        }
        foreach (var room in ship.QVMainRooms.Where(room => room.RoomStatus != RoomStatus.Inventory
                && !RoomSpace.IsOnHull(ship, room)).ToList())
            Rooms.Store(ask, room, date);
    }
}
