using System.Collections.Concurrent;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>Every call, by a player for whom much is waiting: many times at once, and by a stranger.</summary>
public sealed class GreedTests
{
    private const int Worlds = 4;

    /// <param name="isAboard">The player acts for the whole fleet, at its starbase.</param>
    /// <param name="minCalls">
    /// At least this many calls must find something to do, or the world isn't rich enough any more.
    /// </param>
    [Theory]
    [InlineData(false, 130)]
    [InlineData(true, 45)]
    public void Nobody_gets_anything_twice_or_anything_that_belongs_to_others(bool isAboard, int minCalls)
    {
        var (done, faults) = (new ConcurrentQueue<string>(), new ConcurrentQueue<string>());
        Parts.Run(Worlds, part =>
        {
            using var world = new GreedyPlayer(done, faults);
            world.Try(AnyCall.Paths.Where((path, i) => i % Worlds == part && !ServerCall.IsReadOnly(path)), isAboard)
                .GetAwaiter().GetResult();
        });
        Assert.True(faults.IsEmpty, string.Join("\n", faults));
        Assert.True(done.Count >= minCalls, $"Only {done.Count} calls were done: {string.Join(' ', done)}");
    }
}

internal sealed class GreedyPlayer : IDisposable
{
    private const int AtOnce = 20, Tries = 25;

    /// <summary>
    /// Whoever knows the key of a device is its owner. Coins float by one after another, so many a day.
    /// </summary>
    private const string ByKey = "/UserService/DeviceLogin17", OneByOne = "/UserService/AddVorazir2";

    private readonly ConcurrentQueue<string> done, faults;
    private readonly TestServer server = new();
    private readonly AnyCall calls;
    private readonly TestPlayer player, friend, stranger;
    private readonly Random random = new(1);
    private readonly Store store;
    private Snapshot kept = null!;
    private CallValues values = new([]);
    private List<string> owned = [], kinds = [];

    /// <param name="done">The calls that found something to do.</param>
    public GreedyPlayer(ConcurrentQueue<string> done, ConcurrentQueue<string> faults)
    {
        (this.done, this.faults) = (done, faults);
        server.Pass(RichWorld.Finals - TestServer.Noon);
        calls = new AnyCall(server);
        (player, friend, stranger) = RichWorld.Settle(server);
        store = server.Store;
    }

    public void Dispose()
    {
        calls.Dispose();
        server.Dispose();
    }

    public async Task Try(IEnumerable<string> paths, bool isAboard)
    {
        if (isAboard) player.LogIn(aboard: true);
        Remember();
        foreach (var path in paths)
        {
            var fields = new Dictionary<string, string>();
            var answer = "errorMessage";
            var before = Goods(player);
            for (var i = 0; i < Tries && AnyCall.IsRefused(answer); i++)
            {
                fields = new() { ["secret"] = RichWorld.Receipt };
                answer = await calls.Make(path, player, fields, name => values.Any(name, random));
            }
            if (AnyCall.IsRefused(answer)) continue;
            done.Enqueue(path);
            foreach (var kind in server.As(player, Owned).Except(kinds))
                faults.Enqueue(
                    $"{path} makes the first {kind}: without one in RichWorld nobody sees who else changes it");
            var once = Goods(player);
            await Task.WhenAll(Enumerable.Range(0, AtOnce).Select(_ => calls.Send(path, player, fields)));
            var (first, rest) = (Change(before, once), Change(once, Goods(player)));
            if (rest.Gains > 0 && rest.Losses == 0 && path != OneByOne)
                faults.Enqueue($"{path} gives again and again: {Written(fields)}");
            if (rest.Losses > 0 && rest.Gains == 0 && first.Gains > 0)
                faults.Enqueue($"{path} takes a price for nothing: {Written(fields)}");

            Restore();
            var (theirs, strangersGoods) = (Records(), Goods(stranger));
            await calls.Send(path, stranger, fields);
            foreach (var record in path == ByKey ? [] : theirs.Except(Records()))
                faults.Enqueue($"{path} lets a stranger change {record}");
            if (fields.Keys.Any(name => owned.Exists(kind => kind + "Id" == values.IdOf(name)))
                && Change(strangersGoods, Goods(stranger)) is { Gains: > 0, Losses: 0 })
                faults.Enqueue($"{path} gives a stranger what is another's: {Written(fields)}");
            Restore();
        }
    }

    private static string Written(Dictionary<string, string> fields) =>
        string.Join(' ', fields.Select(static field => $"{field.Key}={field.Value}"));

    private void Remember() => values = server.As(player, ask =>
    {
        // What is due happens now.
        _ = ask.Ship;
        kept = new Snapshot(store);
        (owned, kinds) = (Owned(ask), store.All<string>("select distinct kind from records"));
        return new CallValues(RichWorld.Names(ask, friend.Id, store), "1", "0", "2", "5", "10",
            $"{RichWorld.Finals:s}");
    });

    private void Restore() => server.As(player, _ =>
    {
        kept.Restore();
        return true;
    });

    /// <summary>The kinds of records that the player and the fleet have.</summary>
    private List<string> Owned(Ask ask) =>
        store.All<string>("select distinct kind from records where owner in ($0, $1)", ask.PlayerId,
            World.OfFleet(ask.Player.AllianceId));

    /// <summary>What is the player's and the fleet's. Relations with others are theirs, too.</summary>
    private HashSet<string> Records() => [.. server.As(player, ask =>
        store.All<string>("select text from records where owner in ($0, $1) and kind <> 'Friend'", ask.PlayerId,
            World.OfFleet(ask.Player.AllianceId)))];

    private Dictionary<string, long> Goods(TestPlayer who) => server.As(who, static ask =>
    {
        var starbase = ask.Player.AllianceId == 0 ? null : Starbases.Of(ask, ask.Player.AllianceId);
        IEnumerable<(string Name, long Count)> all =
        [
            ("Vorazir", ask.Player.Credits), ("points", ask.Player.Points), ("crew", ask.Ship.QVMainCharacters.Count),
            ("rooms", ask.Ship.QVMainRooms.Count),
            ("skins", ask.World.All<UserSkin>(ask.PlayerId).Count), ("fleet", starbase == null ? 0 : ask.Fleet.Credits),
            ("supplies", starbase?.Credits ?? 0),
            .. ask.Ship.QVMainItems.Select(static item =>
                ($"item {item.ItemDesign!.RootItemDesignId}", (long)item.Quantity)),
            .. ask.World.All<QVMessage>(ask.PlayerId).Where(static letter => letter.IsReward)
                .SelectMany(static letter => letter.ActivityArgumentResourceGroup)
                .Select(static good => ($"letter {good.resourceType} {good.resourceId}", (long)good.quantity)),
        ];
        return all.GroupBy(static good => good.Name).ToDictionary(static same => same.Key,
            static same => same.Sum(static good => good.Count));
    });

    private static (int Gains, int Losses) Change(Dictionary<string, long> before, Dictionary<string, long> after)
    {
        var changes = before.Keys.Union(after.Keys)
            .Select(good => after.GetValueOrDefault(good) - before.GetValueOrDefault(good)).ToList();
        return (changes.Count(static change => change > 0), changes.Count(static change => change < 0));
    }
}
