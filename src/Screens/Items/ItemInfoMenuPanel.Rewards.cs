using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The rewards that a pack, a crate or a scratch card can hold.</summary>
public abstract partial class ItemInfoMenuPanel
{
    /// <summary>The newest fill of the list; an older one that ends later is dropped.</summary>
    private int rewardsPopulateVersion;

    public SceneObject rewardPanel = null!;
    public Label rewardListDescriptionText = null!;
    public SceneObject rewardVerticalScroller = null!, rewardListPanel = null!;
    public Template rewardListItemPrefab = null!;

    /// <summary>Rewards of which the player can wish for one are side by side, the chosen one in the middle.</summary>
    public SceneObject rewardHorizontalScroller = null!, rewardCarouselListPanel = null!;
    public Template rewardCarouselItemPrefab = null!;
    public SceneObject rewardWishlistPanel = null!, wishButton = null!;
    public Label rewardWishlistInfoText = null!;

    public void PopulateRewardsList(ItemDesign itemDesign, UserWishlist? overrideWishlist)
    {
        rewardsPopulateVersion++;
        var version = rewardsPopulateVersion;
        rewardListPanel.DestroyChildren();
        rewardCarouselListPanel.DestroyChildren();
        var rewards = itemDesign.ShowReward ? RewardsOf(itemDesign) : [];
        if (rewards.Count == 0)
        {
            rewardPanel.Active = false;
            return;
        }

        var canWish = itemDesign.CanWishlist;
        rewardWishlistInfoText.Object.Active = canWish;
        rewardHorizontalScroller.Active = canWish;
        rewardVerticalScroller.Active = !canWish;
        rewardWishlistPanel.Active = canWish;
        wishButton.Active = Owned != null;
        if (canWish) rewardWishlistInfoText.Text = WishlistText(itemDesign, overrideWishlist);

        var wishlist = overrideWishlist ?? Owned?.Wishlist;
        var files = new HashSet<int>();
        foreach (var reward in rewards) AssetDownloadHelper.ExtractFileIds(files, reward);
        AlertController.StartAssetDownload(files, endAction: _ =>
        {
            if (this.IsAlive() && version == rewardsPopulateVersion) Fill(rewards, canWish, wishlist);
        });
    }

    private static List<QVResourceGroup> RewardsOf(ItemDesign design)
    {
        if (design.ItemSubType != ItemSubType.Consumable) return design.Content;
        if (design.CharacterDesign is { } recruit) return [recruit.ToResourceGroup()];
        // Without a certain recruit the item's value is the id of a collection, and any of its crew may come.
        return [.. CharacterManager.ListCharacterDesignsInCollection((int)design.EnhancementValue)
            .Select(static member => member.ToResourceGroup())];
    }

    private void Fill(List<QVResourceGroup> rewards, bool canWish, UserWishlist? wishlist)
    {
        rewardPanel.Active = true;
        var (list, cell) =
            canWish ? (rewardCarouselListPanel, rewardCarouselItemPrefab) : (rewardListPanel, rewardListItemPrefab);
        list.DestroyChildren();
        foreach (var reward in rewards)
        {
            var made = cell.Make<ItemOptionsReward>(list);
            made.UpdateUI(reward);
            made.SetTickState(wishlist?.WishlistString == reward.rewardString);
        }
        if (canWish)
            rewardHorizontalScroller.GetBelow<FocusedScrollSelector>()
                ?.Initialize(GetWishlistCarouselFocusIndex(rewards, wishlist));
    }

    private void ShowRewards(ItemDesign design, UserWishlist? overrideWishlist)
    {
        var choices = design.ShowReward && design.ItemSubType != ItemSubType.AIBook ? RewardsOf(design).Count : 0;
        if (choices == 0)
        {
            rewardPanel.Active = false;
            return;
        }
        // Consumables bring one of their rewards. Other items name the number themselves.
        var draws = design.ItemSubType == ItemSubType.Consumable ? 1 : design.ModuleArgument;
        rewardListDescriptionText.Object.Active = choices > 1 && draws >= 1 && draws <= choices;
        rewardListDescriptionText.Text = draws > 1
            ? "Receive {0} rewards from the following:".Filled($"<color=yellow>{draws}</color>")
            : "Receive a reward from the following:".Translate();
        PopulateRewardsList(design, overrideWishlist);
    }
}
