using System.Reflection;

namespace Quorvane.Game;

/// <summary>Reads an enumeration's members by their own and their display names.</summary>
public static class EnumNames<T> where T : struct, Enum
{
    private static readonly T[] Members;

    /// <summary>
    /// Indices in <see cref="Members"/>. A dictionary of the members themselves would be compiled separately for each
    /// enumeration.
    /// </summary>
    private static readonly Dictionary<string, int> Places = [];

    private static readonly bool AreFlags = typeof(T).IsDefined(typeof(FlagsAttribute));

    static EnumNames()
    {
        var fields = typeof(T).GetFields(BindingFlags.Public | BindingFlags.Static);
        Members = Array.ConvertAll(fields, static field => (T)field.GetValue(null)!);
        for (var i = 0; i < fields.Length; i++)
        {
            Places[fields[i].Name] = i;
            if (fields[i].GetCustomAttribute<DisplayNameAttribute>() is { } display) Places.TryAdd(display.Name, i);
        }
    }

    public static bool TryRead(string text, out T member)
    {
        var isKnown = Places.TryGetValue(text, out var place);
        member = isKnown ? Members[place] : default;
        return isKnown;
    }

    /// <summary>Reads a member by its name. Numbers don't count. Flags are several names joined by commas.</summary>
    public static T Read(string text, T unknown = default)
    {
        if (TryRead(text, out var member)) return member;
        return AreFlags && text.Contains(',', StringComparison.Ordinal) && Enum.TryParse<T>(text, out var flags)
            ? flags
            : unknown;
    }

    public static string Write(T member) => member.ToString();
}
