/*
 * Lists the steps of the tutorial: building and mining first, then battles, crew upgrades,
 * recruiting, achievements and jobs, a second battle and the ship upgrade. The steps from
 * StartAITutorial to EndAITutorial form a part of their own after EndPhase.
 */
namespace Quorvane.Game;

/// <summary>
/// The numbers follow from the positions. A step inserted after TapStore would turn
/// PurchaseWeaponRoom from 3 into 4, and a number saved before would then mean another step.
/// </summary>
public enum TutorialStep
{
    None, ShowWelcome, TapStore, PurchaseWeaponRoom, PlaceMiningRoom, WaitConstruction, WaitMineral, CollectMineral,
    TapMissionButton, TapGalaxySystemNode, TapBootCamp, FirstBattleStart, BattleOverView, BattleEnergyBarDescription,
    ShowSelfShip, ShowEnemyShip, Aim, PowerUp, WaitForBattleEnd, BattleEnd, SelectUpgradeCharacter, TapProfileButton,
    TapCharacterUpgradeButton, UpgradeDescription, CrewDescription, DesUpgradeBedroom, SelectBedRoom,
    TapBedroomProfileButton, DescripUpgradeBedroom, TapUpgradeBedRoom, WaitBedroomUpgrade, TapStoreForRecruit,
    TapCrewButton, TapRecruit, AchievementDescription, TapTrophyButton, SelectAchievementLabel,
    CollectAchievementReward, CloseAchievementPanel, AssignJobOverview, SelectCharacterForAssigningJob,
    DragCharacterToLaserRoom, PostAssigningCharacter, PostAssigningCharacter2, SecondBattleTapMissionButton,
    TapSecondMission, MidBreak, AdvancedBattleIntro, AdvanceBattleReduceEngine, AdvanceBattleIntroEnergyBar,
    AdvanceBattleIncreaseLaserPower, AdvanceBattleMonitor, UpgradeShipTapShop, TapShopShipCategory,
    TapShipUpgradeButton, ShipUpgradingExplaination, ExpShipUpgraded, ExpMoreRoom, ExpGoodLuck, TapOption, EndPhase,
    StartAITutorial, TapAICrew, TapAIButton, TapNewCommand, TapAICondition, ConfirmAICondition, TapAIAction,
    ConfirmAIAction, ConfirmAICommand, CloseAIMenu, EndAITutorial,
}
