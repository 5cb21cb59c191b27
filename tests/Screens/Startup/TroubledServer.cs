using System.Net;
using System.Net.WebSockets;
using Quorvane.Engine;
using Quorvane.Server;

namespace Quorvane.Screens.Tests;

/// <summary>The real server behind a door where a test can change answers, hold them back or cut them off.</summary>
internal sealed class TroubledServer : IDisposable
{
    private readonly string folder = Path.Combine(Path.GetTempPath(), "quorvane-road-" + Guid.NewGuid().ToString("N"));
    private readonly HttpClient client = new();
    private readonly HttpListener door;
    private readonly ServerOptions options;
    private GameServer server;
    private int held, released;

    /// <param name="clock">Advances with the games' clocks; if null, the machine's clock is used.</param>
    /// <param name="content">A world other than the game's own.</param>
    public TroubledServer(Clock? clock = null, string? content = null)
    {
        options = new ServerOptions
        {
            Data = folder, Content = content ?? AppFiles.Folder("content"), Tests = true, Seed = 1, Clock = clock,
            Log = static _ => { }
        };
        server = GameServer.Start(options).GetAwaiter().GetResult();
        // An ordinary day, which adds nothing to what a victory brings.
        client.GetStringAsync(server.Url + "/TestService/Day?situationDesignId=1").GetAwaiter().GetResult();
        for (var port = 40000 + Environment.ProcessId % 10000; ; port++)
        {
            Url = $"http://127.0.0.1:{port}";
            door = new HttpListener();
            door.Prefixes.Add(Url + "/");
            try
            {
                door.Start();
                break;
            }
            catch (HttpListenerException) when (port < 60000)
            {
            }
        }
        _ = Task.Run(Serve);
    }

    public string Url { get; }

    /// <summary>Called with the path of each request; null leaves the answer as it is.</summary>
    public Func<string, Trouble?> Trouble { get; set; } = static _ => null;

    public List<string> Asked { get; } = [];

    /// <summary>Answers that wait until a test lets them go.</summary>
    public int Held => held;

    /// <summary>How many have been let go so far.</summary>
    public int Released => released;

    private readonly System.Collections.Concurrent.ConcurrentBag<HttpListenerResponse> open = [];

    /// <summary>Nobody hears anything more until they reconnect.</summary>
    public void BreakConnections()
    {
        while (open.TryTake(out var connection)) connection.Abort();
    }

    /// <summary>The server ends and restarts, behind the same door.</summary>
    public void Restart()
    {
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        BreakConnections();
        server = GameServer.Start(options).GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        try
        {
            door.Close();
        }
        catch (Exception e) when (e is ObjectDisposedException or IOException)
        {
            // An answer ended at the same moment. The door is shut.
        }
        client.Dispose();
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        Directory.Delete(folder, recursive: true);
    }

    private async Task Serve()
    {
        while (door.IsListening)
        {
            try
            {
                var call = await door.GetContextAsync();
                _ = Task.Run(() => Answer(call));
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
        }
    }

    /// <summary>Joins the two ends of a connection that stays open.</summary>
    private async Task HandOn(HttpListenerContext call)
    {
        using var there = new ClientWebSocket();
        await there.ConnectAsync(
            new Uri(server.Url.Replace("http", "ws", StringComparison.Ordinal) + call.Request.RawUrl),
            CancellationToken.None);
        using var here = (await call.AcceptWebSocketAsync(null)).WebSocket;
        open.Add(call.Response);
        await Task.WhenAny(Pass(here, there), Pass(there, here));

        static async Task Pass(WebSocket from, WebSocket to)
        {
            var bytes = new byte[64 * 1024];
            while (await from.ReceiveAsync(bytes, CancellationToken.None)
                is { MessageType: not WebSocketMessageType.Close } part)
                await to.SendAsync(bytes.AsMemory(0, part.Count), part.MessageType, part.EndOfMessage,
                    CancellationToken.None);
        }
    }

    private async Task Answer(HttpListenerContext call)
    {
        try
        {
            // This door closes a connection that has been idle for 15 s. A call at that moment would be lost.
            if (!call.Request.IsWebSocketRequest) call.Response.KeepAlive = false;
            var path = call.Request.Url!.AbsolutePath;
            lock (Asked) Asked.Add(path);
            var trouble = Trouble(path);
            if (trouble is { IsSilent: true }) return;
            if (trouble is { IsLost: true })
            {
                call.Response.Abort();
                return;
            }
            if (trouble != null) await Task.Delay(trouble.Before);
            if (trouble?.Status is { } status)
            {
                call.Response.StatusCode = status;
                call.Response.Close();
                return;
            }
            if (trouble?.Instead is { } instead)
            {
                await call.Response.OutputStream.WriteAsync(System.Text.Encoding.UTF8.GetBytes(instead));
                call.Response.Close();
                return;
            }
            if (call.Request.IsWebSocketRequest)
            {
                await HandOn(call);
                return;
            }
            using var request =
                new HttpRequestMessage(new HttpMethod(call.Request.HttpMethod), server.Url + call.Request.RawUrl);
            request.Headers.TryAddWithoutValidation("Accept-Language", call.Request.Headers["Accept-Language"]);
            if (call.Request.HasEntityBody)
            {
                request.Content = new StreamContent(call.Request.InputStream);
                request.Content.Headers.TryAddWithoutValidation("Content-Type", call.Request.ContentType);
            }
            using var reply = await client.SendAsync(request);
            var body = await reply.Content.ReadAsByteArrayAsync();
            if (trouble != null) await Task.Delay(trouble.After);
            if (trouble?.Until is { } release)
            {
                Interlocked.Increment(ref held);
                await release;
                Interlocked.Decrement(ref held);
                Interlocked.Increment(ref released);
            }
            if (trouble?.Change is { } change)
                body = System.Text.Encoding.UTF8.GetBytes(change(System.Text.Encoding.UTF8.GetString(body)));
            call.Response.StatusCode = (int)reply.StatusCode;
            call.Response.Headers.Set("Date",
                reply.Headers.Date?.ToString("R", System.Globalization.CultureInfo.InvariantCulture));
            call.Response.ContentLength64 = body.Length;
            if (trouble is { IsCutOff: true })
            {
                await call.Response.OutputStream.WriteAsync(body.AsMemory(0, body.Length / 2));
                call.Response.Abort();
                return;
            }
            await call.Response.OutputStream.WriteAsync(body);
            call.Response.Close();
        }
        catch (Exception e) when (e is HttpListenerException or HttpRequestException or ObjectDisposedException
            or InvalidOperationException or IOException or WebSocketException)
        {
            // One of the two hung up.
        }
    }
}

/// <param name="Instead">The server never hears of the call.</param>
/// <param name="Status">Something in front of the server answers with this failure.</param>
/// <param name="Before">How late the call reaches the server.</param>
/// <param name="After">How late its answer comes back.</param>
/// <param name="Until">Its answer waits for this.</param>
internal sealed record Trouble(Func<string, string>? Change = null, string? Instead = null, bool IsCutOff = false,
    bool IsSilent = false, bool IsLost = false, TimeSpan Before = default, TimeSpan After = default,
    Task? Until = null, int? Status = null);
