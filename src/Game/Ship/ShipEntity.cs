namespace Quorvane.Game;

/// <summary>The scene object that shows a ship.</summary>
public partial class ShipEntity : GameEntity;
