using System.Net;
using System.Net.Sockets;

namespace Quorvane.Server;

/// <summary>
/// Finds a port that the system gives no other program by itself: it
/// is still free when its server starts, and when it starts anew.
/// </summary>
public static class FreePort
{
    /// <summary>Linux's SOL_SOCKET and SO_REUSEPORT: sockets of one user may have a port together.</summary>
    private const int OfSockets = 1, SharesPort = 15;

    private static readonly List<Socket> marks = [];
    private static int last = Random.Shared.Next(10_000, 19_000);

    /// <summary>
    /// The same number for UDP marks the port as taken until this program ends: other
    /// programs that look for one pass over it, also while no server listens there.
    /// </summary>
    /// <param name="isKept">
    /// No other user of the machine can take the port either, but only a socket from <see cref="Beside"/>. Only Linux
    /// lets a program keep a port at which another one listens.
    /// </param>
    public static int Next(bool isKept = false)
    {
        while (true)
        {
            var port = Interlocked.Increment(ref last);
            var mark = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            try
            {
                mark.Bind(new IPEndPoint(IPAddress.Loopback, port));
                using (var listener = new TcpListener(IPAddress.Loopback, port)) listener.Start();
                // With "Tcp" .NET would let everybody have the port at which nobody listens (SO_REUSEADDR).
                var keeper = isKept && OperatingSystem.IsLinux() ? Open(port, ProtocolType.Unspecified) : null;
                lock (marks) marks.AddRange(keeper == null ? [mark] : [mark, keeper]);
                return port;
            }
            catch (SocketException)
            {
                mark.Dispose();
            }
        }
    }

    /// <summary>A socket for the server whose port this program, or the one that has started it, keeps.</summary>
    internal static Socket Beside(int port) => Open(port, ProtocolType.Tcp);

    private static Socket Open(int port, ProtocolType protocol)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, protocol);
        try
        {
            if (OperatingSystem.IsLinux()) socket.SetRawSocketOption(OfSockets, SharesPort, BitConverter.GetBytes(1));
            socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
