using Quorvane.Engine;

namespace Quorvane.Game;

public partial class RoomManager
{
    public static T ParseRoom<T>(string xml) where T : QVRoom => QVObject.Deserialize<T>(xml);

    /// <summary>Asks for the rooms of the player's ship.</summary>
    public void DownloadRooms(DownloadDelegate? del = null) => Later.Answer(del);

    /// <summary>Asks for the rules of all rooms of the ship.</summary>
    public void DownloadRoomActions(DownloadDelegate? del = null) => Later.Answer(del);

    /// <summary>Whether the player may own one more, with <paramref name="max"/> as the most allowed.</summary>
    public static bool CanPurchaseRoom(int designId, int max) => Later.Answer(true);
}
