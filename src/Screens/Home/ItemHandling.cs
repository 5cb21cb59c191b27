using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The items in the inventory bar, and what is done with them by hand.</summary>
public sealed partial class ItemHandling : HomePart
{
    public Template itemCell = null!;

    /// <summary>Makes the cells of gear and modules that the inventory bar still lacks.</summary>
    public void CreateEquipmentInventory()
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        foreach (var item in ship.ItemsBelongingToShip.OfType<QVMainItem>())
        {
            if (item is { Quantity: > 0, ItemDesign.ItemType: ItemType.Equipment }
                    && !Hud.dictEquipmentInventory.ContainsKey(item.ItemId))
                CreateEquipment(item);
        }
    }

    /// <summary>Makes an item's cell in the inventory bar.</summary>
    public void CreateEquipment(QVMainItem item)
    {
        var made = itemCell.Make<EquipmentInventoryItem>(Hud.inventoryEquipmentList);
        Hud.dictEquipmentInventory[item.ItemId] = made;
        made.Show(item);
    }

    /// <summary>Counts the cell's item again; if none is left, the cell goes.</summary>
    public void RefreshEquipmentInInventory(EquipmentInventoryItem cell)
    {
        if (!cell.IsAlive() || cell.item is not { } item) return;
        if (item.Quantity > 0) cell.ShowCount();
        else if (!cell.fullScreenInventory)
        {
            Hud.dictEquipmentInventory.Remove(item.ItemId);
            cell.Object.Destroy();
        }
    }

    /// <summary>Whether the inventory takes taps and drags.</summary>
    public void SetInventoryEnable(bool enable) =>
        Hud.inventory.Object.GetOrAdd<OpacityGroup>().CatchesPointer = enable;

    public void OpenItemOptionsMenu(EquipmentInventoryItem cell) => Open(cell);

    /// <summary>Offers to use the item on this crew member, or otherwise to throw it away.</summary>
    public void UseItemOnCrew(EquipmentInventoryItem cell, CharacterEntity crew)
    {
        if (cell.item is not { } item) return;
        if (crew.Character.CanConsumeItem(item)) Open(cell)?.useItemPanel.ShowItemUseWithTarget(crew.Character);
        else AskToEjectEquipment(cell);
    }

    public void AskToEjectItem(QVMainItem item) =>
        EjectionMenuPanel.Open(item, () => Hud.RefreshEquipmentInInventory(item));

    public void AskToEjectEquipment(EquipmentInventoryItem cell)
    {
        if (cell.item is { } item) AskToEjectItem(item);
    }

    /// <summary>Null while another item's options are open.</summary>
    private static ItemOptionsMenuPanel? Open(EquipmentInventoryItem cell)
    {
        if (cell.item is not { } item || Hud.inventory.OpenItemPanel(item, cell) is not { } panel) return null;
        item.IsNewThisSession = false;
        cell.ShowCount();
        Hud.Deselect(Hud.selectedObject);
        Hud.ClearMouseAttachments();
        return panel;
    }
}
