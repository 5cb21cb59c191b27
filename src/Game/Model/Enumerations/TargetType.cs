/*
 * Lists what can be aimed at; None is the default.
 */
namespace Quorvane.Game;

public enum TargetType
{
    None, SingleRoom, RandomRoom, Craft,
}
