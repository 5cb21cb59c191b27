namespace Quorvane.Game;

/// <summary>A ship in the world, not on a canvas.</summary>
public partial class ShipRendererEntity : ShipEntity;
