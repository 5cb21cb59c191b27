using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Lets hand-written tables name their pictures and sounds: ImageSpriteId="@room.bridge" is the id of that sprite, "@a,@b" of two,
/// HitAnimationId="@WarpAnimation" that of an animation and HitSoundFileId="@laser.ogg" that of a sound, also within Metadata:
/// {"NPCSpriteId": "@crew.envoy"}. A wrong name is an error in the log and shows nothing; the world opens all the same.
/// </summary>
internal static partial class PictureNames
{
    public static void Resolve(IReadOnlyDictionary<string, XElement> tables) => Resolve(tables, tables.Values);

    /// <summary>The same for what is no table but names their pictures.</summary>
    public static void Resolve(IReadOnlyDictionary<string, XElement> tables, IEnumerable<XElement> named)
    {
        var sprites = Ids("Sprites", "SpriteKey", "SpriteId");
        var animations = Ids("Animations", "Key", "AnimationId");
        var files = Ids("Files", "Filename", "Id");
        foreach (var value in named.DescendantsAndSelf().Attributes())
        {
            if (value.Value.StartsWith('@')) value.Value = string.Join(',', value.Value.Split(',').Select(picture => IdOf(picture.Trim(), Kind(value.Name.LocalName), value)));
            else if (value.Name == "Metadata") value.Value = Named().Replace(value.Value, match => $"\"{match.Groups[1].Value}\":{IdOf(match.Groups[2].Value, Kind(match.Groups[1].Value), value)}");
        }

        Dictionary<string, string> Kind(string name) => name.EndsWith("AnimationId", StringComparison.Ordinal) ? animations : name.EndsWith("SoundFileId", StringComparison.Ordinal) ? files : sprites;

        Dictionary<string, string> Ids(string table, string key, string id)
        {
            var ids = new Dictionary<string, string>();
            foreach (var picture in tables.GetValueOrDefault(table)?.Elements() ?? []) ids[(string?)picture.Attribute(key) ?? ""] = (string?)picture.Attribute(id) ?? "0";
            return ids;
        }
    }

    [GeneratedRegex("\"(\\w+)\"\\s*:\\s*\"(@[^\"]+)\"")]
    private static partial Regex Named();

    private static string IdOf(string name, Dictionary<string, string> ids, XAttribute value)
    {
        if (ids.TryGetValue(name.TrimStart('@'), out var id)) return id;
        Log.Error($"{value.Parent!.Name}.{value.Name} names the unknown file or picture \"{name}\".");
        return "0";
    }
}
