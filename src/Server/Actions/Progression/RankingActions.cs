using Quorvane.Game;

namespace Quorvane.Server;

internal static class RankingActions
{
    private const int MaxListed = 100;
    private static readonly TimeSpan Active = TimeSpan.FromDays(30);

    /// <summary>
    /// Players with the same number of trophies share a place. The world's own captains never log in, yet always play.
    /// </summary>
    [Action("/LadderService/FindUserRanking")]
    public static Reply FindUserRanking(Ask ask)
    {
        var active = ask.World.Captains.Ranked.Count + ask.World.PlayersSeenSince(ask.Now - Active);
        var (all, ahead) = ask.World.Ranking(ask.Player.Trophy);
        return new Reply().With("Ranking", ahead + 1).With("TotalUsers", all).With("TotalActiveUsers", active)
            .With("LastCachedTime", ask.Now);
    }

    [Action("/LadderService/ListUsersByRanking")]
    public static Reply ListByTrophies(Ask ask) => new() { { "Users", Listed(ask, ask.World.Best) } };

    /// <summary>This year's ranking: scores from earlier years don't count.</summary>
    [Action("/LadderService/ListUsersByChampionshipScoreRanking")]
    public static Reply ListByScore(Ask ask)
    {
        var users = Listed(ask, ask.World.BestOfYear);
        foreach (var user in users) user.ChampionshipScore -= ask.World.ScoreAtNewYear(user.Id);
        return new() { { "Users", users } };
    }

    /// <summary>Places count from 1; 0 is the same.</summary>
    private static List<QVUser> Listed(Ask ask, Func<int, int, List<int>> best)
    {
        ask.World.Captains.MakeIfMissing();
        var first = Math.Max(1, ask.Int("from"));
        return [.. best(first - 1, Math.Clamp(ask.Int("to") - first + 1, 0, MaxListed)).Select(ask.World.User)
            .OfType<QVUser>()];
    }
}
