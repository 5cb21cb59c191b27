using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// An offer of the bank: a pack of premium currency, or goods in one box. Its card shows the contents.
/// </summary>
public sealed partial class BankPanelPurchaseButton : BankButtonGeneric
{
    /// <summary>Only what ends soon counts down.</summary>
    public const double MaxCountdown = 31 * 24 * 3600;

    private GameTask? countdown;

    public Label? subtitleText, bankMenuPurchaseAmountText, pointsText, timerText, bankRibbonText;
    public SceneObject? promoContent, bankRibbon, pointsRow;
    public Image bankMenuPurchaseIcon = null!;

    /// <summary>Packs have one: a starbase's Vorazir has an icon of its own.</summary>
    public Image? bankMenuPurchaseAmountIcon;

    /// <summary>The offer's own icon; a tap advertises it.</summary>
    public Image? badge;

    /// <summary>An offer's price, in goods or otherwise in the store. Packs have only a text for theirs.</summary>
    public CostButton? itemPrice;

    [NotCopied] public QVPromotionDesign? PromotionDesign { get; private set; }
    public bool HasPromotion => PromotionDesign != null;

    /// <summary>
    /// Buys it in the store, or says that a payment was for it, once the player has seen everything in it.
    /// </summary>
    [NotCopied] public Action<StoreProduct?, QVPromotionDesign?>? buttonAction { get; set; }

    /// <summary>The player chooses what a payment was for.</summary>
    [NotCopied] public bool isPostPurchaseVerification { get; set; }

    public bool HasSale => BankMenuPanel.IsOnSale(productId);

    private static LiveOps Today => SettingsManager.Instance.liveOps;

    public void SetPromotionDesign(QVPromotionDesign? design) => PromotionDesign = design;

    public void UpdateUI()
    {
        UpdatePriceText();
        // Packs have titles and pictures of their own. An offer that comes with a pack is shown on it.
        if (StoreProduct.IsPackId(productId)) ShowPack(BankMenuPanel.vorazirPackAmountsDict[productId]);
        else if (PromotionDesign is { } offer)
        {
            titleText.OrNull()?.Text = offer.Title;
            bankMenuPurchaseIcon.SetImageSprite(offer.PurchaseSprite ?? offer.IconSprite);
            Get<Image>()!.Wear(FrameOf(offer));
            badge.OrNull()?.Object.Active = (offer.Flags & (int)PromotionDesignFlag.ShowBadge) != 0;
            badge.SetImageSprite(offer.IconSprite);
        }
        subtitleText.OrNull()?.Text = PromotionDesign?.SubTitle ?? "";
        if (promoContent.OrNull() is { } list)
            RewardCell.Fill(list, PromotionDesign?.Rewards ?? [], frame: RimOf(PromotionDesign));
        UpdateBankRibbon();
        StartTimer();
        ShowNews();
    }

    public override void UpdatePriceText()
    {
        if (itemPrice.OrNull() is not { } price)
        {
            base.UpdatePriceText();
            return;
        }
        ShowPrice(price, PromotionDesign, productId);
    }

    /// <summary>
    /// What an offer costs, in goods or otherwise in the store, on a face of its kind; packs and free offers are green.
    /// </summary>
    public static void ShowPrice(CostButton button, QVPromotionDesign? offer, string productId)
    {
        var cost = offer?.CostItems.FindAll(static part => part.quantity > 0) ?? [];
        var isGift = offer is { CostString.Length: > 0 } && cost.Count == 0;
        if (cost.Count > 0) button.ShowCost(cost);
        else button.ShowText(isGift ? "FREE".Translate() : PriceOf(productId));
        button.Get<Button>()!.Dress("button.green");
        if (StoreProduct.IsPackId(productId)) button.Get<Button>()!.Wear(SpriteDesign.ByKey("VorazirBuyButton"));
        else if (offer != null && !isGift) button.Get<Button>()!.Wear(ButtonOf(offer));
    }

    /// <summary>Extra premium currency: for loyalty, with the first pack, and from today's sale.</summary>
    public static int BonusOf(int pack, bool hasSale) =>
        VorazirPack.BonusOf(pack, hasSale ? Today : null, SharedManager.CurrentTime());

