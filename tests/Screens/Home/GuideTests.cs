/*
 * Tests the helpers that lead a player: the guide's arrow towards a goal, the tips spoken by a
 * character, and how both give way to lessons, menus and league announcements. Most tests start a
 * HomeGame, put the managers into the wanted state directly, let frames run and then look at what
 * is on screen. Target tells where the arrow points and Words what the dialog says. A check that
 * something stays away first runs a fixed number of frames, while a check that it comes waits with
 * Until.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class GuideTests
{
    [Theory]
    [InlineData(GuideType.None, new[] { GuideEvent.None }, GuideEvent.End)]
    [InlineData(GuideType.BuyRoom,
        new[] { GuideEvent.None, GuideEvent.ShopButtonClicked, GuideEvent.ShopRoomCategoryClicked },
        GuideEvent.ShopItemClicked)]
    [InlineData(GuideType.BuyRoom, new[] { GuideEvent.None, GuideEvent.ShopItemBuyButtonClicked }, GuideEvent.End)]
    [InlineData(GuideType.StartGuide,
        new[] { GuideEvent.None, GuideEvent.LadderButtonClicked, GuideEvent.LadderButtonClicked },
        GuideEvent.LadderAchievementButtonClicked)]
    public void A_guide_only_moves_forward(GuideType type, GuideEvent[] pressed, GuideEvent next)
    {
        var guide = new GuideHandler(type);
        Assert.Equal(next, pressed.Select(guide.GetNextEvent).Last());
    }

    [Fact]
    public void An_idle_player_is_led_to_the_achievements_and_from_there_to_the_first_goal()
    {
        using var home = new HomeGame();
        // No input for 600 frames is what makes the player idle and brings the arrow without a
        // request.
        home.Game.Frames(600);
        Assert.Equal("trophyButton", Target()?.Name);
        home.Click("trophyButton");
        home.Click("Achievements");
        Assert.Equal("achievementHintButton", Target()?.Name);
        home.Click("Hint");
        Assert.Equal("shopButton", Target()?.Name);
        home.Click("Shop");
        Assert.Equal("crewMenuButton", Target()?.Name);
        // Leaving the shop before the goal is reached has to take the arrow away, too.
        home.Hand.Key(Key.Escape);
        home.Settle();
        Assert.Null(Target());
    }

    [Fact]
    public void A_player_who_asks_for_the_way_between_two_lessons_sees_it_until_the_next_one()
    {
        using var home = new HomeGame();
        home.BeginLessons();
        // The step is set by hand and launched, which saves playing the lessons before it. This
        // one leaves the screen unlocked, so the menus below can be clicked.
        TutorialManager.CurrentStep = TutorialStep.AdvanceBattleMonitor;
        TutorialManager.LaunchTutorial();
        home.Settle();
        Assert.Equal((true, false), (TutorialManager.tutorialing, TutorialManager.ScreenLock));
        home.Click("trophyButton");
        home.Click("Achievements");
        home.Click("Hint");
        Assert.Equal("shopButton", Target()?.Name);

        // The next lesson locks the screen, and the arrow asked for earlier must be gone by then.
        TutorialManager.CurrentStep = TutorialStep.BattleEnd;
        TutorialManager.LaunchTutorial();
        home.Game.Frames(100);
        Assert.True(TutorialManager.ScreenLock);
        Assert.Null(Target());
    }

    [Fact]
    public void An_upgrade_is_shown_from_the_room_to_its_price()
    {
        using var home = new HomeGame();
        var quarters = home.Room(RoomType.Bedroom);
        // A goal made up for this test: the guide gets the root design of the quarters and the
        // level to reach, and has to find the room itself.
        GuideController.Instance.StartGuide(new AchievementDesign
        {
            GuideType = GuideType.UpgradeRoom, GuideArgument = quarters.RoomDesign!.RootRoomDesignId,
            AchievementGoal = 2
        });
        // The first target is the room in the scene; the later ones are buttons, compared by name.
        Assert.Equal(quarters.Object, Target());
        home.Click(home.Seen(quarters.Object));
        // The room's own buttons offer no upgrade, so the way has to lead through Details.
        Assert.DoesNotContain(World.Current.FindAll<ActionButton>(), static button => button.Subject is "Upgrade");
        home.Click("Details");
        Assert.Equal("roomMenuUpgradeRoomButton", Target()?.Name);
        home.Click("UPGRADE");
        Assert.Equal("roomsSubMenuBuyButton", Target()?.Name);
    }

    [Fact]
    public void A_player_who_skips_all_tips_gets_none_on_another_day()
    {
        using var home = new HomeGame();
        home.ForgetTips();
        home.Click("optionsButton");
        home.Game.Until(static () => TutorialTips.showingTip);
        home.Game.Frames(120);
        home.Click("Skip All Tips");
        home.Click("Yes");
        home.Game.Frames(60);
        Assert.False(TutorialTips.showingTip);
        home.ComeBackAfter(TimeSpan.FromDays(1));
        MenuPanelController.CloseAllMenuPanels();
        home.Settle();
        home.Click("messageButton");
        home.Game.Frames(120);
        // The open menu proves that the click arrived; without it, the missing tip would prove
        // nothing.
        Assert.Equal((true, false), (MenuPanelController.IsMenuPanelOpen, TutorialTips.showingTip));
    }

    [Fact]
    public void The_guide_gives_tips_only_to_an_idle_player_and_stays_until_she_is_tapped()
    {
        using var home = new HomeGame();
        home.ForgetTips();
        // In the shop nobody mentions what has happened at the ship; the tip comes another time.
        TutorialTips.ShowTip(TutorialTip.RemoveRoom);
        home.Click("Shop");
        home.Game.Frames(120);
        // The second value says that the tip does not count as given, so it can still come later.
        Assert.Equal((false, false),
            (TutorialTips.showingTip, TutorialTips.CheckTutorialTip(TutorialTip.RemoveRoom)));
        MenuPanelController.CloseAllMenuPanels();
        home.Settle();

        home.Click("optionsButton");
        // A held button counts as being busy: 120 frames bring no tip until it is released.
        home.Hand.Press(new Vector2(640, 360));
        home.Game.Frames(120);
        Assert.False(TutorialTips.showingTip);
        home.Hand.Release();
        home.Game.Until(static () => TutorialTips.showingTip);
        // Few enough frames that the line is still being written, which the next check confirms.
        home.Game.Frames(95);
        Assert.True(IsTyping());
        // A tap this early was meant for something else: it only completes the line at once.
        for (var i = 0; i < 2; i++)
        {
            // The first tap completes the line. The second follows 5 frames later and must not
            // close the tip either.
            home.Hand.Click(new Vector2(640, 500));
            home.Game.Frames(5);
            Assert.Equal((true, false), (TutorialTips.showingTip, IsTyping()));
        }
        home.Game.Frames(120);
        // After a longer pause Escape does close the tip, but not the menu beneath it, and the tip
        // now counts as given.
        home.Hand.Key(Key.Escape);
        home.Game.Frames(60);
        Assert.Equal((false, true, true), (TutorialTips.showingTip, MenuPanelController.IsMenuPanelOpen,
            TutorialTips.CheckTutorialTip(TutorialTip.Account)));

        // While a line is being written, its text contains a transparent colour tag; once the tag
        // is gone, the line is complete.
        static bool IsTyping() => Words.Contains("<color=#00000000>", StringComparison.Ordinal);
    }

    /// <summary>
    /// The lesson on the next ship lasts as long as the yard takes, and shows where the time is running.
    /// </summary>
    [Fact]
    public void A_tip_between_two_lessons_points_at_nothing()
    {
        using var home = new HomeGame();
        home.BeginLessons();
        home.ForgetTips();
        // An upgrade to design 2 that starts now is written straight into the ship, so the lesson
        // finds one under way without an order or a price.
        var ship = ShipManager.Instance.PlayerShip!;
        (ship.UpgradeShipDesignId, ship.UpgradeStartDate) = (2, SharedManager.CurrentTime());
        TutorialManager.CurrentStep = TutorialStep.ShipUpgradingExplaination;
        TutorialManager.LaunchTutorial();
        home.Settle();
        TutorialTips.ShowTip(TutorialTip.RemoveRoom);
        home.Game.Until(static () => TutorialTips.showingTip);
        home.Game.Frames(60);
        // The rim belongs to the lesson's pointing and must not stay lit around something the tip
        // does not mention.
        Assert.False(World.Current.Find<TutorialBlocker>()!.rim.Object.Active);
    }

    [Fact]
    public void The_way_to_a_goal_is_shown_again_after_a_tip()
    {
        using var home = new HomeGame();
        home.ForgetTips();
        GuideController.Instance.StartGuide(new AchievementDesign { GuideType = GuideType.BuyShip });
        TutorialTips.ShowTip(TutorialTip.RemoveRoom);
        // Asking for the tip does not hide the arrow yet; that happens when the tip appears, and
        // closing the tip brings the arrow back.
        Assert.Equal("shopButton", Target()?.Name);
        home.Game.Until(static () => TutorialTips.showingTip);
        home.Game.Frames(180);
        Assert.Null(Target());
        home.Hand.Key(Key.Escape);
        home.Game.Frames(60);
        Assert.Equal("shopButton", Target()?.Name);
    }

    [Fact]
    public void A_tip_and_a_new_league_wait_for_each_other()
    {
        using var home = new HomeGame();
        home.ForgetTips();
        TutorialTips.ShowTip(TutorialTip.RemoveRoom);
        home.Game.Until(static () => TutorialTips.showingTip);
        // Enough trophies for a new league, set while the tip is open. After 400 frames the
        // announcement must still be waiting.
        UserManager.Instance.user.Trophy = 5000;
        home.Game.Frames(400);
        Assert.Null(World.Current.Find<LeagueLevelUp>());
        home.Hand.Key(Key.Escape);
        home.Game.Until(static () => World.Current.Find<LeagueLevelUp>() != null);
        // Now the other way round: this tip is requested while the announcement is up, and may
        // show itself only once that is gone.
        TutorialTips.ShowTip(TutorialTip.RemoveCrew);
        home.Game.Until(static () => TutorialTips.showingTip);
        Assert.Null(World.Current.Find<LeagueLevelUp>());
    }

    [Fact]
    public void A_new_league_is_announced_only_after_an_explored_star_has_been_seen()
    {
        using var home = new HomeGame();
        // The panel is made from its template without exploring a star; its presence alone has to
        // hold the announcement back until Close.
        var star = Templates.Current.Get("GalaxyMap/GiftBoxDetailPanel")
            .Make<GSGiftBoxDetailPanel>(MainSceneUIManager.Instance!.foreLayer);
        UserManager.Instance.user.Trophy = 5000;
        home.Game.Frames(400);
        Assert.Null(World.Current.Find<LeagueLevelUp>());
        star.Close();
        home.Game.Until(static () => World.Current.Find<LeagueLevelUp>() != null);
    }

    [Fact]
    public void A_room_that_was_finished_while_the_game_was_closed_is_explained()
    {
        using var home = new HomeGame();
        home.SkipComparison();
        home.ForgetTips();
        home.Ask("/TestService/Fly?captain=Rusk");
        // No time passes; the game is reopened to take up the ship that the request gave the
        // player at the server.
        home.ComeBackAfter(TimeSpan.Zero);
        var shield = home.Room(RoomType.Shield).Room!;
        (shield.RoomStatus, shield.ConstructionStartDate) = (RoomStatus.Building, SharedManager.CurrentTime());
        // Lets the game see the room under construction, so that it is news when the restart shows
        // it finished.
        home.Game.Frames(120);
        // The server knows it as finished.
        home.Restart();
        MenuPanelController.CloseAllMenuPanels();
        home.Game.Until(static () => TutorialTips.showingTip);
        home.Game.Frames(60);
        Assert.Contains("shield system", Words, StringComparison.Ordinal);
    }

    [Fact]
    public void A_player_with_reward_points_is_told_about_their_store()
    {
        using var home = new HomeGame();
        home.SkipComparison();
        home.ForgetTips();
        UserManager.Instance.user.PurchaseRewardPoints = 5;
        home.Hud.OpenBankMenu();
        // The panel over the bank has no such button.
        home.Hud.OpenMenuPanel("CreditsPanel");
        // The tip is due but its button is covered, so it has to wait until GoBack uncovers the
        // bank.
        home.Game.Frames(120);
        Assert.False(TutorialTips.showingTip);
        MenuPanelController.GoBack();
        home.Game.Until(static () => TutorialTips.showingTip);
        home.Game.Frames(60);
        Assert.Contains("Reward Store", Words, StringComparison.Ordinal);
        // What is lit can be pressed.
        home.Click("rewardStoreButton");
        // One click both ends the tip and opens the store, so the tip does not swallow it.
        Assert.Equal((false, "TournamentRewardShopMenuPanel"),
            (TutorialTips.showingTip, MenuPanelController.GetVisibleMenuPanel()?.GetType().Name));
    }

    [Theory]
    [InlineData(1280, 640)]
    [InlineData(1366, 688)]
    public void The_longest_tip_fits_into_a_low_window(int width, int height)
    {
        using var home = new HomeGame();
        home.ForgetTips();
        (home.Game.Window.Width, home.Game.Window.Height) = (width, height);
        home.Game.Frames(5);
        TutorialTips.ShowTip(TutorialTip.JoinEngagement);
        home.Game.Until(static () => TutorialTips.showingTip);
        // Long enough for the text to be written out, since a half-written line could fit where
        // the whole one does not.
        home.Game.Frames(300);
        Assert.DoesNotContain(LayoutInspector.Inspect(),
            static mistake => mistake.Contains("Tutorial", StringComparison.Ordinal));
    }

    /// <summary>
    /// Throws when there is no blocker in the scene, so it is read after a tip has been waited for.
    /// </summary>
    private static string Words => World.Current.Find<TutorialBlocker>()!.tutorialDialogText.Text;

    /// <summary>
    /// Null when there is no guide or its arrow is disabled or inactive, even if the guide still
    /// holds a target. The tests therefore check what the player sees.
    /// </summary>
    private static SceneObject? Target() =>
        World.Current.Find<GuideCanvas>() is { arrow: { Enabled: true, Object.Active: true } } guide
            ? guide.Target
            : null;
}
