using System.Reflection;
using System.Text;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class CoreTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Every_table_can_be_requested_alone_and_in_bulk()
    {
        foreach (var table in DesignTables.All)
        {
            var reply = server.Get(table.Path + "?designVersion=1&languageKey=en");
            Assert.StartsWith($"<{table.Root} version=", reply);
            Assert.Contains($"<{table.Element} ", reply);
        }
        var all = GZipHelper.DecompressToStringFromBase64String(server.Get(
                "/DesignService/ListAllStaticDesigns2?LanguageKey=en&ListSpriteVersion=0&ListLeagueVersion=3"),
            out var isPacked);
        Assert.True(isPacked);
        Assert.Contains("<Leagues ", all);
        Assert.DoesNotContain("<Sprites ", all);
    }

    [Theory]
    [InlineData("/UserService/Nothing", "", "unknown")]
    [InlineData("/UserService/GetCurrentUser", "{}", "log in")]
    [InlineData("/UserService/GetCurrentUser?accessToken=00000000-0000-0000-0000-000000000000", "{}", "log in")]
    [InlineData("/UserService/DeviceLogin17", "{\"DeviceKey\":", "can't be read")]
    [InlineData("/UserService/DeviceLogin17", "[1,2]", "can't be read")]
    [InlineData("/UserService/DeviceLogin17", "{\"DeviceKey\":\"0123456789\",\"ClientDateTime\":\"x\"}",
        "out of range")]
    [InlineData("/UserService/DeviceLogin17",
        "{\"DeviceKey\":\"0123456789\",\"ClientDateTime\":\"2026-01-01\",\"DeviceType\":99}", "out of range")]
    public void Invalid_calls_are_refused_and_logged(string path, string body, string message)
    {
        var reply = server.Post(path, new StringContent(body, Encoding.UTF8, "application/json"));
        Assert.Contains("errorMessage=", reply);
        Assert.Contains(message, reply);
        Assert.DoesNotContain("   at ", reply);
        Assert.Contains(path.Split('?')[0], server.Log);
    }

    [Fact]
    public async Task A_server_for_players_refuses_all_calls_that_are_meant_for_tests()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        await using (var other = await GameServer.Start(new ServerOptions { Data = folder }))
        {
            using var player = new TestPlayer(other.Url, "device-of-one").LoggedIn();
            Assert.All(typeof(TestActions).GetMethods().SelectMany(static method =>
                method.GetCustomAttributes<ActionAttribute>()), call =>
                    Assert.Equal("This action is unknown.", player.Ask(call.Path).Message));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("Fly", "captain")]
    [InlineData("Fight", "captain")]
    [InlineData("Fight", "own")]
    public void The_answer_to_a_mistyped_captain_lists_the_names(string call, string field) =>
        Assert.StartsWith("There is no captain \"Nobody\". There are Dot, ",
            server.Captain("device-of-one").Ask($"/TestService/{call}", (field, "Nobody")).Message);

    [Fact]
    public void A_refusal_speaks_the_players_language()
    {
        var player = server.Captain("device-of-hanna");
        player.Ask("/UserService/UpdateUserLanguageKey", ("languageKey", "de"));
        Assert.Equal("Ein Name muss 2 bis 20 Zeichen haben.",
            player.Ask("/UserService/SetStarshipName2", ("starshipName", "x")).Message);
    }

    [Fact]
    public void The_first_crew_is_named_in_the_players_language()
    {
        var player = server.Player("device-of-hans");
        player.Ask("/UserService/UpdateUserLanguageKey", ("languageKey", "de"));
        var ship = player.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 2), ("shipDesignId", 1)).Text;
        Assert.Contains("CharacterName=\"Kapitän\"", ship);
    }

    [Theory]
    [InlineData("/assets/sprites/crew.png", 200)]
    [InlineData("/assets/sprites/crew.png?version=3&attempt=1", 200)]
    [InlineData("/assets/..%2F..%2FREADME.md", 404)]
    [InlineData("/assets/%2Fetc%2Fpasswd", 404)]
    public async Task Only_files_of_the_world_are_sent(string address, int status)
    {
        using var http = new HttpClient();
        using var reply = await http.GetAsync(server.Url + address);
        Assert.Equal(status, (int)reply.StatusCode);
        if (status == 200)
            Assert.Equal((await reply.Content.ReadAsByteArrayAsync()).Length, reply.Content.Headers.ContentLength);
    }

    /// <summary>Systems allow only so many watches, and some players have none left.</summary>
    [Fact]
    public void No_folder_is_watched()
    {
        if (OperatingSystem.IsLinux()) Assert.DoesNotContain(Directory.GetFiles("/proc/self/fd"), IsWatch);

        static bool IsWatch(string file)
        {
            try
            {
                return File.ResolveLinkTarget(file, false)?.Name.Contains("inotify", StringComparison.Ordinal) == true;
            }
            catch (IOException)
            {
                // Other tests have closed it since.
                return false;
            }
        }
    }

    /// <summary>Worlds of earlier versions have plain ones.</summary>
    [Fact]
    public void A_stored_battle_can_be_read_whether_packed_or_plain()
    {
        var battle = new QVBattle
        {
            BattleId = 5, AttackingShipXml = string.Concat(Enumerable.Repeat("<Zoë />", 9000)),
        };
        var plain = battle.SerializeWithoutDefaults();
        server.As(server.Player("device-of-one"), ask =>
        {
            var store = TestServer.StoreOf(ask);
            Fights.Keep(ask, battle);
            Assert.InRange(store.First<long>("select length(text) from records where kind = 'Battle'"), 1, 500);
            Assert.Equal(battle.AttackingShipXml, Fights.Find(ask, 5).AttackingShipXml);
            store.Change("update records set text = $0 where kind = 'Battle'", plain);
            Assert.Equal(battle.AttackingShipXml, Fights.Find(ask, 5).AttackingShipXml);
            return 0;
        });
    }

    [Fact]
    public async Task A_second_server_leaves_the_world_alone() =>
        await Assert.ThrowsAsync<IOException>(() => GameServer.Start(new ServerOptions { Data = server.Folder }));

    /// <summary>The file's header is intact, so it opens; whoever starts the game must still hear what to do.</summary>
    [Fact]
    public async Task A_world_that_is_damaged_inside_says_so()
    {
        var options = new ServerOptions { Data = Directory.CreateTempSubdirectory().FullName };
        await (await GameServer.Start(options)).DisposeAsync();
        await using (var world = File.OpenWrite(Path.Combine(options.Data, "world.db")))
        {
            var rest = new byte[world.Length - 8192];
            Array.Fill(rest, (byte)'Z');
            world.Seek(8192, SeekOrigin.Begin);
            await world.WriteAsync(rest);
        }
        Assert.Contains("is damaged", (await Assert.ThrowsAsync<IOException>(() => GameServer.Start(options))).Message);
        Directory.Delete(options.Data, recursive: true);
    }

    /// <summary>
    /// Players see much of what is drawn, and must not learn from it what comes out of the next crate.
    /// </summary>
    [Fact]
    public async Task Without_a_seed_nobody_can_predict_a_draw()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        await using (var other = await GameServer.Start(new ServerOptions { Data = folder }))
        {
            var draws = await other.ActAs(0, static ask => ask.Random);
            Assert.IsType<SecretRandom>(draws);
            foreach (var number in Enumerable.Range(0, 100_000).CountBy(_ => draws.Next(1, 11)))
            {
                Assert.InRange(number.Key, 1, 10);
                Assert.InRange(number.Value, 9_400, 10_600);
            }
        }
        Directory.Delete(folder, recursive: true);
    }
}
