/*
 * Defines choices for identifiers, infrastructure, trade sides and items. ItemDesignFlagType is a
 * bit set, ItemRequiredPoints stores amounts as values, and ItemSubType mixes powers of two with a
 * plain sequence. The remaining enums count from zero in source order.
 */
namespace Quorvane.Game;

public enum IdentifierType
{
    None, IPAddress, DeviceKey, SteamId, UserId,
}

public enum InfrastructureRewardType
{
    Default, ShipCapacity, EngagementLives, EngagementAttacks,
}

public enum InfrastructureType
{
    None, Investment, Upgrade,
}

public enum InteractionType
{
    USER_AS_SELLER, USER_AS_BUYER,
}

/// <summary>
/// An item may carry several flags, such as AllowTrading with Giftable, 1 + 512 = 513. The bits run
/// without gaps up to 1048576, so 2097152 is the next free one.
/// </summary>
[Flags]
public enum ItemDesignFlagType
{
    None = 0, AllowTrading = 1, DropshipReward = 2, ChallengeReward = 4, PvpReward = 8, InstantReward = 16, MissionReward = 32,
    Consumable = 64, AlignToTop = 128, AllowDonation = 256, Giftable = 512, UseOnCrew = 1024, RecyclingBuild = 2048,
    UsedItem = 4096, AllowManufacture = 8192, TaskPrize = 16384, UniqueContentReward = 32768, UseOnRoom = 65536,
    DontShowRewards = 131072, UseOnItem = 262144, Wishlist = 524288, MultiOpen = 1048576,
}

/// <summary>
/// Shares its names with Rarity but not its numbers: Elite is 40 here and 1 there, so convert by
/// name and not by cast.
/// </summary>
public enum ItemRequiredPoints
{
    None = 0, Common = 10, Elite = 40, Unique = 120, Epic = 400, Hero = 1600, Special = 5000, Legendary = 12000,
}

/// <summary>
/// Equipment slots are single bits from 1 to 32, then numbering goes on by one from 64. A bit test
/// therefore works only among the equipment values: MineralPack is 65, which is 64 + 1 and so
/// contains the EquipmentHead bit.
/// </summary>
public enum ItemSubType
{
    None = 0, EquipmentHead = 1, EquipmentBody = 2, EquipmentLeg = 4, EquipmentWeapon = 8, EquipmentAccessory = 16,
    EquipmentPet = 32, GasPack = 64, MineralPack = 65, Immunity = 66, Artifact = 67, Revive = 68, Scratchy = 69, Consumable = 70,
    InstantPrize = 71, Module = 72, Rename = 73, Sticker = 74, ShipSkin = 75, InstantTraining = 76, ReduceFatigue = 77,
    ReducePrestige = 78, ResetTraining = 79, AIBook = 80, FillMineralStorage = 81, FillGasStorage = 82,
    BoostMineralPercentage = 83, BoostGasPercentage = 84, SpeedUpConstruction = 85, IncreaseXPReward = 86,
    IncreaseMineralReward = 87, IncreaseGasReward = 88, IncreaseLootReward = 89, Rearm = 90, Situation = 91, BlueprintShip = 92,
    BlueprintRoom = 93, SpeedUpResearch = 94, Skin = 95, InstantXP = 96, SkipBattlePassTiers = 97, RerollBonusStats = 98,
    SpecialCRISPR = 99, CrewDraw = 100,
}

public enum ItemType
{
    None, Mineral, Gas, Missile, Craft, Equipment, Android, Capacity, Vorazir,
}
