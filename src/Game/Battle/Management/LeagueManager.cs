namespace Quorvane.Game;

/// <summary>The ranks that players hold by their trophies.</summary>
public partial class LeagueManager : SingletonManager<LeagueManager>
{
    public static List<QVLeague> GetLeagueList() => [.. DesignTables.Leagues.All];

    /// <summary>Below the lowest the first one counts.</summary>
    public static QVLeague? GetLeagueForTrophyCount(int trophies) =>
        DesignTables.Leagues.All.Where(l => l.MinTrophy <= trophies).MaxBy(static l => l.MinTrophy) ?? DesignTables.Leagues.All.FirstOrDefault();

    public static QVLeague? GetNextLeagueFromLeague(QVLeague from) => DesignTables.Leagues.All.Where(l => l.MinTrophy > from.MinTrophy).MinBy(static l => l.MinTrophy);
    public static QVLeague? GetBehindLeagueFromLeague(QVLeague from) => DesignTables.Leagues.All.Where(l => l.MinTrophy < from.MinTrophy).MaxBy(static l => l.MinTrophy);
}
