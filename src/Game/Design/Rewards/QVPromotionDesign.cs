namespace Quorvane.Game;

[XmlName("PromotionDesign")]
public partial class QVPromotionDesign : QVObject
{
    public int PromotionDesignId { get; set; }
    public int RequiredPromotionDesignId { get; set; }
    public string Name { get; set; } = "";
    public string Title { get; set; } = "";
    public string SubTitle { get; set; } = "";
    public string Description { get; set; } = "";
    public int XPBonusPercentage { get; set; }
    public int VorazirBonusPercentage { get; set; }
    public int ResourceConversionDiscountPercentage { get; set; }
    public int SpeedUpDiscountPercentage { get; set; }
    public int RewardStoreDiscountPercentage { get; set; }

    /// <summary>Extra crew draws per day.</summary>
    public int ExtraCrewDraws { get; set; }

    /// <summary>
    /// The sum of values of <see cref="PromotionDesignFlag"/>. Stacks and IsLateSeasonPromotion change nothing.
    /// </summary>
    public int Flags { get; set; }
    public int OrderIndex { get; set; }
    public int IconSpriteId { get; set; }
    public int SpriteId { get; set; }
    public int BackgroundSpriteId { get; set; }
    public string RequirementString { get; set; } = "";
    public int TitleSpriteId { get; set; }
    public int CloseButtonSpriteId { get; set; }
    public int ButtonSpriteId { get; set; }
    public int BonusFrameSpriteId { get; set; }
    public int PurchaseSpriteId { get; set; }
    public PromotionType PromotionType { get; set; }

    /// <summary>The store product through which it is bought, if it has no price of its own.</summary>
    public string PackId { get; set; } = "";
    public string RewardString { get; set; } = "";
    [OrNoDate] public DateTime FromDate { get; set; } = XmlValues.OriginDate;

    /// <summary>Required: without a date, the offer is over.</summary>
    [OrNoDate] public DateTime ToDate { get; set; } = XmlValues.OriginDate;

    /// <summary>
    /// The offer returns after this many days, and stays for <see cref="AvailableForDays"/>. Both are 1 for one that is
    /// always there; with 0 it never comes.
    /// </summary>
    public int AvailableEveryXDays { get; set; }
    public int AvailableForDays { get; set; }

    /// <summary>The price in the game's own goods. "mineral:0" makes it a gift.</summary>
    public string CostString { get; set; } = "";
}
