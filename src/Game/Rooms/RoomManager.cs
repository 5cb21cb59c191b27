using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The rooms of the player's ship, and all calls about them.</summary>
public partial class RoomManager : SingletonManager<RoomManager>
{
    /// <summary>What a room's scene object hears of the pointer.</summary>
    public delegate void RoomButtonClickDelegate(SceneObject button, PointerKind type, PointerEvent data);

    /// <summary>Takes what a reply says of a room, unless it comes late: the room may have left that place since.</summary>
    private static void Take(QVMainRoom told)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        if (ship.GetRoomByRoomId(told.RoomId) is not { } own || (own.Row, own.Column) == (told.Row, told.Column)) ship.AddRoom(told);
    }

    /// <summary>The server has moved the beginning of a construction.</summary>
    public static void UpdateMainShipRoom(string xml)
    {
        var update = QVObject.Deserialize<QVMainRoom>(xml);
        if (ShipManager.Instance.PlayerShip?.GetRoomByRoomId(update.RoomId) is not { } own) return;
        own.ConstructionStartDate = update.ConstructionStartDate;
        RemindOfConstruction(own);
    }
}
