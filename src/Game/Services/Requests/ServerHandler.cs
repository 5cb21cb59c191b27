using System.Net.NetworkInformation;

namespace Quorvane.Game;

/// <summary>
/// Sends requests to the game server and to all others. A pinned server shows its own certificate; elsewhere the system
/// decides which ones to trust. The system also names the proxy, which nearby servers do without. No answer redirects
/// to another address: that could be a device in the player's home.
/// </summary>
public sealed class ServerHandler : HttpMessageHandler
{
    private readonly PinnedServer? server = ServerAddress.Pinned;
    private readonly Func<SocketsHttpHandler> make;
    private volatile Ways ways;

    /// <param name="make">Called once for each kind of connection, and again when they are renewed.</param>
    public ServerHandler(Func<SocketsHttpHandler>? make = null)
    {
        this.make = make ?? (static () => new SocketsHttpHandler());
        ways = NewWays();
        try
        {
            NetworkChange.NetworkAddressChanged += RenewWays;
        }
        catch (NetworkInformationException)
        {
            // Some systems don't report a new network address. There, an old connection is only noticed when a call
            // takes too long.
        }
    }

    /// <summary>
    /// A device that gets another address, as on the way from a train to the street, has old connections that swallow
    /// everything. Calls under way end as they can, and those connections aren't used again.
    /// </summary>
    internal void RenewWays(object? sender = null, EventArgs? change = null) => ways = NewWays();

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request,
        CancellationToken cancellationToken) =>
            WayTo(request.RequestUri!).SendAsync(request, cancellationToken);

    protected override void Dispose(bool disposing)
    {
        NetworkChange.NetworkAddressChanged -= RenewWays;
        ways.Others.Dispose();
        ways.Near.Dispose();
        ways.Own?.Dispose();
        base.Dispose(disposing);
    }

    private HttpMessageInvoker WayTo(Uri address)
    {
        if (server?.IsAt(address) == true) return ways.Own!;
        return ServerAddress.IsNear(address) ? ways.Near : ways.Others;
    }

    private Ways NewWays()
    {
        var near = Make();
        near.UseProxy = false;
        return new Ways(new HttpMessageInvoker(Make()), new HttpMessageInvoker(near), Own());

        HttpMessageInvoker? Own()
        {
            if (server == null) return null;
            var pinned = Make();
            pinned.SslOptions.RemoteCertificateValidationCallback = server.Proves;
            pinned.UseProxy = !ServerAddress.IsNear(server.Address);
            return new HttpMessageInvoker(pinned);
        }

        SocketsHttpHandler Make()
        {
            var way = make();
            way.AllowAutoRedirect = false;
            return way;
        }
    }

    private sealed record Ways(HttpMessageInvoker Others, HttpMessageInvoker Near, HttpMessageInvoker? Own);
}
