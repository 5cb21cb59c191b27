using System.Diagnostics;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// 5,000 small calls a second, every other one a change that is kept: half of them
/// answered within 2 ms, also when fleets and channels have said 100,000 lines.
/// </summary>
internal sealed class ServerCalls : IBench
{
    private const int PerSecond = 5000, Calls = 20_000, Callers = 8, Fleets = 1000, Lines = 100;
    private const double LongestMedian = 2;

    public string Name => "server";
    public string Unit => "ms";

    public double Run() => Measure().GetAwaiter().GetResult();

    private static async Task<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-bench-").FullName;
        try
        {
            await using var server = await GameServer.Start(new ServerOptions { Data = folder });
            using var http = new HttpClient(new SocketsHttpHandler { MaxConnectionsPerServer = Callers });
            var token = await TalkingPlayers.LogIn(http, server.Url, "bench-device");
            await Run(http, server.Url, token, Calls / 10);
            var alone = (await Run(http, server.Url, token, Calls / 2)).Order().ElementAt(Calls / 4);
            await Talk(server);
            var start = Stopwatch.GetTimestamp();
            var times = await Run(http, server.Url, token, Calls);
            var rate = Calls / Stopwatch.GetElapsedTime(start).TotalSeconds;
            var all = times.Order().ToArray();
            Console.WriteLine($"{rate:0} calls a second; 99 of 100 within {all[all.Length * 99 / 100]:0.00} ms");
            var median = all[all.Length / 2];
            Console.WriteLine($"half of them within {median:0.00} ms; {alone:0.00} ms while nobody had said a word");
            return rate >= PerSecond && median < LongestMedian
                ? median
                : throw new LimitException($"Too slow: {rate:0} calls a second, median {median:0.00} ms.");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static Task Talk(GameServer server) => server.ActAs(1, static ask =>
    {
        for (var fleet = 1; fleet <= Fleets; fleet++)
            for (var line = 0; line < Lines; line++)
                ask.World.Save(Server.World.OfFleet(fleet),
                    new QVMessage { AllianceId = fleet, MessageString = "Is anybody awake?" });
        return 0;
    });

    /// <summary>Each caller asks anew as soon as it has its answer.</summary>
    private static async Task<double[]> Run(HttpClient http, string url, string token, int calls)
    {
        var times = new double[calls];
        await Task.WhenAll(Enumerable.Range(0, Callers).Select(caller => Task.Run(async () =>
        {
            for (var at = caller; at < calls; at += Callers)
            {
                var sent = Stopwatch.GetTimestamp();
                var reply = await http.GetStringAsync($"{url}/UserService/{(at % 2 == 0 ? "GetCurrentUser?" : $"SetTipStatus?tipStatus={at}&")}accessToken={token}");
                times[at] = Stopwatch.GetElapsedTime(sent).TotalMilliseconds;
                if (reply.Contains("errorMessage", StringComparison.Ordinal))
                    throw new InvalidOperationException(reply);
            }
        })));
        return times;
    }
}
