namespace Quorvane.Game;

/// <summary>A crew member of the player's own ship.</summary>
[XmlName("Character")]
public partial class QVMainCharacter : QVCharacter;
