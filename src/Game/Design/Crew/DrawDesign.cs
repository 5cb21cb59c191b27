namespace Quorvane.Game;

public partial class DrawDesign : QVObject
{
    private Meaning<QVResourceGroup> cost;

    public int DrawDesignId { get; set; }
    public string DrawName { get; set; } = "";
    public int DrawSpriteId { get; set; }
    public int BackgroundSpriteId { get; set; }

    /// <summary>Not used.</summary>
    public DrawType DrawType { get; set; }
    [XmlName("Cost")] public string CostString { get; set; } = "";
    public int RequiredResearchDesignId { get; set; }

    /// <summary>Not used.</summary>
    public int MinCrewsDrawn { get; set; }

    /// <summary>Not used.</summary>
    public int MaxCrewsDrawn { get; set; }

    /// <summary>The number of a <see cref="Rarity"/>, from 0 for common crew.</summary>
    public int MinCrewRarity { get; set; }
    public int MaxCrewRarity { get; set; }

    /// <summary>By how many percent each draw without a hero raises the chance of one.</summary>
    public int BonusIncrease { get; set; }

    /// <summary>Not used.</summary>
    public int MinItems { get; set; }

    /// <summary>Not used.</summary>
    public int MaxItems { get; set; }

    /// <summary>
    /// By how many percent the price grows with each crew member of at least <see cref="MinCrewRarity"/> that the
    /// player has.
    /// </summary>
    public int CostPercentageIncrease { get; set; }

    /// <summary>The highest price, in percent of the first one. It must be given: with 0 the draw is free.</summary>
    public int MaxCostPercentageIncrease { get; set; }
    public int OrderIndex { get; set; }

    /// <summary>The number of draws that are sure to include a hero; 0 promises none.</summary>
    public int GuaranteedHeroicDraws { get; set; }

    /// <summary>With AlwaysHide only items can draw. All other values mean the same.</summary>
    public VisibilityFlags VisibilityFlags { get; set; }

    public SpriteDesign? DrawSprite => Designs.Find<SpriteDesign>(DrawSpriteId);
    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public QVResourceGroup? Cost => cost.Of(CostString, RewardText.First);
}
