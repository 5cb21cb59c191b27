/*
 * Walks another enumerator and casts each element only when Current is read, so a wrong class
 * throws there and not in MoveNext. Disposing it disposes the inner one too.
 */
using System.Collections;

namespace Quorvane.Game;

public sealed class CastedEnumerator<TTo, TFrom>(IEnumerator<TFrom> baseEnumerator) : IEnumerator<TTo>
{
    public IEnumerator<TFrom> BaseEnumerator { get; } = baseEnumerator;

    public TTo Current => CastedList<TTo, TFrom>.Convert<TTo>(BaseEnumerator.Current);
    object? IEnumerator.Current => Current;

    public bool MoveNext() => BaseEnumerator.MoveNext();
    public void Reset() => BaseEnumerator.Reset();
    public void Dispose() => BaseEnumerator.Dispose();
}
