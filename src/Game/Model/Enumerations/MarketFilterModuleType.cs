/*
 * Narrows a market search for modules; All is the default.
 */
namespace Quorvane.Game;

public enum MarketFilterModuleType
{
    All, Trap, Barrier, Sprinkler, Turret,
}
