using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>
/// After each of the <see cref="PlayerSteps"/> another game logs in as the same player, and must know the same.
/// Comparing only at the end would be too late: many answers bring the whole player, and cover what the step before had
/// left wrong.
/// </summary>
public sealed class NextLoginTests
{
    private const string Key = "device-of-one";

    /// <summary>With the reasons why this harms no player.</summary>
    private static readonly Dictionary<string, string> mayDiffer = new()
    {
        ["TrainingData"] = "nothing learned yet, written in two ways",
        ["LimitedCatalogQuantity"] = "others buy, too: the shop asks while it is open",
        ["allianceMessageDict"] = "pushed, which these games don't hear",
        ["inboxMessageDict"] = "pushed, too, and what was collected leaves it",
        [@"User \d+ UpdateDate"] = "tells the day of the day's counters",
    };

    [Fact]
    public void What_was_done_is_there_after_the_next_login()
    {
        var faults = new ConcurrentQueue<string>();
        Parts.Run(PlayerSteps.ByFeature.Length, part => Try(PlayerSteps.ByFeature[part], faults));
        Assert.True(faults.IsEmpty, string.Join("\n", faults));
    }

    private static void Try(Step[] steps, ConcurrentQueue<string> faults)
    {
        using var server = new TestServer();
        var now = Furnish(server);
        using var game = new BareGame(server, Key, now);
        var (before, reported) = (game.Know(), new HashSet<string>());
        foreach (var step in steps)
        {
            var words = game.Do(step.Do);
            var next = new BareGame(server, Key, now, game);
            var then = next.Know();
            next.Close();
            if (words.Length > 0 || before.IsSameAs(then)) faults.Enqueue($"{step} changes nothing. {words}");
            var differences = game.Know().Differences(then).Where(difference => difference.Split(':')[0] is var place
                && !mayDiffer.Keys.Any(name => Regex.IsMatch(place, name + "$")) && reported.Add(place))
                .ToList();
            if (differences.Count > 0) faults.Enqueue($"{step}\n    {string.Join("\n    ", differences)}");
            before = then;
        }
    }

    /// <summary>The world is an hour old, so that a date which wasn't renewed shows.</summary>
    private static DateTime Furnish(TestServer server)
    {
        var player = RichWorld.Settle(server).Admiral;
        // The ship is another one, with more room, once the call has ended.
        server.As(player, static ask =>
        {
            RichWorld.Equip(ask, PlayerSteps.Needs);
            return true;
        });
        server.Pass(TimeSpan.FromHours(1));
        return server.As(player, static ask => ask.Now);
    }
}
