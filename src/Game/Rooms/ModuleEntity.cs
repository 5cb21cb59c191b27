namespace Quorvane.Game;

/// <summary>The scene object that shows an item fitted to a room.</summary>
public partial class ModuleEntity : GameEntity
{
    public QVItem Item { get; set; } = null!;
}
