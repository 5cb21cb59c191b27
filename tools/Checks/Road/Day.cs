using System.Globalization;

namespace Quorvane.Checks;

/// <summary>What one day has brought, and what it leaves to look forward to.</summary>
internal sealed class Day(int number)
{
    public int Number => number;
    public int Played { get; set; }

    /// <summary>What the player has never had or reached before.</summary>
    public List<string> News { get; } = [];

    /// <summary>In the evening: what is under way, and what the player saves for.</summary>
    public List<string> Ahead { get; set; } = [];

    /// <summary>Vorazir, by where it came from.</summary>
    public Dictionary<Purse, int> Earned { get; } = [];

    /// <summary>Vorazir, by what it went for.</summary>
    public Dictionary<string, int> Spent { get; } = [];

    public void Book(Offer offer, int vorazir)
    {
        if (vorazir > 0) Earned[offer.Purse] = Earned.GetValueOrDefault(offer.Purse) + vorazir;
        else if (vorazir < 0) Spent[offer.What] = Spent.GetValueOrDefault(offer.What) - vorazir;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"day {number}: {Played / 60} min, vorazir +{Earned.Values.Sum()} -{Spent.Values.Sum()}; new: {List(News)}; looks forward to: {List(Ahead)}");

    private static string List(List<string> things) => things.Count > 0 ? string.Join(", ", things) : "nothing";
}
