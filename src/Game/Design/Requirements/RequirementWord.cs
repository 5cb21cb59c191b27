using System.Collections.Frozen;
using Kind = Quorvane.Game.RequirementConditionType;

namespace Quorvane.Game;

/// <summary>
/// A word for a value of the player or the ship in requirements. A word that ends in a colon is followed by an id.
/// </summary>
/// <param name="Argument">The subject of the condition if neither the id nor the amount names it, such as a
/// resource.</param>
internal sealed record RequirementWord(string Text, Kind Kind, RequirementForm Form, string? Argument = null)
{
    /// <summary>The ids of the items that represent gas and minerals.</summary>
    private const string GasItem = "2", MineralItem = "3";

    /// <summary>The stores of a ship, as <see cref="RequirementNames"/> knows them.</summary>
    private const string MineralStore = "1", GasStore = "2";

    private static readonly FrozenDictionary<string, RequirementWord> All = new RequirementWord[]
    {
        new("gas", Kind.Item, RequirementForm.Amount, GasItem),
        new("mineral", Kind.Item, RequirementForm.Amount, MineralItem),
        new("gascapacity", Kind.Capacity, RequirementForm.Amount, GasStore),
        new("mineralcapacity", Kind.Capacity, RequirementForm.Amount, MineralStore),
        new("vorazir", Kind.Vorazir, RequirementForm.Amount), new("trophy", Kind.Trophies, RequirementForm.Amount),
        new("shiplevel", Kind.ShipLevel, RequirementForm.Amount),
        new("purchaserewardpoints", Kind.Divos, RequirementForm.Amount),
        new("secondssincelastpurchase", Kind.LastPurchase, RequirementForm.Amount),
        new("originalraceid", Kind.Faction, RequirementForm.Choice),
        new("usertype", Kind.UserType, RequirementForm.Choice),
        new("alliancequalifydivisiondesignid", Kind.Division, RequirementForm.Choice),
        new("isvip", Kind.Membership, RequirementForm.State),
        new("item:", Kind.Item, RequirementForm.Count), new("allitems:", Kind.AllItems, RequirementForm.Count),
        new("room:", Kind.Room, RequirementForm.Count), new("allrooms:", Kind.AllRooms, RequirementForm.Count),
        new("character:", Kind.Character, RequirementForm.Count),
        new("allcharacters:", Kind.AllCharacters, RequirementForm.Count),
        new("charactersoflevel:", Kind.CharactersOfLevel, RequirementForm.Count),
        new("allcharactersoflevel:", Kind.AllCharactersOfLevel, RequirementForm.Count),
        new("charactersofrarity:", Kind.CharactersOfRarity, RequirementForm.Count),
        new("allcharactersofrarity:", Kind.AllCharactersOfRarity, RequirementForm.Count),
        new("system:", Kind.SystemExploration, RequirementForm.Count),
        new("marker:", Kind.Marker, RequirementForm.Count),
        new("mission:", Kind.Mission, RequirementForm.Done), new("event:", Kind.Event, RequirementForm.Done),
        new("research:", Kind.Research, RequirementForm.Done), new("promotion:", Kind.Promotion, RequirementForm.Done),
        new("situation:", Kind.Situation, RequirementForm.Done), new("skin:", Kind.Skin, RequirementForm.Done),
        new("vipseasonpass:", Kind.Unknown, RequirementForm.Done),
    }.ToFrozenDictionary(static word => word.Text);

    /// <summary>The word in a variable's name; null if the name has no meaning here.</summary>
    public static RequirementWord? In(string variable) =>
        All.GetValueOrDefault(
            variable.IndexOf(':', StringComparison.Ordinal) is var colon and > 0 ? variable[..(colon + 1)] : variable);

    /// <summary>The id after the word; 0 for words without one, null if it can't be read.</summary>
    public int? IdIn(string variable) => Text[^1] == ':' ? ExpressionHelper.ReadEntry(variable)?.DesignId : 0;
}
