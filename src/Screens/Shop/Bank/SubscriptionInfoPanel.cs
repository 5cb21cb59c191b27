using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The membership: its terms, its price and what members have.</summary>
public sealed class SubscriptionInfoPanel : MenuPanel
{
    public Label descriptionText = null!;
    public SceneObject rewardContainer = null!;
    public BankButtonSubscription joinButton = null!;

    /// <summary>Runs when the player has become a member.</summary>
    [NotCopied] public Action? subscribeCallback { get; set; }

    /// <summary>Must be called before the panel is shown.</summary>
    /// <param name="purchaseButtonCallback">Called with "false" when the purchase begins.</param>
    public void InitJoinButton(Action<bool>? purchaseButtonCallback,
        Action<StoreProduct, PurchaseFailureReason>? purchaseErrorCallback, bool showRewards)
    {
        rewardContainer.Active = showRewards;
        joinButton.purchaseButtonCallback = purchaseButtonCallback;
        if (purchaseErrorCallback != null)
            joinButton.onPurchaseFailed.Add(this, failed => purchaseErrorCallback(failed.Product, failed.Reason));
    }

    /// <summary>Opens it from anywhere.</summary>
    public static void Open(Action? subscribed = null, bool showRewards = true) =>
        MenuPanelController.Open<SubscriptionInfoPanel>(panel =>
        {
            panel.subscribeCallback = subscribed;
            panel.InitJoinButton(purchaseButtonCallback: null, purchaseErrorCallback: null, showRewards);
        });

    protected override void OnEnabled()
    {
        base.OnEnabled();
        IAPManager.Instance.Ended.Add(this, ended =>
        {
            if (ended is not { ProductId: StoreCatalog.Membership, IsBought: true }) return;
            subscribeCallback?.Invoke();
            HandleClose();
        });
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (IAPManager.HasInstance) IAPManager.Instance.Ended.RemoveFor(this);
    }

    private void TermsAndConditionsClicked() => SharedManager.ShowTerms();
    private void ShowPrivacy() => SharedManager.ShowPrivacyPolicy();
}
