/*
 * Names what prices, rewards and limits can count, well beyond money. CurrentPlayer.OwnsFewer
 * checks a limit for Room, Item and Character only, and returns true for the others.
 */
namespace Quorvane.Game;

public enum CurrencyType
{
    Unknown, Gas, Mineral, Vorazir, Item, Supply, Character, Room, Points, Score, Research, AI, Event, Mission, System,
    CharacterId, RoomId, BackgroundId, XP, PurchasePoints, Marker, Promotion, Situation, SecondsSinceLastPurchase,
    AllRooms, PassPoints, AllItems, AllCharacters, CharactersOfLevel, AllCharactersOfLevel, Trophy, CharactersOfRarity,
    AllCharactersOfRarity, Skin, UserType, VIPSeasonPass, Achievement, PowerScore,
}
