namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>Saves which reward the player wishes for from an item.</summary>
    /// <param name="userWishlistId">0 while the item has no wish yet.</param>
    public void SetWishlist(int userWishlistId, int itemId, string wishlistString,
        Action<QVServerMessage?, UserWishlist?>? endAction)
    {
        UserWishlist? kept = null;
        Call("/UserService/SetWishlist").With("userWishlistId", userWishlistId).With("itemId", itemId)
            .With("wishlistString", wishlistString)
            .Checked(ServerCall.Time, userWishlistId, itemId, wishlistString, ServerCall.LoginToken,
                Configuration.ChecksumKey).Token().Post()
            .ReadText("UserWishlist", xml => kept = ItemManager.ParseUserWishlist(xml))
            .Send(failure => endAction?.Invoke(failure, kept));
    }
}
