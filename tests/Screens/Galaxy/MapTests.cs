using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class MapTests
{
    private const int Haven = 1, Lantern = 2, Rustbelt = 3, Greenhouse = 4, Cinder = 5, Slipway = 7;

    [Fact]
    public void A_captain_flies_to_the_next_star_explores_it_and_is_paid_for_it()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(200);
        Assert.Equal(MainSceneState.GalaxyMap, HomeScene.currentMainSceneState);
        Assert.Equal(Haven, View.selectedSystemNodeEntity.OrNull()?.Id);
        Assert.Equal("Haven", View.info.title.Text);
        Assert.True(View.selectedSystemNodeEntity!.missionLight.Object.Active);

        Tap(home, Slipway);
        home.Click("Travel");
        var ship = ShipManager.Instance.PlayerShip!;
        Assert.Equal((Slipway, true), (ship.DestinationStarSystemId, ship.IsTraveling));
        Assert.Equal("Slipway", View.info.title.Text);

        home.Pass(TimeSpan.FromSeconds(62));
        home.Game.Frames(120);
        Assert.Equal((Slipway, "Slipway"), (View.selectedSystemNodeEntity.OrNull()?.Id, View.info.title.Text));
        Assert.InRange(ship.ExploredPercentage(Slipway), 0, 50);
        home.Game.Until(static () => TaskManager.GetAllTasks().Exists(static task =>
            task is { TaskDesign.ObjectiveType: ObjectiveType.TravelSystemCount, ProgressValue: > 0 }));

        var minerals = ship.TotalMinerals;
        // If more time passed at once, the message about it would be gone.
        home.Pass(TimeSpan.FromSeconds(GalaxyManager.GetStarSystemExplorationTimeRemaining(Slipway) - 3));
        home.Game.Until(static () => World.Current.Find<GalaxyAstrayEvaluateText>() != null);
        Assert.Equal("Exploration Completed!",
            World.Current.Find<GalaxyAstrayEvaluateText>()!.astrayEvaluateText.Text);
        home.Game.Frames(300);
        home.Settle();
        home.Click("Thanks");
        Assert.Equal(100, ship.ExploredPercentage(Slipway));
        Assert.Equal(500, ship.TotalMinerals - minerals);

        home.Click("Ship");
        home.Game.Frames(60);
        Assert.Equal(MainSceneState.Default, HomeScene.currentMainSceneState);
        home.BothCountTheSame();
        home.Click("Shop");
    }

    /// <summary>A first journey has three tips, which would all cover the route.</summary>
    [Fact]
    public void On_each_visit_to_the_map_the_guide_explains_only_one_thing()
    {
        using var home = new HomeGame();
        home.ForgetTips();
        home.Click("Galaxy");
        home.Game.Until(static () => TutorialTips.showingTip);
        Assert.True(View.selection.Chosen.IsAlive() && TutorialTips.CheckTutorialTip(TutorialTip.WelcomeGalaxyMap));
        home.Game.Frames(240);
        home.Hand.Key(Key.Escape);
        home.Game.Frames(60);
        Assert.False(TutorialTips.showingTip);
        Tap(home, Slipway);
        home.Click("Travel");
        home.Game.Frames(200);
        Assert.False(TutorialTips.showingTip);

        home.Click("Ship");
        home.Game.Frames(60);
        home.Click("Galaxy");
        home.Game.Frames(200);
        Tap(home, Haven);
        home.Game.Until(static () => TutorialTips.showingTip);
        home.Game.Frames(60);
        Assert.Contains("nearby system", World.Current.Find<TutorialBlocker>()!.tutorialDialogText.Text,
            StringComparison.Ordinal);
    }

    [Fact]
    public void Links_are_followed_from_the_map_too()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(200);
        foreach (var (link, panel) in new[] { ("qvs://iap", typeof(BankMenuPanel)), ("qvs://subscription",
            typeof(SubscriptionInfoPanel)), ("qvs://seasonpass", typeof(BPIntroMenuPanel)) })
        {
            OutsideServices.Links.Opened.Raise(link);
            home.Settle();
            var opened = MenuPanelController.GetVisibleMenuPanel()!;
            Assert.IsType(panel, opened);
            Assert.True(opened.IsRunning);
            MenuPanelController.LeaveTop();
            home.Settle();
        }
        Assert.Equal(MainSceneState.GalaxyMap, HomeScene.currentMainSceneState);
    }

    /// <summary>The server has given it: the player needn't ask for it in vain until the next login.</summary>
    [Fact]
    public void If_the_answer_to_collecting_a_find_is_lost_the_game_logs_in_again()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(200);
        Tap(home, Slipway);
        home.Click("Travel");
        home.Server.Trouble = static path =>
            path.EndsWith("/CollectExplorationReward", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null;
        home.Pass(TimeSpan.FromMinutes(7));
        home.Until(static () => World.Current.Find<AlertPanel>() is { IsError: true } alert && alert.IsOpen());
        home.Click("OK");
        home.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        home.ArriveAtHome();
    }

    [Fact]
    public void Things_at_an_unknown_star_are_visible_and_get_their_names_once_it_is_explored()
    {
        const int silentStation = 2;
        using var home = new HomeGame();
        home.Ask("/TestService/Complete?missionDesignId=1");
        home.Ask("/TestService/Fly?captain=Ting");
        home.ComeBackAfter(TimeSpan.Zero);
        Assert.Equal(2, ShipManager.Instance.PlayerShip!.ShipDesign!.ShipLevel);
        Open();
        home.Click("Unexplored System");
        home.Click("????");
        Tap(home, Haven);
        var scene = GalaxySceneController.Instance!;
        home.Click(scene.gameCamera.ToScreen(scene.map.systemMarkerEntitiesDictionary.Values.Single(static entity =>
            entity.SystemMarker.IsFakeMarker).Object.Position));
        home.Game.Frames(60);
        Assert.Equal(Lantern, View.selectedSystemNodeEntity.OrNull()?.Id);

        home.Ask($"/TestService/ReadyFor?missionDesignId={silentStation}");
        home.ComeBackAfter(TimeSpan.Zero);
        Open();
        home.Click("Lantern - The Silent Station");
        Assert.DoesNotContain(GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers(),
            static marker => marker.IsFakeMarker);

        void Open()
        {
            MenuPanelController.CloseAllMenuPanels();
            home.Click("Galaxy");
            home.Game.Frames(200);
        }
    }

    [Fact]
    public void The_map_opens_at_the_star_where_the_ship_has_arrived()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(200);
        Tap(home, Slipway);
        home.Click("Travel");
        home.Game.Frames(60);
        home.Hand.Drag(new(600, 300), new(300, 400));
        home.Game.Frames(60);
        home.Click("Ship");
        home.Game.Frames(60);
        home.Pass(TimeSpan.FromSeconds(62));
        home.Click("Galaxy");
        home.Game.Frames(60);
        Assert.Equal(GalaxySceneController.Instance!.map.Node(Slipway)!.Place, GalaxySceneController.Instance.view.Eye);
    }

    [Fact]
    public void Typing_over_the_map_isnt_interrupted_when_others_move_there()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(200);
        home.Click(Hand.Middle(home.Hud.messageButton));
        var field = World.Current.Find<PublicChatTab>()!.chatTextField!;
        home.Click(Hand.Middle(field.Object));
        home.Type("a");
        IGalaxyScene.Current!.CreateAndUpdateMarkers(GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers());
        home.Type("b");
        Assert.Equal("ab", field.Text);
    }

    /// <summary>The map's counter of the crew leads into the shop, which has all its other shelves.</summary>
    [Fact]
    public void A_room_bought_on_the_map_is_placed_at_the_ship()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(200);
        HudMenus.Recruit();
        home.Settle();
        home.Click(Hand.Middle(MenuPanelController.GetVisibleMenuPanel()!.backButton!));
        home.Click("Weapons");
        home.Click(Hand.Middle(World.Current.Find<RoomShopMenuPanel>()!.roomsSubMenuBuyButton.Object));
        home.Game.Frames(60);
        Assert.Equal((MainSceneState.Default, true), (HomeScene.currentMainSceneState, home.Home.rooms.IsPlacing));
        home.Click("Cancel");
    }

    [Fact]
    public void Events_on_the_map_dont_interrupt_a_look_at_an_opponent()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(200);
        Tap(home, Slipway);
        home.Click("Travel");
        View.StartPvPMatch();
        home.Pass(TimeSpan.FromSeconds(62));
        Assert.False(ShipManager.Instance.PlayerShip!.IsTraveling);
        Assert.Null(View.selectedSystemNodeEntity.OrNull());
        View.ExitInspect();
        Assert.Equal(Slipway, View.selectedSystemNodeEntity.OrNull()?.Id);
    }

    [Fact]
    public void An_answer_that_arrives_after_the_map_was_left_changes_only_the_players_data()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(200);
        var rock = GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers()
            .Find(static marker => marker is { MarkerType: MarkerType.Mining, IsCompleted: false })!;
        home.Server.Trouble = static path => path.EndsWith("/SpeedUpMining", StringComparison.Ordinal)
            ? new Trouble(After: TimeSpan.FromSeconds(2))
            : null;
        GalaxyManager.Instance.SpeedUpMining(rock.StarSystemMarkerId, View.markers.MarkersUpdated);
        MatchStart.Search();
        home.Game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
        home.Settle();
        Assert.True(GalaxyManager.Instance.galaxyMap.GetMarkerById(rock.StarSystemMarkerId)!.IsCompleted);
    }

    [Fact]
    public void A_visit_to_the_starbase_from_the_map_leads_back_to_the_map()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fleet?rank=Major");
        home.ComeBackAfter(TimeSpan.Zero);
        home.Click("Galaxy");
        home.Game.Frames(200);
        AllianceMenuPanel.Open(UserManager.Instance.user.AllianceId);
        home.Settle();
        home.Click("Starbase");
        home.Game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
        home.Settle();
        home.Click("Back");
        home.Game.Until(static () => Scenes.Current.ActiveName == "MainScene"
            && HomeScene.currentMainSceneState == MainSceneState.GalaxyMap);
    }

    [Fact]
    public void A_player_without_a_weapon_is_led_from_the_map_to_the_shop()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(200);
        home.Hud.BattleButtonClicked();
        home.Click("Yes");
        home.Game.Until(static () => MenuPanelController.GetOpenMenuPanelOfType<RoomShopMenuPanel>() != null);
        Assert.Equal(MainSceneState.Default, HomeScene.currentMainSceneState);
    }

    [Fact]
    public void The_map_opens_again_and_again_and_a_reload_on_it_leads_home()
    {
        using var home = new HomeGame();
        var far = home.Camera.focusCamera.Object.Position;
        for (var i = 0; i < 3; i++)
        {
            home.Hand.Click(home.Hud.galaxyButton);
            home.Game.Frames(i == 0 ? 90 : 20);
            // A second press while the views change does nothing.
            home.Hand.Key(Key.Escape);
            home.Hand.Key(Key.Escape);
            home.Game.Frames(60);
            Assert.Equal((MainSceneState.Default, far),
                (HomeScene.currentMainSceneState, home.Camera.focusCamera.Object.Position));
        }
        home.Click("Galaxy");
        home.Game.Frames(90);
        Assert.Single(World.Current.FindAll<GalaxySceneView>());
        Assert.Equal(DesignTables.StarSystems.All.Count,
            World.Current.FindAll<SystemNodeEntity>(includeInactive: true).Count);

        AlertController.ForceDisconnect();
        home.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        home.ArriveAtHome();
        home.Click("Shop");
        Assert.True(MenuPanelController.IsMenuPanelOpen);
    }

    [Fact]
    public void The_ship_lives_on_after_the_map()
    {
        using var home = new HomeGame();
        home.SkipComparison();
        var captain = home.Home.playerShipEntity!.characterEntities[0];
        (captain.Character.TrainingDesignId, captain.Character.TrainingEndDate) = (0, SharedManager.CurrentTime());
        captain.Character.TrainingData = [new(TrainingStat.Hp, 8)];
        captain.StartTrainingStatGainChecker();
        home.Click("Galaxy");
        home.Game.Frames(90);
        home.Click("Ship");
        home.Game.Frames(90);
        Assert.Equal(MainSceneState.Default, HomeScene.currentMainSceneState);

        home.Game.Until(static () => World.Current.Find<StatGainAnimator>() != null);
        var place = captain.Object.LocalPosition;
        home.Game.Until(() => captain.Object.LocalPosition != place);
    }

    [Fact]
    public void A_player_who_leaves_the_fleet_on_the_map_returns_without_its_flag()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fleet?rank=Ensign");
        home.ComeBackAfter(TimeSpan.Zero);
        Assert.True(home.Home.playerShipEntity!.flagIcon.Active);
        home.Click("Galaxy");
        home.Game.Frames(90);
        AllianceMenuPanel.Open(UserManager.Instance.user.AllianceId);
        home.Settle();
        World.Current.Find<AllianceMenuPanel>()!.ConfirmLeaveAlliance();
        home.Settle();
        home.Click("Ship");
        home.Game.Frames(90);
        Assert.Equal((false, false), (home.Home.playerShipEntity!.flagIcon.Active, home.Hud.allianceButton.Active));
    }

    [Fact]
    public void Hitting_something_that_drifts_by_is_praised()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(90);
        GalaxySceneView.Instance!.ResetUIToDefault();
        home.Game.Until(static () => World.Current.Find<GalaxyAstray>() != null);
        var lost = World.Current.Find<GalaxyAstray>()!;
        home.Game.Frames(2);
        Tweens.Current.StopFor(lost.Object);
        lost.Object.LocalPosition =
            GalaxySceneController.Instance!.map.Node(Haven)!.Object.LocalPosition + new Vector3(80, 0, 0);
        lost.Object.LocalScale = new Vector3(0.3f);
        home.Game.Frames(2);
        home.Click(GalaxySceneController.Instance.gameCamera.ToScreen(lost.Object.Position));
        Assert.False(lost.IsAlive());
        Assert.Equal("COOL !", World.Current.Find<GalaxyAstrayEvaluateText>()!.astrayEvaluateText.Text);
    }

    [Fact]
    public void The_ship_can_jump_only_to_a_known_star()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(120);
        Tap(home, Slipway);
        home.Click("Travel");
        Assert.Null(World.Current.FindAll<Button>().Find(static button => button.Object.Name == "rushButton"));
        home.Pass(TimeSpan.FromSeconds(65));

        Tap(home, Haven);
        home.Click("Travel");
        home.Game.Frames(60);
        // The ship's orders stay open when the map moves to the ship, and close when it is dragged away.
        var orders = View.voyage.selectionMenu.Object;
        GalaxySceneController.Instance!.PanToShip();
        View.voyage.PlayerShipSelected();
        home.Game.Frames(100);
        Assert.True(orders.Active);
        // A seventh of the window right of the middle.
        var entity = GalaxySceneController.Instance.playerShipEntity!;
        Assert.Equal(Screen.Current.Width * 9 / 14f,
            GalaxySceneController.Instance.gameCamera.ToScreen(entity.Object.Position).X, 10f);
        home.Drag(new(640, 560), new(600, 520));
        Assert.False(orders.Active);
        Tap(home, Haven);
        home.Click("rushButton");
        Assert.True(entity.isWarping);
        home.Game.Frames(120);
        Assert.Equal((false, GalaxySceneController.Instance.map.Node(Haven)!.Place), (entity.isWarping, entity.Place));
        home.Settle();
        var ship = ShipManager.Instance.PlayerShip!;
        Assert.Equal((false, Haven, Haven), (ship.IsTraveling, ship.DestinationStarSystemId, ship.NextStarSystemId));
        Assert.Equal(Haven, View.selectedSystemNodeEntity.OrNull()?.Id);
        Assert.Equal(ship.DestinationStarSystemId, ShipManager.ParseShip<QVMainShip>(System.Xml.Linq.XElement.Parse(
                home.Ask($"/ShipService/GetShipByUserId?userId={UserManager.Instance.user.Id}"))
            .Element("Ship")!.ToString()).DestinationStarSystemId);
        home.BothCountTheSame();
    }

    [Fact]
    public void The_panel_of_a_ship_closes_once_others_have_beaten_it()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fly?captain=Zero");
        home.Ask($"/TestService/Arrive?starSystemId={Lantern}");
        home.ComeBackAfter(TimeSpan.Zero);
        MenuPanelController.CloseAllMenuPanels();
        home.Click("Galaxy");
        home.Game.Frames(150);
        home.Click("Inspect");
        MenuPanelController.GetOpenMenuPanelOfType<MarkerInfoMenuPanel>()!
            .markerShipEntity.ShipMarker.SystemMarker.CompletionDate = SharedManager.CurrentTime();
        home.Game.Frames(120);
        Assert.Null(MenuPanelController.GetOpenMenuPanelOfType<MarkerInfoMenuPanel>());
    }

    [Fact]
    public void A_trader_sells_and_a_ship_that_was_beaten_leaves_its_box()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fly?captain=Zero");
        home.Ask($"/TestService/Arrive?starSystemId={Rustbelt}");
        home.Give("mineral:2000|gas:2000");
        MenuPanelController.CloseAllMenuPanels();

        home.Click("Galaxy");
        home.Game.Frames(150);
        var ship = ShipManager.Instance.PlayerShip!;
        var gas = ship.TotalGas;
        foreach (var text in (string[])["Inspect", "VISIT", "400", "Yes", "OK"]) home.Click(text);
        Assert.Equal(400, gas - ship.TotalGas);
        MenuPanelController.CloseAllMenuPanels();
        home.Game.Frames(30);

        // From here it is out of sight.
        View.SystemTextLinkClicked(Haven);
        home.Game.Frames(60);
        Tap(home, Lantern);
        home.Click("Travel");
        home.Pass(TimeSpan.FromSeconds(250));
        var trophies = UserManager.Instance.user.Trophy;
        home.Click("Inspect");
        home.Click("ENGAGE");
        home.Game.Frames(300);
        home.Settle();
        home.Click("Attack");
        home.Until(static () => Scenes.Current.ActiveName == "BattleScene", 0.05);
        home.Until(static () => BattleFrameController.battleRunning, 0.05);
        home.Until(static () => BattleSceneController.Instance!.battle.frames.battleAlreadyEnded, 0.05);
        Assert.Equal(OutcomeType.AttackerWon, BattleManager.Instance.currentBattleReport!.battleOutcome);
        home.LeaveBattle();
        MenuPanelController.CloseAllMenuPanels(); // the news, which was waiting
        Assert.Equal(trophies, UserManager.Instance.user.Trophy);

        ship = ShipManager.Instance.PlayerShip!;
        var minerals = ship.TotalMinerals;
        home.Click("Galaxy");
        home.Game.Frames(150);
        home.Click("Collect");
        home.Click("OK");
        Assert.Equal(1500, ship.TotalMinerals - minerals);
        home.BothCountTheSame();
    }

    [Fact]
    public void Zooming_on_the_way_to_a_star_still_ends_in_the_close_view()
    {
        using var home = new HomeGame();
        for (var i = 0; i < 2; i++)
        {
            home.Click("Galaxy");
            home.Game.Frames(120);
            Assert.Equal(Haven, View.selectedSystemNodeEntity.OrNull()?.Id);
            Assert.NotNull(View.selection.Chosen);
            View.SystemNodeClicked(GalaxySceneController.Instance!.map.Node(Slipway)!);
            home.Game.Frames(3);
            home.Hand.Scroll(new Vector2(600, 300), 1);
            home.Game.Frames(60);
            Assert.NotNull(View.selection.Chosen);
            home.Click("Ship");
            home.Game.Frames(60);
        }
    }

    [Fact]
    public void A_double_click_opens_what_a_click_opens()
    {
        using var home = new HomeGame();
        Twice(home.Hud.resourcePanel.mineralPanel.Object);
        Assert.Equal((int)ResourcePanel.Kind.Minerals, home.Hud.resourcePanel.resourcesSubMenuSelection);
        home.Click("Galaxy");
        home.Game.Frames(200);
        View.info.SetSystemInfoDropdownPanelState(false);
        Twice(View.info.title.Object);
        Assert.True(View.info.more.Active);
        Twice(View.hud.missionListPanel.titleText.Object);
        Assert.True(View.hud.missionListPanel.selectionDropdownPanel.Object.Active);

        void Twice(SceneObject thing)
        {
            home.Hand.Click(thing);
            home.Game.Frames(15);
            home.Hand.Click(thing);
            home.Game.Frames(30);
        }
    }

    [Fact]
    public void Missions_circle_their_star_but_stop_under_the_pointer()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(200);
        var planet = World.Current.Find<GSPlanetCanvas>()!;
        Assert.True(Moves());
        home.Hand.MoveTo(Hand.Middle(planet.missionPanel.closedCard));
        Assert.False(Moves());
        home.Hand.Click(planet.missionPanel.closedCard);
        home.Hand.MoveTo(Vector2.One);
        Assert.False(Moves());
        planet.missionPanel.Toggle();
        Assert.True(Moves());

        bool Moves()
        {
            var place = planet.Object.LocalPosition;
            home.Game.Frames(60);
            return planet.Object.LocalPosition != place;
        }
    }

    [Fact]
    public void Collecting_a_stars_share_asks_first_if_some_of_it_would_be_lost()
    {
        const int Star = 5;
        using var home = new HomeGame();
        home.Ask("/TestService/Fleet?rank=Major");
        home.Ask($"/TestService/Own?starSystemId={Star}");
        home.ComeBackAfter(TimeSpan.FromDays(1.1));
        home.Give($"mineral:{Ship().MineralCapacity - Ship().TotalMinerals - 100}");
        SystemDetailPanel.Open(
            GalaxyManager.Instance.galaxyMap.Details.First(static star => star.StarSystemId == Star));
        foreach (var (answer, space) in ((string, int)[])[("Cancel", 100), ("Continue", 0)])
        {
            home.Settle();
            home.Click("Collect");
            home.Click(answer);
            Assert.Equal(space, Ship().MineralCapacity - Ship().TotalMinerals);
        }

        static QVMainShip Ship() => ShipManager.Instance.PlayerShip!;
    }

    [Fact]
    public void Ore_can_be_ready_while_the_map_is_open_and_quick_taps_collect_it_once()
    {
        using var home = new HomeGame();
        home.Ask($"/TestService/Arrive?starSystemId={Greenhouse}");
        home.Give("gas:1");
        MenuPanelController.CloseAllMenuPanels();
        home.Click("Galaxy");
        home.Game.Frames(150);
        home.Pass(TimeSpan.FromMinutes(31));
        home.Game.Frames(300);
        home.Settle();
        var collect = World.Current.Find<GalaxyMapInfoMarkerPanel>()!.markerButton;
        Assert.Equal("Collect", collect.Object.GetBelow<Label>()!.Text);
        // The tap was meant for the ore: the star's finds, which nobody has seen yet, stay.
        home.Click(Hand.Middle(collect.Object));
        home.Click("Thanks");
        home.Hand.MoveTo(Hand.Middle(collect.Object));
        Assert.Equal(Sprites.Current.Find("button.green.highlighted"), collect.Get<Image>()!.Sprite);

        var minerals = ShipManager.Instance.PlayerShip!.TotalMinerals;
        var ore = GalaxySceneController.Instance!.map.systemMarkerEntitiesDictionary.Values.First(static entity =>
            entity.SystemMarker is { MarkerType: MarkerType.Mining, DestinationStarSystemId: Greenhouse });
        for (var i = 0; i < 2; i++) View.markers.SystemMarkerClicked(ore);
        home.Settle();
        Assert.Single(World.Current.FindAll<Label>()
            .FindAll(static label => label.IsRunning && label.Text == "You have received:"));
        Assert.Equal(300, ShipManager.Instance.PlayerShip!.TotalMinerals - minerals);
        home.Click("OK");
        home.BothCountTheSame();
    }

    /// <summary>Hurrying ore that is out of reach would be money wasted.</summary>
    [Theory]
    [InlineData(Slipway, true), InlineData(Cinder, false)]
    public void Mining_can_be_rushed_from_afar_at_stars_that_the_ship_can_reach(int star, bool isOffered)
    {
        using var home = new HomeGame();
        OpenMap(home);
        var (map, ends) = (GalaxySceneController.Instance!.map, SharedManager.CurrentTime().AddHours(3));
        map.CreateGalaxyMarker(new QVSystemMarker
        {
            StarSystemMarkerId = 77, MarkerType = MarkerType.Mining, DestinationStarSystemId = star,
            NextStarSystemId = star, CompletionDate = ends, ExpiryDate = ends,
        });
        View.markers.SystemMarkerClicked(map.systemMarkerEntitiesDictionary[77]);
        Assert.Equal(isOffered, World.Current.FindAll<Label>()
            .Exists(static label => label.IsRunning && label.Text.StartsWith("Speed up", StringComparison.Ordinal)));
    }

    /// <summary>Both lie under the pointer.</summary>
    [Fact]
    public void A_tap_on_something_beside_a_star_counts_for_that_and_not_for_the_star()
    {
        using var home = new HomeGame();
        OpenMap(home);
        var map = GalaxySceneController.Instance!.map;
        var now = SharedManager.CurrentTime();
        map.CreateGalaxyMarker(new QVSystemMarker
        {
            StarSystemMarkerId = 77, MarkerType = MarkerType.Mining, DestinationStarSystemId = Slipway,
            NextStarSystemId = Slipway, CompletionDate = now.AddHours(1), ExpiryDate = now.AddHours(1)
        });
        home.Game.Frames(2);
        var (ore, tapped) = (map.systemMarkerEntitiesDictionary[77], false);
        ore.buttonClickedAction = () => tapped = true;
        home.Click(GalaxySceneController.Instance.gameCamera.ToScreen(ore.Object.Position
            + (map.Node(Slipway)!.Object.Position - ore.Object.Position) * 0.2f));
        Assert.Equal((true, null), (tapped, View.selectedSystemNodeEntity.OrNull()?.Id));
    }

    [Fact]
    public void A_war_that_is_over_disappears_from_the_open_map()
    {
        using var home = new HomeGame();
        home.Click("Galaxy");
        home.Game.Frames(150);
        var now = SharedManager.CurrentTime();
        var war = new QVSystemMarker
        {
            StarSystemMarkerId = 77, MarkerType = MarkerType.Engagement, DestinationStarSystemId = Haven,
            NextStarSystemId = Haven, CompletionDate = now.AddSeconds(20), ExpiryDate = now.AddSeconds(20)
        };
        GalaxySceneController.Instance!.map.CreateGalaxyMarker(war);
        Assert.Contains(77, GalaxySceneController.Instance.map.systemMarkerEntitiesDictionary.Keys);
        home.Pass(TimeSpan.FromSeconds(30));
        home.Game.Frames(90);
        Assert.DoesNotContain(77, GalaxySceneController.Instance.map.systemMarkerEntitiesDictionary.Keys);
    }

    [Fact]
    public void Seen_from_afar_names_keep_their_size_and_stars_are_easier_to_tap()
    {
        using var home = new HomeGame();
        OpenMap(home);
        var (view, star) = (GalaxySceneController.Instance!.view, GalaxySceneController.Instance.map.Node(Haven)!);
        Vector2 Size(SceneObject thing) =>
            GalaxySceneController.Instance!.gameCamera.ToScreen(thing.ToWorldPoint(new(thing.Rect.XMax, thing.Rect.YMax,
                0))) - GalaxySceneController.Instance.gameCamera.ToScreen(thing.ToWorldPoint(new(thing.Rect.X,
                    thing.Rect.Y, 0)));
        Assert.Equal(2, view.Distance);
        Assert.InRange(star.systemNameText.Alpha, 0.5f, 1);
        var (name, picture) = (Size(star.systemNameText.Object), Size(star.picture.Object));
        home.Hand.Scroll(new Vector2(700, 250), 1);
        home.Game.Frames(60);
        Assert.Equal(1, view.Distance);
        Assert.InRange(Vector2.Distance(name, Size(star.systemNameText.Object)), 0, 0.1f);
        Assert.InRange(Vector2.Distance(picture, Size(star.picture.Object)), 0, 0.1f);

        home.Hand.Scroll(new Vector2(700, 250), -1);
        home.Game.Frames(60);
        home.Click(GalaxySceneController.Instance.gameCamera.ToScreen(star.Object.Position)
            + picture * new Vector2(0.4f, 0));
        Assert.Equal(Haven, View.selectedSystemNodeEntity.OrNull()?.Id);
    }

    [Fact]
    public void A_double_click_undoes_nothing_on_the_map()
    {
        using var home = new HomeGame();
        OpenMap(home);
        var map = GalaxySceneController.Instance!.map;
        var star = map.Node(Slipway)!;
        var color = star.picture.Color;
        home.Hand.Click(At(star.Object));
        // The closer look comes while the button is held once more.
        home.Hand.Press(At(star.Object));
        home.Game.Frames(40);
        home.Hand.Release();
        home.Click("Travel");
        home.Game.Frames(60);
        View.ResetUIToDefault();
        home.Game.Frames(60);
        Assert.Equal(color, star.picture.Color);

        var (ship, orders) = (map.playerShipEntity!.Object, View.voyage.selectionMenu.Object);
        for (var i = 0; i < 2; i++) home.Hand.Click(At(ship));
        Assert.True(orders.Active);
        home.Game.Frames(60);
        home.Hand.Click(At(ship));
        Assert.False(orders.Active);

        static Vector2 At(SceneObject thing) => GalaxySceneController.Instance!.gameCamera.ToScreen(thing.Position);
    }

    [Fact]
    public void A_mission_already_played_today_says_so_before_the_player_flies_there()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/ReadyFor?missionDesignId=3");
        home.ComeBackAfter(TimeSpan.Zero);
        MenuPanelController.CloseAllMenuPanels();
        UserManager.Instance.user.DailyMissionsAttemptedString = "3,3";
        home.Click("Galaxy");
        home.Game.Frames(200);
        Assert.Equal(["Rustbelt - Toll Collectors"], World.Current.FindAll<MissionListSelection>()
            .Where(static row => row.travelTimeText.Text == "Tomorrow").Select(static row => row.nameText.Text));
    }

    private static void OpenMap(HomeGame home)
    {
        home.Click("Galaxy");
        home.Game.Frames(200);
        View.ResetUIToDefault();
        home.Game.Frames(60);
    }

    private static GalaxySceneView View => GalaxySceneView.Instance!;

    private static void Tap(HomeGame home, int star)
    {
        var node = GalaxySceneController.Instance!.map.Node(star)!;
        home.Click(GalaxySceneController.Instance.gameCamera.ToScreen(node.Object.Position));
        home.Game.Frames(60);
    }
}
