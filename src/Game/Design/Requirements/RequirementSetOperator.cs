/*
 * Joins a set's members; RequirementReader assigns Or or And, never None.
 */
namespace Quorvane.Game;

public enum RequirementSetOperator
{
    None, Or, And,
}
