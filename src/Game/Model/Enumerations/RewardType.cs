/*
 * Classifies rewards by where they come from; None is the default.
 */
namespace Quorvane.Game;

public enum RewardType
{
    None, FrequentFlyer, Tournament, BattlePassStandard, BattlePassPremium,
}
