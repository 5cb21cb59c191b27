/*
 * Works out which looks a room has under a given skin, in a single pass through
 * SetRoomDesignSprites. Interior and exterior come first, because a skin found for them bars the
 * design's plain activation and destroyed looks later on. The room object receives the outer,
 * destroyed and activation looks, while the interior, construction and logo pictures stay in the
 * fields here. Nothing is reset between calls, so each change needs a new object: a look left from
 * an earlier call can end its search at once.
 */
namespace Quorvane.Game;

/// <summary>Chooses the pictures of a room that takes another design or skin.</summary>
public class RoomDesignSpriteHelper
{
    private const int MaxAttempts = 7;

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
            // The old id has to be saved before it is overwritten; CancelConstruction puts it back
            // when only the skin changes.
            room.PreviousSkinId = room.CurrentSkinId;
            room.CurrentSkinId = skinId;
        }
        var race = ship.ShipDesign?.RaceId ?? 0;
        var skin = UserManager.GetSkinBySkinId(skinId);
        var set = skin?.SkinSetId ?? 0;
        // A skin made for another design brings that design's pictures with it; if that design
        // isn't found, the given one stays.
        if (skin != null && skin.ReferenceId != design.RoomDesignId)
            design = RoomManager.GetRoomDesignById(skin.ReferenceId) ?? design;
        var id = design.RoomDesignId;

        var interior = SkinOf(SpriteType.Interior, design.ImageSpriteId, race);
        if (interior != null)
        {
            interiorSprite = interior.Sprite;
            interiorAnim = interior.Animation;
        }
        // Keeps the skin found for the outside, which the exterior activation and destroyed looks
        // below depend on.
        Skin? exterior = null;

        foreach (var sprite in Tried(RoomSpriteType.Interior))
        {
            if (interiorSprite != null) break;
            // The skin has no picture, and the design's own don't go with it: the rest only uses up attempts.
            if (interior != null) continue;
            interior = SkinOf(SpriteType.Interior, sprite.SpriteId, sprite.RaceId);
            if (interior != null)
            {
                interiorSprite = interior.Sprite;
                interiorAnim = interior.Animation;
                continue;
            }
            interiorSprite = sprite.Sprite;
            if (sprite.AnimationId != 0) interiorAnim = AnimationManager.GetAnimationByID(sprite.AnimationId);
        }
        foreach (var sprite in Tried(RoomSpriteType.Exterior))
        {
            if (exteriorId != 0) break;
            exterior = SkinOf(SpriteType.Exterior, sprite.SpriteId, sprite.RaceId);
            // A plain picture leaves exterior null, so the later exterior looks may be plain too.
            // An id of 0 counts as nothing found, and the next sprite is tried.
            exteriorId = exterior?.SpriteId ?? sprite.SpriteId;
        }
        foreach (var sprite in Tried(RoomSpriteType.InteriorActivate))
        {
            if (interiorActivateAnim != null) break;
            interiorActivateAnim = Activation(SpriteType.InteriorActivate, sprite, interior);
            roomEntity.interiorActivateAnim = interiorActivateAnim;
        }
        foreach (var sprite in Tried(RoomSpriteType.ExteriorActivate))
        {
            if (exteriorActivateAnim != null) break;
            exteriorActivateAnim = Activation(SpriteType.ExteriorActivate, sprite, exterior);
            roomEntity.exteriorActivateAnim = exteriorActivateAnim;
        }
        foreach (var sprite in Tried(RoomSpriteType.InteriorDestroyed))
        {
            if (interiorDestroyedId != 0) break;
            interiorDestroyedId = Destroyed(SpriteType.InteriorDestroyed, sprite, interior);
        }
        foreach (var sprite in Tried(RoomSpriteType.ExteriorDestroyed))
        {
            if (exteriorDestroyedId != 0) break;
            exteriorDestroyedId = Destroyed(SpriteType.ExteriorDestroyed, sprite, exterior);
        }

        // Last resort when neither the skin nor the sprites gave a picture; by now design may be
        // the skin's own.
        interiorSprite ??= design.InteriorSprite;
        constructionSprite = design.ConstructionSprite;
        logoSprite = design.LogoSprite;
        exteriorSprite = SpriteManager.GetSpriteById(exteriorId);
        interiorDestroyedSprite = SpriteManager.GetSpriteById(interiorDestroyedId);
        exteriorDestroyedSprite = SpriteManager.GetSpriteById(exteriorDestroyedId);
        roomEntity.exteriorSprite = exteriorSprite;
        roomEntity.interiorDestroyedSprite = interiorDestroyedSprite;
        roomEntity.exteriorDestroyedSprite = exteriorDestroyedSprite;

        Skin? SkinOf(SpriteType kind, int spriteId, int ofRace) =>
            UserManager.GetSkinBySkinSetIdAndSpriteId(kind, set, spriteId, id, ofRace);

        // The skin set's animation wins. The plain one is used only if no skin is worn on that
        // side, so a skinned room may end up with none.
        QVAnimation? Activation(SpriteType kind, RoomDesignSprite sprite, Skin? worn)
        {
            if (UserManager.GetSkinBySkinSetIdAndAnimationId(kind, set, sprite.AnimationId, id, race) is { } found)
                return found.Animation;
            return worn == null ? AnimationManager.GetAnimationByID(sprite.AnimationId) : null;
        }

        // Gives 0 when a skin is worn but its set has no destroyed picture, which lets the
        // caller's loop try the next sprite.
        int Destroyed(SpriteType kind, RoomDesignSprite sprite, Skin? worn) =>
            SkinOf(kind, sprite.SpriteId, sprite.RaceId)?.SpriteId ?? (worn == null ? sprite.SpriteId : 0);

        // All kinds of pictures share the attempts, but each kind has at least one.
        IEnumerable<RoomDesignSprite> Tried(RoomSpriteType kind)
        {
            foreach (var sprite in RoomManager.GetRoomDesignSpritesWithRoomDesignId(id, spriteType: kind))
            {
                // A sprite with race 0 fits ships of any race; one for another race is passed over
                // without using up an attempt.
                if (sprite.RaceId != 0 && sprite.RaceId != race) continue;
                yield return sprite;
                // Runs only when the loop asks for another sprite, so the one at which it breaks
                // is free. If the first of two sprites fits, the kind costs one attempt; once
                // seven are used, each later kind still gets its first sprite.
                attempts++;
                if (attempts >= MaxAttempts) yield break;
            }
        }
    }
}
