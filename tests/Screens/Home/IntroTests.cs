using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class IntroTests
{
    [Fact]
    public void While_the_server_thinks_about_a_choice_there_is_no_second_one()
    {
        using var game = new HomeGame(intro: true);
        using var gate = new ManualResetEventSlim();
        game.Server.Trouble = path =>
        {
            if (path.EndsWith("SetGenderType", StringComparison.Ordinal)) gate.Wait();
            return null;
        };
        game.Click("Continue");
        game.Game.Frames(100);
        var (captain, intro) = (World.Current.Find<IntroCaptain>()!, IntroSceneController.Instance!);
        for (var i = 0; i < 2; i++)
        {
            game.Hand.Click(captain.genders[0]);
            game.Game.Frames(200);
        }
        gate.Set();
        game.Game.Until(() => intro.currentStory > 1);
        game.Game.Frames(300);
        Assert.Equal(2, intro.currentStory);
    }

    [Fact]
    public void Who_wants_a_taken_name_is_offered_another()
    {
        using var game = new HomeGame(intro: true);
        var (naming, intro) = (World.Current.Find<IntroName>()!, IntroSceneController.Instance!);
        while (!naming.page.Active)
        {
            intro.ContinueStory();
            game.Game.Frames(100);
        }
        naming.playerNameInputField.Text = "Rusk";
        naming.ConfirmName();
        game.Game.Until(() => naming.playerNameInputField.Text != "Rusk");
        game.Game.Frames(60);
        game.Click("Yes");
        game.Game.Until(() => naming.inputNameValidated);
        Assert.StartsWith("Rusk", UserManager.Instance.user.Name);
    }
}
