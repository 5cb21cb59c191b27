using System.Buffers;
using System.IO.Pipelines;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Quorvane.Server;

/// <summary>
/// The word that opens a port, known only to who is meant to get in: the first folder of all addresses there. Requests
/// without it get no answer, and can't hold the others up.
/// </summary>
public sealed class DoorWord(string text)
{
    private const int Letters = 16;

    /// <summary>The beginnings of all requests that the game makes.</summary>
    private readonly byte[][] greetings =
        [.. new[] { "GET", "POST" }.Select(method => Encoding.ASCII.GetBytes($"{method} /{text}/"))];

    public string Text => text;

    public static string New() => RandomNumberGenerator.GetHexString(Letters);

    internal static bool IsOne(string word) => word.Length == Letters && word.All(char.IsAsciiHexDigit);

    /// <summary>
    /// Lets in only connections whose first line begins with the word. Kestrel would answer also what it can't read.
    /// </summary>
    internal void Guard(ListenOptions door)
    {
        var patience = door.KestrelServerOptions.Limits.RequestHeadersTimeout;
        door.Use(next => async connection =>
        {
            using var end = CancellationTokenSource.CreateLinkedTokenSource(connection.ConnectionClosed);
            end.CancelAfter(patience);
            if (await IsKnown(connection.Transport.Input, end.Token)) await next(connection);
            else connection.Abort();
        });
    }

    /// <summary>
    /// Takes the word off the path of a call. One without it, on a connection that began with it, is hung up on.
    /// </summary>
    internal bool Admits(HttpContext call)
    {
        if (call.Request.Path.StartsWithSegments("/" + text, StringComparison.Ordinal, out var path))
        {
            call.Request.Path = path;
            return true;
        }
        call.Abort();
        return false;
    }

    private async Task<bool> IsKnown(PipeReader input, CancellationToken end)
    {
        var longest = greetings.Max(static greeting => greeting.Length);
        try
        {
            var come = await input.ReadAtLeastAsync(longest, end);
            var beginning = come.Buffer.Slice(0, Math.Min(longest, come.Buffer.Length)).ToArray();
            input.AdvanceTo(come.Buffer.Start);
            return greetings.Any(greeting => beginning.Length == longest
                && CryptographicOperations.FixedTimeEquals(beginning.AsSpan(0, greeting.Length), greeting));
        }
        catch (Exception e) when (e is OperationCanceledException or IOException or ConnectionAbortedException
            or ConnectionResetException)
        {
            return false;
        }
    }
}
