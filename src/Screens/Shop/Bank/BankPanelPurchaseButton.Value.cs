/*
 * Works out how many times its price an offer is worth and shows that on the card's ribbon.
 * SaleWorth values today's sale and WorthOf each reward of the promotion, both in Vorazir, so that
 * UpdateBankRibbon can add them up and divide by the product's price in Vorazir.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What an offer is worth against its price.</summary>
public sealed partial class BankPanelPurchaseButton
{
    /// <summary>Points come with Vorazir, at a rate that counts hundredths of a percent.</summary>
    private const int WholeRate = 10000;

    public void UpdateBankRibbon()
    {
        if (bankRibbon.OrNull() is not { } ribbon) return;
        var price = PurchaseMaskHelper.GetVorazirValueForProductId(productId);
        var worth = (HasSale ? SaleWorth() : 0) + (PromotionDesign?.Rewards.Sum(WorthOf) ?? 0);
        // Products without a price in Vorazir can't be compared.
        ribbon.Active = FeatureManager.showIAPValueBadge && price > 0 && worth > price;
        // The cast keeps the fraction: a worth of 1800 against 1200 reads 1.5x, where whole
        // numbers would give 1.
        if (ribbon.Active)
            bankRibbonText!.Text = "{0:0.#}x Value".Filled((float)worth / price);
    }

    /// <summary>
    /// A bonus sale's argument is a percentage: 25 on a pack of 1200 is worth 300. The product is
    /// taken as a long so that it can't overflow before the division.
    /// </summary>
    private int SaleWorth() => Today.SaleType switch
    {
        SaleType.Character => Designs.Find<CharacterDesign>(Today.SaleArgument)?.VorazirValue ?? 0,
        SaleType.Item => Designs.Find<ItemDesign>(Today.SaleArgument)?.FairPrice ?? 0,
        SaleType.Bonus =>
            (int)((long)Today.SaleArgument * BankMenuPanel.vorazirPackAmountsDict.GetValueOrDefault(productId) / 100),
        _ => 0,
    };

    /// <summary>
    /// With a rate of 500, 10 points count as 10 * 10000 / 500 = 200 Vorazir. A rate of zero falls
    /// through to 0, which avoids a division by zero.
    /// </summary>
    private static int WorthOf(QVResourceGroup reward) => reward.resourceType switch
    {
        CurrencyType.Vorazir => reward.quantity,
        CurrencyType.Item => (Designs.Find<ItemDesign>(reward.resourceId)?.FairPrice ?? 0) * reward.quantity,
        CurrencyType.Character =>
            (Designs.Find<CharacterDesign>(reward.resourceId)?.VorazirValue ?? 0) * reward.quantity,
        CurrencyType.Points or CurrencyType.PurchasePoints when SettingsManager.Instance.settings.RewardPointPercentage
            is > 0 and var rate => reward.quantity * WholeRate / rate,
        _ => 0,
    };
}
