/*
 * Describes a route by the ids of its two ends and looks the systems up through Designs.Find at
 * each read; either can be null, so check both before following the route.
 */
namespace Quorvane.Game;

/// <summary>A route between two star systems.</summary>
[XmlName("StarSystemLink")]
public partial class StarSystemLinkDesign : QVObject
{
    public int StarSystemLinkId { get; set; }
    public int FromStarSystemId { get; set; }
    public int ToStarSystemId { get; set; }
    public bool IsTwoWay { get; set; }

    /// <summary>The travel time in seconds.</summary>
    public int TravelTime { get; set; }

    public StarSystemDesign? FromStarSystemDesign => Designs.Find<StarSystemDesign>(FromStarSystemId);
    public StarSystemDesign? ToStarSystemDesign => Designs.Find<StarSystemDesign>(ToStarSystemId);
}
