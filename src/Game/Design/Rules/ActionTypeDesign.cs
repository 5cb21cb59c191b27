using Quorvane.Engine;

namespace Quorvane.Game;

[XmlName("ActionType")]
public partial class ActionTypeDesign : QVObject
{
    public int ActionTypeId { get; set; }
    public string ActionTypeName { get; set; } = "";
    public RoomType RoomType { get; set; }
    [UnknownAs(ActionTypeCategory.SetPower)]
    public ActionTypeCategory ActionTypeCategory { get; set; } = ActionTypeCategory.SetPower;
    public string ActionTypeKey { get; set; } = "";

    /// <summary>
    /// Power, the number of rules to skip, the way to aim, or the place of ammunition in the room's list, from 0.
    /// Abilities are used with 1, and kept with 0.
    /// </summary>
    public int ActionTypeParameterValue { get; set; }
    public string ActionTypeDescription { get; set; } = "";
    [WithoutBlanks] public ActionTypeParameterRelativity ActionTypeParameterRelativity { get; set; }

    /// <summary>Not used.</summary>
    public int ImageSpriteId { get; set; }
    [WithoutBlanks]
    [UnknownAs(ConditionTypeCategory.YourShip)]
    public ConditionTypeCategory ConditionTypeCategory { get; set; } = ConditionTypeCategory.YourShip;
    public int RequiredResearchDesignId { get; set; }

    /// <summary>
    /// For androids the number of the stat that decides, from 1 to 8; for their speed 1 stands for running.
    /// </summary>
    public int ConditionParameterArgument { get; set; }
    [WithoutBlanks] public ConditionTypeParameter ConditionTypeParameter { get; set; }

    /// <summary>Such as "255,128,0".</summary>
    public string ColorString { get; set; } = "";
    public int OrderIndex { get; set; }
    [UnknownAs(CategoryType.None)] public CategoryType RoomCategoryType { get; set; } = CategoryType.None;

    public ActionTypeDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public ActionTypeDesign(int actionTypeId)
    {
        ActionTypeId = actionTypeId;
        ActionTypeName = Unknown.Name("Action");
        ActionTypeDescription = ActionTypeName;
        ConditionTypeCategory = ConditionTypeCategory.None;
    }

    public Color Color => ColorText.Read(ColorString);
    public bool IsAvailable => QVResearch.IsCompleted(RequiredResearchDesignId);
    public bool IsOrderIndexAction =>
        ActionTypeCategory == ActionTypeCategory.SetItem && ConditionTypeParameter == ConditionTypeParameter.OrderIndex;
}
