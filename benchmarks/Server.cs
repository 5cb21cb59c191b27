using System.Diagnostics;
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>5,000 small calls a second, every other one a change that is kept: half of them answered within 2 ms.</summary>
internal sealed partial class ServerCalls : IBench
{
    private const int PerSecond = 5000, Calls = 20_000, Callers = 8;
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
            var token = await LogIn(http, server.Url);
            await Run(http, server.Url, token, Calls / 10);
            var start = Stopwatch.GetTimestamp();
            var times = await Run(http, server.Url, token, Calls);
            var rate = Calls / Stopwatch.GetElapsedTime(start).TotalSeconds;
            var all = times.Order().ToArray();
            Console.WriteLine($"{rate:0} calls a second; 99 of 100 within {all[all.Length * 99 / 100]:0.00} ms");
            var median = all[all.Length / 2];
            return rate >= PerSecond && median < LongestMedian ? median : throw new InvalidOperationException($"Too slow: {rate:0} calls a second, median {median:0.00} ms.");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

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
                if (reply.Contains("errorMessage", StringComparison.Ordinal)) throw new InvalidOperationException(reply);
            }
        })));
        return times;
    }

    private static async Task<string> LogIn(HttpClient http, string url)
    {
        var login = new DeviceLoginRequestApi { DeviceKey = "bench-device", ClientDateTime = DateTime.UnixEpoch };
        using (var session = new Session())
        using (session.Use()) login.Checksum = $"{login.DeviceKey}1970-01-01T00:00:00{login.DeviceType}{Configuration.ChecksumKey}".OskwellEncryptString();
        using var reply = await http.PostAsync(url + "/UserService/DeviceLogin17", new StringContent(login.ToJson(), System.Text.Encoding.UTF8, "application/json"));
        return Token().Match(await reply.Content.ReadAsStringAsync()).Groups[1].Value;
    }

    [GeneratedRegex("accessToken=\"([^\"]+)\"")]
    private static partial Regex Token();
}
