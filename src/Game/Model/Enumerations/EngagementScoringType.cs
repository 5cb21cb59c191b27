/*
 * Has None as its single value, so scoring offers no choice.
 */
namespace Quorvane.Game;

public enum EngagementScoringType
{
    None,
}
