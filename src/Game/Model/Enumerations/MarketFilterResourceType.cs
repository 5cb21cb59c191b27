/*
 * Narrows a market search for resources; All is the default.
 */
namespace Quorvane.Game;

public enum MarketFilterResourceType
{
    All, Mineral, Gas, Material,
}
