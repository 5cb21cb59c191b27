using System.Net;
using System.Text;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Reports of battles: the only calls that may be long.</summary>
public sealed class ReportTests : IDisposable
{
    private const string Escape = "<Command CommandType=\"Escape\" Frame=\"80\" />";

    private readonly TestServer server = new();
    private readonly HttpClient http =
        new(new SocketsHttpHandler { Expect100ContinueTimeout = Timeout.InfiniteTimeSpan });

    public void Dispose()
    {
        http.Dispose();
        server.Dispose();
    }

    /// <param name="isInParts">Without the total length, as some proxies forward it.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Only_players_send_long_reports_and_one_at_a_time(bool isInParts)
    {
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId);
        var (body, usual) = (Report(100_000), Report(30_000));
        Assert.True(usual.Length > Fields.MaxFormSize);

        Assert.Contains("can't be read", await Send("", new StringContent(usual)));
        Assert.Contains("can't be read",
            await Send(player.Token, new StringContent(usual), "/BattleService/VerifyReplayBattle"));
        Assert.Contains("can't be read",
            await Send(player.Token, new StringContent($"{{\"battleId\":1,\"text\":\"{new string('x', 300_000)}\"}}")));
        var slow = new SlowContent(body);
        var first = Send(player.Token, slow);
        await slow.Asked;
        Assert.Contains("can't be read", await Send(player.Token, new StringContent(body)));
        Assert.Equal("", Kept());
        slow.GoOn();
        Assert.DoesNotContain("errorMessage", await first);
        Assert.Contains(Escape, Kept());

        // One of a few hundred orders comes again after a break, while the server still waits for the first to end.
        slow = new SlowContent(usual);
        first = Send(player.Token, slow);
        await slow.Asked;
        Assert.DoesNotContain("errorMessage", await Send(player.Token, new StringContent(usual)));
        slow.GoOn();
        await first;

        static string Report(int blanks) => new BattleReportRequestApi
        {
            manualCommands = $"<UserCommands><Commands>{Escape}{new string(' ', blanks)}</Commands></UserCommands>"
        }.ToJson();

        string Kept() => server.As(player, ask => Fights.Find(ask, battle.BattleId).Commands);

        async Task<string> Send(string token, HttpContent content, string path = "/BattleService/UpdateManualCommands")
        {
            var address = $"{server.Url}{path}?battleId={battle.BattleId}&accessToken={token}";
            using var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = content };
            (request.Headers.ExpectContinue, request.Headers.TransferEncodingChunked) = (true, isInParts);
            using var answer = await http.SendAsync(request);
            return await answer.Content.ReadAsStringAsync();
        }
    }

    /// <summary>A few packed bytes could otherwise fill the memory.</summary>
    [Theory]
    [InlineData(1_000_000, false)]
    [InlineData(4_000_000, true)]
    public async Task A_report_that_unpacks_to_megabytes_is_refused(int blanks, bool isRefused)
    {
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId);
        var report = new BattleReportRequestApi { manualCommands = new string(' ', blanks) };
        using var body = new ByteArrayContent(PackedData.Pack(Encoding.UTF8.GetBytes(report.ToJsonNonEncrypted64())));
        body.Headers.ContentEncoding.Add(PackedData.Name);
        using var answer = await http.PostAsync(
            $"{server.Url}/BattleService/UpdateManualCommands?battleId={battle.BattleId}&accessToken={player.Token}",
            body);
        Assert.Equal(isRefused,
            (await answer.Content.ReadAsStringAsync()).Contains("can't be read", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("<Command/>")]
    [InlineData("<Command\n/>")]
    [InlineData("<x:Command xmlns:x=\"y\" />")]
    [InlineData("<Comm<Command/>and/>")]
    [InlineData("<<<&\"")]
    public void Empty_and_malformed_orders_are_dropped(string order)
    {
        var player = server.Captain("device-of-one");
        var battle = player.Accept(player.Offer().BattleId);
        player.Finish(battle, OutcomeType.AttackerWon,
            $"<UserCommands><Commands>{order}{Escape}</Commands></UserCommands>");
        Assert.Equal(Orders.Log([Escape]), server.As(player, ask => Fights.Find(ask, battle.BattleId).Commands));
    }

    /// <summary>Comes when it is told to, after the server has asked for it.</summary>
    private sealed class SlowContent(string text) : StringContent(text)
    {
        private readonly TaskCompletionSource asked = new(), mayGoOn = new();

        public Task Asked => asked.Task;
        public void GoOn() => mayGoOn.SetResult();

        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context,
            CancellationToken cancellationToken)
        {
            asked.SetResult();
            await mayGoOn.Task;
            await base.SerializeToStreamAsync(stream, context, cancellationToken);
        }
    }
}
