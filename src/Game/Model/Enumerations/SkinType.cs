/*
 * Classifies skins by what they decorate; None is the default.
 */
namespace Quorvane.Game;

public enum SkinType
{
    None, RoomSkin, ShipSkin, ItemSkin, MissileSkin, CraftSkin, Sticker, CrewSkin, AndroidSkin,
}
