/*
 * Collects UserSkin records as the items of a UserSkins element.
 */
namespace Quorvane.Game;

[XmlName("UserSkins")]
public sealed class UserSkinContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserSkin> userSkins = [];
}
