namespace Quorvane.Game;

/// <summary>The ship of the home scene.</summary>
public partial class ShipMainEntity : ShipRendererEntity;
