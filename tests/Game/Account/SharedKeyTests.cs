using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

/// <summary>Which server is shown which key, depending on the installation's past.</summary>
public sealed class SharedKeyTests : IDisposable
{
    private const string Former = "8a3c0f52-0000-4000-8000-1234567890ab";

    private static readonly Dictionary<string, string> Servers = new()
    {
        ["home"] = "http://127.0.0.1:4000/0123456789ABCDEF", ["home later"] = "http://127.0.0.1:4001/FEDCBA9876543210",
        // The game hasn't started these.
        ["near"] = "http://127.0.0.1:5000", ["near by name"] = "http://localhost:5001/x",
        ["near by six"] = "http://[::1]:5002",
        ["friend"] = "https://192.168.1.5:4747/1#" + new string('A', 32),
        ["one"] = "https://game.example.org", ["one in full"] = "https://Game.Example.org:443/",
        ["alice"] = "https://example.org/alice", ["bob"] = "https://example.org/bob",
        ["port"] = "https://example.org:8443/bob", ["six"] = "https://[2001:db8::1]:4700",
    };

    private readonly string folder = Directory.CreateTempSubdirectory("quorvane-keys-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The stored credentials and choices, the servers in the order of their logins, and which of them see the old key.
    /// </summary>
    public static TheoryData<string, string, string, string> Installations => new()
    {
        { "", "", "home, one, alice, bob, port, six, friend, one in full, home later", "" },
        { "", "", "one, home, near, alice, near by name, near by six, home later", "" },
        { "", "", "near, home, near by name", "" },
        {
            Kept("GUID"), "", "home, friend, one, alice, one in full, home later, near",
            "home, one, one in full, home later, near"
        },
        { Kept("GUID"), "", "near, near by name, near by six, home", "near, near by name, near by six, home" },
        // From a version in which public servers already had keys of their own, but those on this machine didn't.
        {
            Kept("GUID")[..^1] + ""","userKey for the first public server":"","GUID for the first public server":""}""",
            "", "one, home, near", "home, near"
        },
        { Kept("GUID"), "", "alice, bob, home, alice", "alice, home, alice" },
        { Kept("userKey"), "", "six, one, home", "six, home" },
        { "", Kept("GUID"), "one, alice, home, near", "one, home, near" },
        // Played on a friend's server only, which never got that key.
        { Kept("GUID of " + new string('A', 32)), "", "friend, one, home", "friend" },
        // Only the choices are from an earlier installation.
        { "", """{"PreferencesOf":"7","SoundVolume":"0.5"}""", "home, one", "" },
    };

    [Theory, MemberData(nameof(Installations))]
    public void The_old_key_is_sent_only_to_servers_that_may_have_its_ship(string secrets, string choices,
        string servers, string shown)
    {
        if (secrets.Length > 0) File.WriteAllText(Path.Combine(folder, "credentials.json"), secrets);
        if (choices.Length > 0) File.WriteAllText(Path.Combine(folder, "preferences.json"), choices);
        var keys = servers.Split(", ").Select(server => (server, Key: Play(server, static () => Users.deviceKey)))
            .ToList();
        Assert.Equal(shown, string.Join(", ", keys.Where(static sent => sent.Key == Former).Select(static sent =>
            sent.server)));
        // All others have keys of their own, and find them again.
        var others = keys.Where(static sent => sent.Key != Former)
            .GroupBy(static sent => sent.server.Split(' ')[0], static sent => sent.Key).ToList();
        Assert.All(others, static own => Assert.Single(own.Distinct()));
        Assert.Equal(others.Count, others.Select(static own => own.First()).Distinct().Count());
    }

    /// <summary>A player who starts again at home keeps the ship elsewhere, and the other way round.</summary>
    [Fact]
    public void A_new_key_counts_for_its_server_only()
    {
        File.WriteAllText(Path.Combine(folder, "credentials.json"), Kept("GUID"));
        Play("home", static () => DeviceKeyHelper.SetDeviceKey("new at home"));
        Assert.Equal(Former, Play("near", static () => Users.deviceKey));
        Assert.Equal(Former, Play("one", static () => Users.deviceKey));
        Play("one", static () => DeviceKeyHelper.SetDeviceKey("new there"));
        Assert.Equal(("new at home", "new there"),
            (Play("home", static () => Users.deviceKey), Play("one", static () => Users.deviceKey)));
    }

    /// <summary>Templates that somebody has sent can change choices.</summary>
    [Fact]
    public void A_setting_never_replaces_the_key()
    {
        var key = Play("home", static () => Users.deviceKey);
        Assert.Equal(key, Play("home", static () =>
        {
            Preferences.Current.SetInt("userKey", 101);
            return Users.deviceKey;
        }));
    }

    /// <summary>A wrong address, or a server that is off, must not cost the ship.</summary>
    [Fact]
    public void A_server_that_doesnt_answer_doesnt_use_up_the_old_key()
    {
        File.WriteAllText(Path.Combine(folder, "credentials.json"), Kept("GUID"));
        Play("alice", static () => Users.deviceType);
        Assert.Equal(Former, Play("one", static () => Users.deviceKey));
    }

    [Theory]
    [InlineData("GUID", 1)]
    [InlineData("", 0)]
    public void Two_games_at_once_agree_on_the_key(string former, int takers)
    {
        if (former.Length > 0) File.WriteAllText(Path.Combine(folder, "credentials.json"), Kept(former));
        string[] servers = ["one", "alice", "bob", "home", "near"];
        using var start = new Barrier(servers.Length);
        var keys = new string[servers.Length];
        var games = servers.Select((server, i) => new Thread(() => keys[i] = Play(server, () =>
        {
            // Each has read the file before any of them changes it.
            _ = Preferences.Credentials;
            start.SignalAndWait();
            return Users.deviceKey;
        }))).ToList();
        games.ForEach(static game => game.Start());
        games.ForEach(static game => game.Join());
        Assert.Equal(takers, keys[..3].Count(static key => key == Former));
        Assert.Equal(former.Length > 0, keys[3] == keys[4]);
        Assert.Equal(keys, servers.Select(server => Play(server, static () => Users.deviceKey)));
    }

    private static UserManager Users => UserManager.Instance;

    private static string Kept(string name) => $$"""{"{{name}}":"{{Former}}"}""";

    private T Play<T>(string server, Func<T> play)
    {
        using var game = new TestGame();
        DataFolder.Path = folder;
        if (server.StartsWith("home", StringComparison.Ordinal)) ServerAddress.Start = Task.CompletedTask;
        ServerAddress.Join(Servers[server]);
        return play();
    }
}
