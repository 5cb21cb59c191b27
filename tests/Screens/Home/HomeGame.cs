using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>The home scene of a player who has just arrived, with a hand on the mouse and a real server behind it.</summary>
public sealed class HomeGame : IDisposable
{
    private readonly TroubledServer server = new();

    /// <param name="fill">Changes the player's ship before the scene opens.</param>
    public HomeGame(Action? fill = null)
    {
        Game = new TestGame();
        ServerAddress.Current = server.Url;
        Preferences.Current.SetString("LastServerLanguage", "en");
        IntroSceneController.IsSkipped = true;
        Scenes.Current.Load("LoadingScene");
        Game.Until(() => Scenes.Current.ActiveName == "MainScene", 60);
        if (fill != null)
        {
            fill();
            Scenes.Current.Load("MainScene");
            Game.Frames(2);
        }
        Settle();
        Hand = new Hand(Game);
    }

    /// <summary>Lets a test refuse calls.</summary>
    internal TroubledServer Server => server;

    public TestGame Game { get; }
    public Hand Hand { get; }
    public MainSceneController Home => MainSceneController.Instance!;
    public MainSceneUIManager Hud => MainSceneUIManager.Instance!;
    public HomeCamera Eye => World.Current.Find<HomeCamera>()!;

    /// <summary>The server gives rewards, as "item:70x3|research:156", and the game starts anew with them.</summary>
    public void Give(string rewards)
    {
        using var http = new HttpClient();
        http.GetStringAsync($"{server.Url}/TestService/Give?rewards={Uri.EscapeDataString(rewards)}&accessToken={Login.AccessToken}").GetAwaiter().GetResult();
        AlertController.ForceDisconnect();
        foreach (var scene in (string[])["LoadingScene", "MainScene"]) Game.Until(() => Scenes.Current.ActiveName == scene, 60);
        Settle();
    }

    public void Dispose()
    {
        Game.Dispose();
        server.Dispose();
    }

    /// <summary>The window pixel where an object of the ship is seen.</summary>
    public Vector2 Seen(SceneObject thing)
    {
        var point = thing.ToWorldPoint(new Vector3(thing.Rect.Center, 0));
        return Eye.focusCamera.ToScreen(point);
    }

    public RoomEntity Room(RoomType type) => Home.playerShipEntity!.roomEntities.Find(room => room.RoomDesign?.RoomType == type)!;

    /// <summary>The curtain is up and all has come to rest.</summary>
    private void Settle()
    {
        Game.Until(static () => MainSceneController.Instance.OrNone() is { gameReady: true });
        Game.Frames(300);
    }
}
