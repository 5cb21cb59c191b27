using System.Collections.ObjectModel;

namespace Quorvane.Game;

/// <summary>
/// A list in the order of adding, whose items are also found by a key that a function takes from each. A threshold of
/// −1 suits few items: they are searched one by one, without an index.
/// </summary>
public sealed class GenericKeyedCollection<TKey, TItem> : KeyedCollection<TKey, TItem> where TKey : notnull
{
    private readonly Func<TItem, TKey> _itemKey;

    public GenericKeyedCollection(Func<TItem, TKey> itemKey, IEqualityComparer<TKey>? comparer = null,
        int threshold = 0, int capacity = 0) : base(comparer, threshold)
    {
        _itemKey = itemKey ?? throw new ArgumentNullException(nameof(itemKey));
        ((List<TItem>)Items).Capacity = capacity;
    }

    /// <summary>Finds an item by its place. The indexer would take a number for a key.</summary>
    public TItem At(int index) => Items[index];

    protected override TKey GetKeyForItem(TItem item) => _itemKey(item);
}
