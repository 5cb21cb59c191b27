/*
 * Works out how far the player has come with an achievement design, from the current user, ship
 * and managers, without storing anything. AchievementManager.CheckSyncForAchievement compares the
 * result with the design's goal, to find records that the server should count again. The design's
 * type picks the source, and for some types its id refines the choice; values that depend on rooms
 * go through Built, which filters them for Highest and Count.
 */
namespace Quorvane.Game;

/// <summary>
/// The values that achievements count, read from the player and the ship. Game and server use the same.
/// </summary>
public static class AchievementProgress
{
    /// <summary>
    /// Ids of single designs that are counted differently from others of their type. They must
    /// match the ids in the design table.
    /// </summary>
    private const int JoinFleet = 16, FirstTank = 22, FirstCollector = 24, SecondCollector = 25, FirstExtractor = 26;

    public static int Of(AchievementDesign design)
    {
        var player = CurrentPlayer.Instance;
        // Without a user or a ship nothing can be counted, and the result is 0, as for a type that
        // has no case below.
        if (player.User is not { } user || player.Ship is not { } ship) return 0;
        // Each case gives a number to hold against the goal; Challenge gives only 1 or 0. For
        // Collection, AchievementGoal is the id of the collection and not an amount, and crew of
        // the same root count once: members with the roots 7, 7 and 9 give 2.
        return design.AchievementType switch
        {
            AchievementType.Mining => Highest(ship, RoomType.Storage, ItemType.Mineral),
            AchievementType.Architect => ship.ShipDesign?.ShipLevel ?? 0,
            AchievementType.Crew => ship.TotalOwnedCrewOnShip,
            AchievementType.Offence => user.PVPAttackWins,
            AchievementType.Defence => user.PVPDefenceWins,
            // The goal of joining a fleet is reached with any fleet's id.
            AchievementType.Alliance => design.AchievementDesignId == JoinFleet ? user.AllianceId : user.CrewDonated,
            AchievementType.League => user.Trophy,
            AchievementType.Economy => design.AchievementDesignId switch
            {
                FirstTank => Count(ship, RoomType.Storage, ItemType.Gas, minLevel: 0),
                FirstCollector => Count(ship, RoomType.Gas, ItemType.Gas, minLevel: 0),
                SecondCollector => Count(ship, RoomType.Gas, ItemType.Gas, minLevel: 2),
                _ => 0,
            },
            AchievementType.Driller => design.AchievementDesignId == FirstExtractor
                ? Count(ship, RoomType.Mineral, ItemType.Mineral, minLevel: 0)
                : Highest(ship, RoomType.Mineral, ItemType.Mineral),
            AchievementType.Admiral => user.UnlockedCharacterDesignIds.Count,
            AchievementType.Rank => user.UserRanking,
            AchievementType.SupplyDonation => user.AllianceSupplyDonation,
            AchievementType.Research => ResearchManager.GetTotalCompletedResearch(),
            AchievementType.Collection =>
                ship.Characters.Where(member => member.CharacterDesign?.CollectionDesignId == design.AchievementGoal)
                    .DistinctBy(static member => member.CharacterDesign!.RootCharacterDesignId).Count(),
            AchievementType.AI => Highest(ship, RoomType.Command, ItemType.None),
            AchievementType.Explorer => GalaxyManager.GetTotalExploredSystems(),
            AchievementType.Challenge => ChallengeManager.AchievementSync(design.AchievementDesignId) ? 1 : 0,
            _ => 0,
        };
    }

    /// <summary>
    /// Max throws on an empty sequence of numbers, so DefaultIfEmpty supplies a 0 for a ship
    /// without such a room. Levels 2, 5 and 3 give 5.
    /// </summary>
    private static int Highest(QVShip ship, RoomType type, ItemType makes) =>
        Built(ship, type, makes).Select(static room => room.Level).DefaultIfEmpty().Max();
    /// <summary>
    /// The lowest level is included: with minLevel 2, rooms of levels 1, 2 and 3 give 2.
    /// </summary>
    private static int Count(QVShip ship, RoomType type, ItemType makes, int minLevel) =>
        Built(ship, type, makes).Count(room => room.Level >= minLevel);

    /// <summary>The rooms that were built, including those in store and those being upgraded.</summary>
    private static IEnumerable<QVRoom> Built(QVShip ship, RoomType type, ItemType makes) =>
        ship.Rooms.Where(room => room.RoomStatus != RoomStatus.Building && room.RoomDesign is { } design
            && design.RoomType == type && design.ManufactureType == makes);
}
