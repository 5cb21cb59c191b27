/*
 * Carries the data of one reward design as plain settable values, without checks or parsing here.
 * Texts start empty and numbers at 0, so code that reads an unfilled design meets no null text.
 */
namespace Quorvane.Game;

public partial class RewardDesign : QVObject
{
    public int RewardDesignId { get; set; }
    public string RewardName { get; set; } = "";
    public string RewardDescription { get; set; } = "";
    /// <summary>
    /// The data's name for this is RewardType, given by the attribute; the property's own name can
    /// change without touching it.
    /// </summary>
    [XmlName("RewardType")] public RewardType RewardTypeType { get; set; }
    public string ArgumentString { get; set; } = "";
    public string PriceString { get; set; } = "";
    public int AvailableQuantity { get; set; }
    public int MaxPerUser { get; set; }
    public int OrderIndex { get; set; }
    /// <summary>
    /// Until assigned, both dates hold XmlValues.OriginDate, so comparisons with the current time
    /// meet that value too.
    /// </summary>
    [OrNoDate] public DateTime AvailableTo { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime AvailableFrom { get; set; } = XmlValues.OriginDate;
    public int AvailableEveryXDays { get; set; }
    public int Grids { get; set; }
    public int BackgroundSpriteId { get; set; }
    public int SpriteId { get; set; }
    public int Flags { get; set; }
    public string RequirementString { get; set; } = "";
    public int SeasonDesignId { get; set; }
    public int BattlePassTierIndex { get; set; }
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    public string BonusRewardString { get; set; } = "";
}
