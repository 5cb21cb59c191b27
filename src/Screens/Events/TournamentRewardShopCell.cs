/*
 * Shows one offer of the reward store as a grid cell and carries its purchase through. Show keeps
 * the offer and sets how much room the cell takes; UpdateUI then draws everything from the kept
 * offer, so it can be repeated when the offer or the player's points change. A purchase runs from
 * PurchaseRewardItem through a panel that is given Pay, and on to Finish, which redraws the cells
 * under the same parent. Answers can arrive after the cell is gone, so the callbacks test IsAlive
 * before they touch it.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An offer of the reward store. Its price is the button.</summary>
public sealed class TournamentRewardShopCell : Component
{
    /// <summary>The number of cells that a larger offer takes.</summary>
    private const int Wide = 2, Featured = 4;

    /// <summary>How much crew members are enlarged, and where one stands in the light.</summary>
    private const int FeaturedCrew = 5, OtherCrew = 2, OnStand = -14;

    public Image iconImage = null!;
    public SceneObject stand = null!;
    public SceneObject contentContainer = null!;
    public SceneObject countChip = null!;
    public Label quantityText = null!;
    public Label title = null!;
    public CostButton buyButton = null!;
    public SceneObject limitedPanel = null!;
    public Label limitedText = null!;

    /// <summary>
    /// Starts as an empty design and is replaced by Show, so the code that reads it never meets
    /// null.
    /// </summary>
    private RewardDesign offer = new();

    private QVResourceGroup Price => PriceOf(offer);

    /// <summary>
    /// Takes the reward as an argument because the static ShowPrice has no cell whose offer it
    /// could read.
    /// </summary>
    private static QVResourceGroup PriceOf(RewardDesign reward) => new(CurrencyType.Points, reward.StorePrice);

    /// <summary>Players with a discount see it after the reduced price.</summary>
    internal static void ShowPrice(CostButton button, RewardDesign reward)
    {
        var price = PriceOf(reward);
        button.ShowCost(price, isAffordable: PaymentHelper.CurrencyLackAmount(price) == 0);
        // Set after ShowCost, so that this text is the one that stays. With a StorePrice of 80 and
        // a discount of 20 it reads 80 (20% off); StorePrice is shown as it is, and nothing is
        // subtracted here.
        button.amount.Text = RewardDesign.StoreDiscount == 0
            ? price.quantity.ToString(CultureInfo.InvariantCulture)
            : string.Format(CultureInfo.InvariantCulture, "<color=yellow>{0} <size=8>({1})</size></color>",
                price.quantity, "{0}% off".Filled(RewardDesign.StoreDiscount));
    }

    public void Show(RewardDesign reward)
    {
        offer = reward;
        var cells = Object.GetOrAdd<LayoutElement>();
        // Grids of 2 gives a width of 2 and a height of 1, Grids of 4 gives 2 by 2, and any other
        // value 1 by 1.
        cells.FlexibleWidth = reward.Grids is Wide or Featured ? 2 : 1;
        cells.FlexibleHeight = reward.Grids == Featured ? 2 : 1;
        UpdateUI();
    }

    public void UpdateUI()
    {
        // The first item alone is pictured and counted. An offer without goods gives null, which
        // leaves the count chip hidden because null > 1 is false.
        var goods = offer.Goods.FirstOrDefault();
        Get<Image>().SetImageSprite(offer.BackgroundSprite, nativeSize: false, ImageKind.Sliced);
        ShowPicture(goods);
        quantityText.Text = "x" + goods?.quantity.ToFormattedString(roundUp: false);
        title.Text = offer.RewardName;
        ShowPrice(buyButton, offer);
        limitedText.Text = LimitOf(offer);
        // Has to be set before the count chip, which reads it on the next statement.
        limitedPanel.Active = limitedText.Text.Length > 0;
        // The word covers the place of the number.
        countChip.Active = goods?.quantity > 1 && !limitedPanel.Active;
    }

    /// <summary>Why an offer can't be bought; empty if it can.</summary>
    private static string LimitOf(RewardDesign reward)
    {
        // The order decides the word: a claimed offer says so even if it can't be purchased
        // either.
        if (reward.HasClaimed) return "Already Claimed".Translate();
        if (!reward.IsAbleToPurchase) return "Limited".Translate();
        return reward.IsAvailable ? "" : "Unavailable".Translate();
    }

    /// <summary>Crew stand there themselves, a featured one in a light; rooms are as large as on the ship.</summary>
    private void ShowPicture(QVResourceGroup? goods)
    {
        var isFeatured = offer.Grids == Featured;
        // At most one of crew and room is found, since the goods have one type. Both are null for
        // other types and for an id without a design, and then a plain sprite is shown.
        var crew =
            goods?.resourceType == CurrencyType.Character ? Designs.Find<CharacterDesign>(goods.resourceId) : null;
        var room = goods?.resourceType == CurrencyType.Room ? Designs.Find<RoomDesign>(goods.resourceId) : null;
        iconImage.Object.Active = crew == null;
        stand.Active = crew != null && isFeatured;
        // Runs for each kind of goods, since UpdateUI is repeated and crew from the last drawing
        // would otherwise stay and pile up.
        contentContainer.DestroyChildren();
        RoomPicture.ShowWhole(iconImage, room);
        if (crew != null)
        {
            var size = isFeatured ? FeaturedCrew : OtherCrew;
            contentContainer.LocalScale = new(size, size, 1);
            contentContainer.AnchoredPosition = new(0, isFeatured ? OnStand : 0);
            CharacterManager.Instance.CreateMenuUICharacter(crew, contentContainer);
        }
        else if (room != null)
        {
            iconImage.SetImageSprite(RoomPicture.Of(room, skin: null));
            iconImage.Object.LocalScale = new(1, 1, 1);
        }
        else
        {
            var (place, maxScale) = isFeatured ? (160, 4) : (64, 2);
            // The offer's own sprite comes first, then that of the goods, then a fixed icon, so
            // there is a fallback even for an offer without goods.
            iconImage.ShowLarge(offer.Sprite ?? goods?.GetSpriteForReward() ?? SpriteDesign.ByKey("AmmoRecycleBoxIcon"),
                place, place, maxScale);
        }
    }

    private void Explain()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (offer.Goods.FirstOrDefault() is { } goods) SharedManager.ShowInfoPanel(goods);
    }

    private void PurchaseRewardItem()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // A claimed offer is explained and a purchasable one opens the panel; for the rest there
        // is only the click.
        if (offer.HasClaimed)
            AlertController.ShowAlert("Already Claimed".Translate(),
                "This tournament prize has already been claimed.".Translate());
        else if (offer.IsAbleToPurchase)
            MenuPanelController.Open<RewardItemPurchaseMenuPanel>(panel => panel.Fill(offer, Pay));
    }

    private void Pay()
    {
        // Stays off until Finish, so this button can't start a second purchase while one is under
        // way. Each outcome below therefore has to reach Finish.
        buyButton.Interactable = false;
        PaymentHelper.Instance.AutoPayment(Price, new(Object, payment =>
        {
            if (payment?.error is { } refusal) Finish(refusal, "Oops".Translate());
            else RewardManager.Instance.PurchaseRewardDesign(offer, (error, items, crew, rooms) =>
            {
                if (error == null && MainSceneUIManager.Instance.OrNull() is { } home)
                {
                    // The inventories are updated even if this cell is gone, because the purchase
                    // has gone through. Only the effect that starts at the icon needs the cell.
                    home.UpdateInventories(items, crew, rooms);
                    if (this.IsAlive()) home.resourcePanel.Receive(offer.Goods, iconImage.Object);
                }
                Finish(error, "Oops".Translate().WithColon());
            });
        }), shouldMakePayment: false, ignoreServerCall: false);
    }

    private void Finish(QVServerMessage? error, string heading)
    {
        // Comes before the IsAlive test, so a refusal is shown even if the store has been closed
        // meanwhile.
        if (error != null) AlertController.ShowRefusal(error, title: heading);
        if (!this.IsAlive()) return;
        buyButton.Interactable = true;
        // The points that are left may not be enough for other prizes, which look different then.
        foreach (var cell in Object.Parent!.GetAll<TournamentRewardShopCell>()) cell.UpdateUI();
    }
}
