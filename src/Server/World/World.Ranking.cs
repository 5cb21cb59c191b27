using System.Globalization;

namespace Quorvane.Server;

internal sealed partial class World
{
    private const string Players = "select count(*) from records where kind = 'User'";

    /// <summary>Lets a ranking be counted without reading every player.</summary>
    private void IndexRanking() => store.Run($"""
        create index if not exists players_by_trophies on records ({Value("Trophy")}) where kind = 'User';
        create index if not exists players_by_day on records ({Day("LastHeartBeatDate")}) where kind = 'User';
        """);

    /// <summary>How many players there are, and how many of them have more trophies than this.</summary>
    public (int All, int Ahead) Ranking(int trophies) =>
        ((int)store.First<long>(Players), (int)store.First<long>($"{Players} and {Value("Trophy")} > $0", trophies));

    public int PlayersSeenSince(DateTime date) =>
        (int)store.First<long>($"{Players} and {Day("LastHeartBeatDate")} >= $0", date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));

    /// <summary>The number that an attribute begins with.</summary>
    private static string Value(string attribute) => $"cast({After(attribute)} as integer)";

    private static string Day(string attribute) => $"substr({After(attribute)}, 1, 10)";

    /// <summary>Empty where nothing is written, which means the start value.</summary>
    private static string After(string attribute) => $"iif(instr(text, ' {attribute}=\"'), substr(text, instr(text, ' {attribute}=\"') + {attribute.Length + 3}), '')";
}
