/*
 * Collects UserWishlist records as the items of a UserWishlists element.
 */
namespace Quorvane.Game;

[XmlName("UserWishlists")]
public sealed class UserWishlistContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserWishlist> userWishlists = [];
}
