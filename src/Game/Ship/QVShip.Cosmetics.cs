/*
 * Finds the shield pictures and engine looks that built rooms lend the ship. Everything starts
 * from BuiltOf, so stowed or unfinished rooms change nothing. A room's skin is asked first;
 * shields then fall back on the room's interior and the hull design.
 */
namespace Quorvane.Game;

/// <summary>Looks that rooms give to the whole ship.</summary>
public partial class QVShip
{
    /// <summary>Whether a dressed shield room changes the look of the shield, and its pictures.</summary>
    public bool HasComesticShield(out SpriteDesign? activeShield, out SpriteDesign? hitShield)
    {
        activeShield = null;
        hitShield = null;
        var found = false;
        foreach (var room in BuiltOf(RoomType.Shield).OrderBy(static room => room.RoomDesign!.RootRoomDesignId)
            .Where(static room => room.CurrentSkinId != 0))
        {
            if (room.CurrentSkin?.SkinDesignMetadata is { } skin)
            {
                // Only gaps are filled, so the lowest root design id wins. If room 10's skin has
                // just the active picture, room 20's can still supply the hit picture.
                activeShield ??= skin.CustomShieldActiveSprite;
                hitShield ??= skin.CustomShieldHitSprite;
                if (activeShield != null && hitShield != null) return true;
                // A skin with metadata counts even without pictures, so callers must expect null
                // in either one despite a true result.
                found = true;
            }
            else if (InteriorOf(room)?.Metadata is { } sprite)
            {
                activeShield = sprite.CustomShieldActiveSprite;
                hitShield = sprite.CustomShieldHitSprite;
                return true;
            }
            else if (ShipDesign?.Metadata is { } ship)
            {
                activeShield = ship.CustomShieldActiveSprite;
                hitShield = ship.CustomShieldHitSprite;
                return true;
            }
        }
        return found;
    }

    /// <summary>
    /// The two overloads differ only in the list's type, so callers must spell it out; "out var"
    /// would be ambiguous. This one takes skinned rooms, the other those with skin id 0.
    /// </summary>
    public bool HasEngineCosmetic(out List<Skin> skins)
    {
        skins = [.. BuiltOf(RoomType.Engine).Where(static room => room.CurrentSkinId != 0)
            .Select(static room => room.CurrentSkin)
            .OfType<Skin>().Where(static skin => skin.SkinDesignMetadata != null)];
        return skins.Count > 0;
    }

    public bool HasEngineCosmetic(out List<RoomDesignSprite> sprites)
    {
        // OfType drops the nulls of rooms without an interior sprite.
        sprites = [.. BuiltOf(RoomType.Engine).Where(static room => room.CurrentSkinId == 0).Select(InteriorOf)
            .OfType<RoomDesignSprite>().Where(static sprite => sprite.Metadata != null)];
        return sprites.Count > 0;
    }

    private static RoomDesignSprite? InteriorOf(QVRoom room) =>
        RoomManager.GetRoomDesignSpritesWithRoomDesignId(room.RoomDesignId, spriteType: RoomSpriteType.Interior)
            .FirstOrDefault();

    /// <summary>
    /// The check for a design lets the shield search sort by RoomDesign without a null test.
    /// </summary>
    private IEnumerable<QVRoom> BuiltOf(RoomType type) => Rooms.Where(room =>
        room.RoomType == type && room.RoomDesign != null && room.RoomStatus != RoomStatus.Inventory
        && room.ConstructionTimeRemaining <= 0);
}
