/*
 * Turns entries such as "item:12x3" into a type, an amount and an id, and back into text. Reading
 * goes from the list to the single entry, which asks for type, amount and id in turn; these look
 * up the word before the colon in CurrencyInfo, whose Follows tells how to read the rest. The
 * writing methods change the amounts of a parsed list and pass it to WriteList, which drops what
 * it can't write. The class keeps no state, and numbers are read and written in the invariant
 * culture.
 */
using System.Globalization;
using System.Text;

namespace Quorvane.Game;

/// <summary>
/// Reads and writes the compact entries of rewards, costs and
/// conditions: "vorazir:100|item:12x3|charactersoflevel:40>=3".
/// </summary>
public static class Currency
{
    /// <summary>
    /// The item that still pays out in the legendary league when the multiplier is below 1. From 1
    /// upwards it is handled like other items and keeps its amount unscaled.
    /// </summary>
    private const int LegendaryItem = 563;

    // "shiphp:" has an amount but no type of its own.
    private const string ShipHp = "shiphp:";

    /// <summary>
    /// The signs of two characters must come before those of one. In "40&gt;=3" a search for "&gt;"
    /// first would leave "=3", which is no number.
    /// </summary>
    private static readonly string[] Comparisons = ["<=", ">=", "==", "<", ">", "="];

    /// <summary>
    /// A missing colon, a colon at the very start and an unknown word all throw an
    /// ArgumentException.
    /// </summary>
    public static CurrencyType GetCurrencyTypeFromString(string currencyString) =>
        Find(currencyString)?.Type ?? throw Unknown(currencyString);

    /// <summary>
    /// An entry with an id but no separator counts as one: "item:12" gives 1, "item:12x3" gives 3.
    /// An unknown word gives 0 here, while GetCurrencyTypeFromString throws for it.
    /// </summary>
    public static int GetCurrencyAmountFromString(string currencyString)
    {
        if (currencyString.StartsWith(ShipHp, StringComparison.Ordinal)) return Number(currencyString[ShipHp.Length..]);
        if (Find(currencyString) is not { } entry || entry.Follows == CurrencyInfo.Rest.Value) return 0;
        if (entry.Follows == CurrencyInfo.Rest.Amount) return Number(currencyString[entry.Prefix.Length..]);
        var rest = currencyString[entry.Prefix.Length..];
        // The pattern only matches if a separator was found. For "12x3" it is at 2 with length 1,
        // so the number starts at 3.
        return Separator(rest) is var (at, length) ? Number(rest[(at + length)..]) : 1;
    }

    /// <summary>
    /// The type must be the one that the text names, because the length of its name decides where
    /// the id starts. For Item, "item:12x3" loses 5 characters and the id is the 12 before the "x".
    /// </summary>
    public static int GetDesignIdFromString(string currencyString, CurrencyType currencyType)
    {
        if (currencyType == CurrencyType.Unknown || CurrencyInfo.Of(currencyType).Follows == CurrencyInfo.Rest.Amount)
            return 0;
        // The word before the colon is the type's name.
        var rest = currencyString[(currencyType.ToString().Length + 1)..];
        return Number(Separator(rest) is var (at, _) ? rest[..at] : rest);
    }

    /// <summary>Reads an entry; null for an empty text.</summary>
    /// <param name="usedForBattlePass">Changes nothing: the battle pass writes its entries like all others.</param>
    public static (CurrencyType Type, int Amount, int DesignId)? GetCurrencyFromString(string? currencyString,
        bool usedForBattlePass = false)
    {
        if (string.IsNullOrEmpty(currencyString)) return null;
        // The type comes first, so that an unknown word throws instead of passing as an amount of
        // 0.
        var type = GetCurrencyTypeFromString(currencyString);
        return (type, GetCurrencyAmountFromString(currencyString), GetDesignIdFromString(currencyString, type));
    }

