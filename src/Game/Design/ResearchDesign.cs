/*
 * Holds the data of one research design, with texts that start empty rather than null and numbers
 * that start at 0. QVResourceGroup looks a design up by id to get the picture of a "research"
 * reward.
 */
namespace Quorvane.Game;

public partial class ResearchDesign : QVObject
{
    public int ResearchDesignId { get; set; }
    public int RootResearchDesignId { get; set; }
    public string ResearchName { get; set; } = "";
    public string ResearchDescription { get; set; } = "";
    public int LogoSpriteId { get; set; }
    public int ImageSpriteId { get; set; }
    public int RequiredLabLevel { get; set; }
    public int ResearchTime { get; set; }
    public ResearchDesignType ResearchDesignType { get; set; }
    public int Argument { get; set; }
    public int RequiredResearchDesignId { get; set; }
    public int RequiredItemDesignId { get; set; }
    public int AvailabilityMask { get; set; }
    public VisibilityFlags VisibilityFlags { get; set; }
    /// <summary>
    /// The attribute ties this to the name CostString, so renaming the property leaves the data's
    /// name alone.
    /// </summary>
    [XmlName("CostString")] public string PlayerCostString { get; set; } = "";
    public string StarbaseCostString { get; set; } = "";
}
