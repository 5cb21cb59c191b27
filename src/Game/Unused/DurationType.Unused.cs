/*
 * Tells how long something lasts, from None, the default, to a yearly term.
 */
namespace Quorvane.Game;

public enum DurationType
{
    None, Permanent, Monthly, Yearly,
}
