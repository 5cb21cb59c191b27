/*
 * Shows one market message as a row, with goods, trader, price button and age, and carries a
 * purchase through. UpdateUI redraws the row and starts a countdown for the player's own open
 * offers. A purchase passes from BuyMarketItem, which checks the conditions, to DoPurchaseItem,
 * which asks the player and checks the payment, and then to PurchaseConfirmed, which sends it. The
 * offer is handed along these steps, because Row may have changed by the time of an answer.
 * MarketManager's PendingSaleId is shared by the cells and locks their buy buttons.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Something for sale on the market, or what became of it.</summary>
public sealed class MarketChatCell : EnhancedScrollCellController<QVMessage>
{
    /// <summary>
    /// A day in seconds, counted from the message's date. It drives the countdown's text only;
    /// whether an offer can be bought depends on its ActivityType.
    /// </summary>
    private const int SecondsOpen = 86_400;
    private static readonly Color Plain = Color.Of(74, 106, 148);

    public Slot slot = null!;
    public Face face = null!;
    public Image allianceIcon = null!;
    public Label messageText = null!, usernameText = null!, allianceNameText = null!, timeText = null!;
    public CostButton marketBuyButton = null!;

    /// <summary>
    /// Kept so that it can be stopped when the row is redrawn or recycled. A countdown left running
    /// would write the old offer's time into another offer's row.
    /// </summary>
    private GameTask? expireTimer;

    private static QVUser Player => UserManager.Instance.user;
    private static Setting Settings => SettingsManager.Instance.settings;

    /// <summary>While one offer is being bought, no other can be.</summary>
    private static int Pending => MarketManager.Instance.PendingSaleId;

    private bool IsOwn => Row.UserId == Player.Id;
    private bool IsSold => Row.ActivityType == ActivityType.MarketSold;
    /// <summary>
    /// What is sold is the first entry of one list and what it costs is the first entry of the
    /// other. Either is null when its list is empty.
    /// </summary>
    private QVResourceGroup? Goods => Row.ArgumentResourceGroup.FirstOrDefault();
    private QVResourceGroup? Price => Row.ActivityArgumentResourceGroup.FirstOrDefault();
    /// <summary>
    /// Null when there are no goods or their design is unknown, so users of this need a fallback.
    /// </summary>
    private ItemDesign? marketItemDesign => Designs.Find<ItemDesign>(Goods?.resourceId ?? 0);

    public void InfoButtonPressed()
    {
        if (marketItemDesign is not { } design) return;
        // Taken now, because the panel's button may be pressed after this cell has been given
        // another row.
        var offer = Row;
        if (IsOwn || IsSold) SharedManager.ShowItemInfoPanel(design, buttonAction: null, actionButtonText: "");
        else SharedManager.ShowItemInfoPanel(design, () => BuyMarketItem(offer), "Buy Item".Translate());
    }

    public void BuyButtonPressed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        BuyMarketItem(Row);
    }

    public override void OnRecycle() => expireTimer?.Stop();

    protected override void UpdateUI()
    {
        // A redraw can come while the countdown runs. Stopping it first leaves one timer per cell
        // at most.
        expireTimer?.Stop();
        var design = marketItemDesign;
        // Only rarities above Common colour the slot; a common item and an unknown design both get
        // the plain colour.
        slot.Show(design?.ImageSprite, design?.Rarity is > Rarity.Common and var rarity ? rarity.RarityColor() : Plain);
        messageText.Text = LocalizeMessage(design);
        // The player's own name becomes "You" only while the message isn't a sale.
        usernameText.Text = IsOwn && !IsSold ? "You".Translate() : Row.UserName;
        face.Show(Row.Face, trophies: Row.Trophy);
        allianceIcon.ShowSmallBadge(Row.AllianceSpriteId);
        allianceNameText.Text = Row.AllianceName;
        timeText.Text = ChatCell.Age(Row, twoWeekCap: true);
        // Undoes the colour that ExpireTimer may have given this label for an earlier row.
        timeText.Color = allianceNameText.Color;
        marketBuyButton.Object.Active = !IsOwn && Row.ActivityType == ActivityType.MarketListed && Price != null;
        marketBuyButton.Interactable = Pending == 0;
        // The test against 0 comes first, since 0 means that nothing is being bought and must not
        // match a row's SaleId. Other rows keep their price, and the flag tells whether the player
        // lacks none of it.
        if (Pending != 0 && Pending == Row.SaleId) marketBuyButton.ShowText("Wait".Translate() + "...");
        else if (Price is { } price) marketBuyButton.ShowCost(price, PaymentHelper.CurrencyLackAmount(price) == 0);
        // These cases replace the age written above, so they have to come after it. The countdown
        // starts only for a cell that is active in the scene.
        if (IsSold && Row.ToUserId == Player.Id) timeText.Text = "Sold".Translate() + "!";
        else if (Row.ActivityType == ActivityType.MarketExpired) timeText.Text = "Expired".Translate();
        else if (IsOwn && !IsSold && Object.ActiveInScene) expireTimer = Run(ExpireTimer());
    }

    /// <summary>Put together here, since the server's words are English.</summary>
    private string LocalizeMessage(ItemDesign? design)
    {
        // Without a known design or goods there is nothing to build a line from, so the server's
        // text is shown. Otherwise the parts are joined in order: verb, coloured name, count above
        // 1, bonus, level warning, price.
        if (design == null || Goods is not { } goods) return Markup.Plain(Row.MessageString);
        var line = $"{(IsSold ? "Bought" : "Selling").Translate()} <color=#{design.Rarity.RarityColor().ToHex()}>{design.ItemDesignName}</color>{(goods.quantity > 1 ? $" x{goods.quantity}" : "")}";
        // An empty or unknown name fails to parse, and the bonus is left out.
        if (Enum.TryParse<EnhancementType>(goods.enhancementString, out var bonus))
            line += $" ({StatText.Named(bonus, goods.enhancementValue)})";
        // A ship of exactly the required level gets no warning.
        if (CurrentPlayer.Instance.ShipLevel < design.MinShipLevel)
            line += $" (<color=red>{"Warning: Requires ship Lv.{0}+!".Filled(design.MinShipLevel)}</color>)";
        // The player's own offers have no buy button to show the price, so it goes into the text.
        if (IsOwn && !IsSold && Price is { } price)
            line += $" {"for".Translate()} <color=yellow>{price.Counted(price.quantity.ToFormattedString(roundUp: true))}</color>";
        return line;
    }

    private IEnumerator<Wait> ExpireTimer()
    {
        timeText.Color = ColorHelper.colorPresets[ColorHelper.ColorPresets.Oskwell];
        // Worked out from the clock on each pass instead of counted down, so late ticks don't add
        // up. An offer that is 3,600 seconds old has 82,800 left.
        while (SecondsOpen - (SharedManager.CurrentTime() - Row.MessageDate).TotalSeconds is > 0 and var left)
        {
            timeText.Text = "Ends: {0}".Filled(SharedManager.ConvertTimeToString((int)left));
            yield return Wait.Seconds(1);
        }
        timeText.Text = "Expired".Translate();
    }

    /// <param name="offer">The offer that was tapped. By the time of an answer, the row may show another one.</param>
    private void BuyMarketItem(QVMessage offer)
    {
        // Stops a second purchase while one is pending, and an offer without a price. Both ways to
        // buy, the row's button and the item panel, pass through here.
        if (Pending != 0 || offer.ActivityArgumentResourceGroup.FirstOrDefault() is not { } price) return;
        // This obstacle is reported before the account is checked, and only for a price in this
        // currency. Its text has a place for the trophies that are needed.
        if (price.resourceType == CurrencyType.Vorazir && Player.VorazirTradeObstacle is { } reason)
            AlertController.ShowAlert("Vorazir Trading Disabled".Translate(),
                reason.Filled(Settings.MinTrophiesForVorazirTrading), isError: true);
        else if (Player.IsVerifiedAccount) DoPurchaseItem(offer, price);
        else SharedManager.AskForVerifiedAccount();
    }

    private void DoPurchaseItem(QVMessage offer, QVResourceGroup price)
    {
        var goods = offer.ArgumentResourceGroup.FirstOrDefault();
        var item = Designs.Find<ItemDesign>(goods?.resourceId ?? 0);
        var name = $"{item?.ItemDesignName}{(goods?.quantity > 1 ? $" x{goods.quantity}" : "")}";
        AlertController.ShowPurchaseOptionPanel("Are you sure?".Translate(), price,
            ItemWarning.Below("Buy {0} for {1} {2}?".Filled(name, price.Written, price.GetRewardName()), item), yes =>
            {
                if (!yes) return;
                // Checked after the player's yes, because MarketChatTab maps news onto the message
                // it shows. The offer may have been sold or have expired while the question was
                // open.
                if (offer.ActivityType != ActivityType.MarketListed)
                    AlertController.ShowAlert("Oops".Translate(),
                        "The item listing has changed. Please try again.".Translate(), isError: true);
                else PaymentHelper.Instance.AutoPayment(price, new(Object, missing =>
                {
                    // With an error the purchase ends here. Otherwise missing goes on, null or
                    // not, and PurchaseConfirmed allows a conversion only if it isn't null.
                    if (missing?.error is { } lack) AlertController.ShowRefusal(lack);
                    else PurchaseConfirmed(offer, price, missing);
                }), shouldMakePayment: false, ignoreServerCall: true);
            }, "No".Translate());
    }

    private void PurchaseConfirmed(QVMessage offer, QVResourceGroup price, ServerPurchase? missing)
    {
        MarketManager.Instance.PurchaseItem(offer.SaleId, price, failure =>
        {
            // Redrawing comes before ShowState, as it sets the buttons from their rows again and
            // would replace the result's text.
            RedrawAll();
            if (failure == null) SoundManager.Instance.PlaySound("vorazir.ogg");
            else if (failure.ErrorCode == ErrorCode.EmailVerification) SharedManager.RequestVerificationEmail();
            else AlertController.ShowRefusal(failure, title: "Oops".Translate().WithColon());
            ShowState(offer, (failure == null ? "Purchased" : "Unavailable").Translate());
        }, allowConversion: missing != null);
        // Redraws once the request is under way, so that the rows take up the pending sale without
        // waiting for the answer.
        RedrawAll();
    }

    private static void RedrawAll() => World.Current.Find<MarketChatTab>()?.chatList!.Redraw();

    private void ShowState(QVMessage offer, string text)
    {
        // By now the cell may be gone or show another sale, whose button must not say "Purchased".
        if (!this.IsAlive() || Row.SaleId != offer.SaleId) return;
        marketBuyButton.Interactable = false;
        marketBuyButton.ShowText(text);
    }
}
