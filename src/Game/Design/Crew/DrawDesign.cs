namespace Quorvane.Game;

public partial class DrawDesign : QVObject
{
    private Meaning<QVResourceGroup> cost;

    public int DrawDesignId { get; set; }
    public string DrawName { get; set; } = "";
    public int DrawSpriteId { get; set; }
    public int BackgroundSpriteId { get; set; }
    public DrawType DrawType { get; set; }
    [XmlName("Cost")] public string CostString { get; set; } = "";
    public int RequiredResearchDesignId { get; set; }
    public int MinCrewsDrawn { get; set; }
    public int MaxCrewsDrawn { get; set; }
    public int MinCrewRarity { get; set; }
    public int MaxCrewRarity { get; set; }
    public int BonusIncrease { get; set; }
    public int MinItems { get; set; }
    public int MaxItems { get; set; }
    public int CostPercentageIncrease { get; set; }
    public int MaxCostPercentageIncrease { get; set; }
    public int OrderIndex { get; set; }
    public int GuaranteedHeroicDraws { get; set; }
    public VisibilityFlags VisibilityFlags { get; set; }

    public SpriteDesign? DrawSprite => Designs.Find<SpriteDesign>(DrawSpriteId);
    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public QVResourceGroup? Cost => cost.Of(CostString, RewardText.First);
}
