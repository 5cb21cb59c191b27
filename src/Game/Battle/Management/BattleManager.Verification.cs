/*
 * Lets a client report its own run of a battle to the server, and fetches single frames as the
 * server computes them. GetUnsyncBattle stores the downloaded battle in currentBattle, and
 * VerifyBattle reports on whatever is there, so the download has to come first.
 * DownloadSyncTestFrame takes its battle as an argument instead, repeats failed requests with a
 * count kept in frameTries, and hands the text to the controller.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Compares battles on this device with the server's run of them.</summary>
public partial class BattleManager
{
    /// <summary>The error code for a battle without its ships. Here it means nothing else.</summary>
    public const ErrorCode WithoutShips = ErrorCode.RecaptchaFailed;

    /// <summary>
    /// The first request counts too: failures 1 to 4 lead to another request, the fifth gives up.
    /// </summary>
    private const int MaxFrameTries = 5;
    private const double FrameDelay = 1;

    /// <summary>
    /// Failed requests so far. They are kept here because a retry is a fresh call of
    /// DownloadSyncTestFrame, which knows nothing of the earlier ones. Success and giving up both
    /// remove the entry, so a later download starts from 0.
    /// </summary>
    private readonly Dictionary<(int Battle, int Frame), int> frameTries = [];

    /// <summary>Fetches the next battle to check, on clients that only verify battles.</summary>
    public void GetUnsyncBattle(DownloadDelegate? done) =>
        Call(Newest("/BattleService/GetUnsyncBattle2", "/BattleService/GetUnsyncBattle")).Token().Secure()
            .Read<QVBattle>("Battle", battle => SetUnsyncBattle(battle, isReplay: true)).Send((message, success, _) =>
        {
            // Once the player has left, done isn't called at all, not even with a failure.
            if (runAwayClicked) return;
            if (!success) done?.Invoke(message, success: false);
            else if (currentBattle == null) done?.Invoke(NoShips.Translate(), success: false);
            else if (!HasShips(currentBattle))
                done?.Invoke(NoShips.Translate(), success: false, WithoutShips);
            else done?.Invoke("GetUnsyncBattle" + Success, success: true);
        });

    public void SetUnsyncBattle(QVBattle battle, bool isReplay)
    {
        currentBattle = battle;
        // With true, InitializeLegendaryResult leaves the recorded trophies and rewards unscaled.
        battle.isReplay = isReplay;
    }

    /// <summary>Reports the result of a check, on clients that only verify battles.</summary>
    public void VerifyBattle(OutcomeType outcome, int endFrame, int attackingShipHp, SyncStatus syncStatus,
        BattleSyncEntity entity, SyncErrorType error, string description, string clientResultString, Action answered)
    {
        if (currentBattle is not { } battle)
        {
            // Nothing is sent, but the caller still gets its answer and can go on.
            answered();
            return;
        }
        // ObjectiveScore also writes the outcome and end frame into the current report, before the
        // checksum further down is computed.
        Call("/BattleService/VerifyBattle2").With("score", ObjectiveScore(battle, outcome, endFrame))
            .Field("battleId", battle.BattleId).Field("clientOutcomeType", (int)outcome)
            .Field("clientEndFrame", endFrame).Field("attackingShipHp", attackingShipHp)
            .Field("clientResultString", clientResultString).Field("syncStatus", syncStatus)
            .Field("battleSyncEntity", entity).Field("syncErrorType", error)
            .Field("description", description)
            .Field("checksum", FinaliseChecksumWithDesigns(battle, attackingShipHp, endFrame)).Token()
            .Send((_, _, _) => answered());
    }

    /// <summary>
    /// Pays for a look at the enemies of an adventure. One that was paid for before the game was closed costs nothing,
    /// as the answer says.
    /// </summary>
    public void ScanBattle(int battleId) => Call("/BattleService/ScanBattle").Field("battleId", battleId).Token()
        .Costs(new QVResourceGroup(CurrencyType.Vorazir, Prices.Scan))
        .Read<QVUser>("User", UserManager.Instance.TakeBalances).Send();

    /// <summary>Fetches one frame as the server computes it, and hands it to the controller.</summary>
    public void DownloadSyncTestFrame(BattleSyncTestController syncTestController, QVBattle syncBattle, int frame,
        bool doSyncTest)
    {
        // The number of the replay run that asks, to recognise a late reply.
        var (run, text) = (BattleFrameController.replayIterationId, "");
        if (!doSyncTest) syncTestController.concurrentSyncDownloads++;
        // Allows the next download after the delay, whether or not this reply has come.
        Motion.After(this, FrameDelay, () =>
        {
            if (!doSyncTest) syncTestController.syncTestDownloadAvailable = true;
        });
        Call("/BattleService/RunFrame").With("battleId", syncBattle.BattleId).With("frameNumber", frame)
            .ReadText("Frame", reply => text = reply).Send((_, success, _) =>
            {
                // The replay has started anew or the controller is gone, so the reply is dropped
                // without a retry.
                if (run != BattleFrameController.replayIterationId || syncTestController.IsDestroyed) return;
                if (success)
                {
                    frameTries.Remove((syncBattle.BattleId, frame));
                    syncTestController.TakeFrame(text, syncBattle, frame, doSyncTest);
                    return;
                }
                // Takes back the increment made above, because a retry counts itself again.
                if (!doSyncTest) syncTestController.concurrentSyncDownloads--;
                var tries = frameTries.GetValueOrDefault((syncBattle.BattleId, frame)) + 1;
                frameTries[(syncBattle.BattleId, frame)] = tries;
                if (tries < MaxFrameTries)
                {
                    Motion.After(this, FrameDelay,
                        () => DownloadSyncTestFrame(syncTestController, syncBattle, frame, doSyncTest));
                    return;
                }
                frameTries.Remove((syncBattle.BattleId, frame));
                // Only a sync test is told that its frame won't come.
                if (doSyncTest) syncTestController.GoOnUntested();
            });
    }

    private int ObjectiveScore(QVBattle battle, OutcomeType outcome, int endFrame)
    {
        if (battle.ChallengeDesign is not { } challenge || currentBattleReport is not { } report) return 0;
        // ScoreOf gets nothing but the report, so the outcome and end frame must be in it first.
        report.battleOutcome = outcome;
        report.lastFrame = endFrame;
        return challenge.ScoreOf(report);
    }
}
