using System.Numerics;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>The home scene of a player who has just arrived, with a hand on the mouse and a real server behind it.</summary>
public sealed class HomeGame : IDisposable
{
    private readonly TroubledServer server = new();

    /// <param name="fill">Changes the player's ship before the scene opens.</param>
    /// <param name="intro">Stop there: the player has no ship yet.</param>
    public HomeGame(Action? fill = null, bool intro = false)
    {
        Game = new TestGame();
        Hand = new Hand(Game);
        ServerAddress.Current = server.Url;
        Preferences.Current.SetString("LastServerLanguage", "en");
        IntroSceneController.IsSkipped = !intro;
        Scenes.Current.Load("LoadingScene");
        if (intro)
        {
            Game.Until(static () => Scenes.Current.ActiveName == "IntroScene");
            Game.Frames(120);
            return;
        }
        Game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        if (fill != null)
        {
            fill();
            Scenes.Current.Load("MainScene");
            Game.Frames(2);
        }
        ArriveAtHome();
    }

    /// <summary>The curtain is up and all has come to rest.</summary>
    public void ArriveAtHome()
    {
        Game.Until(static () => MainSceneController.Instance.OrNone() is { gameReady: true });
        Game.Frames(300);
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
        Ask($"/TestService/Give?rewards={Uri.EscapeDataString(rewards)}");
        AlertController.ForceDisconnect();
        foreach (var scene in (string[])["LoadingScene", "MainScene"]) Game.Until(() => Scenes.Current.ActiveName == scene);
        ArriveAtHome();
    }

    /// <summary>Asks the server behind the game's back.</summary>
    public string Ask(string query)
    {
        using var http = new HttpClient();
        return http.GetStringAsync($"{server.Url}{query}&accessToken={Login.AccessToken}").GetAwaiter().GetResult();
    }

    /// <summary>Every stack and balance that is shown is the one that the server keeps.</summary>
    public void BothCountTheSame()
    {
        var player = $"?userId={UserManager.Instance.user.Id}";
        var items = ItemManager.ReadItems<QVItem>(Ask("/ItemService/ListItemsOfAShip" + player));
        Assert.Equal(Stacks(items), Stacks(ShipManager.Instance.PlayerShip!.Items));
        Assert.Equal(XElement.Parse(Ask("/ShipService/GetCurrentResources" + player)).Attribute("Credits")!.Value, $"{UserManager.Vorazir}");

        static IEnumerable<string> Stacks(IEnumerable<QVItem?> items) =>
            items.OfType<QVItem>().Where(static item => item.Quantity != 0).OrderBy(static item => item.ItemId).Select(static item => $"{item.ItemId}: {item.Quantity} {item.ItemDesign?.ItemDesignName}");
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

    /// <summary>Clicks what is shown with this text, or the object of this name, and lets the answer come.</summary>
    public void Click(string text)
    {
        for (var i = 0; i < 300 && Find(text) == null; i++) Game.Frame();
        var thing = Find(text);
        Assert.True(thing != null, $"\"{text}\" isn't shown, but: {string.Join(" | ", World.Current.FindAll<Label>().Where(static label => label.IsRunning && IsSeen(label.Object)).Select(static label => label.Text))}");
        Click(Hand.Middle(thing));
    }

    public void Click(Vector2 place)
    {
        Hand.Click(place);
        Settle();
    }

    public void Type(string text)
    {
        Hand.Type(text);
        Settle();
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        // A hand takes half a second: longer than the inventory needs to make way.
        Hand.Drag(from, to, 30);
        Settle();
    }

    /// <summary>The clocks of the game and of the server jump together, a minute at a time.</summary>
    public void Pass(TimeSpan time)
    {
        for (var left = time.TotalSeconds; left > 0; left -= 60)
        {
            var step = (int)Math.Min(left, 60);
            MoveClock(step);
            Game.Frame(step);
            Settle();
        }
    }

    /// <summary>The player puts the game aside and logs in again.</summary>
    public void ComeBackAfter(TimeSpan time)
    {
        MoveClock((int)time.TotalSeconds);
        Game.Clock.Pass(time.TotalSeconds);
        AlertController.ForceDisconnect();
        Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        ArriveAtHome();
    }

    private void MoveClock(int seconds) => Ask($"/TestService/MoveClock?seconds={seconds}");

    public void Settle()
    {
        Game.Frames(40);
        Game.Until(static () => !SimpleManager.IsAsking);
        Game.Frames(10);
    }

    private static bool IsSeen(SceneObject thing) => Canvas.RootOf(thing) is { Kind: CanvasKind.Overlay } && Hand.Middle(thing) is { X: >= 0, Y: >= 0 } at && at.X < Screen.Current.Width && at.Y < Screen.Current.Height;

    private static SceneObject? Find(string text)
    {
        return World.Current.FindAll<Label>().LastOrDefault(label => label.IsRunning && label.Text == text && IsSeen(label.Object))?.Object
            ?? World.Current.FindAll<Pressable>().LastOrDefault(button => button.IsRunning && button.Object.Name == text && IsSeen(button.Object))?.Object;
    }

    public RoomEntity Room(RoomType type) => Home.playerShipEntity!.roomEntities.Find(room => room.RoomDesign?.RoomType == type)!;
}
