using Quorvane.Game;

namespace Quorvane.Server;

internal sealed partial class Ask
{
    private QVMainShip? ship;
    private bool hasRead;

    /// <summary>The player's ship with all that is aboard, as it is now. Rooms, crew and items are saved one by one, never the ship itself.</summary>
    public QVMainShip Ship => ShipOrNone ?? throw new Refusal("You have no ship yet.");

    public QVMainShip? ShipOrNone
    {
        get
        {
            if (hasRead) return ship;
            hasRead = true;
            if (Ships.Of(this, PlayerId) == null) return null;
            ship = World.All<QVMainShip>(PlayerId)[0];
            ship.QVMainRooms = [.. World.All<QVMainRoom>(PlayerId)];
            ship.QVMainCharacters = [.. World.All<QVMainCharacter>(PlayerId)];
            ship.QVMainItems = [.. World.All<QVMainItem>(PlayerId)];
            ship.ReadMask();
            Rooms.Settle(this, ship);
            return ship;
        }
    }

    /// <summary>The player's research, found by its design.</summary>
    public List<QVResearch> Researches => field ??= World.All<QVResearch>(PlayerId);
}
