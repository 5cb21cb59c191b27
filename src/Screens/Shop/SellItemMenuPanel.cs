/*
 * Lets the player set quantity, price and currency for one item and lists it on the market. The
 * item is static and must be set before the panel is shown, as Open does; ShowMenu then starts
 * from one piece at today's price. Buttons, slider and keys change the quantity, exactPrice or the
 * currency, and each change ends in UpdateSaleMenu, which redraws everything from that state.
 * ConfirmItemSale asks, sends the sale, and hands the answer to ItemSaleComplete, which refreshes
 * the panel or closes it.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Puts an item on the market: how many, for how much, and of what.</summary>
public sealed partial class SellItemMenuPanel : MenuPanel
{
    /// <summary>
    /// The research that must be completed before the price history is downloaded.
    /// </summary>
    private const int HistoryResearch = 154;
    /// <summary>
    /// IntoCart is both the length of the flight into the cart and the wait before the panel is
    /// refreshed, so the two end together.
    /// </summary>
    private const double IntoCart = 0.3, SlideTime = 0.2;

    /// <summary>
    /// Shared by all that open this panel. It also tells whether a late answer from the market
    /// still concerns the item on show.
    /// </summary>
    [PerSession] public static partial QVMainItem? itemForSale { get; set; }

    public Image itemIcon = null!;
    public SceneObject cart = null!;
    public Label quantityText = null!, salePriceText = null!, levelText = null!, disclaimerText = null!,
        priceHistoryText = null!;
    public Image saleTypeIcon = null!, priceHistoryArrow = null!;
    public Slider quantitySlider = null!;
    public Button mineralPriceButton = null!, gasPriceButton = null!, vorazirPriceButton = null!, confirmButton = null!,
        priceHistoryButton = null!;
    public ItemSaleHistoryPanel saleHistoryPanel = null!;

    /// <summary>The panel's place beside its open history, so that the two together are centred.</summary>
    public float placeBesideHistory = -98;

    /// <summary>
    /// Between 0 and the quantity available. At 0 the sale can't be confirmed.
    /// </summary>
    public int saleQuantity { get; private set; }

    /// <summary>For all pieces together, up to the market's limit.</summary>
    public int salePrice => Math.Min(WholePrice, MaxMarketPriceCap);

    /// <summary>
    /// The price that the player has set, without the market's limit. Other currencies have other limits, and a look at
    /// them must not lower it.
    /// </summary>
    private double exactPrice;

    /// <summary>
    /// Without the fraction. Rounded first, since a price of 10 may have become 9.999… when it was calculated from the
    /// price of a piece.
    /// </summary>
    private int WholePrice => (int)Math.Round(exactPrice, 3);

    public CurrencyType saleType { get; private set; } = CurrencyType.Vorazir;

    /// <summary>
    /// Gas and minerals share a cap that depends on the ship's level, while the one for Vorazir
    /// comes from the settings. It is worked out at each use, so salePrice follows a change of
    /// currency at once.
    /// </summary>
    public int MaxMarketPriceCap => saleType == CurrencyType.Vorazir
        ? SettingsManager.Instance.settings.VorazirMarketPriceCap
        : MarketHelper.CapOf(CurrentPlayer.Instance.ShipLevel);

    /// <summary>
    /// Needs an item with a design. ShowMenu checks for both before it uses this.
    /// </summary>
    private static ItemDesign Design => itemForSale!.ItemDesign!;

    public static void Open(QVMainItem item)
    {
        itemForSale = item;
        GameController.CurrentUIManager?.OpenMenuPanel(nameof(SellItemMenuPanel));
    }

    public override void ShowMenu()
    {
        // Without an item the base isn't called either, so the panel doesn't show.
        if (itemForSale?.ItemDesign == null) return;
        base.ShowMenu();
        titleText.Text = "Sell".Translate().WithValue(Design.ItemDesignName);
        // One piece, or 0 if none is available. The price set below is that of a single piece and
        // fits both.
        saleQuantity = Math.Min(1, itemForSale.QuantityAvailable);
        // The first price is what captains of the world pay today, so a player who only confirms finds a buyer.
        saleType = CurrencyType.Vorazir;
        exactPrice = Design.PriceOn(SharedManager.CurrentTime());
        itemIcon.SetImageSprite(Design.ImageSprite);
        disclaimerText.Text = "All sold items are subject to a {0}% Market Tax.".Filled(
            $"<color=yellow>{MarketHelper.TaxOf(UserManager.Instance.user)}</color>");
        // Both parts of the history stay hidden until a download has brought a price trend for
        // this item.
        priceHistoryButton.Object.Active = false;
        saleHistoryPanel.Object.Active = false;
        UpdateSaleMenu();
        if (ResearchManager.HasCompletedResearch(HistoryResearch))
            HistoryManager.Instance.DownloadPriceHistory(Design.ItemDesignId,
                new QVSDownloadCompletionHandler(Object, (_, success, _, _) =>
                {
                    if (success) HistoryDownloadComplete();
                }));
    }

    /// <summary>The price keeps its value in the other currency. Member discounts apply only to buyers.</summary>
    public void SetSaleType(CurrencyType type)
    {
        // The old currency is still needed here, so saleType changes only afterwards. Choosing the
        // same currency again, or going between gas and minerals, converts nothing. WholePrice is
        // used rather than salePrice, so a cap doesn't cut the value that is carried over.
        if (type != saleType && type == CurrencyType.Vorazir) exactPrice = Prices.VorazirFor(WholePrice);
        else if (type != saleType && saleType == CurrencyType.Vorazir) exactPrice = Prices.ResourcesFor(WholePrice);
        saleType = type;
        UpdateSaleMenu();
    }

    public void AddSaleQuantity(int change)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        UpdateSaleQuantity(saleQuantity + change);
    }

    /// <summary>The price of a piece stays the same.</summary>
    public void UpdateSaleQuantity(float quantity)
    {
        // At a quantity of 0, exactPrice holds the price of one piece, which is why both lines use
        // at least 1. With 3 pieces for 10, going to 0 leaves 3.33…, and going back to 3 gives 10
        // again.
        var piece = exactPrice / Math.Max(saleQuantity, 1);
        // Cuts off a fraction and keeps the result in range: 2.9 becomes 2, and -1 becomes 0.
        saleQuantity = Math.Clamp((int)quantity, 0, itemForSale!.QuantityAvailable);
        exactPrice = piece * Math.Max(saleQuantity, 1);
        UpdateSaleMenu();
    }

    public void InputNumber(int digit)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Typing goes on from the price that is shown, so 12 and then 5 gives 125, or 100 under a
        // cap of 100. Here the cap does enter exactPrice. The multiplication is done in long,
        // since ten times a large price could overflow an int.
        exactPrice = Math.Min(salePrice * 10L + digit, MaxMarketPriceCap);
        UpdateSaleMenu();
    }

    public void DeleteLastInput()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Whole division drops the last digit: 125 becomes 12, and 7 becomes 0.
        exactPrice = salePrice / 10;
        UpdateSaleMenu();
    }

    /// <summary>The history slides out at the panel's side.</summary>
    public void ToggleSaleHistoryPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var isOpen = !saleHistoryPanel.Object.Active;
        saleHistoryPanel.Object.Active = isOpen;
        // The panel moves aside to make room for the history, and back to 0 when the history
        // closes.
        Object.MoveAnchoredTo(Object.AnchoredPosition with { X = isOpen ? placeBesideHistory : 0 }, SlideTime)
            .With(Ease.QuadOut);
    }

    public void ConfirmItemSale()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Copied before the question is asked, so that what is sold is exactly what the question
        // named, even if the panel's state changes before the answer.
        var item = itemForSale!;
        var quantity = saleQuantity;
        var type = saleType;
        var price = salePrice;
        AlertController.ShowOptionPanel("Market".Translate(),
            "Sell {0} {1} for {2} {3}?".Filled(quantity,
                Design.ItemDesignName, price.ToString("N0", LocalizationStringExtension.NumberCulture), (type switch
                {
                    CurrencyType.Gas => "Gas",
                    CurrencyType.Mineral => "Minerals",
                    _ => "Vorazir",
                }).Translate()), () =>
        {
            AlertController.ShowWaitPanel("Please wait...".Translate());
            // The item goes along to the completion, because itemForSale may be another one by
            // then.
            MarketManager.Instance.SellItem(item.ItemId, quantity, type, price,
                failure => ItemSaleComplete(failure, item));
        });
    }

    protected override void OnKey(Key key)
    {
        // Digits count only while this panel is the visible one and alerts leave the input free,
        // so keys pressed during a question don't change the price.
        if (!isShown || MenuPanelController.GetVisibleMenuPanel() != this || !AlertController.IsInputAvailable) return;
        if (key.Digit() is { } digit) InputNumber(digit);
        else if (key == Key.Backspace) DeleteLastInput();
    }

    /// <summary>
    /// Static, since the panel may be closed or show another item when the answer comes. The wait
    /// panel is hidden first in either case; a failure then shows its message and leaves quantity
    /// and price as they were.
    /// </summary>
    private static void ItemSaleComplete(QVServerMessage? failure, QVMainItem item)
    {
        AlertController.HideWaitPanel();
        if (failure is { ErrorCode: ErrorCode.EmailVerification }) SharedManager.RequestVerificationEmail();
        else if (failure != null) AlertController.ShowRefusal(failure);
        if (failure != null) return;
        World.Current.Find<ItemOptionsMenuPanel>()?.UpdateGiftButton();
        MainSceneUIManager.Instance.OrNull()?.RefreshEquipmentInInventory(item);
        if (item.ItemDesign?.ItemSubType == ItemSubType.Sticker)
            ShipManager.Instance.PlayerShip?.CheckStickersQuantityUsage();
        if (Showing(item) is { } open) open.PutInCart();
        // The wait runs on the MarketManager rather than on the panel, and the panel is looked up
        // again afterwards, since the player may have closed it meanwhile. The alert appears
        // either way.
        Motion.After(MarketManager.Instance, IntoCart, () =>
        {
            if (Showing(item) is { } panel)
            {
                // A visible button means that a history was loaded for this item, so only then is
                // it loaded again.
                if (panel.priceHistoryButton.Object.Active) panel.saleHistoryPanel.LoadCurrent();
                // If 3 pieces are left and 5 were chosen, the quantity drops to 3 at the same
                // price for each. This also redraws the panel, which enables the confirm button
                // again. With nothing left, all panels close.
                if (item.QuantityAvailable > 0)
                    panel.UpdateSaleQuantity(Math.Min(panel.saleQuantity, item.QuantityAvailable));
                else MenuPanelController.CloseAllMenuPanels();
            }
            AlertController.ShowAlert("Market".Translate(), "Item added to the marketplace!".Translate());
        });
    }

    private static SellItemMenuPanel? Showing(QVMainItem item) =>
        itemForSale == item ? World.Current.Find<SellItemMenuPanel>() : null;

    private void PutInCart()
    {
        // Stays off until UpdateSaleMenu next runs, so the same sale can't be confirmed again
        // during the flight.
        confirmButton.Interactable = false;
        // The place is kept before the picture moves, so that it can return once it has shrunk to
        // nothing over the cart.
        var (goods, place) = (itemIcon.Object, itemIcon.Object.AnchoredPosition);
        goods.ScaleTo(default, IntoCart).With(Ease.QuadIn).Then(() => goods.LocalScale = Vector3.One);
        goods.MoveTo(cart.ToWorldPoint(new Vector3(cart.Rect.Center, 0)), IntoCart).With(Ease.QuadIn)
            .Then(() => goods.AnchoredPosition = place);
    }

    private void UpdateSaleMenu()
    {
        // The range is set before the value, so that the value is placed within this item's range.
        // It is set silently because the redraw isn't a move by the player.
        quantitySlider.Min = 0;
        quantitySlider.Max = itemForSale!.QuantityAvailable;
        quantitySlider.SetSilently(saleQuantity);
        quantityText.Text = "Quantity".Translate().WithValue($"{saleQuantity}/{itemForSale.QuantityAvailable}");
        salePriceText.Text = salePrice.ToString(CultureInfo.InvariantCulture);
        saleTypeIcon.Sprite = Sprites.Current.Find(saleType switch
        {
            CurrencyType.Gas => "icon.gas.large",
            CurrencyType.Mineral => "icon.mineral.large",
            _ => "icon.gem.large",
        });
        mineralPriceButton.IsSelected = saleType == CurrencyType.Mineral;
        gasPriceButton.IsSelected = saleType == CurrencyType.Gas;
        vorazirPriceButton.IsSelected = saleType == CurrencyType.Vorazir;
        // A cap of 0 allows no price at all, so the text names the level that is needed.
        levelText.Object.Active = MaxMarketPriceCap == 0;
        levelText.Text = "Available at ship level {0}".Filled(MarketHelper.FirstLevel);
        // The cap is checked as well as the quantity, since a cap of 0 forces the price to 0.
        confirmButton.Interactable = saleQuantity > 0 && MaxMarketPriceCap > 0;
    }

    private void HistoryDownloadComplete()
    {
        var history = HistoryManager.Instance.GetPriceHistoryForItemDesign(Design.ItemDesignId);
        // Without a known trend the history button stays hidden, so the panel can't be opened from
        // it.
        if (HistoryManager.Instance.GetPriceChangeForItemDesignId(Design.ItemDesignId) is not { } trend) return;
        priceHistoryButton.Object.Active = true;
        // One decimal with a point in every language, so a change of 12.34 reads "12.3%".
        priceHistoryText.Text = string.Format(CultureInfo.InvariantCulture, "{0:N1}%", trend.Change);
        priceHistoryArrow.SetImageSprite(SpriteDesign.ByKey(trend.Arrow), nativeSize: false);
        saleHistoryPanel.UpdateUI(history, Design.ItemDesignId);
    }
}
