using System.Net;
using Quorvane.Server;

namespace Quorvane.Screens.Tests;

/// <summary>The real server behind a door where a test can change answers, hold them back or cut them off.</summary>
internal sealed class TroubledServer : IDisposable
{
    private readonly string folder = Path.Combine(Path.GetTempPath(), "quorvane-road-" + Guid.NewGuid().ToString("N"));
    private readonly HttpClient client = new();
    private readonly HttpListener door;
    private readonly GameServer server;

    public TroubledServer()
    {
        server = GameServer.Start(new ServerOptions { Data = folder, Tests = true, Seed = 1, Log = static _ => { } }).GetAwaiter().GetResult();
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

    /// <summary>Asked for each path that was called; none leaves the answer as it is.</summary>
    public Func<string, Trouble?> Trouble { get; set; } = static _ => null;

    public List<string> Asked { get; } = [];

    public void Dispose()
    {
        door.Close();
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

    private async Task Answer(HttpListenerContext call)
    {
        try
        {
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
            using var request = new HttpRequestMessage(new HttpMethod(call.Request.HttpMethod), server.Url + call.Request.RawUrl);
            if (call.Request.HasEntityBody)
            {
                request.Content = new StreamContent(call.Request.InputStream);
                request.Content.Headers.TryAddWithoutValidation("Content-Type", call.Request.ContentType);
            }
            using var reply = await client.SendAsync(request);
            var body = await reply.Content.ReadAsByteArrayAsync();
            if (trouble != null) await Task.Delay(trouble.After);
            if (trouble?.Change is { } change) body = System.Text.Encoding.UTF8.GetBytes(change(System.Text.Encoding.UTF8.GetString(body)));
            call.Response.StatusCode = (int)reply.StatusCode;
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
        catch (Exception e) when (e is HttpListenerException or HttpRequestException or ObjectDisposedException or InvalidOperationException or IOException)
        {
            // One of the two hung up.
        }
    }
}

/// <param name="Before">How late the call reaches the server.</param>
/// <param name="After">How late its answer comes back.</param>
internal sealed record Trouble(Func<string, string>? Change = null, bool IsCutOff = false, bool IsSilent = false, bool IsLost = false, TimeSpan Before = default, TimeSpan After = default);
