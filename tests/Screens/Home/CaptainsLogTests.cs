using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class CaptainsLogTests
{
    [Fact]
    public void After_an_attack_the_returning_player_finds_it_in_the_log_and_closes_one_panel()
    {
        using var home = new HomeGame();
        ShipManager.Instance.PlayerShip!.ShipDesignId = SampleShip.Osprey;
        Preferences.Current.SetInt("LastSeenNewsIndex", SettingsManager.Instance.GetNewsLastIndex());
        Preferences.Current.SetInt("LastSeenSeasonDesignId", SeasonManager.CurrentActiveSeasonDesign!.SeasonDesignId);
        Preferences.Current.SetString("PreviousLoginDate", "2026-01-01");
        SampleAttacks.AddToLog();
        // A match among friends is no attack.
        var practice = SampleAttacks.One(3, "Quill", OutcomeType.AttackerWon);
        practice.BattleType = BattleType.Friendly;
        BattleManager.Instance.ParseBattleToCollection(practice.Serialize());

        home.Hud.login.ShowAnnouncementsMenuPanel();
        home.Settle();
        var log = Assert.IsType<AnnouncementsMenuPanel>(MenuPanelController.GetVisibleMenuPanel());
        var rows = log.starlogList.GetAll<StarlogMenuItem>().ToList();
        Assert.Equal(["Pell", "Ooma"], rows.Select(static row => row.QvBattle.AttackingShipName));

        // Members of a fleet choose whom to show it to, as long as they see the row.
        UserManager.Instance.user.AllianceId = 1;
        home.Click(rows[0].shareButton.Object);
        Assert.True(log.shareReplayControlPanel.Object.Active);
        rows[0].Object.GetAbove<ScrollArea>()!.Offset += Vector2.UnitY;
        home.Settle();
        Assert.False(log.shareReplayControlPanel.Object.Active);
        home.Hand.Key(Key.Escape);
        home.Settle();
        Assert.False(MenuPanelController.IsMenuPanelOpen);
    }

    [Fact]
    public void An_empty_log_says_whether_an_update_has_emptied_it()
    {
        using var home = new HomeGame();
        LadderMenuPanel.Open(LadderMenuTab.Starlog);
        home.Settle();
        var log = World.Current.Find<StarlogPanel>()!;
        Assert.Equal("No battles yet.", log.nobody.text.Text);
        SettingsManager.Instance.settings.ReplayAvailableDate = SharedManager.CurrentTime();
        SampleAttacks.AddToLog();
        log.ShowKind(StarlogPanel.BattleKind.Players);
        Assert.Equal("Battles from before the update can't be watched any more.", log.nobody.text.Text);
        Assert.True(log.nobody.Object.Active);
        log.ShowKind(StarlogPanel.BattleKind.Missions);
        Assert.Equal("No battles yet.", log.nobody.text.Text);
    }

    [Fact]
    public void The_way_back_from_a_replay_leads_to_the_same_kind_of_battles()
    {
        using var home = new HomeGame();
        LadderMenuPanel.Open(LadderMenuTab.Starlog);
        home.Settle();
        World.Current.Find<StarlogPanel>()!.ShowKind(StarlogPanel.BattleKind.Engagements);
        var wayBack = MenuPanelController.GetVisibleMenuPanel()!.WayBack!;
        MenuPanelController.CloseAllMenuPanels();
        home.Settle();
        wayBack();
        home.Settle();
        Assert.True(World.Current.Find<StarlogPanel>()!.kinds[(int)StarlogPanel.BattleKind.Engagements].IsSelected);
    }

    [Fact]
    public void The_rewards_of_a_login_are_shown_once()
    {
        using var home = new HomeGame();
        UserManager.loginRewardsString = "gas:250|item:70x3";
        home.Hud.login.ShowAnnouncementsMenuPanel();
        home.Settle();
        home.Click("250x Gas");
        home.Click("OK");
        home.Hud.login.ShowAnnouncementsMenuPanel();
        home.Settle();
        Assert.False(AlertController.IsAnyAlertOpen);
    }

    [Fact]
    public void The_log_can_be_closed_and_opened_again_at_once()
    {
        using var home = new HomeGame();
        for (var i = 0; i < 2; i++)
        {
            home.Hud.OpenMenuPanel(nameof(AnnouncementsMenuPanel));
            home.Game.Frames(10);
            Assert.True(MenuPanelController.GetOpenMenuPanelOfType<AnnouncementsMenuPanel>() is { isShown: true });
            MenuPanelController.GetOpenMenuPanelOfType<AnnouncementsMenuPanel>()!.CloseMenu();
        }
    }

    [Fact]
    public void The_log_names_a_new_ship_in_the_language_chosen_since()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fly?captain=Gant");
        home.ComeBackAfter(TimeSpan.Zero);
        Assert.Equal("Albatross", NewShipNotification.Arrived?.ShipDesignName);
        GameController.ChangeLocalizationLanguage("de");
        home.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        home.ArriveAtHome();
        Assert.Equal("Albatros", NewShipNotification.Arrived?.ShipDesignName);
    }

    [Fact]
    public void A_new_player_on_the_device_has_a_log_of_their_own()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fly?captain=Gant");
        home.ComeBackAfter(TimeSpan.Zero);
        home.Hud.OpenMenuPanel(nameof(AnnouncementsMenuPanel));
        home.Settle();
        Assert.NotNull(NewShipNotification.Arrived);
        home.ComeBackAfter(TimeSpan.Zero);
        Assert.True(AnnouncementsMenuPanel.alreadySeenThisSession);
        Preferences.Current.SetInt("LastReadSystemMessagesDate", 300_000_000);
        MessageManager.MarkFleetChatRead();

        UserManager.Instance.NewAccount(null);
        home.Settle();
        GameController.ChangePlayer();
        home.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        home.ArriveAtHome();
        Assert.Equal((false, false, null), (AnnouncementsMenuPanel.alreadySeenThisSession,
            AnnouncementsMenuPanel.summariesCalculated, NewShipNotification.Arrived));
        Assert.Equal(0, Preferences.Current.GetInt("LastReadSystemMessagesDate"));
        Assert.False(Preferences.Current.HasKey("LastFleetChatReadDate"));
    }

    [Fact]
    public void Players_who_share_a_device_each_keep_track_of_what_they_have_seen()
    {
        using var home = new HomeGame();
        var (mother, child) = (new QVUser { Id = 101 }, new QVUser { Id = 102, Trophy = 60 });
        PlayerPreferences.SwitchTo(mother);
        Preferences.Current.SetInt(LeagueLevelUpController.STORE_KEY, 3);
        BattleManager.MarkLogSeen();
        PlayerPreferences.SwitchTo(child);
        Assert.False(Preferences.Current.HasKey(BattleManager.LogSeen));
        // Players who come from an older version or another device don't celebrate again.
        Assert.Equal(child.QvLeague!.LeagueId, Preferences.Current.GetInt(LeagueLevelUpController.STORE_KEY));
        Preferences.Current.SetInt(LeagueLevelUpController.STORE_KEY, 4);
        PlayerPreferences.SwitchTo(mother);
        Assert.True(Preferences.Current.HasKey(BattleManager.LogSeen));
        Assert.Equal(3, Preferences.Current.GetInt(LeagueLevelUpController.STORE_KEY));
        PlayerPreferences.SwitchTo(child);
        Assert.Equal(4, Preferences.Current.GetInt(LeagueLevelUpController.STORE_KEY));
    }

    /// <summary>Earlier versions knew the players of all servers but a friend's by their numbers alone.</summary>
    [Theory]
    [InlineData("7", "LastFleetChatReadDate")]
    [InlineData("1", "LastFleetChatReadDate of 7")]
    public void What_a_player_has_seen_is_kept_separately_for_each_server(string last, string seen)
    {
        using var game = new TestGame();
        Preferences.Credentials.SetString("GUID", "from before");
        Preferences.Current.SetString("PreferencesOf", last);
        Preferences.Current.SetString(seen, "2026-03-05");
        ServerAddress.Join("https://game.example.org");
        Assert.Equal("from before", UserManager.Instance.deviceKey);
        // What they see in one place later on counts there only, and is still known when they come back.
        foreach (var later in (string[])["2026-03-05", "2026-04-01"])
        {
            foreach (var place in (string[])["https://game.example.org", "http://127.0.0.1:5000", "home"])
            {
                var isHome = place == "home";
                ServerAddress.Start = isHome ? Task.CompletedTask : null;
                if (!isHome) ServerAddress.Join(place);
                PlayerPreferences.SwitchTo(new QVUser { Id = 7 });
                Assert.Equal(isHome ? "2026-03-05" : later, Preferences.Current.GetString("LastFleetChatReadDate"));
                if (!isHome) Preferences.Current.SetString("LastFleetChatReadDate", "2026-04-01");
            }
        }
    }

    [Fact]
    public void Players_who_share_a_device_dont_get_the_same_log_twice()
    {
        using var home = new HomeGame();
        var first = UserManager.Instance.user;
        home.Hud.OpenMenuPanel(nameof(AnnouncementsMenuPanel));
        home.Settle();
        UserManager.Instance.user = new QVUser { Id = first.Id + 1 };
        Assert.False(AnnouncementsMenuPanel.alreadySeenThisSession);
        UserManager.Instance.user = first;
        Assert.True(AnnouncementsMenuPanel.alreadySeenThisSession);
    }

    [Fact]
    public void News_after_a_new_ship_waits_until_the_player_isnt_busy()
    {
        using var home = new HomeGame();
        home.Ask("/TestService/Fly?captain=Gant");
        home.Give("mineral:1");
        home.Click(home.Seen(home.Room(RoomType.Research).Object));
        Assert.True(home.Hud.selectedObject.IsAlive());
        home.Game.Frames(300);
        Assert.False(MenuPanelController.IsMenuPanelOpen);
        home.Hand.Key(Key.Escape);
        home.Game.Frames(200);
        Assert.IsType<BPIntroMenuPanel>(MenuPanelController.GetVisibleMenuPanel());
        Assert.NotNull(MenuPanelController.GetOpenMenuPanelOfType<AnnouncementsMenuPanel>());
        Assert.Null(MenuPanelController.GetOpenMenuPanelOfType<WhatsNewMenuPanel>());
    }

    /// <summary>The display asks for the letters first, to count them.</summary>
    [Fact]
    public void Asking_for_letters_that_are_already_loading_waits_for_them()
    {
        using var home = new HomeGame();
        MessageManager.Instance.loadedChannels.Remove(ChatChannel.Inbox);
        home.Server.Trouble = static path => path.Contains("ListSystemMessages", StringComparison.Ordinal)
            ? new Trouble(After: TimeSpan.FromSeconds(0.5))
            : null;
        var shown = new List<string>();
        foreach (var who in (string[])["display", "news"])
            MessageManager.Instance.FetchInboxMessages(home.Hud.Object,
                new QVSDownloadCompletionHandler(home.Hud.Object, (_, success, _, _) => shown.Add($"{who} {success}")));
        Assert.Empty(shown);
        home.Settle();
        Assert.Equal(["display True", "news True"], shown);
    }

    [Fact]
    public void The_news_opens_at_the_newest_item_and_a_dot_leads_to_each()
    {
        using var home = new HomeGame();
        home.Hud.OpenMenuPanel(nameof(WhatsNewMenuPanel));
        home.Settle();
        var news = MenuPanelController.GetOpenMenuPanelOfType<WhatsNewMenuPanel>()!;
        var ids = PagedMenuPanel.infoItemsDictionary.Keys.ToList();
        Assert.Equal((ids.Max(), ids.Max()), (Shown(), WhatsNewMenuPanel.LastSeen));
        for (var page = 0; page < ids.Count; page++)
        {
            home.Click(Hand.Middle(news.circleButtons[page]));
            Assert.Equal(ids[page], Shown());
        }

        int Shown() => news.pageViewContent.GetAll<WhatsNewCell>()
            .Single(page => MathF.Abs(Hand.Middle(page.Object).X - Hand.Middle(news.pageView.Object).X) < 2)
            .InfoItem!.InfoItemId;
    }

    [Theory]
    [InlineData(1, "1 new rookie has joined the galaxy today.")]
    [InlineData(2, "2 new rookies have joined the galaxy today.")]
    public void One_newcomer_is_announced_in_the_singular_and_several_in_the_plural(int newcomers, string line)
    {
        using var home = new HomeGame();
        SettingsManager.Instance.settings.NewUserCount = newcomers;
        home.Hud.OpenMenuPanel(nameof(AnnouncementsMenuPanel));
        home.Settle();
        var log = MenuPanelController.GetOpenMenuPanelOfType<AnnouncementsMenuPanel>()!;
        Assert.Contains(line,
            log.newsExtrasPanel.GetAll<AnnouncementsMenuNewsLog>().Select(static row => Markup.Strip(row.text.Text)));
    }

    /// <summary>The operator has ended the registration, so no password opens the ship any more.</summary>
    [Fact]
    public void A_player_let_in_by_the_operator_is_asked_once_to_register()
    {
        using var home = new HomeGame();
        foreach (var (protection, isAboard, isAsked) in ((AuthenticationType, bool, bool)[])
        [
            (AuthenticationType.Basic, false, false), (AuthenticationType.JWT, true, false),
            (AuthenticationType.JWT, false, true), (AuthenticationType.JWT, false, false),
        ])
        {
            (UserManager.Instance.user.AuthenticationType, UserManager.stationLogin) = (protection, isAboard);
            home.Hud.login.ShowAnnouncementsMenuPanel();
            home.Game.Frames(120);
            home.Settle();
            var panel = World.Current.Find<FeatureLockedPanel>();
            Assert.Equal((isAsked, isAsked), (panel is { IsRunning: true },
                panel?.descriptionText.Text == "REGISTER, so that your ship can find you again."));
            if (!isAsked) continue;
            home.Click("Register");
            Assert.True(World.Current.Find<OptionsMenuPanel>()!.accountForm.ActiveInScene);
            MenuPanelController.CloseAllMenuPanels();
            panel!.Object.Destroy();
            home.Settle();
        }
        UserManager.stationLogin = false;
    }

    [Theory]
    [InlineData("2026-03-17", null)]
    [InlineData("2026-03-18", "NewsFrame02 7 days until March Tournament starts!")]
    [InlineData("2026-03-24T12:00", "NewsFrame02 March Tournament starts tomorrow!")]
    [InlineData("2026-03-25T09:00", "NewsFrame03 March Tournament has started!")]
    [InlineData("2026-03-28", "NewsFrame02 3 days until March Tournament ends!")]
    [InlineData("2026-03-31T20:00", "NewsFrame03 March Tournament ends today!")]
    // In Kathmandu it begins at 5:45 in the morning, in Honolulu it ends at two in the afternoon.
    [InlineData("2026-03-24T17:00", "NewsFrame02 March Tournament starts tomorrow!", 5.75)]
    [InlineData("2026-03-24T20:00", "NewsFrame03 March Tournament starts today!", 5.75)]
    [InlineData("2026-03-31T05:00", "NewsFrame02 March Tournament ends tomorrow!", -10)]
    [InlineData("2026-03-31T20:00", "NewsFrame03 March Tournament ends today!", -10)]
    public void A_tournament_is_announced_from_a_week_before_until_its_last_day(string now, string? line,
        double hoursAhead = 0)
    {
        using var game = new TestGame();
        var zone = TimeZoneInfo.CreateCustomTimeZone("There", TimeSpan.FromHours(hoursAhead), null, null);
        var news = NewsCalendar.Tournament(DateTime.Parse(now, System.Globalization.CultureInfo.InvariantCulture),
            new DateTime(2026, 3, 25), zone);
        Assert.Equal(line, news is { } shown ? $"{shown.Frame} {shown.Text}" : null);
    }
}
