using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>The menus beside the counters.</summary>
public sealed class ResourceMenuTests
{
    [Fact]
    public void The_Vorazir_menu_has_a_button_and_the_one_in_the_crew_menu_leads_to_recruits()
    {
        using var game = new HomeGame();
        game.Hud.ShowResourceSubMenu((int)ResourcePanel.Kind.Vorazir);
        Assert.True(game.Hud.resourcePanel.resourceSubMenuButton.Object.Active);
        game.Hud.ShowResourceSubMenu((int)ResourcePanel.Kind.Crew);
        game.Game.Frames(30);
        game.Click("RECRUIT");
        Assert.IsType<CrewDrawShopMenuPanel>(MenuPanelController.GetVisibleMenuPanel());
    }

    [Fact]
    public void Minerals_are_filled_up_for_their_price()
    {
        using var game = new HomeGame();
        game.Give("vorazir:2000");
        var ship = ShipManager.Instance.PlayerShip!;
        var price = SharedManager.GetVorazirRequiredToPurchaseResources(ship.MineralCapacity - ship.TotalMinerals);
        var before = UserManager.Vorazir;
        game.Hud.ShowResourceSubMenu((int)ResourcePanel.Kind.Minerals);
        game.Click("FILL");
        game.Click($"{price}");
        Assert.Equal((ship.MineralCapacity, before - price), (ship.TotalMinerals, UserManager.Vorazir));
    }

    /// <summary>
    /// A tap in the middle of the room then selects it, and there is no crate for collecting everything.
    /// </summary>
    [Fact]
    public void Goods_that_dont_fit_stay_in_the_room_and_are_marked_as_full()
    {
        using var game = new HomeGame(static () => SampleShip.Fill(SampleShip.Osprey, aboard: 1, stored: 0, stacks: 0));
        var (ship, room) = (ShipManager.Instance.PlayerShip!, game.Room(RoomType.Mineral));
        room.Room!.ManufactureStartDate = SharedManager.CurrentTime().AddHours(-9);
        ship.TotalMinerals = ship.MineralCapacity;
        game.Game.Until(() => room.resourceObject.IsAlive());
        game.Hand.Click(game.Seen(room.resourceObject!));
        game.Game.Frames(90);
        Assert.Equal((false, "Full", room.Object), (AlertController.IsAnyAlertOpen,
            room.resourceObject!.Get<ItemMainEntity>()!.amount.Text, game.Hud.selectedObject));
        Assert.False(game.Room(RoomType.Bridge).resourceObject.IsAlive());
    }

    [Fact]
    public void After_collecting_the_rooms_stay_clear_of_goods_for_a_while()
    {
        using var game = new HomeGame(static () => SampleShip.Fill(SampleShip.Osprey, aboard: 1, stored: 0, stacks: 0));
        var room = (RoomMainEntity)game.Room(RoomType.Mineral);
        ShipManager.Instance.PlayerShip!.TotalMinerals = 0;
        room.Room!.ManufactureStartDate = SharedManager.CurrentTime().AddMinutes(-9);
        game.Game.Frames(90);
        Assert.Equal((true, false), (room.CountProduced() > 0, room.resourceObject.IsAlive()));
        room.Room!.ManufactureStartDate = SharedManager.CurrentTime().AddMinutes(-11);
        game.Game.Until(() => room.resourceObject.IsAlive());
    }

    [Fact]
    public void A_vault_shows_how_full_it_is()
    {
        using var game = new HomeGame(static () => SampleShip.Fill(SampleShip.Osprey, aboard: 1, stored: 0, stacks: 0));
        var (ship, vault) = (ShipManager.Instance.PlayerShip!, game.Home.playerShipEntity!.roomEntities.Find(
            static room => room.RoomDesign is { RoomType: RoomType.Storage, ManufactureType: ItemType.Mineral })!);
        foreach (var (minerals, frame) in new[]
        {
            (0, 0), (1, 1), (ship.MineralCapacity / 2, 2), (ship.MineralCapacity, 3)
        })
        {
            ship.TotalMinerals = minerals;
            game.Game.Frames(70);
            Assert.Equal(frame, vault.Player!.Frame);
        }
    }

    /// <summary>The server leaves behind whatever doesn't fit.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void Rearming_leaves_goods_that_the_stores_cannot_take_in_their_rooms(int space)
    {
        using var game = new HomeGame(static () => SampleShip.Fill(SampleShip.Osprey, aboard: 1, stored: 0, stacks: 0));
        var (ship, room) = (ShipManager.Instance.PlayerShip!, (RoomMainEntity)game.Room(RoomType.Mineral));
        room.Room!.ManufactureStartDate = SharedManager.CurrentTime().AddHours(-9);
        ship.TotalMinerals = ship.MineralCapacity - space;
        game.Game.Until(() => room.resourceObject.IsAlive());
        var before = room.CountProduced();
        game.Server.Trouble = static path => path.EndsWith("CollectAllResources", StringComparison.Ordinal)
            ? new Trouble(Instead: "<CollectAllResources />")
            : null;
        game.Hud.RebuildAmmoClicked();
        game.Game.Frames(30);
        Assert.Equal(ship.MineralCapacity, ship.TotalMinerals);
        Assert.InRange(room.CountProduced(), before - space - 1, before - space + 1);
        game.Game.Until(() => room.resourceObject.IsAlive());
    }

    [Fact]
    public void An_empty_cannon_is_filled_for_gas()
    {
        using var game =
            new HomeGame(static () => SampleShip.Fill(SampleShip.Largest, aboard: 1, stored: 0, stacks: 0));
        game.Server.Trouble = static path =>
            path.EndsWith("Refill2", StringComparison.Ordinal) ? new Trouble(Instead: "<Refill />") : null;
        var (ship, cannon) = (ShipManager.Instance.PlayerShip!, game.Room(RoomType.Cannon));
        (cannon.Room!.CapacityUsed, ship.TotalGas) = (4, 100);
        game.Click(game.Seen(cannon.Object));
        game.Click("Refill");
        Assert.Equal((10, 70), (cannon.Room.CapacityUsed, ship.TotalGas));
        Assert.False(AlertController.IsAnyAlertOpen);
        game.Click("Full");
        Assert.Equal(70, ship.TotalGas);
    }

    [Fact]
    public void A_rearm_without_gas_offers_resources()
    {
        using var game = new HomeGame(static () => SampleShip.Fill(SampleShip.Largest, 1, stored: 0, stacks: 0));
        game.Room(RoomType.Cannon).Room!.CapacityUsed = 4;
        ShipManager.Instance.PlayerShip!.TotalGas = 0;
        MenuPanelController.Open<RearmMenuPanel>();
        game.Settle();
        game.Click(World.Current.Find<RearmMenuPanel>()!.rearmTypePanels[0].rearmTypeRearmButton.Object);
        var question = World.Current.Find<OptionPanel>()?.content.Text;
        Assert.StartsWith("Buy 30 Resources for", question, StringComparison.Ordinal);
    }
}
