/*
 * Takes an offer from the first question to the finished purchase. PurchaseItem asks the player,
 * Cover checks the limit and the means to pay, ConfirmPurchase sends the order, and
 * PurchaseCompleted handles the reply. Each step starts from the callback of the one before, so a
 * refusal or a failed check ends the chain with nothing bought.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Buys an offer, once the player has agreed and can pay for it.</summary>
public sealed partial class GalaxyMerchantMenuPanel
{
    /// <summary>At this price in Vorazir or above, the player is asked once more.</summary>
    private const int MinCostToConfirm = 100;

    private void PurchaseItem(TraderOffer offer) =>
        AlertController.ShowOptionPanel("Purchase Item".Translate(), Question(offer), yes =>
        {
            if (yes) Cover(offer);
        });

    private void Cover(TraderOffer offer)
    {
        // The lack is worked out after the player's yes, so it reflects what is held at that
        // moment.
        var (cost, lack) = (offer.Cost, PaymentHelper.CurrencyLackAmount(offer.Cost));
        if (offer.Reward.LimitObstacle is { } reason)
            AlertController.ShowAlert("Maximum Limit Reached".Translate(), reason.Translate());
        else if (cost.resourceType == CurrencyType.Vorazir)
        {
            // A price of 99 is bought at once, while 100 asks the same question a second time.
            // Vorazir that is lacking is never made up by conversion here.
            if (lack > 0) SharedManager.ShowInsufficientVorazirDialogue(cost);
            else if (cost.quantity < MinCostToConfirm) ConfirmPurchase(offer, missing: null);
            else AlertController.ShowOptionPanel("Confirmation".Translate(), Question(offer), yes =>
            {
                if (yes) ConfirmPurchase(offer, missing: null);
            });
        }
        else if (lack > 0 && !TraderOffer.AllowsConversion(Marker))
            AlertController.ShowAlert("Insufficient Resources".Translate(),
                "You don't have enough {0} to make this purchase!".Filled(
                    $"<color=lime>{cost.GetRewardName()}</color>"),
                isError: true);
        else CostCheck.CoverWithPurchase(Object, cost, missing => ConfirmPurchase(offer, missing));
    }

    /// <summary>
    /// A null "missing" means the player's own holdings cover the price; otherwise the server is
    /// told that a purchase makes up the rest.
    /// </summary>
    private void ConfirmPurchase(TraderOffer offer, ServerPurchase? missing)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        GalaxyManager.Instance.PurchaseFromMarker(Marker.StarSystemMarkerId, offer.Index, offer.Reward.rewardString,
            missing != null, (error, markers) => PurchaseCompleted(offer, error, markers));
    }

    private void PurchaseCompleted(TraderOffer offer, QVServerMessage? error, List<QVSystemMarker> returnedMarkers)
    {
        // Comes before the check for errors, so the wait panel goes away on a refusal too.
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        SoundManager.Instance.PlaySound("vorazir.ogg");
        // The markers go to the map before UpdateUI, which builds the rows anew from the trader's
        // marker.
        IGalaxyScene.Current?.CreateAndUpdateMarkers(returnedMarkers);
        HomeScene.characterInventoryUpdated = true;
        HomeScene.roomInventoryUpdated = true;
        HomeScene.itemInventoryUpdated = true;
        GameController.CurrentUIManager?.UpdateResourcePanel();
        UpdateUI();
        AlertController.ShowAlert("Purchase Successful".Translate(), "You have purchased {0} for {1}!".Filled(
            $"<color=lime>{offer.Reward.Counted(offer.Reward.Written)}</color>",
            $"<color=yellow>{offer.Cost.Counted(offer.Cost.Written)}</color>"));
    }

    /// <summary>
    /// Names the reward, the amount and the currency; both prompts share it.
    /// </summary>
    private static string Question(TraderOffer offer) =>
        "Are you sure you want to purchase {0} for {1} {2}?".Filled(
            $"<color=lime>{offer.Reward.GetRewardName()}</color>", offer.Cost.Written,
            $"<color=yellow>{offer.Cost.GetRewardName()}</color>");
}
