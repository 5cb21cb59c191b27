using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class GuideTests
{
    [Theory]
    [InlineData(GuideType.None, new[] { GuideEvent.None }, GuideEvent.End)]
    [InlineData(GuideType.BuyRoom, new[] { GuideEvent.None, GuideEvent.ShopButtonClicked, GuideEvent.ShopRoomCategoryClicked }, GuideEvent.ShopItemClicked)]
    [InlineData(GuideType.BuyRoom, new[] { GuideEvent.None, GuideEvent.ShopItemBuyButtonClicked }, GuideEvent.End)]
    [InlineData(GuideType.StartGuide, new[] { GuideEvent.None, GuideEvent.LadderButtonClicked, GuideEvent.LadderButtonClicked }, GuideEvent.LadderAchievementButtonClicked)]
    public void A_guide_goes_on_and_never_back(GuideType type, GuideEvent[] pressed, GuideEvent next)
    {
        var guide = new GuideHandler(type);
        Assert.Equal(next, pressed.Select(guide.GetNextEvent).Last());
    }

    [Fact]
    public void Who_does_nothing_is_led_to_the_achievements_and_from_there_to_the_first_goal()
    {
        using var home = new HomeGame();
        home.Game.Frames(600);
        Assert.Equal("trophyButton", Target()?.Name);
        home.Click("trophyButton");
        home.Click("Achievements");
        Assert.Equal("achievementHintButton", Target()?.Name);
        home.Click("Hint");
        Assert.Equal("shopButton", Target()?.Name);
        home.Click("Shop");
        Assert.Equal("crewMenuButton", Target()?.Name);
        home.Hand.Key(Key.Escape);
        home.Settle();
        Assert.Null(Target());
    }

    [Fact]
    public void Who_asks_for_the_way_between_two_lessons_is_shown_it_until_the_next()
    {
        using var home = new HomeGame();
        home.BeginLessons();
        TutorialManager.CurrentStep = TutorialStep.AdvanceBattleMonitor;
        TutorialManager.LaunchTutorial();
        home.Settle();
        Assert.Equal((true, false), (TutorialManager.tutorialing, TutorialManager.ScreenLock));
        home.Click("trophyButton");
        home.Click("Achievements");
        home.Click("Hint");
        Assert.Equal("shopButton", Target()?.Name);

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
        GuideController.Instance.StartGuide(new AchievementDesign { GuideType = GuideType.UpgradeRoom, GuideArgument = quarters.RoomDesign!.RootRoomDesignId, AchievementGoal = 2 });
        Assert.Equal(quarters.Object, Target());
        home.Click(home.Seen(quarters.Object));
        Assert.DoesNotContain(World.Current.FindAll<ActionButton>(), static button => button.Subject is "Upgrade");
        home.Click("Details");
        Assert.Equal("roomMenuUpgradeRoomButton", Target()?.Name);
        home.Click("UPGRADE");
        Assert.Equal("roomsSubMenuBuyButton", Target()?.Name);
    }

    [Fact]
    public void Who_wants_no_more_tips_gets_none_on_another_day()
    {
        using var home = new HomeGame();
        home.Click("optionsButton");
        home.Click("Skip All Tips");
        home.Click("Yes");
        home.ComeBackAfter(TimeSpan.FromDays(1));
        MenuPanelController.CloseAllMenuPanels();
        home.Settle();
        home.Click("messageButton");
        Assert.True(MenuPanelController.IsMenuPanelOpen);
        Assert.False(GuideTip.IsShown);
    }

    [Fact]
    public void A_tip_about_the_ship_waits_behind_a_panel()
    {
        using var home = new HomeGame();
        TutorialManager.ShowTip(TutorialTip.Account);
        var tip = World.Current.Find<GuideTip>()!;
        home.Click("Shop");
        for (var i = 0; i < 3; i++) home.Game.Frames(300);
        Assert.Equal((false, 0f), (tip.group.CatchesPointer, tip.group.Alpha));
        MenuPanelController.CloseAllMenuPanels();
        home.Game.Frames(60);
        Assert.Equal((true, 1f), (tip.group.CatchesPointer, tip.group.Alpha));
        home.Game.Frames(750);
        Assert.False(GuideTip.IsShown);
    }

    [Fact]
    public void A_room_that_was_finished_while_the_game_was_closed_is_explained()
    {
        using var home = new HomeGame();
        home.IsMadeUp();
        home.Ask("/TestService/Fly?captain=Rusk");
        home.ComeBackAfter(TimeSpan.Zero);
        var shield = home.Room(RoomType.Shield).Room!;
        (shield.RoomStatus, shield.ConstructionStartDate) = (RoomStatus.Building, SharedManager.CurrentTime());
        home.Game.Frames(120);
        // The server knows it as finished.
        home.Restart();
        Assert.Contains("shield system", World.Current.Find<GuideTip>()!.text.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void Who_has_points_is_told_of_their_store()
    {
        using var home = new HomeGame();
        home.IsMadeUp();
        UserManager.Instance.user.PurchaseRewardPoints = 5;
        home.Hud.OpenBankMenu();
        // What lies over the bank has no such button.
        home.Hud.OpenMenuPanel("CreditsPanel");
        home.Game.Frames(120);
        Assert.False(GuideTip.IsShown);
        MenuPanelController.GoBack();
        home.Game.Frames(120);
        Assert.Contains("Reward Store", World.Current.Find<GuideTip>()!.text.Text, StringComparison.Ordinal);
        Assert.Equal("rewardStoreButton", Target()?.Name);
    }

    /// <summary>Below a panel there is little room, and in low windows letters can't get smaller.</summary>
    [Theory]
    [InlineData(1280, 640)]
    [InlineData(1366, 688)]
    public void The_longest_tip_is_read_whole_below_a_panel(int width, int height)
    {
        using var home = new HomeGame();
        (home.Game.Window.Width, home.Game.Window.Height) = (width, height);
        home.Game.Frames(5);
        home.Click("messageButton");
        GuideTip.Dismiss();
        home.Game.Frames(60);
        TutorialManager.ShowTip(TutorialTip.JoinEngagement);
        home.Game.Frames(60);
        Assert.DoesNotContain(LayoutInspector.Inspect(), static mistake => mistake.Contains(nameof(GuideTip), StringComparison.Ordinal));
    }

    private static SceneObject? Target() => World.Current.Find<GuideCanvas>() is { arrow.Object.Active: true } guide ? guide.Target : null;
}
