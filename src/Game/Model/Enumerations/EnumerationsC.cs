/*
 * Gathers enumerations whose names begin with C, for the casino, challenges, characters,
 * collections, conditions, crafts and currencies. They hold values in three ways: by position from
 * 0, as bits that combine, and as amounts such as costs and points. Check which way an enumeration
 * uses before adding to it, since a new member may renumber others, overlap bits or change an
 * amount.
 */
namespace Quorvane.Game;

public enum CasinoMatchStatus
{
    None, Playing, Finalised,
}

public enum CasinoMatchType
{
    None, CasinoWar, Poker, BlackJack,
}

/// <summary>
/// None is 5 here, so an unset field means Weapon; code that wants no category must set it.
/// </summary>
public enum CategoryType
{
    Weapon, Defence, Support, Resources, Superweapon, None,
}

/// <summary>
/// Each option has its own bit; ScoreAscendingOrder with IsRealTime is 16 + 1 = 17. The type itself
/// does not stop both score orders from being set together.
/// </summary>
[Flags]
public enum ChallengeFlags
{
    None = 0, IsRealTime = 1, IsFirstFree = 2, IsSinglePlay = 4, IsManualCommandEnabled = 8, ScoreAscendingOrder = 16,
    ScoreDescendingOrder = 32,
}

public enum ChallengeScoringType
{
    Standard, BattleReport,
}

public enum ChallengeType
{
    AI, GalaxyMap, ShipChallenge, WarGame,
}

public enum ChangeType
{
    None, AddCrew, AddLoot, AddEXP, AddLootBonusGas, AddLootBonusMineral, AddLeagueBonusGas, ResearchBoost, MiningBoost,
    Background, AddPassPoints,
}

public enum ChannelType
{
    Public, User, Alliance, System,
}

public enum CharacterControlMode
{
    None, Tap, Drag,
}

/// <summary>
/// IsCrew with AvailableInDropship is 1 + 16 = 17. A new trait needs the next free power of two,
/// 64.
/// </summary>
[Flags]
public enum CharacterDesignFlagType
{
    None = 0, IsCrew = 1, CanCreateViaPrestige = 2, IsPrize = 4, IsCaptain = 8, AvailableInDropship = 16, CannotDraw = 32,
}

public enum CharacterFlags
{
    Favourite = 1,
}

/// <summary>
/// The number is gas, not the level: (int)Level3 is 25. To go from a level to its cost, find the
/// member by name, for instance with Enum.Parse on "Level3".
/// </summary>
public enum CharacterLevelUpGasCost
{
    Level1 = 0, Level2 = 0, Level3 = 25, Level4 = 50, Level5 = 100, Level6 = 200, Level7 = 500, Level8 = 1000, Level9 = 2000,
    Level10 = 3000, Level11 = 4500, Level12 = 6000, Level13 = 10000, Level14 = 20000, Level15 = 30000, Level16 = 35000,
    Level17 = 65000, Level18 = 80000, Level19 = 95000, Level20 = 110000, Level21 = 130000, Level22 = 160000, Level23 = 180000,
    Level24 = 200000, Level25 = 240000, Level26 = 270000, Level27 = 310000, Level28 = 350000, Level29 = 390000, Level30 = 430000,
    Level31 = 480000, Level32 = 540000, Level33 = 590000, Level34 = 650000, Level35 = 720000, Level36 = 780000, Level37 = 850000,
    Level38 = 930000, Level39 = 1000000, Level40 = 1100000, Level41 = 1200000, Level42 = 1300000, Level43 = 1400000,
    Level44 = 1500000,
}

public enum CharacterMovementStatus
{
    Stand, Walking, WalkingToCenterPointToCallLift, MovingByLift, CallLift, WaitForLift, WalkToLift, RepairYourRoom,
    AttackEnemyRoom, AttackEnemyCharacter,
}

public enum CharacterPartsFlags
{
    None, IsPrimary,
}

public enum CharacterPartType
{
    Head, Body, Leg,
}

public enum CharacterStatus
{
    Stand, Move, Action, Attack, Lift,
}

/// <summary>
/// An unset value chooses BuildKeyChecksum.
/// </summary>
public enum ChecksumType
{
    BuildKeyChecksum, HardcodedChecksum,
}

public enum CollectionDesignFlag
{
    None, Hidden,
}

public enum CollectionTriggerArgumentComparison
{
    None, Higher, Lower, Equal, NotEqual, HigherOrEqual, LowerOrEqual,
}

