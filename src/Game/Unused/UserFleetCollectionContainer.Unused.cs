/*
 * Holds the items of a UserFleetCollections element; the list starts empty.
 */
namespace Quorvane.Game;

[XmlName("UserFleetCollections")]
public sealed class UserFleetCollectionContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserFleetCollection> userFleetCollections = [];
}
