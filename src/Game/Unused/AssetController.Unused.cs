using System.Globalization;
using System.Net.Http.Headers;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Downloads files of the framework's asset list. It reports on the main thread, each file once. Not used by the game.
/// </summary>
public sealed class AssetController : IDisposable
{
    private const int Retries = 3;
    private static readonly SessionValue<AssetController> Shared =
        new(static () => Session.Current.Own(new AssetController(new ServerHandler())));

    private readonly MainThread mainThread = MainThread.Current;
    private readonly HttpClient client;

    public delegate void DownloadAssetsDelegate(string url, double fileProgress, int fileId, bool success,
        int downloadSeed, Action? failAction);

    public AssetController(HttpMessageHandler host)
    {
        client = new HttpClient(host) { Timeout = TimeSpan.FromSeconds(15) };
        client.DefaultRequestHeaders.CacheControl =
            new CacheControlHeaderValue { MaxAge = TimeSpan.Zero, NoCache = true, NoStore = true };
        client.DefaultRequestHeaders.Pragma.ParseAdd("no-cache");
    }

    public static AssetController Instance => Shared.Value;

    /// <summary>
    /// Downloads the files on the stack, several at a time. A file that fails ends its row of downloads.
    /// </summary>
    public void DownloadAssets(Stack<AssetFile> assetFileStack, DownloadAssetsDelegate del, int downloadSeed,
        int threadLimit)
    {
        for (var row = 0; row < threadLimit; row++) Next();

        void Next()
        {
            if (assetFileStack.TryPop(out var file)) DownloadAsset(file, downloadSeed, Report);
        }

        void Report(string url, double fileProgress, int fileId, bool success, int seed, Action? failAction)
        {
            del(url, fileProgress, fileId, success, seed, failAction);
            if (success) Next();
        }
    }

    public void DownloadAsset(AssetFile assetFile, int downloadSeed, DownloadAssetsDelegate del)
    {
        var changed = assetFile.DateUpdated;
        var url = OEConfig.AssetURL + assetFile.Filename
            + string.Create(CultureInfo.InvariantCulture, $"?p={changed.Second}{changed.Millisecond}");
        var target = SafeFile.Inside(OEConfig.AssetStoragePath, assetFile.Filename);
        Task.Run(async () =>
        {
            var success = target != null && await Fetch(url, target);
            mainThread.Post(() => del(url, success ? 100 : 0, assetFile.Id, success, downloadSeed,
                failAction: null));
        });
    }

    /// <summary>The file extension of a content type; the empty text for an unknown one.</summary>
    public static string GetContentType(string type) => type switch
    {
        "Image/png" => ".png",
        "audio/x-wav" or "audio/wav" => ".wav",
        "audio/ogg" => ".ogg",
        "audio/mp3" => ".mp3",
        "application/octet-stream" => ".caf",
        _ => "",
    };

    public void Dispose() => client.Dispose();

    private async Task<bool> Fetch(string url, string target)
    {
        for (var attempt = 0; attempt <= Retries; attempt++)
        {
            try
            {
                SafeFile.Write(target, await client.GetByteArrayAsync(url));
                return true;
            }
            catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
            {
                // The next attempt may reach the host.
            }
            catch (Exception)
            {
                // A wrong address or a full disk would fail in each further attempt.
                return false;
            }
        }
        return false;
    }
}
