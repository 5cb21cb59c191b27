using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The back of a pack's card: what comes with it today.</summary>
public sealed class BankSaleInfoBehaviour : Component
{
    public Label title = null!;
    public SceneObject promotionContent = null!;

    /// <param name="dailySale">Today's sale covers the pack.</param>
    public void UpdateSaleRewardsInfo(string productId, bool dailySale, QVPromotionDesign? design)
    {
        title.Text = "Bonuses include".Translate() + ":";
        var (sale, extras) = (SettingsManager.Instance.liveOps, new List<QVResourceGroup>(design?.Rewards ?? []));
        if (BankMenuPanel.vorazirPackAmountsDict.TryGetValue(productId, out var pack) && BankPanelPurchaseButton.BonusOf(pack, dailySale) is > 0 and var bonus) extras.Add(bonus.ToVorazirObject());
        if (dailySale && sale.SaleType switch { SaleType.Character => CurrencyType.Character, SaleType.Room => CurrencyType.Room, SaleType.Item or SaleType.FleetGift => CurrencyType.Item, _ => CurrencyType.Unknown } is not CurrencyType.Unknown and var kind)
            extras.Add(new QVResourceGroup(kind, sale.SaleQuantity, sale.SaleArgument));
        RewardCell.Fill(promotionContent, extras);
    }
}
