using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class RoomPlacementTests : IDisposable
{
    private const int Laser = 6;

    private readonly HomeGame game = new();

    private QVMainShip Ship => ShipManager.Instance.PlayerShip!;

    /// <summary>The distance between two columns, in pixels.</summary>
    private float Column =>
        (game.Seen(game.Room(RoomType.Bridge).Object) - game.Seen(game.Room(RoomType.Engine).Object)).X / 2;

    private static string Reminders => File.ReadAllText(Path.Combine(DataFiles.Folder, "localNotifications.json"));

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_selected_room_moves_by_a_column_and_changes_places()
    {
        var (shield, engine) = (game.Room(RoomType.Shield), game.Room(RoomType.Engine));
        Drag(shield, game.Seen(shield.Object) - new Vector2(Column, 0));
        Assert.Equal((3, 7), (shield.Room!.Row, shield.Room.Column));

        Drag(shield, game.Seen(engine.Object));
        Assert.Equal((3, 1, 3, 7), (shield.Room.Row, shield.Room.Column, engine.Room!.Row, engine.Room.Column));
        Assert.Equal(["/RoomService/MoveRoom", "/RoomService/SwapRoom"], Asked());

        // On other rooms there is no place.
        Drag(shield, game.Seen(game.Room(RoomType.Bridge).Object) - new Vector2(Column, 0));
        Assert.Equal((3, 1), (shield.Room.Row, shield.Room.Column));
    }

    [Fact]
    public void After_one_room_was_moved_others_can_be_dragged_at_once_until_the_next_tap()
    {
        var (shield, engine) = (game.Room(RoomType.Shield), game.Room(RoomType.Engine));
        var places = (shield.Room!.Column, engine.Room!.Column);
        Swap();
        Assert.Equal(places, (shield.Room.Column, engine.Room.Column));
        Drag(shield, game.Seen(engine.Object));
        Assert.Equal((places.Item2, places.Item1), (shield.Room.Column, engine.Room.Column));
        Swap();
        Assert.Equal(places, (shield.Room.Column, engine.Room.Column));
        Swap();
        Assert.Equal((places.Item2, places.Item1), (shield.Room.Column, engine.Room.Column));
        game.Click(game.Seen(game.Room(RoomType.Bridge).Object));
        Swap();
        Assert.Equal((places.Item2, places.Item1), (shield.Room.Column, engine.Room.Column));

        void Swap()
        {
            game.Hand.Drag(game.Seen(engine.Object), game.Seen(shield.Object), 8);
            game.Game.Frames(30);
        }
    }

    [Fact]
    public void A_dragged_room_is_stored_only_when_it_is_dropped_on_the_tabs()
    {
        var (shield, tabs) = (game.Room(RoomType.Shield), game.Hud.inventory.inventoryButtonsFrame.Object);
        var place = game.Seen(shield.Object);
        Drag(shield, Hand.Middle(game.Hud.shopButton));
        Assert.Equal(RoomStatus.Normal, shield.Room!.RoomStatus);

        // A player who thinks better of it finds everything as it was, including the view.
        game.Hand.Press(place);
        for (var i = 1; i < 20; i++) game.Hand.MoveTo(place - new Vector2(i * 10, 0));
        game.Hand.Key(Key.Escape);
        game.Hand.MoveTo(place - new Vector2(300, 0));
        game.Hand.Release();
        Assert.Equal((place, RoomStatus.Normal), (game.Seen(shield.Object), shield.Room.RoomStatus));

        var record = shield.Room;
        game.Drag(place, new Vector2(Screen.Current.Width / 2f, 20));
        Assert.Equal(RoomStatus.Inventory, record.RoomStatus);
        Assert.True(tabs.ActiveInScene && Hand.Middle(tabs).Y > 0);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_selected_room_can_also_be_dragged_by_something_inside_it(bool isCrew)
    {
        const int sandbags = 50;
        game.Give($"item:{sandbags}|research:11");
        var shield = game.Room(RoomType.Shield);
        SceneObject inIt;
        if (isCrew)
            inIt = CharacterManager.Instance.MoveCrewToRoom(game.Home.playerShipEntity!.characterEntities[0], shield,
                game.Home.playerShipEntity).Object;
        else
        {
            shield.Room!.ModuleItems = [(QVMainItem)Ship.GetItemByItemDesignId(sandbags)!];
            shield.ArrangeModules();
            inIt = shield.modules[0].image!;
        }
        game.SkipComparison();
        game.Hud.selectedObject = shield.Object;
        game.Game.Frames(30);
        game.Drag(game.Seen(inIt), game.Seen(inIt) - new Vector2(Column, 0));
        Assert.Equal((3, 7), (shield.Room!.Row, shield.Room.Column));
    }

    [Fact]
    public void A_late_answer_doesnt_bring_a_stored_room_back()
    {
        var (shield, engine) = (game.Room(RoomType.Shield), game.Room(RoomType.Engine));
        var record = shield.Room!;
        game.Hand.Click(game.Seen(shield.Object));
        game.Game.Frames(5);
        game.Hand.Drag(game.Seen(shield.Object), game.Seen(engine.Object), 8);
        Assert.Equal(1, record.Column);
        game.Home.rooms.StoreRoom(record);
        game.Settle();
        Assert.Equal((RoomStatus.Inventory, -1, -1), (record.RoomStatus, record.Row, record.Column));
    }

    [Fact]
    public void A_refused_room_disappears_and_is_refunded()
    {
        game.Server.Trouble = static path => path.EndsWith("BuyRoom2", StringComparison.Ordinal)
            ? new Trouble(Instead: "<BuyRoom2 errorMessage=\"No.\" />")
            : null;
        var (rooms, minerals) = (Ship.Rooms.Length, Ship.TotalMinerals);
        game.Hud.BuyRoom(Designs.Find<RoomDesign>(Laser)!);
        var free = game.Seen(game.Room(RoomType.Shield).Object) - new Vector2(2 * Column, 0);
        game.Hand.MoveTo(free);
        game.Hand.Click(free);
        Assert.Equal((rooms + 1, minerals - 200), (Ship.Rooms.Length, Ship.TotalMinerals));
        game.Game.Until(() => Ship.Rooms.Length == rooms);
        Assert.Equal(minerals, Ship.TotalMinerals);
        Assert.False(RoomSpace.Judge(Ship, Designs.Find<RoomDesign>(Laser)!, 3, 6, null).IsInvalid);
        Assert.Null(game.Room(RoomType.Laser));
    }

    /// <summary>That also brings back the display, which hides while a new room looks for its place.</summary>
    [Fact]
    public void Opening_a_menu_while_a_bought_room_is_being_placed_puts_it_back()
    {
        game.Hud.BuyRoom(Designs.Find<RoomDesign>(Laser)!);
        game.Game.Frames(60);
        game.Hand.Click(game.Hud.resourcePanel.vorazirPanel.Object);
        game.Settle();
        Assert.Equal((false, null, false), (game.Home.rooms.IsPlacing, game.Home.rooms.Bar, HomeScene.mouseAttached));
        game.Hand.Key(Key.Escape);
        game.Game.Frames(60);
        game.Click(Hand.Middle(game.Hud.shopButton));
        Assert.NotNull(MenuPanelController.GetOpenMenuPanelOfType<ShopMenuPanel>());
    }

    /// <summary>
    /// The corners of the free space: there a room of two by two hangs half outside when the pointer is in its middle.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_click_on_any_green_cell_builds_there(bool last)
    {
        var design = Designs.Find<RoomDesign>(Laser)!;
        var places = from r in Enumerable.Range(0, Ship.rows) from c in Enumerable.Range(0,
            Ship.columns) where !RoomSpace.Judge(Ship, design, r, c, null).IsInvalid select (row: r, column: c);
        var (row, column) = last
            ? places.Select(static place => (row: place.row + 1, column: place.column + 1)).Last()
            : places.First();
        var cell = game.Home.playerShipEntity!.gridMap.grid[column, row]!;
        game.Hud.BuyRoom(design);
        var at = game.Camera.focusCamera.ToScreen(
            game.Home.playerShipEntity.roomLayer.ToWorldPoint(new Vector3(cell.localPos, 0)));
        game.Hand.MoveTo(at);
        game.Hand.Click(at);
        game.Settle();
        Assert.Equal(RoomType.Laser, RoomSpace.RoomAt(Ship, row, column)?.RoomType);
    }

    [Fact]
    public void A_bought_room_can_be_dragged_to_its_place()
    {
        var rooms = Ship.Rooms.Length;
        game.Hud.BuyRoom(Designs.Find<RoomDesign>(Laser)!);
        // The pointer rests where the price was, over the words about the room.
        game.Drag(Hand.Middle(World.Current.Find<PlacingBar>()!.nameText.Object),
            game.Seen(game.Room(RoomType.Shield).Object) - new Vector2(2 * Column, 0));
        Assert.Equal((rooms + 1, 3, 6),
            (Ship.Rooms.Length, game.Room(RoomType.Laser).Room!.Row, game.Room(RoomType.Laser).Room!.Column));
        Assert.False(game.Home.rooms.IsPlacing);
    }

    [Fact]
    public void A_reinforced_hull_counts_as_soon_as_it_is_placed()
    {
        game.Ask("/TestService/Fly?captain=Gant");
        game.Give("mineral:2000");
        var (hull, whole) = (Designs.Find<RoomDesign>(40)!, Ship.MaxHp);
        var (row, column) = (from r in Enumerable.Range(0,
            Ship.rows) from c in Enumerable.Range(0, Ship.columns) select (r, c)).First(cell =>
                RoomSpace.Judge(Ship, hull, cell.r, cell.c, null) is { IsInvalid: false, Swap: null });
        RoomManager.Instance.BuildNewRoom(game.Home.playerShipEntity!, hull.RoomDesignId, row, column, null, null);
        Assert.Equal(whole + 100 * hull.Capacity, Ship.MaxHp);
    }

    /// <summary>What it has gathered is compared with the server's count at the end.</summary>
    [Fact]
    public void A_room_that_is_finished_while_the_map_is_open_works_from_then_on()
    {
        RoomManager.Instance.BuildNewRoom(game.Home.playerShipEntity!, Laser, 3, 6, null, null);
        game.Settle();
        game.Hud.GalaxyButtonClicked();
        game.Until(static () => HomeScene.currentMainSceneState == MainSceneState.GalaxyMap);
        game.Pass(TimeSpan.FromHours(2));
        game.Hud.ShowResourceSubMenu((int)ResourcePanel.Kind.Minerals);
        var room = (RoomMainEntity)game.Room(RoomType.Laser);
        GalaxyTransitionController.Instance!.ToggleTransition();
        game.Until(static () => HomeScene.currentMainSceneState == MainSceneState.Default);
        game.Game.Until(() => room.resourceObject.IsAlive());
        Assert.InRange(room.CountProduced(), 350, 365);
    }

    /// <summary>
    /// The room wasn't there yet in the hour that the whistle takes off. Both sides are compared at the end.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_room_that_is_finished_by_a_whistle_starts_empty(bool isNew)
    {
        const int whistle = 75;
        if (!isNew) game.Ask("/TestService/Fly?captain=Ting");
        game.Give($"item:{whistle}");
        if (isNew) RoomManager.Instance.BuildNewRoom(game.Home.playerShipEntity!, Laser, 3, 6, null, null);
        else game.Home.rooms.StartRoomUpgrade(game.Room(RoomType.Laser), null,
            RoomUpgrades.Of(game.Room(RoomType.Laser).RoomDesign!).First(), null, null);
        game.Settle();
        var room = (RoomMainEntity)game.Room(RoomType.Laser);
        var target = room.Room!.UpgradeRoomDesignId;
        ItemManager.Instance.UseItem(Ship.GetItemByItemDesignId(whistle)!.ItemId, 1, room.Room!.RoomId, null);
        game.Settle();
        game.Game.Frames(120);
        Assert.Equal((RoomStatus.Normal, target, 0),
            (room.Room.RoomStatus, room.Room.RoomDesignId, room.CountProduced()));
    }

    /// <summary>What has come and what is left are compared at the end.</summary>
    [Fact]
    public void Goods_from_a_new_room_are_collected_from_the_map_only_once()
    {
        RoomManager.Instance.BuildNewRoom(game.Home.playerShipEntity!, Laser, 3, 6, null, null);
        game.Settle();
        game.Hud.GalaxyButtonClicked();
        game.Until(static () => HomeScene.currentMainSceneState == MainSceneState.GalaxyMap);
        game.Pass(TimeSpan.FromHours(2));
        var (room, minerals) = ((RoomMainEntity)game.Room(RoomType.Laser), Ship.TotalMinerals);
        game.Hud.CollectAllResources(null, animate: false, serverCall: false);
        Assert.InRange(Ship.TotalMinerals - minerals, 350, 365);
        game.Hud.CollectAllResources(null, animate: false, serverCall: true);
        game.Settle();
        GalaxyTransitionController.Instance!.ToggleTransition();
        game.Until(static () => HomeScene.currentMainSceneState == MainSceneState.Default);
        game.Game.Frames(120);
        Assert.InRange(room.CountProduced(), 0, 5);
    }

    /// <summary>What is left in them is compared at the end.</summary>
    [Fact]
    public void Minerals_that_dont_fit_stay_in_the_same_mine_in_game_and_server()
    {
        game.Ask("/TestService/Fly?captain=Ting");
        game.ComeBackAfter(TimeSpan.Zero);
        game.Give($"mineral:{Ship.MineralCapacity - Ship.TotalMinerals - 100}");
        var first = Ship.QVMainRooms.First(static room =>
            room.RoomDesign is { ManufactureType: ItemType.Mineral } design && Production.Gathers(design));
        var (row, column) = (first.Row, first.Column);
        game.Home.rooms.StoreRoom(first);
        game.Home.rooms.Place(first, row, column, null);
        game.Pass(TimeSpan.FromHours(2));
        Assert.True(game.Home.playerShipEntity!.roomEntities.OfType<RoomMainEntity>()
            .Count(static room =>
                room.RoomDesign?.ManufactureType == ItemType.Mineral && room.CountProduced() > 100) > 1);
        game.Hud.CollectAllResources(null, animate: false, serverCall: true);
        game.Settle();
        Assert.True(Ship.TotalMinerals >= Ship.MineralCapacity);
    }

    /// <summary>Nothing waits in a room that doesn't work.</summary>
    [Fact]
    public void Storing_a_mine_while_the_store_is_full_asks_the_player_first()
    {
        game.Ask("/TestService/Fly?captain=Ting");
        game.ComeBackAfter(TimeSpan.FromHours(8));
        game.Give($"mineral:{Ship.MineralCapacity}|room:{Laser}");
        var (mine, spare) = ((RoomMainEntity)game.Room(RoomType.Laser),
            Ship.Rooms.First(static room => room.RoomStatus == RoomStatus.Inventory));
        var (record, held) = (mine.Room!, mine.CountProduced());
        Action[] ways = [() => game.Home.rooms.StoreRoom(record), () => game.Home.rooms.Place(spare, record.Row,
            record.Column, record)];
        foreach (var stow in ways)
        {
            stow();
            game.Click("No");
            Assert.Equal((RoomStatus.Normal, RoomStatus.Inventory, true),
                (record.RoomStatus, spare.RoomStatus, held > 100 && mine.CountProduced() >= held));
        }
        ways[1]();
        game.Click("Yes");
        Assert.Equal((RoomStatus.Inventory, RoomStatus.Normal), (record.RoomStatus, spare.RoomStatus));

        // An empty one loses nothing, even if the store is overfull because a part of it was stowed.
        Ship.TotalMinerals = Ship.MineralCapacity + 100;
        game.Home.rooms.StoreRoom(spare);
        Assert.Equal(RoomStatus.Inventory, spare.RoomStatus);
    }

    [Fact]
    public void A_room_stays_if_the_player_agrees_to_store_it_after_leaving_home()
    {
        game.Ask("/TestService/Fly?captain=Ting");
        game.ComeBackAfter(TimeSpan.FromHours(8));
        game.Give($"mineral:{Ship.MineralCapacity}");
        var record = game.Room(RoomType.Laser).Room!;
        game.Home.rooms.StoreRoom(record);
        Scenes.Current.Load("CrewDisplayScene");
        game.Settle();
        game.Click("Yes");
        Assert.Equal(RoomStatus.Normal, record.RoomStatus);
    }

    [Fact]
    public void A_lift_has_its_car_as_soon_as_it_is_placed()
    {
        const int shaft = 8;
        game.Give($"room:{shaft}");
        var lift = Ship.Rooms.Single(static room => room is { RoomDesignId: shaft, RoomStatus: RoomStatus.Inventory });
        var columns =
            Ship.Rooms.Where(static room => room.RoomType == RoomType.Lift).Select(static room => room.Column).ToList();
        var (row, column) =
            (from r in Enumerable.Range(0, Ship.rows) from c in Enumerable.Range(0, Ship.columns).Except(columns)
             where RoomSpace.Judge(Ship, lift.RoomDesign!, r, c, lift) is { IsInvalid: false, Swap: null } select (r,
                 c)).First();
        var cars = game.Home.playerShipEntity!.lifts.Count;
        game.Home.rooms.Place(lift, row, column, null);
        Assert.Equal(cars + 1, game.Home.playerShipEntity.lifts.Count);
    }

    /// <summary>A superweapon regains them slowly, and nobody collects them.</summary>
    [Fact]
    public void Charges_outlast_a_collection()
    {
        const int superweapon = 34;
        game.Ask("/TestService/Fly?captain=Gant");
        game.Give($"room:{superweapon}");
        var weapon = Ship.Rooms.Single(static room => room.RoomDesignId == superweapon);
        var places = from r in Enumerable.Range(0,
            Ship.rows) from c in Enumerable.Range(0, Ship.columns) where Fits(r, c) && Fits(r, c + 1) select (r, c);
        var (row, column) = places.First();
        game.Home.rooms.Place(weapon, row, column, null);
        game.Settle();
        game.ComeBackAfter(TimeSpan.FromHours(5));
        game.Hud.CollectAllResources(null, animate: false, serverCall: true);
        game.Settle();
        weapon = Ship.GetRoomByRoomId(weapon.RoomId)!;
        game.Home.rooms.Place(weapon, row, column + 1, null);
        game.Settle();
        Assert.Equal((column + 1, 2), (weapon.Column, Production.Charges(weapon, SharedManager.CurrentTime())));

        bool Fits(int r, int c) =>
            RoomSpace.Judge(Ship, weapon.RoomDesign!, r, c, weapon) is { IsInvalid: false, Swap: null };
    }

    [Fact]
    public void On_an_unstable_connection_calls_arrive_in_order_and_paid_prices_stay_paid()
    {
        var (moves, late) = (0, TimeSpan.FromSeconds(0.4));
        game.Server.Trouble =
            path => path.EndsWith("GetCurrentResources", StringComparison.Ordinal) ? new Trouble(After: late)
                : path.EndsWith("MoveRoom", StringComparison.Ordinal) && Interlocked.Increment(ref moves) == 1
                    ? new Trouble(Before: late)
                : null;
        var minerals = Ship.TotalMinerals;
        var room = game.Room(RoomType.Shield).Room!;
        ShipManager.Instance.GetCurrentResources();
        game.Home.rooms.Place(room, 3, 7, null);
        game.Home.rooms.Place(room, 3, 6, null);
        game.Hud.BuyRoom(Designs.Find<RoomDesign>(Laser)!);
        var free = game.Seen(game.Room(RoomType.Shield).Object) + new Vector2(2 * Column, 0);
        game.Hand.MoveTo(free);
        game.Hand.Click(free);
        game.Settle();
        Assert.Equal(minerals - 200, Ship.TotalMinerals);

        game.ComeBackAfter(TimeSpan.Zero);
        Assert.Equal((minerals - 200, 6), (Ship.TotalMinerals, game.Room(RoomType.Shield).Room!.Column));
        Assert.NotNull(game.Room(RoomType.Laser));
    }

    [Fact]
    public void The_player_is_reminded_of_the_end_of_a_construction_unless_it_was_rushed()
    {
        game.Hud.BuyRoom(Designs.Find<RoomDesign>(Laser)!);
        var shield = game.Seen(game.Room(RoomType.Shield).Object);
        game.Drag(shield, shield - new Vector2(2 * Column, 0));
        game.Settle();
        var laser = (RoomMainEntity)game.Room(RoomType.Laser);
        var reminder = $"\"identifier\": {laser.Room!.RoomId},";
        Assert.Contains(reminder, Reminders);
        RoomPlacement.RushConstruction(laser);
        Assert.DoesNotContain(reminder, Reminders);
    }

    [Fact]
    public void The_windows_title_announces_a_finished_room_while_the_player_is_elsewhere()
    {
        game.Hud.BuyRoom(Designs.Find<RoomDesign>(Laser)!);
        var shield = game.Seen(game.Room(RoomType.Shield).Object);
        game.Drag(shield, shield - new Vector2(2 * Column, 0));
        game.Settle();
        game.Game.Window.HasFocus = false;
        game.Game.Until(() => !game.Room(RoomType.Laser).Room!.constructing, frame: 0.25);
        Assert.Equal($"{game.Room(RoomType.Laser).Room!.RoomName} construction is now complete.",
            game.Game.Window.Notice);
    }

    /// <summary>Game and server are compared at the end.</summary>
    [Fact]
    public void The_price_of_an_upgrade_makes_space_for_what_the_room_holds()
    {
        game.Ask("/TestService/Fly?captain=Ting");
        game.ComeBackAfter(TimeSpan.FromHours(8));
        game.Give($"mineral:{Ship.MineralCapacity}");
        game.Home.rooms.StartRoomUpgrade(game.Room(RoomType.Laser), null,
            RoomUpgrades.Of(game.Room(RoomType.Laser).RoomDesign!).First(), null, null);
        game.Settle();
        Assert.True(Ship.TotalMinerals > Ship.MineralCapacity - 600);
    }

    /// <summary>"Stow" may come where "Finish" was.</summary>
    [Fact]
    public void A_selected_room_leads_to_its_next_level_and_one_click_too_many_stores_nothing()
    {
        game.Give("mineral:1000");
        var (quarters, room) = (game.Room(RoomType.Bedroom), game.Room(RoomType.Bedroom).Room!);
        game.Click(game.Seen(quarters.Object));
        game.Click("Upgrade");
        game.Click("roomsSubMenuBuyButton");
        Assert.Equal(RoomStatus.Upgrading, room.RoomStatus);

        game.Pass(TimeSpan.FromSeconds(room.ConstructionTimeRemaining - 30));
        game.Click(game.Seen(quarters.Object));
        game.Click("Finish");
        game.Click("Stow");
        Assert.Equal((RoomStatus.Normal, 2, false),
            (room.RoomStatus, room.RoomDesign!.Level, MenuPanelController.IsMenuPanelOpen));

        game.Game.Frames(120);
        game.Click("Stow");
        Assert.Equal(RoomStatus.Inventory, room.RoomStatus);
    }

    [Fact]
    public void The_crew_of_a_stored_room_wait_in_the_inventory()
    {
        var member = game.Home.playerShipEntity!.characterEntities.OfType<CharacterMainEntity>().First();
        var record = member.Character;
        game.Home.rooms.StoreRoom(member.CurrentRoom!.Room!);
        game.Settle();
        Assert.False(member.IsAlive());
        Assert.Equal(0, record.RoomId);
        Assert.Equal([record], game.Home.playerShipEntity!.characterEntities.Select(static figure => figure.Character));
    }

    [Fact]
    public void A_cancelled_skin_restores_the_old_look_and_nothing_else_can_begin_before_that()
    {
        var quarters = (RoomMainEntity)game.Room(RoomType.Bedroom);
        var room = quarters.Room!;
        game.Hud.StartRoomUpgrade(quarters, null, quarters.RoomDesign!, null, SkinOffer.For(room)[0]);
        Assert.Equal((0, 5, RoomStatus.Upgrading), (room.PreviousSkinId, room.CurrentSkinId, room.RoomStatus));

        game.Hud.selectedObject = quarters.Object;
        game.Hud.OpenRoomProfileMenu();
        var panel = World.Current.Find<RoomMenuPanel>()!;
        Assert.Equal((false, false), (panel.roomMenuUpgradeRoomButton.Interactable, panel.skinsButton.Active));

        quarters.ConstructionFinished(canceled: true);
        Assert.Equal((0, RoomStatus.Normal), (room.CurrentSkinId, room.RoomStatus));
    }

    private void Drag(RoomEntity room, Vector2 to)
    {
        var from = game.Seen(room.Object);
        game.Hand.Click(from);
        game.Game.Frames(5);
        game.Hand.Drag(from, to, 8);
        game.Game.Frames(30);
    }

    private List<string> Asked()
    {
        game.Settle();
        lock (game.Server.Asked)
            return game.Server.Asked.FindAll(static path => path.StartsWith("/RoomService/M", StringComparison.Ordinal)
                || path.StartsWith("/RoomService/S", StringComparison.Ordinal));
    }
}
