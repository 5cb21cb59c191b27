using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Finds sprites by the names that the code uses. They are collected again when the table has changed.
/// </summary>
internal sealed class SpriteKeys
{
    private static readonly SessionValue<SpriteKeys> Shared = new(static () => new SpriteKeys());

    private readonly Dictionary<string, SpriteDesign> byKey = [];
    private IEnumerable<SpriteDesign>? table;

    public static SpriteDesign? Find(string key)
    {
        var keys = Shared.Value;
        var present = Designs.All<SpriteDesign>();
        if (!ReferenceEquals(keys.table, present))
        {
            keys.byKey.Clear();
            // The first of two sprites with the same name counts.
            foreach (var sprite in present) keys.byKey.TryAdd(sprite.SpriteKey, sprite);
            keys.table = present;
        }
        return string.IsNullOrWhiteSpace(key) ? null : keys.byKey.GetValueOrDefault(key);
    }
}
