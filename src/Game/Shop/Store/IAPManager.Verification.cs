using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The server's verdict on a purchase, and what follows from it.</summary>
public sealed partial class IAPManager
{
    private const string Choice = "PromoSelectionPopupPanel";

    /// <summary>Seconds to wait after a verdict got lost.</summary>
    private const double RetryDelay = 30;

    /// <summary>Purchases for which the player has been told that no verdict came.</summary>
    private readonly HashSet<string> unanswered = [];

    /// <summary>
    /// The newest receipt of each open purchase. A store may report a purchase again with a new one, and the old one
    /// is void then.
    /// </summary>
    private readonly Dictionary<string, string> receipts = [];

    /// <summary>Purchases that have ended since the game was opened.</summary>
    private readonly HashSet<string> settled = [];

    /// <summary>Purchases waiting for a moment in which the player can choose.</summary>
    private readonly HashSet<string> pendingPromoVerification = [];

    private void ProcessPurchase(StoreProduct purchase)
    {
        receipts[purchase.TransactionId] = purchase.Receipt;
        // A purchase that the store reports again keeps the offer that it was bought with.
        var offer = PurchaseHistory.Of(purchase.TransactionId)?.promotionDesignId;
        if (offer == null)
        {
            offer = purchase.PromotionDesignId ?? currentPurchasePromotionDesignId;
            PurchaseHistory.StorePurchaseInfo(purchase.TransactionId, offer.Value);
        }
        AnalyticsHelper.LogEvent("iap_purchase_processed", "transactionID", purchase.TransactionId);
        Verify(purchase, offer.Value, PurchaseVerifySuccess);
    }

    private static void Verify(StoreProduct purchase, int promotionDesignId,
        Action<StoreProduct, PurchaseVerdict> done) => UserManager.Instance.PurchaseVorazir(
            PaymentHelper.GetVorazirAmountForStoreProduct(purchase.Id), purchase, promotionDesignId,
            isProduction: !SettingsManager.Instance.settings.IsDebug, DeviceKeyHelper.GetDeviceType(), done);

    /// <summary>Called with any verdict, even a refusal or none.</summary>
    private void PurchaseVerifySuccess(StoreProduct purchase, PurchaseVerdict verdict)
    {
        // An error about an older receipt no longer matters.
        if (verdict.Error != null && receipts.GetValueOrDefault(purchase.TransactionId) != purchase.Receipt) return;
        if (verdict.IsSettled)
        {
            settled.Add(purchase.TransactionId);
            Store.Confirm(purchase);
            PurchaseHistory.Forget(purchase.TransactionId);
            receipts.Remove(purchase.TransactionId);
            pendingPromoVerification.Remove(purchase.TransactionId);
        }
        if (verdict.Error is not { } error)
        {
            Scene?.PurchaseCompleted(purchase, verdict.AmountGained.ToVorazirObject(),
                PromotionManager.GetPromotionDesignByID(verdict.PromotionDesignId));
            Ended.Raise((purchase.Id, IsBought: true));
            return;
        }
        if (error.HasNoAnswer)
        {
            AskAgainLater(purchase);
            var isReported = !unanswered.Add(purchase.TransactionId);
            if (isReported)
            {
                NotifyButtons(purchase, PurchaseFailureReason.ExistingPurchasePending);
                return;
            }
        }
        Scene?.PurchaseFailed(error);
        if (verdict is { ErrorCode: ErrorCode.PurchaseBundleInfoNotFound, PromotionDesigns.Count: > 0 })
        {
            // The payment is good, and the player only has to say what it was for.
            Ended.Raise((purchase.Id, IsBought: true));
            if (pendingPromoVerification.Add(purchase.TransactionId))
                Run(PendingPromoVerification(purchase, verdict.PromotionDesigns));
        }
        else
        {
            AlertController.ShowAlert("Error".Translate(), error.Message, isError: true);
            NotifyButtons(purchase, PurchaseFailureReason.SignatureInvalid);
        }
    }

    private void AskAgainLater(StoreProduct purchase)
    {
        var player = UserManager.Instance.user.Id;
        Motion.After(this, RetryDelay, () =>
        {
            if (player == UserManager.Instance.user.Id
                    && receipts.GetValueOrDefault(purchase.TransactionId) == purchase.Receipt)
                ProcessPurchase(purchase);
        });
    }

    /// <summary>Called with any verdict on a membership that was checked again.</summary>
    private void RestoreTransactionSuccess(StoreProduct purchase, PurchaseVerdict verdict)
    {
        Log.Warning($"The membership was checked again: {verdict.ErrorCode}");
        if (verdict.ErrorCode == ErrorCode.AlreadyVerifiedReceipt) Store.Confirm(purchase);
    }

    /// <summary>
    /// The server can't tell what the payment was for: the player chooses, at home and when no other choice is open.
    /// </summary>
    private IEnumerator<Wait> PendingPromoVerification(StoreProduct purchase, List<QVPromotionDesign> designs)
    {
        while (!(IHomeScene.Current?.playerShipEntity).IsAlive()
                || World.Current.FindAll<MenuPanel>().Exists(static panel => panel is IPromotionChoice))
            yield return Wait.Seconds(1);
        pendingPromoVerification.Remove(purchase.TransactionId);
        GameController.CurrentUIManager?.OpenMenuPanel(Choice)?.Get<IPromotionChoice>()
            ?.UpdatePromotionSelections(purchase, designs, OverridePurchase);
    }

    private void OverridePurchase(StoreProduct purchase, QVPromotionDesign chosen)
    {
        PurchaseHistory.StorePurchaseInfo(purchase.TransactionId, chosen.PromotionDesignId);
        Verify(purchase, chosen.PromotionDesignId, PurchaseVerifySuccess);
    }
}
