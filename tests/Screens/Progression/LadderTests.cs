using Quorvane.Engine;
using Quorvane.Game;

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
        home.Hud.TrophyButtonClicked();
        home.Game.Frames(60);
        home.Click("Collect");
        home.Game.Until(static () => AchievementManager.GetNumberOfCollectableAchievements() == 0, 20);
        home.Game.Frames(10);
        Assert.Equal(gas + 1000, ShipManager.Instance.PlayerShip!.TotalGas);
        var cards = World.Current.FindAll<AchievementsMenuItem>();
        Assert.Contains(cards, static card => card.achievementNameText.Text == "Insatiable");
        Assert.DoesNotContain(cards, static card => card.collectButton.Object.ActiveInScene);
    }
}
