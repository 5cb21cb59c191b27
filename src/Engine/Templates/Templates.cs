using System.Xml;
using System.Xml.Linq;

namespace Quorvane.Engine;

/// <summary>
/// The session's templates. The file <c>templates/Chat/MenuPrefabs/ChatMenuPanel.xml</c> is found as
/// "MenuPrefabs/ChatMenuPanel"; the first folder only groups them.
/// </summary>
public sealed class Templates
{
    private static readonly SessionValue<Templates> Shared = new(() => new Templates(AppFiles.Folder("templates")));

    private readonly string folder;
    private readonly bool isChecking;
    private readonly Dictionary<string, Template> known = [];
    private readonly Dictionary<string, string> files = [];
    private readonly List<string> styleFiles = [];
    private readonly HashSet<string> reading = [];
    private readonly List<string> mistakes = [];
    private Styles? styles;

    public Templates(string folder) : this(folder, isChecking: false) { }

    private Templates(string folder, bool isChecking)
    {
        this.folder = folder;
        this.isChecking = isChecking;
        if (!Directory.Exists(folder)) return;
        foreach (var file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal))
        {
            var parts = Path.GetRelativePath(folder, file).Split(Path.DirectorySeparatorChar);
            var path = Path.ChangeExtension(string.Join('/', parts.Skip(parts.Length > 1 ? 1 : 0)),
                extension: null);
            if (path.StartsWith("Styles/", StringComparison.Ordinal)) styleFiles.Add(file);
            else if (known.TryAdd(path, new Template(path, Read))) files[path] = file;
            else mistakes.Add($"{Shorten(file)}: \"{path}\" is also in {Shorten(files[path])}.");
        }
        LogMistakes();
    }

    public static Templates Current
    {
        get => Shared.Value;
        set => Shared.Value = value;
    }

    /// <summary>The paths of all templates.</summary>
    public IEnumerable<string> Paths => known.Keys;

    /// <summary>Null if there is no such template.</summary>
    public Template? Find(string path) => known.GetValueOrDefault(path);

    public Template Get(string path) =>
        Find(path) ?? throw new ArgumentException($"There is no template \"{path}\".{Suggestion.For(path, Paths)}");

    /// <summary>Reads all files again and returns every mistake, with file and line.</summary>
    public List<string> Check()
    {
        var fresh = new Templates(folder, isChecking: true);
        _ = fresh.Styles;
        foreach (var template in fresh.known.Values) _ = template.Content;
        return fresh.mistakes;
    }

    internal Styles Styles => styles ??= new Styles(styleFiles.Select(Parse).OfType<XElement>(), Report);

    private TemplateContent Read(Template template)
    {
        if (!reading.Add(template.Path)) throw new InvalidOperationException($"{template.Path} contains itself.");
        try
        {
            if (Parse(files[template.Path]) is { } root) return new TemplateReader(this, template).Read(root);
            return new TemplateContent(SceneObject.Apart(template.Name), []);
        }
        finally
        {
            reading.Remove(template.Path);
            if (reading.Count == 0) LogMistakes();
        }
    }

    /// <summary>
    /// True while the template's file is being read: a use of it found then would make it contain itself.
    /// </summary>
    internal bool IsReading(Template template) => reading.Contains(template.Path);

    internal void Report(XObject at, string mistake)
    {
        // A wrong line in a style is found at each element that uses it, and reported once.
        var line = $"{Place(at)}: {mistake}";
        if (!mistakes.Contains(line)) mistakes.Add(line);
    }

    /// <summary>File and line, as "templates/Chat/MenuPrefabs/ChatMenuPanel.xml(12)".</summary>
    internal static string Place(XObject at) => $"{at.Document?.Annotation<string>()}({((IXmlLineInfo)at).LineNumber})";

    private XElement? Parse(string file)
    {
        try
        {
            var document = AppFiles.ReadXml(file);
            document.AddAnnotation(Shorten(file));
            return document.Root;
        }
        catch (XmlException e)
        {
            mistakes.Add($"{Shorten(file)}({e.LineNumber}): {e.Message}");
            return null;
        }
    }

    private string Shorten(string file) =>
        Path.GetRelativePath(Path.GetDirectoryName(Path.GetFullPath(folder))!, file).Replace('\\', '/');

    private void LogMistakes()
    {
        if (isChecking) return;
        foreach (var mistake in mistakes) Log.Error(mistake);
        mistakes.Clear();
    }
}
