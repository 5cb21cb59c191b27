using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class AboardTests
{
    [Fact]
    public void Who_was_aboard_the_starbase_goes_on_with_the_own_lessons()
    {
        using var game = new HomeGame();
        game.IsMadeUp();
        game.Ask("/TestService/Fleet?rank=Major");
        game.BeginLessons();
        var own = UserManager.Instance.user.Id;

        AllianceStationMenuPanel.Visit();
        game.Game.Until(static () => World.Current.Find<StarbasePanel>() is { Object.Active: true });
        game.Game.Frames(100);
        World.Current.Find<StarbasePanel>()!.editButton.Click();
        game.Game.Frames(60);
        game.Click("Yes");
        game.ArriveAtHome();
        Assert.Equal((true, own), (UserManager.stationLogin, UserManager.OriginalQvUser!.Id));

        SharedManager.ForceRestart();
        game.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        game.ArriveAtHome();
        Assert.Equal((own, true), (UserManager.Instance.user.Id, TutorialManager.tutorialing));
    }
}
