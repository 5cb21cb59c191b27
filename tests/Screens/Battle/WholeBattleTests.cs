using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>A battle as a player knows it, by mouse against the real server.</summary>
public sealed class WholeBattleTests : IDisposable
{
    private const int Seeker = 10, Sandbags = 50, TornSandbags = 58;

    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    private static BattleSceneController Scene => BattleSceneController.Instance!;
    private static BattleFrameController Frames => Scene.battle.frames;

    [Fact]
    public void From_the_search_to_the_replay()
    {
        BuildLaser();
        var trophies = UserManager.Instance.user.Trophy;

        game.Click("Battle");
        Arrive("Attack");

        var (own, enemy) = (Scene.attackingShipEntity, Scene.defendingShipEntity);
        var laser = own.battleRooms.Find(BattleOrders.Aims)!;
        var target = enemy.battleRooms.Find(BattleOrders.Aims)!;
        game.Hand.Click(Cell(laser));
        game.Game.Frames(40);
        game.Hand.Click(Seen(target.Object));
        game.Game.Frames(4);
        Assert.Same(target, laser.TargetRoom);

        var engine = own.battleRooms.Find(static room => room.Room!.RoomType == RoomType.Engine)!;
        game.Hand.Drag(Cell(engine), Cell(engine) - new Vector2(0, 30), 10);
        game.Game.Frames(4);
        Assert.Equal(0, engine.Room!.AssignedPower);
        foreach (var (way, power) in ((int, int)[])[(-60, 0), (260, laser.AvailableSystemPower)])
        {
            game.Hand.Drag(Cell(laser), Cell(laser) + new Vector2(0, way), 10);
            game.Game.Frames(4);
            Assert.Equal((power, target), (laser.Room!.AssignedPower, laser.TargetRoom));
        }

        var member = own.Crew[0];
        game.Hand.Click(Hand.Middle(World.Current.FindAll<BattleCrewCell>().First(cell => cell.Member == member)
            .Object));
        game.Game.Frames(40);
        game.Hand.Click(Seen(own.Rooms.First(static room => room.Room!.RoomType == RoomType.Shield).Object));
        game.Game.Frames(4);
        Assert.Equal(RoomType.Shield, member.TargetRoom!.Room!.RoomType);
        game.Hand.Drag(Hand.Middle(World.Current.FindAll<BattleCrewCell>().First(cell => cell.Member == member).Object),
            Seen(engine.Object), 10);
        game.Game.Frames(4);
        Assert.Equal(engine, member.TargetRoom);

        var hull = enemy.Hp;
        game.Until(() => enemy.Hp < hull / 2, 0.05);
        GuideTip.Dismiss();
        GuideTip.Show("Aim at the engine first.");
        var end = Watch();
        Assert.Equal(OutcomeType.AttackerWon, end.Outcome);
        // The ship bursts first: one key brings the result, the next one leads home.
        game.Game.Until(static () => Scene.hud.end.continueButton.IsRunning);
        Assert.Equal(0, Scene.hud.end.panel.Alpha);
        game.Hand.Key(Key.Return);
        game.Game.Frames(60);
        Assert.Equal(("BattleScene", 1f), (Scenes.Current.ActiveName, Scene.hud.end.panel.Alpha));
        Assert.InRange(Seen(enemy.Object).X / Screen.Current.Width, 0.4f, 0.6f);
        Assert.False(GuideTip.IsShown);
        game.Hand.Key(Key.Escape);
        game.Until(static () => Scenes.Current.ActiveName == "MainScene", 0.05);
        game.ArriveAtHome();
        Assert.True(UserManager.Instance.user.Trophy > trophies);

        var line = Assert.Single(BattleManager.Instance.GetPvPBattleList());
        Assert.Equal((end.Outcome, end.EndFrame), (line.OutcomeType, line.BattleEndFrame));
        MatchStart.Replay(line.BattleId);
        Arrive("GO!");
        Scene.hud.replay.RestartReplay(int.MaxValue);
        Assert.Equal(end, Watch());
    }

