namespace Quorvane.Game;

public partial class RoomDesign : QVObject
{
    public int RoomDesignId { get; set; }

    /// <summary>The first level of the room's upgrades.</summary>
    public int RootRoomDesignId { get; set; }
}
