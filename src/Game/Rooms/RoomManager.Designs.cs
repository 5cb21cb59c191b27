/*
 * Finds designs and room pictures by id in the design tables; a design lookup can give null, which
 * callers must handle.
 */
namespace Quorvane.Game;

public partial class RoomManager
{
    public static RoomDesign? GetRoomDesignById(int id) => Designs.Find<RoomDesign>(id);
    public static MissileDesign? GetMissileDesignById(int id) => Designs.Find<MissileDesign>(id);
    public static CraftDesign? GetCraftDesignById(int id) => Designs.Find<CraftDesign>(id);

    /// <summary>All pictures of a room except its skins', or all of one kind including them.</summary>
    public static List<RoomDesignSprite> GetRoomDesignSpritesWithRoomDesignId(int id, bool orderByDescending = false,
        RoomSpriteType? spriteType = null)
    {
        var sprites = DesignTables.RoomDesignSprites.All.Where(s => s.RoomDesignId == id);
        // With a kind given, skins stay in and `orderByDescending` has no effect.
        if (spriteType is { } type) return [.. sprites.Where(s => s.RoomSpriteType == type)];
        // Negating the key reverses the order: races 0, 1, 3 become 3, 1, 0.
        return [.. sprites.Where(static s => s.SkinKey == 0).OrderBy(s => orderByDescending ? -s.RaceId : s.RaceId)];
    }
}
