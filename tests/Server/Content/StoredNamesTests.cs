using System.Reflection;
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>
/// What players own is kept by name: whoever renames a value, a
/// class or a member of an enumeration takes it from all of them.
/// The list has the names with which a version went out; what is new since then may still change.
/// </summary>
public sealed partial class StoredNamesTests
{
    private static readonly string List =
        Path.Combine(AppFiles.Folder("tests"), "Server", "Content", "stored-names.txt");

    [GeneratedRegex(@"(?<!\bDesigns)\.(?:Find|All|Own|Whole|Where|Latest|Next|Every)<(\w+)>\(")]
    private static partial Regex Asked { get; }

    [Fact]
    public void Names_under_which_players_belongings_are_stored_are_never_lost()
    {
        var (version, names) = (typeof(World).Assembly.GetName().Version!.ToString(2), Names());
        var lines = File.ReadAllLines(List);
        var lost = from line in lines.Skip(1)
                   let words = line.Split(' ')
                   from word in words.Skip(1).Except(names.GetValueOrDefault(words[0], []))
                   select $"{words[0]} {word}";
        Assert.True(!lost.Any(),
            $"Players would lose what is stored under these names. If you renamed one, keep its old name with [XmlName], or [DisplayName] for a member of an enumeration. If one is gone on purpose, delete it from {List}: {string.Join(", ", lost)}");
        if (lines[0] == version) return;
        var made = Path.Combine(AppFiles.Folder("tests"), "..", "out", Path.GetFileName(List));
        Directory.CreateDirectory(Path.GetDirectoryName(made)!);
        File.WriteAllLines(made,
            names.Select(static kind => $"{kind.Key} {string.Join(' ', kind.Value)}").Prepend(version));
        Assert.Fail($"The names of version {version} aren't listed yet. Replace {List} with {Path.GetFullPath(made)}.");
    }

    private static SortedDictionary<string, List<string>> Names()
    {
        var names = new SortedDictionary<string, List<string>>(StringComparer.Ordinal)
        {
            ["(keys)"] = [.. typeof(Keys).GetFields().Select(static key => (string)key.GetValue(null)!)],
            ["(reminders)"] = [.. typeof(World).Assembly.GetTypes().SelectMany(static type =>
                type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
                .Select(static method => method.GetCustomAttribute<ReminderAttribute>()?.Kind).OfType<string>()],
        };
        var types = typeof(World).Assembly.GetTypes().Concat(typeof(QVObject).Assembly.GetTypes())
            .Where(static type => type.IsSubclassOf(typeof(QVObject))).ToLookup(static type => type.Name);
        var kinds = Directory.EnumerateFiles(Path.Combine(AppFiles.Folder("src"), "Server"), "*.cs",
            SearchOption.AllDirectories)
            .SelectMany(static file => Asked.Matches(File.ReadAllText(file)))
            .Select(static call => call.Groups[1].Value).Distinct().SelectMany(name => types[name]);
        foreach (var kind in kinds) Add(kind);
        foreach (var all in names.Values) all.Sort(StringComparer.Ordinal);
        return names;

        void Add(Type type)
        {
            if (type.IsEnum)
                names[type.Name] = [.. Enum.GetNames(type), .. type.GetFields()
                    .Select(static member => member.GetCustomAttribute<DisplayNameAttribute>()?.Name).OfType<string>()
                    .Where(static name => !name.Contains(' '))];
            if (!type.IsSubclassOf(typeof(QVObject)) || type.IsAbstract) return;
            var (name, plan) = (XmlPlan.Of(type).RootName, XmlPlan.Of(type));
            var known = names.GetValueOrDefault(name, []);
            if (plan.Names.All(known.Contains)) return;
            names[name] = [.. known.Union(plan.Names)];
            foreach (var member in type.GetMembers().Where(static member => !member.IsDefined(typeof(NotXmlAttribute))))
                Add(member switch
                {
                    PropertyInfo { CanWrite: true, PropertyType: var value } =>
                        value.GetElementType() ?? value.GetGenericArguments().FirstOrDefault(value),
                    FieldInfo { FieldType: var value } =>
                        value.GetElementType() ?? value.GetGenericArguments().FirstOrDefault(value),
                    _ => typeof(void),
                });
        }
    }
}
