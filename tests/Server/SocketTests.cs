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
                AccessToken = Guid.Parse(token), ClientDateTime = "2026-03-05T14:07:09",
                PingPongInfo = new PingPongInfo(),
                Checksum = (token[0] + token[1] + token[3]
                    + 7 * 9).ToString(System.Globalization.CultureInfo.InvariantCulture),
            };
            await socket.SendAsync(Encoding.UTF8.GetBytes(beat.ToJson()), WebSocketMessageType.Binary, isMarked,
                patience.Token);
            Assert.Contains(token == player.Token ? "<HeartBeat number=" : "errorCode=\"1\"", await Read());
        }
    }

    /// <summary>
    /// A program may send them without end, and each would write to the disk. A date ahead of the clock is replaced:
    /// it would stay until it has come.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(-60, true)]
    [InlineData(3600, true)]
    public void A_heartbeat_soon_after_the_last_changes_nothing(int seconds, bool isNoted)
    {
        var player = server.Player("device-of-one");
        server.As(player, ask =>
        {
            ask.Player.LastHeartBeatDate = ask.Now.AddSeconds(seconds);
            ask.Save(ask.Player);
            return true;
        });
        var before = Changes();
        Assert.Contains("<HeartBeat number=",
            player.Ask(HeartbeatActions.Path, static call => call.CheckedByLogin().Post().Token()).Text);
        Assert.Equal(isNoted, Changes() > before);

        long Changes() => server.As(player,
            static ask => TestServer.StoreOf(ask).First<long>("select total_changes()"));
    }

    /// <summary>The network may split it anywhere, even after a bracket that isn't its last one.</summary>
    [Fact]
    public async Task A_message_may_come_in_parts()
    {
        await Open();
        foreach (var part in new[] { """{"event":"pusher:subscribe","data":{"channel":"public-en"}""", "}" })
            await socket.SendAsync(Encoding.UTF8.GetBytes(part), WebSocketMessageType.Text, false, patience.Token);
        Assert.Contains("succeeded", await Read());
    }

    [Fact]
    public async Task A_meaningless_message_doesnt_end_the_connection()
    {
        await Open();
        foreach (var nothing in (string[])["[1]", "7", """{"data":7}""", """{"event":"\ud800"}""",
            """{"event":"pusher:ping","data":{"channel":"\ud800"}}"""])
            await socket.SendAsync(Encoding.UTF8.GetBytes(nothing), WebSocketMessageType.Text, true, patience.Token);
        Assert.Contains("succeeded", await Join("public-en", ""));
    }

    [Fact]
    public async Task Private_channels_open_to_their_owner_only()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        var id = await Open();
        Assert.Contains("errorMessage", Sign(id, two, one));
        Assert.Contains("subscription_error", await Join("private-user-" + one.Id, "quorvane:00"));
        Assert.Contains("succeeded", await Join("private-user-" + one.Id, Auth(id, one)));
        Assert.Contains("succeeded", await Join("public-en", ""));
        Assert.Contains("subscription_error", await Join("alliance-3", ""));

        Assert.Equal("", two.Ask("/UserService/AddFriend2", ("friendUserId", one.Id)).Message);
        using var received = JsonDocument.Parse(await Read());
        using var message = JsonDocument.Parse(received.RootElement.GetProperty("data").GetString()!);
        Assert.Equal("message", received.RootElement.GetProperty("event").GetString());
        Assert.Equal("Invited", message.RootElement.GetProperty("ActivityType").GetString());
        Assert.Equal(two.Id,
            QVObject.Deserialize<Friend>(message.RootElement.GetProperty("ActivityArgument").GetString()!)
                .FriendUserId);
    }

    [Fact]
    public async Task A_connection_joins_only_so_many_channels()
    {
        await Open();
        for (var i = 0; i < 50; i++) Assert.Contains("succeeded", await Join($"public-{i}", ""));
        Assert.Contains("subscription_error", await Join("public-50", ""));
    }

    /// <summary>What has fallen due is settled by whoever looks first.</summary>
    [Fact]
    public async Task Players_get_news_of_their_own_tasks_even_if_somebody_elses_call_settles_them()
    {
        var (one, two) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        var room = server.As(one, static ask =>
        {
            var room = ask.Ship.QVMainRooms.First(static room => room.RoomDesignId == 7);
            (room.RoomStatus, room.UpgradeRoomDesignId, room.ConstructionStartDate) =
                (RoomStatus.Upgrading, 107, ask.Now);
            ask.Save(room);
            return room.RoomId;
        });
        Assert.Contains("succeeded", await Join("private-user-" + one.Id, Auth(await Open(), one)));
        server.Pass(TimeSpan.FromHours(3));
        Assert.Equal("", two.Ask("/ShipService/InspectShip2", ("userId", one.Id)).Message);
        Assert.Equal(107, server.As(one, ask => Rooms.Find(ask, room).RoomDesignId));
        using var received = JsonDocument.Parse(await Read());
        using var message = JsonDocument.Parse(received.RootElement.GetProperty("data").GetString()!);
        Assert.StartsWith("<Tasks>", message.RootElement.GetProperty("ActivityArgument").GetString(),
            StringComparison.Ordinal);
    }

    /// <summary>A computer may have slept for days at the choice of the first ship.</summary>
    [Fact]
    public async Task A_connected_player_is_not_forgotten()
    {
        var (one, two) = (server.Player("device-of-one"), server.Captain("device-of-two"));
        Assert.Contains("succeeded", await Join("private-user-" + one.Id, Auth(await Open(), one)));
        server.Pass(TimeSpan.FromDays(4));
        two.Until(() => server.As(two, static ask => ask.World.NextReminder(ask.Now, canWait: true) == null));
        Assert.Equal("", one.Ask("/UserService/GetCurrentUser").Message);
    }

    /// <summary>
    /// What is said in a live battle is for the two who fight. After a break the game may ask for the battle before it
    /// has shown who plays.
    /// </summary>
    [Fact]
    public async Task A_battles_channel_is_open_only_to_its_fighters()
    {
        var player = server.Player("device-of-one");
        server.As(player, static ask =>
        {
            ask.Sortie.RunningBattleId = 7;
            ask.Save(ask.Sortie);
            return 0;
        });
        var id = await Open();
        foreach (var channel in new[] { "battle-6", "battle-7" })
            await Send(new { @event = "pusher:subscribe", data = new { channel } });
        Assert.Matches("succeeded.*private-user", await Join("private-user-" + player.Id, Auth(id, player)));
        Assert.Matches("error.*battle-6", await Read());
        Assert.Matches("succeeded.*battle-7", await Read());
    }

    /// <summary>"Login As" keeps the connection.</summary>
    [Fact]
    public async Task The_next_player_on_a_connection_gets_news_of_their_own_fleet()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        server.As(two, static ask =>
        {
            (ask.Player.AllianceId, ask.Player.AllianceMembership) = (7, AllianceMembership.Ensign);
            ask.Save(ask.Player);
            return 0;
        });
        var id = await Open();
        Assert.Contains("succeeded", await Join("private-user-" + one.Id, Auth(id, one)));
        await Send(new { @event = "pusher:unsubscribe", data = new { channel = "private-user-" + one.Id } });
        await Send(new { @event = "pusher:subscribe", data = new { channel = "alliance-7" } });
        Assert.Contains("succeeded", await Join("private-user-" + two.Id, Auth(id, two)));
        Assert.Matches("succeeded.*alliance-7", await Read());
    }

    [Fact]
    public async Task A_connection_that_switches_to_another_player_gets_no_more_news_of_the_first()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        var id = await Open();
        foreach (var player in new[] { one, two })
            Assert.Contains("succeeded", await Join("private-user-" + player.Id, Auth(id, player)));
        foreach (var player in new[] { one, two })
            server.As(player, static ask =>
            {
                Messages.Letter(ask, ask.PlayerId, $"For {ask.PlayerId}", reward: "");
                return true;
            });
        Assert.Contains($"For {two.Id}", await Read());
    }

    /// <summary>With the owner's rank a thief would stay there until the owner's next login.</summary>
    [Fact]
    public async Task Protecting_the_account_throws_a_thief_off_the_starbase()
    {
        const string email = "anna@example.org", password = "correct horse";
        var (owner, thief) = (server.Captain("device-of-anna"), server.Player("device-of-a-thief"));
        owner.Ask("/TestService/Fleet", ("rank", AllianceMembership.Commander));
        PlayerTests.Register(owner, email, password);
        PlayerTests.Authorize(thief, email, password);
        Assert.Equal("", thief.LogIn(aboard: true).Message);
        Assert.Contains("succeeded", await Join("private-user-" + thief.Id, Auth(await Open(), thief)));
        Assert.Equal("", owner.Ask("/UserService/SetAuthenticationType",
            ("authenticationType", AuthenticationType.JWT),
            ("refreshToken", PlayerTests.Authorize(owner, email, password)["refreshToken"]!)).Message);
        Assert.Contains(nameof(ActivityType.DeviceLogin), await Read());
        Assert.Empty(server.As(owner, static ask => ask.Connected));
        Assert.Equal("Please log in again.", thief.Ask("/UserService/GetCurrentUser").Message);
    }

    /// <summary>
    /// A device knows by the digest that it has logged in itself, and plays on. To a mate, the digest would show who
    /// else plays on the device.
    /// </summary>
    [Fact]
    public async Task Taking_the_helm_of_a_starbase_reveals_nothing_about_the_players_device()
    {
        var (mate, admiral) = (server.Captain("device-of-a-mate"), server.Captain("device-of-the-admiral"));
        var fleet = mate.Ask("/TestService/Fleet", ("rank", AllianceMembership.Major)).User.AllianceId;
        admiral.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral), ("allianceId", fleet));
        mate.LogIn(aboard: true);
        var id = await Open();
        Assert.Contains("succeeded", await Join("private-user-" + mate.Id, Auth(id, mate)));
        mate.LogIn(aboard: true);
        Assert.Contains(mate.DeviceKey.Md5Sum(), await Read());
        Assert.Contains("succeeded", await Join("private-user-" + mate.Id, Auth(id, mate)));
        Assert.Equal("", admiral.LogIn(aboard: true).Message);
        var news = await Read();
        Assert.Contains("at the helm", news);
        Assert.DoesNotContain(admiral.DeviceKey.Md5Sum(), news);
    }

    /// <summary>The connection's id.</summary>
    private async Task<string> Open()
    {
        await Connect("/app/key?protocol=7");
        using var hello = JsonDocument.Parse(await Read());
        using var data = JsonDocument.Parse(hello.RootElement.GetProperty("data").GetString()!);
        return data.RootElement.GetProperty("socket_id").GetString()!;
    }

    private async Task<string> Join(string channel, string auth)
    {
        await Send(new { @event = "pusher:subscribe", data = new { channel, auth } });
        return await Read();
    }

    private string Sign(string connection, TestPlayer player, TestPlayer of) =>
        server.Post("/UserService/PusherAuth?accessToken=" + player.Token,
            new FormUrlEncodedContent([new("channel_name", "private-user-" + of.Id), new("socket_id", connection)]));

    private string Auth(string connection, TestPlayer player)
    {
        using var signed = JsonDocument.Parse(Sign(connection, player, player));
        return signed.RootElement.GetProperty("auth").GetString()!;
    }

    private Task Connect(string address) =>
        socket.ConnectAsync(new Uri("ws" + server.Url[4..] + address), patience.Token);
    private Task Send(object message) =>
        socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(message), WebSocketMessageType.Text, true, patience.Token);

    private async Task<string> Read()
    {
        var bytes = new byte[16384];
        var read = await socket.ReceiveAsync(bytes, patience.Token);
        return Encoding.UTF8.GetString(bytes, 0, read.Count);
    }
}
