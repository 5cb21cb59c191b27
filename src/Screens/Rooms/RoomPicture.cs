using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A room as it looks on the player's ship: what is inside it, or all of it.</summary>
internal static class RoomPicture
{
    public static SpriteDesign? Of(RoomDesign design, Skin? skin)
    {
        SpriteDesign? sprite = null;
        if (ShipManager.Instance.PlayerShip is not { } ship) return design.InteriorSprite;
        // The skin may have been made for an older design, from which this one was upgraded.
        if (skin != null) RoomManager.GetRoomSpritesInteriorOnly(skin.SkinSetId, skin.ReferenceId, ship, ref sprite);
        else RoomManager.GetRoomSpritesInteriorOnly(skinSetId: 0, design.RoomDesignId, ship, ref sprite);
        return sprite ?? design.InteriorSprite;
    }

    /// <summary>
    /// Adds the rest of the room to the picture of its inside: frame, doors, sign, name and bars. Without a room only
    /// the picture is left.
    /// </summary>
    public static void ShowWhole(Image picture, RoomDesign? design, Skin? skin = null, bool moves = false)
    {
        picture.Object.DestroyChildren();
        if (design == null || ShipManager.Instance.PlayerShip is not { } ship) return;
        var whole = RoomManager.Instance.CreateRoomPrefab(design, ship, ghostRoom: false, skin, isUI: true,
            useHsbMaterial: false);
        var inside = whole.room!.Get<Image>()!;
        inside.Get<FrameAnimation>()?.Stop();
        inside.SetImageSprite(Of(design, skin));
        if (moves) Animate(inside, design, skin);
        whole.container!.SetParent(picture.Object, keepPlace: false);
        whole.container.AnchoredPosition = default;
        foreach (var part in whole.container.GetAll<Image>()) part.CatchesPointer = false;
    }

    /// <summary>Lets a large picture of the room move as the room itself does. In lists they stand still.</summary>
    public static void Animate(Image picture, RoomDesign design, Skin? skin)
    {
        // The picture may still play the animation of another room.
        picture.Get<FrameAnimation>()?.Stop();
        if (ShipManager.Instance.PlayerShip is not { } ship || RoomManager.ShowsFill(design, skin)) return;
        var look = RoomManager.LookOf(design, skin, ship);
        // The animation's pictures may not be on the device yet.
        if ((look.interiorAnim ?? look.interiorActivateAnim)
                is { AnimationSprites: [{ EngineSprite: not null }, ..] } animation)
            AnimationManager.AddAnimationToObject(picture.Object, animation).Loops = true;
    }
}
