/*
 * Passes each operation on to the wrapped list, so changes show on both sides, and casts the
 * elements on their way in and out. Nothing is checked at the start: a wrong element throws only
 * when it is read.
 */
using System.Collections;

namespace Quorvane.Game;

/// <summary>A view of a list that has another element class.</summary>
public sealed class CastedList<TTo, TFrom>(IList<TFrom> baseList) : IList<TTo>
{
    public IList<TFrom> BaseList { get; } = baseList;

    public int Count => BaseList.Count;
    public bool IsReadOnly => BaseList.IsReadOnly;

    public TTo this[int index]
    {
        get => Convert<TTo>(BaseList[index]);
        set => BaseList[index] = Convert<TFrom>(value);
    }

    public void Add(TTo item) => BaseList.Add(Convert<TFrom>(item));
    public void Insert(int index, TTo item) => BaseList.Insert(index, Convert<TFrom>(item));
    /// <summary>
    /// The cast comes before the search, so an item that can't be a TFrom throws here instead of
    /// giving false.
    /// </summary>
    public bool Contains(TTo item) => BaseList.Contains(Convert<TFrom>(item));
    public int IndexOf(TTo item) => BaseList.IndexOf(Convert<TFrom>(item));
    public bool Remove(TTo item) => BaseList.Remove(Convert<TFrom>(item));
    public void RemoveAt(int index) => BaseList.RemoveAt(index);
    public void Clear() => BaseList.Clear();

    public void CopyTo(TTo[] array, int arrayIndex)
    {
        foreach (var item in this)
        {
            array[arrayIndex] = item;
            arrayIndex++;
        }
    }

    public IEnumerator<TTo> GetEnumerator() => new CastedEnumerator<TTo, TFrom>(BaseList.GetEnumerator());
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Goes through object, as C# has no direct cast between two unrelated type parameters. Boxed
    /// values must therefore match exactly: an int can't be read as a long.
    /// </summary>
    internal static T Convert<T>(object? item) => (T)item!;
}
