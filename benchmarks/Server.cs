/*
 * Times a stream of small calls against a server process, first on an empty world and then on one
 * full of messages. Measure starts a server on a temporary folder for the baseline, lets Fill
 * write players and messages into that same folder, and starts a second server on it. Each server
 * is disposed before the next one opens the folder, so this order must stay. Run sends the calls
 * and returns their times and rate, which Measure compares with the limits.
 */
using System.Diagnostics;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// 5,000 small calls a second, every other one a change that is kept: half of them answered within 2 ms, even when
/// fleets have said 100,000 lines. A ranking, the longest of the usual replies, is only measured.
/// </summary>
internal sealed class ServerCalls : IBench
{
    private const int PerSecond = 5000, Calls = 20_000, Callers = 8, Fleets = 1000, Lines = 100, Ranked = 100;
    private const double MaxMedian = 2;

    public string Name => "server";
    public string Unit => "ms";

    public double Run() => Measure().GetAwaiter().GetResult();

    private static async Task<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-bench-").FullName;
        try
        {
            double alone;
            await using (var silent = await ShippedServer.Start(folder))
                alone = Median((await Run(silent, Calls / 2, Small)).Times);
            await Fill(folder);
            await using var server = await ShippedServer.Start(folder);
            var (times, rate) = await Run(server, Calls, Small);
            var median = Median(times);
            // Of 20,000 sorted times this takes the one at index 19,800, so 99 of 100 calls were
            // faster or as fast.
            Console.WriteLine(
                $"{rate:0} calls a second; 99 of 100 within {times.Order().ElementAt(Calls * 99 / 100):0.00} ms");
            Console.WriteLine($"half of them within {median:0.00} ms; {alone:0.00} ms before anybody had said a word");
            // The times and rate are dropped: Run itself prints the CPU time for each call, and no
            // limit applies to it.
            await Run(server, Calls / 10, static _ => $"LadderService/ListUsersByRanking?from=1&to={Ranked}");
            return rate >= PerSecond && median < MaxMedian
                ? median
                : throw new LimitException($"Too slow: {rate:0} calls a second, median {median:0.00} ms.");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Callers step by eight, an even number, so each one keeps to its kind: callers 0, 2, 4 and 6
    /// only read, the others only write.
    /// </summary>
    private static string Small(int at) =>
        at % 2 == 0 ? "UserService/GetCurrentUser?" : $"UserService/SetTipStatus?tipStatus={at}";

    /// <summary>
    /// With an even count this is the upper of the two middle values: index 10,000 of 20,000. The
    /// array must not be empty.
    /// </summary>
    private static double Median(double[] times) => times.Order().ElementAt(times.Length / 2);

    private static async Task Fill(string folder)
    {
        await using var server = await GameServer.Start(new ServerOptions { Data = folder });
        await server.ActAs(1, static ask =>
        {
            for (var i = 1; i <= Ranked; i++)
            {
                var player = new QVUser { Id = ask.World.NextId<QVUser>(), ShipDesignId = 1, Trophy = i };
                ask.World.Save(player.Id, player);
            }
            for (var fleet = 1; fleet <= Fleets; fleet++)
                for (var line = 0; line < Lines; line++)
                    ask.World.Save(Server.World.OfFleet(fleet),
                        new QVMessage { AllianceId = fleet, MessageString = "Is anybody awake?" });
            return 0;
        });
    }

    /// <summary>
    /// Each caller asks again as soon as it has its answer. Some calls beforehand warm the server up.
    /// </summary>
    private static async Task<(double[] Times, double Rate)> Run(ShippedServer server, int calls,
        Func<int, string> path)
    {
        // One connection for each caller, so no call's time includes waiting for another caller's
        // connection.
        using var http = new HttpClient(new SocketsHttpHandler { MaxConnectionsPerServer = Callers });
        var token = await TalkingPlayers.LogIn(http, server.Url, "bench-device");
        await Ask(calls / 4);
        // Both readings are taken after the warm-up, which therefore counts neither in the rate
        // nor in the CPU time.
        var (start, worked) = (Stopwatch.GetTimestamp(), server.Worked);
        var times = await Ask(calls);
        var rate = calls / Stopwatch.GetElapsedTime(start).TotalSeconds;
        var each = (server.Worked - worked).TotalMilliseconds / calls;
        Console.WriteLine($"{each:0.00} ms of CPU time for a call such as {path(0).Split('?')[0]}");
        return (times, rate);

        async Task<double[]> Ask(int count)
        {
            var taken = new double[count];
            await Task.WhenAll(Enumerable.Range(0, Callers).Select(caller => Task.Run(async () =>
            {
                // Caller 3 takes 3, 11, 19 and so on. No two callers write the same element, so
                // the array needs no lock.
                for (var at = caller; at < count; at += Callers)
                {
                    var sent = Stopwatch.GetTimestamp();
                    // The token is appended with an ampersand, so each path must already contain
                    // its question mark.
                    var reply = await http.GetStringAsync($"{server.Url}/{path(at)}&accessToken={token}");
                    taken[at] = Stopwatch.GetElapsedTime(sent).TotalMilliseconds;
                    // An error can arrive in a reply with a successful status, which
                    // GetStringAsync lets through.
                    if (reply.Contains("errorMessage", StringComparison.Ordinal))
                        throw new InvalidOperationException(reply);
                }
            })));
            return taken;
        }
    }
}
