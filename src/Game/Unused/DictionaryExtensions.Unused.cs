namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public static class DictionaryExtensions
{
    /// <summary>False if the key is already there; the dictionary is then unchanged.</summary>
    public static bool AddIfKeyNotPresent<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TValue value)
    {
        if (key == null || dict.IsReadOnly || dict.ContainsKey(key)) return false;
        dict.Add(key, value);
        return true;
    }

    public static bool TryAddKey<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TValue value) =>
        dict.AddIfKeyNotPresent(key, value);

    public static void AddOrUpdate<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TValue value) =>
        dict[key] = value;

    /// <summary>Values drawn at random, again and again: take as many as are needed.</summary>
    public static IEnumerable<TValue> RandomValues<TKey, TValue>(this IDictionary<TKey, TValue> dict)
    {
        var values = dict.Values.ToList();
        var random = new Random();
        while (true) yield return values[random.Next(values.Count)];
    }

    /// <summary>The set of what the selector takes from each element.</summary>
    public static HashSet<TElement> ToHashSet<TSource, TElement>(
        this IEnumerable<TSource> source, Func<TSource, TElement> elementSelector,
        IEqualityComparer<TElement>? comparer = null)
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(elementSelector);
        return new HashSet<TElement>(source.Select(elementSelector), comparer);
    }

    /// <summary>A view of the list with another element class; nothing is copied.</summary>
    public static IList<TTo> CastList<TTo, TFrom>(this IList<TFrom> list) => new CastedList<TTo, TFrom>(list);
}
