/*
 * Holds the data of one type of action, with the condition category, room type and research that
 * go with it. It is plain data: nothing here checks ids or combinations.
 */
namespace Quorvane.Game;

public partial class ActionTypeDesign : QVObject
{
    public int ActionTypeId { get; set; }
    public string ActionTypeName { get; set; } = "";
    public RoomType RoomType { get; set; }
    /// <summary>
    /// The start value repeats the attribute's, so that both must change together.
    /// </summary>
    [UnknownAs(ActionTypeCategory.SetPower)] public ActionTypeCategory ActionTypeCategory { get; set; } = ActionTypeCategory.SetPower;
    public string ActionTypeKey { get; set; } = "";
    public int ActionTypeParameterValue { get; set; }
    public string ActionTypeDescription { get; set; } = "";
    public ActionTypeParameterRelativity ActionTypeParameterRelativity { get; set; }
    public int ImageSpriteId { get; set; }
    /// <summary>
    /// Set explicitly, as an enum property without a start value would begin at the enum's zero.
    /// </summary>
    [UnknownAs(ConditionTypeCategory.YourShip)] public ConditionTypeCategory ConditionTypeCategory { get; set; } = ConditionTypeCategory.YourShip;
    public int RequiredResearchDesignId { get; set; }
    public int ConditionParameterArgument { get; set; }
    public ConditionTypeParameter ConditionTypeParameter { get; set; }
    public string ColorString { get; set; } = "";
    public int OrderIndex { get; set; }
    public CategoryType RoomCategoryType { get; set; }
}
