using Quorvane.Engine;

namespace Quorvane.Game;

[XmlName("ConditionType")]
public partial class ConditionTypeDesign : QVObject
{
    public int ConditionTypeId { get; set; }
    public string ConditionTypeName { get; set; } = "";
    public string ConditionTypeDescription { get; set; } = "";
    [WithoutBlanks]
    [UnknownAs(ConditionTypeCategory.YourShip)]
    public ConditionTypeCategory ConditionTypeCategory { get; set; } = ConditionTypeCategory.YourShip;
    [WithoutBlanks]
    [UnknownAs(ConditionTypeComparison.Higher)]
    public ConditionTypeComparison ConditionTypeComparison { get; set; } = ConditionTypeComparison.Higher;

    /// <summary>
    /// The value to compare with. Hit points and shields count in hundredths, times in steps of the battle.
    /// </summary>
    public int ConditionTypeParameterValue { get; set; }

    /// <summary>
    /// With MaxHp, percentages of hit points refer to the highest possible number, otherwise to the number at the start
    /// of the battle.
    /// </summary>
    [WithoutBlanks] public ConditionTypeParameter ConditionTypeKey { get; set; }

    /// <summary>Whose rules can have it: 1 rooms, 2 crew, 3 both.</summary>
    public int ConditionTypeAvailability { get; set; }

    /// <summary>
    /// The ammunition that counts, by its place in the room's list, from 0. Conditions about deployed ammunition count
    /// the places from 1, and 0 means all of it.
    /// </summary>
    public int ConditionParameterArgument { get; set; }
    [WithoutBlanks] public ConditionTypeParameter ConditionTypeParameter { get; set; }

    /// <summary>Not used.</summary>
    public int ImageSpriteId { get; set; }
    [WithoutBlanks] public RoomType RoomType { get; set; }
    [XmlName("RoomCategoryType")]
    [WithoutBlanks]
    [UnknownAs(CategoryType.None)]
    public CategoryType RoomCategory { get; set; } = CategoryType.None;
    public int RequiredResearchDesignId { get; set; }

    /// <summary>Such as "255,128,0".</summary>
    public string ColorString { get; set; } = "";
    public int OrderIndex { get; set; }

    /// <summary>
    /// For craft, the number of their <see cref="CraftPathingType"/>, or -1 for all. For rooms of all types, 0 in a
    /// ship's first such condition leaves out those without hit points.
    /// </summary>
    public int ConditionCategoryArgument { get; set; }

    public ConditionTypeDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public ConditionTypeDesign(int conditionTypeId)
    {
        ConditionTypeId = conditionTypeId;
        ConditionTypeName = Unknown.Name("Condition");
        ConditionTypeDescription = ConditionTypeName;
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
