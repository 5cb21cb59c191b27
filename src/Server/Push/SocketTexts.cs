using System.Net.WebSockets;
using System.Text;
using System.Text.Json;

namespace Quorvane.Server;

internal static class SocketTexts
{
    /// <summary>Sizes of a connection's buffer: most are silent, or say little.</summary>
    private const int FirstBuffer = 1024, Growth = 4, MaxTextLength = 64 * 1024;

    /// <summary>
    /// The next message; null when the connection ends. A message that is complete JSON counts even if its sender never
    /// marks its end.
    /// </summary>
    public static async Task<string?> ReadText(this WebSocket socket, CancellationToken end)
    {
        var bytes = new byte[FirstBuffer];
        var length = 0;
        var read = 0;
        var state = new JsonReaderState();
        try
        {
            while (length < MaxTextLength)
            {
                if (length == bytes.Length) Array.Resize(ref bytes, length * Growth);
                var part = await socket.ReceiveAsync(new ArraySegment<byte>(bytes, length, bytes.Length - length), end);
                if (part.MessageType == WebSocketMessageType.Close)
                {
                    await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", end);
                    return null;
                }
                length += part.Count;
                if (length > 0 && (part.EndOfMessage || ReadToEnd(bytes.AsSpan(0, length), ref read, ref state)))
                    return Encoding.UTF8.GetString(bytes, 0, length);
            }
            await socket.CloseOutputAsync(WebSocketCloseStatus.MessageTooBig, "", end);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or JsonException)
        {
            socket.Abort();
        }
        return null;
    }

    /// <summary>
    /// Reads on, and says whether the text is whole. Takes up where it stopped: a sender of very many small parts would
    /// keep it reading the first ones over and over.
    /// </summary>
    private static bool ReadToEnd(ReadOnlySpan<byte> text, ref int read, ref JsonReaderState state)
    {
        if (text[^1] != '}') return false;
        var reader = new Utf8JsonReader(text[read..], isFinalBlock: false, state);
        while (reader.Read())
        {
            if (reader is { TokenType: JsonTokenType.EndObject, CurrentDepth: 0 }) return true;
        }
        read += (int)reader.BytesConsumed;
        state = reader.CurrentState;
        return false;
    }
}
