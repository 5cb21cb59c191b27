using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class HudTests
{
    [Fact]
    public void A_damaged_hull_shows_the_repair_button_until_it_is_repaired()
    {
        using var home = new HomeGame();
        var ship = ShipManager.Instance.PlayerShip!;
        Assert.False(home.Hud.hpRepairIcon.Object.Active);
        (ship.Hp, ship.UpdateDate) = (4, SharedManager.CurrentTime());
        home.Game.Frames(90);
        Assert.True(home.Hud.hpRepairIcon.Object.Active);
        home.Hand.Click(home.Hud.hpRepairIcon.Object);
        home.Settle();
        Assert.True(AlertController.IsAnyAlertOpen);
        home.Hand.Key(Key.Escape);
        Assert.False(AlertController.IsAnyAlertOpen);
        ship.RestoreHull();
        home.Game.Frames(90);
        Assert.False(home.Hud.hpRepairIcon.Object.Active);
    }

    [Fact]
    public void Fleet_members_see_their_starbase_and_can_look_at_it()
    {
        using var home = new HomeGame();
        Assert.False(home.Home.starbase!.Active);
        home.Ask("/TestService/Fleet?rank=Major");
        home.ComeBackAfter(TimeSpan.Zero);
        home.Click(home.Seen(home.Home.starbase!));
        home.Click("Yes");
        home.Game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
    }

    [Fact]
    public void Trophies_lost_to_an_attacker_are_gone_at_once()
    {
        using var home = new HomeGame();
        var user = UserManager.Instance.user;
        user.Trophy = 15;
        SettingsManager.ParseMessageXML($"""<UpdateBattleStarlog BattleId="7" OutcomeType="AttackerWon"><User Id="{user.Id}" Trophy="2" /></UpdateBattleStarlog>""");
        Assert.Equal("2", home.Hud.trophyText.Text);
    }

    [Fact]
    public void Ammunition_fired_in_a_battle_after_the_game_had_left_it_is_gone_at_once()
    {
        using var home = new HomeGame();
        home.Give("item:10x5");
        var missiles = ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(10)!;
        home.Ask($"/ItemService/DeleteItem3?itemId={missiles.ItemId}&remainingQuantity=2");
        SettingsManager.ParseMessageXML("""<UpdateBattleStarlog BattleId="7" OutcomeType="DefenderWon" />""");
        home.Settle();
        Assert.Equal(2, missiles.Quantity);
    }

    [Fact]
    public void The_log_button_shows_new_attacks_until_the_log_is_read()
    {
        using var home = new HomeGame();
        SampleAttacks.AddToLog();
        BattleManager.Instance.PvPBattlesUpdateDel.Raise();
        Assert.True(home.Hud.unseenBattlesIcon.Object.Active);
        home.Hud.BattleLogButtonClicked();
        home.Settle();
        Assert.False(home.Hud.unseenBattlesIcon.Object.Active);
    }

    [Fact]
    public void The_shop_does_not_count_a_room_that_the_player_got_in_another_way()
    {
        using var home = new HomeGame();
        home.SkipComparison();
        MenuPanelController.Open<ShopMenuPanel>();
        var shelves = World.Current.Find<ShopMenuPanel>()!.availablePurchases;
        var mine = Designs.All<RoomDesign>().First(static design => design.RoomType == RoomType.Mineral);
        var before = Count(home.Hud.shopAvailablePurchasesIcon.number);
        RewardHelper.ProcessRewards([
            new QVMainRoom { RoomId = 99, RoomDesignId = mine.RoomDesignId, RoomStatus = RoomStatus.Inventory }
        ]);
        Assert.Equal((before - 1, before - 1),
            (Count(home.Hud.shopAvailablePurchasesIcon.number), shelves.Sum(Count)));

        static int Count(Label label) => int.Parse(label.Text, CultureInfo.InvariantCulture);
    }

    [Fact]
    public void The_contents_of_a_crate_fly_to_the_items()
    {
        using var home = new HomeGame();
        var (counters, room) = (home.Hud.resourcePanel, (RoomMainEntity)home.Room(RoomType.Engine));
        room.QVMainRoom!.SalvageItems = [new(CurrencyType.Item, 2, 10)];
        home.Game.Frames(90);
        room.resourceObject!.Get<SalvageEntity>()!.CollectSalvage(updateItems: false);
        var (flying, last) =
            (home.Hud.uiLayer.Children.ToArray().Single(static thing => thing.Name == "collected"), Vector3.Zero);
        for (; flying.IsAlive(); home.Game.Frames(1)) last = flying.Position;
        Assert.True(From(counters.itemStoragePanel) < From(counters.vorazirPanel));

        float From(ResourceRow counter) =>
            Vector3.Distance(last, counter.icon.Object.ToWorldPoint(new(counter.icon.Object.Rect.Center, 0)));
    }

    [Fact]
    public void A_counters_menu_deselects_the_ship_and_opens_beside_its_counter()
    {
        using var home = new HomeGame();
        home.Click(home.Seen(home.Room(RoomType.Bridge).Object));
        Assert.NotNull(home.Hud.selectedObject);
        var counters = home.Hud.resourcePanel;
        home.Hand.Click(counters.vorazirPanel.Object);
        home.Settle();
        Assert.Null(home.Hud.selectedObject);
        var (menu, sign) = (counters.resourceSubMenuPanel, counters.resourceSubMenuIndicator);
        Assert.InRange(sign.Position.Y, menu.ToWorldPoint(new(0, menu.Rect.Y, 0)).Y,
            menu.ToWorldPoint(new(0, menu.Rect.YMax, 0)).Y);
    }

    /// <summary>A part that offers more actions than any real one.</summary>
    private sealed class Busy : HomePart
    {
        public override IEnumerable<SelectionAction> ActionsFor(GameEntity selected) =>
            Enumerable.Range(0, 6).Select(static i => new SelectionAction(ActionPlace.Second, $"Wave {i}", "icon.info",
                ActionColor.Steel, static () => { }));
    }

    [Fact]
    public void Everything_that_a_selected_part_offers_fits_into_the_selection_bar()
    {
        using var home = new HomeGame();
        home.Home.Object.Add<Busy>();
        home.Click(home.Seen(home.Room(RoomType.Bridge).Object));
        var buttons = World.Current.FindAll<ActionButton>();
        Assert.Equal(6, buttons.Count(static button => button.text.Text.StartsWith("Wave", StringComparison.Ordinal)));
        var (bar, right) = (home.Hud.SelectionMenu.Object, home.Hud.bottomRightFrame);
        Assert.True(bar.ToWorldPoint(new(bar.Rect.XMax, 0, 0)).X < right.ToWorldPoint(new(right.Rect.X, 0, 0)).X);
    }

    [Fact]
    public void Escape_closes_an_open_list_and_only_then_its_panel()
    {
        using var home = new HomeGame();
        MenuPanelController.OpenMenuPanel("ShopUGCMenuPanel", home.Home.GetMenuPanel());
        home.Game.Frames(60);
        var list = World.Current.Find<DropDown>()!;
        home.Hand.Click(list.Object);
        Assert.True(list.IsOpen);
        foreach (var isPanelOpen in (bool[])[true, false])
        {
            home.Game.Frames(60);
            home.Hand.Key(Key.Escape);
            Assert.Equal((false, isPanelOpen), (list.IsOpen, MenuPanelController.IsMenuPanelOpen));
        }
    }

    [Fact]
    public void A_panel_keeps_the_ship_dark_until_the_scene_changes_and_frees_it_if_that_fails()
    {
        using var home = new HomeGame();
        LadderMenuPanel.Open(LadderMenuTab.TopCaptains);
        home.Settle();
        var (panel, shade) = (MenuPanelController.GetVisibleMenuPanel()!, home.Hud.greyScreen.Get<Image>()!);
        var seen = (panel.Get<OpacityGroup>()!.Alpha, shade.Alpha);
        home.Home.GoToScene("NoSuchScene");
        for (; AlertController.GetTransitionProgress() < 1; home.Game.Frame())
            Assert.Equal(seen, (panel.Get<OpacityGroup>()!.Alpha, shade.Alpha));
        home.Game.Frames(60);
        home.Game.ExpectError("There is no scene \"NoSuchScene\"");
        Assert.Equal((false, 0, false), (panel.IsAlive(), shade.Alpha, shade.CatchesPointer));
    }

    [Fact]
    public void A_closing_panel_does_not_turn_dark_when_the_next_one_has_no_shade()
    {
        using var home = new HomeGame();
        LadderMenuPanel.Open(LadderMenuTab.TopCaptains);
        home.Settle();
        var leaving = MenuPanelController.GetVisibleMenuPanel()!;
        MenuPanelController.CloseAllMenuPanels();
        home.Hud.OpenShipColorPickerMenu();
        home.Game.Frame();
        Assert.Equal((true, true),
            (leaving.IsAlive(), home.Hud.greyScreen.Object.SiblingIndex < leaving.Object.SiblingIndex));
    }
}
