using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A card turns over to show what comes with it today.</summary>
public sealed partial class BankPanelPurchaseButton
{
    private const double HalfTurn = 0.25;

    /// <summary>The distance by which a pack's picture gives way to the news above it.</summary>
    private const float BelowNews = -6;

    public SceneObject? front, turnButton, saleSparkles;

    /// <summary>What comes with a pack today.</summary>
    public Slot? saleProfile;
    public BankSaleInfoBehaviour? saleInfoBehaviour;

    private bool _showSaleInfo, isTurning;

    /// <summary>A pack that brings more than its name says shows this, and turns over when asked.</summary>
    private void ShowNews()
    {
        saleSparkles.OrNull()?.Active = HasSale;
        if (saleProfile.OrNull() is not { } slot
                || !BankMenuPanel.vorazirPackAmountsDict.TryGetValue(productId, out var pack))
            return;
        var extra = HasSale ? GoodsOfSale() : null;
        var goods = extra ?? PromotionDesign?.Rewards.FirstOrDefault();
        slot.Object.Active = goods != null;
        if (goods != null)
        {
            var count = goods.quantity > 1 ? $"{goods.quantity}" : "";
            if (extra != null) count = $"+{extra.quantity}";
            slot.Show(goods, goods.resourceType == CurrencyType.Character
                ? goods.GetProfileSpriteForReward()
                : goods.GetSpriteForReward(), count);
        }
        turnButton.OrNull()?.Active = goods == null && BonusOf(pack, HasSale) > 0;
        if (goods != null || bankRibbon.OrNull() is { Active: true } || timerText.OrNull() is { Text.Length: > 0 })
            bankMenuPurchaseIcon.Object.AnchoredPosition = new(0, BelowNews);
    }

    private QVResourceGroup? GoodsOfSale() => Today is { SaleType: SaleType.Bonus, SaleQuantity: > 0 }
        ? Today.SaleQuantity.ToVorazirObject()
        : Today.GoodsWith(productId);

    private void OnSaleInfoButtonClicked()
    {
        if (isTurning || front.OrNull() is not { } shown || saleInfoBehaviour.OrNull() is not { } back) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        isTurning = true;
        var scale = Object.LocalScale;
        Object.ScaleTo(scale with { X = 0 }, HalfTurn).Then(() =>
        {
            _showSaleInfo = !_showSaleInfo;
            shown.Active = !_showSaleInfo;
            back.Object.Active = _showSaleInfo;
            // The gift is only shown on the front, where it has the place of the button that turns the card.
            if (saleProfile.OrNull() is { Object.Active: true }) turnButton.OrNull()?.Active = _showSaleInfo;
            if (_showSaleInfo) back.UpdateSaleRewardsInfo(productId, HasSale, PromotionDesign);
            Object.ScaleTo(scale, HalfTurn).Then(() => isTurning = false);
        });
    }
}
