using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How purchases in the store end while the player is at home.</summary>
public sealed class HomePurchases : HomePart
{
    public void TestPurchaseCompleted(string productId, QVResourceGroup amountGained, QVPromotionDesign? promotionDesign) => Later.Answer();
    public void PurchaseFailed(QVServerMessage error) => Later.Answer();

    /// <summary>Sends the membership's receipt again to who paid and isn't a member.</summary>
    public void ValidateIAP() => Later.Answer();
}
