/*
 * Builds a row of the battle log as the player sees it, so the same battle reads differently for
 * attacker and defender.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Rows of the battle log.</summary>
internal static class StarlogRows
{
    /// <summary>Who fought whom, how it ended, and when.</summary>
    public static void Add(SceneObject list, QVBattle battle)
    {
        var row = Templates.Current.Get("Cells/BattleRow").Make<BattleRow>(list);
        var isAttacker = battle.AttackingUserId == UserManager.Instance.user.Id;
        var other = Markup.Plain(isAttacker ? battle.DefendingShipName : battle.AttackingShipName);
        // With DefenderWon, a defending player has won and an attacking one has lost. A draw
        // leaves this false, so its badge is grey too.
        var hasWon = battle.OutcomeType == (isAttacker ? OutcomeType.AttackerWon : OutcomeType.DefenderWon);
        var text = battle.OutcomeType is not (OutcomeType.AttackerWon or OutcomeType.DefenderWon) ? "Your battle with {0} ended in a draw."
            : isAttacker ? hasWon ? "You attacked {0} and won." : "You attacked {0} and lost." : hasWon ? "{0} attacked you and lost." : "{0} attacked you and won.";
        // Translation comes first, while the text still holds {0}; the name is filled in
        // afterwards.
        row.line.Text = string.Format(CultureInfo.InvariantCulture, text.Translate(), other);
        // A battle dated ahead of the clock counts as zero seconds old.
        row.time.Text = SharedManager.ConvertTimeToString((int)Math.Max(0, (SharedManager.CurrentTime() - battle.BattleDate).TotalSeconds));
        row.badge.Color = hasWon ? Color.White : new Color(0.5f, 0.5f, 0.5f);
    }
}
