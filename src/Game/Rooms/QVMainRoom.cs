namespace Quorvane.Game;

/// <summary>A room of the player's own ship.</summary>
public partial class QVMainRoom : QVRoom;
