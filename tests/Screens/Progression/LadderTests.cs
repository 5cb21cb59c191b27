using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class LadderTests
{
    [Fact]
    public void A_player_claims_an_achievement_once_and_finds_the_next_step()
    {
        using var home = new HomeGame();
        home.Give("research:1|research:5|research:8");
        home.ArriveAtHome();
        Assert.Equal(1, AchievementManager.GetNumberOfCollectableAchievements());
        var gas = ShipManager.Instance.PlayerShip!.TotalGas;
        LadderMenuPanel.defaultTab = LadderMenuTab.Achievements;
        home.Hud.OpenMenuPanel(nameof(LadderMenuPanel));
        home.Game.Frames(60);
        home.Click("1000");
        home.Game.Until(static () => AchievementManager.GetNumberOfCollectableAchievements() == 0);
        home.Game.Frames(10);
        Assert.Equal(gas + 1000, ShipManager.Instance.PlayerShip!.TotalGas);
        var cards = World.Current.FindAll<AchievementsMenuItem>();
        Assert.Contains(cards, static card => card.achievementNameText.Text == "Insatiable");
        Assert.DoesNotContain(cards, static card => card.collectButton.Object.ActiveInScene);
    }

    /// <summary>The game keeps the server's order among equals.</summary>
    [Fact]
    public void Tasks_only_for_large_ships_are_listed_first_in_their_category()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fly?captain=Zero");
        home.Restart();
        var levels = TaskManager.GetAllObjectiveTasks()
            .Where(static task => task.TaskDesign!.TaskCategory == TaskCategory.Standard)
            .Select(static task => task.TaskDesign!.MinShipLevel).ToList();
        Assert.True(levels[0] > levels[^1]);
        Assert.Equal(levels.OrderDescending(), levels);
    }

    [Fact]
    public void A_missing_rank_is_requested_again_now_and_then()
    {
        using var home = new HomeGame();
        UserManager.Instance.user.UserRanking = 5;
        home.Server.Trouble = static path => path.EndsWith("/FindUserRanking", StringComparison.Ordinal)
            ? new Trouble(Instead: "<FindUserRanking errorMessage=\"Later.\" />")
            : null;
        home.Hud.TrophyButtonClicked();
        home.Settle();
        for (var i = 0; i < 5; i++) home.Settle();
        lock (home.Server.Asked) Assert.InRange(
            home.Server.Asked.Count(static path => path.EndsWith("/FindUserRanking", StringComparison.Ordinal)), 1, 2);
        Assert.True(IsShown("Rank: Updating..."));
        home.Server.Trouble = static _ => null;
        home.Until(static () => UserManager.PlayerRankingsUpdated, 0.5);
        home.Settle();
        Assert.True(IsShown(UserManager.Instance.GetPlayerRankingText()));

        static bool IsShown(string text) =>
            World.Current.FindAll<Label>().Exists(label => label.IsRunning && label.Text == text);
    }

    /// <summary>No fleet takes part in the tournament then, but starbases can be raided.</summary>
    [Fact]
    public void A_world_that_begins_in_the_finals_lists_its_fleets()
    {
        using var home = new HomeGame(date: new DateTime(2026, 12, 25, 12, 0, 0, DateTimeKind.Utc));
        LadderMenuPanel.Open(LadderMenuTab.TopAlliances);
        home.Settle();
        Assert.NotEmpty(World.Current.FindAll<AllianceMenuSearchResultsSelection>());
    }

    [Fact]
    public void A_look_at_a_captain_leads_back_to_the_same_place_in_the_list()
    {
        using var home = new HomeGame();
        LadderMenuPanel.Open(LadderMenuTab.TopCaptains, 9);
        home.Game.Until(static () =>
            World.Current.FindAll<TopCaptainsMenuItem>().Exists(static row => row.indexText.Text == "12"));
        home.Settle();
        home.Hand.Click(World.Current.FindAll<TopCaptainsMenuItem>().First(static row => row.indexText.Text == "12")
            .inspectButton.Object);
        home.Game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
        home.Settle();
        home.Click("Back");
        home.ArriveAtHome();
        home.Game.Until(static () =>
            MenuPanelController.GetVisibleMenuPanel() is LadderMenuPanel { View: LadderMenuTab.TopCaptains });
        Assert.Equal(11, LadderMenuPanel.leaderboardDisplayRankPosition);
    }

    [Fact]
    public void A_player_who_has_raided_today_sees_when_the_next_raid_is_possible()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fleet?rank=FleetAdmiral");
        home.ComeBackAfter(TimeSpan.Zero);
        UserManager.Instance.user.ServerDailyRewardStatus |= (int)DailyRewardStatus.StarbaseRaid;
        LadderMenuPanel.Open(LadderMenuTab.TopAlliances);
        home.Settle();
        var rows = World.Current.FindAll<AllianceMenuSearchResultsSelection>();
        Assert.DoesNotContain(rows, static row => row.raidButton.Object.ActiveInScene);
        Assert.Contains(rows,
            static row => row.raidImmunityTimerText is { Object.ActiveInScene: true, Text: "Tomorrow" });
    }

    [Fact]
    public void The_raids_of_a_fleet_lead_back_to_the_leaderboard_that_it_was_found_in()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fleet?rank=FleetAdmiral");
        home.ComeBackAfter(TimeSpan.Zero);
        LadderMenuPanel.Open(LadderMenuTab.TopCaptains);
        AllianceMenuPanel.Open(UserManager.Instance.user.AllianceId);
        home.Settle();
        home.Click("Raids");
        home.Settle();
        Assert.Equal(LadderMenuTab.TopAlliances,
            Assert.IsType<LadderMenuPanel>(MenuPanelController.GetVisibleMenuPanel()).View);
    }

    [Theory]
    [InlineData(10, 1000, "Top 1%")]
    [InlineData(25, 1000, "Top 2%")]
    [InlineData(490, 1000, "Top 49%")]
    [InlineData(500, 1000, "Bottom 51%")]
    [InlineData(2000, 1000, "Bottom 1%")]
    [InlineData(3, 0, "Top 1%")]
    public void A_rank_is_shown_with_its_percentage_from_the_top_or_bottom(int rank, int active, string share)
    {
        using var game = new TestGame();
        var players = UserManager.Instance;
        (players.user.UserRanking, players.totalActiveUsers, players.totalUsers) = (rank, active, 900);
        Assert.Equal($"Rank: {rank} of 900 ({share} of active)", players.GetPlayerRankingText());
    }

    [Fact]
    public void Crew_that_the_player_has_met_have_a_profile_in_the_gallery()
    {
        using var home = new HomeGame();
        var met = DesignTables.CharacterDesigns.All.First(static design =>
            design.RootCharacterDesignId == design.CharacterDesignId
            && (design.Flags & (int)CharacterDesignFlagType.IsCrew) != 0);
        UserManager.Instance.user.UnlockedCharacterDesignIds.Add(met.CharacterDesignId);
        LadderMenuPanel.defaultTab = LadderMenuTab.CrewCategory;
        home.Hud.OpenMenuPanel(nameof(LadderMenuPanel));
        home.Settle();
        var gallery = World.Current.Find<LadderMenuPanel>()!.collectionLists[0];
        Assert.InRange(ScrolledBy(Key.DownArrow), 50, 150);
        Assert.Equal(0, ScrolledBy(Key.UpArrow));
        home.Click(Hand.Middle(gallery.Children[0]));
        Assert.Contains(World.Current.FindAll<MenuPanel>(),
            static panel => panel.Object.Name.StartsWith("CharacterInfoPopupPanel", StringComparison.Ordinal));

        float ScrolledBy(Key key)
        {
            home.Hand.Key(key, hold: true);
            home.Game.Frames(30);
            home.Hand.ReleaseKey(key);
            home.Game.Frames(2);
            return gallery.GetAbove<ScrollArea>()!.Offset.Y;
        }
    }

    [Fact]
    public void The_gallery_shows_a_hired_cadet_and_whom_to_look_for_next()
    {
        const int Cadet = 10, Ensign = 28;
        using var home = new HomeGame();
        home.Give($"character:{Cadet}");
        LadderMenuPanel.Open(LadderMenuTab.CrewCategory);
        home.Settle();
        var figures = World.Current.Find<LadderMenuPanel>()!.collectionLists[0].GetAll<CharacterUIEntity>()
            .Select(static figure => figure.Character.CharacterDesignId).ToList();
        Assert.Contains(Cadet, figures);
        Assert.Contains(Ensign, figures);
        Assert.True(figures.IndexOf(Cadet) < figures.IndexOf(Ensign));
    }

    /// <summary>On a dead line the pictures take minutes to fail.</summary>
    [Fact]
    public void A_gallery_whose_pictures_dont_load_can_be_left_and_opened_again()
    {
        using var home = new HomeGame();
        foreach (var path in DesignTables.Files.All.Select(static file => file.PathOnDevice).OfType<string>()
                .Where(File.Exists))
            File.Delete(path);
        home.Server.Trouble =
            static path => path.StartsWith("/assets/", StringComparison.Ordinal) ? new Trouble(IsSilent: true) : null;
        LadderMenuPanel.Open(LadderMenuTab.SkinsCategory);
        home.Game.Until(static () => AlertController.IsAnyAlertOpen);
        home.Hand.Key(Key.Escape);
        Assert.False(AlertController.IsAnyAlertOpen);
        var ladder = World.Current.Find<LadderMenuPanel>()!;
        Assert.True(ladder.collectiblesDefaultText.Active);
        home.Server.Trouble = static _ => null;
        ladder.ShowSkinsCategory();
        home.Settle();
        Assert.NotEqual(0, ladder.collectionLists[^1].Children.Count);
    }

    /// <summary>Captains of another people never serve here, and only one of a family counts.</summary>
    [Fact]
    public void Every_crew_collection_can_be_completed()
    {
        using var home = new HomeGame();
        home.Give("character:19|character:24");
        home.ArriveAtHome();
        CollectionManager.Instance.ProcessCharacterCollections(ShipManager.Instance.PlayerShip!.Characters,
            "MainScene");
        var user = UserManager.Instance.user;
        user.UnlockedCharacterDesignIds = [.. user.UnlockedCharacterDesignIds.Union(
            DesignTables.CharacterDesigns.All.Select(static design => design.CharacterDesignId))];
        LadderMenuPanel.Open(LadderMenuTab.CollectionsCategory);
        home.Settle();
        foreach (var banner in World.Current.FindAll<CollectionCategoryListItem>())
        {
            CollectionDetailPanel.Open(banner.collectionDesign!, includeUnlockedCount: true);
            home.Settle();
            var panel = World.Current.Find<CollectionDetailPanel>()!;
            var people = panel.characterContainer.Children.Count;
            Assert.Equal($"{banner.collectionDesign!.CollectionName} ({people}/{people})",
                panel.collectionNameText.Text);
            Assert.NotEqual(0, people);
            // Both of the Choir who aren't its captains are aboard.
            if (banner.collectionDesign.CollectionName == "The Choir")
                Assert.Contains("Maximum improvement reached", panel.collectionAbilityText.Text,
                    StringComparison.Ordinal);
            panel.CloseMenu();
            home.Settle();
        }
    }

    [Fact]
    public void A_finished_task_that_couldnt_be_announced_is_announced_after_the_next_start()
    {
        using var home = new HomeGame();
        home.SkipComparison();
        var tasks = TaskManager.Instance;
        var task =
            TaskManager.GetAllTasks().First(static held => held.TaskDesign is { TaskCategory: TaskCategory.Standard });
        var xml = $"<Tasks><Task TaskId=\"{task.TaskId}\" TaskDesignId=\"{task.TaskDesignId}\" ProgressValue=\"{task.TaskDesign!.ObjectiveAmount}\" BeginDate=\"{task.BeginDate:s}\" /></Tasks>";
        tasks.ParseTasks(xml);
        tasks.ClearData();
        tasks.ParseTasks(xml);
        Assert.Equal(1, tasks.GetTotalAvailableCompleteTask(out _));
        // Tasks whose reward was taken aren't announced any more.
        tasks.ParseTasks(xml.Replace(" ProgressValue", " Collected=\"True\" ProgressValue", StringComparison.Ordinal));
        Assert.Equal(0, tasks.GetTotalAvailableCompleteTask(out _));
        tasks.ClearTasksComplete(TaskManager.TaskContextEnum.Objective);
        tasks.ClearData();
        tasks.ParseTasks(xml);
        Assert.Equal(0, tasks.GetTotalAvailableCompleteTask(out _));
    }

    [Fact]
    public void Once_the_season_is_open_its_finished_tasks_are_announced_even_if_already_paid()
    {
        using var home = new HomeGame();
        home.Game.Until(static () => !MenuPanelController.IsMenuPanelOpen && AlertController.IsInputAvailable);
        var task = TaskManager.GetAllTasks()
            .First(static held => held.TaskDesign is { TaskCategory: TaskCategory.BattlePassSeason });
        string TasksXml(bool collected) =>
            $"<Tasks><Task TaskId=\"{task.TaskId}\" TaskDesignId=\"{task.TaskDesignId}\" ProgressValue=\"{task.TaskDesign!.ObjectiveAmount}\" BeginDate=\"{task.BeginDate:s}\" Collected=\"{collected}\" /></Tasks>";
        TaskManager.Instance.ParseTasks(TasksXml(collected: false));
        TaskManager.Instance.ParseTasks(TasksXml(collected: true));
        home.Game.Frames(600);
        Assert.False(World.Current.Find<FlashPanelBehaviour>().IsAlive());

        home.SkipComparison();
        ShipManager.Instance.PlayerShip!.ShipDesignId = DesignTables.ShipDesigns.All.First(static design =>
            design.ShipLevel == Constant.MinShipLevelForSeason).ShipDesignId;
        // A new league is celebrated first: the two don't overlap.
        var celebration =
            World.Current.Find<LeagueLevelUpController>()!.CreateLeagueEffect(LeagueManager.GetLeagueList()[1], true);
        AlertController.ShowNotification(new QVMessage());
        home.Game.Until(static () => World.Current.Find<FlashPanelBehaviour>().IsAlive());
        Assert.Equal((false, true), (celebration.IsAlive(), AlertController.IsTopFree));
        // Letters wait, too: they come to the same place.
        AlertController.ShowNotification(new QVMessage());
        Assert.True(AlertController.IsTopFree);
        home.Game.Until(static () => !AlertController.IsTopFree);
        Assert.False(World.Current.Find<FlashPanelBehaviour>().IsAlive());
    }
}
