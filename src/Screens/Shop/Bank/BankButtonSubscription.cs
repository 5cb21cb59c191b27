using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The button for joining as a member, with its price.</summary>
public sealed class BankButtonSubscription : BankButtonGeneric
{
    public SceneObject guest = null!, bankMenuSubscriptionCrossoutLine = null!;
    public CostButton joinButton = null!;
    public Label daysText = null!;

    /// <summary>
    /// Whether the button opens the page with the terms, which players see before they join, and buys nothing itself.
    /// </summary>
    public bool leadsToTerms;

    /// <summary>Called with "false" when a purchase begins, so that others can disable their own buttons.</summary>
    [NotCopied] public Action<bool>? purchaseButtonCallback { get; set; }

    private static QVUser Player => UserManager.Instance.user;

    /// <summary>Whether the player has never been a member. If so, the first week is free.</summary>
    private static bool IsNew => Player.VipExpiryDate <= XmlValues.OriginDate;

    protected override void OnCreated() => productId = StoreCatalog.Membership;

    protected override void OnEnabled()
    {
        Refresh();
        Run(CountDown());
        UserManager.Instance.Refreshed.Add(this, Refresh);
        IAPManager.Instance.Ended.Add(this, _ => PurchaseButtonUnlock());
    }

    protected override void OnDisabled()
    {
        if (UserManager.HasInstance) UserManager.Instance.Refreshed.RemoveFor(this);
        if (IAPManager.HasInstance) IAPManager.Instance.Ended.RemoveFor(this);
    }

    public void Refresh()
    {
        var isMember = Player.IsVIP;
        var status = IsNew ? "FREE TRIAL AVAILABLE" : "";
        if (isMember) status = "Subscribed";
        descriptionText!.Text = status.Translate();
        descriptionText.Color = isMember ? new Color(0.5f, 0.5f, 0.5f) : Color.White;
        var terms = IsNew
            ? "A free week, then another 30 days. It never renews itself."
            : "30 days from the practice store. It never renews itself.";
        daysText.Text = isMember
            ? "{0} Left".Filled(SharedManager.ConvertTimeToString(
                (int)(Player.VipExpiryDate - SharedManager.CurrentTime()).TotalSeconds))
            : terms.Translate();
        bankMenuSubscriptionCrossoutLine.Active = FeatureManager.showSubscriptionCrossout && IsNew && !isMember;
        joinButton.ShowText((isMember ? "Subscribed" : "Join").Translate());
        joinButton.Interactable = !isMember;
        if (guest.Children.Count == 0 && Designs.All<CharacterDesign>()
            .FirstOrDefault(static design => design.Rarity == Rarity.Unique) is { } design)
            CharacterManager.Instance.CreateMenuUICharacter(design, guest);
        UpdatePriceText();
        priceText.OrNull()?.Object.Active = !isMember;
    }

    public void PurchaseButtonUnlock() => joinButton.Interactable = !Player.IsVIP;

    /// <summary>A player whose membership ends while this is shown can join again at once.</summary>
    private IEnumerator<Wait> CountDown()
    {
        while (true)
        {
            var wasMember = Player.IsVIP;
            yield return Wait.Seconds(1);
            if (wasMember) Refresh();
        }
    }

    private void Join()
    {
        if (!joinButton.Interactable) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        if (leadsToTerms)
        {
            SubscriptionInfoPanel.Open();
            return;
        }
        // The store may refuse at once, which enables the button again. So it is disabled before the store is asked.
        joinButton.Interactable = false;
        if (Buy(productId, promotionDesignId: 0)) purchaseButtonCallback?.Invoke(false);
        else PurchaseButtonUnlock();
    }
}
