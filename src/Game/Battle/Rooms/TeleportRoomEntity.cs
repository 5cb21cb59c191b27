using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Sends boarders to the enemy.</summary>
public partial class TeleportRoomEntity : ReloadRoomEntity
{
    /// <summary>Where the crew stands when it goes; set when the room is made.</summary>
    public Grid? teleportGrid { get; set; }
}
