using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Compares the battle on this device with the one that the server computes, every thousand frames, and reports the
/// first difference. It never changes the battle.
/// </summary>
public sealed partial class BattleSyncTestController : Component
{
    /// <summary>Steps from one comparison to the next on a machine that only verifies battles.</summary>
    private const int Stride = 1000;
    private const int NoFrame = -1;

    /// <summary>True while the frame loop runs a battle, whether it is compared or not.</summary>
    [PerSession] public static partial bool syncTestRunning { get; set; }

    /// <summary>When the battle under test was received.</summary>
    [PerSession] public static partial DateTime battleSyncTestStartDate { get; set; }

    /// <summary>A frame is being tested or fetched.</summary>
    public bool alreadyTesting { get; set; }

    /// <summary>The battle's own frame when one was last tested or fetched.</summary>
    public int lastTestFrame { get; private set; } = NoFrame;
    public SyncStatus syncStatus { get; private set; } = SyncStatus.Passed;
    public BattleSyncEntity battleSyncEntity { get; private set; }
    public SyncErrorType syncErrorType { get; private set; }
    public string description { get; private set; } = "";
    public int errorFrame { get; private set; }

    private bool syncErrorRegistered, secondTest, thirdTest;

    private static BattleController Battle => BattleController.Instance!;
    private static BattleFrameController Frames => BattleController.CurrentBattleFrameController!;

    public void ClearServerSyncTestData()
    {
        syncErrorType = SyncErrorType.None;
        syncErrorRegistered = false;
        description = "";
        syncStatus = SyncStatus.Passed;
        battleSyncEntity = BattleSyncEntity.None;
        lastTestFrame = NoFrame;
        errorFrame = 0;
        secondTest = false;
        thirdTest = false;
    }

    /// <summary>Pauses the battle for a comparison, if one is due. True if the next step must wait for it.</summary>
    public bool PauseToCompare()
    {
        var frame = Frames.currentFrame;
        if (!Configuration.IsBattleVerificationUser || syncStatus != SyncStatus.Passed || frame % Stride != 0
                || frame == lastTestFrame)
            return false;
        Frames.battlePause = true;
        SyncTestFrame(Frames.CurrentBattle, frame, doSyncTest: true, forceDownload: false);
        return true;
    }

    /// <summary>Runs the battle without a test. Only the server's own machine gets the frames.</summary>
    public void GoOnUntested() => GoOn(SyncStatus.Untested);

    /// <param name="attackingShipHp">The hull that is left, of whichever ship the test looks at.</param>
    public void NotifyServerOfSyncTestCompletion(OutcomeType outcome, int endFrame, int attackingShipHp,
        string clientResultString, bool continueNextSyncBattle, bool syncFailed)
    {
        var elapsed = (int)(Clock.Current.Utc - battleSyncTestStartDate).TotalSeconds;
        QVSDebug.LogWarning($"Battle Sync Verification Time Elapsed: {elapsed} seconds");
        if (syncFailed) syncStatus = SyncStatus.Failed;
        var details =
            Uri.EscapeDataString(description + string.Create(CultureInfo.InvariantCulture, $" Frame:{errorFrame}"));
        BattleManager.Instance.VerifyBattle(outcome, endFrame, attackingShipHp, syncStatus, battleSyncEntity,
            syncErrorType, details, clientResultString, () =>
            {
                if (continueNextSyncBattle && !IsDestroyed) Battle.Replay.NextSyncTestBattle();
            });
    }

    /// <summary>Compares a frame's text with the battle as it stands.</summary>
    public void DoSyncTest(string text, QVBattle battle, int frame)
    {
        var server = SyncFrame.Read(text, battle.AttackingShipId);
        var comparison = new SyncComparison(Frames, battle);
        comparison.Compare(server);
        if (comparison.First is { } first && !syncErrorRegistered)
        {
            syncErrorRegistered = true;
            battleSyncEntity = first.Entity;
            syncErrorType = first.Error;
            description = first.Message;
        }
        if (comparison.HasPassed)
        {
            thirdTest = false;
            secondTest = false;
            Frames.UnpauseBattle();
        }
        else Retry(battle, frame);
    }

    /// <summary>Fetches a differing frame up to two more times before the difference counts.</summary>
    private void Retry(QVBattle battle, int frame)
    {
        alreadyTesting = false;
        if (!thirdTest)
        {
            QVSDebug.LogWarning(
                $"{(secondTest ? "2nd" : "1st")} attempt to redownload and retest Sync Test frame {frame}");
            // Only the attempt that comes next is noted.
            var hadSecond = secondTest;
            secondTest = !hadSecond;
            thirdTest = hadSecond;
            SyncTestFrame(battle, frame, doSyncTest: true, forceDownload: true);
            return;
        }
        SoundManager.Instance.PlaySound("error.ogg", isGlobal: true);
        QVSDebug.LogWarning("SyncTest Failed");
        errorFrame = frame;
        secondTest = false;
        thirdTest = false;
        // Only a check that breaks off reports Failed.
        if (Configuration.IsBattleVerificationUser) GoOn(SyncStatus.Testing);
        else Battle.Replay.ShowUnpauseButton();
    }

    /// <summary>Runs the battle to its end without another comparison.</summary>
    private void GoOn(SyncStatus status)
    {
        syncStatus = status;
        Frames.UnpauseBattle();
    }
}
