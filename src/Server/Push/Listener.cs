using System.Collections.Concurrent;
using System.Globalization;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Channels;

namespace Quorvane.Server;

/// <summary>
/// One open connection. Its messages have a queue of their own, so that a slow connection holds up no other.
/// </summary>
internal sealed class Listener
{
    private const int MaxQueueLength = 1000;

    private readonly WebSocket socket;
    private readonly CancellationToken end;
    private readonly Channel<string> line = Channel.CreateBounded<string>(MaxQueueLength);
    private readonly Task sending;

    public Listener(WebSocket socket, CancellationToken end)
    {
        this.socket = socket;
        this.end = end;
        sending = Send();
    }

    public string Id { get; } = string.Create(CultureInfo.InvariantCulture,
        $"{RandomNumberGenerator.GetInt32(1, int.MaxValue)}.{RandomNumberGenerator.GetInt32(1, int.MaxValue)}");

    /// <summary>The player at the connection, once it has proved who that is.</summary>
    public int PlayerId { get; set; }

    public ConcurrentDictionary<string, bool> Channels { get; } = new();

    /// <summary>
    /// Channels of fleets and battles that were asked for. They open once the player is known, and again for the next
    /// player who logs in by this connection.
    /// </summary>
    public List<string> Shared { get; } = [];

    public void Tell(string text)
    {
        if (!line.Writer.TryWrite(text)) socket.Abort();
    }

    public Task<string?> Read() => socket.ReadText(end);

    public async Task End()
    {
        line.Writer.TryComplete();
        await sending;
    }

    private async Task Send()
    {
        try
        {
            await foreach (var text in line.Reader.ReadAllAsync(end))
                await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text,
                    endOfMessage: true, end);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            socket.Abort();
        }
    }
}
