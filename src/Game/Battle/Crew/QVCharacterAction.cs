namespace Quorvane.Game;

/// <summary>A rule of a crew member.</summary>
[XmlName("CharacterAction")]
public partial class QVCharacterAction : QVAIAction
{
    public int CharacterActionId { get; set; }
    public int CharacterId { get; set; }

    /// <summary>The rule's place among the crew member's rules, from 0.</summary>
    public int CharacterActionIndex { get; set; }
}
