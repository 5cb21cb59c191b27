namespace Quorvane.Game;

/// <summary>One rule by which a room or a crew member acts on its own: what to do, and when.</summary>
public abstract partial class QVAIAction : QVObject
{
    // Kept once they are read, so a new id alone doesn't change them. Change sets both.
    private ConditionTypeDesign? condition;
    private ActionTypeDesign? action;

    public int ConditionTypeId { get; set; }
    public int ActionTypeId { get; set; }

    [NotXml]
    public virtual ConditionTypeDesign? ConditionTypeDesign
    {
        get => condition ??= AIManager.GetConditionTypeByID(ConditionTypeId);
        set => condition = value;
    }

    [NotXml]
    public virtual ActionTypeDesign? ActionTypeDesign
    {
        get => action ??= AIManager.GetActionTypeByID(ActionTypeId);
        set => action = value;
    }

    internal static List<BattleRule> OfCategory(IEnumerable<QVAIAction> rules, ActionTypeCategory category) =>
        [
            .. rules.Where(rule => rule.ActionTypeDesign?.ActionTypeCategory == category)
                .Select(static rule => new BattleRule(rule.ConditionTypeDesign, rule.ActionTypeDesign)),
        ];

    internal void Change(int conditionId, int actionId)
    {
        ConditionTypeId = conditionId;
        ActionTypeId = actionId;
        ConditionTypeDesign = AIManager.GetConditionTypeByID(conditionId);
        ActionTypeDesign = AIManager.GetActionTypeByID(actionId);
    }
}
