using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The shop of a trader on the map. Ships can buy at the star where the trader is or arrives next.
/// </summary>
public sealed partial class GalaxyMerchantMenuPanel : MenuPanel
{
    /// <summary>Seconds; a trader who stays longer shows no end.</summary>
    private const int Forever = 2_500_000;
    private const double FadeTime = 0.5;

    /// <summary>All of the shop. It appears once its pictures are there.</summary>
    public OpacityGroup frame = null!;
    public Image titleImage = null!;
    public Image background = null!;
    public Image npcImage = null!;
    public Label sentence = null!;
    public SceneObject expiryTimerPanel = null!;
    public Countdown expiryTimer = null!;
    public SceneObject purchaseContainer = null!;
    public Template purchase = null!;
    public SceneObject playerInventoryPanel = null!;
    public Template stock = null!;
    public Label refreshTimerText = null!;
    public Label expiredText = null!;

    private int shownStar;

    /// <summary>The panel's opener sets it.</summary>
    [NotCopied] public GalaxyShipEntity markerShipEntity { get; set; } = null!;

    private QVSystemMarker Marker => markerShipEntity.ShipMarker.SystemMarker;

    public override void ShowMenu()
    {
        base.ShowMenu();
        shownStar = Marker.NextStarSystemId;
        var files = new HashSet<int>();
        foreach (var reward in Marker.Rewards) AssetDownloadHelper.ExtractFileIds(files, reward.GetSpriteForReward());
        AlertController.StartAssetDownload(files, endAction: _ =>
        {
            if (!this.IsAlive()) return;
            UpdateUI();
            frame.FadeTo(1, FadeTime);
        });
    }

    public void UpdateUI()
    {
        var marker = Marker;
        sentence.Text = marker.Description.Translate();
        ShowLooks(marker.Title.Translate(), marker.Metadata);
        expiryTimerPanel.Active = marker.ExpiryTimeRemaining <= Forever;
        if (expiryTimerPanel.Active) expiryTimer.Run(marker.ExpiryDate);
        purchaseContainer.DestroyChildren();
        playerInventoryPanel.DestroyChildren();
        var paidWith = new HashSet<(CurrencyType, int)>();
        foreach (var offer in TraderOffer.Of(marker))
        {
            var row = purchase.Make<GalaxyMerchantPurchase>(purchaseContainer);
            row.InitializePurchase(offer, () => PurchaseItem(offer));
            var (isOpen, word) = State(offer);
            row.SetPurchaseState(isOpen, word);
            if (paidWith.Add((offer.Cost.resourceType, offer.Cost.resourceId)))
                stock.Make<Ticket>(playerInventoryPanel).Show(offer.Cost.GetSpriteForReward(),
                    PaymentHelper.Held(offer.Cost));
        }
    }

    /// <summary>A trader may have a shop and a sign of its own.</summary>
    private void ShowLooks(string title, MarkerMetadata looks)
    {
        titleText.Color = looks.TitleTextColor;
        titleText.Text = looks.UseGradientColor
            ? Markup.Shaded(title, looks.TitleTextColor, looks.TitleTextGradientEndColor)
            : title;
        titleImage.SetImageSprite(looks.TitleImageSprite);
        background.ShowIfAny(looks.BackgroundSprite);
        npcImage.SetImageSprite(looks.NPCSprite ?? SpriteDesign.ByKey("crew.envoy.portrait"));
    }

    /// <summary>Closes the shop as soon as the trader leaves for another star.</summary>
    public override void RefreshCurrentView()
    {
        if (!isShown) return;
        if (!markerShipEntity.IsAlive() || Marker.NextStarSystemId != shownStar)
        {
            HandleClose();
            return;
        }
        expiredText.Object.Active = Marker.IsExpired;
        purchaseContainer.Active = !Marker.IsExpired;
        refreshTimerText.Object.Active = Marker.IsWaitingForTravelCooldown;
        if (!refreshTimerText.Object.Active) return;
        var text = "Leaves this star in {0}".Filled(SharedManager.ConvertTimeToString(
            (int)Math.Ceiling((Marker.TravelStartDate - SharedManager.CurrentTime()).TotalSeconds)));
        if (refreshTimerText.Text != text) refreshTimerText.Text = text;
    }

    /// <summary>Whether an offer can be bought, and the word that covers it if not.</summary>
    private (bool IsOpen, string Word) State(TraderOffer offer)
    {
        if (offer.Reward.QvItem is { ItemDesign.MaxCount: > 0 and var max } held && held.Quantity >= max)
            return (false, "Limited".Translate());
        return (offer.PurchaseObstacle(Marker, Marker.PurchaseFlags) == null, "Purchased".Translate());
    }
}
