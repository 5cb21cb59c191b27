namespace Quorvane.Game;

/// <summary>An item placed in a room.</summary>
public class RoomItem : QVObject
{
    public int RoomItemId { get; set; }
    public int RoomId { get; set; }
    public int ShipId { get; set; }
    public int ItemId { get; set; }
    public int ItemDesignId { get; set; }
}
