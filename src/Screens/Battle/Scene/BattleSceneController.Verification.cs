using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// On a client without a player: runs one finished battle after another, and tells the server how each went.
/// </summary>
public sealed partial class BattleSceneController
{
    private const double RetryDelay = 60;

    /// <summary>A battle without its ships is reported as failed, or it would keep coming back.</summary>
    public void VerifyNextBattle() => BattleManager.Instance.GetUnsyncBattle((_, success, code) =>
    {
        if (success) Verify(BattleManager.Instance.currentBattle!);
        else if (code == BattleManager.WithoutShips)
            BattleManager.Instance.VerifyBattle(OutcomeType.Reviewing, endFrame: 0, attackingShipHp: 0,
                SyncStatus.Failed, BattleSyncEntity.None, SyncErrorType.None, description: "", clientResultString: "",
                VerifyNextBattle);
        else Motion.After(this, RetryDelay, VerifyNextBattle);
    });

    private void Verify(QVBattle record)
    {
        BattleSyncTestController.battleSyncTestStartDate = Clock.Current.Utc;
        if (battle.field.attackingShipEntity.IsAlive()) Rebuild();
        else Open(record);
    }
}
