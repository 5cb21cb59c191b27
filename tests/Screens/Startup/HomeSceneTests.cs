/*
 * Works the home scene with a simulated hand, against a server and a game that belong to the test.
 * The constructor makes the whole start, so the test begins in MainScene with nothing moving. From
 * there a click opens a panel, Escape closes it, and the waits between them let both changes
 * finish.
 */
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>The first minutes of a new player, hand on the mouse.</summary>
public sealed class HomeSceneTests : IDisposable
{
    private readonly TroubledServer server = new();
    private readonly TestGame game = new();

    public HomeSceneTests()
    {
        ServerAddress.Current = server.Url;
        Preferences.Current.SetString("LastServerLanguage", "en");
        IntroSceneController.IsSkipped = true;
        Scenes.Current.Load("LoadingScene");
        game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        // The curtain is up and all has come to rest.
        game.Frames(300);
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Buttons_open_panels_that_close_without_a_trace()
    {
        var home = World.Current.Find<MainSceneUIManager>()!;
        var hand = new Hand(game);
        foreach (var (button, panelName) in new[]
        {
            (home.playerInfoPanel.Object, "UserProfileMenuPanel"), (home.optionsButton, "OptionsMenuPanel")
        })
        {
            // Counted anew for each button, so that a panel left behind by the first can't hide in
            // the second's numbers.
            var before = home.menuRoot.Children.Count;
            hand.Click(button);
            game.Until(static () => MenuPanelController.IsMenuPanelOpen);
            game.Frames(40);
            var panel = MenuPanelController.GetVisibleMenuPanel()!;
            Assert.Equal((true, panelName + "(Clone)"), (panel.isShown, panel.Object.Name));

            hand.Key(Key.Escape);
            // Escape only begins the closing; the panel counts as gone once its object is
            // destroyed.
            game.Until(() => !panel.IsAlive());
            game.Frames(40);
            Assert.False(MenuPanelController.IsMenuPanelOpen);
            Assert.Equal(before, home.menuRoot.Children.Count);
        }
    }
}
