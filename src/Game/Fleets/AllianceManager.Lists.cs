namespace Quorvane.Game;

/// <summary>Lists of fleets and of their members.</summary>
public sealed partial class AllianceManager
{
    /// <summary>
    /// Fetches the leading fleets: in a tournament's finals, the fleets of its divisions, otherwise a range of all, by
    /// trophies.
    /// </summary>
    public void DownloadAllianceLeaderboards(int skip, int take, Action<QVServerMessage?>? done)
    {
        var call = TournamentManager.IsLastTournamentPhase
            ? Call("/AllianceService/ListAlliancesWithDivision")
            : Call("/AllianceService/ListAlliancesByRanking").With("skip", skip).With("take", take);
        topAlliances = [];
        call.ReadList<QVAlliance>("Alliances", static fleets => Instance.topAlliances = fleets).Send(done);
    }

    public void DownloadAllianceLeaderboardsSeasonal(int from, int to, Action<QVServerMessage?>? done)
    {
        topAlliancesSeasonal = [];
        Call("/AllianceService/ListAlliancesByChampionshipScoreRanking").With("from", from).With("to", to).Token()
            .ReadList<QVAlliance>("Alliances", static fleets => Instance.topAlliancesSeasonal = fleets)
            .Send(done);
    }

    /// <summary>
    /// Fetches a fleet and its members, sorted by rank and then by trophies. If news of the player's own fleet has
    /// overtaken the list, the list is fetched again: it would undo a new rank.
    /// </summary>
    public void DownloadAllianceMembers(Action<QVServerMessage?, QVAlliance?, List<QVUser>> del, int allianceId,
        int skip, int take)
    {
        QVAlliance? fleet = null;
        var members = new List<QVUser>();
        var isOld = false;
        Call("/AllianceService/ListUsers2", "ListUsers").With("allianceId", allianceId).With("skip", skip)
            .With("take", take).Token()
            .Read<QVAlliance>("Alliance", found => fleet ??= found).Read<QVUser>("User", members.Add)
            .ReadList<QVMessage>("Messages", lines =>
            {
                if (Instance.PlayerQvAlliance?.AllianceId != allianceId) return;
                foreach (var line in lines) MessageManager.Instance.AddNewMessage(line, isPusher: false);
            })
            .Then(() => isOld = Received.IsNewer(Math.Max(latestFleetNews, latestMemberNews)))
            .Send(failure =>
            {
                if (isOld) DownloadAllianceMembers(del, allianceId, skip, take);
                else
                    del(failure, fleet ?? members.FirstOrDefault()?.Alliance,
                        [.. members.OrderByDescending(static member => member.AllianceMembership)
                            .ThenByDescending(static member => member.Trophy)]);
            });
    }

    /// <summary>Finds fleets by a part of their name. Without a name the server suggests some.</summary>
    /// <param name="failed">Called instead of the other callback if there was no answer, or a refusal.</param>
    public void SearchAlliances(Action<List<QVAlliance>> del, string name, int skip, int take,
        Action<QVServerMessage>? failed = null)
    {
        var found = new List<QVAlliance>();
        Call("/AllianceService/SearchAlliances").With("name", name).With("skip", skip).With("take", take).Token()
            .Read<QVAlliance>("Alliance", found.Add).Send(failure =>
            {
                if (failure != null && failed != null) failed(failure);
                else del(found);
            });
    }

    public void GetAlliance(int allianceId, Action<QVServerMessage?, QVAlliance?>? endAction) =>
        RequestRecord(Call("/AllianceService/GetAlliance").With("allianceId", allianceId).Token(), "Alliance",
            endAction);

    public void GetAllianceUser(int userId, Action<QVServerMessage?, QVUser?>? endAction) =>
        RequestRecord(Call("/AllianceService/GetUser").With("userId", userId).Token(), "User", endAction);

    /// <summary>Asks which member is logged in as the fleet's starbase; null if none is.</summary>
    public void GetCurrentStarbaseUser(int starbaseUserId, Action<QVServerMessage?, QVUser?>? endAction) =>
        RequestRecord(
            Call("/AllianceService/GetControllingStarbaseUser").With("starbaseUserId", starbaseUserId).Token(), "User",
            endAction);

    /// <summary>Fetches one record, and passes it on.</summary>
    /// <param name="take">Called with the record, even if the caller of this method is gone.</param>
    private static void RequestRecord<T>(ServerCall call, string element, Action<QVServerMessage?, T?>? endAction,
        Action<T>? take = null) where T : QVObject
    {
        T? found = null;
        call.Read<T>(element, record =>
        {
            found ??= record;
            take?.Invoke(record);
        }).Send(failure => endAction?.Invoke(failure, found));
    }
}
