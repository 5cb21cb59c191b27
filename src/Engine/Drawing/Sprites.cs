/*
 * Looks up sprites by key in XML sheets that are read on first use and then kept in dictionaries.
 * ReadSheets goes through a folder and ReadSheet turns one sheet into sprites that share a
 * texture. The sheets in the folder itself answer Find, while those in its "fine" subfolder are
 * read separately, when Finer is first called.
 */
using System.Globalization;
using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// The sprites that come with the program, by key. They are on sheets: a picture and a list of places in it.
/// </summary>
public sealed class Sprites
{
    private static readonly SessionValue<Sprites> Shared =
        new(() => new Sprites(AppFiles.Folder(Path.Combine("content", "builtin"))));

    private readonly string folder;
    private Dictionary<string, Sprite>? builtIn, finer;

    internal Sprites(string folder) => this.folder = folder;

    public static Sprites Current => Shared.Value;

    public IEnumerable<Sprite> BuiltIn => BuiltInByKey.Values;

    private Dictionary<string, Sprite> BuiltInByKey => builtIn ??= ReadSheets();

    public Sprite? Find(string key) => BuiltInByKey.GetValueOrDefault(key);

    /// <summary>
    /// The sprite's picture at three times the resolution, for where it is shown large; most have none.
    /// </summary>
    public Sprite? Finer(Sprite sprite)
    {
        // These textures are not persistent, so the device may free them at a scene change. A
        // missing folder gives an empty dictionary, which is kept too.
        finer ??= ReadSheets("fine", persistent: false);
        if (!finer.TryGetValue(sprite.Name, out var found)) return null;
        // A sprite of 20 by 10 needs a finer one of exactly 60 by 30; any other size counts as
        // none.
        return (found.Width, found.Height) == (sprite.Width * 3, sprite.Height * 3) ? found : null;
    }

    /// <summary>
    /// Runs only while it is enumerated, so errors in the file surface there, and enumerating again
    /// reads the file anew and makes another texture.
    /// </summary>
    public static IEnumerable<Sprite> ReadSheet(string file, bool persistent = false)
    {
        var sheet = AppFiles.ReadXml(file).Root!;
        var picture = Path.Combine(Path.GetDirectoryName(file)!,
            (string?)sheet.Attribute("picture") ?? Path.ChangeExtension(Path.GetFileName(file), ".png"));
        // One texture for the whole sheet lets QuadList join neighbouring quads into one run. The
        // picture's bytes are read only when the texture is asked for them.
        var texture = new Texture(Path.GetFileName(picture), () => File.ReadAllBytes(picture))
        {
            Persistent = persistent, Repeats = (bool?)sheet.Attribute("repeats") ?? false
        };
        foreach (var entry in sheet.Elements("Sprite"))
        {
            int Read(string name) => (int?)entry.Attribute(name) ?? 0;
            // In the order left, bottom, right, top: "4,2,4,6" gives 2 at the bottom and 6 at the
            // top.
            var border = Numbers((string?)entry.Attribute("border"), count: 4);
            var pivot = Numbers((string?)entry.Attribute("pivot"), count: 2);
            yield return new Sprite
            {
                Name = (string?)entry.Attribute("key") ?? "", Texture = texture,
                X = Read("x"), Y = Read("y"), Width = Read("width"), Height = Read("height"),
                Border = border == null ? default : new Edges(border[0], border[1], border[2], border[3]),
                Pivot = pivot == null ? new Vector2(0.5f, 0.5f) : new Vector2(pivot[0], pivot[1]),
            };
        }
    }

    private Dictionary<string, Sprite> ReadSheets(string below = "", bool persistent = true)
    {
        var found = new Dictionary<string, Sprite>();
        var sheets = Path.Combine(folder, below);
        if (!Directory.Exists(sheets)) return found;
        // Files without a picture are something else, such as texts.
        foreach (var file in Directory.EnumerateFiles(sheets, "*.xml").Order(StringComparer.Ordinal)
            .Where(static file => File.Exists(Path.ChangeExtension(file, ".png"))))
        {
            foreach (var sprite in ReadSheet(file, persistent))
            {
                // The first sprite with a key stays; a later one is logged and dropped.
                if (!found.TryAdd(sprite.Name, sprite))
                    Log.Error($"The sprite {sprite.Name} is in both {found[sprite.Name].Texture!.Name} and {Path.GetFileName(file)}.");
            }
        }
        return found;
    }

    private static float[]? Numbers(string? text, int count)
    {
        // Null means the attribute is absent and the caller's default applies; an empty text holds
        // no numbers and throws.
        if (text == null) return null;
        // The invariant culture reads "0.5" alike on every system; a comma always separates
        // numbers.
        var numbers = text.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries)
            .Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        return numbers.Length == count
            ? numbers
            : throw new FormatException($"\"{text}\" should hold {count} numbers.");
    }
}
