/*
 * Runs the limited offer inside the shop: shows it, counts down, sells it and keeps its stock
 * current. The offer lives in the shared LiveOps settings, and UpdateSalePanel redraws everything
 * from there, so code that changes those settings has to call it afterwards. Downloads, pushed
 * messages and purchases lead back to it, and it restarts CountDown each time. When CountDown runs
 * out it asks for new stock or a new offer, whose arrival closes the circle.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The offer of the day: a few pieces for all players together, restocked on the hour.</summary>
public sealed partial class ShopMenuPanel
{
    private const int FirstShipLevel = 3;
    private const float WidthWithSale = 466, WidthAlone = 330;
    /// <summary>
    /// Seconds between attempts while a download of the offer or of its stock keeps failing.
    /// </summary>
    private const double RetryDelay = 5;

    /// <summary>
    /// The running CountDown. UpdateSalePanel stops it before starting another, or several would
    /// write to the same labels and each would start its own download at the end.
    /// </summary>
    private GameTask? countdown;
    /// <summary>
    /// Set once the Catalog channel has been joined, so that showing the menu again doesn't
    /// subscribe twice and OnDestroyed knows whether there is something to leave.
    /// </summary>
    private bool isListening;

    public SceneObject salePanel = null!, ugcButton = null!;
    public Image saleItemPicture = null!, saleDisableImage = null!;
    public Label saleItemRemainingText = null!, saleItemNameText = null!;
    public Label saleItemExpiryTimerText = null!, saleItemRestockTimerText = null!;

    /// <summary>Holds the crew on offer.</summary>
    public SceneObject saleItemFigure = null!;
    public CostButton saleBuyButton = null!;

    /// <summary>
    /// Read anew at each use, because a download or a message can change the offer while the shop
    /// is open.
    /// </summary>
    private static LiveOps Today => SettingsManager.Instance.liveOps;

    /// <summary>
    /// Without a ship or its design the level is null, and null &gt;= 3 is false, so the offer
    /// stays hidden.
    /// </summary>
    private static bool IsSaleOn =>
        !UserManager.stationLogin && Today.LimitedCatalogType is not (SaleType.None or SaleType.Bonus)
            && Today.LimitedCatalogExpiryDate > SharedManager.CurrentTime()
            && ShipManager.Instance.PlayerShip?.ShipDesign?.ShipLevel >= FirstShipLevel;

    private static QVResourceGroup Price => Today.LimitedCatalogPrice;

    /// <summary>
    /// The argument is an ID whose table depends on the sale type. The question marks cover other
    /// types as well as a design that is missing or has no name.
    /// </summary>
    private static string SaleName => Today.LimitedCatalogType switch
    {
        SaleType.Character => Designs.Find<CharacterDesign>(Today.LimitedCatalogArgument)?.CharacterDesignName,
        SaleType.Room => Designs.Find<RoomDesign>(Today.LimitedCatalogArgument)?.RoomName,
        SaleType.Item => Designs.Find<ItemDesign>(Today.LimitedCatalogArgument)?.ItemDesignName,
        _ => null,
    } ?? "???";

    public void UpdateSalePanel()
    {
        // Stopped even if the offer turns out to be over, since the early return below starts no
        // new countdown.
        countdown?.Stop();
        var isOn = IsSaleOn;
        salePanel.Active = isOn;
        ugcButton.Active = isOn;
        Object.Width = isOn ? WidthWithSale : WidthAlone;
        if (!isOn) return;
        // The panel is redrawn many times while open, so the previous figure has to go before
        // another is created.
        saleItemFigure.DestroyChildren();
        if (Today.LimitedCatalogType == SaleType.Character
            && Designs.Find<CharacterDesign>(Today.LimitedCatalogArgument) is { } crew)
            CharacterManager.Instance.CreateMenuUICharacter(crew, saleItemFigure);
        var room = Today.LimitedCatalogType == SaleType.Room
            ? Designs.Find<RoomDesign>(Today.LimitedCatalogArgument)
            : null;
        // Crew appear as a figure in saleItemFigure, so they get no picture here. Types other than
        // crew and rooms are looked up as items.
        saleItemPicture.ShowIfAny(Today.LimitedCatalogType switch
        {
            SaleType.Character => null,
            SaleType.Room => room?.InteriorSprite,
            _ => Designs.Find<ItemDesign>(Today.LimitedCatalogArgument)?.ImageSprite,
        });
        // The picture's place doubles its size, and rooms are large enough without that.
        saleItemPicture.Object.LocalScale = room != null ? new(0.5f, 0.5f, 1) : Vector3.One;
        RoomPicture.ShowWhole(saleItemPicture, room, moves: true);
        saleItemNameText.Text = SaleName;
        // One string decides between two layouts: if it is empty, the button and the stock show;
        // otherwise the sign takes their place.
        var sign = GetSaleDisableSprite();
        saleBuyButton.Object.Active = sign.Length == 0;
        saleItemRemainingText.Object.Active = sign.Length == 0;
        saleDisableImage.Object.Active = sign.Length > 0;
        if (sign.Length > 0) saleDisableImage.SetImageSprite(SpriteDesign.ByKey(sign));
        else if (Price.quantity < 1) saleBuyButton.ShowText("FREE".Translate());
        else saleBuyButton.ShowCost(Price, PaymentHelper.CurrencyLackAmount(Price) == 0);
        ShowStock();
        countdown = Run(CountDown());
    }

    /// <summary>The sign shown in place of the button; empty while the offer can be bought.</summary>
    public static string GetSaleDisableSprite()
    {
        // The order matters when several reasons hold: an offer that is sold out says so even to a
        // player who has bought it, which agrees with the restock timer that CountDown shows at
        // zero stock.
        if (Today.LimitedCatalogQuantity < 1) return "SoldOutSign";
        if (UserManager.Instance.user.LastCatalogPurchaseDate >= Today.LimitedCatalogExpiryDate) return "PurchasedIcon";
        return Today.IsCatalogLimitReached ? "MaxReachIcon" : "";
    }

    public void BuySaleItem()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Price, argument and name are fixed here because the offer can change while the question
        // is open. The player then pays for what the question named, not for whatever Today holds
        // by the time of the answer.
        var price = Price;
        var argument = Today.LimitedCatalogArgument;
        var name = SaleName;
        var question =
            "Are you sure you want to purchase {0} for {1} {2}?".Filled(name, price.Written, price.GetRewardName());
        if (Today.LimitedCatalogType == SaleType.Item)
            question = ItemWarning.Below(question, Designs.Find<ItemDesign>(argument));
        AlertController.ShowOptionPanel("Special Sale".Translate(), question,
            () => CostCheck.CoverWithPurchase(Object, price, Buy));

        // Receives a purchase if CostCheck had a shortage to cover and null otherwise; only in the
        // first case may the server convert currency.
        void Buy(ServerPurchase? missing)
        {
            AlertController.ShowWaitPanel("Please wait...".Translate());
            UserManager.Instance.PurchaseCatalog(argument, price, allowConversion: missing != null, new(Object, End));
        }

        void End(ServerPurchase? result)
        {
            // A null result counts as success here, as it does in SaleItemPurchaseComplete: only a
            // result that carries an error is a refusal.
            if (result?.error == null)
                AnalyticsHelper.LogEvent("select_content", ("item_id", "Purchase_Catalogue"), ("item_name", name),
                    ("Amount", price.quantity));
            SaleItemPurchaseComplete(result);
        }
    }

    private void SaleItemPurchaseComplete(ServerPurchase? result)
    {
        // Comes first, so that the wait panel is gone before a refusal is shown.
        AlertController.HideWaitPanel();
        if (result?.error is { } error) AlertController.ShowRefusal(error);
        else UpdateSalePanel();
        // The number left may have changed, even if the purchase was refused.
        FetchStock();
    }

    private void ShowSaleItemInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SharedManager.ShowInformationOfObjectTypeSale(Today.LimitedCatalogType, Today.LimitedCatalogArgument,
            quantity: 1);
    }

    private void OpenUGCSubMenu() => Open("ShopUGCMenuPanel");

    /// <summary>Asks for the offers of a new day, and how many pieces are left.</summary>
    private void RefreshOffers()
    {
        if (RefreshDateHelper.ShouldRefresh("LiveOpsRefresh", RefreshDateHelper.SERVER_RESET_HOUR,
            RefreshDateHelper.SERVER_RESET_MINUTE))
            DownloadLiveOps();
        FetchStock();
        // The stock is fetched on every call, but the channel is joined only once, and only while
        // there is an offer to follow.
        if (isListening || !IsSaleOn) return;
        isListening = true;
        PusherManager.Instance.SubscribeToChannel(PusherManager.PusherChannelType.Catalog, "message");
        // Handled by SaleMessageReceived, which sorts out messages that have nothing to do with
        // the offer.
        MessageManager.newMessageDelegate.Add(this, news => SaleMessageReceived(news.Message, news.IsPusher));
    }

    /// <summary>
    /// On success the panel is redrawn, which also starts the countdown of the new offer. On
    /// failure the method schedules itself again after RetryDelay, with no limit on the number of
    /// attempts.
    /// </summary>
    private void DownloadLiveOps() => SettingsManager.Instance.DownloadLiveOps((_, success, _) =>
    {
        if (success) UpdateSalePanel();
        else Motion.After(this, RetryDelay, DownloadLiveOps);
    });

    /// <summary>
    /// Works like DownloadLiveOps, but asks only for the number left.
    /// </summary>
    private void FetchStock() => SettingsManager.Instance.DownloadLimitedCatalogQuantity((_, success, _) =>
    {
        if (success) UpdateSalePanel();
        else Motion.After(this, RetryDelay, FetchStock);
    });

    private void SaleMessageReceived(QVMessage message, bool isPusher)
    {
        // Only pushed Catalog messages count, and their argument must be a whole number: "7" sets
        // the stock to 7, while an empty or other text is ignored.
        if (!isPusher || message.MessageType != MessageType.Catalog
                || !int.TryParse(message.ActivityArgument, CultureInfo.InvariantCulture, out var left))
            return;
        // Stored in the shared settings first, because the redraw reads the stock from there. A 0
        // brings up the sold-out sign without a download.
        Today.LimitedCatalogQuantity = left;
        UpdateSalePanel();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // HasInstance is asked first because the manager may already be gone when the panel is
        // destroyed.
        if (isListening && PusherManager.HasInstance)
            PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Catalog);
    }

    private void ShowStock() => saleItemRemainingText.Text = Today.LimitedCatalogQuantity > 0
        ? "{0} left".Filled(Today.LimitedCatalogQuantity)
        : "";

    /// <summary>Counts down to the end of the offer, or to the next pieces.</summary>
    private IEnumerator<Wait> CountDown()
    {
        var now = SharedManager.CurrentTime();
        // The next full hour: at 14:20 it is 15:00, and at 23:40 adding 24 hours to the date gives
        // midnight of the next day.
        var (end, restock) = (Today.LimitedCatalogExpiryDate, now.Date.AddHours(now.Hour + 1));
        // A restock matters only if it comes before the offer ends. Sold out at 14:20 with the end
        // at 15:00, the panel counts down to the end, as 15:00 < 15:00 is false.
        var waits = Today.LimitedCatalogQuantity < 1 && restock < end;
        saleItemRestockTimerText.Object.Active = waits;
        // Asks the clock on each pass instead of counting seconds, so late ticks don't add up to
        // an error.
        while (SharedManager.CurrentTime() < (waits ? restock : end))
        {
            saleItemExpiryTimerText.Text =
                $"<color=red>{"Ends in:".Translate()}\n{SharedManager.ConvertTimeUntil(end)}</color>";
            saleItemRestockTimerText.Text =
                $"<color=yellow>{"Restocks in:".Translate()}\n{SharedManager.ConvertTimeUntil(restock)}</color>";
            yield return Wait.Seconds(1);
        }
        // Either download redraws the panel once it succeeds, and that starts the next countdown.
        if (waits) FetchStock();
        else DownloadLiveOps();
    }
}
