/*
 * Names the daily rewards; with no None, the default is Vorazir.
 */
namespace Quorvane.Game;

public enum DailyRewardType
{
    Vorazir, Mineral, Gas, Item, Crew,
}