public enum CollectionTriggerType
{
    None, Constant, DamageTaken, Kill, Death, AttackCrew, AttackRoom, AttackAny, Stun, Walk, AllyDeath, EnemyDeath,
    EnemyEncounter, Repair, HealingReceived, AbilityUsed, ChangeRoom, Teleport, RoomDestruction, Idle, Start, TakeFireDamage,
    TakeCrewDamage, TakeDamageFromRoom, FriendlyAbilityUsed, EnemyAbilityUsed, ModuleTrigger, CrewAction, Poison,
}

public enum CollectionType
{
    None, Character, Item,
}

public enum CompletionValueType
{
    None, Wins, Hp,
}

public enum ConcurrencyTransactionOperation
{
    CREATE, UPDATE, DELETE,
}

/// <summary>
/// By position the values are 0, 1 and 2, so the two targets are separate bits. A member appended
/// without a number would get 3, which equals both together.
/// </summary>
public enum ConditionTypeAvailabilityMask
{
    None, TargetRoom, TargetCharacter,
}

/// <summary>
/// None is in the middle at 6, so an unset category is YourShip. Later members were given the
/// numbers after it.
/// </summary>
public enum ConditionTypeCategory
{
    YourShip, YourRoom, YourCharacter, EnemyShip, EnemyRoom, EnemyCharacter, None, Current, EnemyCraft, TargetRoom, YourCraft,
    CurrentRoom, OriginRoom, AllEnemyRoom, AllFriendlyRoom, YourMissiles, EnemyMissiles,
}

/// <summary>
/// The first three plain comparisons are 0 to 2 and their percentage forms 3 to 5, in the same
/// order. NotEqual is 6 and has no percentage form.
/// </summary>
public enum ConditionTypeComparison
{
    Higher, Lower, Equal, HigherPercentage, LowerPercentage, EqualPercentage, NotEqual, HigherOrEqualPercentage,
    LowerOrEqualPercentage,
}

public enum ConditionTypeParameter
{
    None, Hp, Shield, Count, FriendlyCount, EnemyCount, CloakingDuration, SystemDamage, HullDamage, StunLength, EMPLength,
    CharacterDamage, FireLength, BreachChance, Speed, DirectSystemDamage, ShieldDamage, Cost, ReloadTime, CooldownTime,
    OrderIndex, DeployCount, MaxHp, ShipPower, Stamina, Invulnerability, Disable, Stats, Progress, Special, Evasion, Healing,
    Type, PowerProduced, PowerReduced, DamageResistance, MinRange, MaxRange, Category, Ammo, Arrived, OnAnotherShip, InCombat,
    InQueue, PoisonLength, SlowLength, HackLength, WeakenLength, BreakLength,
}

public enum Contributor
{
    None, Mod, Translator, CommunityManager,
}

public enum CostType
{
    None, Stardust, VoidParticle, Random,
}

/// <summary>
/// Default and None are different choices, 0 and 2; an unset field gives Default.
/// </summary>
public enum CraftAttackType
{
    Default, Kamikaze, None, Repair, Cloak, Recall, Beacon, Fighter, Bomber, Shield, Blocker, Spawner, Buffer,
}

public enum CraftPathingType
{
    Attack, Defend, Both,
}

public enum CraftTargetType
{
    Single, Random, RandomUnique,
}

/// <summary>
/// A cast gives the points: two Elite crew are worth 2 × 20 = 40. Summed numbers are no longer
/// members, so keep totals in an int.
/// </summary>
public enum CrewSacrificePoints
{
    None = 0, Common = 5, Elite = 20, Unique = 60, Epic = 200, Hero = 800, Special = 2500, Legendary = 6000,
}

/// <summary>
/// Each action sprite is three above the default one of the same part: HeadDefault is 1 and
/// HeadAction 4.
/// </summary>
public enum CrewSpriteType
{
    None, HeadDefault, BodyDefault, LegDefault, HeadAction, BodyAction, LegAction,
}

/// <summary>
/// Some members look alike but are distinct, such as Character at 6 and CharacterId at 15;
/// OwnsFewer limits the first and not the second.
/// </summary>
public enum CurrencyType
{
    Unknown, Gas, Mineral, Vorazir, Item, Supply, Character, Room, Points, Score, Research, AI, Event, Mission, System,
    CharacterId, RoomId, BackgroundId, XP, PurchasePoints, Marker, Promotion, Situation, SecondsSinceLastPurchase, AllRooms,
    PassPoints, AllItems, AllCharacters, CharactersOfLevel, AllCharactersOfLevel, Trophy, CharactersOfRarity,
    AllCharactersOfRarity, Skin, UserType, VIPSeasonPass, Achievement, PowerScore,
}
