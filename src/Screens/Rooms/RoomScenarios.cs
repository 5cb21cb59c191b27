using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed class RoomShopShown : Scenario
{
    public override void Open(SceneObject canvas) => MenuPanelController.OpenMenuPanel("ShopRoomsMenuPanel", canvas)!.Get<RoomShopMenuPanel>()!.UpdateRoomsList(CategoryType.Weapon);
}

public sealed class RoomUpgradesShown : Scenario
{
    public override void Open(SceneObject canvas) =>
        MenuPanelController.OpenMenuPanel("ShopRoomsMenuPanel", canvas)!.Get<RoomShopMenuPanel>()!.UpdateUpgradeList(ShipManager.Instance.PlayerShip!.Rooms.First(static room => RoomUpgrades.Of(room.RoomDesign!).Any()));
}

public sealed class RoomExplained : Scenario
{
    public override void Open(SceneObject canvas)
    {
        var panel = MenuPanelController.OpenMenuPanel("RoomInfoPopupPanel", canvas)!.Get<RoomInfoPopupPanel>()!;
        panel.UpdateRoomInfo(RoomManager.GetRoomDesignById(6)!, null);
    }
}
