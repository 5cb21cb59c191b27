/*
 * Defines choices for shop packs, objectives, anchors and battle outcomes, numbered from zero in
 * source order. Some members also carry a DisplayName label that differs from the identifier, so
 * text matching depends on which of the two is used.
 */
namespace Quorvane.Game;

/// <summary>
/// The figures in the names are not the values: Vorazir500 is 2 and Vorazir1200 is 3.
/// </summary>
public enum ObjectArgumentIAPPack
{
    None, MonthlyMembership, Vorazir500, Vorazir1200, Vorazir2500, Vorazir6500, Vorazir14000, SeasonPass, Sale1, Sale2, Sale3,
    Sale4, Sale5, Sale6,
}

public enum ObjectiveArgumentKeyword
{
    [DisplayName("none")] None,
    [DisplayName("enemycrewdeathcount")] EnemyCrewDeathCount,
    [DisplayName("revengebattlecount")] RevengeBattleCount,
    [DisplayName("cloakcount")] CloakCount,
    [DisplayName("repairroomcount")] RepairRoomCount,
    [DisplayName("teleportcrewcount")] TeleportCrewCount,
    [DisplayName("healcrewhpcount")] HealCrewHpCount,
    [DisplayName("totalcrewdamage")] TotalCrewDamage,
    [DisplayName("lootresourceamount")] LootResourceAmount,
    /// <summary>
    /// These members have no DisplayName, so a label lookup finds no attribute here and has to use
    /// the identifier.
    /// </summary>
    WinPVPBattleCount, WinGroundBattleCount, WinDailyMissionCount, WinChallengeEvent, WinMissionDesign, DestroyShipOfRace,
}

/// <summary>
/// Some names recur in ObjectiveArgumentKeyword with other numbers: WinMissionDesign is 17 here and
/// 13 there, so a cast does not translate between them.
/// </summary>
public enum ObjectiveType
{
    None, Scan, Train, LevelUpCrew, UpgradeRooms, WinPVPBattles, RecruitCrew, TravelLength, WinGroundBattles,
    CollectFloatingVorazir, WinDailyMissions, WinChallengeEvent, BlendCrew, EjectItems, PurchaseVorazir, DonateCrew,
    PrestigeCharacter, WinMissionDesign, DestroyShipOfRace, Divos, WinMissionEvent, SuccessfulSales, BattleReport,
    DeployMiningDroneCount, CraftItemCount, SellItemCount, RecycleItemCount, UseItemCount, ExploreSystemCount, TravelSystemCount,
    CollectGeneratedMineralCount, CollectGeneratedGasCount, DonateSupplyCount, RevengeBattleCount, PurchaseIAPPackage,
    SpendVorazir, PurchasePromotion, WinPVPBattlesInARow, SpendDivoPoints, RaidStarbase, WarGameEventCount,
}

public enum OpenType
{
    None, QQ, Wechat,
}

public enum OrbitAnchorAlignment
{
    None, Center, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight,
}

public enum Outcome
{
    None, Win, Draw, Loss,
}

/// <summary>
/// Draw is 4 here but 2 in Outcome, so a cast does not convert. This enum names the winning side,
/// so turning it into Win or Loss also requires knowing which side is being asked about.
/// </summary>
public enum OutcomeType
{
    Playing,
    [DisplayName("Attacker Won")] AttackerWon,
    [DisplayName("Defender Won")] DefenderWon,
    [DisplayName("Attacker Retreated")] AttackerRetreated,
    Draw, Waiting, Processing, WaitingForResultToFinalse, Reviewing,
}
