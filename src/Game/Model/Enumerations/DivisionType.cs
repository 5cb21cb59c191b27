/*
 * Tells individual from fleet divisions; None is the default.
 */
namespace Quorvane.Game;

public enum DivisionType
{
    None, Individual, Fleet,
}
