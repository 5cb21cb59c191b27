using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Uses, fits and ejects items by hand.</summary>
public sealed class ItemHandling : HomePart
{
    public void ModuleInputEvent(SceneObject button, PointerKind type, PointerEvent data) => Later.Answer();
    public void EquipmentInputEvent(SceneObject button, PointerKind type, PointerEvent data) => Later.Answer();

    /// <summary>Whether the inventory takes taps and drags.</summary>
    public void SetInventoryEnable(bool enable) => Later.Answer();

    public void OpenItemOptionsMenu(EquipmentInventoryItem cell) => Later.Answer();
    public void UseItemOnCrew(EquipmentInventoryItem cell, CharacterEntity crew) => Later.Answer();
    public void AskToEjectItem(QVMainItem item) => Later.Answer();
    public void AskToEjectEquipment(EquipmentInventoryItem cell) => Later.Answer();

    /// <summary>Counts the cell's item anew; without any the cell goes.</summary>
    public void RefreshEquipmentInInventory(EquipmentInventoryItem cell) => Later.Answer();

    /// <summary>Makes an item's cell in the inventory bar.</summary>
    public void CreateEquipment(QVMainItem item) => Later.Answer();
    public void CreateEquipmentInventory() => Later.Answer();
}
