using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The reward that a player wishes for from a crate comes after a fixed number of draws at the latest.
/// </summary>
internal static class Wishes
{
    public static UserWishlist Of(Ask ask, QVItem item) =>
        ask.World.All<UserWishlist>(ask.PlayerId).Find(wish => wish.ItemId == item.ItemId)
        ?? new UserWishlist { UserId = ask.PlayerId, ItemId = item.ItemId };

    /// <summary>Counts a draw. Gives the wished reward when it is due, and restarts the count.</summary>
    public static QVResourceGroup? CountDraw(UserWishlist wish, ItemDesign design)
    {
        wish.UseCount++;
        if (wish.UseCount < design.GuaranteedMinDrawCount) return null;
        wish.UseCount = 0;
        return wish.ResourceGroup;
    }
}
