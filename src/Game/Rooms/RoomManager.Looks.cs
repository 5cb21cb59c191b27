namespace Quorvane.Game;

/// <summary>
/// Which pictures a room shows: those of the design for the ship's race, else those for every race, and
/// before both what the skin puts in their place. What a look holds already stays, unless a skin replaces it.
/// </summary>
public partial class RoomManager
{
    /// <param name="ignoreActivateSprites">Leaves out the design's own
    /// activation animations, when a skin's design came first.</param>
    public static void GetRoomSprites(List<Skin> allSkins, int skinSetId, int roomDesignId, QVShip qvShip,
        RoomLook look, bool ignoreActivateSprites)
    {
        var race = RaceOf(qvShip);
        var skins = allSkins.FindAll(skin => skin.SkinSetId == skinSetId && skin.ReferenceId == roomDesignId);
        var image = GetRoomDesignById(roomDesignId)?.ImageSpriteId;
        var first = skins.Find(skin => IsOf(skin, SpriteType.Interior) && skin.OriginalSpriteId != null
            && skin.OriginalSpriteId == image && FitsRace(skin.RaceId ?? 0, race));

        var interior = Walk(roomDesignId, RoomSpriteType.Interior, race, InteriorSkin(skinSetId, roomDesignId), first);
        Show(interior, ref look.interiorSprite, ref look.interiorAnim);
        var exterior = Walk(roomDesignId, RoomSpriteType.Exterior, race, BySprite(skins, SpriteType.Exterior));
        Show(exterior, ref look.exteriorSprite, ref look.exteriorAnim);
        Play(Walk(roomDesignId, RoomSpriteType.InteriorActivate, race, ByAnimation(skins, SpriteType.InteriorActivate)),
            ref look.interiorActivateAnim, !ignoreActivateSprites && interior.Skin == null);
        Play(Walk(roomDesignId, RoomSpriteType.ExteriorActivate, race, ByAnimation(skins, SpriteType.ExteriorActivate)),
            ref look.exteriorActivateAnim, !ignoreActivateSprites && exterior.Skin == null);
        Show(Walk(roomDesignId, RoomSpriteType.InteriorDestroyed, race, BySprite(skins, SpriteType.InteriorDestroyed)),
            ref look.interiorDestroyedSprite, ref look.interiorDestroyedAnim);
        Show(Walk(roomDesignId, RoomSpriteType.ExteriorDestroyed, race, BySprite(skins, SpriteType.ExteriorDestroyed)),
            ref look.exteriorDestroyedSprite, ref look.exteriorDestroyedAnim);
        AddFromSkins(skins, roomDesignId, look);
    }

    /// <summary>The frames of a store's idle animation tell how full it is.</summary>
    public static bool ShowsFill(RoomDesign design, Skin? skin) => design.RoomType == RoomType.Storage
        && (skin != null ? skin.SkinDesignMetadata?.UseDefaultIdleAnimation : design.Metadata?.UseDefaultIdleAnimation)
            == false;

    public static void GetRoomSpritesInteriorOnly(int skinSetId, int roomDesignId, QVShip qvShip,
        ref SpriteDesign? interiorSprite)
    {
        QVAnimation? unused = null;
        Show(Walk(roomDesignId, RoomSpriteType.Interior, RaceOf(qvShip), InteriorSkin(skinSetId, roomDesignId)),
            ref interiorSprite, ref unused);
    }

    public static void GetRoomSpritesExteriorOnly(int skinSetId, int roomDesignId, QVShip qvShip,
        ref SpriteDesign? exteriorSprite)
    {
        QVAnimation? unused = null;
        Show(Walk(roomDesignId, RoomSpriteType.Exterior, RaceOf(qvShip),
            OfSet(SpriteType.Exterior, skinSetId, roomDesignId)), ref exteriorSprite, ref unused);
    }

    /// <summary>The pictures of a room outside a ship.</summary>
    public static void GetRoomPrefabSprites(int skinSetId, int raceId, int skinRefId, ref SpriteDesign? roomSprite,
        RoomPrefab newRoomPrefab)
    {
        QVAnimation? unused = null;
        Show(Find(RoomSpriteType.Interior, SpriteType.Interior), ref roomSprite, ref newRoomPrefab.interiorAnim);
        Show(Find(RoomSpriteType.Exterior, SpriteType.Exterior), ref newRoomPrefab.exteriorSprite, ref unused);
        Play(Find(RoomSpriteType.InteriorActivate, SpriteType.InteriorActivate), ref newRoomPrefab.interiorActivateAnim,
            alsoOwn: true);
        Show(Find(RoomSpriteType.InteriorDestroyed, SpriteType.InteriorDestroyed),
            ref newRoomPrefab.interiorDestroyedSprite, ref unused);
        Show(Find(RoomSpriteType.ExteriorDestroyed, SpriteType.ExteriorDestroyed),
            ref newRoomPrefab.exteriorDestroyedSprite, ref unused);

        (Skin? Skin, RoomDesignSprite? Own) Find(RoomSpriteType kind, SpriteType skinKind) =>
            Walk(skinRefId, kind, raceId, OfSet(skinKind, skinSetId, skinRefId));
    }

