using System.Net.NetworkInformation;

namespace Quorvane.Game;

/// <summary>
/// The way to the game server and to all others. A pinned server shows its own certificate; elsewhere the system
/// decides which ones to trust.
/// </summary>
public sealed class ServerHandler : HttpMessageHandler
{
    private readonly PinnedServer? server = ServerAddress.Pinned;
    private readonly Func<SocketsHttpHandler> make;
    private volatile Ways ways;

    /// <param name="make">Called once for each of the two ways, and again when they begin anew.</param>
    public ServerHandler(Func<SocketsHttpHandler>? make = null)
    {
        this.make = make ?? (static () => new SocketsHttpHandler());
        ways = NewWays();
        try
        {
            NetworkChange.NetworkAddressChanged += BeginAnew;
        }
        catch (NetworkInformationException)
        {
            // Some systems don't tell of a new network address. There
            // an old connection is noticed when a call takes too long.
        }
    }

    /// <summary>
    /// A device that gets another address, as on the way from a train to the street, has old connections that swallow
    /// everything. Calls under way end as they can, and those connections aren't used again.
    /// </summary>
    internal void BeginAnew(object? sender = null, EventArgs? change = null) => ways = NewWays();

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request,
        CancellationToken cancellationToken) =>
            (server?.IsAt(request.RequestUri!) == true ? ways.Own! : ways.Others).SendAsync(request, cancellationToken);

    protected override void Dispose(bool disposing)
    {
        NetworkChange.NetworkAddressChanged -= BeginAnew;
        ways.Others.Dispose();
        ways.Own?.Dispose();
        base.Dispose(disposing);
    }

    private Ways NewWays()
    {
        var others = new HttpMessageInvoker(make());
        if (server == null) return new Ways(others, null);
        var pinned = make();
        pinned.SslOptions.RemoteCertificateValidationCallback = server.Proves;
        return new Ways(others, new HttpMessageInvoker(pinned));
    }

    private sealed record Ways(HttpMessageInvoker Others, HttpMessageInvoker? Own);
}
