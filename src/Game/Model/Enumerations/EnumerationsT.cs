/*
 * Defines choices for targets, tasks, training, transactions, translations, triggers and tutorial
 * progress. TUTORIAL_STEP and TutorialStep both list a walkthrough in order, so a member's
 * position is its number and later steps compare as greater. TaskDesignFlagsType sets its single
 * value explicitly, and the other enums count from zero.
 */
namespace Quorvane.Game;

public enum TargetType
{
    None, SingleRoom, RandomRoom, Craft,
}

/// <summary>
/// The battle pass kinds alternate: the daily ones are 4, 6 and 8, with the season ones at 5 and 7
/// between them. A range check therefore cannot pick out the daily tasks; compare with each member.
/// </summary>
public enum TaskCategory
{
    None, Standard, Competition, Global, BattlePassDaily, BattlePassSeason, BattlePassDailyTemplate, BattlePassSeasonTemplate,
    BattlePassDailyReroll, Theme, Fleet,
}

/// <summary>
/// The value is 1, so a field left unset holds 0, which has no name and is not equal to None.
/// </summary>
public enum TaskDesignFlagsType
{
    None = 1,
}

/// <summary>
/// There is no None here, so an unset style reads as Jumping.
/// </summary>
public enum TrainingAnimationStyle
{
    Jumping, Weightlifting, Running, Reading, Pushup, Punching, Meditation,
}

/// <summary>
/// Unknown takes zero, so Hp is 1 and Xp is 10; an array indexed by this enum needs eleven slots.
/// </summary>
public enum TrainingStat
{
    Unknown, Hp, Attack, Science, Repair, Stamina, Weapon, Pilot, Engine, Ability, Xp,
}

public enum TransactionType
{
    None, MoPub, Engine, Tapjoy, Admob, RegionalAds,
}

/// <summary>
/// Both is zero, so a value left unset covers server and client together.
/// </summary>
public enum TranslationType
{
    Both, Server, Client, Others,
}

public enum TriggerType
{
    None, PvP, ScanShip, CollectResources,
}

/// <summary>
/// The order is the data: inserting a step renumbers those after it, and a progress number saved
/// before the change would then name another step. Adding at the end keeps the existing numbers.
/// </summary>
public enum TUTORIAL_STEP
{
    TUTORIAL_STEP_NONE, TUTORIAL_STEP_WELCOME, TUTORIAL_STEP_BROWSE_WEAPONS_ROOMS, TUTORIAL_STEP_PURCHASE_MINING_LAZER,
    TUTORIAL_STEP_PLACE_MINING_LAZER_ROOM, TUTORIAL_STEP_WAIT_FOR_CONSTRUCTION, TUTORIAL_STEP_PLACED_MINING_LAZER_ROOM,
    TUTORIAL_STEP_COLLECT_MINERAL, TUTORIAL_STEP_OTHER_WAYS_TO_EARN_MINERALS, TUTORIAL_STEP_WELCOME_STARSYSTEM,
    TUTORIAL_STEP_BOOTCAMP_MISSION, TUTORIAL_STEP_ATTACK, TUTORIAL_STEP_WELCOME_TO_BATTLE, TUTORIAL_STEP_BATTLE_ENERGY_BAR,
    TUTORIAL_STEP_BATTLE_TAP_LEFT, TUTORIAL_STEP_BATTLE_TAP_RIGHT, TUTORIAL_STEP_BATTLE_AIM, TUTORIAL_STEP_BATTLE_POWER_ROOM,
    TUTORIAL_STEP_BATTLE_PROCESS, TUTORIAL_STEP_WON_FIRST_BATTLE, TUTORIAL_STEP_UPGRADE_CREW, TUTORIAL_STEP_TAP_CREW_UPGRADE,
    TUTORIAL_STEP_CONFIRM_CREW_UPGRADE, TUTORIAL_STEP_CREW_UPGRADED, TUTORIAL_STEP_CREW_DESCRIPTION,
    TUTORIAL_STEP_UPGRADE_BEDROOM, TUTORIAL_STEP_SELECT_BEDROOM, TUTORIAL_STEP_TAP_ROOM_UPGRADE,
    TUTORIAL_STEP_TAP_ROOM_UPGRADE_CONFIRM, TUTORIAL_STEP_TAP_ROOM_UPGRADE_CONFIRM2, TUTORIAL_STEP_ROOM_UPGRADING,
    TUTORIAL_STEP_RECRUIT, TUTORIAL_STEP_RECRUIT_TAP_CHARACTER, TUTORIAL_STEP_RECRUIT_TAP_RECRUIT, TUTORIAL_STEP_ACHIEVEMENT,
    TUTORIAL_STEP_ACHIEVEMENT_TAP_TROPHY, TUTORIAL_STEP_ACHIEVEMENT_TAP_ACHIEVEMENT, TUTORIAL_STEP_ACHIEVEMENT_TAP_COLLECT,
    TUTORIAL_STEP_ACHIEVEMENT_TAP_CLOSE, TUTORIAL_STEP_CREW_ASSIGN_JOB, TUTORIAL_STEP_CREW_SELECT, TUTORIAL_STEP_CREW_DRAG,
    TUTORIAL_STEP_CREW_ASSIGNED, TUTORIAL_STEP_CREW_GUNNER, TUTORIAL_STEP_FINISHED_BASICS, TUTORIAL_STEP_FINISHED_BASICS_2,
    TUTORIAL_STEP_FINISHED_FREE_EXPLORE, TUTORIAL_STEP_POWER_INTRO, TUTORIAL_STEP_POWER_REDUCE_ENGINE, TUTORIAL_STEP_POWER_BAR,
    TUTORIAL_STEP_POWER_INCREASE_LAZER, TUTORIAL_STEP_POWER_MONITOR, TUTORIAL_STEP_UPGRADE_SHIP, TUTORIAL_STEP_TAP_SHIP_BUTTON,
    TUTORIAL_STEP_TAP_SHIP_UPGRADE, TUTORIAL_STEP_SHIP_UPGRADING, TUTORIAL_STEP_SHIP_UPGRADED, TUTORIAL_STEP_MORE_ROOMS,
    /// <summary>
    /// TUTORIAL_STEP_END has the highest number, so a value below it is a step that still lies
    /// inside the tutorial.
    /// </summary>
    TUTORIAL_STEP_GOOD_LUCK, TUTORIAL_STEP_OPTIONS, TUTORIAL_STEP_END,
}

