/*
 * Numbers the item subtypes, with six equipment slots as powers of two and the others in sequence.
 */
namespace Quorvane.Game;

/// <summary>
/// The named equipment slots can be told from the other subtypes by range, 1 to 32, because None is
/// 0 and the sequence from GasPack (64) to CrewDraw (100) starts above them.
/// </summary>
public enum ItemSubType
{
    None = 0, EquipmentHead = 1, EquipmentBody = 2, EquipmentLeg = 4, EquipmentWeapon = 8, EquipmentAccessory = 16,
    EquipmentPet = 32, GasPack = 64, MineralPack = 65, Immunity = 66, Artifact = 67, Revive = 68, Scratchy = 69,
    Consumable = 70, InstantPrize = 71, Module = 72, Rename = 73, Sticker = 74, ShipSkin = 75, InstantTraining = 76,
    ReduceFatigue = 77, ReducePrestige = 78, ResetTraining = 79, AIBook = 80, FillMineralStorage = 81,
    FillGasStorage = 82, BoostMineralPercentage = 83, BoostGasPercentage = 84, SpeedUpConstruction = 85,
    IncreaseXPReward = 86, IncreaseMineralReward = 87, IncreaseGasReward = 88, IncreaseLootReward = 89, Rearm = 90,
    Situation = 91, BlueprintShip = 92, BlueprintRoom = 93, SpeedUpResearch = 94, Skin = 95, InstantXP = 96,
    SkipBattlePassTiers = 97, RerollBonusStats = 98, SpecialCRISPR = 99, CrewDraw = 100,
}
