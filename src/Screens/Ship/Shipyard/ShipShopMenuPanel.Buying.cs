using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the main button does: it asks, checks the price, and has the home scene order the hull.</summary>
public sealed partial class ShipShopMenuPanel
{
    public void BuyShip()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var (hull, offer) = (Shown, HullOffer.For(Player, Present, Shown));
        if (offer.IsOwned) ShipBought(hull, offer);
        else if (TutorialManager.tutorialing) ConfirmBuyShip(hull, offer);
        else
        {
            // Not mixed up: at the price of an upgrade the question speaks of a purchase.
            var question = offer.IsUpgrade
                ? "Are you sure you want to purchase this ship hull?"
                : "Are you sure you want to upgrade to this ship hull?";
            AlertController.ShowOptionPanel(hull.ShipDesignName, question.Translate(),
                () => ConfirmBuyShip(hull, offer));
        }
    }

    private void ConfirmBuyShip(ShipDesign hull, HullOffer offer)
    {
        if (!this.IsAlive()) return;
        if (!ExpressionHelper.EvaluateExpression(Ship, Player, hull.RequirementString))
            AlertController.ShowAlert(new AlertContent
            {
                Title = "Requirements Not Met".Translate(),
                Message = "You cannot purchase this ship hull until the following requirements have been fulfilled:".Translate(),
                IsError = true, Requirements = hull.RequirementSets,
            });
        else if (UserManager.RequirePermission(static may => may.canUpgradeShip))
            CostCheck.Cover(Object, offer.Cost, () => ShipBought(hull, offer));
    }

    /// <summary>Orders the hull, which the player can pay for.</summary>
    private void ShipBought(ShipDesign hull, HullOffer offer)
    {
        if (TutorialManager.tutorialing) TutorialManager.StepComplete(TutorialStep.TapShipUpgradeButton);
        buyButton.Interactable = false;
        var home = MainSceneUIManager.Instance.OrNull();
        home?.PurchaseShip(hull, [.. offer.Cost]);
        if (home != null) home.selectionBlocker.Active = false;
        MenuPanelController.CloseAllMenuPanels();
    }
}
