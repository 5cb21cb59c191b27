using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The world's tables as players get them. A process reads the files once, as long as they stay the same: each world
/// and each judge of battles needs them. A table may be split into several files: their records are put together.
/// </summary>
internal sealed partial class WorldTables
{
    private static readonly Dictionary<string, WorldTables> Known = [];

    private readonly string state;
    private readonly Dictionary<string, (string Digest, string Text)> tables = [];
    private readonly ConcurrentDictionary<(string Table, string Language), string> translated = [];
    private readonly List<string> mistakes = [];
    private readonly Lazy<IReadOnlyList<string>> mistyped;

    private WorldTables(string folder, string state)
    {
        this.state = state;
        Texts = new WorldTexts(folder);
        var containers = Read(Path.Combine(folder, "tables"));
        Pictures = new PictureNames(containers);
        Pictures.Resolve(containers.Values, mistakes.Add);
        // Repainted pictures change no table, only their own length. Games take a file of a different length for a
        // broken one.
        foreach (var entry in containers.GetValueOrDefault("Files")?.Elements() ?? [])
        {
            if (AssetFiles.Find(Path.GetDirectoryName(folder)!, (string?)entry.Attribute("AwsFilename") ?? "")
                    is not { } file)
                continue;
            entry.SetAttributeValue("Size", file.Length);
            entry.SetAttributeValue("DateUpdated", file.LastWriteTimeUtc.ToString("s", CultureInfo.InvariantCulture));
        }
        foreach (var table in DesignTables.All)
        {
            var container = containers.GetValueOrDefault(table.Element) ?? new XElement(table.Element);
            container.SetAttributeValue("version", value: null);
            // Searches find things by their English names, too.
            if (table.Element == "ItemDesigns")
                foreach (var item in container.Elements())
                    item.SetAttributeValue("ItemDesignNameEN", (string?)item.Attribute("ItemDesignName"));
            var digest = container.HasElements
                ? Secret.Hash(container.ToString(SaveOptions.DisableFormatting) + Texts.Version)
                : "";
            container.SetAttributeValue("version", VersionOf(digest));
            tables[table.Name] = (digest, container.ToString(SaveOptions.DisableFormatting));
        }
        mistyped = new(() => TableMistakes.In([.. DesignTables.All.Select(table =>
            (table.GetType().GetGenericArguments()[0], XElement.Parse(Text(table))))]));
    }

    public WorldTexts Texts { get; }
    public PictureNames Pictures { get; }

    /// <summary>Mistakes that games would pass over. Finding them takes longer than a start should.</summary>
    public IReadOnlyList<string> Mistyped => mistyped.Value;

    /// <summary>The tables of a folder. Mistakes in their files are logged at each call.</summary>
    public static WorldTables Of(string folder)
    {
        WorldTables? tables;
        // Servers and judges in one process need the same tables: the others wait until the first has read them.
        lock (Known)
        {
            var state = StateOf(folder);
            if (!Known.TryGetValue(folder, out tables) || tables.state != state)
            {
                tables = new WorldTables(folder, state);
                Known[folder] = tables;
            }
        }
        tables.mistakes.ForEach(static mistake => Log.Error(mistake));
        return tables;
    }

    /// <summary>
    /// A table's version from its text: every change to the files makes a new one, so that no player keeps an old
    /// table. Small enough for all of them to be summed.
    /// </summary>
    public static int VersionOf(string text) =>
        1 + (int)(BinaryPrimitives.ReadUInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(text))) % 10_000_000);

    public int Version(DesignTable table, string secret = "") => VersionOf(tables[table.Name].Digest + secret);

    /// <summary>The table's text in English.</summary>
    public string Text(DesignTable table) => tables[table.Name].Text;

    /// <summary>The table as the client reads it, its names and descriptions in a language.</summary>
    public string Text(DesignTable table, string language) =>
        translated.GetOrAdd((table.Name, WorldTexts.FileOf(language)),
            _ => WithFaces(Texts.Translate(Text(table), language)));

    /// <summary>
    /// Puts the numbers of faces into a text: lines of a story name their speaker as "[@crew.cook.portrait]"; games
    /// want the number of that sprite.
    /// </summary>
    public string WithFaces(string text) =>
        Face().Replace(text, match => $"[{Pictures.Sprite(match.Groups[1].Value)}]");

    [GeneratedRegex(@"\[@([\w.]+)\]")] private static partial Regex Face();

    private static Dictionary<string, XElement> Read(string folder)
    {
        var all = new Dictionary<string, XElement>();
        foreach (var file in FilesOf(folder))
        {
            var container = ContentFile.Read(file.FullName, XElement.Parse);
            if (!all.TryAdd(container.Name.LocalName, container))
                all[container.Name.LocalName].Add(container.Elements());
        }
        return all;
    }

    private static string StateOf(string folder) =>
        string.Join('\n', FilesOf(Path.Combine(folder, "tables")).Concat(FilesOf(Path.Combine(folder, "translations")))
            .Concat(FilesOf(Path.Combine(folder, "sprites"), "*.png"))
            .Select(static file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}"));

    private static IEnumerable<FileInfo> FilesOf(string folder, string kind = "*.xml") =>
        Directory.Exists(folder)
            ? new DirectoryInfo(folder).EnumerateFiles(kind, SearchOption.AllDirectories)
                .OrderBy(static file => file.FullName, StringComparer.Ordinal)
            : [];
}
