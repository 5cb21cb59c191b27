using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A websocket for texts. Connecting, sending and receiving happen in the background, in order; once a frame the main
/// thread checks what has arrived.
/// </summary>
public sealed class TextSocket
{
    private const int MaxTextLength = 1024 * 1024;

    /// <summary>
    /// The characters that may be waiting for the main thread. Each text counts for a minimum, since short ones take
    /// time, too.
    /// </summary>
    private const int MaxWaiting = 16 * MaxTextLength, MinCounted = 4096;

    private static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(5), KeepAliveTime = TimeSpan.FromSeconds(20);

    /// <summary>Ends the sockets of a game with its session.</summary>
    private static readonly SessionValue<Ending> OfGame = new(static () => Session.Current.Own(new Ending()));

    private readonly WebSocketMessageType kind;
    private readonly MainThread mainThread = MainThread.Current;
    private readonly CancellationTokenSource end = new();
    private readonly ConcurrentQueue<string> received = new();
    private readonly Channel<string> outgoing = Channel.CreateUnbounded<string>();
    private volatile State state;
    private volatile string closeReason = "";
    private int waiting;

    /// <param name="address">An http address works as well: it becomes ws, and https wss.</param>
    public TextSocket(string address, WebSocketMessageType kind = WebSocketMessageType.Text)
    {
        this.kind = kind;
        var game = OfGame.Value.Token;
        var uri = new Uri(address.StartsWith("http", StringComparison.Ordinal) ? "ws" + address[4..] : address);
        var handler = new ServerHandler();
        _ = Task.Run(() => Serve(uri, handler, game));
    }

    private enum State { Connecting, Open, Over }

    public bool IsConnecting => state == State.Connecting;
    public bool IsOpen => state == State.Open;

    /// <summary>Whether the socket has ended or failed to open. It doesn't open again.</summary>
    public bool IsOver => state == State.Over;

    /// <summary>Why it ended; empty if one side closed it.</summary>
    public string Error { get; private set; } = "";

    public void Send(string text) => outgoing.Writer.TryWrite(text);

    /// <summary>The next text that came, if any.</summary>
    public string? Take()
    {
        if (!received.TryDequeue(out var text)) return null;
        Interlocked.Add(ref waiting, -Counted(text));
        return text;
    }

    /// <summary>Closes the connection once everything that is waiting has been sent.</summary>
    public void Close(string reason)
    {
        closeReason = reason;
        outgoing.Writer.TryComplete();
        end.CancelAfter(IsOpen ? CloseTimeout : TimeSpan.Zero);
    }

    private async Task Serve(Uri address, ServerHandler handler, CancellationToken game)
    {
        using var invoker = new HttpMessageInvoker(handler);
        using var ending = game.Register(end.Cancel);
        using var socket = new ClientWebSocket();
        socket.Options.KeepAliveInterval = KeepAliveTime;
        socket.Options.KeepAliveTimeout = KeepAliveTime;
        try
        {
            await socket.ConnectAsync(address, invoker, end.Token);
            state = State.Open;
            var sending = SendAll(socket);
            await ReceiveAll(socket);
            outgoing.Writer.TryComplete();
            await sending;
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException
            or ObjectDisposedException or InvalidOperationException)
        {
            if (!end.IsCancellationRequested) Error = e.Message;
        }
        finally
        {
            state = State.Over;
        }
    }

    private async Task SendAll(ClientWebSocket socket)
    {
        await foreach (var text in outgoing.Reader.ReadAllAsync(end.Token))
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), kind, endOfMessage: true, end.Token);
        if (socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, closeReason, end.Token);
    }

    private async Task ReceiveAll(ClientWebSocket socket)
    {
        var part = new byte[16 * 1024];
        using var whole = new MemoryStream();
        while (true)
        {
            var read = await socket.ReceiveAsync(part, end.Token);
            if (read.MessageType == WebSocketMessageType.Close) return;
            whole.Write(part, 0, read.Count);
            if (whole.Length > MaxTextLength) throw new IOException("The server has sent a message that is too long.");
            if (!read.EndOfMessage) continue;
            var text = Encoding.UTF8.GetString(whole.GetBuffer(), 0, (int)whole.Length);
            if (Interlocked.Add(ref waiting, Counted(text)) > MaxWaiting)
                throw new IOException("The server sends more than the game can read.");
            received.Enqueue(text);
            mainThread.Wake();
            whole.SetLength(0);
        }
    }

    private static int Counted(string text) => Math.Max(text.Length, MinCounted);

    private sealed class Ending : IDisposable
    {
        private readonly CancellationTokenSource source = new();

        public CancellationToken Token => source.Token;

        public void Dispose() => source.Cancel();
    }
}
