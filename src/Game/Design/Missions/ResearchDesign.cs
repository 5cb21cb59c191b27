namespace Quorvane.Game;

public partial class ResearchDesign : QVObject
{
    private static readonly ReferenceIndex<ResearchDesign> Needing =
        new(static design => [design.RequiredResearchDesignId]),
        Rooted = new(static design => [design.RootResearchDesignId]);

    private Meaning<List<QVResourceGroup>> playerCost, starbaseCost;

    public int ResearchDesignId { get; set; }
    public int RootResearchDesignId { get; set; }
    public string ResearchName { get; set; } = "";
    public string ResearchDescription { get; set; } = "";

    /// <summary>
    /// The picture of the chain. In the list its steps are together, except for what can be researched now.
    /// </summary>
    public int LogoSpriteId { get; set; }
    public int ImageSpriteId { get; set; }
    public int RequiredLabLevel { get; set; }

    /// <summary>The time that it takes, in seconds.</summary>
    public int ResearchTime { get; set; }
    public ResearchDesignType ResearchDesignType { get; set; }

    /// <summary>
    /// What the step brings, such as a number of places or a percentage. Each step of a chain has more than the last.
    /// </summary>
    public int Argument { get; set; }
    public int RequiredResearchDesignId { get; set; }

    /// <summary>An item that the player must have, and keeps; 0 for none.</summary>
    public int RequiredItemDesignId { get; set; }

    /// <summary>Who can research it: 1 players, 2 fleets, 3 both.</summary>
    public int AvailabilityMask { get; set; }

    /// <summary>With AlwaysHide it is listed only while it can be researched. All other values mean the same.</summary>
    public VisibilityFlags VisibilityFlags { get; set; }
    [XmlName("CostString")] public string PlayerCostString { get; set; } = "";
    public string StarbaseCostString { get; set; } = "";

    public ResearchDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public ResearchDesign(int researchDesignId)
    {
        ResearchDesignId = researchDesignId;
        ResearchName = Unknown.Name("Research");
        ResearchDescription = Unknown.Description("Research");
    }

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(ImageSpriteId);

    /// <summary>The research that needs this one.</summary>
    public ResearchDesign? NextDesign => Needing.FindAll(ResearchDesignId).FirstOrDefault();

    /// <summary>The last research of the chain.</summary>
    public ResearchDesign TopDesign => Chain.From(this, static d => d.NextDesign).Last();

    /// <summary>The research's place in its chain, from 1. Steps of a chain are ordered by their argument.</summary>
    public int Level => 1 + Rooted.FindAll(RootResearchDesignId).Count(d => d.Argument < Argument);

    public List<QVResourceGroup> PlayerCost => playerCost.Of(PlayerCostString, RewardText.Read)!;
    public List<QVResourceGroup> StarbaseCost => starbaseCost.Of(StarbaseCostString, RewardText.Read)!;

    /// <summary>The price of the research. A starbase pays the price for players if it has none of its own.</summary>
    public QVResourceGroup? Cost => (CurrentPlayer.Instance.IsAtStarbase && StarbaseCostString.Length > 0
        ? StarbaseCost
        : PlayerCost).FirstOrDefault();
}
