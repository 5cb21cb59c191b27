/*
 * Sends the player's wish for one reward of a crate and words the guarantee that goes with it.
 * SetWishlist takes the reward selected in the carousel, ApplyWishlistSelection sends it, and
 * WishlistApplied redraws the panel with the wish from the reply. That redraw runs through
 * PopulateRewardsList, which comes back here for the info text and the place to focus.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Some crates let the player wish for one of their rewards, which comes after so many draws at the latest.
/// </summary>
public abstract partial class ItemInfoMenuPanel
{
    public void SetWishlist()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Focused() is { } chosen) ApplyWishlistSelection(chosen);
    }

    /// <summary>
    /// A wish belongs to a stack, so nothing is sent if the player owns none. The id is 0 when the
    /// stack has no wish yet.
    /// </summary>
    public virtual void ApplyWishlistSelection(ItemOptionsReward selectedReward)
    {
        if (Owned is not { } item) return;
        UserManager.Instance.SetWishlist(item.Wishlist?.UserWishlistId ?? 0, item.ItemId,
            selectedReward.reward?.rewardString ?? "",
            (error, userWishlist) => WishlistApplied(error, userWishlist, selectedReward));
    }

    public void WishlistApplied(QVServerMessage? error, UserWishlist? userWishlist, ItemOptionsReward selectedReward)
    {
        if (error != null) AlertController.ShowRefusal(error);
        else if (userWishlist == null)
            AlertController.ShowAlert("Error".Translate(), "An error has occurred.".Translate(), isError: true);
        else
        {
            AlertController.ShowAlert("Wishlist Applied".Translate(),
                "Your draw wishlist for this item has been set to {0}.".Filled(
                    userWishlist.ResourceGroup?.GetRewardName()));
            // The panel may have been closed in the meantime.
            if (this.IsAlive()) UpdateMainPanel(userWishlist);
        }
    }

    /// <summary>The place of the reward wished for; the first place if there is none.</summary>
    public static int GetWishlistCarouselFocusIndex(List<QVResourceGroup>? rewards, UserWishlist? wishlist) =>
        string.IsNullOrWhiteSpace(wishlist?.WishlistString)
            ? 0
            : Math.Max(0,
                rewards?.FindIndex(reward => reward.rewardString.Trim() == wishlist.WishlistString.Trim()) ?? 0);

    /// <summary>
    /// With a guarantee after 10 draws and 3 used, the text says 7. It stays at 1 once 10 or more
    /// are used.
    /// </summary>
    private string WishlistText(ItemDesign design, UserWishlist? overrideWishlist)
    {
        var item = Owned;
        if (item == null)
            return "Guaranteed Wishlist every {0} draws!".Filled(
                $"<color=yellow>{design.GuaranteedMinDrawCount}</color>");
        var used = (overrideWishlist ?? item.Wishlist)?.UseCount ?? 0;
        return $"{"Guaranteed Wishlist Draw in:".Translate()} <color=yellow>{Math.Max(1, design.GuaranteedMinDrawCount - used)}</color>";
    }

    /// <summary>
    /// The reward component may sit on the selected object or below it. Null if nothing is
    /// selected, and SetWishlist then sends nothing.
    /// </summary>
    private ItemOptionsReward? Focused()
    {
        var chosen = rewardHorizontalScroller.GetBelow<FocusedScrollSelector>()?.SelectedElement.OrNull()?.Object;
        return chosen?.Get<ItemOptionsReward>() ?? chosen?.GetBelow<ItemOptionsReward>();
    }
}
