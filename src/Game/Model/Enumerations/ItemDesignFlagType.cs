/*
 * Marks item traits as bits, so that one value can hold several.
 */
namespace Quorvane.Game;

/// <summary>
/// Test with a mask and not with ==: UseOnCrew with UseOnRoom is 1024 + 65536 = 66560.
/// </summary>
[Flags]
public enum ItemDesignFlagType
{
    None = 0, AllowTrading = 1, DropshipReward = 2, ChallengeReward = 4, PvpReward = 8, InstantReward = 16,
    MissionReward = 32, Consumable = 64, AlignToTop = 128, AllowDonation = 256, Giftable = 512, UseOnCrew = 1024,
    RecyclingBuild = 2048, UsedItem = 4096, AllowManufacture = 8192, TaskPrize = 16384, UniqueContentReward = 32768,
    UseOnRoom = 65536, DontShowRewards = 131072, UseOnItem = 262144, Wishlist = 524288, MultiOpen = 1048576,
}
