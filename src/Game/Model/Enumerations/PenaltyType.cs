/*
 * Lists the kinds of penalties: a cooldown, a cost, or none.
 */
namespace Quorvane.Game;

public enum PenaltyType
{
    None, Cooldown, CostPenalty,
}
