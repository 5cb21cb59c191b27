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
    public int ExtraCrewDraws { get; set; }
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
    public string PackId { get; set; } = "";
    public string RewardString { get; set; } = "";
    [OrNoDate] public DateTime FromDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime ToDate { get; set; } = XmlValues.OriginDate;
    public int AvailableEveryXDays { get; set; }
    public int AvailableForDays { get; set; }
    public string CostString { get; set; } = "";
}
