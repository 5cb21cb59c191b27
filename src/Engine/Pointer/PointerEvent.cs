using System.Numerics;

namespace Quorvane.Engine;

/// <summary>What a thing can be told about the pointer and the focus.</summary>
public enum PointerKind
{
    Enter = 0, Exit = 1, Down = 2, Up = 3, Click = 4, Drag = 5, Scroll = 7, UpdateSelected = 8, Select = 9,
    Deselect = 10, BeginDrag = 13, EndDrag = 14,
}

/// <summary>
/// Position and state of one finger or the mouse, for the things that receive its events. Positions are in window
/// pixels from the lower left.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>The finger's number; -1 is the left mouse button.</summary>
    public int Pointer { get; internal set; }
    public Vector2 Position { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Notches of the wheel, up is positive.</summary>
    public float Scroll { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>The click follows another one there so closely that both were decided on together.</summary>
    public bool IsQuick { get; internal set; }

    /// <summary>The click is quick, and the previous one hit the same thing.</summary>
    public bool IsDouble { get; internal set; }

    /// <summary>The frontmost object under the pointer.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>The object that took the press.</summary>
    public SceneObject? Pressed { get; internal set; }
}

/// <summary>Receives pointer events. The kinds that an object doesn't take go to its ancestors.</summary>
public interface IPointerTarget
{
    bool Takes(PointerKind kind);
    void Handle(PointerKind kind, PointerEvent pointer);

    /// <summary>A drag begins with its first pixel, as for a handle: no click is lost there.</summary>
    bool FollowsAtOnce => false;
}

/// <summary>Handlers of one object, added at run time.</summary>
public sealed class PointerEvents : Component, IPointerTarget
{
    private readonly Dictionary<PointerKind, Signal<PointerEvent>> signals = [];

    public Signal<PointerEvent> On(PointerKind kind)
    {
        if (!signals.TryGetValue(kind, out var signal))
        {
            signal = new Signal<PointerEvent>();
            signals[kind] = signal;
        }
        return signal;
    }

    public void Clear() => signals.Clear();

    public bool Takes(PointerKind kind) => signals.TryGetValue(kind, out var signal) && !signal.IsEmpty;

    public void Handle(PointerKind kind, PointerEvent pointer)
    {
        if (signals.TryGetValue(kind, out var signal)) signal.Raise(pointer);
    }
}
