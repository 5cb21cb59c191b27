using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class HomeCameraTests : IDisposable
{
    private HomeGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_dragged_view_stays_under_the_pointer()
    {
        var room = game.Room(RoomType.Bridge).Object;
        var from = game.Seen(room);
        var hand = game.Hand;
        hand.Press(from);
        for (var i = 1; i <= 12; i++)
        {
            var at = from + new Vector2(-i * 7, i * 5);
            hand.MoveTo(at);
            if (i > 2) Assert.True(Vector2.Distance(game.Seen(room), at) <= 1, $"{game.Seen(room)} isn't under {at}.");
        }
        hand.Release();
        var rest = game.Seen(room);
        game.Game.Frames(60);
        Assert.Equal(rest, game.Seen(room));
        Assert.Null(game.Hud.selectedObject.OrNull());
    }

    [Fact]
    public void Nothing_lies_over_the_largest_ship()
    {
        game.Ask("/TestService/Fly?captain=Gant");
        game.Give("mineral:1");
        foreach (var (width, height) in ((int, int)[])[(1280, 720), (1600, 900), (3840, 2160)])
        {
            (game.Game.Window.Width, game.Game.Window.Height) = (width, height);
            game.Game.Frames(80);
            foreach (var cell in game.Home.playerShipEntity!.gridMap.grid.Cast<Grid>()
                .Where(static cell => cell.IsActive))
            {
                game.Hand.MoveTo(game.Camera.focusCamera.ToScreen(
                    game.Home.playerShipEntity.roomLayer.ToWorldPoint(new Vector3(cell.localPos, 0))));
                var over = PointerRouter.Current.Over;
                Assert.True(over == null || Canvas.RootOf(over) is not { Kind: CanvasKind.Overlay },
                    $"{over} lies over the cell {cell.column}, {cell.row} at {width} x {height}.");
            }
        }
    }

    [Fact]
    public void In_a_small_window_the_names_of_a_large_ships_rooms_fit()
    {
        game.Ask("/TestService/Fly?captain=Memo");
        game.Give("mineral:1");
        (game.Game.Window.Width, game.Game.Window.Height) = (1024, 768);
        game.Game.Frames(80);
        Assert.True(game.Camera.focusCamera.UnevenScale > 1);
        var names = game.Home.playerShipEntity!.frameLayer.GetAll<RoomFrame>()
            .Where(static frame => frame.frameText.Text != "").ToList();
        Assert.NotEmpty(names);
        foreach (var frame in names) Assert.False(frame.frameText.Layout.IsCut, frame.frameText.Text);
    }

    /// <summary>The ship does so even when the player has moved the view a little.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_a_small_window_the_ship_makes_way_for_the_open_inventory(bool isMoved)
    {
        game.Dispose();
        game = new HomeGame(static () => SampleShip.Fill(SampleShip.Osprey, aboard: 2, stored: 2, stacks: 4));
        var (ship, eye) = (game.Home.playerShipEntity!, game.Camera);
        game.Game.Frames(60);
        if (isMoved) game.Hand.Drag(new Vector2(1000, 200), new Vector2(980, 220));
        game.Game.Frames(60);
        var near = Width();
        Assert.InRange(near / ship.Object.Width, 2.4f, 2.6f);
        game.Hud.ShowEquipmentInventory();
        game.Game.Frames(60);
        Assert.Equal(2, Width() / ship.Object.Width, 0.01f);
        game.Hud.ShowEquipmentInventory();
        for (var i = 0; i < 60; i++)
        {
            game.Game.Frame();
            Assert.False(ship.IsClosed);
        }
        Assert.Equal(near, Width(), 0.01f);

        float Width() => eye.focusCamera.ToScreen(ship.Object.ToWorldPoint(new Vector3(ship.Object.Rect.XMax, 0, 0))).X
            - eye.focusCamera.ToScreen(ship.Object.ToWorldPoint(new Vector3(ship.Object.Rect.X, 0, 0))).X;
    }

    [Fact]
    public void A_ship_that_already_makes_way_for_something_does_so_for_the_inventory_too()
    {
        game.Dispose();
        game = new HomeGame(static () => SampleShip.Fill(SampleShip.Osprey, aboard: 2, stored: 2, stacks: 4));
        var room = game.Room(RoomType.Bridge).Object;
        game.Game.Frames(60);
        Open(true);
        var place = game.Seen(room);
        Open(false);
        game.Camera.GiveWay(20);
        game.Game.Frames(5);
        Open(true);
        Assert.Equal(place, game.Seen(room));

        void Open(bool isOpen)
        {
            game.Hud.ShowEquipmentInventory();
            game.Game.Frames(120);
            Assert.Equal(isOpen, game.Hud.inventory.IsOpen);
        }
    }

    [Fact]
    public void The_daily_box_can_be_pressed_in_every_common_window()
    {
        var box = World.Current.Find<DailyRewardBoxBehavior>()!.Object;
        foreach (var (width, height) in ((int, int)[])
        [
            (1280, 720), (1366, 768), (1600, 900), (1920, 1080), (2560, 1440), (3840, 2160)
        ])
        {
            (game.Game.Window.Width, game.Game.Window.Height) = (width, height);
            game.Game.Frames(80);
            foreach (var corner in (Vector2[])[new(-0.45f, -0.45f), new(0.45f, 0.45f)])
            {
                game.Hand.MoveTo(game.Camera.focusCamera.ToScreen(box.ToWorldPoint(new Vector3(corner * box.Size, 0))));
                Assert.True(PointerRouter.Current.Over == box,
                    $"{PointerRouter.Current.Over} is there at {width} x {height}.");
            }
        }
    }

    [Fact]
    public void A_resized_window_shows_the_ship_like_one_opened_at_that_size()
    {
        var (ship, bridge) = (game.Home.playerShipEntity!, game.Room(RoomType.Bridge).Object);
        foreach (var (width, height) in ((int, int)[])[(1920, 1080), (2560, 1440), (1280, 720)])
        {
            (game.Game.Window.Width, game.Game.Window.Height) = (width, height);
            game.Game.Frames(80);
            var resized = game.Seen(bridge);
            game.Camera.LookAt(ship);
            game.Game.Frame();
            Assert.Equal(game.Seen(bridge), resized);
        }
    }

    [Fact]
    public void Lamps_come_up_as_the_hull_opens()
    {
        var ship = game.Home.playerShipEntity!;
        var lamp = ship.roomEntities.Select(static room => room.roomLight).OfType<Image>().First();
        var full = lamp.Alpha;
        ship.shipExterior.Active = true;
        foreach (var (hull, light) in new[] { (0.4f, 0.6f), (1f, 0f), (0f, 1f) })
        {
            ship.shipExterior.Get<OpacityGroup>()!.Alpha = hull;
            game.Game.Frame();
            Assert.Equal(full * light, lamp.Alpha, 3);
        }
    }

    [Fact]
    public void The_wheel_zooms_at_the_pointer()
    {
        var room = game.Room(RoomType.Bridge).Object;
        var at = game.Seen(room);
        var before = game.Camera.currentScale;
        game.Hand.Scroll(at, 1);
        for (var i = 0; i < 60; i++)
        {
            game.Game.Frame();
            Assert.True(Vector2.Distance(game.Seen(room), at) <= 1.5f, $"{game.Seen(room)} isn't under {at}.");
        }
        Assert.True(game.Camera.currentScale < before);
    }

    /// <summary>Two fingers on a trackpad turn the wheel by many notches at once.</summary>
    [Fact]
    public void One_turn_of_the_wheel_stops_where_the_ship_fits_and_the_next_one_goes_on()
    {
        var at = game.Seen(game.Room(RoomType.Bridge).Object);
        Assert.True(Turn(1) < 1);
        Assert.Equal(1, Turn(-1));
        Assert.True(Turn(-1) > 1);
        Assert.Equal(1, Turn(1));

        float Turn(int way)
        {
            for (var i = 0; i < 8; i++) game.Hand.Scroll(at, way);
            game.Game.Frames(60);
            return game.Camera.currentScale;
        }
    }

    /// <summary>Both may lie on rooms, and one leaves the glass before the other.</summary>
    [Fact]
    public void Two_fingers_pinch_and_do_nothing_else()
    {
        var (one, other) = (game.Seen(game.Room(RoomType.Bridge).Object), game.Seen(game.Room(RoomType.Shield).Object));
        var away = (other - one) / 10;
        var hand = game.Hand;
        hand.Press(one);
        hand.Other = other;
        game.Game.Frame();
        for (var i = 1; i <= 4; i++)
        {
            hand.Other = other + away * i;
            game.Game.Frame();
        }
        Assert.Equal(1 / 1.4f, game.Camera.currentScale, 0.01f);
        hand.Other = null;
        game.Game.Frame();
        game.Game.Frames(60);
        var rest = game.Camera.ToWorld(default);
        hand.MoveTo(one + away * 4);
        hand.Release();
        game.Game.Frames(60);
        Assert.Equal(rest, game.Camera.ToWorld(default));
        Assert.Null(game.Hud.selectedObject.OrNull());
    }

    [Fact]
    public void A_click_selects_what_is_seen_there_and_a_click_on_empty_space_deselects_it()
    {
        foreach (var type in (RoomType[])[RoomType.Bridge, RoomType.Shield])
        {
            var room = game.Room(type).Object;
            game.Hand.Click(game.Seen(room));
            game.Game.Frames(40);
            Assert.Equal(room, game.Hud.selectedObject);
        }
        game.Hand.Click(new Vector2(900, 130));
        game.Game.Frames(40);
        Assert.Null(game.Hud.selectedObject.OrNull());
    }

    [Fact]
    public void The_view_moves_again_after_a_panel_was_closed()
    {
        game.Hand.Click(game.Hud.optionsButton);
        game.Game.Until(static () => MenuPanelController.IsMenuPanelOpen);
        game.Game.Frames(40);
        game.Hand.Key(Key.Escape);
        game.Game.Frames(40);
        var room = game.Room(RoomType.Bridge).Object;
        var before = game.Seen(room);
        game.Hand.Drag(new Vector2(700, 160), new Vector2(660, 200));
        Assert.NotEqual(before, game.Seen(room));
    }

    [Fact]
    public void A_click_on_the_closed_hull_opens_it_and_touches_no_room()
    {
        var at = new Vector2(700, 380);
        for (var i = 0; i < 3; i++)
        {
            game.Hand.Scroll(at, -1);
            game.Game.Frames(60);
        }
        Assert.True(game.Home.playerShipEntity!.IsClosed);
        game.Hand.Click(game.Seen(game.Room(RoomType.Bridge).Object));
        game.Game.Frames(60);
        Assert.Null(game.Hud.selectedObject.OrNull());
        Assert.False(game.Home.playerShipEntity!.IsClosed);
        game.Hand.Click(game.Seen(game.Room(RoomType.Bridge).Object));
        Assert.Equal(game.Room(RoomType.Bridge).Object, game.Hud.selectedObject);
    }
}
