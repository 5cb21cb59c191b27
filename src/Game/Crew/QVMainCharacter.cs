namespace Quorvane.Game;

/// <summary>A crew member of the player's own ship.</summary>
public partial class QVMainCharacter : QVCharacter;
