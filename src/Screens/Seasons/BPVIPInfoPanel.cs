/*
 * Shows the premium cards of the active season and takes the player through buying the pass.
 * ShowMenu fills the panel and starts CloseAfter, which closes it once another season is active. A
 * click disables the button and asks the store; the outcome comes through IAPManager's Ended,
 * heard only while the panel is enabled, and either completes the purchase or enables the button
 * again. CloseAfter waits for that same button, so a path that ends without a sale has to enable
 * it.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Sells the season's premium pass, and shows what it would bring.</summary>
public sealed class BPVIPInfoPanel : MenuPanel
{
    private Action? purchaseAction;

    public Label descriptionText = null!;
    public SceneObject seasonTimeLeftText = null!;
    public BankButtonGeneric purchaseButton = null!;
    [TemplateName("freeGiftUI")] public SceneObject FreeGiftUI = null!;
    [TemplateName("nonFreeGiftUI")] public SceneObject NonFreeGiftUI = null!;
    public Label freeGiftText = null!;
    public Image season = null!;

    /// <summary>The rarest of the crew that comes with the pass stands on the stage.</summary>
    public SceneObject guest = null!;
    public SceneObject rewardContainer = null!;
    public Template reward = null!;

    /// <param name="purchased">Runs when the player has got the pass.</param>
    public static void Open(Action? purchased = null)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MenuPanelController.Open<BPVIPInfoPanel>(panel => panel.purchaseAction = purchased,
            "BattlePass/BPVIPInfoPanelEx");
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        var active = SeasonManager.CurrentActiveSeasonDesign;
        var text = "Get this season's Premium Pass and unlock the exclusive rewards!".Translate();
        descriptionText.Text = active == null ? text
            : string.Create(CultureInfo.InvariantCulture,
                $"<color=white>{text}\n{"This season's duration:".Translate()}</color> {active.Duration}");
        seasonTimeLeftText.Active = active != null;
        season.SetImageSprite(active == null ? null : BPBackgroundRenderer.PlaceOf(active));
        FreeGiftUI.Active = active?.FreeGift != null;
        NonFreeGiftUI.Active = !FreeGiftUI.Active;
        if (active?.FreeGift is { } gift)
            freeGiftText.Text = $"{"At once:".Translate()} {gift.GetOfferedName()}";
        rewardContainer.DestroyChildren();
        var cards = RewardManager.GetAllRewardDesignsForSeason(active?.SeasonDesignId ?? 0)
            .Where(static card => card.RewardType == RewardType.BattlePassPremium)
            .OrderBy(static card => card.RewardName, StringComparer.CurrentCulture).ToList();
        // OfType drops crew whose design isn't found. If none is left, MaxBy gives null and the
        // stage stays empty.
        var guests = cards.SelectMany(static card => card.Goods)
            .Where(static goods => goods.resourceType == CurrencyType.Character)
            .Select(static goods => Designs.Find<CharacterDesign>(goods.resourceId)).OfType<CharacterDesign>();
        guest.DestroyChildren();
        if (guests.MaxBy(static design => design.Rarity) is { } rarest)
            CharacterManager.Instance.CreateMenuUICharacter(rarest, guest);
        // The index is the card's place in the list sorted by name, not its place in the season.
        foreach (var (index, card) in cards.Index()) reward.Make<BPCardUI>(rewardContainer).UpdateUI(card, index);
        purchaseButton.productId = StoreCatalog.SeasonPass;
        purchaseButton.UpdatePriceText();
        // Comes after UpdatePriceText, because for a holder of the pass it writes "Purchased" over
        // the price.
        SetPurchaseButtonState(!SeasonManager.HasPass);
        Run(CloseAfter(active));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Ended can concern other products too, which are passed over. A purchase that ended
        // without a sale gives the button back.
        IAPManager.Instance.Ended.Add(this, ended =>
        {
            if (ended.ProductId != StoreCatalog.SeasonPass) return;
            if (ended.IsBought) PurchaseCompleted();
            else SetPurchaseButtonState(state: true);
        });
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (IAPManager.HasInstance) IAPManager.Instance.Ended.RemoveFor(this);
    }

    /// <summary>The next season's pass doesn't bring what is shown here.</summary>
    private IEnumerator<Wait> CloseAfter(SeasonDesign? shown)
    {
        // Looks once a second. Without a season both sides are null and therefore equal, so a
        // panel opened between seasons stays until one begins.
        while (SeasonManager.CurrentActiveSeasonDesign?.SeasonDesignId == shown?.SeasonDesignId)
            yield return Wait.Seconds(1);
        PracticeStoreDialog.Withdraw();
        // A purchase already under way is finished first: the player has to hear how it ends.
        yield return Wait.Until(() => purchaseButton.Get<Button>()!.Interactable);
        HandleClose();
    }

    private void PurchaseButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The store may refuse at once, which enables the button again. So it is disabled before the store is asked.
        SetPurchaseButtonState(state: false);
        var isAsked = BankButtonGeneric.Buy(StoreCatalog.SeasonPass, promotionDesignId: 0);
        // If the store wasn't asked, the button is enabled here and doesn't wait for Ended.
        if (!isAsked) SetPurchaseButtonState(state: true);
    }

    /// <summary>
    /// Decides whether the button can be pressed. For a holder of the pass it also sets the label,
    /// whatever the state; it never puts a price back, which is left to UpdatePriceText.
    /// </summary>
    private void SetPurchaseButtonState(bool state)
    {
        purchaseButton.Get<Button>()!.Interactable = state;
        if (SeasonManager.HasPass) purchaseButton.priceText!.Text = "Purchased".Translate();
    }

    /// <summary>
    /// The opener's action runs first, before the alert is shown and the panel closes.
    /// </summary>
    private void PurchaseCompleted()
    {
        purchaseAction?.Invoke();
        // Only a sale through a store that isn't free, of a known product that is no subscription,
        // is logged. The invariant culture keeps the decimal point in the revenue, so 4.99 doesn't
        // become 4,99 on some devices.
        if (!BankButtonGeneric.IsFree
            && StoreCatalog.Find(StoreCatalog.SeasonPass) is { Type: not StoreProductType.Subscription } sold)
            AnalyticsHelper.LogEvent("af_purchase", ("af_content_id", sold.StoreId),
                ("af_content_type", sold.Type.ToString()),
                ("af_revenue", sold.Amount.ToString(CultureInfo.InvariantCulture)), ("af_currency", sold.Currency));
        AlertController.ShowAlert("Purchase Successful".Translate(),
            "You have successfully purchased a Premium Pass!".Translate());
        HandleClose();
    }
}
