/*
 * Collects UserMarker records as the items of a UserMarkers element.
 */
namespace Quorvane.Game;

[XmlName("UserMarkers")]
public sealed class UserMarkerContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserMarker> userMarkers = [];
}
