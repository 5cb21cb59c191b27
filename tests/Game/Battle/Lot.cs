using System.Reflection;

namespace Quorvane.Game.Tests;

/// <summary>
/// Draws designs, column by column. Each value depends only on the lot's number and the column's name, so a new column
/// changes no other one.
/// </summary>
/// <param name="everywhere">Appears wherever its kind could be drawn.</param>
internal sealed class Lot(int number, Enum? everywhere = null)
{
    /// <summary>What does nothing in battles. It isn't drawn, so a new one of these changes no battle.</summary>
    public static readonly Enum[] Idle =
    [
        SpecialAbilityType.Clone, SpecialAbilityType.Polymorph, SpecialAbilityType.Mimic, SpecialAbilityType.Summon,
        CollectionTriggerType.AttackAny, ModuleType.Armor, ModuleType.Enhancement, ModuleType.Repair,
    ];

    private const int Ids = 4, MaxNumber = 60, MaxTenths = 40;

    /// <summary>Draws a number from 0, below a limit.</summary>
    public int Draw(string name, int limit)
    {
        var hash = new StepHash();
        hash.Add("", (long)number);
        foreach (var letter in name) hash.Add("", (long)letter);
        return (int)(hash.Value % (ulong)limit);
    }

    public T Any<T>(string name, IReadOnlyList<T> list) => list[Draw(name, list.Count)];

    /// <summary>Makes designs, numbered from 1.</summary>
    /// <param name="fit">Sets what can't have just any value.</param>
    public T[] Many<T>(int count, Action<T, int> fit) where T : QVObject, new()
    {
        var made = new T[count];
        for (var i = 0; i < count; i++)
        {
            made[i] = new();
            foreach (var column in typeof(T).GetProperties())
            {
                // The name that tables have: the code may call it something else one day.
                var name = column.GetCustomAttribute<XmlNameAttribute>()?.Name ?? column.Name;
                if (column.SetMethod is { IsPublic: true }
                        && Value(column.PropertyType, $"{typeof(T).Name} {i + 1} {name}") is { } value)
                    column.SetValue(made[i], value);
            }
            fit(made[i], i + 1);
        }
        return made;
    }

    /// <summary>Half of all numbers are 0, as in the tables.</summary>
    private object? Value(Type type, string name)
    {
        if (type == typeof(int) && name.EndsWith("Id", StringComparison.Ordinal)) return Draw(name, Ids);
        if (type == typeof(int)) return Math.Max(0, Draw(name, 2 * MaxNumber) - MaxNumber);
        if (type == typeof(double)) return Math.Max(0, Draw(name, 2 * MaxTenths) - MaxTenths) / 10.0;
        if (type == typeof(bool)) return Draw(name, 2) == 1;
        if (!type.IsEnum) return null;
        if (everywhere?.GetType() == type) return everywhere;
        return Any(name, [.. Enum.GetValues(type).Cast<Enum>().Except(Idle)]);
    }
}
