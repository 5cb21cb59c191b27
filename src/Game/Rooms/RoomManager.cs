using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The rooms of the player's ship, and all calls about them.</summary>
public partial class RoomManager : SingletonManager<RoomManager>
{
    /// <summary>What a room's scene object hears of the pointer.</summary>
    public delegate void RoomButtonClickDelegate(SceneObject button, PointerKind type, PointerEvent data);

    /// <summary>Takes a room's construction from the server, and reminds the player of its end.</summary>
    public static void UpdateMainShipRoom(string xml) => Later.Answer();
}
