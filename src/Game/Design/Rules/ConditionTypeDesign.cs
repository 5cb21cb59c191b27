using Quorvane.Engine;

namespace Quorvane.Game;

[XmlName("ConditionType")]
public partial class ConditionTypeDesign : QVObject
{
    public int ConditionTypeId { get; set; }
    public string ConditionTypeName { get; set; } = "";
    public string ConditionTypeDescription { get; set; } = "";
    [WithoutBlanks] [UnknownAs(ConditionTypeCategory.YourShip)]
    public ConditionTypeCategory ConditionTypeCategory { get; set; } = ConditionTypeCategory.YourShip;
    [WithoutBlanks] [UnknownAs(ConditionTypeComparison.Higher)]
    public ConditionTypeComparison ConditionTypeComparison { get; set; } = ConditionTypeComparison.Higher;
    public int ConditionTypeParameterValue { get; set; }
    [WithoutBlanks] public ConditionTypeParameter ConditionTypeKey { get; set; }
    public int ConditionTypeAvailability { get; set; }
    public int ConditionParameterArgument { get; set; }
    [WithoutBlanks] public ConditionTypeParameter ConditionTypeParameter { get; set; }
    public int ImageSpriteId { get; set; }
    [WithoutBlanks] public RoomType RoomType { get; set; }
    [XmlName("RoomCategoryType")] [WithoutBlanks] [UnknownAs(CategoryType.None)]
    public CategoryType RoomCategory { get; set; } = CategoryType.None;
    public int RequiredResearchDesignId { get; set; }
    public string ColorString { get; set; } = "";
    public int OrderIndex { get; set; }
    public int ConditionCategoryArgument { get; set; }

    public ConditionTypeDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public ConditionTypeDesign(int conditionTypeId)
    {
        ConditionTypeId = conditionTypeId;
        ConditionTypeName = ConditionTypeDescription = Unknown.Name("Condition");
        ConditionTypeCategory = ConditionTypeCategory.None;
    }

    public Color Color => ColorText.Read(ColorString);
    public bool IsAvailable => QVResearch.IsCompleted(RequiredResearchDesignId);

    public bool IsPercentageComparison =>
        ConditionTypeComparison is ConditionTypeComparison.HigherPercentage or ConditionTypeComparison.LowerPercentage
            or ConditionTypeComparison.EqualPercentage or ConditionTypeComparison.HigherOrEqualPercentage
            or ConditionTypeComparison.LowerOrEqualPercentage;

    public string RoomTypeName => (RoomType switch
    {
        RoomType.Carrier => "Hangar",
        RoomType.Trap => "Security",
        RoomType.Stealth => "Cloak",
        var other => other.ToString(),
    }).Translate();
}