    /// <summary>
    /// The skin for one kind of picture, and the design's own picture for
    /// the race. Skins for every race give way to that of a later picture.
    /// </summary>
    private static (Skin? Skin, RoomDesignSprite? Own) Walk(int roomDesignId, RoomSpriteType kind, int race,
        Func<RoomDesignSprite, Skin?> find, Skin? skin = null)
    {
        RoomDesignSprite? forRace = null, forAll = null;
        foreach (var sprite in GetRoomDesignSpritesWithRoomDesignId(roomDesignId, spriteType: kind))
        {
            if (sprite.RaceId == 0) forAll = sprite;
            else if (sprite.RaceId == race) forRace = sprite;
            else continue;
            if (skin is null or { RaceId: 0 }) skin = find(sprite) ?? skin;
        }
        return (skin, forRace ?? forAll);
    }

    private static void Show((Skin? Skin, RoomDesignSprite? Own) found, ref SpriteDesign? sprite,
        ref QVAnimation? animation)
    {
        if (found.Skin is { } skin) (sprite, animation) = (skin.Sprite, skin.Animation ?? animation);
        if (sprite != null || found.Own is not { } own) return;
        sprite = own.Sprite;
        if (own.AnimationId != 0) animation = AnimationManager.GetAnimationByID(own.AnimationId);
    }

    private static void Play((Skin? Skin, RoomDesignSprite? Own) found, ref QVAnimation? animation, bool alsoOwn)
    {
        if (found.Skin?.Animation is { } worn) animation = worn;
        if (alsoOwn) animation ??= AnimationManager.GetAnimationByID(found.Own?.AnimationId ?? 0);
    }

    /// <summary>Pictures that a skin adds to a design without any of their kind.</summary>
    private static void AddFromSkins(List<Skin> skins, int roomDesignId, RoomLook look)
    {
        var own = GetRoomDesignSpritesWithRoomDesignId(roomDesignId).Select(static sprite => sprite.RoomSpriteType)
            .ToHashSet();
        look.exteriorSprite ??= Added(SpriteType.Exterior, static skin => skin.OriginalSpriteId)?.Sprite;
        look.interiorDestroyedSprite ??=
            Added(SpriteType.InteriorDestroyed, static skin => skin.OriginalSpriteId)?.Sprite;
        look.exteriorDestroyedSprite ??=
            Added(SpriteType.ExteriorDestroyed, static skin => skin.OriginalSpriteId)?.Sprite;
        look.interiorDestroyedAnim ??=
            Added(SpriteType.InteriorDestroyed, static skin => skin.OriginalAnimationId)?.Animation;
        look.exteriorDestroyedAnim ??=
            Added(SpriteType.ExteriorDestroyed, static skin => skin.OriginalAnimationId)?.Animation;
        look.interiorActivateAnim ??=
            Added(SpriteType.InteriorActivate, static skin => skin.OriginalAnimationId)?.Animation;
        look.exteriorActivateAnim ??=
            Added(SpriteType.ExteriorActivate, static skin => skin.OriginalAnimationId)?.Animation;

        Skin? Added(SpriteType kind, Func<Skin, int?> original) =>
            own.Contains((RoomSpriteType)(kind - 1))
                ? null
                : skins.Find(skin => IsOf(skin, kind) && original(skin) is null or 0);
    }

    private static Func<RoomDesignSprite, Skin?> InteriorSkin(int set, int design) =>
        OfSet(SpriteType.Interior, set, design);
    private static Func<RoomDesignSprite, Skin?> OfSet(SpriteType kind, int set, int design) =>
        sprite => UserManager.GetSkinBySkinSetIdAndSpriteId(kind, set, sprite.SpriteId, design, sprite.RaceId);
    private static Func<RoomDesignSprite, Skin?> BySprite(List<Skin> skins, SpriteType kind) =>
        sprite => skins.Find(skin => IsOf(skin, kind) && skin.OriginalSpriteId == sprite.SpriteId);
    private static Func<RoomDesignSprite, Skin?> ByAnimation(List<Skin> skins, SpriteType kind) =>
        sprite => skins.Find(skin => IsOf(skin, kind) && skin.OriginalAnimationId == sprite.AnimationId);

    private static bool IsOf(Skin skin, SpriteType kind) => skin.SpriteType == (int)kind;
    private static bool FitsRace(int wanted, int race) => wanted == 0 || wanted == race;
    private static int RaceOf(QVShip? ship) => ship?.ShipDesign?.RaceId ?? 0;
}
