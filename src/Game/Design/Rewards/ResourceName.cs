/*
 * Maps the word before the colon in a reward or cost text to its CurrencyType and back, using one
 * table that feeds two frozen dictionaries.
 */
using System.Collections.Frozen;

namespace Quorvane.Game;

/// <summary>What stands before the colon of a reward or cost entry. After an id type a bare number is an id, else a quantity.</summary>
internal sealed record ResourceName(string Text, CurrencyType Type, bool IsId)
{
    /// <summary>
    /// Must stay above the two dictionaries, because static initializers run in textual order and
    /// both read it. Neither a text nor a type may appear twice: the duplicate key would throw
    /// while the class is being initialized.
    /// </summary>
    private static readonly ResourceName[] All =
    [
        new("gas", CurrencyType.Gas, false), new("mineral", CurrencyType.Mineral, false), new("vorazir", CurrencyType.Vorazir, false),
        new("item", CurrencyType.Item, true), new("supply", CurrencyType.Supply, false), new("character", CurrencyType.Character, true),
        new("room", CurrencyType.Room, true), new("points", CurrencyType.Points, false), new("score", CurrencyType.Score, false),
        new("research", CurrencyType.Research, true), new("characterId", CurrencyType.CharacterId, true), new("roomId", CurrencyType.RoomId, true),
        new("xp", CurrencyType.XP, false), new("purchasePoints", CurrencyType.PurchasePoints, false), new("situation", CurrencyType.Situation, false),
        new("passpoints", CurrencyType.PassPoints, false), new("skin", CurrencyType.Skin, true), new("achievement", CurrencyType.Achievement, true),
    ];

    private static readonly FrozenDictionary<string, ResourceName> ByText = All.ToFrozenDictionary(static name => name.Text);
    private static readonly FrozenDictionary<CurrencyType, ResourceName> ByType = All.ToFrozenDictionary(static name => name.Type);

    /// <summary>
    /// The match is exact and case-sensitive: "gas" finds its row, while "Gas" gives null. So does
    /// "ai", which has no row.
    /// </summary>
    public static ResourceName? Of(string text) => ByText.GetValueOrDefault(text);

    /// <summary>Entries of "ai" are only written.</summary>
    public static string? Of(CurrencyType type) => type == CurrencyType.AI ? "ai" : ByType.GetValueOrDefault(type)?.Text;
}
