/*
 * Tells whether a star system is disabled, as 0 or 1.
 */
namespace Quorvane.Game;

public enum StarSystemFlags
{
    None, Disabled,
}
