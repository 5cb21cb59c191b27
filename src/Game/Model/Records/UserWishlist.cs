/*
 * Holds an item on a player's wishlist; ResourceGroup parses WishlistString at each read and so
 * follows changes to it.
 */
namespace Quorvane.Game;

public class UserWishlist : QVObject
{
    public int UserWishlistId { get; set; }
    public int UserId { get; set; }
    public int ItemId { get; set; }
    public int UseCount { get; set; }
    public string WishlistString { get; set; } = "";

    public QVResourceGroup? ResourceGroup => RewardText.First(WishlistString);
}
