/*
 * Lists the kinds of special rules; None is the default.
 */
namespace Quorvane.Game;

public enum SpecialRuleType
{
    None, CrewLevel, CrewReplacement, CollectionReplacement, BattleFramesLimit,
}
