/*
 * Relates a condition's value to its goal; None means no describable comparison.
 */
namespace Quorvane.Game;

public enum RequirementOperator
{
    None, Equals, Greater, Less, GreaterOrEquals, LessOrEquals,
}
