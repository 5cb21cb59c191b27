/*
 * Chooses how a craft picks targets; Single is the default.
 */
namespace Quorvane.Game;

public enum CraftTargetType
{
    Single, Random, RandomUnique,
}
