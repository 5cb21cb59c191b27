using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Warns who would go into battle with a damaged ship, offers to repair it, and keeps back who has nothing to shoot with.</summary>
internal static class ShipReadiness
{
    public static void Ask(QVShip? ship, Action go)
    {
        if (ship == null) return;
        if (ship.HullObstacle is { } reason) AlertController.ShowAlert("Ship Damaged".Translate(), reason.Translate(), isError: true, closeAction: static () => SharedManager.RepairShipRequested());
        else if (ship.BattleObstacle is { } other) AlertController.ShowAlert("Oops".Translate(), other.Translate(), isError: true);
        // A scratch too small for the display isn't worth a question.
        else if (Math.Round(ship.ShipCurrentHP, 1) >= ship.MaxHp / 100) go();
        else AlertController.ShowOptionPanel("Ship Damaged".Translate(), "Your ship is under repair. Are you sure you want to engage in combat?".Translate(), yes =>
        {
            if (yes) go();
            else SharedManager.RepairShipRequested();
        });
    }

    /// <summary>The same before a fight that the player has chosen: unarmed it would be lost.</summary>
    public static void AskArmed(Action go) => GoArmed(() => Ask(ShipManager.Instance.PlayerShip, go));

    /// <summary>
    /// Without a weapon a fight can't be won: says so, and leads to the shop, or to the first one while that is being built. An upgrade
    /// may take half a day, and boarders win unarmed, too: there the player decides.
    /// </summary>
    public static void GoArmed(Action go, Action? openShop = null)
    {
        var weapons = ShipManager.Instance.PlayerShip?.Rooms.Where(static room => room.RoomDesign?.CategoryType is CategoryType.Weapon or CategoryType.Superweapon && room.RoomStatus != RoomStatus.Inventory).ToArray();
        if (weapons == null || Array.Exists(weapons, static room => room.RoomStatus == RoomStatus.Normal)) go();
        else if (weapons.Length == 0) AlertController.ShowOptionPanel("Unarmed".Translate(), "Harsh words have never sunk a ship. Shall we look for a weapon in the shop?".Translate(), yes =>
        {
            if (yes) (openShop ?? OpenShop)();
        });
        else if (Array.TrueForAll(weapons, static room => room.RoomStatus == RoomStatus.Building))
            AlertController.ShowAlert("Unarmed".Translate(), "Your first weapon is still being built. It won't be long.".Translate(), closeAction: () => ChooseFirstReady(weapons));
        else AlertController.ShowOptionPanel("Unarmed".Translate(), $"{BattleAdvice.InTheYard.Translate()} {"Fight all the same?".Translate()}", yes =>
        {
            if (yes) go();
            else ChooseFirstReady(weapons);
        });
    }

    public static void OpenShop()
    {
        if (HomeScene.currentMainSceneState == MainSceneState.GalaxyMap)
        {
            // A room is bought where it can be placed.
            HomeScene.seeksWeapon = true;
            MainSceneController.Instance!.GoToScene(HomeScene.Name);
            return;
        }
        MenuPanelController.CloseAllMenuPanels();
        MainSceneUIManager.Instance.OrNone()?.OpenMenuPanel("ShopMenuPanel", static panel => panel.OrNone()?.Get<ShopMenuPanel>()?.OpenRoomSubMenu((int)CategoryType.Weapon, beginsWithLaser: true));
    }

    /// <summary>At home, where it can be finished at once: the one that takes least.</summary>
    private static void ChooseFirstReady(QVRoom[] weapons)
    {
        if (MenuPanelController.IsMenuPanelOpen || MainSceneUIManager.Instance.OrNone() is not { IsCurrent: true } hud) return;
        hud.selectedObject = IHomeScene.Current?.playerShipEntity.OrNone()?.GetRoomEntityOnShipByID(weapons.MinBy(static room => room.ConstructionEnd)!.RoomId)?.Object;
    }
}
