/*
 * Tells investment from upgrade, with None at zero for neither.
 */
namespace Quorvane.Game;

public enum InfrastructureType
{
    None, Investment, Upgrade,
}
