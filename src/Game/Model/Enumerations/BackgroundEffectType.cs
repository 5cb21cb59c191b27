/*
 * Names the background effects; Normal is 0 and thus the default.
 */
namespace Quorvane.Game;

public enum BackgroundEffectType
{
    Normal, Lightning, Nebula, Asteroid, Mirror, Solar,
}
