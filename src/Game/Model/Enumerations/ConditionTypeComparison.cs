/*
 * Names comparisons, plain or by percentage; the default is Higher, not None.
 */
namespace Quorvane.Game;

public enum ConditionTypeComparison
{
    Higher, Lower, Equal, HigherPercentage, LowerPercentage, EqualPercentage, NotEqual, HigherOrEqualPercentage,
    LowerOrEqualPercentage,
}
