namespace Quorvane.Game;

/// <summary>The best players, as they came last.</summary>
public partial class UserManager
{
    public List<QVUser> TopPlayers { get; private set; } = [];
    public List<QVUser> SeasonalTopPlayers { get; private set; } = [];

    /// <summary>By trophies. Only an answer calls back.</summary>
    public void DownloadTopPlayers(int from, int to, CompletionHandler? done) => Rank("/LadderService/ListUsersByRanking", from, to, players => TopPlayers = players, done);

    /// <summary>By the championship score of the year.</summary>
    public void DownloadSeasonalTopPlayers(int from, int to, CompletionHandler? done) =>
        Rank("/LadderService/ListUsersByChampionshipScoreRanking", from, to, players => SeasonalTopPlayers = players, done);

    private void Rank(string path, int from, int to, Action<List<QVUser>> take, CompletionHandler? done) =>
        Call(path, path[(path.LastIndexOf('/') + 1)..]).With("from", from).With("to", to).Token().ReadList<QVUser>("Users", take).Send((_, success, _) =>
        {
            if (success) done?.Invoke();
        });
}
