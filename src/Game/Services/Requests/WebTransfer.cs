using System.Security.Authentication;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// One HTTP exchange, running in the background. Once a frame the main thread checks whether it is done.
/// </summary>
internal sealed partial class WebTransfer : IDisposable
{
    /// <summary>A reply longer than this isn't one of the game's.</summary>
    private const int MaxReplySize = 64 * 1024 * 1024;

    internal static readonly SessionValue<HttpClient> Client =
        new(static () => Session.Current.Own(new HttpClient(new ServerHandler(static () => new SocketsHttpHandler
        {
            PooledConnectionLifetime = TimeSpan.FromMinutes(5), MaxConnectionsPerServer = 16,
            // Players think between two calls. An open connection saves the
            // next call its handshakes: two round trips to a far server.
            PooledConnectionIdleTimeout = TimeSpan.FromMinutes(1),
            // In a tunnel some attempts to connect are lost. The system repeats them; the last try within a minute
            // comes after 31 s. A server that hasn't been reached by then is behind a firewall.
            ConnectTimeout = TimeSpan.FromSeconds(35),
        }))
        { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = MaxReplySize }));

    /// <summary>How many are waiting for their answer.</summary>
    [PerSession] public static partial int UnderWay { get; private set; }

    private readonly CancellationTokenSource stop = new();
    private readonly MainThread game = MainThread.Current;
    private readonly double deadline;
    private volatile bool isDone;

    private WebTransfer(TimeSpan timeout) => deadline = Clock.Current.Steady + timeout.TotalSeconds;

    /// <summary>Ends an exchange that takes too long, and returns whether it is over.</summary>
    public bool Poll()
    {
        if (!isDone && Clock.Current.Steady >= deadline) stop.Cancel();
        return isDone;
    }

    /// <summary>The server's clock, as given in its reply.</summary>
    public DateTimeOffset? Date { get; private set; }
    public bool HasReply { get; private set; }
    public bool TimedOut { get; private set; }

    /// <summary>Whether a server answers there, but with a certificate that doesn't count.</summary>
    public bool IsUntrusted { get; private set; }
    public int Status { get; private set; }
    public string Text { get; private set; } = "";
    public string Error { get; private set; } = "";

    public static WebTransfer Start(HttpRequestMessage request, TimeSpan timeout)
    {
        // Pages don't know the player, nor does the server when a login has ended: so the language is sent.
        request.Headers.AcceptLanguage.ParseAdd(LocalizationManager.CurrentServerLanguage);
        var transfer = new WebTransfer(timeout);
        var client = Client.Value;
        UnderWay++;
        _ = Task.Run(() => transfer.Exchange(client, request));
        return transfer;
    }

    public void Dispose()
    {
        UnderWay--;
        // An exchange that is still running uses the source until it notices that it was stopped.
        if (!isDone) stop.Cancel();
        else stop.Dispose();
    }

    private async Task Exchange(HttpClient client, HttpRequestMessage request)
    {
        try
        {
            using var reply = await client.SendAsync(request, stop.Token);
            Text = await reply.Content.ReadAsStringAsync(stop.Token);
            Status = (int)reply.StatusCode;
            Date = reply.Headers.Date;
            HasReply = true;
            if (!reply.IsSuccessStatusCode) Error = $"HTTP/1.1 {Status} {reply.ReasonPhrase}";
        }
        catch (OperationCanceledException) when (stop.IsCancellationRequested)
        {
            TimedOut = true;
            Error = QVServerMessage.TimedOut;
        }
        catch (Exception e)
        {
            IsUntrusted = e.InnerException is AuthenticationException;
            // The outer exception only says that there is an inner one.
            Error = (IsUntrusted || e.InnerException is TimeoutException ? e.InnerException! : e).Message;
        }
        finally
        {
            isDone = true;
            game.Wake();
        }
    }
}
