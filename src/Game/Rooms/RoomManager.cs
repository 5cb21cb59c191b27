using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The rooms of the player's ship, and all calls about them.</summary>
public partial class RoomManager : SingletonManager<RoomManager>
{
    /// <summary>Called when the pointer does something to a room's scene object.</summary>
    public delegate void RoomButtonClickDelegate(SceneObject button, PointerKind type, PointerEvent data);

    /// <summary>
    /// Takes an answer about a room that was moved or fitted, which is already shown. It can be older than what the
    /// player has done since, so it only counts for what the call itself has changed.
    /// </summary>
    private static void Confirm(QVMainRoom received)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        if (ship.GetRoomByRoomId(received.RoomId) is not { } own)
        {
            ship.AddRoom(received);
            return;
        }
        TakeProductionStart(own, received);
        if (!SimpleManager.IsChanging) own.ModuleItemIdsString = received.ModuleItemIdsString;
    }

    /// <summary>The server has emptied a room or moved the beginning of its construction.</summary>
    public static void UpdateMainShipRoom(string xml) => TakeDates(QVObject.Deserialize<QVMainRoom>(xml));

    private static void TakeDates(QVMainRoom received)
    {
        if (ShipManager.Instance.PlayerShip?.GetRoomByRoomId(received.RoomId) is not { } own) return;
        TakeProductionStart(own, received);
        // The news may be about an earlier construction. For a new room the game writes down
        // its own design there, and the server none.
        var ownUpgradeId = own.RoomStatus == RoomStatus.Building ? 0 : own.UpgradeRoomDesignId;
        if (received.UpgradeRoomDesignId != ownUpgradeId) return;
        own.ConstructionStartDate = received.ConstructionStartDate;
        RemindOfConstruction(own);
    }

    /// <summary>
    /// What was taken out of a room doesn't come back. A queue that has changed since goes on from its own date.
    /// </summary>
    internal static void TakeProductionStart(QVRoom own, QVRoom received)
    {
        var hasOtherQueue = own.ManufactureString.Length != 0 && own.ManufactureString != received.ManufactureString;
        if (hasOtherQueue || received.ManufactureStartDate <= own.ManufactureStartDate) return;
        own.ManufactureStartDate = received.ManufactureStartDate;
        // Charges count from that date on, so their number is taken along.
        if (own.RoomDesign?.ManufactureType == ItemType.Capacity) own.CapacityUsed = received.CapacityUsed;
    }
}
