using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Answers records that ask for a design, a sprite or another record by its id. The game's managers add what they hold;
/// a server that adds nothing gets records without these values.
/// </summary>
public sealed class Designs
{
    private static readonly SessionValue<Designs> Shared = new(static () => new Designs());

    private readonly Dictionary<Type, Func<int, object?>> byId = [];
    private readonly Dictionary<Type, Func<IEnumerable<object>>> lists = [];

    public static Designs Current => Shared.Value;

    /// <summary>Says where records of a class are found.</summary>
    public void Add<T>(Func<int, T?> find, Func<IEnumerable<T>>? all = null) where T : class
    {
        byId[typeof(T)] = find;
        if (all != null) lists[typeof(T)] = all;
    }

    /// <summary>None for no id, 0 and an unknown one.</summary>
    public static T? Find<T>(int? id) where T : class =>
        id is { } some and not 0 && Current.byId.TryGetValue(typeof(T), out var find) ? (T?)find(some) : null;

    public static IEnumerable<T> All<T>() where T : class =>
        Current.lists.TryGetValue(typeof(T), out var all) ? all().Cast<T>() : [];
}
