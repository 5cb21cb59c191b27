/*
 * Keeps five sets of battle rewards, split by side and outcome, and rescales the attacker's
 * winnings in the legendary league. The properties pass straight through to BattleRewards objects,
 * which hold the parsed groups and a total for some currencies. InitializeLegendaryResult copies
 * the outcome, trophies and reward text into a LegendaryResult, lets it adjust them unless the
 * battle is a replay, and writes them back, partly through ChangeAttackerWin. The outcome,
 * trophies and text must therefore be set before it runs. WithBonus is plain arithmetic and
 * touches none of this state.
 */
namespace Quorvane.Game;

/// <summary>What each outcome brings to either side.</summary>
public partial class QVBattle
{
    /// <summary>
    /// The objects stay the same for the life of the battle; only their contents are replaced. Each
    /// starts with no groups and totals of 0.
    /// </summary>
    private readonly BattleRewards attackerWin = new(), attackerBaseWin = new(), attackerLose = new(),
        defenderWin = new(), defenderLose = new();

    /// <summary>
    /// The groups as parsed, including currencies that have no total below. Two groups of the same
    /// currency stay separate here, while the total adds them: gas 40 and gas 10 give an
    /// AttackerWinGasResult of 50.
    /// </summary>
    public QVResourceGroup[] AttackerWinRewards => attackerWin.Groups;
    public QVResourceGroup[] AttackerBaseWinRewards => attackerBaseWin.Groups;
    public QVResourceGroup[] AttackerLoseRewards => attackerLose.Groups;
    public QVResourceGroup[] DefenderWinRewards => defenderWin.Groups;
    public QVResourceGroup[] DefenderLoseRewards => defenderLose.Groups;

    /// <summary>
    /// Setting a total changes neither the groups nor AttackerWinRewardsString. With gas groups of
    /// 40 and 10, setting the gas total to 80 leaves both groups as they were. The next
    /// ChangeAttackerWin overwrites such a value with the sum from its text.
    /// </summary>
    [NotXml] public int AttackerWinMineralsResult { get => attackerWin.Minerals; set => attackerWin.Minerals = value; }
    [NotXml] public int AttackerWinGasResult { get => attackerWin.Gas; set => attackerWin.Gas = value; }
    [NotXml] public int AttackerWinVorazirResult { get => attackerWin.Vorazir; set => attackerWin.Vorazir = value; }
    [NotXml]
    public int AttackerWinPowerScoreResult { get => attackerWin.PowerScore; set => attackerWin.PowerScore = value; }
    [NotXml] public int AttackerWinSupplyResult { get => attackerWin.Supply; set => attackerWin.Supply = value; }
    [NotXml] public int AttackerWinScoreResult { get => attackerWin.Score; set => attackerWin.Score = value; }
    [NotXml] public int AttackerWinXPResult { get => attackerWin.XP; set => attackerWin.XP = value; }

    /// <summary>
    /// ChangeAttackerWin and InitializeLegendaryResult leave this set alone, so it can differ from
    /// the attacker's win totals once those have been rescaled.
    /// </summary>
    [NotXml]
    public int AttackerBaseWinMineralsResult
    {
        get => attackerBaseWin.Minerals;
        set => attackerBaseWin.Minerals = value;
    }
    [NotXml] public int AttackerBaseWinGasResult { get => attackerBaseWin.Gas; set => attackerBaseWin.Gas = value; }
    [NotXml]
    public int AttackerBaseWinVorazirResult { get => attackerBaseWin.Vorazir; set => attackerBaseWin.Vorazir = value; }
    [NotXml]
    public int AttackerBaseWinPowerScoreResult
    {
        get => attackerBaseWin.PowerScore;
        set => attackerBaseWin.PowerScore = value;
    }
    [NotXml]
    public int AttackerBaseWinSupplyResult { get => attackerBaseWin.Supply; set => attackerBaseWin.Supply = value; }
    [NotXml]
    public int AttackerBaseWinScoreResult { get => attackerBaseWin.Score; set => attackerBaseWin.Score = value; }
    [NotXml] public int AttackerBaseWinXPResult { get => attackerBaseWin.XP; set => attackerBaseWin.XP = value; }

    /// <summary>
    /// Totals add the quantities with their signs, so a group below 0 lowers the total instead of
    /// counting as a gain.
    /// </summary>
    [NotXml]
    public int AttackerLoseMineralsResult { get => attackerLose.Minerals; set => attackerLose.Minerals = value; }
    [NotXml] public int AttackerLoseGasResult { get => attackerLose.Gas; set => attackerLose.Gas = value; }
    [NotXml] public int AttackerLoseVorazirResult { get => attackerLose.Vorazir; set => attackerLose.Vorazir = value; }
    [NotXml]
    public int AttackerLosePowerScoreResult { get => attackerLose.PowerScore; set => attackerLose.PowerScore = value; }
    [NotXml] public int AttackerLoseSupplyResult { get => attackerLose.Supply; set => attackerLose.Supply = value; }
    [NotXml] public int AttackerLoseScoreResult { get => attackerLose.Score; set => attackerLose.Score = value; }
    [NotXml] public int AttackerLoseXPResult { get => attackerLose.XP; set => attackerLose.XP = value; }

