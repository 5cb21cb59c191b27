/*
 * Lets many accounts make the same call at once, one kind of call after another, and finds the
 * longest that one other player has to wait meanwhile. Measure starts the server and prepares that
 * player, and Attack goes through the kinds of calls in an order that matters: tokens, rooms and
 * battles from earlier steps are used in later ones. All runs one step with Wait beside it and
 * keeps the longest wait, which becomes the result. Get, Ask and Post send the calls; Get and Post
 * throw when a reply isn't as expected.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// A program with 1,000 accounts makes one costly call after another, as many at once as a web server allows one
/// address: another player still waits less than a second.
/// </summary>
internal sealed class Strangers : IBench
{
    private const int Accounts = 1000, AtOnce = 100, MaxOrders = 2000;
    /// <summary>
    /// Sent as the client's time and also part of the checksums, so both have to use this same
    /// text.
    /// </summary>
    private const string Time = "2026-12-28T12:00:00";

    /// <summary>The most time for all calls of one kind. Battles take longer: not all of them are fought.</summary>
    private static readonly TimeSpan MaxTime = TimeSpan.FromSeconds(10);

    private readonly HttpClient http = new() { Timeout = TimeSpan.FromMinutes(1) };
    /// <summary>
    /// One place for each stranger. Parallel calls write only to their own index, so no lock is
    /// needed.
    /// </summary>
    private readonly string[] tokens = new string[Accounts], rooms = new string[Accounts],
        battles = new string[Accounts];
    private string url = "", other = "";
    private double longest;

    public string Name => "strangers";
    public string Unit => "ms";
    public double Limit => 1000;

    public double Run() => Measure().GetAwaiter().GetResult();

    private async Task<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-bench-").FullName;
        try
        {
            await using var server = await ShippedServer.Start(folder, "--tests");
            url = server.Url;
            // Logs in before any stranger: the friend requests further down go to user 1 and are
            // then counted with this player's token.
            other = await TalkingPlayers.LogIn(http, url, "device-of-another");
            await Get(other, "ShipService/ChooseShip2?genderType=1&raceType=1&shipDesignId=1", "<Ship");
            // Takes the name that all strangers ask for later, when they must be told that it is
            // taken.
            await Get(other, "UserService/SetStarshipName2?starshipName=Zed", "<User");
            await Attack();
            return longest;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private async Task Attack()
    {
        await All("log in", async i => tokens[i] = await TalkingPlayers.LogIn(http, url, $"device-of-stranger-{i}"));
        await All("choose a ship",
            i => Get(tokens[i], "ShipService/ChooseShip2?genderType=1&raceType=1&shipDesignId=1", "<Ship"));
        await All("look at a star",
            i => Get(tokens[i], "GalaxyService/GetStarSystemDetails?starSystemId=5", "<StarSystem"));
        // The number in the reply's RoomId attribute is kept, as the missile orders need it.
        await All("buy a launcher", async i => rooms[i] = await Get(tokens[i],
            "RoomService/BuyRoom2?roomDesignId=5&row=3&column=6&constructionStartDate=2000-01-01", "RoomId"));
        await http.GetStringAsync($"{url}/TestService/MoveClock?seconds=300");
        await All("order a missile", i => Get(tokens[i],
            $"RoomService/BuyMissile4?roomId={rooms[i]}&targetItemDesignString=&itemDesignString=10x1", "<Room"));
        // Here the refusal is the expected answer: a reply without these words ends the benchmark.
        // The quantity of 2,000,000,000 still fits into a 32-bit integer.
        await All("order too many", i => Get(tokens[i],
            $"RoomService/BuyMissile4?roomId={rooms[i]}&targetItemDesignString=&itemDesignString=10x2000000000&manufactureStartDate=0001-01-01",
            "too long"));
        await All("want a taken name", i => Get(tokens[i], "UserService/SetStarshipName2?starshipName=Zed", "taken"));
        await All("load all tables", i => Get(tokens[i], "FileService/ListSprites2?", "<Sprite"));
        // Uses Ask, which doesn't look into the reply, because a single request may be accepted or
        // refused. The count below decides.
        await All("want to be friends", i => Ask(tokens[i], "UserService/AddFriend2?friendUserId=1"));
        // The space after the name keeps longer element names, such as a surrounding list, out of
        // the count.
        var requests = Regex.Count(await Ask(other, "UserService/ListFriends?UserId=1"), "<Friend ");
        if (requests != FriendActions.MaxRequests)
            throw new InvalidOperationException($"{requests} requests are waiting for an answer.");
        await All("look for a battle", async i => battles[i] = await Get(tokens[i],
            $"BattleService/CreateBattle9?clientDateTime={Time}&checksum={TalkingPlayers.InGame(static () => (Time + Configuration.ChecksumKey).OskwellEncryptString())}",
            "BattleId"));
        await All("begin it", i => Get(tokens[i],
            $"BattleService/AcceptBattle5?battleId={battles[i]}&clientDateTime={Time}&checksum={TalkingPlayers.InGame((tokens[i] + battles[i] + Time).OskwellEncryptString)}",
            "<Battle"));
        // Built once, outside the timed steps, and sent unchanged by each stranger in both of the
        // steps below.
        var orders = TalkingPlayers.InGame(new BattleReportRequestApi
        {
            manualCommands = Orders.Log(Enumerable.Range(1, MaxOrders).Select(static number =>
                $"<Command Index=\"{number}\" CommandType=\"SetTarget\" Frame=\"{number}\" RoomId=\"100000\" CharacterId=\"0\" TargetRoomId=\"100000\" />")),
        }.ToJson);
        await All("give orders",
            i => Post($"UpdateManualCommands?battleId={battles[i]}&accessToken={tokens[i]}", orders));
        await All("end the battle", i =>
            Post($"FinaliseBattle15?clientOutcomeType=1&clientEndFrame=100&battleId={battles[i]}&accessToken={tokens[i]}",
                orders));
    }

    /// <summary>Lets all strangers make the same call while another player goes on playing.</summary>
    private async Task All(string what, Func<int, Task> call)
    {
        using var end = new CancellationTokenSource();
        // Starts before the strangers do and is stopped only after the last of them has finished,
        // so the whole step is covered.
        var waiting = Wait(end.Token);
        var (start, done) = (Stopwatch.GetTimestamp(), 0);
        // No more strangers begin once the time is up.
        await Parallel.ForEachAsync(
            Enumerable.Range(0, Accounts).TakeWhile(_ => Stopwatch.GetElapsedTime(start) < MaxTime),
            new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, async (i, _) =>
            {
                await call(i);
                // Up to 100 calls finish side by side, and a plain increment could lose some. The
                // printed count is below 1,000 when time ran out.
                Interlocked.Increment(ref done);
            });
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        await end.CancelAsync();
        // Also brings up an error that the other player met.
        var wait = await waiting;
        Console.WriteLine($"{done,5} {what,-20} in {seconds,4:0.0} s; another player waits up to {wait,4:0} ms");
        // Steps run one after another, so this field needs no lock.
        longest = Math.Max(longest, wait);
    }

    /// <summary>
    /// Calls again as soon as it has an answer. The token ends only the loop, not a call under way,
    /// so the last and perhaps slowest call still counts.
    /// </summary>
    private async Task<double> Wait(CancellationToken end)
    {
        var max = 0.0;
        while (!end.IsCancellationRequested)
        {
            var start = Stopwatch.GetTimestamp();
            await Get(other, "UserService/GetCurrentUser?", "<User");
            max = Math.Max(max, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return max;
    }

    /// <summary>The value of the expected attribute; empty if the expected text isn't an attribute.</summary>
    private async Task<string> Get(string token, string path, string expected)
    {
        var text = await Ask(token, path);
        // The expected text is both searched for and tried as an attribute name. With RoomId, a
        // reply containing RoomId="57" gives 57; with <Ship the pattern finds nothing, and the
        // group's value is empty.
        return text.Contains(expected, StringComparison.Ordinal)
            ? Regex.Match(text, $" {expected}=\"(\\d+)").Groups[1].Value
            : throw new InvalidOperationException(text);
    }

    private Task<string> Ask(string token, string path) => http.GetStringAsync($"{url}/{path}&accessToken={token}");

    /// <summary>
    /// Unlike Ask, this adds no token: the caller puts it into the path.
    /// </summary>
    private async Task Post(string path, string body)
    {
        using var reply = await http.PostAsync($"{url}/BattleService/{path}", new StringContent(body));
        var text = await reply.Content.ReadAsStringAsync();
        if (text.Contains("errorMessage", StringComparison.Ordinal)) throw new InvalidOperationException(text);
    }
}