    [Fact]
    public void A_result_is_counted_once_even_if_its_answer_is_lost()
    {
        BuildLaser();
        var laser = new RoomRules(ShipManager.Instance.PlayerShip!.QVMainRooms.First(static room =>
            room.RoomDesign!.HasFlag(RoomFlags.RequireTarget)));
        laser.Delete(laser.Rules[^1], static _ => { }); // Without the aiming rule nobody fires.
        game.Settle();
        game.Click("Battle");
        Arrive("Attack");
        game.Server.Trouble = static path =>
            path.Contains("/FinaliseBattle", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null;
        var end = Watch();
        Assert.Equal(OutcomeType.DefenderWon, end.Outcome);
        Assert.StartsWith("A loaded weapon had no target", Scene.hud.end.result.sentenceText.Text,
            StringComparison.Ordinal);
        Scene.hud.weapons.SecondsWithoutTarget = 0;
        Assert.StartsWith("Nobody repaired your rooms", BattleAdvice.AfterLoss(), StringComparison.Ordinal);
        Scene.attackingShipEntity.Rooms.First(static room => room.Hp < room.MaxHp)
            .CharacterEnter(Scene.attackingShipEntity.Crew[0]);
        Assert.DoesNotContain("Nobody repaired", BattleAdvice.AfterLoss(), StringComparison.Ordinal);
        game.Click("OK");
        game.Server.Trouble = static _ => null;
        game.Until(static () => Scenes.Current.ActiveName == "LoadingScene", 0.05);

        game.Until(static () => Scenes.Current.ActiveName == "MainScene", 0.05);
        game.ArriveAtHome();
        var line = Assert.Single(BattleManager.Instance.GetPvPBattleList());
        Assert.Equal((end.Outcome, end.EndFrame), (line.OutcomeType, line.BattleEndFrame));
    }

    /// <summary>Even when the reactor is broken at the end.</summary>
    [Fact]
    public void A_defeat_for_lack_of_power_is_explained_and_the_replay_shows_the_wreck()
    {
        BuildLaser();
        game.Click("Battle");
        Arrive("Attack");
        foreach (var room in Scene.attackingShipEntity.battleRooms)
        {
            game.Hand.Drag(Cell(room), Cell(room) - new Vector2(0, 60), 10);
            game.Game.Frames(4);
        }
        Assert.Equal(OutcomeType.DefenderWon, Watch().Outcome);
        game.Settle();
        Assert.StartsWith("You didn't use all your power", Scene.hud.end.result.sentenceText.Text,
            StringComparison.Ordinal);
        game.LeaveBattle();

        MatchStart.Replay(BattleManager.Instance.GetPvPBattleList()[0].BattleId);
        Arrive("GO!");
        Scene.hud.replay.RestartReplay(int.MaxValue);
        Watch();
        Assert.Equal("", Scene.hud.end.result.sentenceText.Text); // A viewer has no orders to improve.
        game.Game.Frames(400);
        var wreck = Scene.attackingShipEntity.Object;
        var place = wreck.ToWorldPoint(new Vector3(wreck.Rect.Center, 0)) + new Vector3(wreck.DrawOffset.Place, 0);
        Assert.InRange(Scene.view.focusCamera.ToScreen(place).Y, 0, Screen.Current.Height);
    }

    [Fact]
    public void A_battle_whose_end_never_reached_the_server_ends_the_same_after_the_next_login()
    {
        BuildLaser();
        game.Click("Battle");
        Arrive("Attack");
        game.Server.Trouble = static path => path.Contains("/FinaliseBattle", StringComparison.Ordinal)
                || path.Contains("/UpdateManualCommands", StringComparison.Ordinal)
            ? new Trouble(IsLost: true)
            : null;
        game.Hand.Click(Cell(Scene.attackingShipEntity.battleRooms.Find(BattleOrders.Aims)!));
        game.Game.Frames(40);
        game.Hand.Click(Seen(Scene.defendingShipEntity.battleRooms.Find(BattleOrders.Aims)!.Object));
        var end = Watch();
        Assert.Equal(OutcomeType.AttackerWon, end.Outcome);
        game.Click("OK");
        game.Server.Trouble = static _ => null;
        game.Until(static () => Scenes.Current.ActiveName == "BattleScene", 0.05);
        game.Until(static () => BattleFrameController.battleRunning, 0.05);
        Assert.Equal(end, Watch());
        game.LeaveBattle();
        var line = Assert.Single(BattleManager.Instance.GetPvPBattleList());
        Assert.Equal((end.Outcome, end.EndFrame), (line.OutcomeType, line.BattleEndFrame));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_or_restarting_the_game_still_sends_the_last_orders_to_the_server(bool isNewStart)
    {
        BuildLaser();
        game.Click("Battle");
        Arrive("Attack");
        var reports = 0;
        game.Server.Trouble = path =>
        {
            if (path.Contains("/UpdateManualCommands", StringComparison.Ordinal)) reports++;
            return null;
        };
        game.Hand.Click(Cell(Scene.attackingShipEntity.battleRooms.Find(BattleOrders.Aims)!));
        game.Game.Frames(40);
        game.Hand.Click(Seen(Scene.defendingShipEntity.battleRooms.Find(BattleOrders.Aims)!.Object));
        Assert.Equal(0, reports);
        if (isNewStart) SharedManager.ForceRestart();
        else BattleController.CurrentBattleFrameController!.SendLastCommands();
        Assert.True(SimpleManager.IsChanging); // The game waits for it before it closes.
        game.Game.Until(static () => !SimpleManager.IsChanging);
        Assert.Equal(1, reports);
    }

    /// <summary>A proxy may forward a call in parts, without its total length.</summary>
    [Fact]
    public void A_long_report_that_arrives_in_parts_still_brings_its_reward()
    {
        BuildLaser();
        var trophies = UserManager.Instance.user.Trophy;
        game.Click("Battle");
        Arrive("Attack");
        var laser = Scene.attackingShipEntity.battleRooms.Find(BattleOrders.Aims)!;
        for (var i = 0; i < 200; i++)
            Frames.AddCommand(laser, Scene.defendingShipEntity.Rooms[0], BattleCommandType.SetTarget);
        Assert.Equal(OutcomeType.AttackerWon, Watch().Outcome);
        Assert.True(new BattleReportRequestApi { manualCommands = Frames.ManualCommandsString }.ToJson().Length
            > 64 * 1024);
        game.LeaveBattle();
        Assert.True(UserManager.Instance.user.Trophy > trophies);
    }

    /// <summary>
    /// On a slow line the player's own result comes after the news of a defence that was lost later, and knows nothing
    /// of it.
    /// </summary>
    [Fact]
    public void A_defence_lost_while_the_players_own_result_is_on_its_way_counts_at_home()
    {
        BuildLaser();
        game.Click("Battle");
        Arrive("Attack");
        var answer = new TaskCompletionSource();
        game.Server.Trouble = path => path.Contains("/FinaliseBattle", StringComparison.Ordinal)
            ? new Trouble(static reply => reply.Replace(" Trophy=\"", " Trophy=\"9", StringComparison.Ordinal),
                Until: answer.Task)
            : null;
        Watch();
        game.Game.Until(() => game.Server.Held == 1);
        SettingsManager.ParseMessageXML("<UpdateBattleStarlog BattleId=\"900000\" OutcomeType=\"AttackerWon\" />");
        answer.SetResult();
        game.LeaveBattle();
        Assert.Equal("15", game.Hud.trophyText.Text);
    }

    [Fact]
    public void An_escape_counts_even_if_the_game_is_closed_at_once()
    {
        BuildLaser();
        game.Click("Battle");
        Arrive("Attack");
        Scene.hud.orders.Escape();
        game.Game.Frames(30);
        var fled = Frames.Ending.escapeFrame;
        Assert.True(fled > 0);
        AlertController.ForceDisconnect();
        game.Until(static () => Scenes.Current.ActiveName == "LoadingScene", 0.05);
        game.Until(static () => Scenes.Current.ActiveName == "BattleScene", 0.05);
        game.Until(static () => BattleFrameController.battleRunning, 0.05);
        Assert.InRange(Watch().EndFrame, fled - 1, fled + 1);
    }

    [Fact]
    public void A_ship_beaten_on_the_map_leaves_its_goods_at_the_star_and_the_victory_says_so()
    {
        game.SkipComparison();
        // Tax Season comes first: the same captain flies for it, and it goes on.
        game.ComeBackAfter(TimeSpan.FromDays(2));
        game.Ask("/TestService/Fly?captain=Zero");
        game.Restart();
        MenuPanelController.CloseAllMenuPanels(); // the news
        game.Game.Frames(60);
        game.Click("Galaxy");
        game.Game.Frames(200);
        game.Settle();
        var marker =
            GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers().Find(static marker => marker.Title == "Toll Boat")!;
        game.Ask($"/TestService/Arrive?starSystemId={marker.NextStarSystemId}");
        GalaxySceneView.Instance!.matches.StartInterception(marker);
        game.Settle();
        game.Click("Attack");
        game.Until(static () => BattleFrameController.battleRunning, 0.05);
        Assert.Equal(OutcomeType.AttackerWon, Watch().Outcome);
        game.Settle();
        Assert.Matches("Waiting at .+ on the map: 5,?000 Minerals", Scene.hud.end.result.sentenceText.Text);
    }

    [Fact]
    public void On_a_day_that_brings_more_gas_the_victory_shows_all_of_it()
    {
        const int LeakyTanks = 21003;
        Arm();
        game.Ask($"/TestService/Day?situationDesignId={LeakyTanks}");
        var before = ShipManager.Instance.PlayerShip!.TotalGas;
        game.Click("Battle");
        Arrive("Attack");
        Assert.Equal(OutcomeType.AttackerWon, Watch().Outcome);
        game.Settle();
        Scene.hud.end.result.FinishCounting();
        var gas = ShipManager.Instance.PlayerShip!.TotalGas;
        Assert.True(gas - before > Frames.CurrentBattle!.AttackerWinGasResult * 1.2);
        Assert.Equal($"{gas:#,0}",
            World.Current.FindAll<SpoilColumn>().Single(static column => column.title.Text == "Gas").stock.Text);
        Assert.Contains($"{(gas - before) / 2:#,0} Gas", Scene.hud.end.result.membersText.Text,
            StringComparison.Ordinal);
    }

    /// <summary>While the launcher is rebuilt, nobody sees the crate.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_victory_leaves_a_crate_of_missiles_that_a_tap_or_the_counters_menu_empties(bool isSeen)
    {
        Arm();
        game.Click("Battle");
        Arrive("Attack");
        Assert.Equal(OutcomeType.AttackerWon, Watch().Outcome);
        game.LeaveBattle();

        var (launcher, missiles) = ((RoomMainEntity)game.Room(RoomType.Missile), Stock(Seeker));
        Assert.True(launcher.resourceObject.IsAlive());
        if (isSeen) game.Click(game.Seen(launcher.resourceObject!));
        else
        {
            game.Hud.StartRoomUpgrade(launcher, null, RoomUpgrades.Of(launcher.RoomDesign!).First(), null, null);
            game.Settle();
            Assert.False(launcher.resourceObject.IsAlive());
            game.Hud.ShowResourceSubMenu((int)ResourcePanel.Kind.Items);
            game.Click("SALVAGE: 3 AMMO");
            game.Pass(TimeSpan.FromSeconds(launcher.Room!.ConstructionTimeRemaining + 1));
        }
        game.Game.Frames(100);
        Assert.Equal((missiles + 3, RoomStatus.Normal, false),
            (Stock(Seeker), launcher.Room!.RoomStatus, launcher.resourceObject.IsAlive()));
    }

    /// <summary>The server ends it when the next opponent is looked for.</summary>
    [Fact]
    public void The_results_of_a_battle_that_the_server_ended_are_seen_at_home()
    {
        Arm();
        var (launcher, battles) = ((RoomMainEntity)game.Room(RoomType.Missile), BattleManager.Instance);
        battles.CreateBattle(null, 600, false);
        game.Settle();
        battles.AcceptBattle(null, battles.currentBattle!.BattleId, 0);
        game.Settle();
        Assert.Equal((6, 0, false), (Stock(Sandbags), Stock(TornSandbags), launcher.resourceObject.IsAlive()));
        battles.CreateBattle(null, 600, false);
        game.HearNews();
        game.Game.Frames(100);
        Assert.True(launcher.resourceObject.IsAlive());
        Assert.Equal((6, Stock(TornSandbags)), (Stock(Sandbags) + Stock(TornSandbags),
            game.Home.playerShipEntity!.roomEntities.Sum(static room =>
                room.modules.Count(static module => module.Item.ItemDesignId == TornSandbags))));
        Assert.NotEqual(0, Stock(TornSandbags));
    }

    /// <summary>A player who is saving up for a ship isn't promised more than arrives.</summary>
    [Theory]
    [InlineData(0, "+300", "300")]
    [InlineData(900, "+100", "Storage Full")]
    [InlineData(1000, "0", "Storage Full")]
    public void A_victory_shows_only_the_loot_that_fitted_into_the_store(int before, string amount, string stock)
    {
        var band = Templates.Current.Get("Widgets/ResultBand")
            .Make<ResultBand>(GameController.CurrentSceneController!.GetUICanvas());
        band.ShowGains(new(new QVBattle { BattleDate = SharedManager.CurrentTime() })
        {
            OriginalMinerals = before, MineralCapacity = 1000, Minerals = 300
        });
        band.FinishCounting();
        var column = World.Current.Find<SpoilColumn>()!;
        Assert.Equal((amount, stock), (column.amount.Text, column.stock.Text));
        Assert.Equal(before == 0, band.membersRow.Active);
    }

    /// <summary>The next attack of the night is avenged from there as well.</summary>
    [Fact]
    public void A_defeat_while_away_is_explained_and_after_a_revenge_the_log_opens_again()
    {
        game.Ask("/TestService/Fly?captain=Neeva");
        game.Give("trophy:300");
        foreach (var room in ShipManager.Instance.PlayerShip!.QVMainRooms.Where(static room =>
            room.RoomDesign!.CategoryType is CategoryType.Weapon or CategoryType.Defence))
            game.Ask($"/RoomService/RemoveRoom?shipId={room.ShipId}&roomId={room.RoomId}");
        game.ComeBackAfter(TimeSpan.FromHours(9));
        MenuPanelController.CloseAllMenuPanels();
        LadderMenuPanel.Open(LadderMenuTab.Starlog);
        game.Settle();
        var lost = Assert.Single(BattleManager.Instance.GetPvPBattleList());
        MatchStart.Replay(lost.BattleId);
        Arrive("GO!");
        Assert.Equal(OutcomeType.AttackerWon, Watch().Outcome);
        game.Game.Frames(200);
        Assert.Equal("Your ship has no weapon: build a laser.", Scene.hud.end.result.sentenceText.Text);
        Scene.hud.end.Leave("");
        ArriveAtLog();

        MatchStart.Revenge(BattleManager.Instance.GetPvPBattleList()[0]);
        game.Until(static () => Scenes.Current.ActiveName == "InspectScene", 0.05);
        game.Settle();
        World.Current.Find<InspectSceneController>()!.ExitInspect();
        ArriveAtLog();

        void ArriveAtLog()
        {
            game.Until(static () => Scenes.Current.ActiveName == "MainScene", 0.05);
            game.Until(static () => MenuPanelController.GetVisibleMenuPanel() is LadderMenuPanel, 0.05);
        }
    }

    /// <summary>In the meantime a captain has attacked in vain, and left his goods.</summary>
    [Fact]
    public void A_victory_closed_the_next_day_shows_only_its_own_loot()
    {
        game.Ask("/TestService/Fly?captain=Garnet");
        game.Restart();
        MenuPanelController.CloseAllMenuPanels();
        game.Click("Battle");
        Arrive("Attack");
        var before = ShipManager.Instance.PlayerShip!.TotalMinerals;
        foreach (var clock in game.Game.Clocks) clock.Pass(TimeSpan.FromHours(9).TotalSeconds);
        AlertController.ForceDisconnect();
        game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        game.Until(static () => Scenes.Current.ActiveName == "BattleScene");
        Assert.True(ShipManager.Instance.PlayerShip!.TotalMinerals > before);
        Assert.Equal(OutcomeType.AttackerWon, Watch().Outcome);
        game.Settle();
        Scene.hud.end.result.FinishCounting();
        var line = BattleManager.Instance.currentBattle!;
        Assert.Equal($"+{line.AttackerWinMineralsResult}",
            World.Current.FindAll<SpoilColumn>().First(static column => column.title.Text == "Minerals").amount.Text);
        game.LeaveBattle();
        Assert.Single(BattleManager.Instance.GetUnseenStarlogBattles());
    }

    /// <summary>A captain's ship with a launcher, sandbags in all rooms that fight, and a nose for scrap.</summary>
    private void Arm()
    {
        game.Ask("/TestService/Fly?captain=Brack");
        game.Ask($"/TestService/Give?rewards={Uri.EscapeDataString($"trophy:140|research:5|research:11|research:23005|mineral:2000|item:{Sandbags}x6")}");
        game.Restart();
        MenuPanelController.CloseAllMenuPanels();
        var sandbags = ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(Sandbags)!;
        foreach (var room in ShipManager.Instance.PlayerShip.Rooms.Where(static room => room.RoomDesign!.IsBattleRoom)
                .Take(sandbags.Quantity))
            RoomManager.Instance.AddItemIdToRoom(room.RoomId, sandbags.ItemId, null);
        game.Settle();
    }

    private static int Stock(int item) => ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(item)?.Quantity ?? 0;

    private void BuildLaser()
    {
        foreach (var text in (string[])["Shop", "Weapons", "Mining Laser", "200"]) game.Click(text);
        game.Click(new Vector2(775, 358));
        game.Pass(TimeSpan.FromSeconds(61));
    }

    private void Arrive(string button)
    {
        game.Until(static () => Scenes.Current.ActiveName == "InspectScene", 0.05);
        game.Settle();
        game.Click(button);
        game.Until(static () => Scenes.Current.ActiveName == "BattleScene", 0.05);
        game.Until(static () => BattleFrameController.battleRunning, 0.05);
        game.Game.Frames(40);
    }

    private BattleResult Watch()
    {
        game.Until(static () => Frames.battleAlreadyEnded, 0.05);
        var report = BattleManager.Instance.currentBattleReport!;
        return new BattleResult(report.battleOutcome, report.lastFrame);
    }

    private static Vector2 Cell(RoomBattleEntity room) =>
        Hand.Middle(World.Current.FindAll<WeaponCell>().First(cell => cell.Room == room).Object);
    private static Vector2 Seen(SceneObject thing) =>
        Scene.view.focusCamera.ToScreen(thing.ToWorldPoint(new Vector3(thing.Rect.Center, 0)));
}
