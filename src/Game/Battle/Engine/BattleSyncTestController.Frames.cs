using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Fetches the server's frames. Frames that were fetched ahead are kept until the server's settings change.
/// </summary>
public sealed partial class BattleSyncTestController
{
    private const int maxConcurrentSyncDownloads = 5, minSyncDownloadsRequired = 100, Leap = 5;

    public int totalSyncFramesDownloaded { get; set; }
    public int concurrentSyncDownloads { get; set; }

    /// <summary>The next request may start.</summary>
    public bool syncTestDownloadAvailable { get; set; } = true;

    private bool downloadingSyncFrames;

    public void StartDownloadAllSyncTestFrames() => Run(DownloadAll());
    public void StopDownloadAllSyncTestFrames() => downloadingSyncFrames = false;

    /// <summary>Tests a frame, or only fetches it ahead. One that is kept on the disk isn't asked for again.</summary>
    /// <param name="forceDownload">True asks for it in any case.</param>
    public void SyncTestFrame(QVBattle? battle, int frame, bool doSyncTest, bool forceDownload)
    {
        if (battle == null || doSyncTest && alreadyTesting) return;
        alreadyTesting = true;
        lastTestFrame = Frames.currentFrame;
        var file = FileOf(battle.BattleId, frame);
        if (File.Exists(file))
        {
            var text = File.ReadAllText(file);
            if (!forceDownload && SyncFrame.VersionOf(text) == SettingsManager.Instance.settings.ServerSettingVersion)
            {
                if (doSyncTest) Test(text, battle, frame);
                else
                {
                    syncTestDownloadAvailable = true;
                    totalSyncFramesDownloaded++;
                }
                return;
            }
            File.Delete(file);
        }
        else QVSDebug.LogWarning($"Download Sync Test Frame {frame}");
        BattleManager.Instance.DownloadSyncTestFrame(this, battle, frame, doSyncTest);
    }

    /// <summary>Takes over the server's answer, and tests the frame or keeps it.</summary>
    public void TakeFrame(string text, QVBattle battle, int frame, bool doSyncTest)
    {
        if (doSyncTest)
        {
            Test(text, battle, frame);
            return;
        }
        var file = FileOf(battle.BattleId, frame);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        totalSyncFramesDownloaded++;
        concurrentSyncDownloads--;
    }

    private void Test(string text, QVBattle battle, int frame)
    {
        QVSDebug.LogWarning($"Sync Testing Frame {frame}");
        DoSyncTest(text, battle, frame);
    }

    /// <summary>
    /// Fetches all frames ahead. The battle starts with the first hundred, or with all of a shorter one.
    /// </summary>
    private IEnumerator<Wait> DownloadAll()
    {
        var next = 1;
        concurrentSyncDownloads = 0;
        totalSyncFramesDownloaded = 0;
        downloadingSyncFrames = true;
        while (!syncTestDownloadAvailable) yield return Wait.Frame;
        while (downloadingSyncFrames && Frames.CurrentBattle is { } battle
            && totalSyncFramesDownloaded < battle.BattleEndFrame && next <= battle.BattleEndFrame)
        {
            if (concurrentSyncDownloads < maxConcurrentSyncDownloads && syncTestDownloadAvailable)
            {
                syncTestDownloadAvailable = false;
                // A battle that has caught up needs the frames ahead of it, not the one that it is in.
                if (next >= 2 && next == Frames.currentFrame) next = Math.Min(battle.BattleEndFrame, next + Leap);
                SyncTestFrame(battle, next, doSyncTest: false, forceDownload: false);
                next++;
            }
            if (totalSyncFramesDownloaded > minSyncDownloadsRequired && !syncTestRunning) Frames.SetupFrameHandler();
            yield return Wait.Frame;
        }
        if (downloadingSyncFrames && !syncTestRunning) Frames.SetupFrameHandler();
        QVSDebug.LogWarning("All Sync Test Frames downloaded.");
    }

    private static string FileOf(int battleId, int frame) =>
        Path.Combine(DataFolder.Path, "SyncTest", battleId.ToString(CultureInfo.InvariantCulture),
            frame.ToString(CultureInfo.InvariantCulture));
}
