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

    /// <summary>
    /// The rules of a category, each as its condition and its action, under the names of <see cref="QVRoom"/>.
    /// </summary>
    internal static List<Dictionary<string, QVObject?>> OfCategory(IEnumerable<QVAIAction> rules,
        ActionTypeCategory category) =>
        [
            .. rules.Where(rule => rule.ActionTypeDesign?.ActionTypeCategory == category)
                .Select(static rule => new Dictionary<string, QVObject?>
                {
                    [QVRoom.CONDITION_DEFINE_STRING] = rule.ConditionTypeDesign,
                    [QVRoom.ACTION_DEFINE_STRING] = rule.ActionTypeDesign,
                }),
        ];

    internal void Change(int conditionId, int actionId)
    {
        ConditionTypeId = conditionId;
        ActionTypeId = actionId;
        ConditionTypeDesign = AIManager.GetConditionTypeByID(conditionId);
        ActionTypeDesign = AIManager.GetActionTypeByID(actionId);
    }
}
