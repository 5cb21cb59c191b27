namespace Quorvane.Game;

/// <summary>
/// Something that is at a star on the map or flies between stars: ore, a mission, a ship, a trader or a fleet war.
/// </summary>
[XmlName("StarSystemMarker")]
public partial class QVSystemMarker : QVObject, ITraveler
{
    public int StarSystemMarkerId { get; set; }
    public int MarkerDesignId { get; set; }

    /// <summary>The star where the marker is, or to which it flies.</summary>
    [XmlName("StarSystemId")] public int DestinationStarSystemId { get; set; }
    public int FromStarSystemId { get; set; }
    public int NextStarSystemId { get; set; }
    public int OriginStarSystemId { get; set; }
    public int OriginNextStarSystemId { get; set; }
    public int StarSystemMarkerGeneratorId { get; set; }
    public List<int> ShipIds { get; set; } = [];
    public int MarkerFlags { get; set; }
    public MarkerType MarkerType { get; set; }
    public MovementType MovementType { get; set; }
    public string CostString { get; set; } = "";
    public string RewardString { get; set; } = "";
    public int MissionDesignId { get; set; }

    /// <summary>The arrival at the destination.</summary>
    [OrNoDate, XmlName("StarSystemArrivalDate")]
    public DateTime NextStarSystemArrivalDate { get; set => field = XmlValues.WholeSecond(value); }

    /// <summary>The start of the marker's flight. It waits until then.</summary>
    [OrNoDate] public DateTime TravelStartDate { get; set => field = XmlValues.WholeSecond(value); }

    /// <summary>The time when the marker is completed. Without one it never is.</summary>
    [OrNoDate] public DateTime CompletionDate { get; set => field = XmlValues.WholeSecond(value); }
    [OrNoDate] public DateTime ExpiryDate { get; set => field = XmlValues.WholeSecond(value); }
    [OrNoDate] public DateTime LastUpdateDate { get; set => field = XmlValues.WholeSecond(value); }

    /// <summary>
    /// Whether the marker's own player has collected it. For a
    /// marker that all players share, use <see cref="IsCollected"/>.
    /// </summary>
    [XmlName("IsCollected")] public bool IsCollectedLocal { get; set; }
    public int SpriteId { get; set; }
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>The factor on a link's travel time, in percent.</summary>
    public int TravelTimeMultiplier { get; set; }
    public int CompletionOriginalValue { get; set; }
    /// <summary>The wins or hull points until a ship is beaten. While ore is mined it stays the same.</summary>
    public int CompletionValueRemaining { get; set; }
    public CompletionValueType CompletionValueType { get; set; }
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";

    /// <summary>
    /// The offers that were bought from the marker. For a trader
    /// that all players share, use <see cref="PurchaseFlags"/>.
    /// </summary>
    [XmlName("PurchaseFlags")] public int ServerPurchaseFlags { get; set; }
    public int EngagementId { get; set; }
    public string RequirementString { get; set; } = "";

    /// <summary>
    /// Whether the game has made the marker, for a mission that is shown before its star is explored. The server
    /// doesn't know it.
    /// </summary>
    [NotXml] public bool IsFakeMarker { get; set; }

    double ITraveler.Pace => TravelTimeMultiplier / 100.0;
    List<PathStep> ITraveler.FindPath(int from, int to) => GalaxyManager.FindOpenPath(from, to);
}