/// <summary>
/// Runs level with TUTORIAL_STEP as far as CollectMineral (7) and then parts from it: 8 is
/// TapMissionButton here but TUTORIAL_STEP_OTHER_WAYS_TO_EARN_MINERALS there. A cast between the
/// two is therefore wrong for later steps.
/// </summary>
public enum TutorialStep
{
    None, ShowWelcome, TapStore, PurchaseWeaponRoom, PlaceMiningRoom, WaitConstruction, WaitMineral, CollectMineral,
    TapMissionButton, TapGalaxySystemNode, TapBootCamp, FirstBattleStart, BattleOverView, BattleEnergyBarDescription,
    ShowSelfShip, ShowEnemyShip, Aim, PowerUp, WaitForBattleEnd, BattleEnd, SelectUpgradeCharacter, TapProfileButton,
    TapCharacterUpgradeButton, UpgradeDescription, CrewDescription, DesUpgradeBedroom, SelectBedRoom, TapBedroomProfileButton,
    DescripUpgradeBedroom, TapUpgradeBedRoom, WaitBedroomUpgrade, TapStoreForRecruit, TapCrewButton, TapRecruit,
    AchievementDescription, TapTrophyButton, SelectAchievementLabel, CollectAchievementReward, CloseAchievementPanel,
    AssignJobOverview, SelectCharacterForAssigningJob, DragCharacterToLaserRoom, PostAssigningCharacter, PostAssigningCharacter2,
    SecondBattleTapMissionButton, TapSecondMission, MidBreak, AdvancedBattleIntro, AdvanceBattleReduceEngine,
    AdvanceBattleIntroEnergyBar, AdvanceBattleIncreaseLaserPower, AdvanceBattleMonitor, UpgradeShipTapShop, TapShopShipCategory,
    TapShipUpgradeButton, ShipUpgradingExplaination, ExpShipUpgraded, ExpMoreRoom, ExpGoodLuck, TapOption, EndPhase,
    /// <summary>
    /// These steps come after EndPhase, so EndPhase is not the largest value: a test such as step
    /// &gt;= EndPhase is also true during the AI steps, up to EndAITutorial.
    /// </summary>
    StartAITutorial, TapAICrew, TapAIButton, TapNewCommand, TapAICondition, ConfirmAICondition, TapAIAction, ConfirmAIAction,
    ConfirmAICommand, CloseAIMenu, EndAITutorial,
}
