/*
 * Prepares the ship's goods and shared scene state before a menu or scene opens.
 * RebuildAmmoClicked empties the ready rooms, using Stow to book salvage on the ship, and opens
 * the rearm panel last so that it finds the new amounts. CrewDownloaded passes a drawn crew member
 * on to the display scene.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Hands a selected room, item or drawn crew member on to its menu.</summary>
public sealed partial class RoomMenus : HomePart
{
    /// <summary>Goods that are ready in the rooms are collected first, and count towards the new ammunition.</summary>
    public void RebuildAmmoClicked()
    {
        RoomManager.Instance.CollectAllResources(nameof(ItemType.None), Hud.resources.Collected);
        foreach (var room in ResourceActions.Ready())
        {
            // A bridge only loses its resource object; nothing is collected from it.
            if (room.Room!.RoomType == RoomType.Bridge) room.resourceObject!.Destroy();
            else if (room.QVMainRoom?.SalvageItems is { Count: > 0 } goods)
            {
                foreach (var good in goods) Stow(good);
                room.resourceObject.OrNull()?.Get<SalvageEntity>()?.CollectSalvage(updateItems: false);
            }
            else room.CollectResources(animate: true, notifyServer: false, updateResources: true, checkCapacity: true);
        }
        Hud.OpenMenuPanel(nameof(RearmMenuPanel));
    }

    public void CrewDownloaded(QVMainCharacter character, QVItem? crewDrawItem)
    {
        AlertController.HideAlert();
        // The display scene is given its data through static fields, so they are set before the
        // scene changes.
        CrewDisplaySceneController.PurchasedQVCharacter = character;
        CrewDisplaySceneController.currentItem = crewDrawItem;
        Home.GoToScene(nameof(GameSceneName.CrewDisplayScene));
    }

    /// <summary>Puts as much of a good aboard as there is room for.</summary>
    private static void Stow(QVResourceGroup good)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship
                || ItemManager.GetItemDesignByID(good.resourceId) is not { } design)
            return;
        // Turns free space into a number of pieces: with 10 free and 3 per piece, 3 of 5 fit.
        // Negative space gives 0, and goods that take no space fit entirely. The quantity mustn't
        // be negative, or Clamp throws.
        int Fitting(int free) =>
            design.ItemSpace > 0 ? Math.Clamp(free / design.ItemSpace, 0, good.quantity) : good.quantity;
        switch (design.ItemType)
        {
            case ItemType.Mineral:
                // Minerals and gas are plain totals, not item stacks, so they return early. With
                // 900 of 1000 aboard, 100 of 250 are added; a store already over its capacity gets
                // 0.
                ship.TotalMinerals += Math.Clamp(ship.MineralCapacity - ship.TotalMinerals, 0, good.quantity);
                return;
            case ItemType.Gas: ship.TotalGas += Math.Clamp(ship.GasCapacity - ship.TotalGas, 0, good.quantity); return;
        }
        var count = design.ItemType switch
        {
            ItemType.Missile =>
                Fitting(ship.GetMaxStorageSpaceForAmmo(design) - ship.GetTotalStorageSpaceUsedForAmmo(design)),
            ItemType.Equipment => Fitting(ship.ItemSpaceRemaining),
            _ => good.quantity,
        };
        // An existing stack of the same design grows; otherwise a new item is added under the
        // good's own database id.
        if (ship.GetItemByItemDesignId(design.ItemDesignId) is { } stack) stack.Quantity += count;
        else ship.AddItemToShip(new QVMainItem
        {
            ItemId = good.databaseId, ItemDesignId = design.ItemDesignId, Quantity = count, ShipId = ship.ShipId
        });
    }
}
