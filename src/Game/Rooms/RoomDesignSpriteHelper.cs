namespace Quorvane.Game;

/// <summary>Chooses the pictures of a room that takes another design or skin.</summary>
public class RoomDesignSpriteHelper
{
    private const int MostAttempts = 7;

    private int attempts;
    private int interiorDestroyedId, exteriorId, exteriorDestroyedId;

    public SpriteDesign? logoSprite, interiorSprite, exteriorSprite, exteriorDestroyedSprite, interiorDestroyedSprite,
        constructionSprite;
    public QVAnimation? interiorAnim, interiorActivateAnim, exteriorActivateAnim;

    /// <summary>
    /// Writes down the change of skin, and gives the room object its outer, destroyed and activation looks.
    /// </summary>
    public void SetRoomDesignSprites(QVShip ship, RoomEntity roomEntity, RoomDesign design, int skinId)
    {
        if (roomEntity.Room is { } room)
        {
            room.PreviousSkinId = room.CurrentSkinId;
            room.CurrentSkinId = skinId;
        }
        var race = ship.ShipDesign?.RaceId ?? 0;
        var skin = UserManager.GetSkinBySkinId(skinId);
        var set = skin?.SkinSetId ?? 0;
        if (skin != null && skin.ReferenceId != design.RoomDesignId)
            design = RoomManager.GetRoomDesignById(skin.ReferenceId) ?? design;
        var id = design.RoomDesignId;

        var interior = SkinOf(SpriteType.Interior, design.ImageSpriteId, race);
        if (interior != null) (interiorSprite, interiorAnim) = (interior.Sprite, interior.Animation);
        Skin? exterior = null;

        Try(RoomSpriteType.Interior, () => interiorSprite != null, sprite =>
        {
            if (interior != null) return;
            interior = SkinOf(SpriteType.Interior, sprite.SpriteId, sprite.RaceId);
            (interiorSprite, interiorAnim) = interior != null ? (interior.Sprite, interior.Animation)
                : (sprite.Sprite,
                    sprite.AnimationId != 0 ? AnimationManager.GetAnimationByID(sprite.AnimationId) : interiorAnim);
        });
        Try(RoomSpriteType.Exterior, () => exteriorId != 0, sprite =>
            exteriorId = (exterior = SkinOf(SpriteType.Exterior, sprite.SpriteId, sprite.RaceId))?.SpriteId
                ?? sprite.SpriteId);
        Try(RoomSpriteType.InteriorActivate, () => interiorActivateAnim != null, sprite =>
            roomEntity.interiorActivateAnim = interiorActivateAnim = Activation(SpriteType.InteriorActivate, sprite,
                interior));
        Try(RoomSpriteType.ExteriorActivate, () => exteriorActivateAnim != null, sprite =>
            roomEntity.exteriorActivateAnim = exteriorActivateAnim = Activation(SpriteType.ExteriorActivate, sprite,
                exterior));
        Try(RoomSpriteType.InteriorDestroyed, () => interiorDestroyedId != 0,
            sprite => interiorDestroyedId = Destroyed(SpriteType.InteriorDestroyed, sprite, interior));
        Try(RoomSpriteType.ExteriorDestroyed, () => exteriorDestroyedId != 0,
            sprite => exteriorDestroyedId = Destroyed(SpriteType.ExteriorDestroyed, sprite, exterior));

        interiorSprite ??= design.InteriorSprite;
        (constructionSprite, logoSprite) = (design.ConstructionSprite, design.LogoSprite);
        roomEntity.exteriorSprite = exteriorSprite = SpriteManager.GetSpriteById(exteriorId);
        roomEntity.interiorDestroyedSprite = interiorDestroyedSprite = SpriteManager.GetSpriteById(interiorDestroyedId);
        roomEntity.exteriorDestroyedSprite = exteriorDestroyedSprite = SpriteManager.GetSpriteById(exteriorDestroyedId);

        Skin? SkinOf(SpriteType kind, int spriteId, int ofRace) =>
            UserManager.GetSkinBySkinSetIdAndSpriteId(kind, set, spriteId, id, ofRace);

        QVAnimation? Activation(SpriteType kind, RoomDesignSprite sprite, Skin? worn) =>
            UserManager.GetSkinBySkinSetIdAndAnimationId(kind, set, sprite.AnimationId, id, race) is { } found
                    ? found.Animation
            : worn == null ? AnimationManager.GetAnimationByID(sprite.AnimationId) : null;

        int Destroyed(SpriteType kind, RoomDesignSprite sprite, Skin? worn) =>
            SkinOf(kind, sprite.SpriteId, sprite.RaceId)?.SpriteId ?? (worn == null ? sprite.SpriteId : 0);

        // All kinds of pictures share the attempts, but each kind has at least one.
        void Try(RoomSpriteType kind, Func<bool> isFound, Action<RoomDesignSprite> attempt)
        {
            foreach (var sprite in RoomManager.GetRoomDesignSpritesWithRoomDesignId(id, spriteType: kind))
            {
                if (isFound()) return;
                if (sprite.RaceId != 0 && sprite.RaceId != race) continue;
                attempt(sprite);
                if (++attempts >= MostAttempts) return;
            }
        }
    }
}
