using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class SocketTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly ClientWebSocket socket = new();
    private readonly CancellationTokenSource patience = new(TimeSpan.FromMinutes(1));

    public void Dispose()
    {
        socket.Dispose();
        patience.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Heartbeats_are_answered_whether_or_not_their_end_is_marked(bool isMarked)
    {
        var player = server.Player("device-of-one");
        await Connect("/heartbeatSocket?accessToken=" + player.Token);
        foreach (var token in new[] { player.Token, player.Token, Guid.NewGuid().ToString() })
        {
            var beat = new HeartbeatRequestApi
            {
                AccessToken = Guid.Parse(token), ClientDateTime = "2026-03-05T14:07:09", PingPongInfo = new PingPongInfo(),
                Checksum = (token[0] + token[1] + token[3] + 7 * 9).ToString(System.Globalization.CultureInfo.InvariantCulture),
            };
            await socket.SendAsync(Encoding.UTF8.GetBytes(beat.ToJson()), WebSocketMessageType.Binary, isMarked, patience.Token);
            Assert.Contains(token == player.Token ? "<HeartBeat number=" : "errorCode=\"1\"", await Read());
        }
    }

    [Fact]
    public async Task Private_channels_open_to_their_owner_only()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        await Connect("/app/key?protocol=7");
        using var hello = JsonDocument.Parse(await Read());
        using var data = JsonDocument.Parse(hello.RootElement.GetProperty("data").GetString()!);
        var id = data.RootElement.GetProperty("socket_id").GetString();

        string Sign(TestPlayer player, TestPlayer of) => server.Post("/UserService/PusherAuth?accessToken=" + player.Token,
            new FormUrlEncodedContent([new("channel_name", "private-user-" + of.Id), new("socket_id", id)]));
        async Task<string> Join(string channel, string auth)
        {
            await Send(new { @event = "pusher:subscribe", data = new { channel, auth } });
            return await Read();
        }

        Assert.Contains("errorMessage", Sign(two, one));
        Assert.Contains("subscription_error", await Join("private-user-" + one.Id, "quorvane:00"));
        using var signed = JsonDocument.Parse(Sign(one, one));
        Assert.Contains("succeeded", await Join("private-user-" + one.Id, signed.RootElement.GetProperty("auth").GetString()!));
        Assert.Contains("succeeded", await Join("public-en", ""));
        Assert.Contains("subscription_error", await Join("alliance-3", ""));

        Assert.Equal("", two.Ask("/UserService/AddFriend2", ("friendUserId", one.Id)).Message);
        using var told = JsonDocument.Parse(await Read());
        using var message = JsonDocument.Parse(told.RootElement.GetProperty("data").GetString()!);
        Assert.Equal("message", told.RootElement.GetProperty("event").GetString());
        Assert.Equal("Invited", message.RootElement.GetProperty("ActivityType").GetString());
        Assert.Equal(two.Id, QVObject.Deserialize<Friend>(message.RootElement.GetProperty("ActivityArgument").GetString()!).FriendUserId);
    }

    private Task Connect(string address) => socket.ConnectAsync(new Uri("ws" + server.Url[4..] + address), patience.Token);
    private Task Send(object message) => socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(message), WebSocketMessageType.Text, true, patience.Token);

    private async Task<string> Read()
    {
        var bytes = new byte[16384];
        var read = await socket.ReceiveAsync(bytes, patience.Token);
        return Encoding.UTF8.GetString(bytes, 0, read.Count);
    }
}
