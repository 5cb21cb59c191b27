/*
 * Chooses how a trigger's argument is compared; None is the default.
 */
namespace Quorvane.Game;

public enum CollectionTriggerArgumentComparison
{
    None, Higher, Lower, Equal, NotEqual, HigherOrEqual, LowerOrEqual,
}
