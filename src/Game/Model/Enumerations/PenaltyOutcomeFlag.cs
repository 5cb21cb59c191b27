/*
 * Tells wins from losses by separate bits; 0 has no name.
 */
namespace Quorvane.Game;

public enum PenaltyOutcomeFlag
{
    Win = 1, Lose = 2,
}
