using System.Xml.Linq;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Lets hand-written tables name their pictures: ImageSpriteId="@room.bridge" is the id of that sprite, and "@a,@b" of two.
/// A wrong name is an error in the log and shows no picture; the world opens all the same.
/// </summary>
internal static class PictureNames
{
    public static void Resolve(IReadOnlyDictionary<string, XElement> tables)
    {
        var ids = new Dictionary<string, string>();
        foreach (var sprite in tables.GetValueOrDefault("Sprites")?.Elements() ?? []) ids[(string?)sprite.Attribute("SpriteKey") ?? ""] = (string?)sprite.Attribute("SpriteId") ?? "0";
        foreach (var value in tables.Values.SelectMany(static table => table.Descendants()).Attributes().Where(static a => a.Value.StartsWith('@')))
            value.Value = string.Join(',', value.Value.Split(',').Select(name => IdOf(name.Trim(), value)));

        string IdOf(string name, XAttribute value)
        {
            if (ids.TryGetValue(name.TrimStart('@'), out var id)) return id;
            Log.Error($"{value.Parent!.Name}.{value.Name} names the unknown picture \"{name}\".");
            return "0";
        }
    }
}
