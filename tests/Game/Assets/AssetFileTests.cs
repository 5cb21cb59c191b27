using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class AssetFileTests : IDisposable
{
    private const string Picture = "xPNG, as good as one";

    private readonly TestGame game = new();
    private readonly Dictionary<string, WebAnswer> files = [];
    private readonly WebStub host;
    private readonly SceneObject owner = new("Owner");

    public AssetFileTests()
    {
        host = new WebStub(call => files.GetValueOrDefault(call.Path[(call.Path.LastIndexOf('/') + 1)..],
            new WebAnswer("") { Status = 404 }));
        ServerAddress.Current = host.Url;
        files["crew.png"] = new WebAnswer(Picture) { After = TimeSpan.FromMilliseconds(100) };
    }

    public void Dispose()
    {
        game.Dispose();
        host.Dispose();
    }

    private static QVFile Crew(int size = 0) =>
        new() { Id = 1, AwsFilename = "crew.png", Filename = "crew.png", FileType = FileType.Sprite, Size = size };

    /// <summary>Two panels want the same sheet: it is downloaded once, and "finished" means that it is there.</summary>
    [Fact]
    public void A_file_is_downloaded_only_once()
    {
        var finished = new List<bool>();
        for (var i = 0; i < 2; i++)
        {
            var file = Crew();
            AssetFileManager.downloadAsset(file,
                new DownloadAssetsCompletionHandler(owner, (_, progress, _, success, _, _, _) =>
                {
                    if (progress == 100) finished.Add(success && file.DoesFileExist());
                }), i);
        }
        game.Until(() => finished.Count == 2);
        game.Frames(10);
        Assert.Equal([true, true], finished);
        Assert.Single(host.Calls);
    }

    [Fact]
    public void Both_waiting_callers_hear_that_a_file_was_refused()
    {
        var heard = new List<bool>();
        for (var i = 0; i < 2; i++)
        {
            AssetFileManager.downloadAsset(Crew(size: 999),
                new DownloadAssetsCompletionHandler(owner, (_, progress, _, success, _, _, _) =>
                {
                    if (progress == 100) heard.Add(success);
                }), i);
        }
        game.Until(() => heard.Count == 2);
        Assert.Equal([false, false], heard);
    }

    /// <summary>Somebody else's server could fill the disk. The player's own already has all files there.</summary>
    [Theory]
    [InlineData(true, 0, 201, true)]
    [InlineData(true, 0, 199, false)]
    [InlineData(true, 65, 9000, false)]
    [InlineData(false, 0, 199, true)]
    public void A_file_must_not_be_endless_or_fill_the_disk(bool isForeign, int megabytes, int free, bool comes)
    {
        Device.FreeSpace = _ => free * 1024L * 1024;
        if (!isForeign) ServerAddress.Start = Task.CompletedTask;
        files["crew.png"] = new WebAnswer("", File: [.. "xPNG"u8, .. new byte[megabytes * 1024 * 1024]]);
        string? result = null;
        AssetFileManager.downloadAsset(Crew(),
            new DownloadAssetsCompletionHandler(owner, (_, progress, _, came, _, _, message) =>
            {
                if (progress == 100) result = came ? "" : message;
            }), 0);
        game.Until(() => result != null, frame: 0.5);
        Assert.Equal(comes, result == "");
        if (free < 200 && !comes) Assert.Contains("at least 200mb", result);
        Assert.Equal(comes ? ["crew.png"] : [],
            Directory.GetFiles(AssetFileManager.GetAssetRootPath).Select(Path.GetFileName));
    }

    /// <summary>One that is killed leaves half a file, which the other must not take for its own.</summary>
    [Fact]
    public void Two_games_may_download_the_same_file_at_once()
    {
        var folder = Directory.CreateDirectory(AssetFileManager.GetAssetRootPath).FullName;
        var (old, held) = (Path.Combine(folder, "old.png.part"), Path.Combine(folder, "crew.png.part"));
        File.WriteAllText(old, "half");
        File.SetLastWriteTimeUtc(old, Clock.Current.DeviceUtc.AddDays(-2));
        using var other = File.Create(held);
        bool? success = null;
        AssetFileManager.downloadAsset(Crew(),
            new DownloadAssetsCompletionHandler(owner, (_, progress, _, came, _, _, _) =>
            {
                if (progress == 100) success = came;
            }), 0);
        game.Until(() => success != null);
        Assert.Equal((true, false, true), (success, File.Exists(old), File.Exists(held)));
    }

    /// <summary>A player who returns there begins with an empty folder, and isn't kept out for good.</summary>
    [Fact]
    public void Somebody_elses_server_cant_fill_the_disk()
    {
        ServerAddress.Join(host.Url + "#" + new string('A', 32));
        Fill();
        _ = AssetFileManager.Instance;
        Assert.False(Directory.Exists(AssetFileManager.GetAssetRootPath));
        Fill();
        string? result = null;
        AssetFileManager.downloadAsset(Crew(),
            new DownloadAssetsCompletionHandler(owner, (_, progress, _, _, _, _, message) =>
            {
                if (progress == 100) result = message;
            }), 0);
        game.Until(() => result != null, frame: 0.5);
        Assert.StartsWith("This server has sent more files", result, StringComparison.Ordinal);
        // Of the 200 MB that are left free, none may be used up by one long table.
        Device.FreeSpace = static _ => 201 * 1024 * 1024;
        Assert.Equal((true, false),
            (DataFiles.SaveXml("Short", "x"), DataFiles.SaveXml("Long", new string('x', 3 * 1024 * 1024))));

        static void Fill()
        {
            Directory.CreateDirectory(AssetFileManager.GetAssetRootPath);
            // It takes no space on the disk.
            using var large = File.Create(Path.Combine(AssetFileManager.GetAssetRootPath, ".large"));
            large.SetLength(1_100_000_000);
        }
    }

    /// <summary>A hotel's network answers with its own page. That must not stay on the device as a picture.</summary>
    [Theory]
    [InlineData("<html>Please pay for your room.</html>", 0, false)]
    [InlineData(Picture, 999, false)]
    [InlineData(Picture, 20, true)]
    public void Only_the_file_itself_is_kept(string answer, int size, bool isKept)
    {
        files["crew.png"] = new WebAnswer(answer);
        var file = Crew(size);
        bool? success = null;
        AssetFileManager.downloadAsset(file,
            new DownloadAssetsCompletionHandler(owner, (_, progress, _, came, _, _, _) =>
            {
                if (progress == 100) success = came;
            }), 0);
        game.Until(() => success != null);
        Assert.Equal((isKept, isKept), (success, File.Exists(file.PathOnDevice)));
    }
}
