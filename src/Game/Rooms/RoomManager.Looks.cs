namespace Quorvane.Game;

/// <summary>Which pictures a room shows: see <see cref="RoomPictures"/>.</summary>
public partial class RoomManager
{
    /// <param name="ignoreActivateSprites">Leaves out the design's own
    /// activation animations, when a skin's design came first.</param>
    public static void GetRoomSprites(List<Skin> allSkins, int skinSetId, int roomDesignId, QVShip qvShip,
        RoomLook look, bool ignoreActivateSprites)
    {
        var pictures = new RoomPictures(roomDesignId, skinSetId, RaceOf(qvShip),
            allSkins.FindAll(skin => skin.SkinSetId == skinSetId && skin.ReferenceId == roomDesignId));
        var interior = pictures.Of(RoomSpriteType.Interior);
        var exterior = pictures.Of(RoomSpriteType.Exterior);
        interior.Fill(ref look.interiorSprite, ref look.interiorAnim);
        exterior.Fill(ref look.exteriorSprite, ref look.exteriorAnim);
        pictures.Of(RoomSpriteType.InteriorActivate).FillAnimation(ref look.interiorActivateAnim,
            alsoOwn: !ignoreActivateSprites && interior.Skin == null);
        pictures.Of(RoomSpriteType.ExteriorActivate).FillAnimation(ref look.exteriorActivateAnim,
            alsoOwn: !ignoreActivateSprites && exterior.Skin == null);
        pictures.Of(RoomSpriteType.InteriorDestroyed)
            .Fill(ref look.interiorDestroyedSprite, ref look.interiorDestroyedAnim);
        pictures.Of(RoomSpriteType.ExteriorDestroyed)
            .Fill(ref look.exteriorDestroyedSprite, ref look.exteriorDestroyedAnim);

        look.exteriorSprite ??= pictures.AddedSprite(RoomSpriteType.Exterior);
        look.interiorDestroyedSprite ??= pictures.AddedSprite(RoomSpriteType.InteriorDestroyed);
        look.exteriorDestroyedSprite ??= pictures.AddedSprite(RoomSpriteType.ExteriorDestroyed);
        look.interiorDestroyedAnim ??= pictures.AddedAnimation(RoomSpriteType.InteriorDestroyed);
        look.exteriorDestroyedAnim ??= pictures.AddedAnimation(RoomSpriteType.ExteriorDestroyed);
        look.interiorActivateAnim ??= pictures.AddedAnimation(RoomSpriteType.InteriorActivate);
        look.exteriorActivateAnim ??= pictures.AddedAnimation(RoomSpriteType.ExteriorActivate);
    }

    public static void GetRoomSpritesInteriorOnly(int skinSetId, int roomDesignId, QVShip qvShip,
        ref SpriteDesign? interiorSprite) =>
            new RoomPictures(roomDesignId, skinSetId, RaceOf(qvShip)).Of(RoomSpriteType.Interior)
                .Fill(ref interiorSprite);

    public static void GetRoomSpritesExteriorOnly(int skinSetId, int roomDesignId, QVShip qvShip,
        ref SpriteDesign? exteriorSprite) =>
            new RoomPictures(roomDesignId, skinSetId, RaceOf(qvShip)).Of(RoomSpriteType.Exterior)
                .Fill(ref exteriorSprite);

    /// <summary>The pictures of a room outside a ship.</summary>
    public static void GetRoomPrefabSprites(int skinSetId, int raceId, int skinRefId, ref SpriteDesign? roomSprite,
        RoomPrefab newRoomPrefab)
    {
        var pictures = new RoomPictures(skinRefId, skinSetId, raceId);
        pictures.Of(RoomSpriteType.Interior).Fill(ref roomSprite, ref newRoomPrefab.interiorAnim);
        pictures.Of(RoomSpriteType.Exterior).Fill(ref newRoomPrefab.exteriorSprite);
        pictures.Of(RoomSpriteType.InteriorActivate)
            .FillAnimation(ref newRoomPrefab.interiorActivateAnim, alsoOwn: true);
        pictures.Of(RoomSpriteType.InteriorDestroyed).Fill(ref newRoomPrefab.interiorDestroyedSprite);
        pictures.Of(RoomSpriteType.ExteriorDestroyed).Fill(ref newRoomPrefab.exteriorDestroyedSprite);
    }

    /// <summary>Whether the frames of a store's idle animation show how full it is.</summary>
    public static bool ShowsFill(RoomDesign design, Skin? skin)
    {
        if (design.RoomType != RoomType.Storage) return false;
        var idlesAsUsual = skin != null
            ? skin.SkinDesignMetadata?.UseDefaultIdleAnimation
            : design.Metadata?.UseDefaultIdleAnimation;
        // Without metadata there is no such animation.
        return idlesAsUsual == false;
    }

    private static int RaceOf(QVShip? ship) => ship?.ShipDesign?.RaceId ?? 0;
}
