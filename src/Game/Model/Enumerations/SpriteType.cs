/*
 * Lists sprites like RoomSpriteType, but one number higher because None comes first.
 */
namespace Quorvane.Game;

public enum SpriteType
{
    None, Interior, Exterior, InteriorDestroyed, ExteriorDestroyed, InteriorActivate, ExteriorActivate, Loading,
}
