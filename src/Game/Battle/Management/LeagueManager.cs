namespace Quorvane.Game;

/// <summary>The ranks that players hold by their trophies.</summary>
public partial class LeagueManager : SingletonManager<LeagueManager>
{
    public static List<QVLeague> GetLeagueList() => [.. DesignTables.Leagues.All];

    /// <summary>The highest league for a number of trophies; the first one if there are too few for any.</summary>
    public static QVLeague? GetLeagueForTrophyCount(int trophies)
    {
        var leagues = DesignTables.Leagues.All;
        var found = leagues.FirstOrDefault();
        foreach (var league in leagues)
        {
            if (trophies >= league.MinTrophy && league.MinTrophy > found!.MinTrophy) found = league;
        }
        return found;
    }

    /// <summary>
    /// The next league above this one. Of leagues with the same limit it is the last, while the next one
    /// below is the first.
    /// </summary>
    public static QVLeague? GetNextLeagueFromLeague(QVLeague from) =>
        DesignTables.Leagues.All.Where(l => l.MinTrophy > from.MinTrophy).OrderByDescending(static l => l.MinTrophy)
            .LastOrDefault();

    public static QVLeague? GetBehindLeagueFromLeague(QVLeague from) =>
        DesignTables.Leagues.All.Where(l => l.MinTrophy < from.MinTrophy).MaxBy(static l => l.MinTrophy);
}
