/*
 * Narrows a market search for rewards to lottery or loot.
 */
namespace Quorvane.Game;

public enum MarketFilterRewardType
{
    All, Lottery, Loot,
}
