using System.Net;
using System.Net.Sockets;

namespace Quorvane.Server;

/// <summary>
/// Finds a port that the system gives no other program by itself: it
/// is still free when its server starts, and when it starts anew.
/// </summary>
public static class FreePort
{
    private static readonly List<Socket> marks = [];
    private static int last = Random.Shared.Next(10_000, 19_000);

    /// <summary>
    /// The same number for UDP marks the port as taken until this program ends: other
    /// programs that look for one pass over it, also while no server listens there.
    /// </summary>
    public static int Next()
    {
        while (true)
        {
            var port = Interlocked.Increment(ref last);
            var mark = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            try
            {
                mark.Bind(new IPEndPoint(IPAddress.Loopback, port));
                using var listener = new TcpListener(IPAddress.Loopback, port);
                listener.Start();
                lock (marks) marks.Add(mark);
                return port;
            }
            catch (SocketException)
            {
                mark.Dispose();
            }
        }
    }
}
