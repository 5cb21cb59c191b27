using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class RoomShopTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void With_too_much_under_construction_the_player_can_finish_one_room_and_go_on()
    {
        var (reactor, shop) = BeginTwoAndAskForMore("gas:600|vorazir:50");
        game.Click(shop.roomsSubMenuBuyButton.Object);
        game.Click("Yes");      // finish the one
        game.Click("2");        // buy the minerals for the other
        Assert.Equal(RoomStatus.Upgrading, reactor.Room!.RoomStatus);
        Assert.Equal(2, ShipManager.Instance.PlayerShip!.TotalRoomsUnderConstruction);
        game.BothCountTheSame();
    }

    /// <summary>On a slow line the player is quicker than the answer.</summary>
    [Fact]
    public void A_room_ordered_again_while_another_one_is_being_finished_is_ordered_once()
    {
        var (reactor, shop) = BeginTwoAndAskForMore("gas:600|vorazir:50|mineral:5000");
        var answer = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        game.Server.Trouble = path => path.EndsWith("/SpeedUpRoomConstructionUsingCredits", StringComparison.Ordinal)
            ? new Trouble(Until: answer.Task)
            : null;
        shop.BuyRoom();
        game.Game.Frames(40);
        game.Hand.Click(Hand.Middle(World.Current.FindAll<Label>().Last(static label => label is
        {
            IsRunning: true,
            Text: "Yes"
        }).Object));
        game.Game.Until(() => game.Server.Held == 1);
        game.Hand.Click(shop.roomsSubMenuRoomList.Tiles.First().Object);
        Assert.True(shop.roomsSubMenuBuyButton.Interactable);
        shop.BuyRoom();
        Assert.Equal(RoomStatus.Upgrading, reactor.Room!.RoomStatus);
        // The shop is still fading away.
        answer.SetResult();
        game.Game.Until(static () => !SimpleManager.IsAsking, frame: 0.001);
        game.Settle();
        Assert.False(AlertController.IsAnyAlertOpen);
    }

    /// <summary>A store's frames would show a stock that isn't there.</summary>
    [Fact]
    public void A_rooms_large_picture_is_animated_and_that_of_a_store_isnt()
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
        game.Settle();
        game.Click(menu.roomMenuUpgradeRoomButton.Object);
        game.Click(World.Current.Find<RoomShopMenuPanel>()!.roomsSubMenuBuyButton.Object);
        Assert.Equal((RoomStatus.Upgrading, RoomStatus.Normal), (quarters.Room!.RoomStatus, shield.Room!.RoomStatus));
    }

    [Fact]
    public void A_rooms_turn_in_battle_is_kept()
    {
        game.Give("research:14");
        game.Hud.selectedObject = game.Room(RoomType.Shield).Object;
        game.Hud.OpenRoomProfileMenu();
        foreach (var icon in (string[])["plus", "plus", "plus", "minus"]) game.Click("icon." + icon);
        World.Current.Find<RoomMenuPanel>()!.HandleClose();
        game.Settle();
        game.ComeBackAfter(TimeSpan.Zero);
        Assert.Equal(3, game.Room(RoomType.Shield).Room!.Priority);
    }

    /// <summary>No more can be built at a time, and the shop is open for a third.</summary>
    private (RoomEntity Room, RoomShopMenuPanel Shop) BeginTwoAndAskForMore(string rewards)
    {
        game.Ask("/TestService/Fly?captain=Ting");
        game.Give(rewards);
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
        return (reactor, shop);
    }
}
