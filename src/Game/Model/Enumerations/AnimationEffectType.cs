/*
 * Names the ways an animation is drawn, with None as default.
 */
namespace Quorvane.Game;

public enum AnimationEffectType
{
    None, Normal, Multiply, Laser, Trail,
}
