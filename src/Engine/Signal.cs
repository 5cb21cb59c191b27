/*
 * Calls registered delegates in turn, with a value or without one. Adding and removing put a new
 * array in the field and leave the old one as it was, so a raise under way finishes on the array
 * it began with.
 */
namespace Quorvane.Engine;

/// <summary>
/// Listeners called in the order they were added. Each belongs to an owner, and is silent and soon
/// forgotten once the owner is destroyed; listeners may come and go while the signal is raised.
/// </summary>
public sealed class Signal<T> : IValueSignal
{
    private (object? Owner, Action<T> Call)[] listeners = [];

    /// <summary>
    /// Listeners of destroyed owners still count here until the next Add drops them.
    /// </summary>
    public bool IsEmpty => listeners.Length == 0;

    public void Add(object? owner, Action<T> call) =>
        listeners = [.. listeners.Where(static l => !l.Owner.IsGone()), (owner, call)];

    /// <summary>
    /// The wrapper is a new delegate, so Remove and Has can't match the one passed in; RemoveFor
    /// finds it by its owner.
    /// </summary>
    void IValueSignal.AddUntyped(object owner, Action<object?> call) => Add(owner, value => call(value));

    public void Remove(Action<T> call) => listeners = listeners.Where(l => l.Call != call).ToArray();

    public void RemoveFor(object owner) => listeners = listeners.Where(l => l.Owner != owner).ToArray();

    public void Clear() => listeners = [];

    public bool Has(Action<T> call) => Array.Exists(listeners, l => l.Call == call);

    public void Raise(T value)
    {
        foreach (var (owner, call) in listeners)
        {
            if (owner.IsGone()) continue;
            // Caught for each listener, so that one failure neither stops the later ones nor
            // reaches the caller.
            try
            {
                call(value);
            }
            catch (Exception e)
            {
                Log.Error(e.Message, e);
            }
        }
    }
}

/// <inheritdoc cref="Signal{T}"/>
public sealed class Signal
{
    private (object? Owner, Action Call)[] listeners = [];

    public bool IsEmpty => listeners.Length == 0;

    public void Add(object? owner, Action call) =>
        listeners = [.. listeners.Where(static l => !l.Owner.IsGone()), (owner, call)];

    /// <summary>
    /// Drops every equal entry, whoever owns it: a call added twice is gone after one Remove.
    /// </summary>
    public void Remove(Action call) => listeners = listeners.Where(l => l.Call != call).ToArray();

    public void RemoveFor(object owner) => listeners = listeners.Where(l => l.Owner != owner).ToArray();

    public void Clear() => listeners = [];

    public bool Has(Action call) => Array.Exists(listeners, l => l.Call == call);

    public void Raise()
    {
        foreach (var (owner, call) in listeners)
        {
            // Checked again here because an earlier listener in this raise may have destroyed the
            // owner.
            if (owner.IsGone()) continue;
            try
            {
                call();
            }
            catch (Exception e)
            {
                Log.Error(e.Message, e);
            }
        }
    }
}
