namespace Quorvane.Game;

/// <summary>A rule for crew members of a design that join during a battle.</summary>
public partial class CharacterDesignAction : QVObject
{
    public int CharacterDesignActionId { get; set; }
    public int CharacterDesignId { get; set; }

    /// <summary>The rule's place in the order in which they run.</summary>
    public int CharacterDesignActionIndex { get; set; }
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

    public static List<CharacterDesignAction> Of(int characterDesignId) =>
        Designs.All<CharacterDesignAction>().Where(a => a.CharacterDesignId == characterDesignId)
            .OrderBy(static a => a.CharacterDesignActionIndex).ToList();
}
