using System.Net;
using System.Net.Sockets;

namespace Quorvane.Server.Tests;

public class FreePortTests
{
    /// <summary>Two runs side by side got the same port while a server of one of them started anew.</summary>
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
}
