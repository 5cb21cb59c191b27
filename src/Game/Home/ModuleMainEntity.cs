namespace Quorvane.Game;

/// <summary>A module in the home scene.</summary>
public partial class ModuleMainEntity : ModuleEntity;
