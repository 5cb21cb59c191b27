/*
 * Starts a server of its own in a temporary folder and measures how long honest players wait while
 * many flooders call it at once. Measure first makes the accounts, then makes each call once
 * without load, then runs the flooders and the honest loops together until the time is up. Both
 * sides go through Timed, which keeps running calls in open and finished ones in times. The result
 * is the slowest honest call in seconds. Environment variables set the size, the length and the
 * kind of load, and the overflow count is read from Linux's /proc.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;
using System.Text.RegularExpressions;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

internal sealed class Flood : IBench
{
    private static int Accounts => Env("ACCOUNTS", 300);
    private static int AtOnce => Env("ATONCE", 300);
    private static int Seconds => Env("SECONDS", 40);
    private static string Only => Environment.GetEnvironmentVariable("ONLY") ?? "";
    /// <summary>
    /// A variable that is missing or not a whole number gives the usual value. The calls use tokens
    /// 0 to 249 and devices up to 299, which the usual 300 accounts cover.
    /// </summary>
    private static int Env(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out var n) ? n : usual;

    /// <summary>
    /// The connection limit is far above the number of flooders, so that calls wait at the server
    /// and not in the client. The long timeout lets a slow reply be measured instead of cut off.
    /// </summary>
    private readonly HttpClient http = new(new SocketsHttpHandler { MaxConnectionsPerServer = 100000 }) { Timeout = TimeSpan.FromMinutes(6) };
    /// <summary>
    /// Honest calls have a client of their own, so that they share no connection pool with the
    /// flood.
    /// </summary>
    private readonly HttpClient honest = new(new SocketsHttpHandler { MaxConnectionsPerServer = 100000 }) { Timeout = TimeSpan.FromMinutes(6) };
    private string url = "";
    /// <summary>
    /// The access token of account i is at index i, so ACCOUNTS can be at most 5000.
    /// </summary>
    private readonly string[] tokens = new string[5000];
    private readonly ConcurrentDictionary<string, List<double>> times = [];
    /// <summary>
    /// Calls under way: a running number, with the call's name and its starting timestamp. The
    /// progress line finds the oldest one here.
    /// </summary>
    private readonly ConcurrentDictionary<long, (string, long)> open = [];
    private long next, hung;

    public string Name => "flood";
    public string Unit => "s";
    public double Run() => Measure().GetAwaiter().GetResult();

    private async Task<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-bench-").FullName;
        using var server = Process.Start(new ProcessStartInfo("dotnet", [
            typeof(GameServer).Assembly.Location, "--child", "--tests", "--data", folder, "--port", $"{FreePort.Next()}"
        ]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        try
        {
            // The first line that the server prints is its address. The stream ends without a line
            // if the server stops before that.
            url = await server.StandardOutput.ReadLineAsync() ?? throw new IOException("no start");
            var before = Overflows();
            await Parallel.ForEachAsync(Enumerable.Range(0, Accounts), new ParallelOptions { MaxDegreeOfParallelism = 20 }, async (i, _) =>
            {
                // The token has to be there first, because the next two calls act for this
                // account.
                tokens[i] = await TalkingPlayers.LogIn(http, url, $"device-of-stranger-{i}");
                await http.GetStringAsync($"{url}/ShipService/ChooseShip2?genderType=1&raceType=1&shipDesignId=1&accessToken={tokens[i]}");
                await http.GetStringAsync($"{url}/TestService/Fly?captain=Zero&accessToken={tokens[i]}");
            });
            Console.WriteLine("accounts are there");
            foreach (var (name, _) in Kinds().Concat(Honest())) times.TryAdd(name, []);
            // alone
            foreach (var (name, call) in Kinds().Concat(Honest()))
            {
                var t = Stopwatch.GetTimestamp();
                // This call doesn't go through Timed, so a failure here ends the run before any
                // flood starts.
                var text = await call(http, 0);
                Console.WriteLine($"{name,-40} {Stopwatch.GetElapsedTime(t).TotalMilliseconds,6:0} ms {text.Length,9} {text[..Math.Min(90, text.Length)].ReplaceLineEndings(" ")}");
            }
            foreach (var list in times.Values) list.Clear();
            // The clock starts here. The loops look at it only between calls, so calls under way
            // at the end still finish and count.
            using var end = new CancellationTokenSource(TimeSpan.FromSeconds(Seconds));
            // ONLY picks kinds by a part of their name. "form" and "cheap" fit no kind: they
            // choose what the connections of HANGUP send.
            var kinds = Kinds().Where(k => Only == "" || k.Item1.Contains(Only, StringComparison.Ordinal)).ToList();
            var all = new List<Task>();
            for (var w = 0; w < AtOnce; w++)
            {
                // Lambdas share the variable of a for loop, so each task needs its own copy. As a
                // seed it gives each flooder the same series of random numbers in every run.
                var who = w;
                all.Add(Task.Run(async () =>
                {
                    var random = new Random(who);
                    // With HANGUP set, flooders send raw requests, wait that many milliseconds and
                    // drop the connection without reading the reply. This loop lasts until the
                    // end, so the usual loop below then has nothing left to do.
                    while (Env("HANGUP", 0) != 0 && !end.IsCancellationRequested)
                    {
                        try
                        {
                            using var line = new System.Net.Sockets.TcpClient();
                            var at = new Uri(url);
                            await line.ConnectAsync(at.Host, at.Port);
                            var i = random.Next(1, 250);
                            var (path, body) = (Only == "form"
                                ? ("/BattleService/CreateBattle9?x=1", $"clientDateTime={Time}&accessToken={tokens[i]}&checksum={Sum}&rest={new string('x', 250_000)}")
                                : ($"/BattleService/CreateBattle9?clientDateTime={Time}&accessToken={tokens[i]}&checksum={Sum}", ""));
                            if (Only == "cheap") path = $"/UserService/GetCurrentUser?accessToken={tokens[i]}";
                            // ASCII makes one byte of each character, so the length of the text is
                            // also the Content-Length.
                            await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"POST {path} HTTP/1.1\r\nHost: {at.Host}:{at.Port}\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: {body.Length}\r\n\r\n{body}"));
                            Interlocked.Increment(ref hung);
                            await Task.Delay(Env("HANGUP", 0));
                        }
                        catch (System.Net.Sockets.SocketException) { }
                        catch (IOException) { }
                    }
                    while (!end.IsCancellationRequested)
                    {
                        var (name, call) = kinds[random.Next(kinds.Count)];
                        // Indexes 1 to 249 leave account 0 to the honest player.
                        await Timed(name, () => call(http, random.Next(1, 250)));
                    }
                }));
            }
            foreach (var (name, call) in Honest())
                all.Add(Task.Run(async () =>
                {
                    while (!end.IsCancellationRequested)
                    {
                        // The prefix keeps these times apart from the flood's: the warning in
                        // Timed and the final result both look for it.
                        await Timed("HONEST " + name, () => call(honest, 0));
                        await Task.Delay(300);
                    }
                }));
            var whole = Task.WhenAll(all);
            var started = Stopwatch.GetTimestamp();
            // Prints the state every ten seconds until all loops have ended, which can be well
            // after the time is up if calls hang.
            while (await Task.WhenAny(whole, Task.Delay(10000)) != whole)
            {
                // With no call open this is the default pair with a start of 0, which is printed
                // as 0 s.
                var old = open.Values.OrderBy(static o => o.Item2).FirstOrDefault();
                Console.WriteLine($"{Stopwatch.GetElapsedTime(started).TotalSeconds:0} s: {open.Count} open, the oldest {old.Item1} for {(old.Item2 == 0 ? 0 : Stopwatch.GetElapsedTime(old.Item2).TotalSeconds):0.0} s; memory {Memory(server)} MB, {hung} hung up");
            }
            // Names without any times are left out, such as those of honest calls without their
            // prefix, which only the calls made alone use.
            foreach (var (name, list) in times.OrderBy(static p => p.Key))
                if (list.Count > 0)
                    Console.WriteLine($"{name,-50} {list.Count,7} mean {list.Average(),7:0.000} most {list.Max(),8:0.000}");
            Console.WriteLine($"listen overflows {Overflows() - before}");
            // Failed honest calls count too, since their names still begin with the prefix. A list
            // without times counts as 0.
            return times.Where(static p => p.Key.StartsWith("HONEST")).Max(static p => p.Value.DefaultIfEmpty().Max());
        }
        finally
        {
            // The server has to be gone before its log is copied and its folder deleted, as it may
            // still write there. The copy replaces that of the last run.
            server.Kill();
            await server.WaitForExitAsync();
            if (File.Exists(Path.Combine(folder, "server.log"))) File.Copy(Path.Combine(folder, "server.log"), "/tmp/flood-server.log", true);
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Process keeps the values it has read, so without Refresh each progress line would show the
    /// same memory.
    /// </summary>
    private static long Memory(Process p) { p.Refresh(); return p.WorkingSet64 / 1_000_000; }

    /// <summary>
    /// Connections that the kernel turned away because a listening queue was full. The count covers
    /// more than this server and doesn't start at zero, so Measure takes the difference of two
    /// readings.
    /// </summary>
    private static long Overflows()
    {
        // Two lines start with "TcpExt:", the first with names and the second with values in the
        // same order. The place of the name is thus the place of its value.
        var lines = File.ReadAllLines("/proc/net/netstat").Where(static l => l.StartsWith("TcpExt:")).ToArray();
        var i = Array.IndexOf(lines[0].Split(' '), "ListenOverflows");
        return long.Parse(lines[1].Split(' ')[i]);
    }

    /// <summary>
    /// Times one call and files it under its name. An exception doesn't leave this method, so one
    /// failed call doesn't end the loop that made it.
    /// </summary>
    private async Task Timed(string name, Func<Task<string>> call)
    {
        var (id, t) = (Interlocked.Increment(ref next), Stopwatch.GetTimestamp());
        open[id] = (name, t);
        // A failure gets a name of its own, such as "f ship FAILED HttpRequestException", and so a
        // separate line in the report.
        try { await call(); }
        catch (Exception e) { name += " FAILED " + e.GetType().Name; }
        open.TryRemove(id, out _);
        var s = Stopwatch.GetElapsedTime(t).TotalSeconds;
        if (s > 5 && name.StartsWith("HONEST")) Console.WriteLine($"{name} took {s:0.0} s");
        // Names of failures aren't known beforehand, so their lists are made here. Many tasks add
        // to the same list, hence the lock.
        var list = times.GetOrAdd(name, static _ => []);
        lock (list) list.Add(s);
    }

    private static readonly string Tables = string.Concat(DesignTables.All.Select(static t => $"&{t.Query}=1"));

    /// <summary>
    /// What an ordinary player does. These calls use account 0 and device 299, which the flooders
    /// leave alone, so a slow reply comes from the load on the server and not from a shared
    /// account.
    /// </summary>
    private List<(string, Func<HttpClient, int, Task<string>>)> Honest() =>
    [
        ("GetCurrentUser", (h, _) => h.GetStringAsync($"{url}/UserService/GetCurrentUser?accessToken={tokens[0]}")),
        ("Ship", (h, _) => h.GetStringAsync($"{url}/ShipService/GetShipByUserId?userId=1&accessToken={tokens[0]}")),
        ("Login", (h, _) => TalkingPlayers.LogIn(h, url, "device-of-stranger-299")),
        ("New", (h, _) => TalkingPlayers.LogIn(h, url, Guid.NewGuid().ToString())),
        ("Battle", (h, i) => h.GetStringAsync($"{url}/BattleService/CreateBattle9?clientDateTime={Time}&accessToken={tokens[0]}&checksum={Sum}")),
        ("Markers", (h, i) => h.GetStringAsync($"{url}/GalaxyService/ListStarSystemMarkersAndUserMarkers?accessToken={tokens[0]}")),
        ("Tables", (h, _) => h.GetStringAsync($"{url}/DesignService/ListAllDesigns7?languageKey=en{Tables}")),
        ("Ranking", (h, _) => h.GetStringAsync($"{url}/AllianceService/ListAlliancesByRanking?skip=0&take=100")),
    ];

    /// <summary>
    /// The calls of the flood, each made with a client and an index that picks the account. Logins
    /// use devices 250 to 289: index 45 gives 250 + 45 % 40 = 255.
    /// </summary>
    private List<(string, Func<HttpClient, int, Task<string>>)> Kinds() =>
    [
        ("f login", (h, i) => TalkingPlayers.LogIn(h, url, $"device-of-stranger-{250 + i % 40}")),
        ("f new", (h, _) => TalkingPlayers.LogIn(h, url, Guid.NewGuid().ToString())),
        ("f tables", (h, _) => h.GetStringAsync($"{url}/DesignService/ListAllDesigns7?languageKey=en{Tables}")),
        ("f sprites", (h, i) => h.GetStringAsync($"{url}/FileService/ListSprites2?accessToken={tokens[i]}")),
        ("f ship", (h, i) => h.GetStringAsync($"{url}/ShipService/GetShipByUserId?userId={i + 1}&accessToken={tokens[i]}")),
        ("f ranking", (h, _) => h.GetStringAsync($"{url}/AllianceService/ListAlliancesByRanking?skip=0&take=100")),
        ("f price", (h, i) => h.GetStringAsync($"{url}/HistoryService/PriceHistory?itemDesignId={i}")),
        ("f star", (h, i) => h.GetStringAsync($"{url}/GalaxyService/GetStarSystemDetails?starSystemId={i % 40}&accessToken={tokens[i]}")),
        ("f markers", (h, i) => h.GetStringAsync($"{url}/GalaxyService/ListStarSystemMarkersAndUserMarkers?accessToken={tokens[i]}")),
        ("f password", (h, i) => Post(h, $"UserService/UserEmailPasswordAuthorize4?email=a{i}@example.org&password=x{i}&accessToken={tokens[i]}")),
        ("f battle", (h, i) => h.GetStringAsync($"{url}/BattleService/CreateBattle9?clientDateTime={Time}&accessToken={tokens[i]}&checksum={Sum}")),
        ("f friends", (h, i) => h.GetStringAsync($"{url}/UserService/SearchUsers?searchString=a&accessToken={tokens[i]}")),
    ];
    private const string Time = "2026-12-28T12:00:00";
    /// <summary>
    /// The checksum covers the fixed time and the key but no token, so one value serves all
    /// accounts.
    /// </summary>
    private static readonly string Sum = TalkingPlayers.InGame(static () => (Time + Configuration.ChecksumKey).OskwellEncryptString());

    /// <summary>
    /// Unlike GetStringAsync this doesn't throw on an error status, so a refused password counts as
    /// a normal reply.
    /// </summary>
    private async Task<string> Post(HttpClient h, string path)
    {
        using var reply = await h.PostAsync($"{url}/{path}", new StringContent("{}", Encoding.UTF8, "application/json"));
        return await reply.Content.ReadAsStringAsync();
    }
}
