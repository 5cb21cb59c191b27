using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The rooms of the player's ship, and all calls about them.</summary>
public partial class RoomManager : SingletonManager<RoomManager>
{
    /// <summary>What a room's scene object hears of the pointer.</summary>
    public delegate void RoomButtonClickDelegate(SceneObject button, PointerKind type, PointerEvent data);

    /// <summary>The server has moved the beginning of a construction.</summary>
    public static void UpdateMainShipRoom(string xml)
    {
        var update = QVObject.Deserialize<QVMainRoom>(xml);
        if (ShipManager.Instance.PlayerShip?.GetRoomByRoomId(update.RoomId) is { } own) own.ConstructionStartDate = update.ConstructionStartDate;
    }
}
