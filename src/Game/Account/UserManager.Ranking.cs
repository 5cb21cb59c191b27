using Quorvane.Engine;

namespace Quorvane.Game;

public partial class UserManager
{
    private const int RankingMaxAgeMinutes = 60;

    [PerSession] public static partial DateTime lastPlayerRankUpdateTime { get; set; }

    public int totalUsers;
    public int totalActiveUsers;

    /// <summary>The player's rank is fresh enough to be shown.</summary>
    public static bool PlayerRankingsUpdated => Instance.user.UserRanking > 0
        && (SharedManager.CurrentTime() - lastPlayerRankUpdateTime).TotalMinutes < RankingMaxAgeMinutes;

    public void GetPlayerRankings(QVSDownloadCompletionHandler? handler) =>
        Call("/LadderService/FindUserRanking").Token().Read<QVUserRanking>("FindUserRanking", ranking =>
        {
            user.UserRanking = ranking.Ranking;
            totalUsers = ranking.TotalUsers;
            totalActiveUsers = ranking.TotalActiveUsers;
            lastPlayerRankUpdateTime = SharedManager.CurrentTime();
        }).Send(Named(handler, nameof(GetPlayerRankings)));

    /// <summary>The player's rank among all players, and how high or low that is among those who still play.</summary>
    public string GetPlayerRankingText()
    {
        if (user.UserRanking < 1) return "Rank: Updating...".Translate();
        var percent =
            totalActiveUsers < 1 ? 1 : (int)Math.Clamp(Math.Round(100.0 * user.UserRanking / totalActiveUsers), 1, 100);
        var isUpperHalf = percent < 50;
        // Counted from below, the last hundredth is the first: nobody is in the bottom 0%.
        var percentFromBelow = 101 - percent;
        return "Rank: {0} of {1} ({2} {3}% of active)".Filled(user.UserRanking,
            totalUsers.ToFormattedString(roundUp: true), (isUpperHalf ? "Top" : "Bottom").Translate(),
            isUpperHalf ? percent : percentFromBelow);
    }
}
