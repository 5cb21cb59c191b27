/*
 * Holds the items of a ShipBuildDesigns element; the list starts empty.
 */
namespace Quorvane.Game;

[XmlName("ShipBuildDesigns")]
public sealed class ShipBuildDesignContainer : RecordContainer
{
    [XmlItems] public List<ShipBuildDesign> shipBuildDesigns = [];
}
