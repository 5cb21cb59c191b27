/*
 * Names the ways an explosion picks its targets, with Single as the zero default.
 */
namespace Quorvane.Game;

public enum ExplosionType
{
    Single, Radius, Line, All, Random, RandomUnique, RandomOnce,
}
