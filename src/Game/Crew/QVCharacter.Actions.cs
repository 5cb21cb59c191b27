namespace Quorvane.Game;

/// <summary>The rules by which a crew member acts on its own, sorted for the battle.</summary>
public partial class QVCharacter
{
    public List<QVCharacterAction> CharacterActions { get; set; } = [];

    [NotXml] public List<BattleRule> targetActionList = [], usePowerAICommands = [];

    /// <summary>Finishes a record that was just read.</summary>
    public void InitializeCharacter() => ArrangeActions();

    public void ArrangeActions()
    {
        CharacterActions = [.. CharacterActions.OrderBy(static rule => rule.CharacterActionIndex)];
        targetActionList = QVAIAction.OfCategory(CharacterActions, ActionTypeCategory.Target);
        usePowerAICommands = QVAIAction.OfCategory(CharacterActions, ActionTypeCategory.UseSpecialPower);
    }
}
