using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Quorvane.Server;

/// <summary>
/// Lets hand-written tables name their pictures and sounds: ImageSpriteId="@room.bridge" is the id of that sprite,
/// "@a,@b" of two, HitAnimationId="@WarpAnimation" that of an animation and HitSoundFileId="@laser.ogg" that of a
/// sound, even within Metadata: {"NPCSpriteId": "@crew.envoy"}. A wrong name is an error in the log and shows nothing;
/// the world opens all the same.
/// </summary>
internal sealed partial class PictureNames(IReadOnlyDictionary<string, XElement> tables)
{
    private readonly Dictionary<string, string> sprites = Ids(tables, "Sprites", "SpriteKey", "SpriteId");
    private readonly Dictionary<string, string> animations = Ids(tables, "Animations", "Key", "AnimationId");
    private readonly Dictionary<string, string> files = Ids(tables, "Files", "Filename", "Id");

    /// <summary>The number of a picture; 0 for an unknown one.</summary>
    public string Sprite(string name) => sprites.GetValueOrDefault(name, "0");

    /// <param name="tell">Called with a sentence about each wrong name.</param>
    public void Resolve(IEnumerable<XElement> named, Action<string> tell)
    {
        foreach (var value in named.DescendantsAndSelf().Attributes())
        {
            if (value.Value.StartsWith('@'))
                value.Value = string.Join(',',
                    value.Value.Split(',').Select(picture => IdOf(picture.Trim(), value.Name.LocalName)));
            else if (value.Name == "Metadata")
                value.Value = Named().Replace(value.Value,
                    match => $"\"{match.Groups[1].Value}\":{IdOf(match.Groups[2].Value, match.Groups[1].Value)}");

            string IdOf(string name, string kind)
            {
                var ids = sprites;
                if (kind.EndsWith("AnimationId", StringComparison.Ordinal)) ids = animations;
                else if (kind.EndsWith("SoundFileId", StringComparison.Ordinal)) ids = files;
                if (ids.TryGetValue(name.TrimStart('@'), out var id)) return id;
                tell($"{value.Parent!.Name}.{value.Name} names the unknown file or picture \"{name}\".");
                return "0";
            }
        }
    }

    private static Dictionary<string, string> Ids(IReadOnlyDictionary<string, XElement> tables, string table,
        string key, string id)
    {
        var ids = new Dictionary<string, string>();
        foreach (var picture in tables.GetValueOrDefault(table)?.Elements() ?? [])
            ids[(string?)picture.Attribute(key) ?? ""] = (string?)picture.Attribute(id) ?? "0";
        return ids;
    }

    [GeneratedRegex("\"(\\w+)\"\\s*:\\s*\"(@[^\"]+)\"")]
    private static partial Regex Named();
}
