using System.Text.Json;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>Two fleets that play at once: one attacks a star of the other.</summary>
public sealed class WarBetweenTwoTests
{
    private const int Cinder = 5, SupportMissile = 35;

    [Fact]
    public void The_attacked_fleet_sees_the_war_and_joins_it_and_the_attackers_see_that()
    {
        using var ada = new HomeGame();
        using var brann = new HomeGame(on: ada);
        using (brann.Turn())
        {
            Prepare(brann);
            brann.Ask($"/TestService/Own?starSystemId={Cinder}");
            MenuPanelController.CloseAllMenuPanels();
            brann.Click("Galaxy");
            brann.Game.Frames(200);
        }

        int war;
        using (ada.Turn())
        {
            Prepare(ada);
            war = Raid(ada);
            Assert.Equal("2/2", Panel.defenderGroupCountText.Text);
            Assert.True(Panel.rewardPanel.Active);
        }

        using (brann.Turn())
        {
            brann.HearNews();
            Assert.Contains(GalaxySceneController.Instance!.map.systemMarkerEntitiesDictionary.Values,
                entity => entity.SystemMarker.EngagementId == war);
            Assert.Contains(World.Current.FindAll<MissionListSelection>(),
                static row => row.nameText.Text.Contains("Raid", StringComparison.Ordinal));
            Open(brann, war);
            Assert.False(Panel.rewardPanel.Active);
            brann.Click("Join");
            brann.Click("Yes");
            Assert.NotNull(Panel.engagement.PlayerEngagementGroupUser);
        }

        using (ada.Turn())
        {
            ada.HearNews();
            Assert.Equal("3/3", Panel.defenderGroupCountText.Text);
            Assert.Contains(World.Current.FindAll<EngagementMember>(),
                static mate => mate.memberNameText.Text == "Captain");

            // News that comes while an answer is under way is newer than the answer.
            var newer = BattleManager.ParseEngagement(Panel.engagement.Serialize());
            newer.AttackingPoints = 7;
            newer.AttackingEngagementGroup!.EngagementGroupUsers!.Add(new EngagementGroupUser
            {
                EngagementGroupUserName = "Juniper", PowerScore = newer.AttackingEngagementGroup.PowerLimit - 1
            });
            Assert.True(Panel.joinButton.Object.Active);
            Engagement? answer = null;
            BattleManager.Instance.GetEngagement(war, (found, _) => answer = found);
            var news = JsonSerializer.Serialize(new
            {
                MessageType = "System", ActivityType = "ModelUpdate",
                ActivityArgument = newer.Serialize().Replace("\"", "\\\"", StringComparison.Ordinal)
            });
            PusherManager.Instance.HandlePusherChannelEvent(
                JsonSerializer.Serialize(new { @event = "message", data = news }));
            ada.Settle();
            Assert.Equal(7, answer?.AttackingPoints);
            // Another member has taken the place in the meantime.
            ada.Game.Frames(120);
            Assert.Equal((false, "Your side has a power limit, and your ship would exceed it."),
                (Panel.joinButton.Object.Active, Panel.middleText.Text));
        }
    }

    [Fact]
    public void Attackers_are_warned_of_a_support_missile_and_meet_the_starbase()
    {
        using var ada = new HomeGame();
        using var brann = new HomeGame(on: ada);
        using (brann.Turn())
        {
            Prepare(brann);
            brann.Ask($"/TestService/Own?starSystemId={Cinder}");
            brann.GoAboard();
            brann.Ask("/TestService/Give?rewards=supply:2000");
            var missile = Designs.Find<RoomDesign>(SupportMissile)!;
            AboardTests.Build(brann, missile);
            SharedManager.ForceRestart();
            brann.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
            brann.ComeBackAfter(TimeSpan.FromSeconds(missile.ConstructionTime));
        }

        int war;
        using (ada.Turn())
        {
            Prepare(ada);
            war = Raid(ada);
            ada.Click("Join");
            ada.Click("Yes");
        }

        using (brann.Turn())
        {
            Open(brann, war);
            brann.Click("Join");
            brann.Click("Yes");
        }

        using (ada.Turn())
        {
            ada.HearNews();
            var member = Assert.Single(World.Current.FindAll<EngagementMember>(),
                static member => member.memberNameText.Text == "Captain <color=yellow>+ Support Missile</color>");
            ada.Click(member.card.Object);
            ada.Hand.Click(member.attackButton.Object);
            ada.Game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
            ada.Game.Until(static () => World.Current.Find<InspectUI>()
                is { matchmakingStartBattleButton: { IsRunning: true, IsUsable: true } });
            var opponent = World.Current.Find<OpponentView>()!.matches.targetShipEntity!;
            Assert.True(opponent.shipExterior.LocalScale.X < 0, "The opponent's ship looks away.");
            Assert.True(opponent.gridMap.isFlipped, "The opponent's rooms lie beside its hull.");
            ada.Hand.Click(World.Current.Find<InspectUI>()!.matchmakingStartBattleButton.Object);
            ada.Game.Until(static () => Scenes.Current.ActiveName == "BattleScene");
            ada.Until(static () => BattleFrameController.battleRunning, 0.05);
            Assert.Equal([SupportMissile],
                World.Current.Find<StationEntity>()!.stationRoomDesigns.Select(static room => room.RoomDesignId));
        }
    }

