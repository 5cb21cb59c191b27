namespace Quorvane.Game;

/// <summary>
/// Draws the next step of a mission where steps have no title to choose by. Game and server draw the same, from numbers
/// that both know.
/// </summary>
public static class MissionDraw
{
    private const double Power = 1.1;
    private const int Offset = 123;

    /// <summary>Whether the next step is drawn: the first choice has no title.</summary>
    public static bool IsDrawn(IReadOnlyList<QVMissionEvent> choices) =>
        choices.Count > 0 && string.IsNullOrWhiteSpace(choices[0].Title);

    /// <summary>The choices without steps that the player has completed for good.</summary>
    public static List<QVMissionEvent> Open(IEnumerable<QVMissionEvent> choices, QVUser player) =>
        [.. choices.Where(step => !step.IsSinglePlay
            || !player.CompletedMissionEventIds.Contains(step.MissionEventId))];

    /// <summary>Draws a step of a story. Steps with a weight of 0 are never drawn.</summary>
    /// <param name="attempts">All attempts at missions that the player had used that day when this one began.</param>
    /// <param name="drawn">The number of earlier draws in this story.</param>
    public static QVMissionEvent? Next(IEnumerable<QVMissionEvent> choices, int battleId, int attempts, int drawn) =>
        Pick([.. choices.Where(static step => step.PercentWeight > 0)], battleId, attempts, drawn);

    /// <summary>Draws a step of an instant mission. The second of the last login counts, too.</summary>
    /// <param name="battleId">0 before there is a battle.</param>
    public static QVMissionEvent? NextInstant(IReadOnlyList<QVMissionEvent> choices, int battleId, int attempts,
        int loginSecond, int drawn) =>
            Pick(choices, battleId != 0 ? battleId : attempts, attempts + loginSecond, drawn);

    /// <summary>All steps from the one that opens the mission to this one.</summary>
    public static List<QVMissionEvent> Way(QVMissionEvent step, Func<int, QVMissionEvent?> find)
    {
        var way = Chain.From(step, next => find(next.ParentMissionEventId)).ToList();
        way.Reverse();
        return way;
    }

    private static QVMissionEvent? Pick(IReadOnlyList<QVMissionEvent> choices, int start, int attempts, int drawn)
    {
        unchecked
        {
            var total = choices.Aggregate(0, static (all, step) => unchecked(all + step.PercentWeight));
            var place = total == 0
                ? 0
                : BattleMath.Remainder(start + BattleMath.ToInt(BattleMath.Pow(attempts, Power) * (drawn + Offset)),
                    total);
            var sum = 0;
            foreach (var step in choices)
            {
                sum += step.PercentWeight;
                if (sum >= place) return step;
            }
            return null;
        }
    }
}
