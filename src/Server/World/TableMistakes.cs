using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Mistyped names and numbers in the world's tables. Games pass over them: then a reward is an empty frame, or an
/// ability is missing.
/// </summary>
internal sealed partial class TableMistakes
{
    private static readonly string[] Rewards =
    [
        "RewardString", "RewardStrings", "PriceString", "CostString", "UpgradeCost", "Cost", "Content", "Ingredients",
        "ManufactureCost"
    ];

    private readonly List<string> found = [];

    /// <summary>All ids of a kind, by the end of the names that refer to them.</summary>
    private readonly Dictionary<string, HashSet<string>> ids = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, string?> targets = [];

    /// <summary>
    /// The names that records of a class have or that were already reported, the words that some of them allow, and a
    /// record to try values on.
    /// </summary>
    private readonly Dictionary<Type,
        (HashSet<string> Names, Dictionary<string, HashSet<string>> Kinds, QVObject Trial)> shapes = [];

    [GeneratedRegex(@"\b(item|character|room|research):(\d+)")]
    private static partial Regex Named { get; }

    [GeneratedRegex(@"(\w+):")]
    private static partial Regex Word { get; }

    public static IReadOnlyList<string> In(IReadOnlyCollection<(Type Record, XElement Table)> tables)
    {
        var mistakes = new TableMistakes();
        foreach (var (record, table) in tables.Where(static table => table.Table.HasElements))
            mistakes.CheckNames(record, table);
        foreach (var value in tables.SelectMany(static table => table.Table.Descendants()).Attributes())
            mistakes.CheckValue(value);
        return mistakes.found;
    }

    /// <summary>The sentence about an attribute or element that no such record has.</summary>
    public static string Unknown(string record, string name, Type type) =>
        $"{record} has no \"{name}\".{Suggestion.For(name, XmlPlan.Of(type).Names)}";

    private void CheckNames(Type record, XElement table)
    {
        var id = IdOf(table);
        HashSet<string> known = [];
        // Files have only "Id", but names that refer to them end in "FileId".
        ids[id == "Id" ? "FileId" : id] = known;
        foreach (var element in table.Elements())
        {
            if ((string?)element.Attribute(id) is not { } number) found.Add($"A {element.Name} has no {id}.");
            else if (!known.Add(number)) found.Add($"{Of(element)} appears twice.");
            CheckNames(record, element, Of(element));
        }
    }

    /// <summary>Checks the names in a record, and in those within it.</summary>
    private void CheckNames(Type record, XElement element, string title)
    {
        if (!shapes.TryGetValue(record, out var shape))
        {
            shape = (XmlPlan.Of(record).Names.ToHashSet(), KindsOf(record),
                (QVObject)Activator.CreateInstance(record)!);
            shapes[record] = shape;
        }
        var (names, kinds, trial) = shape;
        foreach (var value in element.Attributes())
        {
            // One record is named for each mistake: others of the table often share it.
            if (names.Add(value.Name.LocalName)) found.Add(Unknown(title, value.Name.LocalName, record));
            else if (kinds.GetValueOrDefault(value.Name.LocalName) is { } kind
                && value.Value.Split(',').FirstOrDefault(name => !kind.Contains(name)) is { } wrong)
                found.Add($"{title}: {value.Name} can't be \"{wrong}\".{Suggestion.For(wrong, kind)}");
            else if (!XmlPlan.Of(record).Accepts(trial, value.Name.LocalName, value.Value))
                found.Add($"{title}: {value.Name} can't be \"{value.Value}\".");
        }
        foreach (var below in element.Elements())
        {
            if (XmlPlan.Of(record).Child(below.Name.LocalName) is { } child)
            {
                foreach (var one in child.IsList ? below.Elements() : [below]) CheckNames(child.Record, one, title);
            }
            else if (names.Add(below.Name.LocalName)) found.Add(Unknown(title, below.Name.LocalName, record));
        }
    }

    private void CheckValue(XAttribute value)
    {
        var name = value.Name.LocalName;
        if (!targets.TryGetValue(name, out var target))
        {
            target = name == "AnimationSprites"
                ? "SpriteId"
                : ids.Keys.Where(id => name.EndsWith(id, StringComparison.Ordinal)).MaxBy(static id => id.Length);
            targets[name] = target;
        }
        if (target != null)
        {
            foreach (var id in value.Value.Split(',').Where(id => id is not ("" or "0") && !ids[target].Contains(id)))
                Note($"{name} {id} doesn't exist.");
        }
        // Rewards, prices and requirements name things within a text.
        foreach (Match thing in Named.Matches(value.Value))
        {
            if (ids.GetValueOrDefault(thing.Groups[1].Value + "DesignId")?.Contains(thing.Groups[2].Value) == false)
                Note($"{thing} in {name} doesn't exist.");
        }
        if (name.EndsWith("RequirementString", StringComparison.Ordinal) && !IsRequirement(value.Value))
            Note($"{name} can't be \"{value.Value}\".");
        if (!Rewards.Contains(name)) return;
        // Games would take an unknown word for an item.
        foreach (var word in Word.Matches(value.Value).Select(static match => match.Groups[1].Value)
            .Where(static word => CurrencyInfo.Of(word) is not { IsReward: true }))
            Note($"{name} can't have \"{word}\".{Suggestion.For(word, CurrencyInfo.All.Select(static info => info.Word))}");

        void Note(string mistake) => found.Add($"{Of(value.Parent!)}: {mistake}");
    }

    private static bool IsRequirement(string text) =>
        QVRequirementSet.ParseRequirementSets(text).SelectMany(static set => set.requirements).OfType<QVRequirement>()
            .All(static condition => condition.type != RequirementConditionType.Unknown);

    private static string Of(XElement element)
    {
        var record = element.AncestorsAndSelf().First(static one => one.Parent is { Parent: null });
        return $"{record.Name} {(string?)record.Attribute(IdOf(record.Parent!))}";
    }

    /// <summary>The attribute with which most records begin.</summary>
    private static string IdOf(XElement table) =>
        table.Elements().Select(static record => record.FirstAttribute?.Name.LocalName ?? "")
            .GroupBy(static name => name).MaxBy(static all => all.Count())!.Key;

    private static Dictionary<string, HashSet<string>> KindsOf(Type record) =>
        record.GetProperties().Where(static member => member.PropertyType.IsEnum)
            .ToDictionary(XmlPlan.NameOf, static member => NamesOf(member.PropertyType));

    private static HashSet<string> NamesOf(Type kind) =>
        [.. kind.GetFields(BindingFlags.Public | BindingFlags.Static).SelectMany(static field =>
            new[] { field.Name, field.GetCustomAttribute<DisplayNameAttribute>()?.Name ?? "" })];
}
