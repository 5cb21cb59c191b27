namespace Quorvane.Game;

/// <summary>How a war game is scored, ranked and paid.</summary>
public partial class ChallengeDesign
{
    private const int DefaultTimeLimit = 7200, RanksWithoutBands = 100;

    /// <summary>Each place is paid at the end, and the events menu has a page for it; nobody joins.</summary>
    public bool HasLadder => ChallengeType is ChallengeType.WarGame;

    public bool IsMoreBetter => HasFlag(ChallengeFlags.ScoreDescendingOrder);

    /// <summary>The last place that is paid by itself; those below share bands.</summary>
    public int HighestRank => RewardString.Length == 0 ? RanksWithoutBands
        : ChallengeRewards.Where(static band => band.ChallengeRewardRankType == ChallengeRewardRankType.Default).Select(static band => band.MaxRank).DefaultIfEmpty().Max();

    /// <summary>What a battle counts. Who fails the condition gets the worst.</summary>
    public int ScoreOf(BattleReport report)
    {
        if ((string.IsNullOrWhiteSpace(ObjectiveCondition) || report.EvalInt(ObjectiveCondition) >= 1) && report.EvalInt(ObjectiveArgument) is not 0 and var score) return score;
        if (!HasFlag(ChallengeFlags.ScoreAscendingOrder)) return 0;
        var limit = SpecialRuleType == SpecialRuleType.BattleFramesLimit ? Math.Max(DefaultTimeLimit, SpecialRuleArgument) : DefaultTimeLimit;
        return ObjectiveArgument switch
        {
            "BattleTime" => limit / BattleFrameController.FRAME_SIZE,
            "BattleFrames" => limit,
            _ => 0,
        };
    }

    /// <summary>The best first; who has no score yet comes last.</summary>
    public IOrderedEnumerable<T> Order<T>(IEnumerable<T> entries, Func<T, double> score, Func<T, DateTime> date) =>
        entries.OrderBy(entry => score(entry) <= 0).ThenBy(entry => (IsMoreBetter ? -1 : 1) * (score(entry) >= 0 ? score(entry) : BaseScore)).ThenBy(date);

    public bool IsBetter(double score, double than) => score > 0 && (than <= 0 || (IsMoreBetter ? score > than : score < than));

    /// <summary>What a place among so many is paid; 0 for no place yet.</summary>
    public ChallengeRewardMetadata? BandOf(int rank, int total)
    {
        if (rank > 0 && rank <= HighestRank && ChallengeRewards.Find(band => band.ChallengeRewardRankType == ChallengeRewardRankType.Default && band.MinRank <= rank && rank <= band.MaxRank) is { } own) return own;
        return PercentileOf(rank, total) is not { } percentile ? null
            : ChallengeRewards.Find(band => band.ChallengeRewardRankType == ChallengeRewardRankType.Percentage && band.MinRank <= percentile && (percentile <= band.MaxRank || band.MaxRank >= 100));
    }

    /// <summary>Who has joined can't fight any more, only collect.</summary>
    public bool IsOverFor(QVUser player) => IsExpired || player.ChallengeWins >= ChallengeScoringArgument || player.ChallengeLosses >= Lives;

    /// <summary>Of the places below <see cref="HighestRank"/>, from 0 for the best; none where there are no such places.</summary>
    public int? PercentileOf(int rank, int total) => rank < 1 ? 100 : total == HighestRank ? null : (int)Math.Floor((rank - HighestRank) * 100.0 / (total - HighestRank));
}
