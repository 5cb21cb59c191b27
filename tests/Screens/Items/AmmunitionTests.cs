/*
 * Orders, builds, cancels, rushes and discards ammunition through the game's own panels and
 * compares the outcome with a real server. The constructor puts a launcher into the ship, and a
 * test usually opens the crafting menu, acts, lets the calls settle and then moves time forward.
 * The queue is read as text, where 10x4|11x1 means four of item design 10 followed by one of
 * design 11. Prices are charged when something is ordered, a seeker costing 5 gas and a pulse 12,
 * out of the 1000 that the ship starts with.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>
/// A launcher at work, with a real server behind it: rockets, gas and premium currency are the same on both sides.
/// </summary>
public sealed class AmmunitionTests : IDisposable
{
    /// <summary>
    /// These are design ids: the launcher is a room design, the others are item designs. The item
    /// ids appear again in the queue texts that the tests expect.
    /// </summary>
    private const int Launcher = 5, Seeker = 10, Pulse = 11, AmmoBox = 390;

    private readonly HomeGame game = new();

    public AmmunitionTests()
    {
        game.Give($"room:{Launcher}");
        // A room that is given still needs a place. The move is asked of the server directly, so
        // the game has to come back before it shows the launcher there.
        game.Ask($"/RoomService/MoveRoom?roomId={Room.RoomId}&row=3&column=6");
        game.ComeBackAfter(TimeSpan.FromSeconds(1));
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Rockets_are_ordered_finished_cancelled_and_rushed()
    {
        var panel = Open();
        panel.CraftItem(0, 4);
        panel.CraftItem(1, 1);
        game.Settle();
        Assert.Equal(("10x4|11x1", 1000 - 4 * 5 - 12), (Room.ManufactureString, Ship.TotalGas));
        game.BothCountTheSame();

        game.Pass(TimeSpan.FromSeconds(45));
        // Two of the four seekers are finished and have left the queue. The pulse waits behind
        // them untouched.
        Assert.Equal((2, "10x2|11x1"), (Stock(Seeker), Room.ManufactureString));
        game.BothCountTheSame();

        panel.CancelCraftingQueueItem(0);
        panel.CancelCraftingQueueItem(0);
        game.Game.Frames(60);
        game.Settle();
        // Each cancellation takes one rocket from the first entry, not the entry as a whole. Two
        // calls remove the remaining seekers and give back 2 * 5 gas, so that only the two built
        // ones and the pulse stay paid.
        Assert.Equal(("11x1", 1000 - 2 * 5 - 12), (Room.ManufactureString, Ship.TotalGas));
        game.BothCountTheSame();

        game.Click(panel.ammoCraftingMenuRushButton.Object);
        game.Settle();
        Assert.Equal((2, 1, ""), (Stock(Seeker), Stock(Pulse), Room.ManufactureString));
        game.BothCountTheSame();
        game.ComeBackAfter(TimeSpan.FromMinutes(5));
        // Five more minutes must not deliver the rushed pulse again.
        Assert.Equal((2, 1, ""), (Stock(Seeker), Stock(Pulse), Room.ManufactureString));
    }

    [Fact]
    public void What_costs_minerals_and_gas_takes_both()
    {
        // The mineral price is set by hand on the design below, so the usual comparison with the
        // server is switched off first.
        game.SkipComparison();
        DesignTables.ItemDesigns.Find(Seeker)!.MineralCost = 7;
        var (panel, minerals, gas) = (Open(), Ship.TotalMinerals, Ship.TotalGas);
        panel.CraftItem(0, 4);
        // Four rockets cost 4 * 7 = 28 minerals and 4 * 5 = 20 gas. Cancelling one returns 7 and
        // 5, which leaves 21 and 15 spent. Both are checked before the calls settle, so the game
        // must do the sums itself.
        Assert.Equal((minerals - 28, gas - 20), (Ship.TotalMinerals, Ship.TotalGas));
        panel.CancelCraftingQueueItem(0);
        Assert.Equal((minerals - 21, gas - 15), (Ship.TotalMinerals, Ship.TotalGas));
        game.Settle();
    }

    [Fact]
    public void Six_quick_taps_order_six_and_a_long_one_asks_how_many()
    {
        Open();
        game.Game.Frames(60);
        var rocket = World.Current.FindAll<AmmoCraftingSelection>()[0].buildButton.Object;
        // The clicks follow each other without waiting for an answer. None may be swallowed, and
        // none may be taken for a long press.
        for (var i = 0; i < 6; i++) game.Hand.Click(rocket);
        game.Settle();
        Assert.Equal("10x6", Room.ManufactureString);

        // Holding the price lets the player choose how many, and then leads back to the kinds.
        game.Hand.Press(Kit.Hand.Middle(rocket));
        game.Game.Frames(30);
        game.Hand.Release();
        for (var i = 0; i < 2; i++) game.Click("more");
        game.Click("Confirm");
        game.Click(rocket);
        // The amount starts at one and is raised twice, so the long press and the click after it
        // add three to the six.
        Assert.Equal("10x9", Room.ManufactureString);
    }

    /// <summary>The rocket leaves the queue as it is by then, not as it was ordered.</summary>
    [Fact]
    public void A_rocket_that_is_finished_while_an_order_waits_is_built_once()
    {
        var panel = Open();
        panel.CraftItem(0, 3);
        game.Settle();
        game.Pass(TimeSpan.FromSeconds(15));
        // The server's answer hangs on this task. With asynchronous continuations, SetResult
        // returns at once instead of running the waiting code inside the test's own call.
        var answer = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var isAsked = false;
        // The assignment inside the condition makes the trouble strike once: the first purchase
        // sets isAsked, and later calls pass unhindered.
        game.Server.Trouble = path => !isAsked && (isAsked = path.EndsWith("/BuyMissile4", StringComparison.Ordinal))
            ? new Trouble(Until: answer.Task)
            : null;
        panel.CraftItem(0, 1);
        game.Game.Until(() => isAsked);
        panel.CraftItem(0, 1);
        // Time goes on while the first answer is held back, and a rocket is finished with two
        // orders still open.
        game.Game.Frames(10, 1);
        answer.SetResult();
        game.Settle();
        // Five were ordered in all, 3 + 1 + 1. One is in stock and four are queued, and the gas is
        // paid for exactly five.
        Assert.Equal((1, "10x4", 1000 - 5 * 5), (Stock(Seeker), Room.ManufactureString, Ship.TotalGas));
        game.BothCountTheSame();
    }

    /// <summary>What was shown early is undone, whatever other news comes before the player has read why.</summary>
    [Fact]
    public void A_refused_order_restarts_the_game()
    {
        var panel = Open();
        // The answer is replaced by an error, so the order shown early has nothing behind it on
        // the server.
        game.Server.Trouble = static path => path.EndsWith("/BuyMissile4", StringComparison.Ordinal)
            ? new Trouble(Instead: "<BuyMissile errorMessage='Not today' />")
            : null;
        panel.CraftItem(0, 1);
        game.Game.Until(static () => AlertController.IsAnyAlertOpen);
        AlertController.ShowAlert("News", "");
        game.Click("OK");
        // The order of the scenes matters. The game is still in the main scene when OK is clicked,
        // so waiting for that one alone could end before the restart has begun.
        foreach (var scene in (string[])["LoadingScene", "MainScene"])
            game.Game.Until(() => Scenes.Current.ActiveName == scene);
        game.ArriveAtHome();
        Assert.Equal(("", 1000), (Room.ManufactureString, Ship.TotalGas));
    }

    [Fact]
    public void Ammunition_that_doesnt_fit_cant_be_ordered()
    {
        var panel = Open();
        var button = World.Current.Find<AmmoCraftingSelection>()!.buildButton;
        Assert.True(button.Interactable);
        panel.CraftItem(0, 10);
        // Queued rockets take up space like finished ones: ten on order already disable the
        // button, and it stays disabled when the same ten have moved into stock.
        Assert.Equal(("10x10", false), (Room.ManufactureString, button.Interactable));
        game.Settle();
        game.Pass(TimeSpan.FromMinutes(5));
        Assert.Equal((10, "", false), (Stock(Seeker), Room.ManufactureString, button.Interactable));
    }

    /// <summary>
    /// The game used to restart the first rocket at the end, and the server then accepted no more orders.
    /// </summary>
    [Fact]
    public void An_upgrade_doesnt_hold_up_rockets()
    {
        FlyUnarmed("mineral:2000|gas:500");
        var panel = Open();
        panel.CraftItem(0, 4);
        game.Settle();
        // The menu is closed before the upgrade starts, and a new one is opened for the order
        // after it.
        panel.HandleClose();
        var launcher = (RoomMainEntity)game.Room(RoomType.Missile);
        game.Hud.StartRoomUpgrade(launcher, null, RoomUpgrades.Of(launcher.RoomDesign!).First(), null, null);
        game.Settle();
        Assert.Equal(RoomStatus.Upgrading, Room.RoomStatus);
        game.Pass(TimeSpan.FromSeconds(30));
        RoomPlacement.RushConstruction(launcher);
        game.Settle();
        // One of the four was finished in the 30 seconds in which the launcher was being upgraded,
        // so the queue kept running. The next order makes 10x4 again, and after 15 more seconds a
        // second rocket is done.
        Assert.Equal((1, "10x3"), (Stock(Seeker), Room.ManufactureString));

        Open().CraftItem(0, 1);
        game.Settle();
        game.Pass(TimeSpan.FromSeconds(15));
        Assert.Equal((2, "10x3"), (Stock(Seeker), Room.ManufactureString));
    }

    /// <summary>Game and server each date the beginning themselves, and on a slow line they differ.</summary>
    [Theory]
    [InlineData("/MoveRoom", 3), InlineData("/BuyMissile4", 17)]
    public void A_call_that_reached_the_server_late_doesnt_hold_up_further_orders(string call, int late)
    {
        var isStored = call == "/MoveRoom";
        var panel = Open();
        if (isStored) panel.CraftItem(0, 2);
        game.Settle();
        var isAsked = false;
        game.Server.Trouble = path => !isAsked && (isAsked = path.EndsWith(call, StringComparison.Ordinal))
            ? new Trouble(Before: TimeSpan.FromSeconds(0.5))
            : null;
        if (isStored)
        {
            panel.HandleClose();
            game.Settle();
            // Row and column are noted before the room is stored, so that it can be put back in
            // the same cell.
            var (room, row, column) = (Room, Room.Row, Room.Column);
            game.Home.rooms.StoreRoom(room);
            game.Settle();
            game.Home.rooms.Place(room, row, column, null);
            // This happens when a hand lets go of a card.
            foreach (var card in game.Hud.dictRoomInventory.Values.ToArray()) card.CheckNotifications();
        }
        else panel.CraftItem(0, 2);
        game.Game.Until(() => isAsked);
        // The clocks are moved directly here, since settling first would let the delayed call
        // arrive on time.
        game.Game.Clocks.ForEach(clock => clock.Pass(late));
        game.Settle();
        game.Pass(TimeSpan.FromSeconds(8));
        if (isStored) panel = Open();
        panel.CraftItem(0, 1);
        game.Settle();
        // The third rocket joins the first two and no alert opens. Neither of the two counts as
        // finished, even in the purchase case, where 17 + 8 seconds have gone by since the order.
        Assert.Equal((false, "10x3"), (AlertController.IsAnyAlertOpen, Room.ManufactureString));
    }

    [Fact]
    public void The_view_returns_after_a_look_at_the_next_room()
    {
        // The corner is the screen's origin in world coordinates. It is rounded to two decimals
        // because a view that has glided away and back needn't return to the last bit.
        var before = Corner();
        var panel = Open();
        panel.SwitchAmmoCraftingRoom(1);
        game.Game.Frames(60);
        Assert.NotEqual(before, Corner());
        panel.HandleClose();
        game.Game.Frames(60);
        Assert.Equal(before, Corner());

        (double, double) Corner() => game.Home.view.ToWorld(default) is var corner
            ? (Math.Round(corner.X, 2), Math.Round(corner.Y, 2))
            : default;
    }

    [Fact]
    public void An_ammo_box_delivers_what_is_wanted_and_what_is_being_built()
    {
        game.Give($"item:{AmmoBox}x2");
        var panel = Open();
        // This sets only how many seekers the ship should keep, here six, while the two pulses
        // below are really ordered and paid.
        panel.ShowTargetRearmQueuePanel(Ship.GetItemByItemDesignId(Seeker)!);
        panel.quantityPanel.quantitySlider.Value = 6;
        panel.ConfirmTargetRearmQuantity();
        panel.CraftItem(1, 2);
        game.Settle();
        panel.HandleClose();
        game.Settle();

        // The gas is noted after the pulses were paid, so the box must deliver without taking or
        // returning more. It brings six seekers and two pulses, empties the queue and uses up one
        // of the two boxes.
        var gas = Ship.TotalGas;
        game.Hud.ShowEquipmentInventory();
        game.Settle();
        game.Hud.dictEquipmentInventory[Ship.GetItemByItemDesignId(AmmoBox)!.ItemId].OpenItemOptionsMenu();
        game.Settle();
        World.Current.Find<ItemOptionsMenuPanel>()!.activation.ShowActivatePanel();
        game.Click("Yes");
        Assert.Equal((6, 2, "", 1, gas),
            (Stock(Seeker), Stock(Pulse), Room.ManufactureString, Stock(AmmoBox), Ship.TotalGas));
        game.BothCountTheSame();
        game.ComeBackAfter(TimeSpan.FromMinutes(5));
        Assert.Equal((6, 2, "", 1, gas),
            (Stock(Seeker), Stock(Pulse), Room.ManufactureString, Stock(AmmoBox), Ship.TotalGas));
    }

    [Fact]
    public void Gas_that_is_missing_for_a_rearm_can_be_bought()
    {
        FlyUnarmed("gas:200|vorazir:50|research:15");
        // The upgrade is there to use up the gas, as the check for zero confirms, so that the
        // rearm has to buy what it needs.
        game.Hud.StartRoomUpgrade(game.Room(RoomType.Training), null,
            RoomUpgrades.Of(game.Room(RoomType.Training).RoomDesign!).First(), null, null);
        game.Settle();
        Assert.Equal(0, Ship.TotalGas);
        var panel = Open();
        panel.ShowTargetRearmQueuePanel(Ship.GetItemByItemDesignId(Pulse)!);
        panel.quantityPanel.quantitySlider.Value = 6;
        panel.ConfirmTargetRearmQuantity();
        game.Settle();
        game.Click("Rearm");
        game.Click("Yes");
        game.Click("1");
        // Six pulses cost 6 * 12 = 72 gas. Exactly the missing amount is bought and spent at once,
        // which leaves zero again.
        Assert.Equal(("11x6", 0), (Room.ManufactureString, Ship.TotalGas));
        game.BothCountTheSame();
    }

    [Fact]
    public void Nothing_is_thrown_away_before_an_amount_is_chosen()
    {
        Open().CraftItem(0, 3);
        game.Settle();
        game.Pass(TimeSpan.FromMinutes(1));
        AmmoCraftingMenuPanel.OpenEjectionMenu((RoomMainEntity)game.Room(RoomType.Missile),
            (QVMainItem)Ship.GetItemByItemDesignId(Seeker)!);
        game.Settle();
        var panel = World.Current.Find<AmmoEjectionMenuPanel>()!;
        panel.discardSlider.Value = 0;
        Assert.False(panel.confirmButton.Interactable);
        // From zero, three steps up and one down make two. Of the three seekers one is left, and
        // the wanted amount falls to one with it.
        foreach (var icon in (string[])["plus", "plus", "plus", "minus"]) game.Click("icon." + icon);
        game.Click("Discard");
        // The room doesn't build them again.
        Assert.Equal((false, 1, "10x1"),
            (AlertController.IsAnyAlertOpen, Stock(Seeker), Room.TargetManufactureString));
    }

    [Fact]
    public void A_launcher_keeps_building_when_its_upgrade_is_cancelled()
    {
        FlyUnarmed("mineral:900|gas:108");
        var launcher = (RoomMainEntity)game.Room(RoomType.Missile);
        var panel = Open();
        panel.CraftItem(1, 8);
        game.Settle();
        game.Hud.StartRoomUpgrade(launcher, null, RoomUpgrades.Of(launcher.RoomDesign!).First(), null, null);
        game.Settle();
        game.Pass(TimeSpan.FromSeconds(150));
        game.Home.rooms.CancelConstruction(launcher);
        game.Click("Yes");
        game.Pass(TimeSpan.FromSeconds(40));
        // Three finished and five queued account for all eight pulses, so neither the upgrade nor
        // its cancellation lost or repeated one.
        Assert.Equal((3, "11x5"), (Stock(Pulse), Room.ManufactureString));
    }

    /// <summary>
    /// On a ship that is large enough for the launcher's next level, with space for everything that it builds.
    /// </summary>
    private void FlyUnarmed(string rewards)
    {
        game.Ask("/TestService/Fly?captain=Ting");
        game.Give(rewards);
        foreach (var item in Ship.Items.Where(static item => item.ItemDesign!.IsAmmo))
            game.Ask($"/ItemService/DeleteAmmo?itemId={item.ItemId}&remainingQuantity=0&roomId={Room.RoomId}&targetItemDesignString=");
        game.ComeBackAfter(TimeSpan.Zero);
    }

    /// <summary>
    /// Ship, room and stock are looked up anew at each use, so they stay right when a restart has
    /// loaded another ship object. Stock needs an item of that design aboard, even if its quantity
    /// is zero.
    /// </summary>
    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;
    private static QVMainRoom Room => Ship.QVMainRooms.First(static room => room.RoomType == RoomType.Missile);
    private static int Stock(int design) => Ship.GetItemByItemDesignId(design)!.Quantity;

    /// <summary>
    /// The launcher must be selected before ShowMenu, which builds the menu for the selected room.
    /// Each call creates a new panel.
    /// </summary>
    private AmmoCraftingMenuPanel Open()
    {
        var panel = MenuPanelController.CreateMenuPanel(nameof(AmmoCraftingMenuPanel), game.Home.GetMenuPanel())!;
        panel.Active = true;
        var crafting = panel.Get<AmmoCraftingMenuPanel>()!;
        crafting.selectedRoom = game.Room(RoomType.Missile).Object;
        crafting.ShowMenu();
        game.Settle();
        return crafting;
    }
}
