using System.Buffers;
using System.IO.Pipelines;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Quorvane.Server;

/// <summary>
/// The password that opens a port, known only to those who are meant to get in: the first folder of all addresses
/// there. Requests without it get no answer, and can't hold the others up.
/// </summary>
public sealed class DoorPassword(string text)
{
    private const int Letters = 16;

    /// <summary>
    /// The most connections that haven't given the password yet. A class that starts together opens some 600.
    /// </summary>
    private const int MaxSilent = 1000;

    /// <summary>The beginnings of all requests that the game makes.</summary>
    private readonly byte[][] greetings =
        [.. new[] { "GET", "POST" }.Select(method => Encoding.ASCII.GetBytes($"{method} /{text}/"))];

    /// <summary>Those that haven't given the password yet, the oldest first.</summary>
    private readonly List<ConnectionContext> silent = [];

    public string Text => text;

    public static string New() => RandomNumberGenerator.GetHexString(Letters);

    internal static bool IsValid(string text) => text.Length == Letters && text.All(char.IsAsciiHexDigit);

    /// <summary>
    /// Lets in only connections whose first line begins with the password. Kestrel would answer even what it can't
    /// read.
    /// </summary>
    /// <param name="certificate">
    /// If the password comes by https. Connections that never begin to speak https count as silent, too.
    /// </param>
    internal void Guard(ListenOptions door, X509Certificate2? certificate = null)
    {
        var patience = door.KestrelServerOptions.Limits.RequestHeadersTimeout;
        door.Use(next => connection => Count(connection, next));
        if (certificate != null) door.UseHttps(certificate);
        door.Use(next => async connection =>
        {
            using var end = CancellationTokenSource.CreateLinkedTokenSource(connection.ConnectionClosed);
            end.CancelAfter(patience);
            if (await IsKnown(connection.Transport.Input, end.Token))
            {
                Forget(connection);
                await next(connection);
            }
            else connection.Abort();
        });
    }

    /// <summary>
    /// Takes the password off the path of a call. One without it, on a connection that began with it, is hung up on.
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

    /// <summary>
    /// Has a new connection replace the oldest silent one, once there are too many: they would use up all the
    /// connections that a program may have open. Anybody who knows the password gives it at once.
    /// </summary>
    private async Task Count(ConnectionContext connection, ConnectionDelegate next)
    {
        ConnectionContext? oldest = null;
        lock (silent)
        {
            if (silent.Count == MaxSilent)
            {
                oldest = silent[0];
                silent.RemoveAt(0);
            }
            silent.Add(connection);
        }
        oldest?.Abort();
        try
        {
            await next(connection);
        }
        finally
        {
            Forget(connection);
        }
    }

    private void Forget(ConnectionContext connection)
    {
        lock (silent) silent.Remove(connection);
    }

    private async Task<bool> IsKnown(PipeReader input, CancellationToken end)
    {
        var longest = greetings.Max(static greeting => greeting.Length);
        try
        {
            var received = await input.ReadAtLeastAsync(longest, end);
            var beginning = received.Buffer.Slice(0, Math.Min(longest, received.Buffer.Length)).ToArray();
            input.AdvanceTo(received.Buffer.Start);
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
