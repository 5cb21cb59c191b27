/*
 * Maps the words used in reward, price and condition texts to currency types, and back, along with
 * how each type is named, formatted and pictured. One table feeds two lookups, by word and by
 * type, which are built once when the class is first used. QVResourceGroup goes through the word
 * lookup to parse an entry, then through the type lookup to write it again or show it. An unknown
 * word gives null, while an unknown type gives an empty record, so only callers with a word have
 * to handle null.
 */
using System.Collections.Frozen;

namespace Quorvane.Game;

/// <summary>
/// Something that the text of a reward, price or condition can count. A new currency needs a line here, and its balance
/// in PaymentHelper and on the server.
/// </summary>
internal sealed record CurrencyInfo(CurrencyType Type, string Word, CurrencyInfo.Rest Follows)
{
    /// <summary>The text that follows the word: "gas:100", "item:12x3", "usertype:3".</summary>
    public enum Rest { Amount, Id, Value }

    /// <summary>
    /// Also the fallback for an achievement that has neither a sprite nor a ribbon.
    /// </summary>
    public const string UnknownPicture = "unknown_Item_icon";

    /// <summary>
    /// Computed once from the constructor's word, so a "with" copy that changes Word would keep the
    /// old prefix.
    /// </summary>
    public string Prefix { get; } = Word + ":";

    /// <summary>Whether rewards and prices can have this. Others appear only in conditions.</summary>
    public bool IsReward { get; init; } = true;

    /// <summary>The name, not yet translated. Designs have names of their own.</summary>
    public string Name { get; init; } = "";

    /// <summary>The name with a quantity, not yet translated.</summary>
    public string Form { get; init; } = "{0} ";
    /// <summary>
    /// The sprite key that SpriteForMember uses when no design supplies the picture. A "research"
    /// entry whose design isn't found falls through to it, but an "item" entry in the same state
    /// gets null.
    /// </summary>
    public string Picture { get; init; } = UnknownPicture;
    public string Description { get; init; } = "";

