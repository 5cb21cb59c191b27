namespace Quorvane.Game;

/// <summary>A crew member as it fights.</summary>
public partial class QVBattleCharacter : QVCharacter;
