namespace Quorvane.Game;

/// <summary>Something that stands or moves on the galaxy map.</summary>
[XmlName("StarSystemMarker")]
public partial class QVSystemMarker : QVObject
{
    public int StarSystemMarkerId { get; set; }
    public int NextStarSystemId { get; set; }
    public int EngagementId { get; set; }
}
