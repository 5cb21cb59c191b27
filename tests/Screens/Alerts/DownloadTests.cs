using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class DownloadTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly ManualResetEventSlim gate = new();
    private readonly WebStub host;
    private readonly List<string> ended = [];
    private int late;

    public DownloadTests()
    {
        host = new WebStub(call =>
        {
            if (call.Path.EndsWith("/late.png", StringComparison.Ordinal) && Interlocked.Increment(ref late) == 1)
                gate.Wait();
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

    /// <summary>News of the map brings a picture while the player is waiting for an opponent's.</summary>
    [Fact]
    public void Each_of_two_downloads_reports_its_own_end()
    {
        Start(1, "late");
        Start(2, "early");
        game.Until(() => ended.Count == 1);
        Assert.True(AlertController.IsAnyAlertOpen);
        gate.Set();
        game.Until(() => ended.Count == 2);
        Assert.Equal(["early True", "late True"], ended);
        Assert.False(AlertController.IsAnyAlertOpen);
    }

    /// <summary>The wait would otherwise go on in the loading scene.</summary>
    [Fact]
    public void Waiting_for_pictures_ends_when_the_game_restarts()
    {
        Start(1, "late");
        AssetFileManager.Instance.StopAllCoroutines();
        AlertController.HideAssetDownloadPanel();
        gate.Set();
        Start(2, "early");
        game.Until(() => ended.Count == 1);
        game.Frames(10);
        Assert.Equal(["early True"], ended);
    }

    [Fact]
    public void A_player_who_gave_up_on_a_dead_connection_doesnt_wait_for_it_again()
    {
        Start(1, "late", leave: () => ended.Add("left"));
        game.Until(() => late == 1);
        new Hand(game).Key(Key.Escape);
        Start(1, "late");
        game.Until(() => ended.Count == 2);
        Assert.Equal(["left", "late True"], ended);
    }

    private void Start(int id, string name, Action? leave = null)
    {
        DesignTables.Files.Update(
            new QVFile { Id = id, AwsFilename = name + ".png", Filename = name + ".png", FileType = FileType.Sprite });
        AlertController.StartAssetDownload([id], endAction: success => ended.Add($"{name} {success}"), leave: leave);
    }
}
