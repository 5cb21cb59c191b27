/*
 * Makes a bank button for each purchasable promotion; pressing one hands the payment and that
 * promotion to the callback and closes the panel.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A payment has arrived without its offer: the player says which one it was.</summary>
public sealed class PromoSelectionPopupPanel : MenuPanel, IPromotionChoice
{
    public SceneObject promotionListContainer = null!;

    public void UpdatePromotionSelections(StoreProduct purchase, List<QVPromotionDesign> designs,
        Action<StoreProduct, QVPromotionDesign> chosen)
    {
        // Buttons of an earlier call go first, so the list can be filled again.
        promotionListContainer.DestroyChildren();
        foreach (var design in designs.Where(static design => design.IsPurchasable))
        {
            var button = Templates.Current.Get("Cells/BankOffer").Make<BankPanelPurchaseButton>(promotionListContainer);
            button.SetPromotionDesign(design);
            button.productId = purchase.Id;
            button.isPostPurchaseVerification = true;
            button.buttonAction = (_, _) =>
            {
                // Each button keeps its own design, as foreach has a new variable per round.
                chosen(purchase, design);
                HandleClose();
            };
            button.UpdateUI();
        }
    }
}
