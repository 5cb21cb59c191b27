using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's battles: the one at hand and those of the past, and all calls about them.</summary>
public partial class BattleManager : SingletonManager<BattleManager>
{
    /// <summary>Being prepared, fought, watched or just finished.</summary>
    public QVBattle? currentBattle { get; set; }
    public BattleReport? currentBattleReport { get; set; }

    /// <summary>What the current battle is part of.</summary>
    public QVMissionEvent? missionEvent { get; set; }

    /// <summary>Chosen for the next battle.</summary>
    public QVItem? selectedBattleItem { get; set; }

    /// <summary>The battle whose replay is shown; 0 for none.</summary>
    [PerSession] public static partial int replayId { get; set; }

    /// <summary>Who shared the replay that is shown.</summary>
    [PerSession] public static partial int replayViewerUserId { get; set; }

    /// <summary>A battle that the last login found without an end; it runs once more.</summary>
    [PerSession] public static partial QVBattle? unfinalizedBattle { get; set; }

    public static bool IsVerifying => unfinalizedBattle != null;

    /// <summary>The date of the battle whose replay is shown; none when none is.</summary>
    public static DateTime? ReplayDate => replayId != 0 && HasInstance ? Instance.currentBattle?.BattleDate : null;

    /// <summary>Puts the server's outcome of a battle into the starlog.</summary>
    public static void UpdateOutcome(int battleId, OutcomeType outcome) => Later.Answer();

    /// <summary>Forgets the ships as they have become: they are read anew from the battle.</summary>
    public void ClearShipReferences()
    {
        if (currentBattle is not { } battle) return;
        (battle.AttackingQvUser, battle.DefendingQvUser, battle.AttackingQVShip, battle.DefendingQVShip) = (null, null, null, null);
    }

    public void ClearBattleData()
    {
        Later.Answer();
        (currentBattle, missionEvent, currentBattleReport, unfinalizedBattle) = (null, null, null, null);
    }

    /// <summary>Attacks on the player that the player hasn't looked at yet.</summary>
    public List<QVBattle> GetUnseenStarlogBattles() => Later.Answer<List<QVBattle>>();

    /// <summary>Ended since a date, the newest first.</summary>
    public List<QVBattle> GetPvPBattlesFromDate(DateTime date, bool defending, int most) => Later.Answer<List<QVBattle>>();

    /// <summary>Moves the finished battle into the list of its kind.</summary>
    public void UpdateBattleData() => Later.Answer();

    /// <summary>Keeps the log of commands at hand, should the battle be cut off.</summary>
    public void SendCommandsToServer(int battleId, string log) => Later.Answer();

    /// <summary>Asks for one frame as the server computes it, and hands it to the controller.</summary>
    public void DownloadSyncTestFrame(BattleSyncTestController syncTestController, QVBattle syncBattle, int frame, bool doSyncTest) => Later.Answer();

    /// <summary>Tells how a battle went on a client that only verifies.</summary>
    public void VerifyBattle(OutcomeType outcome, int endFrame, int attackingShipHp, SyncStatus syncStatus, BattleSyncEntity entity, SyncErrorType error,
        string description, string clientResultString, Action answered) => Later.Answer(answered);

    /// <summary>Tells how the defender's game saw the battle.</summary>
    public void VerifyReplayBattle(QVBattle battle, OutcomeType outcome, int endFrame) => Later.Answer();

    /// <summary>Tells the server how the battle ended, and takes over what it booked.</summary>
    public void FinaliseBattle(QVBattle battle, int attackingShipHp, string manualCommands, string clientResultString, bool evaluateBattleReport,
        QVSDownloadCompletionHandler? endAction) => Later.Answer(() => endAction?.Invoke("", true));
}
