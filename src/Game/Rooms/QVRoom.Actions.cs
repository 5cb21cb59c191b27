namespace Quorvane.Game;

/// <summary>The rules by which a room acts on its own, sorted for the battle.</summary>
public partial class QVRoom
{
    public const string CONDITION_DEFINE_STRING = "CONDITION_DEFINE_STRING",
        ACTION_DEFINE_STRING = "ACTION_DEFINE_STRING";

    /// <summary>Each rule is its condition and its action, under those two names.</summary>
    [NotXml]
    public List<Dictionary<string, QVObject?>> targetActionList = [], setPowerActionList = [], setItemActionList = [];

    public void ArrangeActions()
    {
        RoomActions = [.. RoomActions.OrderBy(static rule => rule.RoomActionIndex)];
        targetActionList = RulesOf(ActionTypeCategory.Target);
        setPowerActionList = RulesOf(ActionTypeCategory.SetPower);
        setItemActionList = RulesOf(ActionTypeCategory.SetItem);
    }

    private List<Dictionary<string, QVObject?>> RulesOf(ActionTypeCategory category) =>
    [
        .. RoomActions.Where(rule => rule.ActionTypeDesign?.ActionTypeCategory == category)
            .Select(static rule => new Dictionary<string, QVObject?>
            {
                [CONDITION_DEFINE_STRING] = rule.ConditionTypeDesign, [ACTION_DEFINE_STRING] = rule.ActionTypeDesign,
            }),
    ];
}
