/*
 * Names two ways of scoring; Accumulate is 0 and so the default.
 */
namespace Quorvane.Game;

public enum AchievementScoringType
{
    Accumulate, Single,
}
