/*
 * Selects the name lookup and the sentence for a condition; Set marks a group, Mixed a calculation
 * with several values, Unknown an undescribed condition.
 */
namespace Quorvane.Game;

/// <summary>The subjects that a condition can have.</summary>
public enum RequirementConditionType
{
    Unknown, Set, Mixed, Room, Vorazir, Item, Divos, Faction, Division, Membership, ShipLevel, Capacity, Mission, Event,
    SystemExploration, Research, Marker, Character, Promotion, Situation, LastPurchase, AllRooms, AllCharacters,
    AllItems, CharactersOfLevel, AllCharactersOfLevel, Trophies, CharactersOfRarity, AllCharactersOfRarity, Skin,
    UserType,
}
