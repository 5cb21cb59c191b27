using System.Net;
using System.Net.Sockets;

namespace Quorvane.Server.Tests;

public class FreePortTests
{
    /// <summary>Two runs side by side got the same port while a server of one of them was restarting.</summary>
    [Fact]
    public void A_port_stays_taken_for_other_programs_while_no_server_listens_there()
    {
        var port = FreePort.Next();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        using var other = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        Assert.Throws<SocketException>(() => other.Bind(new IPEndPoint(IPAddress.Loopback, port)));
        using var server = new TcpListener(IPAddress.Loopback, port);
        server.Start();
    }

    /// <summary>
    /// Another user who took it between two servers would get the player's login. A .NET listener asks as they would:
    /// it takes any port on which nobody is listening, if its owner allows that to everybody.
    /// </summary>
    [Fact]
    public void A_reserved_port_can_be_used_only_by_its_owners_servers()
    {
        if (!OperatingSystem.IsLinux()) return;
        var port = FreePort.Next(isKept: true);
        for (var starts = 0; starts < 2; starts++)
        {
            using (var thief = new TcpListener(IPAddress.Loopback, port)) Assert.Throws<SocketException>(thief.Start);
            using var server = FreePort.Beside(port);
            server.Listen();
            using var game = new TcpClient("127.0.0.1", port);
            using var line = server.Accept();
        }
    }
}
