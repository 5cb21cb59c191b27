using System.Runtime.CompilerServices;

namespace Quorvane.Engine;

/// <summary>One value for each session, made when it is first read. <c>[PerSession]</c> properties stand on this.</summary>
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
            if (session.Slot(slot) is StrongBox<T> box) return box;
            // The start value may read other session values, which can move the slots: take the place anew.
            box = new StrongBox<T>(start == null ? default! : start());
            session.Slot(slot) = box;
            return box;
        }
    }
}
