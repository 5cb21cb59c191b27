/*
 * Names the kinds of engagement; None is 0, Standard is 1.
 */
namespace Quorvane.Game;

public enum EngagementType
{
    None, Standard, Invasion, Raid, Boss,
}
