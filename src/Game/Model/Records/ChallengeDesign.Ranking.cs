namespace Quorvane.Game;

/// <summary>The scores, ranks and rewards of a war game.</summary>
public partial class ChallengeDesign
{
    private const int DefaultTimeLimit = 7200, RanksWithoutBands = 100;

    /// <summary>
    /// Whether the challenge has a ladder: each place is rewarded at the end, and the events menu has a page for it.
    /// Nothing needs to be joined.
    /// </summary>
    public bool HasLadder => ChallengeType is ChallengeType.WarGame;

    public bool IsHigherBetter => HasFlag(ChallengeFlags.ScoreDescendingOrder);

    /// <summary>The last place with a reward of its own. Those below share bands.</summary>
    public int LastExactRank => RewardString.Length == 0 ? RanksWithoutBands
        : ChallengeRewards.Where(static band => band.ChallengeRewardRankType == ChallengeRewardRankType.Default)
            .Select(static band => band.MaxRank).DefaultIfEmpty().Max();

    /// <summary>The score of a battle; the worst possible one if it doesn't meet the condition.</summary>
    public int ScoreOf(BattleReport report)
    {
        var isMet = string.IsNullOrWhiteSpace(ObjectiveCondition) || report.EvalInt(ObjectiveCondition) >= 1;
        var score = isMet ? report.EvalInt(ObjectiveArgument) : 0;
        if (score != 0) return score;
        if (!HasFlag(ChallengeFlags.ScoreAscendingOrder)) return 0;
        var limit = SpecialRuleType == SpecialRuleType.BattleFramesLimit
            ? Math.Max(DefaultTimeLimit, SpecialRuleArgument)
            : DefaultTimeLimit;
        return ObjectiveArgument switch
        {
            "BattleTime" => limit / BattleFrameController.FRAME_SIZE,
            "BattleFrames" => limit,
            _ => 0,
        };
    }

    /// <summary>Sorts entries, the best first. Those without a score come last.</summary>
    public IOrderedEnumerable<T> Order<T>(IEnumerable<T> entries, Func<T, double> score, Func<T, DateTime> date)
    {
        return entries.OrderBy(entry => score(entry) <= 0).ThenBy(Place).ThenBy(date);
        double Place(T entry)
        {
            // Below 0 there is no score yet.
            var counted = score(entry) >= 0 ? score(entry) : BaseScore;
            return IsHigherBetter ? -counted : counted;
        }
    }

    public bool IsBetter(double score, double than) =>
        score > 0 && (than <= 0 || (IsHigherBetter ? score > than : score < than));

    /// <summary>The reward for a place among this many. Place 0 stands for no place yet.</summary>
    public ChallengeRewardMetadata? BandOf(int rank, int total)
    {
        if (rank > 0 && rank <= LastExactRank
                && ChallengeRewards.Find(band => band.ChallengeRewardRankType == ChallengeRewardRankType.Default
                    && band.MinRank <= rank && rank <= band.MaxRank) is { } own)
            return own;
        return PercentileOf(rank, total) is not { } percentile ? null
            : ChallengeRewards.Find(band => band.ChallengeRewardRankType == ChallengeRewardRankType.Percentage
                && band.MinRank <= percentile && (percentile <= band.MaxRank || band.MaxRank >= 100));
    }

    /// <summary>Whether a player who has joined can no longer fight, only collect.</summary>
    public bool IsOverFor(QVUser player) =>
        IsExpired || player.ChallengeWins >= ChallengeScoringArgument || player.ChallengeLosses >= Lives;

    /// <summary>
    /// The percentage of a place below <see cref="LastExactRank"/>, from 0 for the best; null if there
    /// are no such places.
    /// </summary>
    public int? PercentileOf(int rank, int total)
    {
        if (rank < 1) return 100;
        if (total == LastExactRank) return null;
        return (int)Math.Floor((rank - LastExactRank) * 100.0 / (total - LastExactRank));
    }
}
