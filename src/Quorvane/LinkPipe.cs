using System.Collections.Concurrent;
using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane;

/// <summary>Passes links to the game that the same player is already running on the same data folder.</summary>
internal sealed class LinkPipe : IDisposable
{
    private const int MaxLinkLength = 2000;
    private readonly CancellationTokenSource closed = new();
    private readonly ConcurrentQueue<string> arrived = new();

    public LinkPipe()
    {
        // The name depends on the session's folder, and the task runs outside any session.
        var name = Name;
        _ = Task.Run(() => ListenAsync(name));
    }

    /// <summary>
    /// The pipe goes into the user's own folder for such things, if there is one: in the temporary folder another user
    /// could take its name first, and never answer.
    /// </summary>
    private static string Name
    {
        get
        {
            var name = "quorvane-"
                + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(DataFolder.Path))))[..16];
            var own = OperatingSystem.IsLinux() ? Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") : null;
            return Directory.Exists(own) ? Path.Combine(own, name) : name;
        }
    }

    /// <summary>Sends a link to the running game; false when there is none.</summary>
    public static bool Send(string link)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", Name, PipeDirection.Out, PipeOptions.CurrentUserOnly);
            pipe.Connect(timeout: 0);
            pipe.Write(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (Exception e) when (e is TimeoutException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Opens the links that have arrived, between two frames.</summary>
    public void Open()
    {
        while (arrived.TryDequeue(out var link))
        {
            Screen.Current.Window.BringToFront();
            OutsideServices.Links.Opened.Raise(link);
        }
    }

    public void Dispose()
    {
        closed.Cancel();
        closed.Dispose();
    }

    private async Task ListenAsync(string name)
    {
        var bytes = new byte[MaxLinkLength];
        try
        {
            while (true)
            {
                await using var pipe = new NamedPipeServerStream(name, PipeDirection.In,
                    maxNumberOfServerInstances: 1, PipeTransmissionMode.Byte,
                    PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(closed.Token);
                var count = await pipe.ReadAtLeastAsync(bytes, MaxLinkLength, throwOnEndOfStream: false, closed.Token);
                var link = Encoding.UTF8.GetString(bytes, 0, count);
                if (link.StartsWith(AppLinks.Scheme, StringComparison.Ordinal)) arrived.Enqueue(link);
            }
        }
        catch (Exception e) when (e is OperationCanceledException or IOException or UnauthorizedAccessException)
        {
            // The game is ending, or another game on the same folder receives the links.
        }
    }
}
