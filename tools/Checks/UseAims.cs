using System.Collections;
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>What the code can do occurs in the world, or nobody ever sees it.</summary>
internal static partial class UseAims
{
    [GeneratedRegex(@"\b([A-Z]\w+)\.([A-Z]\w+)\b")]
    private static partial Regex Member { get; }

    [Aim("Whatever kind the code knows is in some record", TakesLong = true)]
    public static IEnumerable<string> Used(BattleSession world)
    {
        var used = new Dictionary<Type, HashSet<object>>();
        foreach (var table in DesignTables.All) Gather((IEnumerable)table.GetType().GetProperty("All")!.GetValue(table)!, used);
        var kinds = used.Keys.ToDictionary(static kind => kind.Name);
        return Sources().SelectMany(static file => Member.Matches(File.ReadAllText(file))).Select(static match => (Kind: match.Groups[1].Value, Name: match.Groups[2].Value)).Distinct()
            .Where(known => kinds.TryGetValue(known.Kind, out var kind) && Enum.TryParse(kind, known.Name, out var value) && !used[kind].Contains(value))
            .Select(static known => $"{known.Kind}.{known.Name}").Order();
    }

    private static IEnumerable<string> Sources() => new[] { "Game", "Screens", "Server" }
        .SelectMany(static project => Directory.EnumerateFiles(Path.Combine(AppFiles.Folder("src"), project), "*.cs", SearchOption.AllDirectories))
        .Where(static file => !file.Contains("/obj/", StringComparison.Ordinal) && !file.Contains("Scenario", StringComparison.Ordinal));

    /// <summary>Every value of an enumeration that a record holds, and those in it.</summary>
    private static void Gather(IEnumerable records, Dictionary<Type, HashSet<object>> used)
    {
        foreach (var record in records)
        {
            foreach (var property in record.GetType().GetProperties().Where(static property => property is { CanWrite: true, CanRead: true } && property.GetIndexParameters().Length == 0))
            {
                var type = property.PropertyType;
                if (!type.IsEnum && !type.IsAssignableTo(typeof(IEnumerable<QVObject>)) || property.GetValue(record) is not { } value) continue;
                if (value is IEnumerable<QVObject> inner) Gather(inner, used);
                else if (used.TryGetValue(type, out var values)) values.Add(value);
                else used[type] = [value];
            }
        }
    }
}
