using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Players by trophies, by score and by when they have played, found without reading all records.</summary>
internal sealed partial class World
{
    /// <summary>The championship score that players and fleets had when the year began.</summary>
    private const string AtNewYear = "ScoreAtNewYear";

    /// <summary>
    /// Keeps the values that players are ranked by beside their records, so that counting needs no record. Rebuilt at
    /// each start: a change here reaches every world. What older worlds kept of it in their file is deleted. Starbases
    /// aren't players, and newcomers who haven't chosen a ship yet have no rank.
    /// </summary>
    private void IndexRanking() => store.Run($"""
        drop trigger if exists main.player_saved;
        drop trigger if exists main.player_deleted;
        drop table if exists main.players;
        drop index if exists main.players_by_trophies;
        drop index if exists main.players_by_day;
        create temp table players (id integer primary key, Trophy integer, ScoreOfYear integer, AllianceId integer, Day text, Born text);
        insert into players {Ranked()};
        create index temp.players_by_trophy on players (Trophy);
        create index temp.players_by_score on players (ScoreOfYear, Trophy);
        create index temp.players_by_fleet on players (AllianceId);
        create index temp.players_by_last_day on players (Day);
        create index temp.players_by_first_day on players (Born);
        create temp trigger player_saved after insert on main.records when new.kind = 'User' begin
            delete from players where id = new.id;
            insert into players {Ranked("new.")};
        end;
        create temp trigger player_deleted after delete on main.records when old.kind = 'User' begin
            delete from players where id = old.id;
        end;
        """);

    /// <summary>The number of players, and of those who have more trophies than this.</summary>
    public (int All, int Ahead) Ranking(int trophies) =>
        (PlayersWhere("Trophy >= $0", 0), PlayersWhere("Trophy > $0", trophies));

    /// <summary>The number of a fleet's members, candidates too, and the trophies that they have together.</summary>
    public (int Members, int Trophies) StandingOf(int fleet) =>
        store.Read("select count(*), ifnull(sum(max(Trophy, 0)), 0) from players where AllianceId = $0",
            static row => (row.GetInt32(0), (int)row.GetInt64(1)), fleet)[0];

    /// <summary>Players whose trophies are between two numbers, the nearest to a third first.</summary>
    public List<int> PlayersNear(int min, int max, int trophies, int atMost) => store.All<long>(
        "select id from players where Trophy between $0 and $1 order by abs(Trophy - $2), id limit $3", min, max,
        trophies, atMost).ConvertAll(static id => (int)id);

    /// <summary>
    /// The best players by their trophies. Players without a rank, such as a mission's captain, have less than 0.
    /// </summary>
    public List<int> Best(int from, int atMost) => Best("Trophy desc", from, atMost);

    /// <summary>Players with a rank who hold a key of a kind.</summary>
    public List<int> RankedHolders(string kind) =>
        store.All<long>("select id from players join keys on owner = id where kind = $0 and Trophy >= 0", kind)
            .ConvertAll(static id => (int)id);

    /// <summary>The best players by their score of this year; trophies decide between equals.</summary>
    public List<int> BestOfYear(int from, int atMost) => Best("ScoreOfYear desc, Trophy desc", from, atMost);

    /// <summary>Begins a year: all its scores are 0; the championship score stays.</summary>
    public void BeginYear()
    {
        store.Change("insert into counts select id, $0, 0, ScoreOfYear from players where ScoreOfYear > 0 on conflict do update set count = count + excluded.count",
            AtNewYear);
        store.Change("update players set ScoreOfYear = 0 where ScoreOfYear > 0");
        // Players' scores of the year were added to what they had before. A fleet's score is the whole one.
        store.Change($"""
            insert into counts select owner, $0, 0, {Value(nameof(QVAlliance.ChampionshipScore))} from records where kind = $1
            on conflict do update set count = excluded.count
            """, AtNewYear, RecordKind.Of(typeof(QVAlliance)).Name);
    }

    /// <param name="owner">A player or a fleet.</param>
    public int ScoreAtNewYear(int owner) =>
        (int)store.First<long>("select count from counts where owner = $0 and name = $1 and day = 0", owner, AtNewYear);

    public int PlayersSeenSince(DateTime date) => PlayersWhere("Trophy >= 0 and Day >= $0", Day(date));

    public int PlayersBornOn(DateTime day) => PlayersWhere("Born = $0", Day(day));

    /// <summary>Players whose last day of play so far lies between two dates, the second one not included.</summary>
    public HashSet<long> PlayersLastSeen(DateTime from, DateTime to) =>
        [.. store.All<long>("select id from players where Day >= $0 and Day < $1", Day(from), Day(to))];

    /// <summary>The last day of play of all players; null in a new world.</summary>
    public DateTime? LastDay() => DateTime.TryParse(store.First<string>("select max(Day) from players"),
            CultureInfo.InvariantCulture, out var day)
        ? day
        : null;

    private List<int> Best(string order, int from, int atMost) =>
        store.All<long>($"select id from players where Trophy >= 0 order by {order}, id limit $0 offset $1", atMost,
            from).ConvertAll(static id => (int)id);

    private static string Day(DateTime date) => date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private int PlayersWhere(string condition, object value) =>
        (int)store.First<long>($"select count(*) from players where {condition}", value);

    /// <summary>A world from somebody else could once leave a player's record with another owner.</summary>
    /// <param name="saved">In a trigger: the row that was saved. Otherwise all of them are meant.</param>
    private static string Ranked(string saved = "")
    {
        var text = saved + "text";
        return $"""
            select {saved}id,
                iif({Value(nameof(QVUser.ShipDesignId), text)} > 0, {Value(nameof(QVUser.Trophy), text)}, -1),
                {Value(nameof(QVUser.ChampionshipScore), text)} - ifnull((select count from counts where owner = {saved}id and name = '{AtNewYear}' and day = 0), 0),
                {Value(nameof(QVUser.AllianceId), text)}, substr({After(nameof(QVUser.LastHeartBeatDate), text)}, 1, 10), substr({After(nameof(QVUser.CreationDate), text)}, 1, 10)
            {(saved.Length == 0 ? "from records" : "")} where {saved}kind = 'User' and {saved}owner = {saved}id and {After(nameof(QVUser.AllianceMembership), text)} not like '{AllianceMembership.Starbase}"%'
            """;
    }

    /// <summary>The number that an attribute begins with.</summary>
    private static string Value(string attribute, string text = "text") => $"cast({After(attribute, text)} as integer)";

    /// <summary>
    /// The text of a record from an attribute's value on. Empty if nothing is written, which means the initial value.
    /// </summary>
    private static string After(string attribute, string text = "text") =>
        $"iif(instr({text}, ' {attribute}=\"'), substr({text}, instr({text}, ' {attribute}=\"') + {attribute.Length + 3}), '')";
}
