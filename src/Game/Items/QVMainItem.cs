namespace Quorvane.Game;

/// <summary>An item of the player's own ship.</summary>
public partial class QVMainItem : QVItem;
