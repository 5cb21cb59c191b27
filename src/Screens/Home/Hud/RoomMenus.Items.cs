/*
 * Leads from a selected room or item to the matching item panel. The crafting and blender menus
 * need a selected room, hand it to their panel and then deselect it; the repair menu opens without
 * one. Gifting runs in steps: a user search, a confirmation, the request to ItemManager, and
 * Gifted, which takes the reply.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Opens the panels for items.</summary>
public sealed partial class RoomMenus
{
    /// <summary>Ammunition built in the meantime is counted before anything new is queued.</summary>
    public void ShowAmmoCraftingMenu()
    {
        if (Hud.selectedObject.OrNull() is not { } room) return;
        RoomManager.Instance.CollectAllResources(nameof(ItemType.Missile), Hud.resources.Collected);
        // Copied to a list first, so that the loop doesn't walk the room entities while salvage is
        // being collected. Rooms without a salvage object drop out through OfType.
        foreach (var salvage in Home.playerShipEntity.OrNull()?.roomEntities.OfType<RoomMainEntity>()
                .Select(static other => other.resourceObject.OrNull()?.Get<SalvageEntity>()).OfType<SalvageEntity>()
                .ToList()
            ?? [])
            salvage.CollectSalvage(updateItems: false);
        MenuPanelController.Open<AmmoCraftingMenuPanel>(panel => panel.selectedRoom = room);
        Hud.DeselectRoom(room);
    }

    public void ShowBlenderMenu()
    {
        if (Hud.selectedObject.OrNull() is not { } room) return;
        BlenderMenuPanel.Open(room.Get<RoomMainEntity>()?.QVMainRoom);
        Hud.DeselectRoom(room);
    }

    public void ShowRepairMenu()
    {
        MenuPanelController.OpenMenuPanel(nameof(RepairMenuPanel), Home.GetMenuPanel());
        Hud.Deselect(Hud.selectedObject);
        Hud.ClearMouseAttachments();
    }

    public void ShowGiftingUsersMenuForItem(ItemOptionsMenuPanel optionsMenuPanel, QVItem item)
    {
        if (MenuPanelController.CreateMenuPanel("UserSearchMenuPanel", Home.GetMenuPanel())?.Get<SearchUsersMenuPanel>()
                is not { } search)
            return;
        search.Object.Active = true;
        search.actionButtonText = "Gift".Translate();
        search.ShowMenu();
        // Runs when a user is chosen in the search panel. Nothing is sent until the dialog is
        // answered with yes.
        search.actionDelegate = user => AlertController.ShowOptionPanel(
            "Gift to {0}".Filled(Markup.Plain(user.ShownName)),
            "Are you sure you want to gift this item?".Translate(), yes =>
            {
                if (!yes) return;
                AlertController.ShowWaitPanel("Gifting item...".Translate());
                ItemManager.Instance.GiftItem(item.ItemId, user.Id, error => Gifted(error, optionsMenuPanel, item));
            }, "Gift".Translate(), "Cancel".Translate(), item.ItemDesign?.ImageSprite);
    }

    /// <summary>
    /// The wait panel goes first, whatever the outcome, and a null error means success.
    /// </summary>
    private static void Gifted(QVServerMessage? error, ItemOptionsMenuPanel options, QVItem item)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        if (item is QVMainItem held) Hud.RefreshEquipmentInInventory(held);
        AlertController.ShowAlert("", "Item has been gifted".Translate());
        // The options panel may have been closed while the request was under way. If it is still
        // there, it closes once nothing is left of the item.
        if (!options.IsAlive()) return;
        if (item.Quantity < 1) options.HandleClose();
        else options.UpdateGiftButton();
    }
}
