using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Finds the records of a table that refer to an id, in their order. The index is built once for each table.
/// </summary>
internal sealed class ReferenceIndex<T>(Func<T, IEnumerable<int>> idsOf) where T : class
{
    private readonly SessionValue<State> state = new(static () => new State());

    public IEnumerable<T> FindAll(int id)
    {
        var (held, table) = (state.Value, Designs.All<T>());
        if (!ReferenceEquals(held.Table, table))
        {
            held.ById = table.SelectMany(record => idsOf(record).Distinct().Select(to => (to, record)))
                .ToLookup(static entry => entry.to, static entry => entry.record);
            held.Table = table;
        }
        return held.ById[id];
    }

    private sealed class State
    {
        public IEnumerable<T>? Table { get; set; }
        public ILookup<int, T> ById { get; set; } = Array.Empty<T>().ToLookup(static _ => 0);
    }
}
