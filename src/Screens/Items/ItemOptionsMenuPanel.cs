using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An item of the player's with all that can be done with it.</summary>
public sealed partial class ItemOptionsMenuPanel : ItemInfoMenuPanel
{
    public enum ItemUseTargetType { None = 0, Character = 1, Room = 2, Item = 3 }

    public const string Template = "ItemOptionsMenuPanelWithStat";

    /// <summary>The cell that the panel was opened from. No second panel opens while there is one.</summary>
    [PerSession] public static partial EquipmentInventoryItem? selectedEquipmentItem { get; set; }

    [PerSession] public static partial CharacterUIEntity? selectedEquipCharacterEntity { get; set; }
    [PerSession] public static partial CharacterUIEntity? selectedRenameCharacterEntity { get; set; }
    [PerSession] public static partial CharacterUIEntity? selectedUseItemCharacterEntity { get; set; }

    /// <summary>Runs once, after items were combined.</summary>
    [PerSession] public static partial Action? upgradeEndAction { get; set; }

    public void ShowUpgradePanel() => Later.Answer();
    public void UpdateGiftButton() => Later.Answer();
    public void UpdateReforgeButton() => Later.Answer();

    /// <summary>The item was dropped on a crew member.</summary>
    public void ShowItemUseWithTarget(QVCharacter targetCharacter) => Later.Answer();
}
