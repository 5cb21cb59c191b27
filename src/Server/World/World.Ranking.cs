using System.Globalization;

namespace Quorvane.Server;

internal sealed partial class World
{
    private const string Players = "select count(*) from records where kind = 'User'";

    /// <summary>How many players there are, and how many of them have more trophies than this.</summary>
    public (int All, int Ahead) Ranking(int trophies) =>
        ((int)store.First<long>(Players), (int)store.First<long>($"{Players} and {Value("Trophy")} > $0", trophies));

    public int PlayersSeenSince(DateTime date) =>
        (int)store.First<long>($"{Players} and substr({After("LastHeartBeatDate")}, 1, 10) >= $0", date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));

    /// <summary>The number that an attribute begins with.</summary>
    private static string Value(string attribute) => $"cast({After(attribute)} as integer)";

    /// <summary>Empty where nothing is written, which means the start value.</summary>
    private static string After(string attribute) => $"iif(instr(text, ' {attribute}=\"'), substr(text, instr(text, ' {attribute}=\"') + {attribute.Length + 3}), '')";
}
