/*
 * Defines choices for sales, settings, ships, situations, skins, abilities, sprites, star systems
 * and synchronisation checks. SettingFlags and SituationDesignFlag are bit sets, and
 * SaleGasMineralCap keeps an amount as the member's value. The other enums count from zero in
 * source order, so an unset field holds the first member, which is not always a None: ShipStatus
 * begins with Online.
 */
namespace Quorvane.Game;

/// <summary>
/// Level1 and Level2 hold zero, and Level13 and Level14 share 5000000. This table reaches Level14,
/// whereas the star battle reward tables end at Level13.
/// </summary>
public enum SaleGasMineralCap
{
    Level1 = 0, Level2 = 0, Level3 = 6250, Level4 = 41250, Level5 = 187500, Level6 = 375000, Level7 = 750000, Level8 = 937500,
    Level9 = 1875000, Level10 = 2500000, Level11 = 3000000, Level12 = 4000000, Level13 = 5000000, Level14 = 5000000,
}

public enum SaleStatus
{
    Unknown, Listed, Sold, Expired, PurchasePending, ExpiryPending,
}

public enum SaleType
{
    None, Character, Bonus, Room, Item, Ship, FleetGift,
}

public enum SeasonType
{
    None,
}

/// <summary>
/// The base type is long because the flags from VerifyBattleChecksum (2147483648) onward do not fit
/// in an int. An unchecked cast to int loses the high bits: CheckMarketFilters, 4294967296, becomes
/// 0. Build masks with 1L, since 1 &lt;&lt; 32 is computed as an int and gives 1.
/// </summary>
[Flags]
public enum SettingFlags : long
{
    None = 0, IMACFullScreenSettingFlag = 1, ChinaMode = 2, UseOneSignal = 4, UseFirebaseMessaging = 8, UseRedis = 16,
    SyncServer = 32, NewTournamentChanges = 64, DownloadAllDesigns = 128, UseHeartbeatWebsocket = 256, UseShipSnapshot = 512,
    UseRedisCompression = 1024, UseConcurrencyRedLock = 2048, UseMarketSnipingDelay = 4096, UseLiveOps = 8192,
    UseHistoryCache = 16384, LegendaryLeague = 32768, AllowTestPaymentInProduction = 65536, AllowOneGlobalNPCShip = 131072,
    UseOpenSearch = 262144, UseClientBattleFinalisationOnLogin = 524288, AllowTestPaymentInDevelopment = 1048576,
    ForceClientLanguageKey = 2097152, UseRecaptcha = 4194304, Use2FAForWebAdmin = 8388608, UseAWSS3 = 16777216,
    UseAliyunOSS = 33554432, CheckAge = 67108864, DoNotCheckIPAddress = 134217728, AllowAdminLoginDuringMaintenance = 268435456,
    CheckVorazirSpentTask = 536870912, CheckIAPPurchaseTask = 1073741824, VerifyBattleChecksum = 2147483648,
    CheckMarketFilters = 4294967296, SwitchRoomSkinInstantly = 8589934592,
    UseClientBattleReportForBattleFinalisation = 17179869184, UseIOSVerificationV1 = 34359738368,
    UseFixedTournamentRewards = 68719476736, AutoBanAccountsWithUnsyncBattles = 137438953472, SaveBattleReportToS3 = 274877906944,
    UseBattleDataCompression = 549755813888, IgnoreInvalidBattleReport = 1099511627776,
    /// <summary>
    /// SetDoubleForceQuitAsALoss is bit 42, the highest in use, so the next free value is
    /// 8796093022208.
    /// </summary>
    UseFinaliseBattleDataCompression = 2199023255552, SetDoubleForceQuitAsALoss = 4398046511104,
}

public enum ShipLayoutType
{
    Default, Custom,
}

public enum ShipStatus
{
    Online, Offline, Attacking, Defending, Searching,
}

/// <summary>
/// Both is 3, the sum of Player and Alliance, yet this is not a bit set: Template, 4, is just the
/// next choice.
/// </summary>
public enum ShipType
{
    None, Player, Alliance, Both, Template,
}

public enum SimilarityType
{
    USERNAME, EMAIL, PASSWORD, IP_ADDRESS, DEVICE,
}

public enum SituationCategory
{
    Global, User,
}

/// <summary>
/// The flags combine a side with a kind of battle: AffectDefendingShip with AffectPvE is 2 + 8 =
/// 10.
/// </summary>
[Flags]
public enum SituationDesignFlag
{
    None = 0, AffectAttackingShip = 1, AffectDefendingShip = 2, AffectPvP = 4, AffectPvE = 8, Votes = 16, AffectTournament = 32,
    AffectMissions = 64,
}

public enum SituationType
{
    None, Environmental, User,
}

public enum SkinType
{
    None, RoomSkin, ShipSkin, ItemSkin, MissileSkin, CraftSkin, Sticker, CrewSkin, AndroidSkin,
}

public enum SpecialAbilityType
{
    None, HealSelfHp, HealSameRoomCharacters, AddReload, DeductReload, HealRoomHp, DamageToRoom, DamageToSameRoomCharacters,
    DamageToCurrentEnemy, SetFire, Teleport, Freeze, FireWalk, Clone, Polymorph, Mimic, Summon, Invulnerability, ProtectRoom,
    Bloodlust, PoisonRoom, RemoveDebuffsFromSameRoomCharacters, SelfDestruct, XmasExplosion, PoisonCrew,
}

public enum SpecialRuleType
{
    None, CrewLevel, CrewReplacement, CollectionReplacement, BattleFramesLimit,
}

/// <summary>
/// Converting to RoomSpriteType means ruling out None and then subtracting one: ExteriorDestroyed
/// is 4 here and 3 there, while None would end up as -1.
/// </summary>
public enum SpriteType
{
    None, Interior, Exterior, InteriorDestroyed, ExteriorDestroyed, InteriorActivate, ExteriorActivate, Loading,
}

public enum StarSystemFlags
{
    None, Disabled,
}

public enum StarSystemOwnerType
{
    None, User, Alliance,
}

public enum Status
{
    Alive, Destroyed,
}

public enum StickerType
{
    Character, ItemSticker,
}

/// <summary>
/// RoomStatus is a member here, with the value 6, although an enum in this namespace has the same
/// name; it does not hold a room's state.
/// </summary>
public enum SyncErrorType
{
    None, HP, Shield, PositionX, PositionY, Exist, RoomStatus, RoomRow, CapacityUsed, TargetId, AssignedPower, Progress, Level,
    Stamina, CurrentRoom, Fatigue, Speed, ArrivedFrame, OriginRoom, ActionFrame,
}

/// <summary>
/// None (0) and Untested (1) are separate values, so a test for one does not catch the other.
/// </summary>
public enum SyncStatus
{
    None, Untested, Testing, Passed, Failed,
}
