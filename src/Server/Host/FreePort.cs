using System.Net;
using System.Net.Sockets;

namespace Quorvane.Server;

/// <summary>Ports that the system gives nobody by itself: one is still free when its server starts, and when it starts anew.</summary>
public static class FreePort
{
    private static int last = Random.Shared.Next(10_000, 19_000);

    public static int Next()
    {
        while (true)
        {
            try
            {
                using var listener = new TcpListener(IPAddress.Loopback, Interlocked.Increment(ref last));
                listener.Start();
                return ((IPEndPoint)listener.LocalEndpoint).Port;
            }
            catch (SocketException) { }
        }
    }
}
