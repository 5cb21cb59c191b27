/*
 * Carries a battle from its first frame to its end. StartBattle resets counters and lets the steps
 * run; StopBattle ends with an outcome and hands the battle over, while StopBattleImmediate just
 * drops it. Both finish in ResetBattle. The flag battleAlreadyEnded, cleared by StartBattle, makes
 * sure that only the first call to stop takes effect.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Start, stop and reset.</summary>
public sealed partial class BattleFrameController
{
    private const string DownloadPreference = "DownloadAllSyncTestFrames";
    private const double EndButtonDelay = 0.5;

    public void StartBattle()
    {
        frameSkipping = false;
        battleAlreadyEnded = false;
        Ending.Begin();
        // Frames count from 1, the frame in which a hazard of the Initial category strikes.
        currentFrame = 1;
        // Numbers drawn with the counter depend on it, so a replay matches only if it starts from
        // 0 again.
        randomGeneratorIndex = 0;
        recordCraftId = 1;
        stationMissileId = 1;
        missileId = 1;
        frameSizeModifier = 1;
        // ErrorCheckTask takes a time more than 5 seconds old for a hang, so one left from an
        // earlier battle must not stay.
        lastFrameUpdate = Clock.Current.Utc;
        Battle.syncTest.OrNull()?.ClearServerSyncTestData();
        Screen.Current.Window.KeepsAwake = true;
        StopServerHandler();
        var choice = Preferences.Current.GetInt(DownloadPreference, 0);
        var downloadsFrames = choice == 1;
        // Only a replay in debug mode with the preference at 1 goes this way. SetupFrameHandler
        // isn't called here then, so battleRunning isn't set by this method.
        if (CurrentBattle is { isReplay: true } && debugMode && downloadsFrames)
            Battle.syncTest.StartDownloadAllSyncTestFrames();
        else SetupFrameHandler();
        if (CurrentBattle is { isReplay: false }) StartServerHandler();
        // Written even if it was never set, so that a developer finds the switch among the preferences.
        Preferences.Current.SetInt(DownloadPreference, choice);
    }

    /// <summary>
    /// Leaves replayPause alone; OnFrame runs steps only when neither pause is set.
    /// </summary>
    public void UnpauseBattle()
    {
        battlePause = false;
        if (Battle.syncTest.IsAlive()) Battle.syncTest.alreadyTesting = false;
    }

    public void StopBattle(bool finalize, OutcomeType outcome, bool verifyReplay)
    {
        // CompleteServerSyncTest sets this flag too, so a stop after it does nothing.
        if (battleAlreadyEnded) return;
        // A battle that was cut off has been caught up with at higher speed: normal speed returns
        // and the fade is lifted.
        if (BattleManager.unfinalizedBattle != null)
        {
            UpdateFrameSizeModifier(1);
            AlertController.ToggleTransitionScreenHalfFade(false);
            BattleManager.unfinalizedBattle = null;
        }
        var endFrame = Ending.EndFrame;
        Battle.Hud.UpdateBattleUI(_timeLimit, endFrame);
        battleAlreadyEnded = true;
        Battle.Hud.ClearInputUI();
        // Filled in before HandOver, because KeepReport writes the report out there.
        if (BattleManager.Instance.currentBattleReport is { } report)
        {
            report.battleOutcome = outcome;
            report.lastFrame = endFrame;
        }
        if (CurrentBattle is { } battle) HandOver(battle, finalize, outcome, verifyReplay, endFrame);
        Motion.After(this, EndButtonDelay, Battle.End.EnableGameOverButton);
        ResetBattle();
    }

    /// <summary>Stops the battle when the player leaves a replay or the scene. Nothing is won or lost.</summary>
    public void StopBattleImmediate(bool clearBattleData)
    {
        if (battleAlreadyEnded) return;
        battleRunning = false;
        battleAlreadyEnded = true;
        BattleManager.Instance.ClearShipReferences();
        if (clearBattleData) BattleManager.Instance.ClearBattleData();
        ResetBattle();
    }

    /// <summary>
    /// Leaves currentFrame, CurrentBattle and battleAlreadyEnded as they are; StartBattle sets the
    /// first and the last anew.
    /// </summary>
    public void ResetBattle()
    {
        // Ends the loop in FrameHandler after the present step and turns further calls of
        // UpdateNextFrame away.
        battleRunning = false;
        debugFrame = 0;
        debugFrameSkips = 1;
        StopServerHandler();
        Battle.syncTest.OrNull()?.StopDownloadAllSyncTestFrames();
        BattleSyncTestController.syncTestRunning = false;
        replayPause = false;
        battlePause = false;
        Battle.Hud.SetBattleButtonsState(false);
        // If a step is still under way, its walks simply end, since they compare with Count on
        // each round.
        ClearAllBattleObjects();
        recordCraftId = 1;
        stationMissileId = 1;
        missileId = 1;
        lastFrameUpdate = Clock.Current.Utc;
        Screen.Current.Window.KeepsAwake = false;
        AlertController.StopAlarm();
    }

    private void HandOver(QVBattle battle, bool finalize, OutcomeType outcome, bool verifyReplay, int endFrame)
    {
        // True once the defender's game has sent both an end frame and a real result; then no
        // verification is asked for.
        var isReported = battle.DefendingClientEndFrame != 0
            && battle.DefendingClientOutcomeType is >= OutcomeType.AttackerWon and <= OutcomeType.Draw;
        if (verifyReplay && !isReported && battle.DefendingShipId == CurrentPlayer.Instance.Ship?.ShipId)
            BattleManager.Instance.VerifyReplayBattle(battle, outcome, endFrame);
        if (finalize)
        {
            AlertController.StopAlarm();
            // Set before FinalizeBattle, which is given this battle.
            battle.BattleEndFrame = endFrame;
            QVSDebug.LogWarning($"EndFrame: {endFrame}");
            QVSDebug.LogWarning($"FinalManualCommands: {ManualCommandsString}");
            // Until the server has answered, the home scene shows what was recorded here.
            HomeScene.refreshOnReturn = true;
            Battle.End.StartFinalizeBattle();
            BattleLessons.EndLessons(battle);
            Battle.End.FinalizeBattle(battle, ManualCommandsString);
            BattleManager.Instance.UpdateBattleData();
            return;
        }
        // Without finalizing, the report is kept on the device and the ships are let go. The
        // branch above returns earlier and does neither itself.
        KeepReport();
        BattleManager.Instance.ClearShipReferences();
    }
}
