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
        Scenes.Current.Load("LoadingScene");
        game.Until(static () => Scenes.Current.ActiveName == "MainScene", 60);
        // The curtain is up and all has come to rest.
        game.Frames(300);
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Every_button_opens_a_panel_that_closes_without_a_trace()
    {
        var home = World.Current.Find<MainSceneUIManager>()!;
        var hand = new Hand(game);
        var buttons = home.Object.GetAll<Button>().Where(b => b.Object.ActiveInScene && !b.Object.IsBelow(home.menuRoot)).ToList();
        Assert.True(buttons.Count >= 4);
        foreach (var button in buttons)
        {
            var before = home.menuRoot.Children.Count;
            hand.Click(button.Object);
            game.Until(static () => MenuPanelController.IsMenuPanelOpen);
            game.Frames(40);
            var panel = MenuPanelController.GetVisibleMenuPanel()!;
            Assert.True(panel.isShown);

            hand.Key(Key.Escape);
            game.Until(() => !panel.IsAlive());
            game.Frames(40);
            Assert.False(MenuPanelController.IsMenuPanelOpen);
            Assert.Equal(before, home.menuRoot.Children.Count);
        }
    }
}
