using System.Reflection;
using System.Xml;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// One table of the world's designs: its request, its file on the device, and the records in memory. A new table is one
/// line in <see cref="DesignTables"/>.
/// </summary>
public abstract class DesignTable(string name, string path)
{
    private PropertyInfo? serverVersion;

    /// <summary>The table's name, which its element and its file share.</summary>
    public string Name { get; } = name;

    /// <summary>The name of the element in a bulk reply, if it differs.</summary>
    public string Element { get; init; } = name;

    /// <summary>The call that fetches this table alone, and the root of its reply.</summary>
    public string Path { get; } = path;
    public string Root { get; } =
        path[(path.LastIndexOf('/') + 1)..].TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');

    /// <summary>
    /// The name before the error when the table doesn't arrive. Most managers are named after their service.
    /// </summary>
    public string Source
    {
        get => field ?? $"{Path.Split('/')[1].Replace("Service", "Manager", StringComparison.Ordinal)}:{Root}";
        init;
    }

    /// <summary>
    /// The name of the table's version in the server's settings. In the preferences, the server's name precedes it.
    /// </summary>
    public string VersionKey { get; init; } = name.TrimEnd('s') + "Version";

    /// <summary>The table's field in a bulk request, such as "ListSpriteVersion" for "ListSprites".</summary>
    public string Query { get => field ?? Root.TrimEnd('s') + "Version"; init; }

    /// <summary>
    /// Whether the table changes often, as items, promotions and tasks do. Such tables are requested separately from
    /// the rest.
    /// </summary>
    public bool IsDynamic { get; init; }

    /// <summary>Whether bulk replies never contain the table.</summary>
    public bool ComesAlone { get; init; }

    /// <summary>Whether the version is part of <see cref="SettingsManager.UnionDesignVersion"/>.</summary>
    public bool IsSummed { get; init; } = true;

    public abstract bool IsLoaded { get; }

    /// <summary>The number of records in memory.</summary>
    public abstract int Count { get; }

    public int ServerVersion(Setting settings)
    {
        serverVersion ??= typeof(Setting).GetProperty(VersionKey)
            ?? throw new InvalidOperationException($"The settings have no {VersionKey}.");
        return (int)serverVersion.GetValue(settings)!;
    }

    /// <summary>The version of the table that the device has kept.</summary>
    public int StoredVersion
    {
        get => Preferences.Current.GetInt(Configuration.Cache + VersionKey);
        internal set => Preferences.Current.SetInt(Configuration.Cache + VersionKey, value);
    }

    public bool CheckDesignFile(Setting settings) => StoredVersion == ServerVersion(settings) && DataFiles.Has(Name);

    /// <summary>Reads a table. The change that it returns puts it in place of the old one.</summary>
    internal abstract Action Read(string container);

    /// <summary>
    /// Reads a table that the server has sent. The change also writes the file, and only then notes its version.
    /// </summary>
    internal Action ReadNew(string container, int version)
    {
        var swap = Read(container);
        return () =>
        {
            swap();
            if (DataFiles.SaveXml(Name, container)) StoredVersion = version;
        };
    }

    /// <summary>
    /// Loads the table that the device has kept. False if there is none or it is broken: then it must be fetched again.
    /// </summary>
    public bool LoadKept()
    {
        try
        {
            if (DataFiles.Read(Name) is not { } text) return false;
            var swap = Read(text);
            swap();
            return true;
        }
        catch (Exception e) when (e is XmlException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The saved table {Name} can't be read and is requested again: {e.Message}");
            DataFiles.Delete(Name);
            return false;
        }
    }

    internal abstract void Register();
}

/// <summary>A table of one class of records. Two tables never share a class.</summary>
public sealed class DesignTable<T>(string name, string path, Func<T, int> id) : DesignTable(name, path)
    where T : QVObject
{
    private readonly SessionValue<Content> content = new(static () => new Content());

    public override bool IsLoaded => content.Value.Server == Configuration.Server;
    public override int Count => content.Value.InOrder.Count;
    public IReadOnlyList<T> All => content.Value.InOrder;

    public IReadOnlyDictionary<int, T> ById => content.Value.ById;

    public T? Find(int id) => content.Value.ById.GetValueOrDefault(id);

    /// <summary>Adds or replaces one record, as a reply or a push brings it.</summary>
    public void Update(T record)
    {
        var old = content.Value;
        var list = new List<T>(old.InOrder);
        var place = list.FindIndex(other => id(other) == id(record));
        if (place < 0) list.Add(record);
        else list[place] = record;
        var swap = Prepare(list);
        swap();
    }

    internal override Action Read(string container)
    {
        using var reader = XmlReading.Open(container);
        reader.MoveToContent();
        var records = XmlReading.Items<T>(reader);
        // A table that breaks off after the records isn't complete either: reading on to the end then throws.
        while (reader.Read()) { }
        return Prepare(records);
    }

    /// <summary>Makes the new content. The change that it returns puts it in place of the old one.</summary>
    private Action Prepare(List<T> records)
    {
        var ids = new Dictionary<int, T>(records.Count);
        foreach (var record in records) ids[id(record)] = record;
        var read = new Content { InOrder = records, ById = ids, Server = Configuration.Server };
        return () => content.Value = read;
    }

    internal override void Register() => Designs.Current.Add(Find, () => All);

    private sealed class Content
    {
        public List<T> InOrder { get; init; } = [];
        public Dictionary<int, T> ById { get; init; } = [];

        /// <summary>The server from which the table has come; null before it is loaded.</summary>
        public string? Server { get; init; }
    }
}
