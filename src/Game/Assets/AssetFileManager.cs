using System.IO.Enumeration;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Downloads the catalogue's files, several at a time, and makes pictures of them.</summary>
public partial class AssetFileManager : SingletonManager<AssetFileManager>
{
    /// <summary>How many times one file is tried.</summary>
    public const int MAX_ALLOWED_FAILED_DOWNLOADS = 3;
    public const int MAX_ALLOWED_SIMULTANEOUS_DOWNLOADS = 60;

    /// <summary>
    /// Seconds before the second attempt on a broken connection, and twice as many before the third: a ten-second
    /// tunnel costs no picture.
    /// </summary>
    private const double RetryDelay = 4;

    /// <summary>Bytes that somebody else's server may fill with its files. The game's own have some 20 MB.</summary>
    private const long MaxForeignBytes = 1024 * 1024 * 1024;

    private readonly Dictionary<(string Path, bool Repeats), Texture> textures = [];

    /// <summary>Of all downloads together.</summary>
    public int ACTIVE_DOWNLOADS { get; private set; }

    public static string GetAssetRootPath => Path.Combine(DataFolder.Path, "AssetFiles", Configuration.Cache);

    /// <summary>Somebody else's server has sent so much that nothing more is accepted until the next start.</summary>
    internal static bool HasTooMuch => ServerAddress.IsForeign && Directory.Exists(GetAssetRootPath)
        // Files may come and go in the meantime.
        && new FileSystemEnumerable<long>(GetAssetRootPath, static (ref FileSystemEntry file) => file.Length,
            new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = 0 }).Sum() > MaxForeignBytes;

    /// <summary>
    /// A download has the date from the catalogue, not from the device's clock, so that the two can be compared.
    /// </summary>
    public static DateTime GetLastModifiedDateOfFile(string path) =>
        File.Exists(path) ? File.GetLastWriteTimeUtc(path) : XmlValues.OriginDate;

    /// <summary>The picture of a file, which all callers share; null while it isn't on the device.</summary>
    public static Texture? TextureOf(QVFile file, bool repeats)
    {
        if (file.UseLocalFile) return Sprites.Current.Find($"Textures/{file.Id}")?.Texture;
        var made = Instance.textures;
        if (file.PathOnDevice is not { } path) return null;
        if (made.TryGetValue((path, repeats), out var known)) return known;
        var held = file.InMemory ? file.ByteData : null;
        if (held == null && !File.Exists(path)) return null;
        var texture = new Texture(file.AwsFilename, () => held ?? File.ReadAllBytes(path))
        {
            Repeats = repeats, Persistent = file.ShouldPersistTextureData
        };
        made[(path, repeats)] = texture;
        return texture;
    }

    /// <summary>Downloads one file and reports to the handler.</summary>
    public static DownloadPayload downloadAsset(QVFile file, DownloadAssetsCompletionHandler handler,
        int downloadSeed) =>
            Instance.downloadAssets(new Stack<QVFile>([file]), handler, downloadSeed, threadLimit: 1);

    /// <summary>Downloads all files of the stack; each reports its progress and, once, its end.</summary>
    public DownloadPayload downloadAssets(Stack<QVFile> files, DownloadAssetsCompletionHandler? handler,
        int downloadSeed, int threadLimit)
    {
        Configuration.Instance.LastDownloadSize = files.Sum(static file => file.Size);
        var payload = new DownloadPayload(files, handler, downloadSeed);
        for (var row = 0; row < Math.Min(threadLimit, MAX_ALLOWED_SIMULTANEOUS_DOWNLOADS); row++)
            payload.Rows.Add(Run(DownloadRow(payload)));
        return payload;
    }

    /// <summary>
    /// Removes the unfinished downloads of games that were killed, and everything that a server has sent if that was
    /// too much: what is needed is downloaded again.
    /// </summary>
    protected override void OnCreated()
    {
        if (HasTooMuch) SharedManager.DeleteAssetFiles(deleteLanguageOnly: false);
        if (!Directory.Exists(GetAssetRootPath)) return;
        try
        {
            // Newer ones may be on their way to another game.
            var yesterday = Clock.Current.DeviceUtc.AddDays(-1);
            foreach (var half in Directory.EnumerateFiles(GetAssetRootPath, "*" + FileTransfer.Half,
                SearchOption.AllDirectories))
            {
                if (File.GetLastWriteTimeUtc(half) < yesterday) File.Delete(half);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Unfinished downloads can't be deleted: {e.Message}");
        }
    }

    /// <summary>Ends all downloads without telling their callers.</summary>
    public void StopAllCoroutines() => Object.StopTasks();

    private IEnumerator<Wait> DownloadRow(DownloadPayload payload)
    {
        while (ACTIVE_DOWNLOADS >= MAX_ALLOWED_SIMULTANEOUS_DOWNLOADS) yield return Wait.Frame;
        ACTIVE_DOWNLOADS++;
        try
        {
            while (payload.DownloadNext() is { } file)
            {
                if (file.PathOnDevice is { } target)
                    foreach (var wait in Download(payload, file, target)) yield return wait;
                else payload.GiveUp(file, "The file's name isn't allowed.");
            }
        }
        finally
        {
            ACTIVE_DOWNLOADS--;
        }
    }

    private IEnumerable<Wait> Download(DownloadPayload payload, QVFile file, string target)
    {
        var failures = payload.RetryCount(file);
        var url = $"{payload.CurrentDownloadUrl}{string.Join('/', file.AwsFilename.Split('/').Select(Uri.EscapeDataString))}?version={SettingsManager.Instance.settings.FileVersion}&attempt={failures}"
            + (failures > 1 ? $"&timestamp={Clock.Current.Device.FormatStringInvariantCulture()}" : "");
        using var transfer = FileTransfer.Start(url, target, TimeSpan.FromSeconds(FeatureManager.assetDownloadTimeout));
        var reported = 0f;
        while (!transfer.IsDone)
        {
            if (transfer.Progress - reported > 0.01f)
            {
                reported = transfer.Progress;
                payload.ReportProgress(url, Math.Min(99, (int)Math.Ceiling(reported * 100)), file, success: true);
            }
            yield return Wait.Frame;
        }
        // Another request for this file may have found it broken and deleted it.
        if (transfer.Error == null && File.Exists(target)) Stamp(target, file.DateUpdated);
        if (transfer.Error == null && file.DoesFileExist())
        {
            file.InMemory = false;
            textures.Remove((target, Repeats: true));
            textures.Remove((target, Repeats: false));
            payload.ReportProgress(url, 100, file, success: true);
            yield break;
        }
        Log.Warning($"Fail file: {file.AwsFilename} ({file.Id}) (error:{transfer.Error})");
        if (transfer.IsConnectionLost && failures + 1 < MAX_ALLOWED_FAILED_DOWNLOADS)
            yield return Wait.RealSeconds(RetryDelay * (failures + 1));
        payload.CurrentDownloadUrl =
            failures < 2 ? Configuration.CloudFrontAssetDownloadUrl : Configuration.S3AssetDownloadUrl;
        if (payload.RetryFile(file) >= MAX_ALLOWED_FAILED_DOWNLOADS) payload.GiveUp(file, transfer.Error ?? "");
    }

    /// <summary>
    /// The file's date is the catalogue's, not the current time: the server may have a newer file by now, and reports
    /// it at the next start. Some disks count in steps of two seconds.
    /// </summary>
    private static void Stamp(string path, DateTime reported)
    {
        var (now, date) = (Clock.Current.Utc, reported.AddSeconds(2));
        File.SetLastWriteTimeUtc(path, date < now ? date : now);
    }
}
