using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An offer of a trader. Its price is the button.</summary>
public sealed class GalaxyMerchantPurchase : Component
{
    private const int SmallPicture = 32;

    public Image purchaseIcon = null!;
    public Image rim = null!;
    public Label quantityText = null!;
    public Label nameText = null!;
    public CostButton purchaseButton = null!;
    public SceneObject disabledPanel = null!;
    public Label disabledText = null!;

    private TraderOffer? offer;
    private Action? purchaseAction;

    private static bool IsPlayerVip => UserManager.Instance.user.IsVIP;

    public void InitializePurchase(TraderOffer purchase, Action action)
    {
        offer = purchase;
        purchaseAction = action;
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (offer is not { Reward: var reward, Cost: var cost }) return;
        purchaseIcon.SetImageSprite(reward.GetSpriteForReward());
        var scale = purchaseIcon.Sprite is { } sprite && Math.Max(sprite.Width, sprite.Height) <= SmallPicture ? 2 : 1;
        purchaseIcon.Object.LocalScale = new(scale, scale, 1);
        if (reward.resourceType == CurrencyType.Item && Designs.Find<ItemDesign>(reward.resourceId) is { } design)
            rim.Color = design.Rarity.RarityColor();
        quantityText.Text = $"{reward.quantity}";
        nameText.Text = reward.GetRewardName();
        if (offer.IsVip) purchaseButton.Get<Button>()!.Dress("button.amber");
        if (offer.IsVip && !IsPlayerVip) purchaseButton.ShowText("VIP".Translate());
        else purchaseButton.ShowCost(cost, PaymentHelper.CurrencyLackAmount(cost) == 0);
    }

    public void SetPurchaseState(bool isPurchasable, string disabledString)
    {
        disabledText.Text = disabledString;
        purchaseButton.Interactable = isPurchasable;
        disabledPanel.Active = !isPurchasable;
    }

    private void PurchaseInfoClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (offer != null) SharedManager.ShowInfoPanel(offer.Reward);
    }

    private void PurchaseButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (offer is not { IsVip: true } || IsPlayerVip) purchaseAction?.Invoke();
        else SubscriptionInfoPanel.Open(() =>
        {
            if (!this.IsAlive()) return;
            UpdateUI();
            purchaseAction?.Invoke();
        });
    }
}
