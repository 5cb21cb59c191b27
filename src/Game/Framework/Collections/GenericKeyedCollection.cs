using System.Collections.ObjectModel;

namespace Quorvane.Game;

/// <summary>A list in the order of adding, whose items are also found by a key that a function takes from each.</summary>
public sealed class GenericKeyedCollection<TKey, TItem>(Func<TItem, TKey> itemKey, IEqualityComparer<TKey>? comparer = null, int threshold = 0)
    : KeyedCollection<TKey, TItem>(comparer, threshold) where TKey : notnull
{
    private readonly Func<TItem, TKey> _itemKey = itemKey ?? throw new ArgumentNullException(nameof(itemKey));

    /// <summary>By its place. Brackets would take a number for a key.</summary>
    public TItem At(int index) => Items[index];

    protected override TKey GetKeyForItem(TItem item) => _itemKey(item);
}
