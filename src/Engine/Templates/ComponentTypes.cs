using System.Collections.Concurrent;

namespace Quorvane.Engine;

/// <summary>Finds component classes by the names that templates use, in all of the program's own assemblies.</summary>
internal static class ComponentTypes
{
    private static readonly ConcurrentDictionary<string, Type?> Known = new();

    public static Type? Find(string name) => Known.TryGetValue(name, out var type) && type != null ? type : Known[name] = Search(name);

    private static Type? Search(string name) => AppDomain.CurrentDomain.GetAssemblies()
        .Where(a => a.GetName().Name?.StartsWith("Quorvane", StringComparison.Ordinal) == true)
        .SelectMany(a => a.GetTypes())
        .FirstOrDefault(t => t.Name == name && !t.IsAbstract && t.IsSubclassOf(typeof(Component)));
}
