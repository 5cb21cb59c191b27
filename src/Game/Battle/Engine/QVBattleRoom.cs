namespace Quorvane.Game;

/// <summary>A room as it fights, with what it has loaded.</summary>
public partial class QVBattleRoom : QVRoom;
