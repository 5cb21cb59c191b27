/*
 * Counts and searches the manager's lists of player and mission battles, asks the server for a
 * revenge battle, and gives short ways to parse a battle, work out evasion and start a report.
 */
namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class BattleManager
{
    public int PvPBattlesCount => pvpBattles.Count;
    public int MissionBattlesCount => missionBattles.Count;
    public int SuccessfulPvPBattlesCount => pvpBattles.Count(HasWon);

    /// <summary>
    /// The list is a new one, so changing it leaves the manager's own battles as they are.
    /// </summary>
    public List<QVBattle> GetBattlesWithMissionDesignId(int missionDesignId) =>
        missionBattles.FindAll(battle => battle.MissionDesignId == missionDesignId);

    public void RevengeBattleByUserId(int userId, int clientHp, QVSDownloadCompletionHandler? handler) =>
        Create(
            Call(Newest("/BattleService/RevengeBattleById2", "/BattleService/RevengeBattleById"), "RevengeBattleByUser")
                .With("opponentUserId", userId).With("clientHp", clientHp).Field("userId", userId),
            handler, "RevengeBattleByUser");

    public static QVBattle? ParseBattle(string xml) => QVObject.Deserialize<QVBattle>(xml);

    /// <summary>
    /// The engine loss is read from the settings at each call, so a change there shows at once.
    /// </summary>
    public static double EvasionFormulaDefault(double totalDodge) =>
        DodgeFormula(totalDodge, SettingsManager.Instance.settings.EngineEfficiencyLoss);

    /// <summary>
    /// Without a current battle the report becomes null, so that none is left from an earlier
    /// battle.
    /// </summary>
    public void InitializeNewBattleReport() =>
        currentBattleReport = currentBattle == null ? null : new BattleReport(currentBattle);
}
