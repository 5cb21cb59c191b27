using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvane.Engine;

/// <summary>
/// Finds component classes by the names that templates use: in the engine, in every loaded assembly that builds on it,
/// and in those that these refer to, even if none of their code has run yet.
/// </summary>
internal static class ComponentTypes
{
    private static readonly Assembly Engine = typeof(Component).Assembly;
    private static readonly ConcurrentDictionary<Assembly, ILookup<string, Type>> Classes = new();
    private static readonly ConcurrentDictionary<string, Type> Known = new();

    private static Libraries? ours;

    /// <summary>
    /// Component classes of the libraries that build on the engine. The list is valid until another library is loaded.
    /// </summary>
    private sealed record Libraries(int Loaded, List<ILookup<string, Type>> Classes);

    /// <summary>
    /// Finds a component class by its name; null, with the reason, if no class or more than one has it.
    /// </summary>
    public static Type? Find(string name, out string mistake)
    {
        mistake = "";
        if (Known.TryGetValue(name, out var known)) return known;
        var all = All();
        var found = all.SelectMany(classes => classes[name]).ToArray();
        if (found.Length == 1)
        {
            Known[name] = found[0];
            return found[0];
        }
        mistake = found.Length == 0
            ? $"There is no component \"{name}\".{Suggestion.For(name, all.SelectMany(static classes => classes).Select(static c => c.Key))}"
            : $"Several components are called \"{name}\": {string.Join(", ", found.Select(static t => t.FullName))}.";
        return null;
    }

    private static List<ILookup<string, Type>> All()
    {
        var loaded = AppDomain.CurrentDomain.GetAssemblies();
        if (ours is { } known && known.Loaded == loaded.Length) return known.Classes;
        var found = new List<ILookup<string, Type>>();
        var seen = new HashSet<string>();
        var open = new Stack<Assembly>(loaded);
        while (open.TryPop(out var assembly))
        {
            if (assembly.IsDynamic || !seen.Add(assembly.FullName!)) continue;
            var references = assembly.GetReferencedAssemblies();
            if (assembly != Engine && !Array.Exists(references, static r => r.Name == Engine.GetName().Name)) continue;
            found.Add(Classes.GetOrAdd(assembly, Read));
            foreach (var reference in references)
            {
                if (IsOurs(reference) && !seen.Contains(reference.FullName)) open.Push(Assembly.Load(reference));
            }
        }
        ours = new Libraries(loaded.Length, found);
        return found;
    }

    /// <summary>
    /// Whether a library's name is the same as the engine's up to the first dot. Loading all others to ask them would
    /// cost time.
    /// </summary>
    private static bool IsOurs(AssemblyName name) => name.Name!.Split('.')[0] == Engine.GetName().Name!.Split('.')[0];

    private static ILookup<string, Type> Read(Assembly assembly) =>
        assembly.GetTypes()
            .Where(static t => t is { IsAbstract: false, IsNested: false } && t.IsSubclassOf(typeof(Component))
                && !t.IsDefined(typeof(NotInTemplatesAttribute)))
            .ToLookup(static t => t.Name);
}
