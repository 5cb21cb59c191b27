/*
 * Gives each scene that implements it ready-made answers to the end of a purchase. Real and test
 * purchases both go to ShowPurchase, which informs the bank panel, refreshes the resources and
 * picks one message. Failures go straight to the bank panel.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A scene in which the player hears how purchases end: everywhere in the same words.</summary>
public interface IPurchaseScene : IAPPurchaseInterface
{
    void IAPPurchaseInterface.PurchaseCompleted(StoreProduct product, QVResourceGroup amountGained,
        QVPromotionDesign? promotionDesign) => ShowPurchase(product.Id, amountGained, promotionDesign);
    void IAPPurchaseInterface.TestPurchaseCompleted(string productId, QVResourceGroup amountGained,
        QVPromotionDesign? promotionDesign) => ShowPurchase(productId, amountGained, promotionDesign);
    void IAPPurchaseInterface.PurchaseFailed(QVServerMessage error) => BankMenuPanel.PurchaseFailed();

    private static void ShowPurchase(string productId, QVResourceGroup gained, QVPromotionDesign? offer)
    {
        BankMenuPanel.PurchaseCompleted();
        GameController.CurrentUIManager?.UpdateResourcePanel();
        // The order decides which message wins: membership, then an offer with rewards, then a
        // plain amount. An offer with an empty reward list falls through to the amount, and an
        // amount of 0 shows no alert.
        if (productId == StoreCatalog.Membership)
            AlertController.ShowAlert("Purchase Successful".Translate(),
                "You have successfully subscribed to Monthly Membership!".Translate());
        else if (offer is { Rewards.Count: > 0 })
            AlertController.ShowRewardsAlert("Purchase Successful".Translate(),
                "You have received the following rewards:".Translate(), offer.Rewards);
        else if (gained.quantity > 0)
        {
            // Read now and not in the close action, because the sale may have ended by the time
            // the player closes the alert.
            var isSale = BankMenuPanel.IsOnSale(productId);
            AlertController.ShowAlert("Purchase Successful".Translate(),
                gained.Counted(gained.Written) + " have been added to your account".Translate(),
                closeAction: () => MainSceneUIManager.Instance.OrNull()?.notices.ShowPurchase(productId, isSale));
        }
    }
}
