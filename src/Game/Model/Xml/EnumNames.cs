using System.Collections.Frozen;
using System.Reflection;

namespace Quorvane.Game;

/// <summary>Reads an enumeration's members by their own and their display names.</summary>
public static class EnumNames<T> where T : struct, Enum
{
    private static readonly FrozenDictionary<string, T> ByName = Build();

    private static readonly bool AreFlags = typeof(T).IsDefined(typeof(FlagsAttribute));

    public static bool TryRead(string text, out T member) => ByName.TryGetValue(text, out member);

    /// <summary>Only names count, never numbers; flags are several names joined by commas.</summary>
    public static T Read(string text, T unknown = default)
    {
        if (ByName.TryGetValue(text, out var member)) return member;
        return AreFlags && text.Contains(',', StringComparison.Ordinal) && Enum.TryParse<T>(text, out var flags) ? flags : unknown;
    }

    public static string Write(T member) => member.ToString();

    private static FrozenDictionary<string, T> Build()
    {
        var names = new Dictionary<string, T>();
        foreach (var field in typeof(T).GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            var value = (T)field.GetValue(null)!;
            names[field.Name] = value;
            if (field.GetCustomAttribute<DisplayNameAttribute>() is { } display) names.TryAdd(display.Name, value);
        }
        return names.ToFrozenDictionary();
    }
}
