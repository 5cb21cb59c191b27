using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A card turns over to tell what comes with it today.</summary>
public sealed partial class BankPanelPurchaseButton
{
    private const double HalfTurn = 0.25;

    public SceneObject? front, turnButton;
    public BankSaleInfoBehaviour? saleInfoBehaviour;

    private bool _showSaleInfo, isTurning;

    /// <summary>A pack that brings more than its name says.</summary>
    private void ShowTurnButton() => turnButton.OrNone()?.Active = BankMenuPanel.vorazirPackAmountsDict.TryGetValue(productId, out var pack) && (BonusOf(pack, HasSale) > 0 || HasSale);

    private void OnSaleInfoButtonClicked()
    {
        if (isTurning || front.OrNone() is not { } shown || saleInfoBehaviour.OrNone() is not { } back) return;
        Quorvane.Game.SoundManager.Instance.PlaySound("Click.ogg");
        isTurning = true;
        var scale = Object.LocalScale;
        Object.ScaleTo(scale with { X = 0 }, HalfTurn).Then(() =>
        {
            _showSaleInfo = !_showSaleInfo;
            (shown.Active, back.Object.Active) = (!_showSaleInfo, _showSaleInfo);
            if (_showSaleInfo) back.UpdateSaleRewardsInfo(productId, HasSale, PromotionDesign);
            Object.ScaleTo(scale, HalfTurn).Then(() => isTurning = false);
        });
    }
}
