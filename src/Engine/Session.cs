namespace Quorvane.Engine;

/// <summary>
/// Everything that can change and outlives a call. The game has one session and a restart makes a new one;
/// each test and each replay in the server has its own. A thread
/// works in one session at a time, and several may work in the same.
/// </summary>
public sealed class Session : IDisposable
{
    private static int slotCount;
    [ThreadStatic] private static Session? current;

    private object?[] slots = new object?[64];
    private readonly List<IDisposable> owned = [];

    public static Session Current =>
        current ?? throw new InvalidOperationException("No session on this thread: open one with Session.Use.");

    public static bool IsOpen => current != null;

    public bool IsOver { get; private set; }

    /// <summary>Makes this the session of the calling thread until the scope is disposed.</summary>
    public Scope Use() => new(this);

    /// <summary>Disposed of with the session, the last one first.</summary>
    public T Own<T>(T part) where T : IDisposable
    {
        lock (owned) owned.Add(part);
        return part;
    }

    public void Dispose()
    {
        if (IsOver) return;
        using (Use())
        {
            for (var i = owned.Count - 1; i >= 0; i--) owned[i].Dispose();
        }
        IsOver = true;
    }

    internal static int NewSlot() => Interlocked.Increment(ref slotCount) - 1;

    internal object? Find(int slot)
    {
        var all = Volatile.Read(ref slots);
        return slot < all.Length ? Volatile.Read(ref all[slot]) : null;
    }

    /// <summary>Keeps the value, unless another thread was faster: then everyone gets that thread's value.</summary>
    internal object Keep(int slot, object value)
    {
        lock (owned)
        {
            if (slot >= slots.Length)
            {
                var more = new object?[Math.Max(slot + 1, slots.Length * 2)];
                slots.CopyTo(more, 0);
                Volatile.Write(ref slots, more);
            }
            return slots[slot] ??= value;
        }
    }

    public readonly struct Scope : IDisposable
    {
        private readonly Session? before;

        internal Scope(Session session)
        {
            before = current;
            current = session;
        }

        public void Dispose() => current = before;
    }
}
