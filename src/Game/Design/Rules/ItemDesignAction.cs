namespace Quorvane.Game;

/// <summary>A rule that an item teaches, such as a book.</summary>
public partial class ItemDesignAction : QVObject
{
    public int ItemDesignActionId { get; set; }
    public int ItemDesignId { get; set; }

    /// <summary>The rule's place in the order in which they are shown.</summary>
    public int ItemDesignActionIndex { get; set; }
    public int ConditionTypeId { get; set; }
    public int ActionTypeId { get; set; }

    [NotXml]
    public ConditionTypeDesign? ConditionTypeDesign
    {
        get => field ?? Designs.Find<ConditionTypeDesign>(ConditionTypeId);
        set;
    }
    [NotXml]
    public ActionTypeDesign? ActionTypeDesign { get => field ?? Designs.Find<ActionTypeDesign>(ActionTypeId); set; }

    public static List<ItemDesignAction> Of(int itemDesignId) =>
        Designs.All<ItemDesignAction>().Where(a => a.ItemDesignId == itemDesignId)
            .OrderBy(static a => a.ItemDesignActionIndex).ToList();
}
