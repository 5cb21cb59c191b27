using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One item in the inventory.</summary>
public sealed partial class EquipmentInventoryItem : Component
{
    [NotCopied] public QVMainItem? item { get; set; }

    public Button equipmentButton = null!;
    public Label equipmentText = null!;
    public SceneObject? newMarker;

    /// <summary>Time until the item can be used again.</summary>
    public SceneObject? notification;
    public Label? notificationText;

    /// <summary>A cell of the grid over the whole screen, which is used again and again.</summary>
    public bool fullScreenInventory;
}
