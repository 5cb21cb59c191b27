using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A button for a product of the store: it shows the price, and hears how the purchase ends.</summary>
public class BankButtonGeneric : Component, IPurchaseButton
{
    public Label? descriptionText, priceText, titleText;

    /// <summary>Sells nothing, but asks for what was paid and hasn't arrived.</summary>
    public bool restoreButton;

    [NotCopied] public string productId { get; set; } = "";

    // The signals exist from the beginning, since panels add their listeners before the button runs.
    [NotCopied] public Signal<StoreProduct> onPurchaseComplete { get; } = new();
    [NotCopied] public Signal<(StoreProduct Product, PurchaseFailureReason Reason)> onPurchaseFailed { get; } = new();

    protected override void OnStart()
    {
        if (restoreButton)
        {
            Get<Button>()!.Clicked.Add(this, IAPManager.RestorePurchases);
            return;
        }
        IAPManager.Instance.PurchaseButtons.Add(this);
        Run(WaitForStore());
    }

    protected override void OnDestroyed()
    {
        if (IAPManager.HasInstance) IAPManager.Instance.PurchaseButtons.Remove(this);
    }

    public virtual void UpdatePriceText()
    {
        if (priceText.OrNull() is { } label && productId.Length > 0) label.Text = PriceOf(productId);
    }

    /// <summary>Whether the server takes test purchases, which need no store.</summary>
    internal static bool IsFree =>
        SettingsManager.Instance.settings.IsFlagEnabled(SettingFlags.AllowTestPaymentInDevelopment);

    public static string PriceOf(string productId)
    {
        if (IsFree) return "FREE".Translate();
        QVSDebug.LogWarning($"Attempting to get price for {productId}.");
        if (!IAPManager.Instance.TryGetProduct(productId, out var product)) return "N/A";
        QVSDebug.LogWarning($"Price for {productId} is {product.Price}.");
        return product.Price;
    }

    /// <summary>False when the store can't be reached, which the player is told.</summary>
    public static bool Buy(string productId, int promotionDesignId)
    {
        if (!IsFree) return IAPManager.Instance.InitiatePurchase(productId, promotionDesignId);
        TestManager.Instance.InitiateTestPurchase(productId, promotionDesignId);
        return true;
    }

    private IEnumerator<Wait> WaitForStore()
    {
        while (!IAPManager.Instance.Initialized) yield return Wait.EndOfFrame;
        UpdatePriceText();
    }
}
