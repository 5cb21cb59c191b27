/*
 * Measures how a running server copes with chat, over real HTTP calls and web sockets.
 * TalkingPlayers starts a server on a temporary folder, logs the speakers in and hands server,
 * client and tokens to the measurement in ChatCalls. There the listeners join all channels first,
 * then the speakers post their lines in rounds while the listeners' receive loops raise one shared
 * counter. The slowest call after the first round is the figure, and it stands only if the counter
 * reaches the exact number of lines expected.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// 500 players listen to the same channels, 50 of them talk: no call waits longer than 100 ms, and everybody hears
/// every word.
/// </summary>
internal sealed class ChatCalls : IBench
{
    private const int Listeners = 500, Speakers = 50, Rounds = 4;
    private const double MaxTime = 100;

    /// <summary>One channel alone wouldn't accept so many lines at once.</summary>
    private static readonly string[] Channels =
        [.. new[] { "en", "de", "fr", "es", "it", "pl", "nl", "sv" }.Select(static key => "public-" + key)];

    public string Name => "chat";
    public string Unit => "ms";

    public double Run() => TalkingPlayers.With(Speakers, static async (server, http, tokens) =>
    {
        await server.ActAs(1, static ask =>
        {
            // Looks the speakers up by the ids 1 to 50, so the fresh server must have given these
            // to the players that were logged in before.
            for (var id = 1; id <= Speakers; id++)
            {
                var user = ask.World.User(id)!;
                user.LastPurchaseDate = ask.Now;
                ask.World.Save(id, user);
            }
            return 0;
        });
        // Raised by the receive loops of 500 sockets at once, hence Interlocked there and Volatile
        // below.
        var heard = 0;
        using var end = new CancellationTokenSource();
        // Waits until the listeners have joined. A line sent earlier would miss some of them and
        // spoil the count.
        var sockets = await Task.WhenAll(Enumerable.Range(0, Listeners)
            .Select(_ => Listen(server.Url, () => Interlocked.Increment(ref heard), end.Token)));
        List<double> times = [];
        for (var round = 0; round < Rounds; round++)
        {
            // The first round warms up.
            if (round == 1) times.Clear();
            // Select starts the 50 calls of a round together, and WhenAll ends the round when the
            // last is answered. The delay comes before the clock starts, so it isn't measured:
            // speaker 49 begins after 980 ms.
            times.AddRange(await Task.WhenAll(tokens.Select(async (token, speaker) =>
            {
                // Players don't type in step with each other.
                await Task.Delay(speaker * 20);
                var start = Stopwatch.GetTimestamp();
                using var reply = await http.PostAsync(server.Url + "/MessageService/SendMessage3", new StringContent(
                    new SendMessageRequestApi
                    {
                        AccessToken = Guid.Parse(token), ChannelKey = Channels[speaker % Channels.Length],
                        Message = "Is anybody awake?"
                    }.ToJson(), Encoding.UTF8, "application/json"));
                var text = await reply.Content.ReadAsStringAsync();
                // A refused line ends the benchmark with an exception that isn't a LimitException,
                // so it shows as a crash and not as a broken limit.
                if (text.Contains("errorMessage", StringComparison.Ordinal)) throw new InvalidOperationException(text);
                return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            })));
        }
        // 500 × 50 × 4 = 100,000. The first round's lines count here too, though its times are
        // dropped.
        const int all = Listeners * Speakers * Rounds;
        // Lines may still be on their way after the last reply, so they get up to 100 × 50 ms = 5
        // s to arrive.
        for (var wait = 0; wait < 100 && Volatile.Read(ref heard) < all; wait++) await Task.Delay(50);
        // Cancelling comes before disposing, so that the receive loops end by their token.
        await end.CancelAsync();
        foreach (var socket in sockets) socket.Dispose();
        Console.WriteLine(
            $"{heard} of {all} lines arrived; the median call took {times.Order().ElementAt(times.Count / 2):0.0} ms");
        var slowest = times.Max();
        // The count must match exactly: a line delivered twice breaks the limit just as a lost one
        // can.
        return heard == all && slowest < MaxTime
            ? slowest
            : throw new LimitException($"Too slow: {slowest:0.0} ms, {heard} of {all} lines arrived.");
    });

    /// <summary>
    /// Returns a socket that has joined every channel, with a loop behind it that calls hear for
    /// each chat line. The caller disposes the socket.
    /// </summary>
    private static async Task<ClientWebSocket> Listen(string url, Action hear, CancellationToken end)
    {
        var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri("ws" + url[4..] + "/app/bench?protocol=7"), end);
        foreach (var channel in Channels)
            await socket.SendAsync(
                Encoding.UTF8.GetBytes($$$"""{"event":"pusher:subscribe","data":{"channel":"{{{channel}}}"}}"""),
                WebSocketMessageType.Text, true, end);
        // Counts the channels not yet confirmed. Just the one receive loop changes it, so it needs
        // no lock.
        var left = Channels.Length;
        var joined = new TaskCompletionSource();
        _ = Task.Run(async () =>
        {
            var bytes = new byte[16 * 1024];
            try
            {
                while (!end.IsCancellationRequested)
                {
                    // A message can come in several parts. Each is put behind the previous one,
                    // and the text is read once the last part is there.
                    var length = 0;
                    WebSocketReceiveResult part;
                    do
                    {
                        part = await socket.ReceiveAsync(new ArraySegment<byte>(bytes, length, bytes.Length - length),
                            end);
                        length += part.Count;
                    }
                    while (!part.EndOfMessage);
                    var text = Encoding.UTF8.GetString(bytes, 0, length);
                    if (text.Contains("subscription_succeeded", StringComparison.Ordinal))
                    {
                        if (--left == 0) joined.TrySetResult();
                    }
                    else if (text.Contains("awake", StringComparison.Ordinal)) hear();
                }
            }
            catch (Exception e) when (e is OperationCanceledException or WebSocketException or ObjectDisposedException)
            {
                // Also releases the caller when the connection breaks before all channels are
                // joined, which would otherwise wait forever. The lines missed then show in the
                // count.
                joined.TrySetResult();
            }
        }, end);
        await joined.Task;
        return socket;
    }
}

/// <summary>A server of its own with some players logged in.</summary>
internal static partial class TalkingPlayers
{
    public static double With(int players, Func<GameServer, HttpClient, string[], Task<double>> measure) =>
        Run(players, measure).GetAwaiter().GetResult();

    /// <summary>
    /// The server is disposed before the finally block deletes its folder, because its scope lies
    /// inside the try block.
    /// </summary>
    private static async Task<double> Run(int players, Func<GameServer, HttpClient, string[], Task<double>> measure)
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-bench-").FullName;
        try
        {
            await using var server = await GameServer.Start(new ServerOptions { Data = folder });
            using var http = new HttpClient();
            var tokens = new string[players];
            // One login after another, each with its own device key, so tokens[i] belongs to
            // device i.
            for (var i = 0; i < players; i++) tokens[i] = await LogIn(http, server.Url, $"bench-device-{i:000}");
            return await measure(server, http, tokens);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    public static async Task<string> LogIn(HttpClient http, string url, string device)
    {
        var login = new DeviceLoginRequestApi { DeviceKey = device, ClientDateTime = DateTime.UnixEpoch };
        // The date in this text must be the ClientDateTime set above, written out, since the
        // checksum covers it.
        login.Checksum = InGame(() =>
            $"{login.DeviceKey}1970-01-01T00:00:00{login.DeviceType}{Configuration.ChecksumKey}".OskwellEncryptString());
        using var reply = await http.PostAsync(url + "/UserService/DeviceLogin17",
            new StringContent(login.ToJson(), Encoding.UTF8, "application/json"));
        // Without a token in the reply this returns an empty text, which fails later when it is
        // parsed as a Guid.
        return Token().Match(await reply.Content.ReadAsStringAsync()).Groups[1].Value;
    }

    /// <summary>Makes a text with the game's own code, which needs a session.</summary>
    public static string InGame(Func<string> make)
    {
        using var session = new Session();
        using (session.Use()) return make();
    }

    [GeneratedRegex("accessToken=\"([^\"]+)\"")]
    private static partial Regex Token();
}
