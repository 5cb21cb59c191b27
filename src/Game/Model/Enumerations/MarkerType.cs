/*
 * Classifies markers by what they point to; None is the default.
 */
namespace Quorvane.Game;

public enum MarkerType
{
    None, MissionObjective, CombatObjective, Mining, NPCShip, Casino, MerchantShip, Engagement,
}
