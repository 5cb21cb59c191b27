/*
 * Holds the items of a ShipLayouts element; the list starts empty.
 */
namespace Quorvane.Game;

[XmlName("ShipLayouts")]
public sealed class ShipLayoutContainer : DesignAbstractContainer
{
    [XmlItems] public List<ShipLayout> shipLayouts = [];
}