    [Fact]
    public void After_a_scan_the_opponent_can_still_be_attacked()
    {
        using var game = new HomeGame();
        Prepare(game);
        game.Give("research:9");
        Raid(game);
        game.Click("Join");
        game.Click("Yes");
        var guard = World.Current.FindAll<EngagementMember>()
            .Find(static member => member.engagementGroupUser.UserType == UserType.Mission)!;
        game.Click(guard.card.Object);
        game.Hand.Click(guard.attackButton.Object);
        game.Game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
        game.Game.Until(static () =>
            World.Current.Find<InspectUI>() is { scanButton: { IsRunning: true, Interactable: true } });
        var panel = World.Current.Find<InspectUI>()!;
        Assert.True(panel.matchmakingStartBattleButton is { IsRunning: true, IsUsable: true });
        game.Hand.Click(panel.scanButton.Object);
        game.Game.Until(() => !MatchmakingController.isScanning);
        Assert.True(panel.matchmakingStartBattleButton is { IsRunning: true, IsUsable: true });
        BattleManager.Instance.selectedBattleItem = ShipManager.Instance.PlayerShip!.ItemsBelongingToShip[0];
        game.Hand.Click(panel.matchmakingStartBattleButton.Object);
        game.Game.Until(static () => Scenes.Current.ActiveName == "BattleScene");
        Assert.Null(BattleManager.Instance.selectedBattleItem);
    }

    /// <summary>The points aren't known before then: the panel would say "Defeat, 0 to 0".</summary>
    [Fact]
    public void A_panel_that_is_open_at_the_end_waits_for_the_last_fight()
    {
        using var game = new HomeGame();
        Prepare(game);
        var war = Raid(game);
        game.Click("Join");
        game.Click("Yes");
        game.ComeBackAfter(Panel.engagement.DurationTimeSpan - TimeSpan.FromMinutes(1));
        Open(game, war);
        var (self, guard) = (Panel.engagement.PlayerEngagementGroupUser!,
            Panel.engagement.DefendingEngagementGroup!.EngagementGroupUsers![0]);
        BattleManager.Instance.CreateEngagementBattle(war, self.EngagementGroupUserId, guard.EngagementGroupUserId,
            null);
        game.Settle();
        game.Pass(TimeSpan.FromMinutes(2));
        Assert.Equal(("Processing...", false), (Panel.engagementTimerText.Text, Panel.resultPanel.Active));
        MenuPanelController.CloseAllMenuPanels();
        Open(game, war);
        Assert.Contains(World.Current.FindAll<EngagementMember>(),
            static mate => mate is { statusPanel.Object.Active: true, statusText.Text: "In Battle" });
        BattleManager.Instance.FinaliseBattle(BattleManager.Instance.currentBattle!, 1, "", "", false, null);
        game.Settle();
        game.Game.Frames(360);
        game.Settle();
        Assert.Equal(("Completed", true), (Panel.engagementTimerText.Text, Panel.resultPanel.Active));
    }

    /// <summary>Most members are away when it ends.</summary>
    [Fact]
    public void A_war_can_be_opened_for_a_day_after_its_end_and_the_open_map_shows_that_it_is_over()
    {
        using var game = new HomeGame();
        Prepare(game);
        var war = Raid(game);
        var left = Panel.engagement.DurationTimeSpan;
        OpenMap(TimeSpan.Zero);
        Assert.Equal("There is an ongoing engagement in this system.", Row().descriptionText.Text);
        game.Pass(left + TimeSpan.FromMinutes(1));
        game.Game.Frames(130);
        Assert.Equal(Engagement.EndObstacle.Translate(), Row().descriptionText.Text);

        OpenMap(TimeSpan.FromHours(23));
        GalaxySceneView.Instance!.markers.SystemMarkerClicked(Marker()!);
        game.Settle();
        Assert.Equal((war, "Completed", true),
            (Panel.engagement.EngagementId, Panel.engagementTimerText.Text, Panel.resultPanel.Active));
        Assert.False(Panel.joinButton.Object.Active);

        OpenMap(TimeSpan.FromHours(1));
        Assert.Null(Marker());

        void OpenMap(TimeSpan later)
        {
            game.ComeBackAfter(later);
            MenuPanelController.CloseAllMenuPanels();
            game.Click("Galaxy");
            game.Game.Frames(200);
        }

        GalaxyMarkerEntity? Marker() =>
            GalaxySceneController.Instance!.map.systemMarkerEntitiesDictionary.Values.FirstOrDefault(entity =>
                entity.SystemMarker.EngagementId == war);
        static MissionListSelection Row() => World.Current.FindAll<MissionListSelection>()
            .Find(static row => row.nameText.Text.Contains("Raid", StringComparison.Ordinal))!;
    }

    private static EngagementPanel Panel => MenuPanelController.GetOpenMenuPanelOfType<EngagementPanel>()!;

    private static void Prepare(HomeGame game)
    {
        game.SkipComparison();
        game.Ask("/TestService/Fly?captain=Zero");
        game.Ask($"/TestService/Fleet?rank={AllianceMembership.FleetAdmiral}");
        game.Ask($"/TestService/Arrive?starSystemId={Cinder}");
        game.ComeBackAfter(TimeSpan.Zero);
    }

    /// <summary>Begins one from the starbase, and shows it at home.</summary>
    private static int Raid(HomeGame game)
    {
        var war = 0;
        game.GoAboard();
        game.Ask("/TestService/Give?rewards=supply:3000");
        GalaxyManager.Instance.CreateEngagementMarker(Cinder, EngagementType.Raid, 1000, (refusal, markers) =>
        {
            Assert.Null(refusal?.Message);
            war = markers.Find(static marker => marker.EngagementId != 0)!.EngagementId;
        });
        game.Settle();
        SharedManager.ForceRestart();
        game.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        game.ArriveAtHome();
        Open(game, war);
        return war;
    }

    private static void Open(HomeGame game, int war)
    {
        BattleManager.Instance.GetEngagement(war, static (found, _) => EngagementPanel.Open(found!));
        game.Settle();
    }
}
