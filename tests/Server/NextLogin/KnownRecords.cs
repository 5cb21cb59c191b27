using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>
/// What a game knows: each attribute of all records that its managers hold, under its place. No field is named by hand,
/// so new records are included automatically.
/// </summary>
internal sealed class KnownRecords
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly, Shared = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private readonly Dictionary<string, string> values = [];
    private readonly Dictionary<string, SortedSet<string>> lists = [];
    private readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);

    public KnownRecords()
    {
        foreach (var manager in Engine.World.Current.FindAll<SimpleManager>(includeInactive: true))
        {
            var type = manager.GetType();
            LookInto(manager, type.Name);
            foreach (var value in type.GetProperties(Shared)
                .Where(static value => value.IsDefined(typeof(PerSessionAttribute))))
                Note(value.GetValue(null), $"{type.Name}.{value.Name}");
        }
    }

    /// <summary>What both hold, but with different values: "Room 635 Priority: 7, then 3".</summary>
    public IEnumerable<string> Differences(KnownRecords then) =>
        (from value in values
         where then.values.TryGetValue(value.Key, out var other) && !IsSame(value.Value, other)
         select $"{value.Key}: {value.Value}, then {then.values[value.Key]}")
        .Concat(from list in lists
                where then.lists.ContainsKey(list.Key)
                let other = then.lists[list.Key]
                where !list.Value.SetEquals(other)
                select $"{list.Key}: {Rest(list.Value, other)}, then {Rest(other, list.Value)}");

    public bool IsSameAs(KnownRecords then) =>
        lists.Keys.ToHashSet().SetEquals(then.lists.Keys) && !Differences(then).Any();

    private static string Rest(SortedSet<string> all, SortedSet<string> others) =>
        all.Except(others).DefaultIfEmpty("none").Aggregate(static (one, two) => $"{one}, {two}");

    /// <summary>A call takes its time, so dates are the same within a minute.</summary>
    private static bool IsSame(string one, string two) => one == two
        || IsDate(one, out var first) && IsDate(two, out var second) && (first - second).Duration().TotalMinutes < 1;

    private static bool IsDate(string text, out DateTime date) =>
        DateTime.TryParseExact(text, "s", CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    private void Note(object? value, string place)
    {
        if (value is null or string or Delegate or Component or DesignTable || !seen.Add(value)) return;
        // Designs are the same for all.
        if (value.GetType().Name.EndsWith("Design", StringComparison.Ordinal)) return;
        if (value is QVObject record) Note(XElement.Parse(record.Serialize()), place);
        else if (value is IDictionary known) foreach (var part in known.Values) Note(part, place);
        else if (value is IEnumerable list) foreach (var part in list) Note(part, place);
        else LookInto(value, place);
    }

    private void LookInto(object holder, string place)
    {
        for (var type = holder.GetType(); type?.Namespace == typeof(QVObject).Namespace; type = type!.BaseType)
            foreach (var field in type!.GetFields(Own))
                Note(field.GetValue(holder), $"{place}.{field.Name.TrimStart('<').Split('>')[0]}");
    }

    private void Note(XElement record, string holder)
    {
        var id = (record.Attribute($"{record.Name}Id") ?? record.Attributes().FirstOrDefault(static value =>
            value.Name.LocalName.EndsWith("Id", StringComparison.Ordinal)))?.Value;
        var name = $"{record.Name} {id}".TrimEnd();
        ListIn(holder).Add(name);
        var place = $"{holder} {name}";
        foreach (var value in record.Attributes()) values[$"{place} {value.Name}"] = value.Value;
        // An empty list is one, too.
        ListIn(place);
        foreach (var part in record.Elements()) Note(part, place);
    }

    private SortedSet<string> ListIn(string place) =>
        lists.TryGetValue(place, out var list) ? list : lists[place] = new(StringComparer.Ordinal);
}
