using System.Reflection;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Makes a method answer calls to a path. Only players who are logged in get through, unless it is open.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class ActionAttribute(string path) : Attribute
{
    public string Path { get; } = path;

    /// <summary>Answers without a login.</summary>
    public bool Open { get; init; }

    /// <summary>
    /// The right that a member needs for the action aboard the fleet's starbase. An action without one is closed there,
    /// unless it only reads.
    /// </summary>
    public string? Right { get; init; }

    /// <summary>
    /// The most bytes of a request, for the few calls that send more than a form: the report of a battle.
    /// </summary>
    public int MaxRequestSize { get; init; }
}

/// <summary>All calls that the server answers.</summary>
internal static class ActionList
{
    internal sealed record Entry(Func<Ask, Reply> Run, bool Open, int? MaxRequestSize = null,
        Predicate<AlliancePermissions>? Right = null, bool IsReadOnly = false);

    private static readonly Dictionary<string, Entry> All = Collect();

    public static IReadOnlyCollection<string> Paths => All.Keys;

    public static Entry? Find(string path) => All.GetValueOrDefault(path);

    /// <summary>A reply is named after its action, without the action's version number.</summary>
    public static string RootOf(string path)
    {
        var name = path[(path.LastIndexOf('/') + 1)..].TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');
        return name.Length > 0 && name.All(char.IsAsciiLetter) ? name : "Error";
    }

    private static Dictionary<string, Entry> Collect()
    {
        var all = new Dictionary<string, Entry>(StringComparer.Ordinal);
        foreach (var table in DesignTables.All)
            all.Add(table.Path, new Entry(ask => TableActions.One(ask, table), Open: true));
        foreach (var path in PlayerListActions.Paths)
            all.Add(path, new Entry(ask => PlayerListActions.One(ask, path), Open: false, IsReadOnly: true));
        foreach (var method in typeof(ActionList).Assembly.GetTypes()
            .SelectMany(static type => type.GetMethods(BindingFlags.Static | BindingFlags.Public)))
        {
            foreach (var action in method.GetCustomAttributes<ActionAttribute>())
            {
                var entry = new Entry(method.CreateDelegate<Func<Ask, Reply>>(), action.Open,
                    action.MaxRequestSize > 0 ? action.MaxRequestSize : null, RightOf(action.Right),
                    ServerCall.IsReadOnly(action.Path));
                if (!all.TryAdd(action.Path, entry))
                    throw new InvalidOperationException($"{method.DeclaringType!.Name}.{method.Name} answers {action.Path}, which is already answered.");
            }
        }
        return all;
    }

    private static Predicate<AlliancePermissions>? RightOf(string? name) =>
        name == null
            ? null
            : typeof(AlliancePermissions).GetProperty(name)!
                .GetMethod!.CreateDelegate<Predicate<AlliancePermissions>>();
}
