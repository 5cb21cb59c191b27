using System.Diagnostics;
using Microsoft.Data.Sqlite;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>Damage to a world's files costs nobody more than the day.</summary>
public sealed class WorldCopyTests : IDisposable
{
    private const string First = "device-of-the-first-day", Second = "device-of-the-second";

    private readonly string folder = Directory.CreateTempSubdirectory("quorvane copy #5 %20 ü ").FullName;

    private static QVBattle Battle => new() { BattleId = 1, AttackingShipName = "Sparrow", DefendingShipName = "Toll" };

    private string World => Path.Combine(folder, "world.db");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("gone")]
    [InlineData("empty")]
    [InlineData("torn")]
    [InlineData("a text of zeros")]
    [InlineData("a packed battle")]
    public async Task A_damaged_world_goes_on_from_the_mornings_copy(string damage)
    {
        await Play(day: 0, First);
        Assert.False(File.Exists(World + ".copy"));
        await Play(day: 1, Second);
        if (damage == "gone") File.Delete(World);
        else Tear(damage);
        var torn = File.Exists(World) ? File.ReadAllBytes(World) : null;

        await Assert.ThrowsAsync<DamagedWorldException>(() => Play(day: 1));
        Assert.Equal(torn, File.Exists(World) ? File.ReadAllBytes(World) : null);
        WorldCopies.GoOn(folder);
        Assert.Equal(torn, Directory.GetFiles(folder, "*.damaged-*").Select(File.ReadAllBytes).SingleOrDefault());
        Assert.Equal([First], await Play(day: 1));
    }

    /// <summary>Damage found during play ends the server: playing on would cost more than a day.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_damaged_world_never_replaces_its_good_copy(bool isFoundByCall)
    {
        await Play(day: 0, First);
        await Play(day: 1, Second);
        var copy = File.ReadAllBytes(World + ".copy");
        await using (var server = await Start(day: 1))
        {
            await server.ActAs(0, ask =>
            {
                // What it has already read is still intact there.
                TestServer.StoreOf(ask).Run("pragma cache_size = 0; pragma shrink_memory");
                if (!isFoundByCall) ask.World.Remind(ask.Now, "Copy", 0);
                Tear("torn");
                return 0;
            });
            using var game = new HttpClient();
            using var call = new StringContent("""{"accessToken":"x"}""");
            await game.PostAsync(new Uri(server.Url + "/UserService/DeleteAccount"), call);
            await Assert.ThrowsAsync<DamagedWorldException>(() => server.Damage.WaitAsync(TimeSpan.FromMinutes(1)));
        }
        Assert.Equal(copy, File.ReadAllBytes(World + ".copy"));
        File.WriteAllText(World + ".copy", "");
        var failure = await Assert.ThrowsAsync<IOException>(() => Play(day: 1));
        Assert.Contains("Move away all files", failure.Message, StringComparison.Ordinal);
    }

    /// <summary>No check sees the wrong bit, and the same call would end the server after each start.</summary>
    [Fact]
    public async Task A_wrong_bit_in_an_index_ends_the_server_only_once()
    {
        await Play(day: 0, First);
        await Play(day: 1, Second);
        Tear("an index");
        await using (var server = await Start(day: 1))
        {
            var damage = await Assert.ThrowsAsync<SqliteException>(() => Ask(server));
            Assert.True(Store.IsDamage(damage) && !Store.IsIndexDamage(damage));
            await server.ActAs(0, static ask =>
            {
                ask.World.KeepCompanion();
                return 0;
            });
        }
        await using var next = await Start(day: 1);
        Assert.Equal(1, await Ask(next));

        static Task<int> Ask(GameServer server) => server.ActAs(0, static ask => ask.World.Find<QVBattle>(1)!.BattleId);
    }

    /// <summary>What is due later is looked for in the background, where nobody catches what fails.</summary>
    [Fact]
    public async Task Damage_found_between_calls_is_reported_like_any_other()
    {
        await Play(day: 0, First);
        await Play(day: 1, Second);
        await using var server = await Start(day: 1);
        await server.ActAs(0, static ask =>
        {
            ask.World.Remind(ask.Now, "Copy", 0);
            return 0;
        });
        await server.ActAs(0, ask =>
        {
            TestServer.StoreOf(ask).Run("pragma wal_checkpoint(truncate); pragma cache_size = 0; pragma shrink_memory");
            Tear("torn");
            return 0;
        });
        await Assert.ThrowsAsync<DamagedWorldException>(() => server.Damage.WaitAsync(TimeSpan.FromMinutes(1)));
    }

    /// <summary>The database would write over all that follows the damage.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5000)]
    public async Task Data_that_a_crash_left_in_a_damaged_companion_file_is_kept(int at)
    {
        await Play(day: 0, First);
        var crashed = new[] { "", "-wal" }.Select(end => (Left: World + ".left" + end, File: World + end)).ToList();
        await using (var server = await Start(day: 0))
        {
            await server.ActAs(0, static ask => Players.Make(ask, Second).Id);
            foreach (var (left, file) in crashed) File.Copy(file, left);
        }
        foreach (var (left, file) in crashed) File.Move(left, file, overwrite: true);
        var companion = File.ReadAllBytes(World + "-wal");
        companion[at]++;
        File.WriteAllBytes(World + "-wal", companion);

        Assert.Equal([First], await Play(day: 0));
        Assert.Equal(companion, File.ReadAllBytes(Assert.Single(Directory.GetFiles(folder, "*.damaged-*-wal"))));
    }

    /// <summary>
    /// Players needn't wait until all of it is read; damage is still found before it gets into the copy.
    /// </summary>
    [Fact]
    public async Task A_large_world_that_was_closed_properly_is_checked_only_by_its_next_copy()
    {
        await Play(day: 0, First);
        await Play(day: 1, Second);
        await using (var server = await Start(day: 1))
            await server.ActAs(0, static ask =>
            {
                TestServer.StoreOf(ask).Run("create table ballast as select zeroblob(100000000)");
                return 0;
            });
        Tear("a packed battle");

        await Play(day: 1);
        await using (var server = await Start(day: 2))
        {
            await server.ActAs(0, static _ => 0);
            await Assert.ThrowsAsync<DamagedWorldException>(() => server.Damage.WaitAsync(TimeSpan.FromMinutes(1)));
        }
        await Assert.ThrowsAsync<DamagedWorldException>(() => Play(day: 2));
        WorldCopies.GoOn(folder);
        Assert.Equal([First], await Play(day: 2));
    }

    /// <summary>The reminder of the day has gone by then.</summary>
    [Fact]
    public async Task A_copy_interrupted_by_a_kill_is_made_again()
    {
        await Play(day: 0, First);
        await Play(day: 1, Second);
        File.WriteAllText(World + ".copy.new", "half");
        await Play(day: 1);
        File.Move(World + ".copy", World, overwrite: true);
        Assert.Equal([First, Second], await Play(day: 1));
    }

    /// <summary>
    /// Copying opens the world's file once more, and closing a file may end all locks of the program.
    /// </summary>
    [Fact]
    public async Task The_world_stays_locked_after_its_copy()
    {
        await Play(day: 0, First);
        await using var server = await Start(day: 1);
        await server.ActAs(0, static _ => 0);
        await Copied(server);
        Assert.True(File.Exists(World + ".copy"));
        using var other = Process.Start(new ProcessStartInfo("dotnet",
            [Path.ChangeExtension(typeof(GameServer).Assembly.Location, ".dll"), "--data", folder])
        {
            RedirectStandardOutput = true,
        })!;
        Assert.Contains("is already running", await other.StandardOutput.ReadToEndAsync(), StringComparison.Ordinal);
    }

    [Fact]
    public async Task A_full_disk_leaves_the_previous_copy_in_place()
    {
        await Play(day: 0, First);
        await Play(day: 1, Second);
        var copy = File.ReadAllBytes(World + ".copy");
        using var game = new TestGame();
        using var store = new Store(World);
        Device.FreeSpace = _ => new FileInfo(World).Length;
        await Assert.ThrowsAsync<IOException>(() => WorldCopies.Make(store, World, CancellationToken.None));
        Assert.Equal(copy, File.ReadAllBytes(World + ".copy"));
    }

    /// <summary>
    /// With "torn", all but the first page; otherwise one byte of a battle, or the end of one long text.
    /// </summary>
    private void Tear(string damage)
    {
        using var file = new FileStream(World, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite);
        if (damage == "empty")
        {
            file.SetLength(0);
            return;
        }
        const int page = 4096;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        if (damage == "an index")
        {
            // The head of the battle's entry: its own length, and the kinds of its three values.
            file.Position = bytes.AsSpan().IndexOf("\u0004\u0019\u0009\u0008Battle"u8);
            file.WriteByte(0x44);
            return;
        }
        if (damage == "a packed battle")
        {
            file.Position = bytes.AsSpan().IndexOf(Packed.Pack(Battle.SerializeWithoutDefaults())) + 20;
            file.WriteByte(0);
            return;
        }
        var pages = Enumerable.Range(1, (bytes.Length / page) - 1);
        // The end of a long text has a page of its own: it begins with the number 0, and the database never judges it.
        var ends = pages.Where(i => bytes.AsSpan(i * page, 4).SequenceEqual(new byte[4]) && bytes[(i * page) + 4] != 0);
        foreach (var i in damage == "torn" ? pages : ends.Take(1))
        {
            file.Position = i * page;
            file.Write(new byte[page]);
        }
    }

    /// <summary>Some calls of a day, and the devices that the world knows then.</summary>
    private async Task<string[]> Play(int day, string? newcomer = null)
    {
        await using var server = await Start(day);
        // What can wait is done after the first call.
        await server.ActAs(0, static _ => 0);
        await Copied(server);
        if (newcomer != null) await server.ActAs(0, ask =>
        {
            Fights.Keep(ask, Battle);
            var player = Players.Make(ask, newcomer);
            (player.Email, player.LastHeartBeatDate) = (new string('x', 9000), ask.Now);
            ask.World.Save(player.Id, player);
            return 0;
        });
        return await server.ActAs(0, static ask =>
            new[] { First, Second }.Where(device => ask.World.Holder(Keys.Device, Secret.Hash(device)) != 0).ToArray());
    }

    /// <summary>The copy is made while calls go on.</summary>
    private async Task Copied(GameServer server)
    {
        do await server.ActAs(0, static _ => 0);
        while (File.Exists(World + ".copy.new"));
    }

    private Task<GameServer> Start(int day) => GameServer.Start(
        new ServerOptions { Data = folder, Now = TestServer.Noon.AddDays(day), Seed = 1, Log = static _ => { } });
}
