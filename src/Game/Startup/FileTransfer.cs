/*
 * Downloads one file in the background while the caller polls. Start launches Fetch and returns at
 * once; Fetch writes to a ".part" file beside the target and moves it into place after the last
 * byte. Any failure, timeout or Dispose ends in Error, so callers wait for IsDone and then read
 * Error.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One file on its way to the device. It stands under its own name only when it has come whole.</summary>
internal sealed class FileTransfer : IDisposable
{
    /// <summary>
    /// Limits each single read, while the timeout given to Start limits the whole transfer.
    /// </summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(15);
    private static readonly SessionValue<HttpClient> Client = new(static () => Session.Current.Own(new HttpClient { Timeout = Timeout.InfiniteTimeSpan }));

    private readonly CancellationTokenSource stop = new();
    private volatile bool isDone;
    private volatile float progress;

    public bool IsDone => isDone;
    public float Progress => progress;

    /// <summary>None when the whole file is there.</summary>
    public string? Error { get; private set; }

    public static FileTransfer Start(string url, string target, TimeSpan timeout)
    {
        var transfer = new FileTransfer();
        transfer.stop.CancelAfter(timeout);
        var client = Client.Value;
        _ = Task.Run(() => transfer.Fetch(client, url, target));
        return transfer;
    }

    public void Dispose() => stop.Cancel();

    private async Task Fetch(HttpClient client, string url, string target)
    {
        var beside = target + ".part";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            using var reply = await client.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, stop.Token);
            reply.EnsureSuccessStatusCode();
            var length = reply.Content.Headers.ContentLength;
            long come = 0;
            await using (var from = await reply.Content.ReadAsStreamAsync(stop.Token))
            await using (var to = File.Create(beside))
            {
                var part = new byte[65536];
                for (int read; (read = await from.ReadAsync(part, stop.Token).AsTask().WaitAsync(LongestSilence, stop.Token)) > 0;)
                {
                    await to.WriteAsync(part.AsMemory(0, read), stop.Token);
                    come += read;
                    // Stays 0 when the host names no length; 65536 of 262144 bytes gives 0.25.
                    if (length > 0) progress = (float)come / length.Value;
                }
            }
            // A stream can end early without an exception, so the count decides before the move.
            if (length != null && come != length) throw new HttpRequestException($"{come} of {length} bytes came.");
            File.Move(beside, target, overwrite: true);
        }
        catch (Exception e)
        {
            Error = e.Message;
            try
            {
                File.Delete(beside);
            }
            catch (Exception inner) when (inner is IOException or UnauthorizedAccessException)
            {
                // The next attempt writes over it.
            }
        }
        finally
        {
            // Set last, after Error and the move: whoever sees IsDone also sees the final outcome.
            isDone = true;
        }
    }
}