    /// <summary>
    /// The legendary scaling doesn't reach the defender's sets; it rewrites only what the attacker
    /// can win.
    /// </summary>
    [NotXml] public int DefenderWinMineralsResult { get => defenderWin.Minerals; set => defenderWin.Minerals = value; }
    [NotXml] public int DefenderWinGasResult { get => defenderWin.Gas; set => defenderWin.Gas = value; }
    [NotXml] public int DefenderWinVorazirResult { get => defenderWin.Vorazir; set => defenderWin.Vorazir = value; }
    [NotXml]
    public int DefenderWinPowerScoreResult { get => defenderWin.PowerScore; set => defenderWin.PowerScore = value; }
    [NotXml] public int DefenderWinSupplyResult { get => defenderWin.Supply; set => defenderWin.Supply = value; }
    [NotXml] public int DefenderWinScoreResult { get => defenderWin.Score; set => defenderWin.Score = value; }
    [NotXml] public int DefenderWinXPResult { get => defenderWin.XP; set => defenderWin.XP = value; }

    [NotXml]
    public int DefenderLoseMineralsResult { get => defenderLose.Minerals; set => defenderLose.Minerals = value; }
    [NotXml] public int DefenderLoseGasResult { get => defenderLose.Gas; set => defenderLose.Gas = value; }
    [NotXml] public int DefenderLoseVorazirResult { get => defenderLose.Vorazir; set => defenderLose.Vorazir = value; }
    [NotXml]
    public int DefenderLosePowerScoreResult { get => defenderLose.PowerScore; set => defenderLose.PowerScore = value; }
    [NotXml] public int DefenderLoseSupplyResult { get => defenderLose.Supply; set => defenderLose.Supply = value; }
    [NotXml] public int DefenderLoseScoreResult { get => defenderLose.Score; set => defenderLose.Score = value; }
    [NotXml] public int DefenderLoseXPResult { get => defenderLose.XP; set => defenderLose.XP = value; }

    /// <summary>The trophies and rewards of the legendary league for this result.</summary>
    [NotXml] public LegendaryResult? LegendaryResult { get; set; }

    /// <summary>A factor on what the league adds to the rewards.</summary>
    [NotXml] public double LeagueBonusPercentage { get; set; } = 1;

    /// <summary>
    /// The rewards of an attacker who has won. The league adds to them, and members get half as much again.
    /// </summary>
    public static int WithBonus(int won, int league, bool isVip)
    {
        // The league's part is added before the members' bonus, so the bonus applies to both.
        var gained = won + league;
        // Integer division rounds the extra half down: 100 won and 11 from the league make 111,
        // and a member gets 111 + 55 = 166. A sum of 0 or less stays as it is, so membership never
        // deepens a loss.
        return isVip && gained > 0 ? gained + gained / 2 : gained;
    }

    /// <summary>Replaces what the attacker can win. Unlike in the record, an empty text leaves nothing.</summary>
    public void ChangeAttackerWin(string rewards)
    {
        // The text and the parsed totals have to change together, because
        // InitializeLegendaryResult starts from the text while the totals are read on their own.
        AttackerWinRewardsString = rewards;
        attackerWin.Set(rewards);
    }

    /// <summary>
    /// Scales the rewards by the outcome and, unless the attacker has won, the trophies by what is left of the
    /// defender's hull, from 0 to 1.
    /// </summary>
    public void InitializeLegendaryResult(double shipHpPercentageDecimal)
    {
        // The hull share becomes a percentage here: 0.25 is passed on as 25.
        var result = new LegendaryResult
        {
            OutcomeType = OutcomeType, WinTrophyResult = WinTrophyResult, AttackerWinRewards = AttackerWinRewardsString,
            DefendingShipHpPercentage = shipHpPercentageDecimal * 100,
        };
        LegendaryResult = result;
        var settings = CurrentPlayer.Instance.Settings;
        // A replay skips the scaling and keeps the trophies and rewards of its record. The steps
        // below still run, so the totals are filled in either case.
        if (!isReplay)
            result.UpdateLegendaryBattleRewards(settings.LegendaryResultTrophyModifiers,
                settings.LegendaryResultRewardModifiers, escapeOrTimeOut: false);
        // Parses the text after the scaling, so these totals match what the attacker really gets.
        // Read ignores an empty text, which leaves the new object's totals at 0.
        var rewards = new BattleRewards();
        rewards.Read(result.AttackerWinRewards);
        result.AttackerWinMineralsResult = rewards.Minerals;
        result.AttackerWinGasResult = rewards.Gas;
        result.AttackerWinVorazirResult = rewards.Vorazir;
        result.AttackerWinXPResult = rewards.XP;
        // Carries the adjusted text back into the battle and parses it again for all its
        // currencies, not just the four copied above.
        ChangeAttackerWin(result.AttackerWinRewards);
        // Overwrites the value that was copied at the start. Outside replays a second call would
        // therefore scale trophies and rewards that are already scaled.
        WinTrophyResult = result.WinTrophyResult;
        // Turns the percentage into a factor: 150 becomes 1.5.
        LeagueBonusPercentage = result.LeagueBonusPercentage / 100;
    }
}
