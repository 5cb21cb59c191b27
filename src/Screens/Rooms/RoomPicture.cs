using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What is inside a room, as it looks on the player's ship.</summary>
internal static class RoomPicture
{
    public static SpriteDesign? Of(RoomDesign design, Skin? skin)
    {
        SpriteDesign? sprite = null;
        if (ShipManager.Instance.PlayerShip is not { } ship) return design.InteriorSprite;
        // A skin may have been made for the design that this one was upgraded from.
        if (skin != null) RoomManager.GetRoomSpritesInteriorOnly(skin.SkinSetId, skin.ReferenceId, ship, ref sprite);
        else RoomManager.GetRoomSpritesInteriorOnly(0, design.RoomDesignId, ship, ref sprite);
        return sprite ?? design.InteriorSprite;
    }
}