    /// <summary>
    /// Each Word and each Type must be unique, because a duplicate makes the dictionaries below
    /// throw while the class initializes. Follows decides how a lone number is read: "gas:100" is a
    /// quantity of 100, but "skin:12" is id 12 with quantity 1. IsReward is true unless switched
    /// off, so a word meant only for conditions has to say so. In a reward text such a word is read
    /// as an item without an id: "ai:5" becomes an item entry with id 0 and quantity 5.
    /// </summary>
    public static readonly CurrencyInfo[] All =
    [
        new(CurrencyType.Gas, "gas", Rest.Amount) { Name = "Gas", Form = "{0} Gas", Picture = "iconFuel" },
        new(CurrencyType.Mineral, "mineral",
            Rest.Amount) { Name = "Minerals", Form = "{0} Minerals", Picture = "iconMineral" },
        new(CurrencyType.Vorazir, "vorazir", Rest.Amount)
        {
            Name = "Vorazir", Form = "{0} Vorazir", Picture = "iconCash",
            Description = "Currency accepted all over the galaxy."
        },
        new(CurrencyType.Supply, "supply", Rest.Amount)
        {
            Name = "Supplies", Form = "{0} Supplies", Picture = "Supply_Icon",
            Description = "A currency used for exclusively on Starbases."
        },
        new(CurrencyType.Points, "points",
            Rest.Amount) { Name = "Reward Points", Form = "{0} Reward Points", Picture = "Tour_Point_Icon" },
        new(CurrencyType.PurchasePoints, "purchasePoints",
            Rest.Amount) { Name = "Reward Points", Form = "{0} Reward Points", Picture = "Tour_Point_Icon" },
        new(CurrencyType.Score, "score",
            Rest.Amount) { Name = "Score", Form = "{0} Score", Picture = "TourPoint_Star_icon" },
        new(CurrencyType.XP, "xp", Rest.Amount) { Name = "Xp", Form = "{0} XP", Picture = "Training_XP_icon" },
        new(CurrencyType.PassPoints, "passpoints",
            Rest.Amount) { Name = "Season Points", Form = "{0} Season Points", Picture = "BF_Point" },
        new(CurrencyType.Skin, "skin", Rest.Id) { Name = "Skin", Form = "{0} Skin" },
        new(CurrencyType.Achievement, "achievement", Rest.Id) { Name = "Achievement", Form = "{0} Achievement" },
        new(CurrencyType.Item, "item", Rest.Id), new(CurrencyType.Character, "character", Rest.Id),
        new(CurrencyType.Room, "room", Rest.Id),
        new(CurrencyType.CharacterId, "characterId", Rest.Id), new(CurrencyType.RoomId, "roomId", Rest.Id),
        new(CurrencyType.Research, "research", Rest.Id), new(CurrencyType.Situation, "situation", Rest.Id),

        new(CurrencyType.AI, "ai", Rest.Id) { IsReward = false },
        new(CurrencyType.Event, "event", Rest.Id) { IsReward = false },
        new(CurrencyType.Mission, "mission", Rest.Id) { IsReward = false },
        new(CurrencyType.System, "system", Rest.Id) { IsReward = false },
        new(CurrencyType.BackgroundId, "backgroundId", Rest.Id) { IsReward = false },
        new(CurrencyType.Marker, "marker", Rest.Id) { IsReward = false },
        new(CurrencyType.Promotion, "promotion", Rest.Id) { IsReward = false },
        new(CurrencyType.Trophy, "trophy", Rest.Amount) { IsReward = false },
        new(CurrencyType.SecondsSinceLastPurchase, "secondsSinceLastPurchase", Rest.Amount) { IsReward = false },
        new(CurrencyType.AllRooms, "allrooms", Rest.Id) { IsReward = false },
        new(CurrencyType.AllItems, "allitems", Rest.Id) { IsReward = false },
        new(CurrencyType.AllCharacters, "allcharacters", Rest.Id) { IsReward = false },
        new(CurrencyType.CharactersOfLevel, "charactersoflevel", Rest.Id) { IsReward = false },
        new(CurrencyType.AllCharactersOfLevel, "allcharactersoflevel", Rest.Id) { IsReward = false },
        new(CurrencyType.CharactersOfRarity, "charactersofrarity", Rest.Id) { IsReward = false },
        new(CurrencyType.AllCharactersOfRarity, "allcharactersofrarity", Rest.Id) { IsReward = false },
        new(CurrencyType.UserType, "usertype", Rest.Value) { IsReward = false },
        new(CurrencyType.VIPSeasonPass, "vipseasonpass", Rest.Value) { IsReward = false },
    ];

    /// <summary>
    /// Must stay below All, since static fields are initialized in the order of the text. Matching
    /// is case-sensitive: "characterId" is found, "characterid" isn't.
    /// </summary>
    private static readonly FrozenDictionary<string, CurrencyInfo> ByWord =
        All.ToFrozenDictionary(static info => info.Word);
    /// <summary>
    /// Searches the same dictionary by a slice of text, without allocating a string for the word.
    /// It needs ByWord to be initialized first.
    /// </summary>
    private static readonly FrozenDictionary<string, CurrencyInfo>.AlternateLookup<ReadOnlySpan<char>> BySpan =
        ByWord.GetAlternateLookup<ReadOnlySpan<char>>();
    private static readonly FrozenDictionary<CurrencyType, CurrencyInfo> ByType =
        All.ToFrozenDictionary(static info => info.Type);
    /// <summary>
    /// Stands in for types missing from the table. It isn't in All, so no search by word returns
    /// it, and with IsReward false it is written as an empty entry when the type word is asked for.
    /// </summary>
    private static readonly CurrencyInfo None = new(CurrencyType.Unknown, "", Rest.Value) { IsReward = false };

    /// <summary>
    /// Null for an unknown word; RewardItemTypeStringToEnum turns that into an item.
    /// </summary>
    public static CurrencyInfo? Of(ReadOnlySpan<char> word) => BySpan.TryGetValue(word, out var info) ? info : null;

    /// <summary>Information about a type. It has neither word nor name if no text can count the type.</summary>
    public static CurrencyInfo Of(CurrencyType type) => ByType.GetValueOrDefault(type, None);
}
