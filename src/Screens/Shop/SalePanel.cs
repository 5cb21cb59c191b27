/*
 * Presents either the day's sale from the live settings or a promotion of the bank. SalePanel
 * writes the headings, the frame and the time, and passes the promotion, or null for the day's
 * sale, to its three rows. Each SaleItemPanel decides by its own type whether it shows the goods,
 * the Vorazir or the reward points, and remembers the promotion so that a later tap is answered
 * from the same source. Texts are made during set-up, so a change of the sale needs another set-up
 * call.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Today's sale, or an offer of the bank, in a few rows, with a button that opens the bank.</summary>
public sealed class SalePanel : Component
{
    public Label saleHeaderTitleText = null!, saleTitleText = null!, saleTimeText = null!;
    public SaleItemPanel itemPanel = null!, vorazirPanel = null!, divoPanel = null!;
    public SceneObject promotionRewardPanel = null!;
    public Button bankButton = null!;

    /// <summary>
    /// Read anew at each use, so nothing of the sale is stored in the panel apart from the texts
    /// already written.
    /// </summary>
    private static LiveOps Today => SettingsManager.Instance.liveOps;

    /// <summary>Whether the day's sale names something that exists.</summary>
    public static bool HasValidateSaleData() => Today.SaleType switch
    {
        SaleType.Character => Designs.Find<CharacterDesign>(Today.SaleArgument) != null,
        SaleType.Bonus => Today.SaleArgument > 0 || Today.SaleQuantity > 0,
        SaleType.Room => Designs.Find<RoomDesign>(Today.SaleArgument) != null,
        SaleType.Item or SaleType.FleetGift => Designs.Find<ItemDesign>(Today.GoodsWith()?.resourceId ?? 0) != null,
        _ => false,
    };

    public void SetUpSale()
    {
        saleHeaderTitleText.Text = "Daily Special".Translate();
        // An empty title falls back to a general one. A title from the settings is shown as it is,
        // without translation.
        saleTitleText.Text = Today.SaleTitle.Length > 0 ? Today.SaleTitle : "Special Sale".Translate();
        SetTimeText(Today.SaleEndDate);
        Get<Image>()!.Wear(SpriteDesign.ByKey("NewBankWindow_Sale"));
        bankButton.Wear(SpriteDesign.ByKey("SpecialMissionDialogBox"));
        // The day's sale has no list of extra rewards, so one left by a promotion is hidden.
        promotionRewardPanel.Active = false;
        // Null makes the rows read the day's sale, and also clears a promotion that they held
        // before.
        foreach (var row in (SaleItemPanel[])[itemPanel, vorazirPanel, divoPanel])
            row.SetUpSalePanel(promoDesign: null);
    }

    public void SetUpDailySalePromo(QVPromotionDesign promotion)
    {
        saleHeaderTitleText.Text = (promotion.PromotionType switch
        {
            PromotionType.DailyDealOffer => "Daily Sale",
            PromotionType.ValueOffer => "Value Offer",
            _ => "Special Pack",
        }).Translate();
        saleTitleText.Text = promotion.SubTitle;
        Get<Image>()!.Wear(BankPanelPurchaseButton.FrameOf(promotion));
        bankButton.Wear(BankPanelPurchaseButton.ButtonOf(promotion));
        // A promotion knows its remaining seconds, while SetTimeText wants an end. The time is
        // added here and subtracted there, so 90 seconds can show as 89 if the clock moves on in
        // between.
        SetTimeText(SharedManager.CurrentTime().AddSeconds(promotion.PromotionTimeRemaining));
        foreach (var row in (SaleItemPanel[])[itemPanel, vorazirPanel, divoPanel]) row.SetUpSalePanel(promotion);
        // Vorazir and both kinds of points are left out because the rows already show them. A
        // promotion with Vorazir and one item gets a single cell here, and one with Vorazir alone
        // hides the reward panel.
        var goods = promotion.Rewards.FindAll(static reward =>
            reward.resourceType is not (CurrencyType.Vorazir or CurrencyType.Points or CurrencyType.PurchasePoints));
        promotionRewardPanel.Active = goods.Count > 0;
        RewardCell.Fill(promotionRewardPanel, goods, frame: BankPanelPurchaseButton.RimOf(promotion));
    }

    /// <summary>The time isn't counted down, since players read it once and go on.</summary>
    private void SetTimeText(DateTime end)
    {
        // Parts of a second are cut off, so 0.9 seconds left counts as 0 and shows nothing, like a
        // sale that has ended. An end further away than MaxCountdown also leaves the text empty.
        var left = (int)(end - SharedManager.CurrentTime()).TotalSeconds;
        saleTimeText.Text = left is < 1 or > (int)BankPanelPurchaseButton.MaxCountdown
            ? ""
            : SharedManager.ConvertTimeToString(left);
    }

    private void OnButtonClick()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MainSceneUIManager.Instance.OrNull()?.OpenBankMenu();
    }
}

/// <summary>One thing that a sale brings; a tap explains it.</summary>
public sealed class SaleItemPanel : Component
{
    /// <summary>
    /// The type decides where a row finds its content. Divos stands for reward points, which are
    /// counted from Points or PurchasePoints.
    /// </summary>
    public enum PanelType { SaleItem, Vorazir, Divos }

    /// <summary>Seconds until the panel around this one has opened.</summary>
    private const double PunchDelay = 0.4;

    private static readonly Color Extra = Color.Of(122, 255, 185);

    public Image icon = null!;
    public Label text = null!;

    /// <summary>The rarity of a crew member that comes with the pack.</summary>
    public RarityStars? rarityPanel;
    public SaleIconBehavior? saleIcon;
    public PanelType type;

    /// <summary>
    /// Null while the row shows the day's sale. ShowItem and the tap both choose their source by
    /// it.
    /// </summary>
    private QVPromotionDesign? promotionDesign;

    private static LiveOps Today => SettingsManager.Instance.liveOps;

    /// <summary>The pack that is on sale; with several there is no single amount.</summary>
    private static int Pack => BankMenuPanel.vorazirPackAmountsDict.Where(static pack =>
            (Today.SaleItemMask & PurchaseMaskHelper.ConvertProductIdToInt(pack.Key)) > 0).ToList() is [var one]
        ? one.Value
        : 0;

    /// <param name="promoDesign">Null for the day's sale.</param>
    public void SetUpSalePanel(QVPromotionDesign? promoDesign)
    {
        promotionDesign = promoDesign;
        // Colour and stars are reset first, since ShowItem may replace them with those of a rarity
        // and the row can be set up again for something else.
        text.Color = type == PanelType.Vorazir ? Extra : Color.White;
        rarityPanel.OrNull()?.Object.Active = false;
        // The icon is optional. The delay lets the surrounding panel open first, so that the
        // swelling is seen.
        if (saleIcon.OrNull() is { } sign) Motion.After(this, PunchDelay, sign.ChangeToPunchAnimation);
        if (type == PanelType.SaleItem) ShowItem();
        else
        {
            var isVorazir = type == PanelType.Vorazir;
            // Both sources give 0 when there is nothing to show, and the next line then hides the
            // whole row. Only the rows for Vorazir and points hide themselves like this.
            var amount = promoDesign == null ? AmountOfSale(isVorazir) : AmountOf(promoDesign, isVorazir);
            Object.Active = amount > 0;
            icon.SetImageSprite(SpriteDesign.ByKey(isVorazir ? "iconCash" : "Tour_Point_Icon"));
            text.Text = string.Create(CultureInfo.InvariantCulture,
                $"{amount} {(isVorazir ? "Vorazir" : "Reward Points").Translate()}");
        }
    }

    /// <summary>If a sale adds Vorazir, the pack's own isn't shown beside it.</summary>
    private static int AmountOfSale(bool isVorazir)
    {
        // Pack is 0 unless the sale's mask matches exactly one pack. With two matching packs the
        // Vorazir row therefore gets 0 and disappears, instead of showing the amount of one of
        // them.
        if (!isVorazir) return VorazirPack.PointsOf(Pack);
        return Today.SaleType == SaleType.Bonus ? 0 : Pack;
    }

    /// <summary>
    /// Takes the quantity of the first matching reward and doesn't add up several. With Points of
    /// 20 listed before PurchasePoints of 30, the result is 20. Without a match it is 0.
    /// </summary>
    private static int AmountOf(QVPromotionDesign offer, bool isVorazir) =>
        offer.Rewards.Find(reward => isVorazir
            ? reward.resourceType == CurrencyType.Vorazir
            : reward.resourceType is CurrencyType.Points or CurrencyType.PurchasePoints)?.quantity ?? 0;

    private void ShowItem()
    {
        // A promotion brings its own title and picture, so nothing of the day's sale is read.
        if (promotionDesign != null)
        {
            text.Text = promotionDesign.Title;
            icon.SetImageSprite(promotionDesign.IconSprite);
            return;
        }
        // Some rooms have no picture for sales, and show the goods instead.
        icon.SetImageSprite(Today.SaleType == SaleType.Bonus
            ? SpriteDesign.ByKey("VorazirProfile")
            : SharedManager.GetCurrentSaleSprite(characterProfile: true, productId: "")
                ?? Today.GoodsWith()?.GetSpriteForReward());
        // The design is looked up inside each condition, so a case runs only with a design or
        // goods that exist.
        switch (Today.SaleType)
        {
            case SaleType.Character when Designs.Find<CharacterDesign>(Today.SaleArgument) is { } crew:
                text.Text = crew.CharacterDesignName;
                text.Color = crew.Rarity.RarityColor();
                rarityPanel.OrNull()?.Object.Active = true;
                rarityPanel.OrNull()?.Show(crew.Rarity);
                break;
            case SaleType.Room when Designs.Find<RoomDesign>(Today.SaleArgument) is { } room:
                text.Text = $"{room.RoomName} x {Today.SaleQuantity}";
                break;
            case SaleType.Item when Today.GoodsWith() is { } goods:
                text.Text = $"{goods.GetRewardName()} x {goods.quantity}";
                text.Color = goods.GetRarityColor();
                break;
            case SaleType.Bonus:
                // A percentage goes before a fixed amount: an argument of 20 gives "+ 20%" even if
                // there is a quantity, and an argument of 0 with a quantity of 500 gives "+ 500".
                text.Text =
                    $"{"Vorazir".Translate()} + {(Today.SaleArgument > 0 ? $"{Today.SaleArgument}%" : Today.SaleQuantity)}";
                text.Color = Extra;
                break;
        }
    }

    /// <summary>
    /// The order of the checks matters. A promotion leads to the bank whatever the row, goods of
    /// the day's sale open their own info, and the rows for Vorazir and points explain the pack.
    /// What remains is the item row without goods, which explains the bonus, again with the
    /// percentage before the fixed amount.
    /// </summary>
    private void ShowSaleItemInfo()
    {
        // Used only by the two alerts; the bank and the info panel don't need it.
        var sign = SpriteDesign.ByKey(type == PanelType.Divos ? "Tour_Point_Icon" : "iconCash");
        SoundManager.Instance.PlaySound("Click.ogg");
        if (promotionDesign != null) MainSceneUIManager.Instance.OrNull()?.OpenBankMenu();
        else if (type == PanelType.SaleItem && Today.GoodsWith() is { } goods) SharedManager.ShowInfoPanel(goods);
        else if (type != PanelType.SaleItem)
            // Vorazir and points come with the pack on any day, so they aren't presented as gifts of the sale.
            AlertController.ShowAlert("Special Sale".Translate(),
                "The pack on sale holds {0} Vorazir and {1} reward points.".Filled($"<color=yellow>{Pack}</color>",
                    $"<color=yellow>{VorazirPack.PointsOf(Pack)}</color>"),
                sprite: sign);
        else
            AlertController.ShowAlert("Special Sale".Translate(), Today.SaleArgument > 0
                ? "You will receive {0}% increase in value of valid vorazir pack purchases.".Filled(
                    $"<color=yellow>{Today.SaleArgument}</color>")
                : "You will receive a bonus of {0} {1} upon purchase of valid vorazir packs.".Filled(
                    $"<color=yellow>{Today.SaleQuantity}</color>", $"<color=lime>{"Vorazir".Translate()}</color>"),
                sprite: sign);
    }
}
