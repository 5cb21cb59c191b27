namespace Quorvane.Game;

/// <summary>A module in a room.</summary>
public partial class ModuleEntity : GameEntity;
