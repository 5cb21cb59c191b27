/*
 * Tells whether a reward band's MinRank and MaxRank count places or percent; a band that sets
 * nothing gets Default, the zero value.
 */
namespace Quorvane.Game;

public enum ChallengeRewardRankType
{
    Default, Percentage,
}
