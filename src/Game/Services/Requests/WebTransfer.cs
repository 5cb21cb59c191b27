using System.Security.Authentication;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// One HTTP exchange, running beside the game. The main thread looks once a frame whether it is done.
/// </summary>
internal sealed partial class WebTransfer : IDisposable
{
    /// <summary>A reply longer than this is no reply of the game.</summary>
    private const int LongestReply = 64 * 1024 * 1024;

    internal static readonly SessionValue<HttpClient> Client =
        new(static () => Session.Current.Own(new HttpClient(new ServerHandler(static () => new SocketsHttpHandler
        {
            PooledConnectionLifetime = TimeSpan.FromMinutes(5), MaxConnectionsPerServer = 16,
            // Players think between two calls. An open connection saves the
            // next call its handshakes: two round trips to a far server.
            PooledConnectionIdleTimeout = TimeSpan.FromMinutes(1),
            // In a tunnel some attempts to connect are lost. The system repeats them, within a minute for the last time
            // after 31 s. What hasn't been heard then stands behind a firewall.
            ConnectTimeout = TimeSpan.FromSeconds(35),
        }))
        { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LongestReply }));

    /// <summary>How many wait for their answer.</summary>
    [PerSession] public static partial int UnderWay { get; private set; }

    private readonly CancellationTokenSource stop = new();
    private readonly MainThread game = MainThread.Current;
    private readonly double deadline;
    private volatile bool isDone;

    private WebTransfer(TimeSpan timeout) => deadline = Clock.Current.Steady + timeout.TotalSeconds;

    /// <summary>Ends an exchange that takes too long, and tells whether it is over.</summary>
    public bool Poll()
    {
        if (!isDone && Clock.Current.Steady >= deadline) stop.Cancel();
        return isDone;
    }

    /// <summary>The server's clock, as its reply tells it.</summary>
    public DateTimeOffset? Date { get; private set; }
    public bool HasReply { get; private set; }
    public bool TimedOut { get; private set; }

    /// <summary>Whether a server answers there, but with a certificate that doesn't count.</summary>
    public bool IsUnproved { get; private set; }
    public int Status { get; private set; }
    public string Text { get; private set; } = "";
    public string Error { get; private set; } = "";

    public static WebTransfer Start(HttpRequestMessage request, TimeSpan timeout)
    {
        // Pages know no player, and the server doesn't know whose login has ended, but has to say so.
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
        // An exchange that still runs uses the source until it has noticed its end.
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
            IsUnproved = e.InnerException is AuthenticationException;
            // The outer exception only says that there is an inner one.
            Error = (IsUnproved || e.InnerException is TimeoutException ? e.InnerException! : e).Message;
        }
        finally
        {
            isDone = true;
            game.Wake();
        }
    }
}
