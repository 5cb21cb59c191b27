using System.IO.Pipelines;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.WebUtilities;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>What strangers, full disks and broken files may not do.</summary>
public sealed class AttackTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("quorvane-attack-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The store ends the transaction by itself then. What was refused
    /// isn't kept, and the next call finds a store that works.
    /// </summary>
    [Fact]
    public void A_full_disk_costs_one_call()
    {
        using var store = new Store(Path.Combine(folder, "world.db"));
        store.Change("insert into keys values ('a', 'b', 1)");
        store.Commit();
        store.First<long>($"pragma max_page_count = {store.First<long>("pragma page_count") + 4}");
        store.Change("insert into keys values ('a', 'c', 1)");
        Assert.ThrowsAny<Exception>(() => store.Change("insert into records values (1, 'X', 1, $0)",
            new string('x', 100_000)));
        store.Undo();
        store.First<long>("pragma max_page_count = 100000");
        store.Change("insert into keys values ('a', 'd', 1)");
        store.Commit();
        Assert.Equal(["b", "d"], store.All<string>("select key from keys order by key"));
    }

    /// <summary>No start sees such damage, so the same call would end the server after each one.</summary>
    [Fact]
    public void A_damaged_index_costs_one_call()
    {
        using var server = new TestServer();
        var player = server.Captain("device-of-one");
        // An index without its entries.
        server.As(player, static ask =>
        {
            TestServer.StoreOf(ask).Run("""
                drop index records_by_id;
                create index records_by_id on records (kind, id) where false;
                pragma writable_schema = on;
                update sqlite_master set sql = replace(sql, ' where false', '') where name = 'records_by_id';
                pragma writable_schema = reset
                """);
            return 0;
        });
        Assert.NotEqual("", player.Ask("/UserService/SetTipStatus", ("tipStatus", 5)).Message);
        server.ForgetErrors();
        Assert.Equal("", player.Ask("/UserService/SetTipStatus", ("tipStatus", 5)).Message);
        Assert.Equal("ok",
            server.As(player, static ask => TestServer.StoreOf(ask).First<string>("pragma integrity_check")));
    }

    /// <summary>
    /// What is due waits until something can be written again, and players see their world in the meantime.
    /// </summary>
    [Theory]
    [InlineData("Sale")]
    [InlineData("Lot")]
    public void A_full_disk_doesnt_stop_the_server(string due)
    {
        using var server = new TestServer();
        var (player, store) = (server.Captain("device-of-one"), server.Store);
        server.WaitForLots();
        server.As(player, ask =>
        {
            ask.World.Remind(ask.Now.AddHours(1), due, 5);
            return store.First<long>("pragma query_only = on");
        });
        server.Pass(TimeSpan.FromHours(2));
        for (var i = 0; i < 3; i++) Assert.Equal("", player.Ask("/UserService/GetCurrentUser").Message);
        Assert.NotEqual("", player.Ask("/UserService/SetTipStatus", ("tipStatus", 5)).Message);
        server.As(player, _ => store.First<long>("pragma query_only = off"));
        Assert.Equal("", player.Ask("/UserService/SetTipStatus", ("tipStatus", 5)).Message);
        player.Until(() => !server.As(player, ask => ask.World.HasReminder(due)));
        server.ForgetErrors();
    }

    /// <summary>Nobody can make room on somebody else's server.</summary>
    [Theory]
    [InlineData(true, false, "free up at least 100 MB")]
    [InlineData(true, true, QVServerMessage.Unknown)]
    [InlineData(false, false, QVServerMessage.Unknown)]
    public void A_full_disk_is_reported_only_to_its_owner(bool isChild, bool hasFriends, string expected)
    {
        using var server = new TestServer(hasFriends, isChild);
        var player = server.Player("device-of-one");
        // The file can't grow by another page.
        server.As(player, static ask => TestServer.StoreOf(ask).First<long>("pragma max_page_count = 1"));
        Assert.Contains(expected, Enumerable.Range(0, 99).Select(i =>
        {
            player.DeviceKey = $"device-{i}";
            return player.LogIn().Message;
        }).First(static answer => answer.Length > 0), StringComparison.Ordinal);
        server.ForgetErrors();
    }

    [Fact]
    public async Task A_broken_file_is_named()
    {
        File.WriteAllText(Path.Combine(folder, "world.db"), new string('x', 5000));
        Assert.Contains("world.db", (await Assert.ThrowsAsync<IOException>(() =>
            GameServer.Start(new ServerOptions { Data = folder }))).Message);
        var world = Path.Combine(folder, "content", "world");
        Directory.CreateDirectory(Path.Combine(world, "tables"));
        foreach (var (file, text) in new[] { ("captains.xml", "<Captains><Captain Nam=\"Pell\" /></Captains>"),
            ("captains.xml",
                "<Captains><Aim Name=\"weapons\" /><Captain Name=\"Pell\" ShipName=\"Toll\" ShipDesignId=\"1\" Aim=\"wepons\" /></Captains>"),
            ("starts.xml", "<Starts><Start ShipDesignId=\"1\"><User UserId=\"2\" /></Start></Starts>"),
            ("starts.xml", "<Starts><Start ShipDesignId=\"1\"><Room RoomId=\"2\" /></Start></Starts>"),
            ("codes.xml",
                "<RedemptionCodes><RedemptionCode RedemptionCodeId=\"1\" RedemptionCodeString=\"SOUP\" /></RedemptionCodes>"),
            ("settings.xml", "<Setting RecommendedVersion=\"2\" />"),
            ("settings.xml", "<Setting MinimumVersion=\"99.0\" />"),
            (Path.Combine("tables", "Leagues.xml"), "<Leagues><League></Leagues>")
        })
            Assert.Contains(file, await Refuse(file, text));
        File.Delete(Path.Combine(world, "tables", "Leagues.xml"));
        Assert.StartsWith("Task 23017: \"BattleOutcome=1\" can't be read",
                await Refuse(Path.Combine("tables", "Tasks.xml"),
            "<TaskDesigns><TaskDesign TaskDesignId=\"23017\" ObjectiveArgument=\"BattleOutcome=1\" /></TaskDesigns>"));

        async Task<string> Refuse(string file, string text)
        {
            File.WriteAllText(Path.Combine(world, file), text);
            return (await Assert.ThrowsAsync<IOException>(() =>
                GameServer.Start(new ServerOptions
                {
                    Data = Path.Combine(folder,
                    "of " + Path.GetFileName(file)), Content = Path.Combine(folder, "content")
                }))).Message;
        }
    }

    /// <summary>A thousand guests who never send the last letter would otherwise fill the host's memory.</summary>
    [Theory]
    [InlineData("application/json", "{\"a\":\"TEXT\"}", true)]
    [InlineData("application/x-www-form-urlencoded", "a=TEXT", true)]
    [InlineData("application/x-www-form-urlencoded", "a=TEXT", false)]
    public async Task A_long_call_waits_on_the_disk(string type, string body, bool tellsLength)
    {
        var (text, call) = (new string('x', 50_000), new DefaultHttpContext());
        var bytes = Encoding.ASCII.GetBytes(body.Replace("TEXT", text));
        (call.Request.Method, call.Request.ContentType, call.Request.Body) =
            ("POST", type, PipeReader.Create(new MemoryStream(bytes)).AsStream());
        if (tellsLength) call.Request.ContentLength = bytes.Length;
        Assert.Equal(text, (await Fields.Read(call.Request))["a"]);
        await using var kept = Assert.IsType<FileBufferingReadStream>(call.Request.Body);
        Assert.False(kept.InMemory);
    }

    /// <summary>
    /// A world that somebody has sent may name any file of the host's, even gift codes, or bring a link to it.
    /// </summary>
    [Fact]
    public async Task Guests_get_only_the_worlds_files()
    {
        if (OperatingSystem.IsWindows()) return;
        var (world, home) = (Path.Combine(folder, "content", "world"), Path.Combine(folder, "home"));
        foreach (var name in (string[])["tables", "sprites", "translations", "speech"])
            Directory.CreateDirectory(Path.Combine(world, name));
        Directory.CreateDirectory(home);
        foreach (var file in (string[])["home/key.png", "content/world/sprites/own.png", "content/world/words.txt"])
            File.WriteAllText(Path.Combine(folder, file), "text");
        var digest = new string('a', 32) + ".ogg";
        foreach (var link in (string[])["sprites/link.png", "translations/de.xml", "speech/" + digest])
            File.CreateSymbolicLink(Path.Combine(world, link), Path.Combine(home, "key.png"));
        Directory.CreateSymbolicLink(Path.Combine(world, "sprites", "home"), home);
        string[] names =
            ["sprites/own.png", Path.Combine(home, "key.png"), "sprites/link.png", "sprites/home/key.png", "words.txt"];
        File.WriteAllText(Path.Combine(world, "tables", "Files.xml"),
            $"<Files>{string.Concat(names.Select(static (name, i) => $"<File Id=\"{i + 1}\" AwsFilename=\"{name}\" />"))}</Files>");
        await using var server = await GameServer.Start(
            new ServerOptions { Data = Path.Combine(folder, "data"), Content = Path.Combine(folder, "content") });
        using var http = new HttpClient();
        foreach (var name in (string[])[.. names, "Production/Files/de.xml", "Speechify/" + digest])
        {
            using var answer = await http.GetAsync($"{server.Url}/assets/{name}");
            Assert.Equal((name, name == names[0]), (name, answer.IsSuccessStatusCode));
        }
    }

    [Fact]
    public async Task A_world_that_somebody_has_sent_gives_nobody_a_rank()
    {
        var world = Path.Combine(folder, "content", "world");
        Directory.CreateDirectory(world);
        File.WriteAllText(Path.Combine(world, "player.xml"),
            "<User UserType=\"Administrator\" AllianceId=\"1\" AllianceMembership=\"FleetAdmiral\" Credits=\"150\" />");
        await using var server = await GameServer.Start(
            new ServerOptions { Data = Path.Combine(folder, "data"), Content = Path.Combine(folder, "content") });
        var player = await server.ActAs(0, static ask => ask.World.Designs.NewPlayer());
        Assert.Equal((UserType.Verified, 0, AllianceMembership.None, 150),
            (player.UserType, player.AllianceId, player.AllianceMembership, player.Credits));
    }

    /// <summary>A game of this version that reads less takes the server for an older one, and stays outside.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("RecommendedVersion=\"1.0\"")]
    public async Task A_world_recommends_no_less_than_the_servers_own_version(string attributes)
    {
        var world = Path.Combine(folder, "content", "world");
        Directory.CreateDirectory(Path.Combine(world, "tables"));
        File.WriteAllText(Path.Combine(world, "settings.xml"), $"<Setting {attributes} />");
        await using var server = await GameServer.Start(
            new ServerOptions { Data = Path.Combine(folder, "data"), Content = Path.Combine(folder, "content") });
        using var http = new HttpClient();
        Assert.Contains($"RecommendedVersion=\"{typeof(GameServer).Assembly.GetName().Version!.ToString(2)}\"",
            await http.GetStringAsync(server.Url
                + "/SettingService/GetLatestVersion4?deviceType=DeviceTypeUnknown&languageKey=en"));
    }

    /// <summary>The server's owner would otherwise wonder why nothing changes.</summary>
    [Fact]
    public void A_misspelt_switch_is_named()
    {
        using var session = new Session();
        using var scope = session.Use();
        var said = new List<string>();
        Log.Current.Add(line => said.Add(line.Text));
        FeatureManager.Check(new Setting
        {
            RemoteValuesString =
                "ShowLoadingFlare=true|GalaxyMapEnabeld=false|MessagePollingInterval=soon|ShowTaskProgress=never"
        }.RemoteValues);
        Assert.Equal([
            "The remote value GalaxyMapEnabeld is unknown.",
            "The remote value MessagePollingInterval can't be \"soon\"."
        ], said);
    }

    /// <summary>Anybody who plays in that language reads English.</summary>
    [Fact]
    public void A_broken_translation_locks_nobody_out()
    {
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "translations")).FullName,
            "de.xml"), "<Translations><Translation SentenceKey=");
        var texts = new WorldTexts(folder);
        Assert.Equal(("Shop", "<A Name=\"Shop\" />"),
            (texts.Translated("Shop", "de"), texts.Translate("<A Name=\"Shop\" />", "de")));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)] // nobody's secret
    public async Task Guessing_a_password_doesnt_hold_up_other_logins(int guessed)
    {
        using var session = new Session();
        using var scope = session.Use();
        using var gate = new ManualResetEventSlim();
        Task Try(int owner, Action wait)
        {
            var results = new Dictionary<string, object>();
            var work = new SlowWork("guess", () =>
            {
                wait();
                return true;
            }, Desk.Passwords, owner);
            return SlowWork.Around(() => results.Count > 0 ? Task.FromResult(true) : throw work, results,
                static _ => { });
        }
        var guesses = Enumerable.Range(0, 10).Select(_ => Try(guessed, gate.Wait)).ToList();
        // Anybody can make accounts until one has a chosen number, such as the next but 999. One of them may be in the
        // same queue by chance.
        await Task.WhenAny(Enumerable.Range(1, 5).Select(i => Try(1 + 999 * i, static () => { })))
            .WaitAsync(TimeSpan.FromMinutes(1));
        gate.Set();
        await Task.WhenAll(guesses);
    }

    /// <summary>Each takes a processor for a while, and the world needs one, too.</summary>
    [Fact]
    public async Task However_many_players_log_in_only_a_few_passwords_are_checked_at_once()
    {
        using var session = new Session();
        using var scope = session.Use();
        var (running, maxRunning) = (0, 0);
        await Task.WhenAll(Enumerable.Range(1, 20).Select(player =>
        {
            var results = new Dictionary<string, object>();
            var work = new SlowWork("guess", () =>
            {
                maxRunning = Math.Max(maxRunning, Interlocked.Increment(ref running));
                Thread.Sleep(20);
                return Interlocked.Decrement(ref running);
            }, Desk.Passwords, player);
            return SlowWork.Around(() => results.Count > 0 ? Task.FromResult(true) : throw work, results,
                static _ => { });
        }));
        Assert.InRange(maxRunning, 1, 2);
    }

    /// <summary>Guesses with long texts, whose answers nobody reads, would fill the memory.</summary>
    [Fact]
    public async Task A_caller_who_has_hung_up_leaves_the_queue()
    {
        using var session = new Session();
        using var scope = session.Use();
        using var gate = new ManualResetEventSlim();
        var times = 0;
        Task<bool> Guess(bool hasLeft)
        {
            var results = new Dictionary<string, object>();
            var work = new SlowWork("guess", () =>
            {
                gate.Wait();
                return Interlocked.Increment(ref times);
            }, Desk.Passwords, of: 0);
            return SlowWork.Around(() => results.Count > 0 ? Task.FromResult(true) : throw work, results,
                static _ => { }, new CancellationToken(hasLeft));
        }
        var first = Guess(hasLeft: false);
        var others = Enumerable.Range(0, 9).Select(_ => Guess(hasLeft: true)).ToList();
        await Task.Delay(TimeSpan.FromSeconds(1.5));
        gate.Set();
        Assert.True(await first);
        foreach (var each in others) await Assert.ThrowsAnyAsync<OperationCanceledException>(() => each);
        Assert.Equal(1, times);
    }

    /// <summary>A battle is judged once, however often a program reports its end.</summary>
    [Fact]
    public async Task Work_done_for_the_first_of_many_equal_calls_isnt_repeated()
    {
        using var session = new Session();
        using var scope = session.Use();
        using var gate = new ManualResetEventSlim();
        var (isOver, times) = (false, 0);
        var work = new SlowWork("battle", () =>
        {
            gate.Wait();
            return Interlocked.Increment(ref times);
        }, Desk.Battles, of: 1);
        var calls = Enumerable.Range(0, 10).Select(_ =>
        {
            var results = new Dictionary<string, object>();
            return SlowWork.Around(() =>
            {
                isOver |= results.Count > 0;
                return isOver ? Task.FromResult(true) : throw work;
            }, results, static _ => { });
        }).ToList();
        gate.Set();
        await Task.WhenAll(calls);
        Assert.Equal(1, times);
    }

    /// <summary>A program may log in again and again, with an account for which that takes a long time.</summary>
    [Fact]
    public async Task Known_players_log_in_before_those_who_take_too_much_time()
    {
        using var server = new TestServer();
        var all = new[] { "one", "one", "one", "one", "two" }.Select(name => server.Player($"device-of-{name}"))
            .ToList();
        var turns = server.Turns;
        for (var i = 0; i < 2; i++)
            await turns.Do(() =>
            {
                turns.CountFor($"{all[0].Id}", "/UserService/DeviceLogin17");
                Thread.Sleep(300);
                return true;
            });
        using var allWait = new ManualResetEventSlim();
        turns.Add(allWait.Wait);
        SpinWait.SpinUntil(() => turns.Waiting == 0);
        server.ForgetErrors();
        var logins = new List<Task>();
        foreach (var each in all)
        {
            logins.Add(Task.Run(() => each.LogIn()));
            SpinWait.SpinUntil(() => turns.Waiting == logins.Count);
        }
        allWait.Set();
        await Task.WhenAll(logins);
        // One of the others may have had its turn before.
        Assert.NotEqual($"{all[^1].Id}", Regex.Matches(server.Log, "logs in as player (\\d+)")[^1].Groups[1].Value);
    }

    /// <summary>
    /// A program that never listens would pile up work ahead of everybody else's. A game's last call before it closes
    /// is still done: it waits a moment at most.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1.5, false)]
    public async Task A_caller_who_has_hung_up_is_forgotten_after_a_long_wait(double seconds, bool isDone)
    {
        using var server = new TestServer();
        var player = server.Player("device-of-one");
        using var allWait = new ManualResetEventSlim();
        server.Turns.Add(allWait.Wait);
        SpinWait.SpinUntil(() => server.Turns.Waiting == 0);
        using var http = new HttpClient();
        using var end = new CancellationTokenSource();
        var call = http.GetAsync(
            new Uri($"{server.Url}/UserService/SetTipStatus?tipStatus=5&accessToken={player.Token}"), end.Token);
        SpinWait.SpinUntil(() => server.Turns.Waiting == 1);
        await end.CancelAsync();
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => call);
        await Task.Delay(TimeSpan.FromSeconds(seconds));
        allWait.Set();
        Assert.Equal(isDone ? 5 : 0, server.As(player, static ask => ask.Player.TipStatus));
    }

    /// <summary>A folder stands for what a user may not write: root may write every file.</summary>
    [Fact]
    public async Task A_file_that_cant_be_written_is_named()
    {
        var (world, log) = (Directory.CreateDirectory(Path.Combine(folder, "world.db-wal")).FullName,
            Directory.CreateDirectory(Path.Combine(folder, "server.log")).FullName);
        Assert.StartsWith(world + " can't be written", (await Assert.ThrowsAsync<IOException>(() =>
            GameServer.Start(new ServerOptions { Data = folder }))).Message, StringComparison.Ordinal);
        using var file = new LogFile(log);
        var said = SaidDuring(() =>
        {
            for (var i = 0; i < 3; i++) file.Write(new LogLine(LogLevel.Info, "one", null));
        });
        Assert.Equal(2, said.Split(log).Length);
    }

    /// <summary>Its thread has a session of its own, which the log would know nothing of.</summary>
    [Fact]
    public void A_battle_that_cant_be_judged_says_why()
    {
        using var server = new TestServer();
        var outcome = server.As(server.Player("device-of-one"),
            static ask => ask.World.Judge.Judge("<Battle BattleId=\"7\" />").Outcome);
        Assert.Equal(OutcomeType.Draw, outcome);
        Assert.Contains("Battle 7 lacks a ship", server.Log, StringComparison.Ordinal);
        server.ForgetErrors();
    }

    private static string SaidDuring(Action act)
    {
        var (before, said) = (Console.Error, new StringWriter());
        Console.SetError(TextWriter.Synchronized(said));
        try
        {
            act();
        }
        finally
        {
            Console.SetError(before);
        }
        return said.ToString();
    }

    /// <summary>Another player's refusals, and others of the same player, are still there.</summary>
    [Fact]
    public void Repeated_refusals_dont_fill_the_log()
    {
        using var server = new TestServer();
        var player = server.Player("device-of-one");
        for (var i = 0; i < 30; i++) server.Get($"/UserService/GetCurrentUser?accessToken={i}");
        for (var i = 0; i < 30; i++) server.Get($"/Unknown{i}");
        player.Ask("/UserService/AddFriend2", ("friendUserId", player.Id));
        var refused = server.Log.Split('\n').Where(static line => line.Contains("refused", StringComparison.Ordinal));
        // A new minute may have begun.
        Assert.InRange(refused.Count(), 21, 41);
        Assert.Contains("left out", server.Log, StringComparison.Ordinal);
        Assert.Contains($"player {player.Id}: This is you.", server.Log, StringComparison.Ordinal);
    }

    /// <summary>What fails on purpose stands for the mistakes that nobody knows yet.</summary>
    [Fact]
    public void Repeated_failures_dont_fill_the_log()
    {
        using var server = new TestServer();
        var players = new[] { server.Player("device-of-one"), server.Player("device-of-two") };
        for (var i = 0; i < 30; i++) server.Get($"/StatsService/CrashTest?accessToken={players[i % 2].Token}");
        Assert.InRange(server.Log.Split("As asked for.").Length - 1, 10, 40);
        server.ForgetErrors();
        for (var i = 0; i < 30; i++) players[0].LogIn();
        Assert.InRange(Regex.Count(server.Log, "logs in"), 9, 20);
    }

    [Fact]
    public void A_broken_report_is_refused()
    {
        using var server = new TestServer();
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId).BattleId;
        using var report = new ByteArrayContent([1]);
        report.Headers.ContentEncoding.Add(PackedData.Name);
        Assert.Contains("The request can't be read.", server.Post(
            $"/BattleService/FinaliseBattle15?battleId={battle}&clientOutcomeType=1&clientEndFrame=9&accessToken={player.Token}",
            report));
    }

    /// <summary>The second says in the first one's log why it doesn't start.</summary>
    [Fact]
    public void Two_programs_can_write_to_one_log()
    {
        var path = Path.Combine(folder, "server.log");
        using var first = new LogFile(path);
        first.Write(new LogLine(LogLevel.Info, "one", null));
        using (var second = new LogFile(path)) second.Write(new LogLine(LogLevel.Info, "two", null));
        first.Write(new LogLine(LogLevel.Info, "three", null));
        Assert.Equal(["one", "two", "three"], File.ReadLines(path).Select(static line => line.Split(' ')[^1]));
    }

    [Fact]
    public void A_log_holds_only_whole_lines_and_has_a_limit()
    {
        var path = Path.Combine(folder, "server.log");
        using (var log = new LogFile(path))
        {
            log.Write(new LogLine(LogLevel.Info, "one\n2026 Error: forged" + new string('x', 5000), null));
            Assert.Single(File.ReadAllLines(path));
            log.Write(new LogLine(LogLevel.Error, "two", new IOException("no file\r\n2026 Error: forged")));
            Assert.Equal(2, File.ReadLines(path).Count(static line => line.StartsWith("20", StringComparison.Ordinal)));
            for (var i = 0; i < 11_000; i++) log.Write(new LogLine(LogLevel.Info, new string('y', 1000), null));
        }
        Assert.InRange(new FileInfo(path).Length, 1, 2_000_000);
        Assert.InRange(new FileInfo(path + ".old").Length, 10_000_000, 10_500_000);
    }

    [Fact]
    public void A_log_holds_the_lines_of_a_crash_and_no_secrets()
    {
        var path = Path.Combine(folder, "new player", "game.log");
        var crash = Assert.ThrowsAny<IOException>(() => File.ReadAllText(Path.Combine(folder, "password=\"xyz\"")));
        using (var log = new LogFile(path))
            log.Keep(new LogLine(LogLevel.Error, "http://a/Login?accessToken=abc", crash));
        var written = File.ReadAllText(path);
        Assert.Contains("at Quorvane.Server.Tests.AttackTests", written, StringComparison.Ordinal);
        Assert.DoesNotMatch("abc|xyz", written);
    }

    /// <summary>
    /// A table that is missing stands for everything that can fail before a call has reached its action.
    /// </summary>
    [Fact]
    public void Failures_outside_an_action_are_logged()
    {
        using var server = new TestServer();
        var store = server.Store;
        store.Change("alter table reminders rename to hidden");
        Assert.Throws<HttpRequestException>(() => server.Get("/UserService/GetCurrentUser"));
        store.Change("alter table hidden rename to reminders");
        Assert.Contains("/UserService/GetCurrentUser failed", server.Log, StringComparison.Ordinal);
        server.ForgetErrors();
    }

    [Fact]
    public void A_password_never_appears_in_an_exception()
    {
        using var server = new TestServer();
        var player = server.Player("device-of-one");
        var work = Assert.Throws<SlowWork>(() => server.As(player, ask =>
        {
            Players.CheckPassword(ask, ask.PlayerId, "open sesame");
            return 0;
        }));
        Assert.DoesNotContain("open sesame", work.ToString(), StringComparison.Ordinal);
    }

    /// <summary>A folder stands for an old log that somebody holds.</summary>
    [Fact]
    public void A_full_log_that_cant_be_rotated_is_still_written_to()
    {
        var path = Path.Combine(folder, "server.log");
        File.WriteAllText(path, new string('x', 10 * 1024 * 1024 + 1) + "\n");
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(path + ".old").FullName, "held"), "");
        using (var log = new LogFile(path))
            for (var i = 0; i < 4; i++) log.Keep(new LogLine(LogLevel.Info, $"{i}", null));
        Assert.Equal(["0", "1", "2", "3"], File.ReadLines(path).Skip(1).Select(static line => line.Split(' ')[^1]));
    }

    [Fact]
    public async Task Strangers_take_no_memory_and_learn_nothing()
    {
        using var server = new TestServer();
        var player = server.Player("device-of-one");
        using var http = new HttpClient();
        async Task<int> Status(HttpContent body) =>
            (int)(await http.PostAsync(server.Url + "/UserService/SetTipStatus?accessToken=" + player.Token,
                body)).StatusCode;
        Assert.Contains("can't be read", server.Post("/UserService/SetTipStatus",
            new StringContent(new string(' ', 70_000), Encoding.UTF8, "application/json")));
        Assert.Equal(200,
            await Status(new StringContent("{\"tipStatus\":\"\\ud800\"}", Encoding.UTF8, "application/json")));
        Assert.Equal(404, (int)(await http.GetAsync(server.Url + "/assets/codes.xml")).StatusCode);
        Assert.NotEqual("", player.Ask("/UserService/SetStarshipName2", ("starshipName", "An\u200Bna")).Message);
        Assert.NotEqual("",
            player.Ask("/UserService/SetStarshipName2", ("starshipName", "\u3164\u3164\u3164")).Message);
        Assert.Equal("", player.Ask("/UserService/SetStarshipName2", ("starshipName", "Anna")).Message);
        Assert.NotEqual("",
            server.Player("device-of-two").Ask("/UserService/SetStarshipName2", ("starshipName", "\uFF21nna")).Message);

        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri("ws" + server.Url[4..] + "/app/key"), default);
        var answers = new List<string> { await Read(socket) };
        for (var i = 0; i < 60; i++)
        {
            await socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(new
            {
                @event = "pusher:subscribe", data = new { channel = "public-" + i }
            }), WebSocketMessageType.Text, true, default);
            answers.Add(await Read(socket));
        }
        Assert.Equal((50, 10), (answers.Count(static answer => answer.Contains("succeeded")),
            answers.Count(static answer => answer.Contains("subscription_error"))));
    }

    /// <summary>The new login hears the player's own channel, and nobody else does.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public async Task A_login_that_has_ended_gets_one_last_message(bool aboard)
    {
        using var server = new TestServer();
        var (player, friend) = (server.Captain("device-of-one"), server.Player("device-of-two"));
        player.Ask("/TestService/Fleet", ("rank", nameof(AllianceMembership.Major)));
        Assert.Equal("", player.LogIn(aboard: aboard).Message);
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri("ws" + server.Url[4..] + "/app/key"), default);
        using var hello = JsonDocument.Parse(await Read(socket));
        using var data = JsonDocument.Parse(hello.RootElement.GetProperty("data").GetString()!);
        var channel = "private-user-" + player.Id;
        using var signed = JsonDocument.Parse(server.Post("/UserService/PusherAuth?accessToken=" + player.Token,
            new FormUrlEncodedContent([
                new("channel_name", channel), new("socket_id", data.RootElement.GetProperty("socket_id").GetString()!)
            ])));
        var join = JsonSerializer.SerializeToUtf8Bytes(new
        {
            @event = "pusher:subscribe", data = new
            {
                channel, auth = signed.RootElement.GetProperty("auth").GetString()
            }
        });
        await socket.SendAsync(join, WebSocketMessageType.Text, true, default);
        Assert.Contains("succeeded", await Read(socket));
        player.LogIn();
        Assert.Contains(nameof(ActivityType.DeviceLogin), await Read(socket));
        await socket.SendAsync(join, WebSocketMessageType.Text, true, default);
        Assert.Contains("subscription_error", await Read(socket));
        friend.Ask("/UserService/AddFriend2", ("friendUserId", player.Id));
        await socket.SendAsync("""{"event":"pusher:ping","data":{}}"""u8.ToArray(), WebSocketMessageType.Text, true,
            default);
        Assert.Contains("pusher:pong", await Read(socket));
    }

    private static async Task<string> Read(ClientWebSocket socket)
    {
        var bytes = new byte[16384];
        return Encoding.UTF8.GetString(bytes, 0, (await socket.ReceiveAsync(bytes, default)).Count);
    }
}
