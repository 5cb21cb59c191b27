using System.Numerics;
using System.Runtime.CompilerServices;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

// Benchmarks compile this file, too, and see the program's own Hand.
using Hand = Kit.Hand;

/// <summary>
/// The home scene of a player who has just arrived, with a hand on the mouse and a real server behind it.
/// </summary>
public sealed class HomeGame : IDisposable
{
    /// <summary>An ordinary Wednesday.</summary>
    private static readonly DateTime Noon = new(2026, 3, 4, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>The tables that the first game has fetched: they are the same for all players.</summary>
    private static List<(DesignTable Table, string Text, int Version)>? fetched;

    private readonly List<Clock> clocks;
    private readonly TroubledServer server;
    private readonly bool isHost;
    private bool skipsComparison;

    /// <param name="fill">Changes the player's ship before the scene opens.</param>
    /// <param name="intro">Stop there: the player has no ship yet.</param>
    /// <param name="on">
    /// Another player's game, whose server this one plays on. The last one made has its turn; <see cref="Turn"/> gives
    /// it to another.
    /// </param>
    /// <param name="date">The date on which everything begins.</param>
    public HomeGame(Action? fill = null, bool intro = false, HomeGame? on = null, DateTime? date = null)
    {
        isHost = on == null;
        skipsComparison = fill != null;
        if (on != null) (server, clocks) = (on.server, on.clocks);
        else
        {
            var clock = new Clock(byHand: true);
            clock.SetDate(date ?? Noon);
            (server, clocks) = (new TroubledServer(clock), [clock]);
        }
        Open(null);
        foreach (var (table, text, version) in fetched ?? [])
        {
            DataFiles.Write(table.Name, text);
            Preferences.Current.SetInt(Configuration.Server + table.VersionKey, version);
        }
        IntroSceneController.IsSkipped = !intro;
        Scenes.Current.Load("LoadingScene");
        if (intro)
        {
            Until(static () => Scenes.Current.ActiveName == "IntroScene");
            TutorialTips.MarkAllTipsGiven();
            Game.Frames(120);
            return;
        }
        Until(static () => Scenes.Current.ActiveName == "MainScene");
        fetched ??=
            DesignTables.All.Select(static table => (table, DataFiles.Read(table.Name)!, table.StoredVersion)).ToList();
        if (fill != null)
        {
            fill();
            // The player has had the ship for a long time and knows the season: nothing opens by itself to announce
            // them.
            var ship = ShipManager.Instance.PlayerShip!;
            Preferences.Current.SetInt($"LastHull{ship.ShipId}", ship.ShipDesignId);
            Preferences.Current.SetInt("LastSeenSeasonDesignId",
                SeasonManager.CurrentActiveSeasonDesign?.SeasonDesignId ?? 0);
            Scenes.Current.Load("MainScene");
            Game.Frames(2);
        }
        ArriveAtHome();
    }

    /// <summary>The curtain is up and everything has come to rest.</summary>
    public void ArriveAtHome()
    {
        Until(static () => MainSceneController.Instance.OrNull() is { gameReady: true });
        Game.Frames(300);
        // From now on the game hears what others do, and no list that was requested earlier is still to come.
        Game.Until(static () => PusherManager.Instance.HasJoinedAll && !SimpleManager.IsAsking);
    }

    /// <summary>Waits until the beaten ship has burst and the result is there.</summary>
    public void LeaveBattle()
    {
        Until(static () => BattleSceneController.Instance is { hud.end.panel: { IsRunning: true, Alpha: 1 } }, 0.05);
        Click("Continue");
        Until(static () => Scenes.Current.ActiveName == "MainScene", 0.05);
        ArriveAtHome();
    }

    /// <summary>Lets a test refuse calls.</summary>
    internal TroubledServer Server => server;

    public TestGame Game { get; private set; } = null!;
    public Hand Hand { get; private set; } = null!;
    public MainSceneController Home => MainSceneController.Instance!;
    public MainSceneUIManager Hud => MainSceneUIManager.Instance!;
    public HomeCamera Camera => World.Current.Find<HomeCamera>()!;

    /// <summary>The server gives rewards, such as "item:70x3|research:156", and the game restarts with them.</summary>
    public void Give(string rewards)
    {
        Ask($"/TestService/Give?rewards={Uri.EscapeDataString(rewards)}");
        AlertController.ForceDisconnect();
        foreach (var scene in (string[])["LoadingScene", "MainScene"]) Until(() => Scenes.Current.ActiveName == scene);
        ArriveAtHome();
    }

    /// <summary>To the helm of the fleet's starbase.</summary>
    public void GoAboard()
    {
        AllianceStationMenuPanel.Visit();
        Game.Until(static () => World.Current.Find<StarbasePanel>() is { Object.Active: true });
        Game.Frames(100);
        var edit = World.Current.Find<StarbasePanel>()!.editButton.Object;
        // Taps on a tip end it.
        while (TutorialTips.showingTip) Click(edit);
        Click(edit);
        Click("Yes");
        ArriveAtHome();
    }

    /// <summary>The player comes back as somebody who has never seen the game.</summary>
    public void BeginLessons()
    {
        UserManager.Instance.SetUserStatusState(UserStatus.SkippedTutorial, false);
        Settle();
        TutorialManager.ResetStates();
        ComeBackAfter(TimeSpan.Zero);
    }

    /// <summary>
    /// The tests' players have heard all tips, or the dark would swallow their clicks. From now on this one hears them
    /// again.
    /// </summary>
    public void ForgetTips()
    {
        UserManager.Instance.UpdateTutorialTipStatus(UserManager.Instance.user.TipStatus = 0);
        Settle();
    }

    /// <summary>Asks the server behind the game's back.</summary>
    public string Ask(string query)
    {
        using var http = new HttpClient();
        return http.GetStringAsync($"{server.Url}{query}&accessToken={Login.AccessToken}").GetAwaiter().GetResult();
    }

    /// <summary>This player acts until the result is disposed.</summary>
    public IDisposable Turn() => Game.Session.Use();

    /// <summary>The player closes the game, whatever is under way, and opens it again on the same device.</summary>
    public void Restart()
    {
        clocks.Remove(Game.Clock);
        Game.Close();
        Open(Game);
        IntroSceneController.IsSkipped = true;
        Scenes.Current.Load("LoadingScene");
        ArriveAtHome();
    }

    private void Open(TestGame? before)
    {
        Game = new TestGame(before: before)
        {
            IsWaiting = static () => SimpleManager.IsAsking
            || ThreadHelper.UnderWay > 0 || PusherManager.Instance.IsJoining
        };
        Hand = new Hand(Game);
        Game.Clock.SetDate(clocks[0].Utc);
        clocks.Add(Game.Clock);
        Game.Clocks = clocks;
        ServerAddress.Current = server.Url;
        Preferences.Current.SetString("LastServerLanguage", "en");
    }

    /// <summary>
    /// The test changes records by hand: what is shown and what the server keeps aren't compared at its end.
    /// </summary>
    public void SkipComparison() => skipsComparison = true;

    /// <summary>
    /// Every stack, balance, room with its goods and crew member
    /// with its gear that is shown is the one that the server keeps.
    /// </summary>
    public void BothCountTheSame()
    {
        var player = $"?userId={UserManager.Instance.user.Id}";
        var ship = QVObject.Deserialize<QVMainShip>(XElement.Parse(Ask("/ShipService/GetShipByUserId" + player))
            .Descendants("Ship").First().ToString())!;
        var own = ShipManager.Instance.PlayerShip!;
        Assert.Equal(Rooms(ship), Rooms(own));
        Assert.Equal(Crew(ship), Crew(own));
        // Both count from the same moment, give or take the time that a call takes.
        foreach (var room in ship.QVMainRooms.Where(static room => room.RoomDesign is { } design
            && Production.Gathers(design)))
            Assert.True(Math.Abs(Goods(own.GetRoomByRoomId(room.RoomId)!) - Goods(room)) <= 1
                    + 60 * room.RoomDesign!.ManufactureRate,
                $"{room.RoomName} holds {Goods(room)}, but shows {Goods(own.GetRoomByRoomId(room.RoomId)!)}.");
        var items = ItemManager.ReadItems<QVItem>(Ask("/ItemService/ListItemsOfAShip" + player));
        Assert.Equal(Stacks(items), Stacks(ShipManager.Instance.PlayerShip!.Items));
        var resources = XElement.Parse(Ask("/ShipService/GetCurrentResources" + player));
        var (kept, user) =
            (QVObject.Deserialize<QVUser>(resources.Element("User")!.ToString())!, UserManager.Instance.user);
        Assert.Equal((resources.Attribute("Credits")!.Value, kept.Credits, kept.Points),
            ($"{UserManager.Vorazir}", user.Credits, user.Points));
        // A change to an old copy of a record is lost with the next scene.
        if (MainSceneController.Instance.OrNull()?.playerShipEntity.OrNull() is { } shown && shown.QVShip == own)
        {
            Assert.All(shown.roomEntities.Where(static entity => entity.Room != null),
                entity => Assert.Same(own.GetRoomByRoomId(entity.Room!.RoomId), entity.Room));
            Assert.All(shown.characterEntities,
                figure => Assert.Same(own.GetCharacterbyCharacterId(figure.Id) ?? figure.Character, figure.Character));
        }

        static int Goods(QVRoom room) => Production.Produced(room, SharedManager.CurrentTime(),
            UserManager.Instance.user.BoostEndDate, SettingsManager.Instance.settings.BoostMultiplier);
        static string Ids(IEnumerable<int>? ids) => string.Join(',', (ids ?? []).Order());
        // Nobody watches a construction end from the map, and in a replay rooms are as they were then: the room changes
        // when its ship is seen again. The server ends it a few seconds early, to allow for the time that a call takes.
        static bool IsBuilt(QVRoom room) =>
            room.UpgradeToRoomDesign != null && room.ConstructionEnd <= SharedManager.CurrentTime().AddSeconds(5);
        static int Design(QVRoom room) => IsBuilt(room) ? room.UpgradeToRoomDesign!.RoomDesignId : room.RoomDesignId;
        static RoomStatus Status(QVRoom room) => IsBuilt(room) ? RoomStatus.Normal : room.RoomStatus;
        static IEnumerable<string> Rooms(QVShip ship) =>
            ship.Rooms.OrderBy(static room => room.RoomId).Select(static room =>
                $"{room.RoomId}: {Design(room)} {Status(room)} at {room.Column}, {room.Row} with {Ids(room.ModuleItemIds)}");
        static IEnumerable<string> Crew(QVShip ship) =>
            ship.Characters.OrderBy(static member => member.CharacterId).Select(static member =>
                $"{member.CharacterId}: {member.CharacterDesignId} of level {member.Level} in {member.RoomId} with {Ids(member.EquippedItemIds)}{(member.IsFavourite ? ", marked" : "")}");
        static IEnumerable<string> Stacks(IEnumerable<QVItem?> items) =>
            items.OfType<QVItem>().Where(static item => item.Quantity != 0).OrderBy(static item => item.ItemId)
                .Select(static item => $"{item.ItemId}: {item.Quantity} {item.ItemDesign?.ItemDesignName}");
    }

    /// <summary>Compares both sides at the end, unless the test has made up records.</summary>
    public void Dispose()
    {
        try
        {
            // A test may end on a different thread from the one it began on.
            using var turn = Turn();
            if (skipsComparison || Scenes.Current.ActiveName != "MainScene" || Login.AccessToken.Length == 0) return;
            Game.AtEnd(() =>
            {
                server.Trouble = static _ => null;
                Settle();
                BothCountTheSame();
            });
        }
        finally
        {
            try
            {
                Game.Dispose();
            }
            finally
            {
                if (isHost) server.Dispose();
            }
        }
    }

    /// <summary>The window pixel where an object of the ship is seen.</summary>
    public Vector2 Seen(SceneObject thing)
    {
        var point = thing.ToWorldPoint(new Vector3(thing.Rect.Center, 0));
        return Camera.focusCamera.ToScreen(point);
    }

    /// <summary>
    /// Clicks what is shown with this text, the object of this name or this icon, and lets the answer come.
    /// </summary>
    public void Click(string text)
    {
        for (var i = 0; i < 300 && Find(text) == null; i++)
        {
            // An answer may bring it.
            AwaitAnswers();
            Game.Frame();
        }
        var thing = Find(text);
        Assert.True(thing != null,
            $"\"{text}\" isn't shown, but: {string.Join(" | ", World.Current.FindAll<Label>().Where(static label => label.IsRunning && IsSeen(label.Object)).Select(static label => label.Text))}");
        Click(thing);
    }

    public void Click(SceneObject thing) => Click(Hand.Middle(thing));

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
            // The jump is longer than a call may take.
            AwaitAnswers();
            Game.Frame(step);
            Settle();
        }
    }

    /// <summary>At once, but not like a sleep of the device, after which the game would log in again.</summary>
    public void PlayOn(TimeSpan time)
    {
        Heartbeat.Instance.StopHeartbeatCheck(disconnectHub: true);
        clocks.ForEach(clock => clock.Pass(time.TotalSeconds));
    }

    /// <summary>The player puts the game aside and logs in again.</summary>
    public void ComeBackAfter(TimeSpan time)
    {
        if (time > TimeSpan.Zero) AwaitAnswers();
        clocks.ForEach(clock => clock.Pass(time.TotalSeconds));
        AlertController.ForceDisconnect();
        Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        ArriveAtHome();
    }

    public void Settle()
    {
        var scene = Scenes.Current.ActiveName;
        Game.Frames(40);
        // An answer can lead to the next call. Some screens never stop asking, and a test that is waiting for the
        // loading scene must not miss it.
        for (var calls = 0;
            calls < 5 && (calls == 0 || SimpleManager.IsAsking && Scenes.Current.ActiveName == scene); calls++)
        {
            AwaitAnswers();
            Game.Frames(10);
        }
    }

    private void AwaitAnswers() => Game.Until(static () => !SimpleManager.IsAsking);

    /// <summary>Everything that the server has told this player so far has arrived and taken effect.</summary>
    public void HearNews()
    {
        HearAll();
        Settle();
    }

    /// <summary>The same, while answers may still be on their way: the server sends everything in order.</summary>
    public void HearAll()
    {
        const string channel = "test";
        PusherManager.Instance.SubscribeToChannel(channel, "message", isPrivate: false);
        Game.Until(static () => PusherManager.Instance.HasJoinedAll);
        PusherManager.Instance.UnsubscribeFromChannel(channel);
    }

    /// <param name="frame">The seconds of a frame: more if the game itself takes longer, as in a battle.</param>
    public void Until(Func<bool> condition, double? frame = null,
        [CallerArgumentExpression(nameof(condition))] string awaited = "") =>
            Game.Until(condition, seconds: 200, frame, awaited);

    private static bool IsSeen(SceneObject thing) => Canvas.RootOf(thing) is { Kind: CanvasKind.Overlay }
        && Hand.Middle(thing) is { X: >= 0, Y: >= 0 } at && at.X < Screen.Current.Width && at.Y < Screen.Current.Height;

    private static SceneObject? Find(string text)
    {
        return World.Current.FindAll<Label>()
            .LastOrDefault(label => label.IsRunning && label.Text == text && IsSeen(label.Object))?.Object
            ?? World.Current.FindAll<Pressable>().LastOrDefault(button => button.IsRunning && button.Object.Name == text
                && IsSeen(button.Object))?.Object
            ?? World.Current.FindAll<Image>().LastOrDefault(icon => icon.IsRunning && icon.Sprite?.Name == text
                && IsSeen(icon.Object))?.Object;
    }

    public RoomEntity Room(RoomType type) =>
        Home.playerShipEntity!.roomEntities.Find(room => room.RoomDesign?.RoomType == type)!;
}
