/*
 * Names what something costs, with None as the default.
 */
namespace Quorvane.Game;

public enum CostType
{
    None, Stardust, VoidParticle, Random,
}
