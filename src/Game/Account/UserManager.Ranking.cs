using Quorvane.Engine;

namespace Quorvane.Game;

public partial class UserManager
{
    private const int RankingLastsMinutes = 60;

    [PerSession] public static partial DateTime lastPlayerRankUpdateTime { get; set; }

    public int totalUsers;
    public int totalActiveUsers;

    /// <summary>The player's rank is fresh enough to be shown.</summary>
    public static bool PlayerRankingsUpdated => (SharedManager.CurrentTime() - lastPlayerRankUpdateTime).TotalMinutes < RankingLastsMinutes;

    public void GetPlayerRankings(QVSDownloadCompletionHandler? handler) =>
        Call("/LadderService/FindUserRanking").Token().Read<QVUserRanking>("FindUserRanking", ranking =>
        {
            (user.UserRanking, totalUsers, totalActiveUsers) = (ranking.Ranking, ranking.TotalUsers, ranking.TotalActiveUsers);
            lastPlayerRankUpdateTime = SharedManager.CurrentTime();
        }).Send(Named(handler, nameof(GetPlayerRankings)));
}
