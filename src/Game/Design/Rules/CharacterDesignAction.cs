namespace Quorvane.Game;

/// <summary>A rule that crew members of a design follow when a battle creates them.</summary>
public partial class CharacterDesignAction : QVObject
{
    public int CharacterDesignActionId { get; set; }
    public int CharacterDesignId { get; set; }

    /// <summary>The rules of a design run in this order.</summary>
    public int CharacterDesignActionIndex { get; set; }
    public int ConditionTypeId { get; set; }
    public int ActionTypeId { get; set; }

    [NotXml] public ConditionTypeDesign? ConditionTypeDesign { get => field ?? Designs.Find<ConditionTypeDesign>(ConditionTypeId); set; }
    [NotXml] public ActionTypeDesign? ActionTypeDesign { get => field ?? Designs.Find<ActionTypeDesign>(ActionTypeId); set; }

    public static List<CharacterDesignAction> Of(int characterDesignId) =>
        Designs.All<CharacterDesignAction>().Where(a => a.CharacterDesignId == characterDesignId).OrderBy(static a => a.CharacterDesignActionIndex).ToList();
}
