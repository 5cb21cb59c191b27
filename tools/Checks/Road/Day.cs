using System.Globalization;

namespace Quorvane.Checks;

/// <summary>The results of one day of play, and the things to look forward to after it.</summary>
internal sealed class Day(int number)
{
    public int Number => number;
    public int Played { get; set; }

    /// <summary>Things that the player has never had or reached before.</summary>
    public List<string> News { get; } = [];

    /// <summary>Things that are under way in the evening, and those that the player saves for.</summary>
    public List<string> Ahead { get; set; } = [];

    /// <summary>Vorazir, by where it came from.</summary>
    public Dictionary<Purse, int> Earned { get; } = [];

    /// <summary>Vorazir, by what it went for.</summary>
    public Dictionary<string, int> Spent { get; } = [];

    public void Book(Offer offer, int vorazir)
    {
        if (vorazir > 0) Earn(offer.Purse, vorazir);
        else if (vorazir < 0) Spent[offer.What] = Spent.GetValueOrDefault(offer.What) - vorazir;
    }

    public void Earn(Purse purse, int vorazir) => Earned[purse] = Earned.GetValueOrDefault(purse) + vorazir;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"day {number}: {Played / 60} min, vorazir +{Earned.Values.Sum()} -{Spent.Values.Sum()}; new: {List(News)}; looks forward to: {List(Ahead)}");

    private static string List(List<string> things) => things.Count > 0 ? string.Join(", ", things) : "nothing";
}
