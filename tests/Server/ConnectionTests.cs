using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Server.Tests;

/// <summary>The whole game and the server, while the connection between them comes and goes.</summary>
public sealed class ConnectionTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestGame game = new();

    public ConnectionTests() => ServerAddress.Current = server.Url;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_server_that_dies_is_told_of_and_the_game_goes_on_when_it_is_back()
    {
        Play();
        var user = UserManager.Instance.user;
        var (id, credits) = (user.Id, user.Credits);
        game.Until(() => PusherManager.Instance.ConnectionState == PushState.Connected);

        server.End();
        game.Until(() => AlertController.IsEnforcedAlertOpen(), seconds: 30, frame: 0.25);
        var panel = Engine.World.Current.Find<DisconnectionPanel>()!;
        Assert.Equal(("TRY LOG IN AGAIN", "RECONNECT"), (panel.titleText.Text, panel.reconnectText.Text));

        server.Revive();
        panel.ReconnectClicked();
        Assert.False(AlertController.IsAnyAlertOpen);
        game.Until(() => GameController.CurrentScene == GameSceneName.LoadingScene);
        game.Until(() => GameController.CurrentScene == GameSceneName.MainScene, seconds: 30);
        Assert.Equal((id, credits), (UserManager.Instance.user.Id, UserManager.Instance.user.Credits));
    }

    private void Play()
    {
        Scenes.Current.Load("LoadingScene");
        game.Until(() => GameController.CurrentScene == GameSceneName.MainScene, seconds: 30);
    }
}
