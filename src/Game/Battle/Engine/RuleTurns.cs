namespace Quorvane.Game;

/// <summary>
/// Finds rules that never get a turn, or hardly ever do. Rules for power, targets, ammunition and abilities are
/// separate kinds. In each kind the first one that holds and finds something to do decides, and a rule that skips
/// passes over the next ones.
/// </summary>
public static class RuleTurns
{
    /// <summary>Used in place of a rule's index if there is none.</summary>
    public const int None = -1;

    /// <param name="ends">Whether an action leaves later rules no turn once its condition holds.</param>
    /// <returns>The index of the rule that always comes first, or <see cref="None"/>.</returns>
    public static int DecidedBy(IReadOnlyList<QVAIAction> rules, int place, Func<ActionTypeDesign, bool> ends)
    {
        if (rules[place].ActionTypeDesign is not { } own) return None;
        var kind = Enumerable.Range(0, place + 1)
            .Where(i => rules[i].ActionTypeDesign?.ActionTypeCategory == own.ActionTypeCategory).ToList();
        // A rule that may be passed over doesn't always decide, so the later ones count, too.
        var unsure = 0;
        for (var i = 0; i < kind.Count - 1; i++)
        {
            var rule = rules[kind[i]];
            var action = rule.ActionTypeDesign!;
            var isSure = unsure == 0 && IsImpliedBy(rule, rules[place]);
            var skipped =
                action.ActionTypeKey.StartsWith("Skip", StringComparison.Ordinal) ? action.ActionTypeParameterValue : 0;
            var leavesNoTurn = skipped > 0 ? i + skipped >= kind.Count - 1 : ends(action);
            if (isSure && leavesNoTurn) return kind[i];
            unsure = Math.Max(unsure - 1, skipped);
        }
        return None;
    }

    /// <summary>Whether one rule's condition holds whenever the other's does.</summary>
    public static bool IsImpliedBy(QVAIAction rule, QVAIAction other) =>
        rule.ConditionTypeDesign is { } condition && (condition.ConditionTypeCategory == ConditionTypeCategory.None
            || condition.ConditionTypeId == other.ConditionTypeDesign?.ConditionTypeId);
}
