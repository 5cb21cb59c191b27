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
    private volatile Invokers invokers;

    /// <param name="make">Called once for each kind of connection, and again when they are renewed.</param>
    public ServerHandler(Func<SocketsHttpHandler>? make = null)
    {
        this.make = make ?? (static () => new SocketsHttpHandler());
        invokers = CreateInvokers();
        try
        {
            NetworkChange.NetworkAddressChanged += RenewInvokers;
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
    internal void RenewInvokers(object? sender = null, EventArgs? change = null) => invokers = CreateInvokers();

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request,
        CancellationToken cancellationToken) =>
            InvokerFor(request.RequestUri!).SendAsync(request, cancellationToken);

    protected override void Dispose(bool disposing)
    {
        NetworkChange.NetworkAddressChanged -= RenewInvokers;
        invokers.Others.Dispose();
        invokers.Near.Dispose();
        invokers.Own?.Dispose();
        base.Dispose(disposing);
    }

    private HttpMessageInvoker InvokerFor(Uri address)
    {
        if (server?.IsAt(address) == true) return invokers.Own!;
        return ServerAddress.IsNear(address) ? invokers.Near : invokers.Others;
    }

    private Invokers CreateInvokers()
    {
        var near = Make();
        near.UseProxy = false;
        return new Invokers(new HttpMessageInvoker(Make()), new HttpMessageInvoker(near), Own());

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
            var handler = make();
            handler.AllowAutoRedirect = false;
            return handler;
        }
    }

    private sealed record Invokers(HttpMessageInvoker Others, HttpMessageInvoker Near, HttpMessageInvoker? Own);
}
