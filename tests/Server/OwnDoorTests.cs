/*
 * Checks the doors of a server started with isChild, as a game starts one for itself. The first
 * test writes raw requests to its port, because the answer to a caller without the password must
 * be silence, which an HTTP client would only report as an error. The second opens a door for
 * friends as well, lets a friend in by it and has the operator ban them.
 */
using System.Net.Sockets;
using System.Text;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>The server that a game has started for itself, on a machine with other users and a browser.</summary>
public sealed class OwnDoorTests
{
    [Fact]
    public async Task Nobody_gets_in_without_the_games_password()
    {
        using var server = new TestServer(isChild: true);
        var address = new Uri(server.Url);
        // A plain request, one for another host, a WebSocket and a long body of which a single
        // byte arrives: the last must be dropped without waiting for the rest.
        string[] greetings =
        [
            "GET / HTTP/1.1\r\nHost: 127.0.0.1\r\n\r\n", "GET /privacypolicy HTTP/1.1\r\nHost: evil.example\r\n\r\n",
            "GET /heartbeatSocket HTTP/1.1\r\nHost: a\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Version: 13\r\nSec-WebSocket-Key: MDEyMzQ1Njc4OTAxMjM0NQ==\r\n\r\n",
            "POST /UserService/DeviceLogin17 HTTP/1.1\r\nHost: a\r\nContent-Length: 250000\r\n\r\n{",
        ];
        foreach (var greeting in greetings)
        {
            using var line = new TcpClient(address.Host, address.Port);
            await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes(greeting));
            // Empty text means that the line was closed without even a status line.
            Assert.Equal("", await FriendsDoorTests.ReadToEnd(line.GetStream()));
        }
        Assert.Equal("", server.Captain("device-of-one").LogIn().Message);
        // The address's path, less its slash, is the password, and must stay out of the log.
        Assert.DoesNotContain(address.AbsolutePath[1..], server.Log);
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute,
                File.GetUnixFileMode(server.Folder));
    }

    /// <summary>Each door has its own password, and the host's operator uses the game's.</summary>
    [Fact]
    public async Task A_host_lets_in_friends_and_the_operator()
    {
        using var server = new TestServer(hasFriends: true, isChild: true);
        var (host, friend) =
            (server.Captain("device-of-host"), server.Player("device-of-friend", server.FriendsAddress));
        Assert.Equal("", friend.Ask("/UserService/AddFriend2", ("friendUserId", host.Id)).Message);
        // The friend was never given a name here, so the command uses the number.
        Assert.Contains("is banned", await GameServer.Say(new ServerOptions
        {
            Data = server.Folder,
            Command = ["ban", friend.Id.ToString(System.Globalization.CultureInfo.InvariantCulture)]
        }));
        Assert.Equal(ErrorCode.UserAccountBanned, friend.LogIn().Code);
    }
}
