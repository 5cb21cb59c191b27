using System.Globalization;
using System.Xml.Linq;

namespace Quorvane.Server;

/// <summary>
/// Lets hand-written tables name their pictures: ImageSpriteId="@room.bridge" is the id of that sprite, and "@a,@b" of two.
/// </summary>
internal static class PictureNames
{
    public static void Resolve(IReadOnlyDictionary<string, XElement> tables)
    {
        var ids = (tables.GetValueOrDefault("Sprites")?.Elements() ?? []).ToDictionary(static s => (string)s.Attribute("SpriteKey")!, static s => (string)s.Attribute("SpriteId")!);
        foreach (var (table, container) in tables)
        {
            foreach (var value in container.Descendants().Attributes().Where(static a => a.Value.StartsWith('@')))
            {
                value.Value = string.Join(',', value.Value.Split(',').Select(name => ids.TryGetValue(name.TrimStart('@'), out var id) ? id
                    : throw new InvalidDataException(string.Create(CultureInfo.InvariantCulture, $"{table}: {value.Parent!.Name}.{value.Name} names the unknown picture \"{name}\"."))));
            }
        }
    }
}