    public static List<(CurrencyType Type, int Amount, int DesignId)> GetCurrencyListFromString(string? currencyString)
    {
        var list = new List<(CurrencyType, int, int)>();
        // A null text becomes one empty piece, and empty pieces are skipped, so "" and "a||b" need
        // no special case. Repeated types stay separate entries in the order of the text. One
        // unknown word makes the whole call throw.
        foreach (var piece in (currencyString ?? "").Split('|'))
        {
            if (GetCurrencyFromString(piece) is { } entry) list.Add(entry);
        }
        return list;
    }

    public static string SetCurrencyAmountFromString(string currencyString, int newAmount)
    {
        // Entries that carry a plain value have no amount to replace, so they are refused, as are
        // unknown words.
        if (Find(currencyString) is not { Follows: not CurrencyInfo.Rest.Value } entry
                || entry.Type == CurrencyType.SecondsSinceLastPurchase)
            throw Unknown(currencyString);
        var amount = newAmount.ToString(CultureInfo.InvariantCulture);
        if (entry.Follows == CurrencyInfo.Rest.Amount) return entry.Prefix + amount;
        var rest = currencyString[entry.Prefix.Length..];
        // The id and its separator are kept, so with 5 "item:12x3" becomes "item:12x5", and a ">="
        // stays a ">=". An entry without a separator gets one: "item:12" becomes "item:12x5".
        return Separator(rest) is var (at, length)
            ? string.Concat(entry.Prefix, rest.AsSpan(0, at + length), amount)
            : $"{currencyString}x{amount}";
    }

    public static string GetCurrencyTagForCurrencyType(CurrencyType currencyType) =>
        CurrencyInfo.Of(currencyType) is { Word.Length: > 0 } info
            ? info.Prefix
            : throw new ArgumentException("GetCurrencyTagForCurrencyType: Unsupported Currency");

    public static Dictionary<CurrencyType, int> Add(Dictionary<CurrencyType, int> cost1,
        Dictionary<CurrencyType, int> cost2) => Combine(cost1, cost2, sign: 1);
    /// <summary>
    /// A type that only cost2 has comes out negative, and a difference of 0 stays in the result as
    /// an entry.
    /// </summary>
    public static Dictionary<CurrencyType, int> Minus(Dictionary<CurrencyType, int> cost1,
        Dictionary<CurrencyType, int> cost2) => Combine(cost1, cost2, sign: -1);

    public static string ReturnStringFromTupleListWithMultiplier(string? rewardString, double multiplier,
        bool usedForLegendaryLeague = false) =>
            ReturnStringFromTupleListWithMultiplier(GetCurrencyListFromString(rewardString), multiplier,
                usedForLegendaryLeague);

    public static string ReturnStringFromTupleListWithMultiplier(
        List<(CurrencyType Type, int Amount, int DesignId)>? list,
        double multiplier, bool usedForLegendaryLeague = false)
    {
        // The cast cuts off the fraction: 5 at 0.5 gives 2, and 1 at 0.5 gives 0, which WriteList
        // then leaves out. The product is clamped first because it may not fit an int.
        int Scaled(int amount) => (int)Math.Clamp(amount * multiplier, int.MinValue, int.MaxValue);
        // With the flag, only XP follows the multiplier at any value: at 1.5, 100 XP become 150
        // while 100 gas stay 100. At 0.5 the gas is dropped. Types that the switch doesn't name
        // are dropped at any multiplier.
        if (!usedForLegendaryLeague) return WriteList(list, e => Scaled(e.Amount));
        // In the legendary league a good fight brings all the loot, any other only the league's own item.
        return WriteList(list, e => e.Type switch
        {
            CurrencyType.XP => Scaled(e.Amount),
            CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Item when multiplier >= 1 => e.Amount,
            CurrencyType.Item when e.DesignId == LegendaryItem => Scaled(e.Amount),
            _ => null,
        });
    }

