/*
 * Lists a pack's extras on the back of its card: the promotion's rewards and bonus Vorazir in one
 * list, and the goods of today's sale in another that is hidden when there are none.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The back of a pack's card: what comes with it today.</summary>
public sealed class BankSaleInfoBehaviour : Component
{
    public Label title = null!;
    public SceneObject promotionContent = null!;
    public SceneObject dailySaleTitle = null!;
    public SceneObject saleContent = null!;

    /// <param name="dailySale">Today's sale covers the pack.</param>
    public void UpdateSaleRewardsInfo(string productId, bool dailySale, QVPromotionDesign? design)
    {
        title.Text = "Bonuses include".Translate() + ":";
        // A new list, so that adding the bonus doesn't change the rewards of the design itself.
        var extras = new List<QVResourceGroup>(design?.Rewards ?? []);
        if (BankMenuPanel.vorazirPackAmountsDict.TryGetValue(productId, out var pack)
                && BankPanelPurchaseButton.BonusOf(pack, dailySale) is > 0 and var bonus)
            extras.Add(bonus.ToVorazirObject());
        RewardCell.Fill(promotionContent, extras, frame: design?.BonusFrameSprite);
        // Goods are only looked up when the sale covers this pack. Null hides both the heading and
        // the list.
        var goods = dailySale ? SettingsManager.Instance.liveOps.GoodsWith(productId) : null;
        saleContent.Active = goods != null;
        dailySaleTitle.Active = goods != null;
        RewardCell.Fill(saleContent, goods == null ? [] : [goods]);
    }
}
