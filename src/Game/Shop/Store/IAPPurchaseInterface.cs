namespace Quorvane.Game;

/// <summary>Scenes in which the player hears how a purchase ended.</summary>
public interface IAPPurchaseInterface
{
    /// <param name="amountGained">Premium currency.</param>
    void PurchaseCompleted(StoreProduct product, QVResourceGroup amountGained, QVPromotionDesign? promotionDesign);
    void TestPurchaseCompleted(string productId, QVResourceGroup amountGained, QVPromotionDesign? promotionDesign);
    void PurchaseFailed(QVServerMessage error);
}
