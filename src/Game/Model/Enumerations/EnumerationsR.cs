/*
 * Defines choices for rarity, research, rewards, restrictions and rooms, together with a table of
 * reward percentages. RoomDesignSpriteFlag and RoomFlags are bit sets, and Rarity and
 * RewardPercentage have explicit values. The other enums count from zero in source order.
 */
namespace Quorvane.Game;

public enum RaceType
{
    Unknown, Asian, White, Black, Animal, Alien, Robot,
}

/// <summary>
/// Values rise with rank, so Hero (4) compares as greater than Epic (3). None is -1, so a field
/// left unset is Common, and None cannot serve as an array index.
/// </summary>
public enum Rarity
{
    None = -1, Common = 0, Elite = 1, Unique = 2, Epic = 3, Hero = 4, Special = 5, Legendary = 6,
}

public enum RedemptionCodeType
{
    GENERAL, CONSUMPTION, MIXIN,
}

public enum ReportType
{
    None, TopSpenders, Trophy, LastLoginDate, Admin, Everyone,
}

public enum RequirementType
{
    None, RoomDesignType, MissileDesignType, ResearchDesignType, Crew, Mineral, Gas,
}

public enum ResearchDesignType
{
    Normal, CrewLevelUpCost, ConcurrentConstruction, Paint, TradeCapacity, ModuleCapacity, StickerCapacity, AmmoSalvageCapacity,
    CollectAll, Blender, ItemRecycling, BoostGauge, StorageModifier, StorageIncrease, ShipLayoutCapacity, RoomPriority,
    EngagementAttacks, EngagementLives,
}

public enum ResearchState
{
    None, Researching, Completed,
}

public enum RestrictionType
{
    None, PublicChat, Market, Account, IAP, ToBeReviewed,
}

/// <summary>
/// The percentage falls by one per level, from 20 at Level1 to 10 at Level11, and then stays there;
/// Level5 is 21 - 5 = 16.
/// </summary>
public enum RewardPercentage
{
    Level1 = 20, Level2 = 19, Level3 = 18, Level4 = 17, Level5 = 16, Level6 = 15, Level7 = 14, Level8 = 13, Level9 = 12,
    Level10 = 11, Level11 = 10, Level12 = 10, Level13 = 10,
}

public enum RewardType
{
    None, FrequentFlyer, Tournament, BattlePassStandard, BattlePassPremium,
}

public enum RewardVideoIntention
{
    None, Vorazir, RushRoomConstruction, RushRoomManufacture, RushResearch, RushShipUpgrade, MiningBoost, BoostGauge,
    RepairShipHp,
}

[Flags]
public enum RoomDesignSpriteFlag
{
    None = 0, HideIfRequirementNotMet = 1, DisablePurchase = 2,
    /// <summary>
    /// The label and the identifier differ here, so text holding one of them will not match the
    /// other.
    /// </summary>
    [DisplayName("IgnoreFromCN")] IgnoreFromCrossServer = 4,
}

public enum RoomEffectType
{
    None, Light, Smoke, Particle,
}

/// <summary>
/// A room that needs both power and a target has 1 + 2 = 3. The next free bit is 128.
/// </summary>
[Flags]
public enum RoomFlags
{
    None = 0, RequirePower = 1, RequireTarget = 2, RequireItem = 4, AllowDesignSwitch = 8, DisplayWhenMissingRequirements = 16,
    DontAllowUpgrade = 32, HideOnUGC = 64,
}

/// <summary>
/// Has the same kinds as SpriteType but no leading None, so its values are one lower: Interior is 0
/// here and 1 there. A direct cast would turn Interior into None.
/// </summary>
public enum RoomSpriteType
{
    Interior, Exterior,
    [DisplayName("Interior Destroyed")] InteriorDestroyed,
    [DisplayName("Exterior Destroyed")] ExteriorDestroyed,
    [DisplayName("Interior Activate")] InteriorActivate,
    [DisplayName("Exterior Activate")] ExteriorActivate,
    Loading,
}

/// <summary>
/// Building is zero, so a status that was never set reads as Building and not as Normal.
/// </summary>
public enum RoomStatus
{
    Building, Normal, Inventory, Upgrading,
}

public enum RoomType
{
    None, Laser, Bridge, Engine, Lift, Bedroom, Shield, Storage, Reactor, Missile, Teleport, Mineral, Gas, Command, Research,
    Wall, Council, Carrier, AntiCraft, Medical, Trap, Radar, Stealth, Training, Cannon, Corridor, StationMissile, Android,
    Printer, Supply, SuperWeapon, Recycling, Hull, AntiTeleport, Hacker, Booster, Debuffer, Reviver,
}
