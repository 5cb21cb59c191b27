namespace Quorvane.Game;

/// <summary>The way to the game server and to all others. A pinned server shows its own certificate; elsewhere the system decides whom to trust.</summary>
public sealed class ServerHandler : HttpMessageHandler
{
    private readonly PinnedServer? server = ServerAddress.Pinned;
    private readonly HttpMessageInvoker others;
    private readonly HttpMessageInvoker? own;

    /// <param name="make">Called once for each of the two ways.</param>
    public ServerHandler(Func<SocketsHttpHandler>? make = null)
    {
        make ??= static () => new SocketsHttpHandler();
        others = new HttpMessageInvoker(make());
        if (server == null) return;
        var pinned = make();
        pinned.SslOptions.RemoteCertificateValidationCallback = server.Proves;
        own = new HttpMessageInvoker(pinned);
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
        (server?.IsAt(request.RequestUri!) == true ? own! : others).SendAsync(request, cancellationToken);

    protected override void Dispose(bool disposing)
    {
        others.Dispose();
        own?.Dispose();
        base.Dispose(disposing);
    }
}
