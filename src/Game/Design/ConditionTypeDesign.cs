/*
 * Holds the data of one type of condition: what is compared, how, and with which value. It only
 * stores them; the comparison itself isn't made here.
 */
namespace Quorvane.Game;

public partial class ConditionTypeDesign : QVObject
{
    public int ConditionTypeId { get; set; }
    public string ConditionTypeName { get; set; } = "";
    public string ConditionTypeDescription { get; set; } = "";
    [UnknownAs(ConditionTypeCategory.YourShip)] public ConditionTypeCategory ConditionTypeCategory { get; set; } = ConditionTypeCategory.YourShip;
    /// <summary>
    /// A new record compares with Higher, the same value that the attribute names.
    /// </summary>
    [UnknownAs(ConditionTypeComparison.Higher)] public ConditionTypeComparison ConditionTypeComparison { get; set; } = ConditionTypeComparison.Higher;
    public int ConditionTypeParameterValue { get; set; }
    /// <summary>
    /// Has the same type as ConditionTypeParameter below, so the compiler won't notice if the two
    /// are swapped.
    /// </summary>
    public ConditionTypeParameter ConditionTypeKey { get; set; }
    public int ConditionTypeAvailability { get; set; }
    public int ConditionParameterArgument { get; set; }
    public ConditionTypeParameter ConditionTypeParameter { get; set; }
    public int ImageSpriteId { get; set; }
    public RoomType RoomType { get; set; }
    /// <summary>
    /// The data calls this RoomCategoryType, as ActionTypeDesign does. Unlike there, the start
    /// value is given explicitly as None.
    /// </summary>
    [XmlName("RoomCategoryType")] [UnknownAs(CategoryType.None)] public CategoryType RoomCategory { get; set; } = CategoryType.None;
    public int RequiredResearchDesignId { get; set; }
    public string ColorString { get; set; } = "";
    public int OrderIndex { get; set; }
    public int ConditionCategoryArgument { get; set; }
}
