using System.Globalization;
using System.Net;
using System.Text;
using Quorvane.Engine;

namespace Quorvane.Kit;

/// <summary>A web server on this machine that answers as the test says, and remembers its calls.</summary>
public sealed class WebStub : IDisposable
{
    private HttpListener listener = new();
    private readonly Func<WebCall, WebAnswer> answer;
    private readonly Clock clock = Clock.Current;
    private readonly List<WebCall> calls = [];

    public WebStub(Func<WebCall, WebAnswer> answer)
    {
        this.answer = answer;
        // A free port can be taken by another test between asking and listening.
        for (var port = 20000 + Environment.ProcessId % 20000; ; port++)
        {
            Url = $"http://127.0.0.1:{port}";
            listener = new HttpListener();
            listener.Prefixes.Add(Url + "/");
            try
            {
                listener.Start();
                break;
            }
            catch (HttpListenerException) when (port < 60000)
            {
            }
        }
        _ = Task.Run(Serve);
    }

    public string Url { get; }

    /// <summary>The calls so far, in the order of arrival.</summary>
    public List<WebCall> Calls
    {
        get { lock (calls) return [.. calls]; }
    }

    public void Dispose() => listener.Close();

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            HttpListenerContext context;
            try
            {
                context = await listener.GetContextAsync();
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            _ = Task.Run(() => Answer(context));
        }
    }

    private async Task Answer(HttpListenerContext context)
    {
        try
        {
            using var body = new StreamReader(context.Request.InputStream, Encoding.UTF8);
            var call = new WebCall(context.Request.HttpMethod, context.Request.Url!.AbsolutePath,
                context.Request.QueryString["accessToken"] ?? "",
                context.Request.Url.Query, await body.ReadToEndAsync());
            lock (calls) calls.Add(call);
            var reply = answer(call);
            if (reply.After > TimeSpan.Zero) await Task.Delay(reply.After);
            var bytes = reply.File ?? Encoding.UTF8.GetBytes(reply.Text);
            context.Response.StatusCode = reply.Status;
            // A connection that has been idle for 15 s is closed. A client that calls at that moment would lose the
            // call.
            context.Response.KeepAlive = false;
            // The day is the test's, not the machine's.
            context.Response.Headers.Set("Date", clock.DeviceUtc.ToString("R", CultureInfo.InvariantCulture));
            context.Response.ContentLength64 = reply.IsCutOff ? bytes.Length + 100 : bytes.Length;
            await context.Response.OutputStream.WriteAsync(bytes);
            if (reply.IsCutOff) context.Response.Abort();
            else context.Response.Close();
        }
        catch (Exception e)
            when (e is HttpListenerException or ObjectDisposedException or InvalidOperationException or IOException)
        {
            // The client hung up.
        }
    }
}

public sealed record WebCall(string Method, string Path, string Token, string Query, string Body);

public sealed record WebAnswer(string Text, int Status = 200, bool IsCutOff = false, TimeSpan After = default,
    byte[]? File = null)
{
    public static implicit operator WebAnswer(string text) => new(text);
}