    /// <summary>The seconds until an offer, or otherwise today's sale, ends; null when nothing ends soon.</summary>
    public static Func<double>? TimeLeft(QVPromotionDesign? offer, string productId)
    {
        if (offer is { PromotionTimeRemaining: > 0 and <= MaxCountdown }) return () => offer.PromotionTimeRemaining;
        return BankMenuPanel.IsOnSale(productId) && Today is { SaleTimeRemaining: > 0 and <= MaxCountdown } sale
            ? () => sale.SaleTimeRemaining
            : null;
    }

    public static SpriteDesign? FrameOf(QVPromotionDesign offer) =>
        OfKind(offer, "NewBankWindow_Sale", "BankFrame_Offer2", "BankFrame_Pack2");

    /// <summary>The frame of each thing in an offer.</summary>
    public static SpriteDesign? RimOf(QVPromotionDesign? offer) => offer == null
        ? null
        : offer.BonusFrameSprite
            ?? OfKind(offer, "BankItemFrame_Daily", "BankItemFrame_Offer", "BankItemFrame_Special");

    public void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (HasSale || HasPromotion) ShowPurchaseInfoPanel();
        // Neither a product nor an offer is passed: the button's own id says what is bought.
        else buttonAction?.Invoke(null, null);
    }

    public void ShowPurchaseInfoPanel()
    {
        QVSDebug.LogWarning(
            $"Opening Purchase info for {productId} with promoid {PromotionDesign?.PromotionDesignId}");
        MenuPanelController.Open<BankPurchaseInfoPanel>(panel => panel.InitializeInfo(this, productId, buttonAction,
            isPostPurchaseVerification, product: null, PromotionDesign));
    }

    public static SpriteDesign? ButtonOf(QVPromotionDesign offer) =>
        OfKind(offer, "SpecialMissionDialogBox", "OfferBuyButton", "SpecialBuyButton");

    /// <summary>Distinguishes the day's offers and offers of greater value from all others.</summary>
    private static SpriteDesign? OfKind(QVPromotionDesign offer, string ofTheDay, string ofValue, string other) =>
        SpriteDesign.ByKey(offer.PromotionType switch
        {
            PromotionType.DailyDealOffer => ofTheDay,
            PromotionType.ValueOffer => ofValue,
            _ => other,
        });

    private void OnPromotionBadgeClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (PromotionDesign is { } offer) PromoMenuPanel.Open(offer);
    }

    private void ShowPack(int pack)
    {
        titleText.OrNull()?.Text = BankMenuPanel.vorazirPackNamesDict[productId].Translate();
        var (bonus, points) = (BonusOf(pack, HasSale), VorazirPack.PointsOf(pack));
        bankMenuPurchaseAmountText.OrNull()?.Text = bonus < 1
            ? pack.ToString(CultureInfo.InvariantCulture)
            : string.Create(CultureInfo.InvariantCulture, $"{pack} <color=yellow>+{bonus}</color>");
        bankMenuPurchaseAmountIcon.SetImageSprite(pack.ToVorazirObject().GetSpriteForReward());
        pointsRow.OrNull()?.Active = points > 0;
        pointsText.OrNull()?.Text = string.Create(CultureInfo.InvariantCulture, $"+{points}");
        bankMenuPurchaseIcon.SetImageSprite(
            SpriteDesign.ByKey($"inAppPurchaseVoraZir_{PurchaseMaskHelper.GetProductIdIndex(productId) + 1}"));
    }

    private void StartTimer()
    {
        countdown?.Stop();
        timerText.OrNull()?.Text = "";
        if (isPostPurchaseVerification || !timerText.IsAlive()) return;
        if (TimeLeft(PromotionDesign, productId) is { } left) countdown = Run(CountDown(left));
    }

    private IEnumerator<Wait> CountDown(Func<double> left)
    {
        // The time jumps up when the offer's next round begins. The countdown ends there, and the bank rebuilds its
        // buttons.
        var before = double.MaxValue;
        while (left() is > 0 and var seconds && seconds <= before)
        {
            before = seconds;
            timerText!.Text = "{0} Left".Filled(SharedManager.ConvertTimeToString((int)seconds));
            yield return Wait.Seconds(1);
        }
        BankMenuPanel.ShouldRefreshBankUI = true;
    }
}
