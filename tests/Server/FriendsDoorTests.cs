using System.Diagnostics;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>Who gets in from other computers, and what they can't do there.</summary>
public sealed class FriendsDoorTests : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private readonly TestServer server = new(hasFriends: true);

    public void Dispose() => server.Dispose();

    /// <summary>The server asks the machine for its addresses each time, too slowly for a thousand sockets.</summary>
    private Uri Door => field ??= new(server.FriendsAddress.Split('#')[0] + "/");
    private string Password => Door.AbsolutePath.Trim('/');

    [Fact]
    public void A_friend_and_the_host_are_in_one_world()
    {
        var (host, friend) =
            (server.Captain("device-of-host"), server.Player("device-of-friend", server.FriendsAddress));
        Assert.Equal("", friend.Ask("/UserService/AddFriend2", ("friendUserId", host.Id)).Message);
        Assert.Contains($"FriendUserId=\"{friend.Id}\"",
            host.Ask("/UserService/ListFriends", ("userId", host.Id)).Text);
        Assert.DoesNotContain(Password, server.Log);
    }

    /// <summary>
    /// Calls, files and websockets reach the server whose certificate the address names; no other port, and no other
    /// certificate.
    /// </summary>
    [Fact]
    public async Task Only_the_certificate_named_in_the_address_is_accepted()
    {
        using var other = new TestServer(hasFriends: true);
        var (mine, theirs) = (server.FriendsAddress.Split('#'), other.FriendsAddress.Split('#'));
        Assert.True(await Reaches(server.FriendsAddress, mine[0]));
        Assert.False(await Reaches(theirs[0] + "#" + mine[1], theirs[0]));
        // A certificate that nobody vouches for isn't trusted elsewhere because a friend has one.
        Assert.False(await Reaches(server.FriendsAddress, theirs[0]));
        Assert.False(await Reaches(mine[0], mine[0]));

        using var player = new TestPlayer(theirs[0] + "#" + mine[1], "device-of-one");
        Assert.EndsWith(QVServerMessage.Untrusted, player.LogIn().Message, StringComparison.Ordinal);
    }

    private static async Task<bool> Reaches(string line, string address)
    {
        using var game = new TestGame();
        ServerAddress.Join(line);
        using var http = new HttpClient(new ServerHandler());
        var socket = new TextSocket(address + "/app/key");
        var hasFile = true;
        try
        {
            Assert.NotEmpty(await http.GetByteArrayAsync(address + "/assets/Production/Files/de.xml"));
        }
        catch (HttpRequestException)
        {
            hasFile = false;
        }
        for (var end = DateTime.UtcNow + Patience; socket.IsConnecting && DateTime.UtcNow < end;) await Task.Delay(5);
        Assert.Equal(hasFile, socket.IsOpen);
        return hasFile;
    }

    [Fact]
    public async Task Without_the_password_there_is_no_answer()
    {
        string[] greetings =
        [
            "GET / HTTP/1.1\r\nHost: a\r\n\r\n", "GET /0000000000000000/privacypolicy HTTP/1.1\r\nHost: a\r\n\r\n",
            "GET /PASSWORDx/ HTTP/1.1\r\nHost: a\r\n\r\n", "GET /PASSWORD HTTP/1.1\r\nHost: a\r\n\r\n",
            "HELP\r\n\r\nwhat can be done here?\r\n\r\n",
            "GET http://a/PASSWORD/privacypolicy HTTP/1.1\r\nHost: a\r\n\r\n", "PRI * HTTP/2.0\r\n\r\nSM\r\n\r\n",
        ];
        foreach (var greeting in greetings)
        {
            await using var line = await Open("127.0.0.2");
            await line.WriteAsync(Encoding.ASCII.GetBytes(greeting.Replace("PASSWORD", Password)));
            Assert.Equal("", await ReadToEnd(line));
        }
    }

    /// <summary>Even on a connection that has shown it before; and nobody is answered without https.</summary>
    [Fact]
    public async Task The_password_is_needed_for_every_call()
    {
        await using var line = await Open("127.0.0.2");
        await line.WriteAsync(Encoding.ASCII.GetBytes($"GET /{Password}/privacypolicy HTTP/1.1\r\nHost: a\r\n\r\n"));
        var page = "";
        for (var buffer = new byte[4096]; !page.Contains("</html>");)
            page += Encoding.ASCII.GetString(buffer, 0, await line.ReadAsync(buffer));
        await line.WriteAsync("GET /privacypolicy HTTP/1.1\r\nHost: a\r\n\r\n"u8.ToArray());
        Assert.Equal("", await ReadToEnd(line));

        using var plain = new TcpClient(Door.Host, Door.Port);
        await plain.GetStream().WriteAsync("GET / HTTP/1.1\r\nHost: a\r\n\r\n"u8.ToArray());
        Assert.Equal("", await ReadToEnd(plain.GetStream()));
    }

    [Fact]
    public async Task Calls_for_tests_cant_be_made_from_outside()
    {
        using var friend = From("127.0.0.2");
        foreach (var path in (string[])
        [
            "TestService/MoveClock", "testservice/MoveClock", "%54estService/MoveClock", "x/../TestService/MoveClock",
            "BattleService/RunFrame"
        ])
            Assert.Contains("This action is unknown.",
                await friend.GetStringAsync(new Uri($"{Door}{path}?seconds=99999999&battleId=1&frameNumber=1")));
        Assert.Contains("2026-03-05", server.Get("/TestService/MoveClock"));
    }

    /// <summary>
    /// Anybody who floods the door is refused. Another friend and the host notice nothing, and files are no calls.
    /// </summary>
    [Fact]
    public async Task Each_address_has_its_limits()
    {
        using var flood = From("127.0.0.2");
        using var friend = From("127.0.0.3");
        var watch = Stopwatch.StartNew();
        // The last two are no files either.
        Assert.InRange(await Answered(flood, "privacypolicy", 1100) + await Answered(flood, "assets", 100)
            + await Answered(flood, "ASSETS/x", 100), 700, MaxAnswers(700, 20, watch));
        watch.Restart();
        Assert.InRange(await Answered(flood, "UserService/DeviceLogin17", 150), 60, MaxAnswers(60, 0.5, watch));
        Assert.Equal(300, await Answered(flood, "assets/Production/Files/de.xml", 300));
        Assert.Equal(100, await Answered(friend, "privacypolicy", 100));
        for (var i = 0; i < 500; i++) Assert.Contains("Privacy", server.Get("/privacypolicy"));
    }

    /// <summary>The most calls that the limit lets in, however long a busy machine takes for them.</summary>
    private static int MaxAnswers(int atOnce, double perSecond, Stopwatch watch) =>
        atOnce + 1 + (int)(perSecond * watch.Elapsed.TotalSeconds);

    private async Task<int> Answered(HttpClient http, string path, int times)
    {
        var answers = await Task.WhenAll(Enumerable.Range(0, times).Select(async _ =>
        {
            using var answer = await http.GetAsync(new Uri(Door + path));
            return answer.StatusCode;
        }));
        Assert.All(answers,
            static status => Assert.True(status is HttpStatusCode.OK or HttpStatusCode.TooManyRequests));
        return answers.Count(static status => status == HttpStatusCode.OK);
    }

    /// <summary>Each message is a turn of the world's.</summary>
    [Fact]
    public async Task Websockets_are_subject_to_the_same_limits()
    {
        using var socket = new ClientWebSocket();
        socket.Options.RemoteCertificateValidationCallback = static (_, _, _, _) => true;
        await socket.ConnectAsync(new Uri("wss" + Door.AbsoluteUri[5..] + "heartbeatSocket"), default);
        var (answers, buffer, watch) = (0, new byte[4096], Stopwatch.StartNew());
        try
        {
            for (; answers < 1000; answers++)
            {
                await socket.SendAsync("{}"u8.ToArray(), WebSocketMessageType.Text, true, default);
                if ((await socket.ReceiveAsync(buffer, default)).MessageType == WebSocketMessageType.Close) break;
            }
        }
        catch (WebSocketException)
        {
            // The server has hung up.
        }
        Assert.InRange(answers, 200, MaxAnswers(200, 20, watch));
    }

    /// <summary>
    /// Half-open connections fill the place of their own address only. Those of many addresses, here without even a
    /// handshake, give way to those that come after them: no program can have an unlimited number open.
    /// </summary>
    [Fact]
    public async Task Silent_connections_keep_nobody_out()
    {
        var lines = new List<Socket>();
        try
        {
            await Fill("127.0.0.2", 1300);
            Assert.True(IsOpen(lines[0]));
            await Fill("127.0.0.4", 300);
            Assert.Equal((false, true), (IsOpen(lines[0]), IsOpen(lines[^1])));
            using var friend = From("127.0.0.3");
            Assert.Equal(20, await Answered(friend, "privacypolicy", 20));
            Assert.Contains("Privacy", server.Get("/privacypolicy"));
        }
        finally
        {
            lines.ForEach(static line => line.Dispose());
        }

        async Task Fill(string address, int count)
        {
            for (var i = 0; i < count; i++)
            {
                try
                {
                    lines.Add(await Connect(address));
                }
                catch (SocketException)
                {
                    // It was refused at once.
                }
            }
            // After ten seconds without a handshake they all end.
            for (var end = DateTime.UtcNow.AddSeconds(5); lines.Count(IsOpen) > 1000 && DateTime.UtcNow < end;)
                await Task.Delay(20);
            Assert.InRange(lines.Count(IsOpen), 0, 1000);
        }
    }

    private static bool IsOpen(Socket line) => !line.Poll(0, SelectMode.SelectRead);

    /// <summary>
    /// Friends who aren't told the new password stay out; the others come back to the same world, which their games
    /// know by its certificate.
    /// </summary>
    [Fact]
    public void A_new_password_keeps_out_everybody_who_isnt_told_it()
    {
        var (before, password) = (server.FriendsAddress, Path.Combine(server.Folder, "friends.word"));
        if (!OperatingSystem.IsWindows())
            foreach (var file in (string[])[password, Path.Combine(server.Folder, "friends.pfx")])
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        server.Restart();
        Assert.Equal(before, server.FriendsAddress);
        File.Delete(password);
        server.Restart();
        Assert.NotEqual(before.Split('#')[0], server.FriendsAddress.Split('#')[0]);
        Assert.Equal(before.Split('#')[1], server.FriendsAddress.Split('#')[1]);
        // A full disk may leave it so: nobody gets in without a password.
        File.WriteAllText(password, "");
        server.Restart();
        Assert.NotEqual("", Password);
        using var outsider = new TestPlayer(before, "device-of-one");
        Assert.EndsWith(QVServerMessage.NoConnection, outsider.LogIn().Message, StringComparison.Ordinal);
    }

    [Fact]
    public async Task A_taken_port_is_named()
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-door-").FullName;
        try
        {
            var message = (await Assert.ThrowsAsync<IOException>(() => GameServer.Start(
                new ServerOptions { Data = folder, FriendsPort = Door.Port, Log = static _ => { } }))).Message;
            Assert.StartsWith($"Port {Door.Port} is taken", message);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private async Task<Socket> Connect(string from)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
        await socket.ConnectAsync(IPAddress.Loopback, Door.Port);
        return socket;
    }

    private async Task<SslStream> Open(string from)
    {
        var line =
            new SslStream(new NetworkStream(await Connect(from), ownsSocket: true), false, static (_, _, _, _) => true);
        await line.AuthenticateAsClientAsync("a");
        return line;
    }

    /// <summary>Somebody who knows the password, at another address.</summary>
    private HttpClient From(string address) => new(new SocketsHttpHandler
    {
        MaxConnectionsPerServer = 16,
        SslOptions = { RemoteCertificateValidationCallback = static (_, _, _, _) => true },
        ConnectCallback = async (_, _) => new NetworkStream(await Connect(address), ownsSocket: true),
    });

    internal static async Task<string> ReadToEnd(Stream line)
    {
        using var said = new MemoryStream();
        try
        {
            await line.CopyToAsync(said).WaitAsync(Patience);
        }
        catch (IOException)
        {
            // It was cut.
        }
        return Encoding.ASCII.GetString(said.ToArray());
    }
}
