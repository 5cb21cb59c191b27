using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>What is seen of a cell in the inventory bar. A few faces serve all cells.</summary>
public sealed class ItemFace : Component
{
    public Button equipmentButton = null!;
    public Label equipmentText = null!;
    public SceneObject newMarker = null!, notification = null!;
    public Graphic rarityLine = null!;
    public Label notificationText = null!;

    /// <summary>The cell that wears it.</summary>
    [NotCopied] public EquipmentInventoryItem? Wearer { get; set; }

    public void OpenItemOptionsMenu() => Wearer.OrNull()?.OpenItemOptionsMenu();
}
