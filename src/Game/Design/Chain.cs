namespace Quorvane.Game;

internal static class Chain
{
    /// <summary>A record and all others that it leads to, each once: links from a server may form a loop.</summary>
    public static IEnumerable<T> From<T>(T first, Func<T, T?> next) where T : class
    {
        var passed = new HashSet<T>(ReferenceEqualityComparer.Instance);
        for (var at = first; at != null && passed.Add(at); at = next(at)) yield return at;
    }
}
