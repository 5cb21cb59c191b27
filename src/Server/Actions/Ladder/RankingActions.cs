/*
 * Tells the player's place on the ladder, one more than the number of players ahead, along with
 * the counts of all players and of those seen within 30 days.
 */
using Quorvane.Game;

namespace Quorvane.Server;

internal static class RankingActions
{
    private static readonly TimeSpan Active = TimeSpan.FromDays(30);

    /// <summary>Players with the same number of trophies share a place.</summary>
    [Action("/LadderService/FindUserRanking")]
    public static Reply FindUserRanking(Ask ask)
    {
        var (all, ahead) = ask.World.Ranking(ask.Player.Trophy);
        return new Reply().With("Ranking", ahead + 1).With("TotalUsers", all).With("TotalActiveUsers", ask.World.PlayersSeenSince(ask.Now - Active)).With("LastCachedTime", ask.Now);
    }
}
