using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Stands between the game and the store. A purchase stays open there until the server
/// has credited it; until then it is reported again, with the offer that it was for.
/// </summary>
public sealed partial class IAPManager : SingletonManager<IAPManager>, IStoreListener
{
    private readonly Queue<StoreProduct> _pendingPurchaseVerifyRequests = [];
    private StoreFailure _initError;

    /// <summary>The purchase buttons that are on the screen.</summary>
    public List<IPurchaseButton> PurchaseButtons { get; } = [];

    public bool Initialized { get; private set; }

    /// <summary>The offer that the latest purchase is for; 0 for none.</summary>
    [PerSession] public static partial int currentPurchasePromotionDesignId { get; set; }

    /// <summary>The membership's receipt has been checked since the game was opened.</summary>
    [PerSession] public static partial bool iapValidated { get; set; }

    /// <summary>Panels that sell something hear whether a purchase has succeeded.</summary>
    public Signal<(string ProductId, bool IsBought)> Ended { get; } = new();

    /// <summary>Where the player is told; null while a scene is loading.</summary>
    public static IAPPurchaseInterface? Scene => GameController.CurrentSceneController as IAPPurchaseInterface
        ?? GameController.CurrentUIManager as IAPPurchaseInterface ?? IHomeScene.Current as IAPPurchaseInterface;

    private static IStore Store => OutsideServices.Store;

    /// <summary>Opens the store after each login: it may have purchases that were never credited.</summary>
    public void InitializePurchasing()
    {
        while (_pendingPurchaseVerifyRequests.TryDequeue(out var purchase)) ProcessPurchase(purchase);
        Store.Open(this);
    }

    public StoreProduct? GetProduct(string productID)
    {
        if (productID.Length > 0) return Store.Find(productID);
        Log.Error("IAPManager attempted to get unknown product " + productID);
        return null;
    }

    public bool TryGetProduct(string productID,
        [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out StoreProduct? product)
    {
        product = GetProduct(productID);
        return product != null;
    }

    /// <summary>Begins a purchase; false when the store can't be reached, which the player is told.</summary>
    public bool InitiatePurchase(string productId, int promotionDesignId)
    {
        if (!Initialized || !TryGetProduct(productId, out var product))
        {
            GameController.CurrentUIManager?.OpenMenuPanel("IAPStoreErrorInfoPanel")?.Get<IStoreErrorPanel>()
                ?.InitPanel(_initError);
            return false;
        }
        currentPurchasePromotionDesignId = promotionDesignId;
        var player = UserManager.Instance.user.Id;
        Store.Buy(product, new IAPPayload { userId = player, promotionDesignId = promotionDesignId });
        AnalyticsHelper.LogEvent("iap_purchase_initiated", ("userId", player), ("productId", productId),
            ("promotionDesignId", promotionDesignId));
        return true;
    }

    /// <summary>
    /// A player who pays the store for a membership, but isn't a member here, has the receipt checked once more.
    /// </summary>
    public void ValidateMembership()
    {
        if (iapValidated || UserManager.Instance.user.IsVIP
                || Store.Find(StoreCatalog.Membership) is not { Receipt.Length: > 0 } membership)
            return;
        RestoreTransactionOnGameServer(membership);
    }

    public void RestoreTransactionOnGameServer(StoreProduct restoredProduct)
    {
        Log.Warning("Restore Transaction Request: " + restoredProduct.TransactionId);
        iapValidated = true;
        Verify(restoredProduct, promotionDesignId: 0, RestoreTransactionSuccess);
    }

    /// <summary>Resumes at once the purchases that would otherwise wait for the next try or login.</summary>
    public static void RestorePurchases()
    {
        var hasOpenOnes = Store.Restore();
        Log.Info($"Transactions restored: {hasOpenOnes}");
        if (!hasOpenOnes)
            AlertController.ShowAlert("Bank".Translate(), "Everything you have bought has arrived.".Translate());
    }

    void IStoreListener.Opened() => Initialized = true;

    void IStoreListener.Unavailable(StoreFailure reason)
    {
        _initError = reason;
        Log.Warning(string.Create(CultureInfo.InvariantCulture, $"Purchasing failed to initialize. Reason: {reason}"));
    }

    void IStoreListener.Renewing(string transactionId) => receipts.Remove(transactionId);

    void IStoreListener.Bought(StoreProduct purchase)
    {
        // The verdict may have come while the store reported the purchase once more.
        if (settled.Contains(purchase.TransactionId)) return;
        foreach (var button in ButtonsOf(purchase)) Log.Guard(() => button.onPurchaseComplete.Raise(purchase));
        NotificationController.CancelNotification(NotificationType.FirstPurchaseSale, identifier: 0);
        if (UserManager.Instance.user.Id != 0) ProcessPurchase(purchase);
        else _pendingPurchaseVerifyRequests.Enqueue(purchase);
    }

    void IStoreListener.NotBought(StoreProduct product, PurchaseFailureReason reason) => NotifyButtons(product, reason);

    private List<IPurchaseButton> ButtonsOf(StoreProduct product) =>
        PurchaseButtons.FindAll(button => button.productId == product.Id);

    /// <summary>The panel that sells it is told, too: its button may have been rebuilt since.</summary>
    private void NotifyButtons(StoreProduct product, PurchaseFailureReason reason)
    {
        foreach (var button in ButtonsOf(product)) Log.Guard(() => button.onPurchaseFailed.Raise((product, reason)));
        Ended.Raise((product.Id, IsBought: false));
    }
}
