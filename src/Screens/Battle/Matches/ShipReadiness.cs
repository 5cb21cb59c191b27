using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Warns before a battle with a damaged ship, or with nothing to shoot with.</summary>
internal static class ShipReadiness
{
    public static void Ask(QVShip? ship, Action go)
    {
        if (ship == null) return;
        if (ship.HullObstacle is { } reason)
            AlertController.ShowAlert("Ship Damaged".Translate(), reason.Translate(), isError: true);
        else if (ship.BattleObstacle is { } other)
            AlertController.ShowAlert("Oops".Translate(), other.Translate(), isError: true);
        // Damage that is too small for the display isn't worth a question.
        else if (Math.Round(ship.ShipCurrentHP, 1) >= ship.MaxHp / 100) go();
        else AlertController.ShowOptionPanel("Ship Damaged".Translate(),
            "Your ship is under repair. Are you sure you want to engage in combat?".Translate(), go);
    }

    /// <summary>Also warns of a ship without weapons, before a fight that the player has chosen.</summary>
    public static void AskArmed(Action go) => GoArmed(() => Ask(ShipManager.Instance.PlayerShip, go));

    /// <summary>
    /// Says that a fight is hard to win without a weapon, and leads to the shop, to stowed weapons, or to the first one
    /// while it is being built. Boarders can win unarmed, and an upgrade may take half a day: the player may fight all
    /// the same.
    /// </summary>
    public static void GoArmed(Action go, Action? openShop = null)
    {
        var owned = ShipManager.Instance.PlayerShip?.Rooms.Where(static room =>
            room.RoomDesign?.CategoryType is CategoryType.Weapon or CategoryType.Superweapon).ToArray();
        var weapons =
            owned == null ? null : Array.FindAll(owned, static room => room.RoomStatus != RoomStatus.Inventory);
        if (weapons == null || Array.Exists(weapons, static room => room.RoomStatus == RoomStatus.Normal)) go();
        // Weapons in the inventory come before the shop, which may not sell a second one.
        else if (weapons.Length == 0 && owned!.Length > 0) Warn(TutorialTips.RemovedRooms.Translate(), ShowStowed);
        else if (weapons.Length == 0)
            Warn("Harsh words have never sunk a ship. Shall we look for a weapon in the shop?".Translate(),
                openShop ?? OpenShop, "Yes".Translate());
        else
        {
            var areNew = Array.TrueForAll(weapons, static room => room.RoomStatus == RoomStatus.Building);
            Warn((areNew
                ? "Your first weapon is still being built. It won't be long."
                : BattleAdvice.InTheYard).Translate(), () => ChooseFirstReady(weapons));
        }

        // The help comes first. The fight has no key: a hasty press would begin it. A notice without a question leads
        // on to the help however it is closed, and a question can be cancelled.
        void Warn(string message, Action help, string? question = null) => AlertController.ShowOptionPanel(
            "Unarmed".Translate(), message, [new(question ?? "Ok".Translate()), new("Fight anyway?".Translate())],
            choice =>
            {
                if (choice == 0) help();
                else go();
            }, question == null ? help : null, showCancelButton: question != null);
    }

    public static void OpenShop()
    {
        if (HomeScene.currentMainSceneState == MainSceneState.GalaxyMap)
        {
            // Rooms are bought in the home scene, where they can be placed.
            HomeScene.seeksWeapon = true;
            MainSceneController.Instance!.GoToScene(HomeScene.Name);
            return;
        }
        MenuPanelController.CloseAllMenuPanels();
        MainSceneUIManager.Instance.OrNull()?.OpenMenuPanel("ShopMenuPanel", static panel => panel.OrNull()
            ?.Get<ShopMenuPanel>()?.OpenRoomSubMenu(CategoryType.Weapon, beginsWithLaser: true));
    }

    /// <summary>
    /// Opens the inventory of rooms, if the player is at home. From a story or the map players find their own way home:
    /// there may be other options than fighting.
    /// </summary>
    private static void ShowStowed()
    {
        if (MenuPanelController.IsMenuPanelOpen || HomeScene.currentMainSceneState == MainSceneState.GalaxyMap
                || MainSceneUIManager.Instance.OrNull() is not { IsCurrent: true } hud)
            return;
        if (!hud.inventory.inventoryRoomOpened) hud.ShowRoomInventory();
    }

    /// <summary>
    /// Selects the weapon room that will be ready first, if the player is at home: there it can be finished at once.
    /// </summary>
    private static void ChooseFirstReady(QVRoom[] weapons)
    {
        if (MenuPanelController.IsMenuPanelOpen || MainSceneUIManager.Instance.OrNull() is not { IsCurrent: true } hud)
            return;
        hud.selectedObject = IHomeScene.Current?.playerShipEntity.OrNull()
            ?.GetRoomEntityOnShipByID(weapons.MinBy(static room => room.ConstructionEnd)!.RoomId)?.Object;
    }
}
