/*
 * Loads the three saved tables, then walks the sheets: a sheet's picture goes into the files
 * table, its sprites point to that file's id, and its animations list sprite ids, so each step
 * needs the one before it. Sheet reads and checks the XML, while Table hands out ids and collects
 * the records. The sounds join the same files table afterwards. Saving comes last, so a mistake in
 * a sheet stops the run with the old tables and digests still in place.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Xml;
using System.Xml.Linq;

// Lists the world's pictures for the server: files, sprites and animations, each with the id that it
// had before. A table whose content has changed gets the next version, so that every player fetches it.
var root = AppContext.BaseDirectory;
// Climbs from the program's folder until the solution file turns up; above the drive's root there
// is no parent, and the search ends in the exception.
while (!File.Exists(Path.Combine(root, "Quorvane.slnx")))
    root = Path.GetDirectoryName(root)
        ?? throw new DirectoryNotFoundException("Run this from a checkout of Quorvane.");
var world = Path.Combine(root, "content", "world");

var files = new Table(world, "Files", "File", "AwsFilename", "Id");
var sprites = new Table(world, "Sprites", "Sprite", "SpriteKey", "SpriteId");
var animations = new Table(world, "Animations", "Animation", "Key", "AnimationId");
// The digest of each picture when it got its date: a redraw often has the same size.
var list = Path.Combine(root, "tools", "World", "pictures.txt");
// Without the list no picture counts as unchanged, so all of them get the current time.
var dated = File.Exists(list) ? File.ReadAllLines(list).ToHashSet() : [];
var pictures = new List<string>();

// New ids are handed out in the order of this walk, so it is sorted by ordinal comparison and
// doesn't depend on the file system or the culture.
foreach (var path in Directory.EnumerateFiles(Path.Combine(world, "sprites"), "*.xml", SearchOption.AllDirectories)
    .Order(StringComparer.Ordinal))
{
    var sheet = Sheet.Load(path);
    var picture = Path.Combine(Path.GetDirectoryName(path)!, Sheet.Text(sheet, "picture"));
    if (!File.Exists(picture)) throw Sheet.Mistake(sheet, $"there is no picture {picture}.");
    var name = Path.GetRelativePath(world, picture).Replace('\\', '/');
    var isNeededFirst = name.Contains("/ships/", StringComparison.Ordinal)
        || name.Contains("/space/", StringComparison.Ordinal)
        || name.EndsWith("signs.png", StringComparison.Ordinal)
        || name.EndsWith("/frames.png", StringComparison.Ordinal);
    // A line holds digest and name together, so it matches the old list only if this very name had
    // this very content.
    pictures.Add($"{Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(picture)))}  {name}");
    var file = files.Add(name, ("Filename", name), ("FileType", "Sprite"),
        ("FileDownloadCategory", isNeededFirst ? "NewGame"
            : name.EndsWith("seasons.png", StringComparison.Ordinal) ? "BattlePass"
            : "MainScene"),
        ("DateUpdated", files.DateOf(name, dated.Contains(pictures[^1]))), ("Size", new FileInfo(picture).Length));
    foreach (var sprite in sheet.Elements("Sprite"))
    {
        sprites.Add(Sheet.Text(sprite, "key"), ("ImageFileId", file), ("X", Sheet.Number(sprite, "x")),
            ("Y", Sheet.Number(sprite, "y")),
            ("Width", Sheet.Number(sprite, "width")), ("Height", Sheet.Number(sprite, "height")));
    }
    foreach (var animation in sheet.Elements("Animation"))
    {
        // Keys resolve against the saved ids and the sprites added so far, which is why this
        // sheet's sprites are added first. The query runs only when string.Join reads it below.
        var frames = Sheet.Text(animation, "sprites").Split(',').Select(key => sprites.IdOf(key.Trim())
            ?? throw Sheet.Mistake(animation, $"there is no sprite \"{key.Trim()}\"."));
        animations.Add(Sheet.Text(animation, "key"), ("AnimationSprites", string.Join(',', frames)),
            ("Duration", Sheet.Number(animation, "duration")), ("AnimationEffectType", "Normal"));
    }
}
// Sounds come with the game; tables name them by their ids.
var sounds = Path.Combine(root, "content", "builtin");
foreach (var path in Directory.EnumerateFiles(Path.Combine(sounds, "sounds"), "*.ogg").Order(StringComparer.Ordinal))
{
    // The date is constant, so a sound's record changes only with its name or size and repeated
    // runs leave the version alone.
    files.Add(Path.GetRelativePath(sounds, path).Replace('\\', '/'), ("Filename", Path.GetFileName(path)),
        ("FileType", "Sound"), ("FileDownloadCategory", "None"),
        ("DateUpdated", "2026-01-01T00:00:00"), ("Size", new FileInfo(path).Length));
}
foreach (var table in new[] { files, sprites, animations }) table.Save();
// Written after the tables: if a save throws, changed pictures still count as changed in the next
// run.
File.WriteAllLines(list, pictures);

/// <summary>A sheet's file. People may have written it by hand: mistakes are reported with file and line.</summary>
internal static class Sheet
{
    public static XElement Load(string path)
    {
        try
        {
            // Mistake needs both options to name the file and the line.
            return XElement.Load(path, LoadOptions.SetBaseUri | LoadOptions.SetLineInfo);
        }
        catch (XmlException e)
        {
            throw new FormatException($"{path}: {e.Message}", e);
        }
    }

    public static string Text(XElement element, string name) =>
        (string?)element.Attribute(name) ?? throw Mistake(element, $"<{element.Name}> has no \"{name}\".");

    /// <summary>
    /// Accepts whole numbers with an optional sign, whatever the machine's culture: "-4" passes,
    /// "1.5" is reported.
    /// </summary>
    public static int Number(XElement element, string name) =>
        int.TryParse(Text(element, name), CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Mistake(element, $"{name}=\"{Text(element, name)}\" isn't a number.");

    public static FormatException Mistake(XElement element, string text) =>
        new($"{new Uri(element.BaseUri).LocalPath}, line {((IXmlLineInfo)element).LineNumber}: {text}");
}

internal sealed class Table
{
    private readonly string path;
    private readonly string name;
    private readonly string element;
    private readonly string key;
    private readonly string id;
    private readonly XElement? before;
    /// <summary>
    /// Starts with the saved table's ids and grows in Add; records holds just what this run has
    /// added, so entries that are gone drop out of the saved file.
    /// </summary>
    private readonly Dictionary<string, int> ids;
    /// <summary>
    /// Sorted by id, so the order of adding can't make the saved content look different.
    /// </summary>
    private readonly SortedDictionary<int, XElement> records = [];
    /// <summary>
    /// The highest id given out so far. It is saved with the table, so the id of a removed entry
    /// isn't used again.
    /// </summary>
    private int last;

    // The game asks for these by number. A sheet's sprite gets one by hand, in Sprites.xml.
    private static readonly HashSet<int> Fixed =
    [
        12057, 12079, 12648, 12650, 12651, 12652, 12653, 14864, 16454, 18117, 20507, 21390, 21391, 21392, 21401, 21402,
        21403
    ];

    public Table(string world, string name, string element, string key, string id)
    {
        (this.name, this.element, this.key, this.id) = (name, element, key, id);
        path = Path.Combine(world, "tables", name + ".xml");
        before = File.Exists(path) ? XElement.Load(path) : null;
        ids = before?.Elements().ToDictionary(e => (string)e.Attribute(key)!, e => (int)e.Attribute(id)!) ?? [];
        // Some ids are known to the code; new ones start above them, and above the ids of pictures that are gone.
        last = Math.Max((int?)before?.Attribute("last") ?? 10000, ids.Values.Except(Fixed).DefaultIfEmpty().Max());
    }

    /// <summary>A picture that has changed gets today's date: devices that have the old one fetch it again.</summary>
    public string DateOf(string of, bool isUnchanged) =>
        isUnchanged && before?.Elements().FirstOrDefault(e => (string)e.Attribute(key)! == of) is { } old
            ? (string)old.Attribute("DateUpdated")!
            : DateTime.UtcNow.ToString("yyyy-MM-ddTHH:mm:ss", CultureInfo.InvariantCulture);

    public int? IdOf(string of) => ids.TryGetValue(of, out var known) ? known : null;

    public int Add(string of, params (string Name, object Value)[] values)
    {
        if (!ids.TryGetValue(of, out var number))
        {
            // Steps over the reserved numbers: after 12649 come 12650 to 12653, all fixed, so the
            // next id is 12654.
            do last++; while (Fixed.Contains(last));
            ids[of] = number = last;
        }
        // A key seen twice in one run gets the same number both times, so the second TryAdd fails.
        if (!records.TryAdd(number, new XElement(element, new XAttribute(id, number), new XAttribute(key, of),
            values.Select(v => new XAttribute(v.Name, v.Value)))))
            throw new InvalidOperationException($"{name} has \"{of}\" twice.");
        return number;
    }

    public void Save()
    {
        var version = before == null ? 1 : (int)before.Attribute("version")!;
        var table = new XElement(name, new XAttribute("version", version.ToString(CultureInfo.InvariantCulture)),
            new XAttribute("last", last), records.Values);
        // The new table was built with the old version, so that only a difference in content or in
        // the last id counts. Version 7 stays 7 if nothing differs and becomes 8 otherwise; a
        // table without a saved file starts at 1.
        if (before != null && !XNode.DeepEquals(before, table)) table.SetAttributeValue("version", version + 1);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, table + "\n");
        Console.WriteLine($"{name}: {records.Count}");
    }
}
