using System.Xml;
using System.Xml.Linq;

namespace Quorvane.Engine;

/// <summary>
/// The session's templates. The file <c>templates/Chat/MenuPrefabs/ChatPanel.xml</c> is found as "MenuPrefabs/ChatPanel";
/// the first folder only says whose it is.
/// </summary>
public sealed class Templates
{
    private static readonly SessionValue<Templates> Shared = new(() => new Templates(AppFiles.Folder("templates")));

    private readonly Dictionary<string, Template?> read = [];
    private readonly HashSet<string> reading = [];
    private readonly Dictionary<string, string> files = [];
    private readonly List<string> mistakes = [];
    private Dictionary<string, XElement>? styles;

    public Templates(string folder)
    {
        if (!Directory.Exists(folder)) return;
        foreach (var file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var parts = Path.GetRelativePath(folder, file).Split(Path.DirectorySeparatorChar);
            var path = Path.ChangeExtension(string.Join('/', parts.Skip(parts.Length > 1 ? 1 : 0)), null);
            if (path.StartsWith("Styles/", StringComparison.Ordinal)) path = string.Join('/', parts);
            if (!files.TryAdd(path, file)) mistakes.Add($"{file}: \"{path}\" stands in {files[path]} too.");
        }
    }

    public static Templates Current
    {
        get => Shared.Value;
        set => Shared.Value = value;
    }

    /// <summary>The paths of all templates.</summary>
    public IEnumerable<string> Paths => files.Where(f => !IsStyle(f.Value)).Select(f => f.Key);

    /// <summary>None when there is no such template.</summary>
    public Template? Find(string path)
    {
        if (read.TryGetValue(path, out var known)) return known;
        var found = new List<string>();
        var template = Read(path, found);
        foreach (var mistake in found) Log.Error(mistake);
        return template;
    }

    public Template Get(string path) => Find(path) ?? throw new ArgumentException($"There is no template \"{path}\".");

    public bool Exists(string path) => files.ContainsKey(path);

    /// <summary>Reads every template and tells all mistakes, with file and line.</summary>
    public List<string> Check()
    {
        var found = new List<string>(mistakes);
        foreach (var path in Paths.ToArray()) Read(path, found);
        return found;
    }

    internal Template? Read(string path, List<string> found)
    {
        if (read.TryGetValue(path, out var known)) return known;
        if (!files.TryGetValue(path, out var file)) return null;
        if (!reading.Add(path))
        {
            found.Add($"{file}: the template holds itself.");
            return null;
        }
        try
        {
            var root = Parse(file, found);
            var reader = new TemplateReader(this, file, found);
            return read[path] = root == null ? null : new Template(path, reader.Read(root, path[(path.LastIndexOf('/') + 1)..]));
        }
        finally
        {
            reading.Remove(path);
        }
    }

    internal XElement? Style(string name, List<string> found)
    {
        if (styles == null)
        {
            styles = [];
            foreach (var file in files.Values.Where(IsStyle))
            {
                foreach (var style in Parse(file, found)?.Elements() ?? [])
                {
                    if (!styles.TryAdd((string?)style.Attribute("name") ?? "", style))
                        found.Add($"{TemplateReader.Place(file, style)}: the style \"{style.Attribute("name")?.Value}\" stands twice.");
                }
            }
        }
        return styles.GetValueOrDefault(name);
    }

    private static bool IsStyle(string file) => Path.GetFileName(Path.GetDirectoryName(file)) == "Styles";

    private static XElement? Parse(string file, List<string> found)
    {
        try
        {
            return XDocument.Load(file, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException e)
        {
            found.Add($"{file}({e.LineNumber}): {e.Message}");
            return null;
        }
    }
}
