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
        var shop = MenuPanelController.OpenMenuPanel("ShopRoomsMenuPanel", game.Home.GetMenuPanel())!
            .Get<RoomShopMenuPanel>()!;
        shop.UpdateUpgradeList(reactor.Room!);
        shop.BuyRoom();
        game.Click("Yes");      // finish the one
        game.Click("2");        // buy the minerals for the other
        Assert.Equal(RoomStatus.Upgrading, reactor.Room!.RoomStatus);
        Assert.Equal(2, ShipManager.Instance.PlayerShip!.TotalRoomsUnderConstruction);
        game.BothCountTheSame();
    }

    /// <summary>A store's frames would tell of a stock that isn't there.</summary>
    [Fact]
    public void A_room_moves_in_its_large_picture_and_a_store_stands_still_in_the_same_one()
    {
        var (reactor, store) = (Designs.Find<RoomDesign>(2)!, Designs.Find<RoomDesign>(11)!);
        RoomInfoPopupPanel.Open(reactor, null);
        var panel = World.Current.Find<RoomInfoPopupPanel>()!;
        Assert.Equal(AnimationManager.Instance.GetAnimationByKey("room.reactor.idle").AnimationSprites.Count,
            Seen().Count);
        panel.UpdateRoomInfo(store, null);
        Assert.Equal([RoomManager.LookOf(store, null, ShipManager.Instance.PlayerShip!).interiorSprite!.EngineSprite],
            Seen());

        HashSet<Sprite?> Seen()
        {
            var seen = new HashSet<Sprite?>();
            for (var i = 0; i < 40; i++)
            {
                game.Game.Frame(0.05);
                seen.Add(panel.roomContainer.Sprite);
            }
            return seen;
        }
    }

    /// <summary>An item leads there, too, past the selection.</summary>
    [Fact]
    public void The_room_whose_menu_is_open_is_upgraded_whichever_was_tapped_last()
    {
        var (quarters, shield) = (game.Room(RoomType.Bedroom), game.Room(RoomType.Shield));
        game.Click(game.Seen(shield.Object));
        game.Hud.Deselect(shield.Object);
        var menu =
            MenuPanelController.CreateMenuPanel(nameof(RoomMenuPanel), game.Home.GetMenuPanel())!.Get<RoomMenuPanel>()!;
        (menu.Object.Active, menu.selectedRoomEntity) = (true, quarters);
        menu.ShowMenu();
        menu.UpgradeRoom();
        game.Settle();
        World.Current.Find<RoomShopMenuPanel>()!.BuyRoom();
        game.Settle();
        Assert.Equal((RoomStatus.Upgrading, RoomStatus.Normal), (quarters.Room!.RoomStatus, shield.Room!.RoomStatus));
    }
}
