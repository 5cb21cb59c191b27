namespace Quorvane.Game;

/// <summary>How many rooms of a design a player may own from a ship level on.</summary>
[XmlName("RoomDesignPurchase")]
public partial class QVRoomDesignPurchase : QVObject
{
    public int RoomDesignPurchaseId { get; set; }
    public int RoomDesignId { get; set; }
    public int Level { get; set; }
    public int Quantity { get; set; }

    /// <summary>Who may buy: bits of <see cref="AvailabilityUserType"/>.</summary>
    public int AvailabilityMask { get; set; }
    public string RequirementString { get; set; } = "";
}
