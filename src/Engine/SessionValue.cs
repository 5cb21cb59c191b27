using System.Runtime.CompilerServices;

namespace Quorvane.Engine;

/// <summary>
/// One value for each session, made when it is first read. <c>[PerSession]</c> properties are built on this.
/// </summary>
public sealed class SessionValue<T>(Func<T>? start = null)
{
    private readonly int slot = Session.NewSlot();

    public T Value
    {
        get => Box.Value!;
        set => Box.Value = value;
    }

    private StrongBox<T> Box
    {
        get
        {
            var session = Session.Current;
            // The slot belongs to this value alone, so its type is
            // certain. A checked cast would take longer than all the rest.
            return Unsafe.As<StrongBox<T>>(session.Find(slot)
                ?? session.Keep(slot, new StrongBox<T>(start == null ? default! : start())));
        }
    }
}
