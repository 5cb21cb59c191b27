using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Purchases, and how they end. While one runs no other begins.</summary>
public sealed partial class BankMenuPanel
{
    /// <summary>A purchase was credited: what was offered may be gone.</summary>
    public static void PurchaseCompleted()
    {
        ShouldRefreshBankUI = true;
        PromotionManager.Instance.ResetPromotionCache();
        foreach (var group in Groups) group.InvalidateCache();
        BankGroup.PreFilterBankGroups();
        currentInstance.OrNull()?.SetPurchaseButtonState(state: true);
    }

    /// <summary>Enables the buttons again. The caller gives the reason, or asks what the payment was for.</summary>
    public static void PurchaseFailed()
    {
        ShouldRefreshBankUI = true;
        currentInstance.OrNull()?.SetPurchaseButtonState(state: true);
    }

    public void SetPurchaseButtonState(bool state) => purchaseButtons.Get<OpacityGroup>()!.Interactable = state;

    private void InitializeBankButton(BankPanelPurchaseButton button, string productId)
    {
        button.productId = productId;
        button.onPurchaseFailed.Add(this, _ => SetPurchaseButtonState(state: true));
        button.buttonAction = (_, offer) =>
        {
            // The store may refuse at once, which enables the buttons again. So they are disabled before
            // the store is asked.
            SetPurchaseButtonState(state: false);
            if (BankButtonGeneric.Buy(productId, offer?.PromotionDesignId ?? 0)) return;
            SetPurchaseButtonState(state: true);
            BankPurchaseInfoPanel.PurchaseCompleted(closePanel: false);
        };
    }

    /// <summary>Buys an offer that has a price in goods. The call itself deducts the price.</summary>
    public void PurchasePromotionWithCostString(QVPromotionDesign promotionDesign)
    {
        SetPurchaseButtonState(state: false);
        UserManager.Instance.PurchasePromotion(promotionDesign.PromotionDesignId, failure =>
        {
            SetPurchaseButtonState(state: true);
            BankPurchaseInfoPanel.PurchaseCompleted(closePanel: failure == null);
            if (failure == null)
            {
                PurchaseCompleted();
                AlertController.ShowRewardsAlert("Purchase Successful".Translate(),
                    "You have received the following rewards:".Translate(), promotionDesign.Rewards);
                return;
            }
            var message = failure.Message;
            // The server only says that something is missing. The player reads what the offer costs.
            if (message.Contains("not enough", StringComparison.Ordinal)
                || message.Contains("insufficient", StringComparison.Ordinal))
                message = "Insufficient resources. You need: ".Translate()
                    + QVResourceGroup.Listed(promotionDesign.CostItems);
            if (failure.HasNoAnswer) AlertController.ShowReloadAlert(message);
            else AlertController.ShowAlert("Purchase Failed".Translate(), message, isError: true);
        });
    }
}
