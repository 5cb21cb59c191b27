using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A button that sells a product of the store and hears what became of it.</summary>
public interface IPurchaseButton
{
    string productId { get; }
    Signal<StoreProduct> onPurchaseComplete { get; }
    Signal<(StoreProduct Product, PurchaseFailureReason Reason)> onPurchaseFailed { get; }
}
