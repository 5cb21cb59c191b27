using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class RoomShopTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Whoever_builds_too_much_at_once_finishes_one_room_and_goes_on()
    {
        game.Ask("/TestService/Fly?captain=Ting");
        game.Give("gas:600|vorazir:50");
        foreach (var type in (RoomType[])[RoomType.Missile, RoomType.Engine])
        {
            var room = game.Room(type);
            game.Hud.StartRoomUpgrade(room, null, RoomUpgrades.Of(room.RoomDesign!).First(), null, null);
            game.Settle();
        }

        var reactor = game.Room(RoomType.Reactor);
        MainSceneUIManager.selectedRoom = reactor;
        var shop = MenuPanelController.OpenMenuPanel("ShopRoomsMenuPanel", game.Home.GetMenuPanel())!.Get<RoomShopMenuPanel>()!;
        shop.UpdateUpgradeList(reactor.Room!);
        shop.BuyRoom();
        game.Click("Yes");      // finish the one
        game.Click("2");        // buy the minerals for the other
        Assert.Equal(RoomStatus.Upgrading, reactor.Room!.RoomStatus);
        Assert.Equal(2, ShipManager.Instance.PlayerShip!.TotalRoomsUnderConstruction);
        game.BothCountTheSame();
    }
}
