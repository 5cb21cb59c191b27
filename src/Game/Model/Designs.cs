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

/// <summary>What a text of a record means, worked out once and again only when the text has changed.</summary>
internal struct Meaning<T> where T : class
{
    private string? text;
    private T? value;
    private bool isSet;

    public T? Of(string? source, Func<string, T?> read)
    {
        if (isSet || value != null && text == source) return value;
        text = source;
        return value = read(source ?? "");
    }

    /// <summary>Puts a value in place of what the text says.</summary>
    public void Set(T? other) => (value, isSet) = (other, true);

    /// <summary>Reads the text again at the next question.</summary>
    public void Forget() => (value, isSet) = (null, false);
}
