/*
 * Describes how something moves: not at all, one way, both ways or wandering.
 */
namespace Quorvane.Game;

public enum MovementType
{
    None, OneWay, TwoWay, Wander,
}
