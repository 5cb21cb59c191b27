/*
 * Keeps wishes for the session, one for each item's number, whether they come alone, in a list or
 * with the player's data. A newer wish replaces the one with the same number, and wishes that a
 * reply doesn't mention stay.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's wishes for crates, by the stack to which they belong.</summary>
public partial class ItemManager
{
    [PerSession(From = nameof(NoWishes))]
    private static partial Dictionary<int, UserWishlist> userWishListDict { get; }

    public static UserWishlist? GetUserWishlistByItemId(int itemId) => userWishListDict.GetValueOrDefault(itemId);

    public static UserWishlist ParseUserWishlist(string xml) => Keep(QVObject.Deserialize<UserWishlist>(xml));

    protected override void OnCreated()
    {
        DataUnionManager.RegisterPlayerData("UserWishlists", static xml =>
        {
            // Parsing happens at once, but the wishes are stored only when the returned action is
            // run.
            var all = QVObject.DeserializeList<UserWishlist>(xml);
            return () => all.ForEach(static wish => Keep(wish));
        });
    }

    public static void ParseUserWishlists(string xml) =>
        QVObject.DeserializeList<UserWishlist>(xml).ForEach(static wish => Keep(wish));

    private static UserWishlist Keep(UserWishlist wishlist)
    {
        userWishListDict[wishlist.ItemId] = wishlist;
        return wishlist;
    }

    private static Dictionary<int, UserWishlist> NoWishes() => [];
}
