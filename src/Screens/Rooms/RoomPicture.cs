using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What is inside a room, as it looks on the player's ship.</summary>
internal static class RoomPicture
{
    public static SpriteDesign? Of(RoomDesign design, Skin? skin)
    {
        SpriteDesign? sprite = null;
        if (ShipManager.Instance.PlayerShip is { } ship) RoomManager.GetRoomSpritesInteriorOnly(skin?.SkinSetId ?? 0, design.RoomDesignId, ship, ref sprite);
        return sprite ?? design.InteriorSprite;
    }
}
