using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Finds a design, a sprite or another record by its id, for records that refer to it. The game's managers add what
/// they hold. On a server that adds nothing, such references are empty.
/// </summary>
public sealed class Designs
{
    private static readonly SessionValue<Designs> Shared = new(static () => new Designs());

    private readonly Dictionary<Type, Func<int, object?>> byId = [];
    private readonly Dictionary<Type, Func<IEnumerable<object>>> lists = [];

    public static Designs Current => Shared.Value;

    /// <summary>Adds a way to find records of a class.</summary>
    public void Add<T>(Func<int, T?> find, Func<IEnumerable<T>>? all = null) where T : class
    {
        byId[typeof(T)] = find;
        if (all != null) lists[typeof(T)] = all;
    }

    /// <summary>Finds a record; null without an id, and for 0 or an unknown one.</summary>
    public static T? Find<T>(int? id) where T : class =>
        id is { } some and not 0 && Current.byId.TryGetValue(typeof(T), out var find) ? (T?)find(some) : null;

    public static IEnumerable<T> All<T>() where T : class =>
        Current.lists.TryGetValue(typeof(T), out var all) ? all().Cast<T>() : [];
}
