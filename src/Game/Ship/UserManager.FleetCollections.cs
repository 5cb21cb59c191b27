using Quorvane.Engine;

namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>When the player last took something from a room of the fleet.</summary>
    public static UserFleetCollection? GetUserFleetCollectionByRoomId(int roomId) => Later.Answer<UserFleetCollection?>();
}
