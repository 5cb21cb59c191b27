/*
 * Numbers the one-time hints; each number is a bit position in the account's tip status (Wall sets
 * 1, Research 1L << 5 = 32), so it must stay unique, unchanged and between 0 and 62, the bits that
 * long.MaxValue covers.
 */
namespace Quorvane.Game;

/// <summary>Hints that a player sees once.</summary>
public enum TutorialTip
{
    Wall = 0, Gas = 1, Shield = 2, Missile = 3, Research = 5, Command = 6, AI = 7, Teleport = 8, Condition = 9,
    Action = 10, RemoveRoom = 11, RemoveCrew = 12, Account = 13, DonateTroop = 14, DropShip = 15, PaintShop = 16,
    RepairReactor = 17, LoseImmunity = 18, Gym = 19, HullDamage = 20, Tournament = 21, CrewOrder = 22,
    SpecialAbility = 23, WelcomeGalaxyMap = 24, FirstTravel = 25, FirstExploration = 26, FirstTravelStarting = 27,
    ChatChannels = 28, DragCrewToTeleport = 29, FleetCouncil = 30, ManualCommand = 31, PowerAI = 32, AbilityAI = 33,
    ItemAI = 34, RewardItem = 35, FactionWeapon = 36, SystemInfrastructure = 37, SystemDefenses = 38,
    JoinEngagement = 39, FleetWar = 40, Starbase = 41,
}
