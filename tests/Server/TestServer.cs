using System.Reflection;
using Quorvane.Engine;

namespace Quorvane.Server.Tests;

/// <summary>A server with a world of its own and its players. Errors that it logs fail the test.</summary>
public sealed class TestServer : IDisposable
{
    public static readonly DateTime Noon = new(2026, 3, 5, 12, 0, 0, DateTimeKind.Utc);

    private readonly HttpClient http = new();
    private readonly List<LogLine> lines = [];
    private readonly List<IDisposable> players = [];
    private readonly int port;
    private readonly int? friendsPort;
    private readonly string? ownPassword;
    private readonly Clock? clock;
    private GameServer server;

    /// <summary>The server begins on an ordinary day, which adds nothing to what a victory brings.</summary>
    /// <param name="hasFriends">Games on other computers get in.</param>
    /// <param name="isChild">A game has started it.</param>
    /// <param name="isStill">The clock stands still, except for <see cref="Pass"/>.</param>
    public TestServer(bool hasFriends = false, bool isChild = false, bool isStill = false)
    {
        if (isStill) clock = new Clock(byHand: true);
        port = FreePort.Next(isKept: isChild);
        if (isChild) ownPassword = DoorPassword.New();
        if (hasFriends) friendsPort = FreePort.Next();
        server = Open();
        SetDay(1);
    }

    public string Folder { get; } = Path.Combine(Path.GetTempPath(), "quorvane-server-" + Guid.NewGuid().ToString("N"));
    public string Url => server.Url;

    /// <summary>What a friend's game is started with, at an address that each machine has.</summary>
    public string FriendsAddress =>
        $"https://127.0.0.1:{friendsPort}/" + server.Invitation!.Split('\n')[0].Split('/')[^1];

    /// <summary>The world's file, for changes that no call makes.</summary>
    internal Store Store => server.ActAs(0, StoreOf).GetAwaiter().GetResult();

    /// <summary>The turns of its calls, to see who comes before whom.</summary>
    internal Turns Turns => (Turns)typeof(GameServer)
        .GetField("turns", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(server)!;

    internal static Store StoreOf(Ask ask) =>
        (Store)typeof(World).GetField("store", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(ask.World)!;

    /// <summary>Everything that was logged.</summary>
    public string Log
    {
        get
        {
            lock (lines) return string.Join('\n', lines.Select(static line => line.Text + line.Cause));
        }
    }

    /// <summary>A new player, logged in.</summary>
    internal TestPlayer Player(string deviceKey, string? address = null)
    {
        var player = new TestPlayer(address ?? Url, deviceKey);
        players.Add(player);
        return player.LoggedIn();
    }

    /// <summary>A new player with a first ship.</summary>
    internal TestPlayer Captain(string deviceKey)
    {
        var player = Player(deviceKey);
        Assert.Equal("",
            player.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 1), ("shipDesignId", 1)).Message);
        return player;
    }

    /// <summary>
    /// Does something as a player that no call allows: <c>server.As(player, ask => ask.Give(reward))</c>.
    /// </summary>
    internal T As<T>(TestPlayer player, Func<Ask, T> work) => server.ActAs(player.Id, work).GetAwaiter().GetResult();

    /// <summary>Makes a player one of those who have played for some days: the server trusts them more.</summary>
    internal void Trust(TestPlayer player) => As(player, static ask =>
    {
        (ask.Player.Trophy, ask.Player.CreationDate) = (100, ask.Now.AddDays(-3));
        ask.Save(ask.Player);
        return true;
    });

    /// <summary>Waits until everybody whose place was noted has been paid.</summary>
    internal void WaitForLots()
    {
        for (var tries = 0; server.ActAs(0, static ask => ask.World.All<Lot>(World.Shared).Count).GetAwaiter()
                .GetResult() > 0; tries++)
            Assert.InRange(tries, 0, 1000);
    }

    /// <summary>Everything logged so far was expected.</summary>
    public void ForgetErrors()
    {
        lock (lines) lines.Clear();
    }

    public string Get(string address) => http.GetStringAsync(Url + address).GetAwaiter().GetResult();
    public string Post(string address, HttpContent body) => http.PostAsync(Url + address, body).GetAwaiter().GetResult()
        .Content.ReadAsStringAsync().GetAwaiter().GetResult();
    public void Pass(TimeSpan time) => Get($"/TestService/MoveClock?seconds={(int)time.TotalSeconds}");

    /// <summary>Until midnight, only this situation happens to everybody, and not what the date brings.</summary>
    public void SetDay(int situation) => Get($"/TestService/Day?situationDesignId={situation}");

    /// <summary>
    /// Ends the server and starts it on the same world, under the
    /// same address, and on the first date when no other is given.
    /// </summary>
    public void Restart(DateTime? now = null)
    {
        End();
        server = Open(now);
    }

    /// <summary>Ends the server; nobody answers until it is revived.</summary>
    public void End() => server.DisposeAsync().AsTask().GetAwaiter().GetResult();

    public void Revive() => server = Open();

    public void Dispose()
    {
        for (var i = players.Count - 1; i >= 0; i--) players[i].Dispose();
        http.Dispose();
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        Directory.Delete(Folder, recursive: true);
        Assert.DoesNotContain(lines, static line => line.Level == LogLevel.Error);
    }

    private GameServer Open(DateTime? now = null) => GameServer.Start(new ServerOptions
    {
        Data = Folder, Port = port, FriendsPort = friendsPort, Now = now ?? Noon, Seed = 1, Tests = true,
        Clock = clock, IsChild = ownPassword != null, OwnPassword = ownPassword, Log = line =>
        {
            lock (lines) lines.Add(line);
        },
    }).GetAwaiter().GetResult();
}
