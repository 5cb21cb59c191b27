using System.Net;
using System.Net.Sockets;

namespace Quorvane.Server;

/// <summary>
/// Finds a port that the system gives no other program by itself: it is still free when its server starts, and when it
/// restarts.
/// </summary>
public static class FreePort
{
    /// <summary>Linux's SOL_SOCKET and SO_REUSEPORT: sockets of one user may share a port.</summary>
    private const int SocketLevel = 1, ReusePort = 15;

    private static readonly List<Socket> marks = [];
    private static int last = Random.Shared.Next(10_000, 19_000);

    /// <summary>
    /// The same number for UDP marks the port as taken until this program ends: other programs looking for one skip it,
    /// even while no server is listening there.
    /// </summary>
    /// <param name="isKept">
    /// No other user of the machine can take the port either; only a socket from <see cref="Beside"/> can. Only Linux
    /// lets a program keep a port on which another one listens.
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
                // With "Tcp" .NET would let everybody have a port on which nobody is listening (SO_REUSEADDR).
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

    /// <summary>A socket for a server whose port is kept by this program, or by the one that started it.</summary>
    internal static Socket Beside(int port) => Open(port, ProtocolType.Tcp);

    private static Socket Open(int port, ProtocolType protocol)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, protocol);
        try
        {
            if (OperatingSystem.IsLinux()) socket.SetRawSocketOption(SocketLevel, ReusePort, BitConverter.GetBytes(1));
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
