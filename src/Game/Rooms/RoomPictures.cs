namespace Quorvane.Game;

/// <summary>
/// The pictures to show of a room: the design's own for the ship's race, otherwise those for every race, and before
/// both, whatever a set of skins puts in their place.
/// </summary>
/// <param name="skins">
/// The set's skins for the design, for a room on a ship. Without them, as in previews, each skin must be for the race
/// of the picture that it replaces.
/// </param>
internal sealed class RoomPictures(int roomDesignId, int skinSetId, int race, List<Skin>? skins = null)
{
    /// <summary>One kind of picture: the skin for it, and the design's own.</summary>
    public readonly record struct Choice(Skin? Skin, RoomDesignSprite? Own)
    {
        /// <summary>A skin replaces what is held already; the design's own picture only fills an empty place.</summary>
        public void Fill(ref SpriteDesign? sprite, ref QVAnimation? animation)
        {
            if (Skin != null)
            {
                sprite = Skin.Sprite;
                animation = Skin.Animation ?? animation;
            }
            if (sprite == null && Own is { AnimationId: not 0 })
                animation = AnimationManager.GetAnimationByID(Own.AnimationId);
            sprite ??= Own?.Sprite;
        }

        public void Fill(ref SpriteDesign? sprite) => sprite = (Skin == null ? sprite : Skin.Sprite) ?? Own?.Sprite;

        /// <summary>
        /// A skin's animation replaces the one that is there. The design's own fills an empty place, if it may.
        /// </summary>
        public void FillAnimation(ref QVAnimation? animation, bool alsoOwn)
        {
            animation = Skin?.Animation ?? animation;
            if (alsoOwn) animation ??= AnimationManager.GetAnimationByID(Own?.AnimationId ?? 0);
        }
    }

    public Choice Of(RoomSpriteType kind)
    {
        var skin = kind == RoomSpriteType.Interior ? SkinOfDesign() : null;
        RoomDesignSprite? forRace = null, forAll = null;
        foreach (var sprite in RoomManager.GetRoomDesignSpritesWithRoomDesignId(roomDesignId, spriteType: kind))
        {
            if (sprite.RaceId == 0) forAll = sprite;
            else if (sprite.RaceId == race) forRace = sprite;
            else continue;
            // A skin for every race gives way to one for a later picture.
            if (skin is null or { RaceId: 0 }) skin = SkinFor(sprite) ?? skin;
        }
        return new(skin, forRace ?? forAll);
    }

    /// <summary>What a skin adds to a design without any picture of the kind.</summary>
    public SpriteDesign? AddedSprite(RoomSpriteType kind) =>
        skins?.Find(skin => IsOf(skin, kind) && skin.OriginalSpriteId is null or 0) is { } added && !HasOwn(kind)
            ? added.Sprite
            : null;

    public QVAnimation? AddedAnimation(RoomSpriteType kind) =>
        skins?.Find(skin => IsOf(skin, kind) && skin.OriginalAnimationId is null or 0) is { } added && !HasOwn(kind)
            ? added.Animation
            : null;

    private bool HasOwn(RoomSpriteType kind) =>
        RoomManager.GetRoomDesignSpritesWithRoomDesignId(roomDesignId).Exists(own => own.RoomSpriteType == kind);

    /// <summary>The skin for the picture that the design itself names.</summary>
    private Skin? SkinOfDesign() => RoomManager.GetRoomDesignById(roomDesignId) is not { } design
        ? null
        : skins?.Find(skin => IsOf(skin, RoomSpriteType.Interior) && skin.OriginalSpriteId == design.ImageSpriteId
            && (skin.RaceId is null or 0 || skin.RaceId == race));

    /// <summary>The skin for one of the design's pictures. That of the inside must always be for its race.</summary>
    private Skin? SkinFor(RoomDesignSprite own)
    {
        var kind = own.RoomSpriteType;
        if (skins == null || kind == RoomSpriteType.Interior)
            return UserManager.GetSkinBySkinSetIdAndSpriteId(OfSkins(kind), skinSetId, own.SpriteId, roomDesignId,
                own.RaceId);
        return kind is RoomSpriteType.InteriorActivate or RoomSpriteType.ExteriorActivate
            ? skins.Find(skin => IsOf(skin, kind) && skin.OriginalAnimationId == own.AnimationId)
            : skins.Find(skin => IsOf(skin, kind) && skin.OriginalSpriteId == own.SpriteId);
    }

    private static bool IsOf(Skin skin, RoomSpriteType kind) => skin.SpriteType == (int)OfSkins(kind);

    /// <summary>Skins count the same kinds from 1 on.</summary>
    private static SpriteType OfSkins(RoomSpriteType kind) => (SpriteType)(kind + 1);
}
