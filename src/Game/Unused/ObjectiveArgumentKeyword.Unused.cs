/*
 * Names what an objective can refer to, numbered by position from None at 0. The values up to
 * LootResourceAmount also carry a lower-case display name.
 */
namespace Quorvane.Game;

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
    /// From here on no DisplayName is given, so code that reads the attribute must cope with its
    /// absence.
    /// </summary>
    WinPVPBattleCount, WinGroundBattleCount, WinDailyMissionCount, WinChallengeEvent, WinMissionDesign,
    DestroyShipOfRace,
}
