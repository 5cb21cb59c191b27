using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class IntroTests
{
    [Fact]
    public void No_second_choice_is_possible_until_the_server_has_answered_the_first()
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
    public void Faces_are_bright_only_once_they_can_be_chosen()
    {
        using var game = new HomeGame(intro: true);
        game.Click("Continue");
        var captain = World.Current.Find<IntroCaptain>()!;
        var isBright = false;
        for (var frame = 0; frame < 200; frame++)
        {
            game.Game.Frame();
            isBright = captain.genderPage.Active && captain.genderImages.TrueForAll(static face =>
                face.Color == Color.White);
            if (isBright) Assert.True(captain.genders[0].Get<Button>()!.IsUsable);
        }
        Assert.True(isBright);
    }

    /// <summary>Whether or not the name was already being checked.</summary>
    [Theory]
    [InlineData(1), InlineData(95)]
    public void Enter_confirms_the_captains_name(int framesToThink)
    {
        using var game = new HomeGame(intro: true);
        var naming = AskForName(game);
        game.Server.Trouble = static path => path.EndsWith("SetStarshipName2", StringComparison.Ordinal)
            ? new Trouble(After: TimeSpan.FromSeconds(0.3))
            : null;
        // Too early: there is nothing to confirm yet, and typing goes on.
        game.Hand.Click(naming.confirmPlayerNameButton.Object);
        game.Hand.Type("Juno");
        game.Game.Frames(framesToThink);
        game.Hand.Key(Key.Return);
        game.Game.Until(() => !naming.page.Active);
        Assert.Equal("Juno", UserManager.Instance.user.Name);
    }

    [Fact]
    public void A_second_Enter_after_a_quick_name_skips_nothing()
    {
        using var game = new HomeGame(intro: true);
        var intro = IntroSceneController.Instance!;
        for (var page = 0; page < 4; page++)
        {
            intro.ContinueStory();
            game.Game.Frames(page < 3 ? 100 : 75);
        }
        game.Hand.Type("Juno");
        game.Hand.Key(Key.Return);
        game.Game.Until(() => intro.currentStory == 5);
        game.Game.Frames(25);
        game.Hand.Key(Key.Return);
        game.Game.Frames(100);
        Assert.Equal(5, intro.currentStory);
    }

    /// <summary>In a question if Enter came first, otherwise on the button.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_player_who_wants_a_taken_name_is_offered_another(bool isHasty)
    {
        using var game = new HomeGame(intro: true);
        var naming = AskForName(game);
        game.Hand.Type("Rusk");
        if (isHasty) game.Hand.Key(Key.Return);
        game.Game.Until(() => naming.playerNameInputField.Text != "Rusk");
        game.Game.Frames(60);
        if (isHasty) game.Click("Yes");
        else game.Click(naming.confirmPlayerNameButton.Object);
        game.Game.Until(() => naming.inputNameValidated);
        Assert.StartsWith("Rusk", UserManager.Instance.user.Name);
    }

    private static IntroName AskForName(HomeGame game)
    {
        var naming = World.Current.Find<IntroName>()!;
        while (!naming.page.Active)
        {
            IntroSceneController.Instance!.ContinueStory();
            game.Game.Frames(100);
        }
        return naming;
    }
}
