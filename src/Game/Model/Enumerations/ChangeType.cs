/*
 * Names kinds of change, mostly gains and boosts; None is default.
 */
namespace Quorvane.Game;

public enum ChangeType
{
    None, AddCrew, AddLoot, AddEXP, AddLootBonusGas, AddLootBonusMineral, AddLeagueBonusGas, ResearchBoost, MiningBoost,
    Background, AddPassPoints,
}
