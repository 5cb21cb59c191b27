namespace Quorvane.Game;

/// <summary>The best players, as last received.</summary>
public partial class UserManager
{
    private List<QVUser> topUsers = [], topUsersSeasonal = [];

    public List<QVUser> GetTopUsers() => [.. topUsers];
    public List<QVUser> GetTopUsersSeasonal() => [.. topUsersSeasonal];

    /// <summary>Asks for players by trophies.</summary>
    public void DownloadPlayerLeaderboards(int highest, int lowest, Action<QVServerMessage?>? done) =>
        DownloadRanks("/LadderService/ListUsersByRanking", highest, lowest, players => topUsers = players, done);

    /// <summary>Asks for players by the championship score of the year.</summary>
    public void DownloadPlayerLeaderboardsSeasonal(int from, int to, Action<QVServerMessage?>? done) =>
        DownloadRanks("/LadderService/ListUsersByChampionshipScoreRanking", from, to,
            players => topUsersSeasonal = players, done);

    private void DownloadRanks(string path, int from, int to, Action<List<QVUser>> take,
        Action<QVServerMessage?>? done) =>
            CallByPath(path).With("from", from).With("to", to).Token().ReadList<QVUser>("Users", take).Send(done);
}
