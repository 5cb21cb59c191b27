/*
 * Forwards lookups of a picture by id or key; callers must handle a null result.
 */
namespace Quorvane.Game;

/// <summary>The game's pictures.</summary>
public partial class SpriteManager : SingletonManager<SpriteManager>
{
    public static SpriteDesign? GetSpriteById(int id) => DesignTables.Sprites.Find(id);
    public static SpriteDesign? GetSpriteByKey(string key) => SpriteDesign.ByKey(key);
}
