/*
 * Holds a list of penalties under its own XML name, with the inherited version.
 */
namespace Quorvane.Game;

[XmlName("FleetStarSystemPenalties")]
public sealed class FleetStarSystemPenaltyContainer : DesignAbstractContainer
{
    [XmlItems] public List<FleetStarSystemPenalty> fleetStarSystemPenalties = [];
}
