/*
 * Lists what an objective can ask a player to do. The numbers follow from the positions, so a
 * member inserted after Scan would turn Train from 2 into 3 and shift the rest; appending keeps
 * the existing numbers.
 */
namespace Quorvane.Game;

public enum ObjectiveType
{
    None, Scan, Train, LevelUpCrew, UpgradeRooms, WinPVPBattles, RecruitCrew, TravelLength, WinGroundBattles,
    CollectFloatingVorazir, WinDailyMissions, WinChallengeEvent, BlendCrew, EjectItems, PurchaseVorazir, DonateCrew,
    PrestigeCharacter, WinMissionDesign, DestroyShipOfRace, Divos, WinMissionEvent, SuccessfulSales, BattleReport,
    DeployMiningDroneCount, CraftItemCount, SellItemCount, RecycleItemCount, UseItemCount, ExploreSystemCount,
    TravelSystemCount, CollectGeneratedMineralCount, CollectGeneratedGasCount, DonateSupplyCount, RevengeBattleCount,
    PurchaseIAPPackage, SpendVorazir, PurchasePromotion, WinPVPBattlesInARow, SpendDivoPoints, RaidStarbase,
    WarGameEventCount,
}
