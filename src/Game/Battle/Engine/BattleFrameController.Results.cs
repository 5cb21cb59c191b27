using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The results of battles that the server doesn't settle, and the report on one that is only verified.
/// </summary>
public sealed partial class BattleFrameController
{
    private const string ReportPreference = "BattleReportEncrypted";
    private const int Checks = 10;
    private const double CheckInterval = 1, StepTimeout = 5;

    [NotState] private readonly MainThread mainThread = MainThread.Current;
    private bool checksErrors;

    /// <summary>Keeps the battle's report, since tasks that count battles are counted on the device.</summary>
    private void KeepReport()
    {
        if (BattleManager.Instance.currentBattleReport is not { } report) return;
        Preferences.Current.SetString(ReportPreference, new BattleReportRequestApi { battleReport = report }.ToJson());
        TaskManager.Instance.EvaluateBattleReport(report, CurrentBattle?.isReplay == true);
    }

    /// <summary>
    /// Tells the server how the verified battle has ended, with the hull that is left: the attacker's if the defender's
    /// game has already sent a result, otherwise the defender's.
    /// </summary>
    public void CompleteServerSyncTest(OutcomeType outcome, bool failedTest)
    {
        battleAlreadyEnded = true;
        var hasDefendersResult = CurrentBattle is { DefendingClientOutcomeType: not OutcomeType.Playing }
            or { DefendingClientEndFrame: not 0 };
        var ship = hasDefendersResult ? attackingShipEntity : defendingShipEntity;
        Battle.syncTest.OrNull()?.NotifyServerOfSyncTestCompletion(outcome, Ending.EndFrame,
            BattleMath.ToInt(ship.QVShip.ConvertedHp), clientResultString: "", continueNextSyncBattle: true,
            syncFailed: failedTest);
    }

    /// <summary>
    /// Listens for errors while battles are verified. On a server there is no listener, and errors reach the console.
    /// </summary>
    protected override void OnEnabled()
    {
        if (Configuration.IsBattleVerificationUser) Log.Current.Add(HandleLog);
    }

    protected override void OnDisabled() => Log.Current.Remove(HandleLog);

    /// <summary>Notes an error, wherever in the game and on whichever thread it happens.</summary>
    private void HandleLog(LogLine line)
    {
        if (line.Level == LogLevel.Error) mainThread.Post(WatchForHang);
    }

    /// <summary>Reports a verification as failed if it hangs after an error.</summary>
    private void WatchForHang()
    {
        if (IsDestroyed || BattleManager.unfinalizedBattle != null || checksErrors) return;
        checksErrors = true;
        Run(ErrorCheckTask());
    }

    private IEnumerator<Wait> ErrorCheckTask()
    {
        for (var i = 0; i < Checks; i++)
        {
            if ((Clock.Current.Utc - lastFrameUpdate).TotalSeconds > StepTimeout)
            {
                CompleteServerSyncTest(OutcomeType.Reviewing, failedTest: true);
                break;
            }
            yield return Wait.Seconds(CheckInterval);
        }
        checksErrors = false;
    }
}
