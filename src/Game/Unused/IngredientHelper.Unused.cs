/*
 * Turns item texts into NamedItem values and quantities back into text. The list reader splits at
 * '|' and hands each entry to the single reader; the dictionary reader sums what the list reader
 * returns. The way back writes only ids and quantities, without prefix or bonus. Numbers are read
 * and written in the invariant culture, so the device's language doesn't change the format.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>Reads texts that name items with their quantities: "item:123x4|55(Attack,2.5)x3".</summary>
public static class IngredientHelper
{
    private const string Prefix = "item:";

    public static NamedItem ItemDesignXQuantityFromString(string text)
    {
        text = Bare(text);
        var times = text.IndexOf('x', StringComparison.Ordinal);
        var open = text.IndexOf('(', StringComparison.Ordinal);
        // Without an 'x' the whole text is the id and the quantity is 1: "123" is one of item 123.
        if (times < 1) return new(ItemManager.GetItemDesignByID(Number(text)), 1);
        var quantity = Number(text[(times + 1)..]);
        if (open < 1) return new(ItemManager.GetItemDesignByID(Number(text[..times])), quantity);

        // For "55(Attack,2.5)x3", open is 2, comma 9, close 13 and times 14: item 55, quantity 3,
        // bonus Attack, value 2.5.
        var comma = text.IndexOf(',', StringComparison.Ordinal);
        var close = text.IndexOf(')', StringComparison.Ordinal);
        var bonus = comma > open ? Enum.Parse<EnhancementType>(text[(open + 1)..comma]) : EnhancementType.None;
        var value = close > comma ? double.Parse(text[(comma + 1)..close], CultureInfo.InvariantCulture) : 0;
        return new(ItemManager.GetItemDesignByID(Number(text[..open])), quantity, bonus, value);
    }

    public static List<NamedItem> ItemDesignXQuantityListFromString(string text) =>
        Bare(text) is { Length: > 0 } list ? [.. list.Split('|').Select(ItemDesignXQuantityFromString)] : [];

    /// <summary>
    /// Adds up quantities, in the order in which the designs first appear. An unknown design is an error.
    /// </summary>
    public static OrderedDictionary<ItemDesign, int> ItemDesignXQuantityDictionaryFromString(string text)
    {
        var totals = new OrderedDictionary<ItemDesign, int>();
        foreach (var (design, quantity, _, _) in ItemDesignXQuantityListFromString(text))
        {
            // The list reader lets an unknown design through as null, which can't serve as a key
            // here.
            if (design == null) throw new FormatException($"{text} names an unknown item.");
            // Setting a key again keeps its place: "5x2|7x1|5x3" gives 5 for item 5, then 1 for
            // item 7.
            totals[design] = totals.GetValueOrDefault(design) + quantity;
        }
        return totals;
    }

    public static string GenerateItemDesignXQuantityStringFromDictionary(
        IEnumerable<KeyValuePair<ItemDesign, int>>? quantities) =>
            string.Join('|', (quantities ?? []).Select(static entry => string.Create(CultureInfo.InvariantCulture,
                $"{entry.Key.ItemDesignId}x{entry.Value}")));

    private static string Bare(string text) =>
        text.StartsWith(Prefix, StringComparison.Ordinal) ? text[Prefix.Length..] : text;
    /// <summary>
    /// Throws on empty or non-numeric text and on numbers beyond the range of int.
    /// </summary>
    private static int Number(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
}
