/*
 * Holds mission design options as bits; ShownWhenUnexplored has a display name that is spelled
 * differently.
 */
namespace Quorvane.Game;

[Flags]
public enum MissionDesignFlag
{
    None = 0, HideWhenRequirementNotSatisfied = 1, GalaxyExclusive = 2,
    [DisplayName("ShowWhenUnexplored")] ShownWhenUnexplored = 4,
    DisableHPCheck = 8, Votes = 16, IgnoreStarSystem = 32,
}
