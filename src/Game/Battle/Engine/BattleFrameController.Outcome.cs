/*
 * Settles a fight that has an outcome. EndFight works out the experience, counts a challenge,
 * shows the end screen, books the result and then stops the battle, which hands it over and
 * empties the lists. Two views run side by side: the outcome names the ship that won, while HasWon
 * tells whether that is the player's side. Experience must be final before StopBattle, because the
 * battle object is handed over there.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Winner and rewards of a battle.</summary>
public sealed partial class BattleFrameController
{
    private void EndFight(QVBattle battle, OutcomeType outcome)
    {
        battle.OutcomeType = outcome;
        var xpGains = battle.AttackerWinXPResult;
        if (battle.LeagueType == LeagueType.Legendary)
        {
            // Has to run before LegendaryResult is read in the next line. The experience of this
            // league replaces the battle's own figure.
            battle.InitializeLegendaryResult(defendingShipEntity.Hp / defendingShipEntity.MaxHp);
            xpGains = battle.LegendaryResult!.AttackerWinXPResult;
        }
        // xpGains stays without the bonus, because Book passes the two on separately. Both result
        // objects get the bonus added.
        var xpBonus = VipBonus(xpGains);
        battle.AttackerWinXPResult += xpBonus;
        if (battle.LegendaryResult is { } legendary) legendary.AttackerWinXPResult += xpBonus;

        var winner = outcome == OutcomeType.AttackerWon ? attackingShipEntity : defendingShipEntity;
        // Live battles of a challenge are not counted here.
        if (battle is { IsLive: false, ChallengeDesign: { } challenge })
            CountChallenge(challenge, HasWon(battle, outcome));
        if (HasWon(battle, outcome)) winner.GainExperience(xpGains + xpBonus);
        ShowOutcome(battle, outcome, xpGains + xpBonus);
        if (battle.BattleType != BattleType.Friendly) Book(battle, outcome, xpGains, xpBonus);
        attackingShipEntity.QVShip.UpdateDate = SharedManager.CurrentTime();
        // Finalizes without verifying a replay. The ship fields outlive the reset, so the status
        // can still be drawn afterwards.
        StopBattle(true, outcome, false);
        Battle.Hud.UpdatePlayerStatusUI();
        Battle.Hud.UpdateEnemyStatusUI();
    }

    /// <summary>
    /// Whole numbers round down: 101 gives a bonus of 50. Without a user there is none.
    /// </summary>
    private static int VipBonus(int xpGains) => CurrentPlayer.Instance.User is { IsVIP: true } ? xpGains / 2 : 0;

    /// <summary>
    /// Whether the player has won. In a battle that the player only watches, the attacker's side counts.
    /// </summary>
    private static bool HasWon(QVBattle battle, OutcomeType outcome) =>
        battle.IsDefence == (outcome == OutcomeType.DefenderWon);

    private void ShowOutcome(QVBattle battle, OutcomeType outcome, int exp)
    {
        // Shows the ship that lost; with any outcome but AttackerWon that is taken to be the
        // attacker.
        Battle.Camera.Focus(outcome == OutcomeType.AttackerWon ? defendingShipEntity : attackingShipEntity);
        if (!Configuration.IsBattleVerificationUser)
        {
            if (HasWon(battle, outcome))
            {
                Battle.End.ShowVictory();
                Battle.End.AnimateExpText(exp);
            }
            else Battle.End.ShowDefeat(battle.ChallengeDesign == null);
        }
        if (battle.ChallengeDesign == null)
        {
            // DefenderWon without a win for the player means that the player attacked and lost,
            // and not in a replay.
            if (!battle.isReplay && outcome == OutcomeType.DefenderWon && !HasWon(battle, outcome)) DropSecondLesson();
            return;
        }
        Battle.End.SetChatUIState(false);
        Battle.End.ShowChallengeResults();
    }

    /// <summary>
    /// Goes by the player's ship id, not by HasWon. In the Legendary league an outcome other than
    /// AttackerWon is booked as a win whichever ship is the player's.
    /// </summary>
    private void Book(QVBattle battle, OutcomeType outcome, int xpGains, int xpBonus)
    {
        var player = CurrentPlayer.Instance.Ship?.ShipId;
        if (outcome == OutcomeType.AttackerWon)
        {
            if (player == battle.AttackingShipId) WinResult(xpGains, xpBonus);
            else LoseResult();
        }
        else if (player == battle.DefendingShipId || battle.LeagueType == LeagueType.Legendary)
            WinResult(xpGains, xpBonus);
        else LoseResult();
        CalculateItemUsedResult();
    }

    /// <summary>Counts a battle of a challenge. A series begins anew after its last win or its last life.</summary>
    private static void CountChallenge(ChallengeDesign challenge, bool won)
    {
        if (CurrentPlayer.Instance.User is not { } user) return;
        // Checked before counting, so the totals of a finished series stay readable until the next
        // battle. With 3 lives and 3 losses, a win now leaves 1 win and 0 losses.
        if (user.ChallengeWins >= challenge.ChallengeScoringArgument || user.ChallengeLosses >= challenge.Lives)
        {
            user.ChallengeWins = 0;
            user.ChallengeLosses = 0;
        }
        if (won) user.ChallengeWins++;
        else user.ChallengeLosses++;
    }
}
