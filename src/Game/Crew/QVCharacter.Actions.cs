namespace Quorvane.Game;

/// <summary>The rules by which a crew member acts on its own, sorted for the battle.</summary>
public partial class QVCharacter
{
    public List<QVCharacterAction> CharacterActions { get; set; } = [];

    /// <summary>Each rule is its condition and its action, under the names of <see cref="QVRoom"/>.</summary>
    [NotXml] public List<Dictionary<string, QVObject?>> targetActionList = [], usePowerAICommands = [];

    /// <summary>Finishes a record that was just read.</summary>
    public void InitializeCharacter() => ArrangeActions();

    public void ArrangeActions()
    {
        CharacterActions = [.. CharacterActions.OrderBy(static rule => rule.CharacterActionIndex)];
        targetActionList = RulesOf(ActionTypeCategory.Target);
        usePowerAICommands = RulesOf(ActionTypeCategory.UseSpecialPower);
    }

    private List<Dictionary<string, QVObject?>> RulesOf(ActionTypeCategory category) =>
    [
        .. CharacterActions.Where(rule => rule.ActionTypeDesign?.ActionTypeCategory == category)
            .Select(static rule => new Dictionary<string, QVObject?>
            {
                [QVRoom.CONDITION_DEFINE_STRING] = rule.ConditionTypeDesign,
                [QVRoom.ACTION_DEFINE_STRING] = rule.ActionTypeDesign,
            }),
    ];
}
