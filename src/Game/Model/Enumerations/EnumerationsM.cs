/*
 * Defines the choices for map markers, market filters, messages, missiles, missions and modules,
 * plus two tables of per-level amounts. MarkerFlag and MissionDesignFlag are bit sets, while
 * MaximumRewardCap and MineralRewardsForStarBattle keep the amount as the member's value. The
 * other enums count from zero, and MessageType alone is bound to a JSON converter.
 */
using System.Text.Json.Serialization;

namespace Quorvane.Game;

public enum MapEventType
{
    None,
}

/// <summary>
/// CreateMarkerIfExists (16) and CreateMarkerIfExistsKeepExisting (32) are separate bits, so
/// setting the second does not set the first.
/// </summary>
[Flags]
public enum MarkerFlag
{
    None = 0, Global = 1, User = 2, DisplayOnMission = 4, DisplayOnSystemInfo = 8, CreateMarkerIfExists = 16,
    CreateMarkerIfExistsKeepExisting = 32, UseTravelMultiplier = 64, DeleteShipIdAfterDefeat = 128,
}

public enum MarkerType
{
    None, MissionObjective, CombatObjective, Mining, NPCShip, Casino, MerchantShip, Engagement,
}

public enum MarketFilterBlueprintType
{
    All, Room, Ship, AI,
}

public enum MarketFilterConsumableType
{
    All, SpeedUps, Immunity, Training, Xp, Situation, Other,
}

public enum MarketFilterCosmeticType
{
    All, Sticker, Room, Ship,
}

public enum MarketFilterEquipmentType
{
    All, Head, Body, Legs, Weapon, Accessory, Pet,
}

/// <summary>
/// In the MarketFilter enums All is zero, so a filter left unset reads as All.
/// </summary>
public enum MarketFilterItemCategory
{
    All, Equipment, Resources, Consumables, Rewards, Modules, Cosmetics, Blueprints,
}

public enum MarketFilterModuleType
{
    All, Trap, Barrier, Sprinkler, Turret,
}

public enum MarketFilterResourceType
{
    All, Mineral, Gas, Material,
}

public enum MarketFilterRewardType
{
    All, Lottery, Loot,
}

public enum MatchingStatus
{
    Unknown, Excluded, Inactive, Active,
}

/// <summary>
/// Level1 and Level2 both hold 60, and Level12 and Level13 both hold 120000, so a level cannot be
/// recovered from its amount.
/// </summary>
public enum MaximumRewardCap
{
    Level1 = 60, Level2 = 60, Level3 = 360, Level4 = 2040, Level5 = 7200, Level6 = 15000, Level7 = 28000, Level8 = 32500,
    Level9 = 60000, Level10 = 77000, Level11 = 100000, Level12 = 120000, Level13 = 120000,
}

/// <summary>
/// The converter writes the member name, so Alliance goes out as "Alliance" and not as 3. Renaming
/// a member changes the JSON, while reordering changes just the numeric values.
/// </summary>
[JsonConverter(typeof(JsonStringEnumConverter))]
public enum MessageType
{
    Public, Private, System, Alliance, Moments, Market, Catalog, Battle, Tournament, Mission, Task, Global, NoviceTask,
}

/// <summary>
/// From Level8 on, the amount rises at every second level: 100000, 110000 and 120000 each serve two
/// levels.
/// </summary>
public enum MineralRewardsForStarBattle
{
    Level1 = 2000, Level2 = 3000, Level3 = 5000, Level4 = 8000, Level5 = 25000, Level6 = 50000, Level7 = 90000, Level8 = 100000,
    Level9 = 100000, Level10 = 110000, Level11 = 110000, Level12 = 120000, Level13 = 120000,
}

public enum MissileEffect
{
    None, Slow, Weaken, Break, Hack, Pierce, PoisonCrew, PoisonRoom,
}

public enum MissileType
{
    Laser, Rocket, LongDistanceMissile, Teleport,
}

[Flags]
public enum MissionDesignFlag
{
    None = 0, HideWhenRequirementNotSatisfied = 1, GalaxyExclusive = 2,
    /// <summary>
    /// ToString and Enum.Parse use the identifier ShownWhenUnexplored; the label differs from it by
    /// one letter and is reachable through the attribute alone.
    /// </summary>
    [DisplayName("ShowWhenUnexplored")] ShownWhenUnexplored = 4,
    DisableHPCheck = 8, Votes = 16, IgnoreStarSystem = 32,
}

public enum MissionDesignStatus
{
    None, Draft, Review, Published, DependencyReview, Archive, DeleteReview,
}

public enum MissionDesignType
{
    None, Single, Surprise, Instant, Exploration, Hybrid,
}

public enum MissionEventFlag
{
    None, ShowOptionIfRequirementNotMet,
}

public enum MissionEventType
{
    Battle, Adventure, Story, Votes,
}

public enum ModuleType
{
    None, Trap, Armor, Enhancement, Sandbag, WaterSprinkler, Turret, Recall, Bouncer, Repair, EMPResister,
}

public enum MovementType
{
    None, OneWay, TwoWay, Wander,
}
