namespace Quorvane.Engine;

/// <summary>
/// Answers for a member that later work owns, so that its callers keep going: the member stands in its final file with its
/// final signature. The tests list what is left; the list only shrinks.
/// </summary>
public static class Later
{
    public static void Answer() { }

    /// <summary>The empty answer: 0, false, no object, an empty text or list.</summary>
    public static T Answer<T>()
    {
        if (typeof(T) == typeof(string)) return (T)(object)"";
        if (typeof(T).IsArray) return (T)(object)Array.CreateInstance(typeof(T).GetElementType()!, 0);
        if (typeof(T) is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>)) return Activator.CreateInstance<T>();
        return default!;
    }

    public static T Answer<T>(T answer) => answer;
}
