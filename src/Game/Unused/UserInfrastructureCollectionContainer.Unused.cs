/*
 * Holds the items of a UserInfrastructureCollections element; the list starts empty.
 */
namespace Quorvane.Game;

[XmlName("UserInfrastructureCollections")]
public sealed class UserInfrastructureCollectionContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserInfrastructureCollection> userInfrastructureCollections = [];
}
