/*
 * Lists the sprites of a room. Interior is 0 here but 1 in SpriteType, so don't cast between them.
 */
namespace Quorvane.Game;

public enum RoomSpriteType
{
    Interior, Exterior,
    [DisplayName("Interior Destroyed")] InteriorDestroyed,
    [DisplayName("Exterior Destroyed")] ExteriorDestroyed,
    [DisplayName("Interior Activate")] InteriorActivate,
    [DisplayName("Exterior Activate")] ExteriorActivate,
    Loading,
}
