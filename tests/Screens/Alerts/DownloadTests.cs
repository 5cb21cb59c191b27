using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class DownloadTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly ManualResetEventSlim gate = new();
    private readonly WebStub host;

    public DownloadTests()
    {
        host = new WebStub(call =>
        {
            if (call.Path.EndsWith("/late.png", StringComparison.Ordinal)) gate.Wait();
            return new WebAnswer("xPNG, as good as one");
        });
        ServerAddress.Current = host.Url;
    }

    public void Dispose()
    {
        gate.Set();
        game.Dispose();
        host.Dispose();
    }

    /// <summary>News of the map bring a picture while the player waits for those of an opponent.</summary>
    [Fact]
    public void Each_of_two_downloads_tells_of_its_own_end()
    {
        var ended = new List<string>();
        foreach (var (id, name) in new[] { "late", "early" }.Index())
        {
            DesignTables.Files.Update(new QVFile { Id = id + 1, AwsFilename = name + ".png", Filename = name + ".png", FileType = FileType.Sprite });
            AlertController.StartAssetDownload([id + 1], endAction: success => ended.Add($"{name} {success}"));
        }
        game.Until(() => ended.Count == 1);
        Assert.True(AlertController.IsAnyAlertOpen);
        gate.Set();
        game.Until(() => ended.Count == 2);
        Assert.Equal(["early True", "late True"], ended);
        Assert.False(AlertController.IsAnyAlertOpen);
    }
}