    /// <param name="multiplier">Added to each amount, whatever its name says.</param>
    /// <param name="usedForLegendaryLeague">Changes nothing here.</param>
    public static string ReturnStringFromTupleListWithAddition(string? rewardString, int multiplier,
        bool usedForLegendaryLeague = false) =>
            ReturnStringFromTupleListWithAddition(GetCurrencyListFromString(rewardString), multiplier,
                usedForLegendaryLeague);

    /// <param name="multiplier">Added to each amount, whatever its name says.</param>
    /// <param name="usedForLegendaryLeague">Changes nothing here.</param>
    public static string ReturnStringFromTupleListWithAddition(
        List<(CurrencyType Type, int Amount, int DesignId)>? list,
        int multiplier, bool usedForLegendaryLeague = false) =>
            WriteList(list, e => unchecked(e.Amount + multiplier));

    /// <summary>
    /// Writes entries. Amounts of less than 1 are left out, and so are types that have no rule here. Crew, rooms, skins
    /// and achievements are written without an amount.
    /// </summary>
    private static string WriteList(List<(CurrencyType Type, int Amount, int DesignId)>? list,
        Func<(CurrencyType Type, int Amount, int DesignId), int?> amountOf)
    {
        var text = new StringBuilder();
        foreach (var entry in list ?? [])
        {
            // Null from the function means that the entry is left out, even for types that are
            // written without an amount.
            if (amountOf(entry) is not { } amount) continue;
            var written = entry.Type switch
            {
                CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Vorazir or CurrencyType.Supply
                    or CurrencyType.Points or CurrencyType.Score
                    or CurrencyType.XP or CurrencyType.SecondsSinceLastPurchase => amount < 1 ? null : Text(amount),
                CurrencyType.Item or CurrencyType.Situation =>
                    amount < 1 ? null : $"{Text(entry.DesignId)}x{Text(amount)}",
                CurrencyType.Character or CurrencyType.Room or CurrencyType.Skin or CurrencyType.Achievement =>
                    Text(entry.DesignId),
                _ => null,
            };
            if (written == null) continue;
            // The bar depends on the text so far and not on the position in the list, so skipped
            // entries leave no empty piece behind.
            if (text.Length > 0) text.Append('|');
            text.Append(GetCurrencyTagForCurrencyType(entry.Type)).Append(written);
        }
        return text.ToString();
    }

    private static Dictionary<CurrencyType, int> Combine(Dictionary<CurrencyType, int> cost1,
        Dictionary<CurrencyType, int> cost2, int sign)
    {
        // The sum starts as a copy, so neither of the callers' dictionaries changes.
        var sum = new Dictionary<CurrencyType, int>(cost1);
        foreach (var (type, amount) in cost2) sum[type] = sum.GetValueOrDefault(type) + sign * amount;
        return sum;
    }

    /// <summary>
    /// Only the first colon counts, and there must be a word before it.
    /// </summary>
    private static CurrencyInfo? Find(string entry) =>
        entry.IndexOf(':', StringComparison.Ordinal) is > 0 and var end ? CurrencyInfo.Of(entry.AsSpan(0, end)) : null;

    /// <summary>
    /// Finds the end of the id: at an "x", otherwise at the first comparison; null if the entry is only an id.
    /// </summary>
    private static (int At, int Length)? Separator(string rest)
    {
        // An "x" wins over a comparison wherever it stands, so the signs are only tried on texts
        // without one.
        if (rest.IndexOf('x') is var x and >= 0) return (x, 1);
        foreach (var sign in Comparisons)
        {
            // The order of the signs decides, not their place in the text.
            if (rest.IndexOf(sign, StringComparison.Ordinal) is var at and >= 0) return (at, sign.Length);
        }
        return null;
    }

    /// <summary>
    /// Throws for an empty text, for anything but a whole number, and for one that doesn't fit an
    /// int.
    /// </summary>
    private static int Number(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
    private static ArgumentException Unknown(string entry) => new("Cannot identify currency from:" + entry);
}
