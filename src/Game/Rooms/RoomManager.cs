using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The rooms of the player's ship, and all calls about them.</summary>
public partial class RoomManager : SingletonManager<RoomManager>
{
    /// <summary>Takes a room's construction from the server, and reminds the player of its end.</summary>
    public static void UpdateMainShipRoom(string xml) => Later.Answer();
}
