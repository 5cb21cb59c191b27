namespace Quorvane.Game;

/// <summary>Where things are bought for money.</summary>
public interface IStore
{
    /// <summary>Finds a product by its exact name only.</summary>
    StoreProduct? Find(string productId);

    /// <summary>Connects, with each login. Purchases that nobody has confirmed are reported again.</summary>
    void Open(IStoreListener listener);

    void Buy(StoreProduct product, IAPPayload payload);

    /// <summary>Reports unconfirmed purchases now; false when there are none.</summary>
    bool Restore();

    /// <summary>The player has got what was bought: the store forgets the purchase.</summary>
    void Confirm(StoreProduct purchase);
}

/// <summary>Hears from a store.</summary>
public interface IStoreListener
{
    void Opened();
    void Unavailable(StoreFailure reason);

    /// <summary>A purchase is about to be reported again: its receipts until now are void.</summary>
    void Renewing(string transactionId);

    /// <summary>Called for a purchase that has been paid for. It stays open until it is confirmed.</summary>
    void Bought(StoreProduct purchase);
    void NotBought(StoreProduct product, PurchaseFailureReason reason);
}

/// <summary>Why a store can't be reached.</summary>
public enum StoreFailure
{
    PurchasingUnavailable, NoProductsAvailable, AppNotKnown,
}

public enum PurchaseFailureReason
{
    PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCanceled,
    PaymentDeclined, DuplicateTransaction, Unknown,
}
