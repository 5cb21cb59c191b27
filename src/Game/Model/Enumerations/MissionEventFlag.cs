/*
 * Holds a single mission event option, as 1, beside None.
 */
namespace Quorvane.Game;

public enum MissionEventFlag
{
    None, ShowOptionIfRequirementNotMet,
}
