using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

internal sealed partial class World
{
    private const string Trophies = "players_by_trophies", Days = "players_by_day";

    /// <summary>Lets a ranking be counted without reading every player.</summary>
    private void IndexRanking() => store.Run($"""
        create index if not exists {Trophies} on records ({Value("Trophy")}) where kind = 'User';
        create index if not exists {Days} on records ({Day("LastHeartBeatDate")}) where kind = 'User';
        """);

    /// <summary>How many players there are, and how many of them have more trophies than this. Starbases are none.</summary>
    public (int All, int Ahead) Ranking(int trophies) =>
        ((int)store.First<long>($"select count(*) - (select count(*) from keys where kind = $0) from records indexed by {Trophies} where kind = 'User' and {Value("Trophy")} >= 0", Keys.Fleet), Count(Trophies, $"{Value("Trophy")} > $0", trophies));

    /// <summary>Players whose trophies lie between two numbers, the nearest to a third first.</summary>
    public List<int> PlayersNear(int least, int most, int trophies, int atMost) => store.All<long>(
        $"select owner from records indexed by {Trophies} where kind = 'User' and {Value("Trophy")} between $0 and $1 order by abs({Value("Trophy")} - $2), id limit $3",
        least, most, trophies, atMost).ConvertAll(static id => (int)id);

    /// <summary>The best players by a number of theirs. Starbases are none.</summary>
    public List<int> Best(string attribute, int from, int atMost) => store.All<long>($"""
        select owner from records {(attribute == nameof(QVUser.Trophy) ? "indexed by " + Trophies : "")} where kind = 'User' and {Value(attribute)} >= 0 and {After("AllianceMembership")} not like 'Starbase"%'
        order by {Value(attribute)} desc, id limit $0 offset $1
        """, atMost, from).ConvertAll(static id => (int)id);

    public int PlayersSeenSince(DateTime date) =>
        Count(Days, $"{Day("LastHeartBeatDate")} >= $0", date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));

    /// <summary>The store would rather read all players than trust such an index by itself.</summary>
    private int Count(string index, string condition, object value) => (int)store.First<long>($"select count(*) from records indexed by {index} where kind = 'User' and {condition}", value);

    /// <summary>The number that an attribute begins with.</summary>
    private static string Value(string attribute) => $"cast({After(attribute)} as integer)";

    private static string Day(string attribute) => $"substr({After(attribute)}, 1, 10)";

    /// <summary>Empty where nothing is written, which means the start value.</summary>
    private static string After(string attribute) => $"iif(instr(text, ' {attribute}=\"'), substr(text, instr(text, ' {attribute}=\"') + {attribute.Length + 3}), '')";
}
