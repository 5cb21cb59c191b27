using System.Net.Http.Headers;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One file on its way to the device. It gets its own name only once it is complete.</summary>
internal sealed class FileTransfer : IDisposable
{
    private static readonly TimeSpan SilenceTimeout = TimeSpan.FromSeconds(15);

    /// <summary>The extension of a file that isn't complete yet.</summary>
    public const string Half = ".part";

    /// <summary>The game's own files are far smaller.</summary>
    private const long MaxFileSize = 64 * 1024 * 1024;

    private static readonly SessionValue<HttpClient> Client = new(static () =>
        Session.Current.Own(new HttpClient(new ServerHandler()) { Timeout = Timeout.InfiniteTimeSpan }));

    private static readonly SessionValue<Dictionary<string, FileTransfer>> UnderWay = new(static () => []);

    private readonly CancellationTokenSource stop = new();
    private readonly Session game = Session.Current;
    private readonly string target;
    private int waitingRequests = 1;
    private volatile bool isDone;
    private volatile float progress;

    /// <summary>The client of all transfers. Films come through it, too, piece by piece.</summary>
    public static HttpClient Http => Client.Value;

    public bool IsDone => isDone;
    public float Progress => progress;

    private FileTransfer(string target) => this.target = target;

    /// <summary>Null if the whole file is there.</summary>
    public string? Error { get; private set; }

    /// <summary>
    /// The transfer failed, but no server refused the file: another attempt may succeed a little later.
    /// </summary>
    public bool IsConnectionLost { get; private set; }

    /// <summary>Requests for a file that is on its way share its transfer.</summary>
    public static FileTransfer Start(string url, string target, TimeSpan timeout)
    {
        if (UnderWay.Value.TryGetValue(target, out var known) && !known.isDone)
        {
            known.waitingRequests++;
            return known;
        }
        var transfer = new FileTransfer(target);
        UnderWay.Value[target] = transfer;
        transfer.stop.CancelAfter(timeout);
        var client = Http;
        var request = new HttpRequestMessage(HttpMethod.Get, url);
        if (FeatureManager.disableAssetCaching)
        {
            request.Headers.CacheControl =
                new CacheControlHeaderValue { MaxAge = TimeSpan.Zero, NoCache = true, NoStore = true };
            request.Headers.Pragma.ParseAdd("no-cache");
        }
        _ = Task.Run(() => transfer.Fetch(client, request));
        return transfer;
    }

    /// <summary>Ends the transfer once no request is waiting for it.</summary>
    public void Dispose()
    {
        waitingRequests--;
        if (waitingRequests > 0) return;
        stop.Cancel();
        if (UnderWay.Value.GetValueOrDefault(target) == this) UnderWay.Value.Remove(target);
    }

    private async Task Fetch(HttpClient client, HttpRequestMessage request)
    {
        // Another game may be downloading the same file. With the same name, they would write into each other's file.
        var temporary = $"{target}.{Path.GetRandomFileName()}{Half}";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            EnsureDiskSpace();
            if (HasTooMuch()) throw new IOException("This server has sent more files than any server needs to.");
            using var reply = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stop.Token);
            reply.EnsureSuccessStatusCode();
            var length = reply.Content.Headers.ContentLength;
            long received = 0;
            await using (var from = await reply.Content.ReadAsStreamAsync(stop.Token))
            await using (var to = File.Create(temporary))
            {
                var part = new byte[65536];
                while (true)
                {
                    var read = await from.ReadAsync(part, stop.Token).AsTask().WaitAsync(SilenceTimeout, stop.Token);
                    if (read == 0) break;
                    if (received + read > MaxFileSize) throw new HttpRequestException("The file is too large.");
                    EnsureDiskSpace();
                    await to.WriteAsync(part.AsMemory(0, read), stop.Token);
                    received += read;
                    if (length > 0) progress = (float)received / length.Value;
                }
            }
            if (length != null && received != length)
                throw new HttpRequestException($"{received} of {length} bytes arrived.");
            if (!MatchesExtension(temporary, Path.GetExtension(target)))
                throw new HttpRequestException("Something else came instead of the file.");
            File.Move(temporary, target, overwrite: true);
        }
        catch (Exception e)
        {
            var wasRefused = e is HttpRequestException { StatusCode: not null };
            IsConnectionLost = !wasRefused;
            Error = e.Message;
            try
            {
                File.Delete(temporary);
            }
            catch (Exception inner) when (inner is IOException or UnauthorizedAccessException)
            {
                // A later start removes it.
            }
        }
        finally
        {
            isDone = true;
        }
    }

    private void EnsureDiskSpace()
    {
        using var turn = game.Use();
        Device.EnsureDiskSpace();
    }

    private bool HasTooMuch()
    {
        using var turn = game.Use();
        return AssetFileManager.HasTooMuch;
    }

    /// <summary>A hotel's network answers everything with its own page.</summary>
    private static bool MatchesExtension(string file, string extension)
    {
        ReadOnlySpan<byte> start = extension switch { ".png" => "PNG"u8, ".ogg" => "OggS"u8, _ => [] };
        if (start.IsEmpty) return true;
        using var stream = File.OpenRead(file);
        if (extension == ".png") stream.Position = 1;
        Span<byte> bytes = stackalloc byte[start.Length];
        return stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) == bytes.Length
            && bytes.SequenceEqual(start);
    }
}
