namespace Quorvane.Game;

/// <summary>How many rooms of a design a player may own from a ship level on.</summary>
[XmlName("RoomDesignPurchase")]
public partial class QVRoomDesignPurchase : QVObject
{
    public int RoomDesignPurchaseId { get; set; }
    public int RoomDesignId { get; set; }
    public int Level { get; set; }
}
