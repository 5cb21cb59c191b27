/*
 * Chooses how a challenge is scored; Standard is the default.
 */
namespace Quorvane.Game;

public enum ChallengeScoringType
{
    Standard, BattleReport,
}
