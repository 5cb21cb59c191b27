/*
 * Turns a battle into a coloured sentence, a choice of which spoils to show and, for challenges,
 * the key of a picture. Of settles the outcome and the player's side first, leaves early for
 * battles without a result and for challenges, and sends the rest through one switch over outcome
 * and side. The names are built before that, with colour tags and fleet, and filled into
 * translated templates by Line and Against.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A battle told in one line, as the player sees it. Names are put in last and never read as a format.
/// </summary>
public sealed record BattleLine(string Text, Spoils Spoils, string? ChallengeArt = null)
{
    /// <param name="hasDefeatWins">Attacks that weren't won bring something, too.</param>
    public static BattleLine Of(QVBattle battle, int ownShipId, bool hasDefeatWins)
    {
        // While the result is under review, the client's own outcome is told instead.
        var outcome = battle.OutcomeType == OutcomeType.Reviewing ? battle.ClientOutcomeType : battle.OutcomeType;
        if (outcome is OutcomeType.Processing or OutcomeType.WaitingForResultToFinalse)
            return new("Battle is being processed...".Translate(), Spoils.Hidden);
        // Anybody who isn't the attacker is treated as the defender, even a reader who took no
        // part.
        var attacked = battle.AttackingShipId == ownShipId;
        var (attacker, defender) = (AttackerName(battle), DefenderName(battle));
        var opponent = attacked ? defender : attacker;
        // Challenges have their own wording and never reach the revenge and engagement cases
        // below.
        if (battle.ChallengeDesign != null) return Challenge(outcome, attacked, opponent);
        var isRevenge = battle.BattleType == BattleType.PVPRevenge;
        var act = (isRevenge ? "Revenge" : "Attack").Translate();
        var isEngagement = battle.BattleType == BattleType.Engagement;
        var ownSide = attacked ? attacker : defender;
        // An engagement's line starts with the ship on the reader's side, as in "Ship A FAILED
        // Defense against Ship B"; other battles leave it out.
        var subject = isEngagement ? ownSide + " " : "";
        // The first matching case wins, so each revenge case stands before the general one for the
        // same outcome and side. A lost attack with hasDefeatWins still reads "FAILED" but shows
        // the attacker's winnings, while a drawn or repelled attack then shows the defender a
        // loss. An outcome without a case shows its enum name and hides the spoils.
        return (outcome, attacked) switch
        {
            (OutcomeType.AttackerWon, true) =>
                Line("{0} {1} on {2}", Spoils.AttackerWin, Good("SUCCESSFUL"), act, defender),
            (OutcomeType.AttackerWon, false) when isRevenge =>
                Line("{0} {1} by {2}", Spoils.DefenderLoss, Bad("SUFFERED"), act, attacker),
            (OutcomeType.AttackerWon, false) =>
                Line("{0} Defense against {1}", Spoils.DefenderLoss, Bad("FAILED"), attacker),
            (OutcomeType.DefenderWon, true) => Line("{0} {1} on {2}",
                hasDefeatWins ? Spoils.AttackerWin : Spoils.AttackerLoss, Bad("FAILED"), act, defender),
            (OutcomeType.DefenderWon, false) when isRevenge =>
                Line("{0} {1} by {2}", Spoils.DefenderWin, Good("PREVENTED"), act, attacker),
            (OutcomeType.DefenderWon, false) =>
                Line("{0} Defense against {1}", Spoils.DefenderWin, Good("SUCCESSFUL"), attacker),
            (OutcomeType.AttackerRetreated, true) =>
                Line("{0} from {1}", hasDefeatWins ? Spoils.AttackerWin : Spoils.Hidden, Even("RETREATED"), defender),
            (OutcomeType.AttackerRetreated, false) => Line("{0} {1} by {2}",
                hasDefeatWins ? Spoils.DefenderLoss : Spoils.Hidden, Even("REPELLED"), act, attacker),
            (OutcomeType.Draw, true) when isRevenge =>
                Line("{0} {1} on {2}", hasDefeatWins ? Spoils.AttackerWin : Spoils.None, Bad("FAILED"), act, defender),
            (OutcomeType.Draw, false) when isRevenge => Line("{0} {1} by {2}",
                hasDefeatWins ? Spoils.DefenderLoss : Spoils.None, Even("REPELLED"), act, attacker),
            (OutcomeType.Draw, _) when !hasDefeatWins => Against(Spoils.None, Even("DRAW")),
            (OutcomeType.Draw, true) => Against(Spoils.AttackerWin, Even("DRAW")),
            (OutcomeType.Draw, false) => Against(Spoils.DefenderLoss, Even("DRAW")),
            _ => Against(Spoils.Hidden, $"<color=yellow>{outcome}</color>"),
        };

        // The subject is joined on after the filling, because a brace in a ship's name would
        // otherwise be taken for a placeholder.
        BattleLine Line(string template, Spoils spoils, params object[] values) =>
            new(subject + template.Filled(values), spoils);
        // A war's battles are also read by players who didn't take part, so the line names both
        // sides, the attacker first.
        BattleLine Against(Spoils spoils, string word) => isEngagement
            ? new(attacker + " " + "{0} against {1}".Filled(word, defender), spoils)
            : new("{0} against {1}".Filled(word, opponent), spoils);
    }

    private static BattleLine Challenge(OutcomeType outcome, bool attacked, string opponent)
    {
        // A defender whose side won gets true here just as a winning attacker does.
        var won = outcome == (attacked ? OutcomeType.AttackerWon : OutcomeType.DefenderWon);
        // Any other outcome, a retreat included, is told as a draw.
        var isDecided = outcome is OutcomeType.AttackerWon or OutcomeType.DefenderWon;
        var (word, art) = (isDecided, won) switch
        {
            (false, _) => (Even("DRAW"), "AI_Battle_Draw"),
            (true, true) => (Good("WON"), "AI_Battle_Victory"),
            (true, false) => (Bad("LOST"), "AI_Battle_Defeat"),
        };
        return new("{0} against {1}".Filled(word, opponent), Spoils.Hidden, art);
    }

    /// <summary>
    /// The design stored with the battle comes first; that of the ship is only the fallback.
    /// </summary>
    private static string DefenderName(QVBattle battle) =>
        Name(battle.DefendingShipName, battle.DefendingShipDesign ?? battle.DefendingQVShip?.ShipDesign,
            battle.DefendingUserType, battle.DefendingQvUser, battle.DefendingAllianceName);

    private static string AttackerName(QVBattle battle) =>
        Name(battle.AttackingShipName, battle.AttackingShipDesign ?? battle.AttackingQVShip?.ShipDesign,
            battle.AttackingUserType, battle.AttackingQvUser, battle.AttackingAllianceName);

    /// <summary>Ships of missions go by their design.</summary>
    private static string Name(string ship, ShipDesign? design, UserType type, QVUser? user, string fleet)
    {
        // A blank ship name falls back to the design's name.
        var name = string.IsNullOrWhiteSpace(ship) ? design?.ShipDesignName : ship;
        // Missions turn the order round: design, then the user's name, then the ship's. If all of
        // that is blank, the line below shows "???".
        if (type == UserType.Mission) name = design?.ShipDesignName ?? user?.Name ?? ship;
        var shown = $"<color=white>{Markup.Plain(string.IsNullOrWhiteSpace(name) ? "???" : name)}</color>";
        return string.IsNullOrWhiteSpace(fleet)
            ? shown
            : $"{shown} <color=white>(<color=yellow>{Markup.Plain(fleet)}</color>)</color>";
    }

    /// <summary>
    /// These three translate the word themselves, so callers pass the untranslated key.
    /// </summary>
    private static string Good(string word) => $"<color=lime>{word.Translate()}</color>";
    private static string Bad(string word) => $"<color=red>{word.Translate()}</color>";
    private static string Even(string word) => $"<color=yellow>{word.Translate()}</color>";
}
