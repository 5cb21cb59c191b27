using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>What was deleted can't be read any more, whoever opens the world's file or a backup of it.</summary>
public sealed class DeletionTests : IDisposable
{
    private const string Words = "words of Anna", Address = "anna@example.org";

    private readonly string folder = Directory.CreateTempSubdirectory("quorvane-deletion-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The database wipes the place where a record is. In a world of some size others have moved it there, and it could
    /// still be read where it was before.
    /// </summary>
    [Fact]
    public void Nothing_is_left_of_a_deleted_account()
    {
        using var server = new TestServer();
        var anna = server.Captain("device-of-anna");
        Assert.Equal("", anna.Ask("/UserService/SetStarshipName2", ("starshipName", "Anna")).Message);
        Assert.Equal("", PlayerTests.Register(anna, Address, "correct horse").Message);
        server.As(anna, Talk);
        var code = anna.Ask("/UserService/DeleteAccount", static call => call.CheckedByLogin().Post().Token())
            .Record<Email>("Email").Text[^6..^1];
        Assert.Equal("", anna.Ask("/UserService/ConfirmAccountDeletionCode", ("verificationCode", code)).Message);
        Assert.Contains($": Anna (player {anna.Id}) has deleted the account", server.Log, StringComparison.Ordinal);

        server.Store.Read("pragma wal_checkpoint(truncate)", static _ => 0);
        Assert.Contains(Words, Read(server.Folder), StringComparison.Ordinal);
        server.Restart();
        Assert.DoesNotContain(Words, Read(server.Folder), StringComparison.Ordinal);
        Assert.DoesNotContain(Address, Read(server.Folder), StringComparison.Ordinal);
    }

    /// <summary>Rewriting the whole file takes a moment, so the server does it at no other shutdown.</summary>
    [Fact]
    public void An_abandoned_mail_address_is_wiped_as_well()
    {
        using var server = new TestServer();
        var anna = server.Captain("device-of-anna");
        Assert.Equal("", PlayerTests.Register(anna, Address, "correct horse").Message);
        Assert.False(WillWipe());
        var answer = server.As(anna, ask => OperatorCommands.Do(ask, ["password", $"{anna.Id}"]));
        Assert.False(WillWipe());
        Assert.Equal("", PlayerTests.Authorize(anna, Address, answer.Split(' ')[^7].TrimEnd(',')).Message);
        Assert.True(WillWipe());
        server.Restart();
        Assert.False(WillWipe());

        bool WillWipe() => server.Store.First<long>("pragma user_version") == 0;
    }

    /// <summary>Earlier versions wiped too little, and only marked letters that were dismissed.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("full disk")]
    [InlineData("network share")]
    [InlineData("damage")]
    [InlineData("size")]
    public void An_older_world_is_wiped_at_the_first_shutdown_that_allows_it(string obstacle)
    {
        using var game = new TestGame();
        var file = Path.Combine(folder, "world.db");
        using (var store = new Store(file))
        {
            store.Change("insert into records values (7, 'Message', 1, $0)",
                new QVMessage { ActivityType = ActivityType.Actioned, MessageString = Words }
                    .SerializeWithoutDefaults());
            store.WipeAtEnd();
            store.Commit();
            if (obstacle == "full disk") Device.FreeSpace = static _ => 0;
            if (obstacle == "network share") Device.FreeSpace = static _ => throw new ArgumentException("No drive.");
            if (obstacle == "damage") store.KeepCompanion();
            if (obstacle == "size") store.Run("create table ballast as select zeroblob(100000000)");
            store.Rest();
        }
        Assert.Equal(obstacle is not ("" or "network share"), Read(folder).Contains(Words, StringComparison.Ordinal));
        if (obstacle == "damage") Assert.Empty(File.ReadAllBytes(file + "-wal"));
        Device.FreeSpace = static _ => long.MaxValue;
        new Store(file).Dispose();
        Assert.Equal(obstacle == "size", Read(folder).Contains(Words, StringComparison.Ordinal));
    }

    /// <summary>Lets many players write to each other, so that their letters have no fixed place.</summary>
    private static int Talk(Ask ask)
    {
        const int friends = 20, letters = 2000, longest = 800;
        var random = new Random(1);
        List<int> all =
        [
            ask.PlayerId,
            .. Enumerable.Range(0, friends).Select(number => Players.Make(ask, $"device-{number:00}").Id)
        ];
        for (var letter = 0; letter < letters; letter++)
        {
            // Anna writes every third letter.
            var (from, to) = (random.Next(3) == 0 ? 0 : random.Next(1, friends), random.Next(1, friends));
            var speaker = ask.Of(all[from]);
            Messages.SayTo(speaker, all[from == to ? friends : to], Messages.Line(speaker, speaker.Player,
                MessageType.Private, (from == 0 ? Words : "") + new string('.', random.Next(longest))));
        }
        return letters;
    }

    private static string Read(string folder) =>
        string.Concat(Directory.GetFiles(folder).Select(PlayerTests.ReadShared));
}
