using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class TournamentAtHomeTests
{
    /// <summary>Fleets are drafted on the 25th; anyone who founded one before that may fight.</summary>
    [Fact]
    public void A_fleet_fights_for_its_first_stars()
    {
        using var game = new HomeGame(date: new(2026, 3, 20, 12, 0, 0, DateTimeKind.Utc));
        game.Ask("/TestService/Fly?captain=Zero");
        game.Ask("/TestService/Fleet?rank=Major");
        game.ComeBackAfter(TimeSpan.FromDays(6));
        game.Hud.OpenMenuPanel("Events/EventsMenuPanel");
        game.Settle();
        game.Click("Fight");
        game.Game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
        game.Click("Attack");
        game.Game.Until(static () => Scenes.Current.ActiveName == "BattleScene");
        Assert.True(BattleManager.Instance.currentBattle!.IsStarBattle);
        game.Game.Until(static () => BattleFrameController.battleRunning);
        var report = BattleManager.Instance.currentBattleReport!;
        for (var i = 0; i < 10_000 && report.battleOutcome == OutcomeType.Playing; i++) game.Game.Frame(0.05);
        game.Game.Frames(300);
        game.Click("Continue");
        game.Game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        game.ArriveAtHome();
        Assert.Equal((1, report.battleOutcome == OutcomeType.AttackerWon),
            (UserManager.Instance.user.TournamentBonusScore, UserManager.Instance.user.AllianceScore > 0));
        Assert.True(AllianceManager.Instance.PlayerIsInDivision);
        Assert.True(IsPageOpen());

        // Opened from the map, the event searches there, and running away leads back to it, once.
        MenuPanelController.CloseAllMenuPanels();
        game.Click("Galaxy");
        game.Game.Frames(200);
        EventsMenuPanel.Open();
        game.Settle();
        game.Click("Fight");
        game.Game.Until(static () => World.Current.Find<MapMatches>() is { IsUnderWay: true });
        game.Settle();
        Assert.False(IsPageOpen());
        GalaxySceneView.Instance!.ExitInspect();
        game.Settle();
        Assert.Equal((true, false, null), (IsPageOpen(), HomeScene.returnToGalaxyView, HomeScene.wayBack));

        static bool IsPageOpen() => World.Current.Find<TournamentEventTab>() is { IsRunning: true };
    }

    [Fact]
    public void Points_buy_what_the_store_has()
    {
        using var game = new HomeGame();
        game.Give("points:100");
        game.Hud.OpenMenuPanel("TournamentRewardShopMenuPanel");
        game.Settle();
        game.Hand.Scroll(new(300, 200), -20);
        game.Settle();
        game.Click("80");
        game.Click("80");
        Assert.Equal(20, UserManager.Instance.user.Points);
        Assert.Contains(ShipManager.Instance.PlayerShip!.Items, static item => item?.ItemDesignId == 400);
        game.Click("90");
        game.Click("90");
        game.Click("OK");
        Assert.Equal(20, UserManager.Instance.user.Points);
    }

    [Fact]
    public void Points_are_counted_again_if_its_unclear_whether_they_were_spent()
    {
        using var game = new HomeGame();
        game.Give("points:100");
        var asked = 0;
        // The next request may go out over the same broken line.
        game.Server.Trouble = path => path.EndsWith("/BuyReward2", StringComparison.Ordinal) ? new Trouble(IsLost: true)
            : path.EndsWith("/GetCurrentResources", StringComparison.Ordinal) && asked++ == 0
                ? new Trouble(IsCutOff: true)
            : null;
        RewardManager.Instance.PurchaseRewardDesign(
            RewardManager.GetRewardDesignList().First(static offer => offer.StorePrice == 80), null);
        Assert.Equal(20, UserManager.Instance.user.Points);
        game.Game.Until(static () => UserManager.Instance.user.Points == 100);
    }

    /// <summary>The last phase has seven days, the two before it a week each.</summary>
    [Theory]
    [InlineData(1, 0.1)]
    [InlineData(11, 1)]
    [InlineData(18, 2)]
    [InlineData(25, 3)]
    [InlineData(31, 3.857)]
    public void A_month_runs_through_its_four_phases(int day, float reached)
    {
        using var game = new TestGame();
        game.Clock.SetDate(new DateTime(2026, 3, day, 12, 0, 0, DateTimeKind.Utc));
        SettingsManager.Instance.settings.TournamentFinalDuration = 7;
        Assert.Equal(reached, TournamentManager.Progress, 0.001);
    }
}
