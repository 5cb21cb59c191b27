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
    private static void Confirm(QVMainRoom told)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        if (ship.GetRoomByRoomId(told.RoomId) is not { } own)
        {
            ship.AddRoom(told);
            return;
        }
        TakeProductionStart(own, told);
        if (!SimpleManager.IsChanging) own.ModuleItemIdsString = told.ModuleItemIdsString;
    }

    /// <summary>The server has emptied a room or moved the beginning of its construction.</summary>
    public static void UpdateMainShipRoom(string xml) => TakeDates(QVObject.Deserialize<QVMainRoom>(xml));

    private static void TakeDates(QVMainRoom told)
    {
        if (ShipManager.Instance.PlayerShip?.GetRoomByRoomId(told.RoomId) is not { } own) return;
        TakeProductionStart(own, told);
        // The news may be about an earlier construction. For a new room the game writes down
        // its own design there, and the server none.
        var ownUpgradeId = own.RoomStatus == RoomStatus.Building ? 0 : own.UpgradeRoomDesignId;
        if (told.UpgradeRoomDesignId != ownUpgradeId) return;
        own.ConstructionStartDate = told.ConstructionStartDate;
        RemindOfConstruction(own);
    }

    /// <summary>
    /// What was taken out of a room doesn't come back. A queue that has changed since goes on from its own date.
    /// </summary>
    internal static void TakeProductionStart(QVRoom own, QVRoom told)
    {
        var hasOtherQueue = own.ManufactureString.Length != 0 && own.ManufactureString != told.ManufactureString;
        if (hasOtherQueue || told.ManufactureStartDate <= own.ManufactureStartDate) return;
        own.ManufactureStartDate = told.ManufactureStartDate;
        // Charges count from that date on, so their number is taken along.
        if (own.RoomDesign?.ManufactureType == ItemType.Capacity) own.CapacityUsed = told.CapacityUsed;
    }
}
