/*
 * Lists the visual effects of a room; None is the default.
 */
namespace Quorvane.Game;

public enum RoomEffectType
{
    None, Light, Smoke, Particle,
}
