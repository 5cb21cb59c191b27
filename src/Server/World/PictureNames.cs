using System.Xml.Linq;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Lets hand-written tables name their pictures: ImageSpriteId="@room.bridge" is the id of that sprite, "@a,@b" of two, and
/// HitAnimationId="@WarpAnimation" that of an animation. A wrong name is an error in the log and shows no picture; the world opens all the same.
/// </summary>
internal static class PictureNames
{
    public static void Resolve(IReadOnlyDictionary<string, XElement> tables)
    {
        var sprites = Ids("Sprites", "SpriteKey", "SpriteId");
        var animations = Ids("Animations", "Key", "AnimationId");
        foreach (var value in tables.Values.SelectMany(static table => table.Descendants()).Attributes().Where(static a => a.Value.StartsWith('@')))
        {
            var ids = value.Name.LocalName.EndsWith("AnimationId", StringComparison.Ordinal) ? animations : sprites;
            value.Value = string.Join(',', value.Value.Split(',').Select(name => IdOf(name.Trim(), ids, value)));
        }

        Dictionary<string, string> Ids(string table, string key, string id)
        {
            var ids = new Dictionary<string, string>();
            foreach (var picture in tables.GetValueOrDefault(table)?.Elements() ?? []) ids[(string?)picture.Attribute(key) ?? ""] = (string?)picture.Attribute(id) ?? "0";
            return ids;
        }
    }

    private static string IdOf(string name, Dictionary<string, string> ids, XAttribute value)
    {
        if (ids.TryGetValue(name.TrimStart('@'), out var id)) return id;
        Log.Error($"{value.Parent!.Name}.{value.Name} names the unknown picture \"{name}\".");
        return "0";
    }
}
