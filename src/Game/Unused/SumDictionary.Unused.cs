/*
 * Wraps a dictionary of decimals and keeps a running total, so that reading TotalSum needs no
 * loop. Every change to _allValues must come with the matching change to _totalSum, while lookups
 * go straight to the inner dictionary.
 */
using System.Collections;

namespace Quorvane.Game;

/// <summary>Keeps the sum of its values at hand.</summary>
public sealed class SumDictionary<T> : IDictionary<T, decimal> where T : notnull
{
    private readonly Dictionary<T, decimal> _allValues = [];
    private decimal _totalSum;

    public decimal TotalSum => _totalSum;
    public int Count => _allValues.Count;
    public bool IsReadOnly => false;
    public ICollection<T> Keys => _allValues.Keys;
    public ICollection<decimal> Values => _allValues.Values;

    public decimal this[T key]
    {
        get => _allValues[key];
        set
        {
            // A missing key counts as 0. With a total of 10, changing a value from 3 to 5 gives
            // 12. The old value must be read before the next line overwrites it.
            _totalSum += value - _allValues.GetValueOrDefault(key);
            _allValues[key] = value;
        }
    }

    public void Add(T key, decimal value)
    {
        // Throws on a duplicate key, so it comes first: a refused value never reaches the sum.
        _allValues.Add(key, value);
        _totalSum += value;
    }

    public void Add(KeyValuePair<T, decimal> item) => Add(item.Key, item.Value);

    public bool Remove(T key)
    {
        if (!_allValues.Remove(key, out var value)) return false;
        _totalSum -= value;
        return true;
    }

    /// <summary>
    /// Removes the entry only if its value matches as well as its key.
    /// </summary>
    public bool Remove(KeyValuePair<T, decimal> item) => Contains(item) && Remove(item.Key);

    public void Clear()
    {
        _allValues.Clear();
        _totalSum = 0;
    }

    public bool ContainsKey(T key) => _allValues.ContainsKey(key);
    public bool Contains(KeyValuePair<T, decimal> item) => _allValues.Contains(item);
    public bool TryGetValue(T key, out decimal value) => _allValues.TryGetValue(key, out value);
    public void CopyTo(KeyValuePair<T, decimal>[] array, int arrayIndex) =>
        ((ICollection<KeyValuePair<T, decimal>>)_allValues).CopyTo(array, arrayIndex);
    public IEnumerator<KeyValuePair<T, decimal>> GetEnumerator() => _allValues.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
