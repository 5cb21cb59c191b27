using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// Tells objects what fingers and mouse do. Up and the end of a drag go to where the press began. A release raises up,
/// then click or the end of the drag: a drag is never also a click.
/// </summary>
public sealed class PointerRouter
{
    private static readonly SessionValue<PointerRouter> Shared = new(() => new PointerRouter());

    private const int Mouse = -1;
    private const float MinSlip = 6, SlipInUnits = 4;

    private readonly Dictionary<int, Press> presses = [];
    private readonly PointerEvent hover = new() { Pointer = Mouse };
    private readonly List<int> lifted = [];
    private readonly QuickTaps taps = new();
    private (SceneObject Object, IPointerTarget Target) entered;
    private SceneObject? selected;

    public static PointerRouter Current => Shared.Value;

    /// <summary>How many pixels a hand may slip during a click: more where everything is drawn larger.</summary>
    internal static float Slip => Math.Max(MinSlip, SlipInUnits * Canvas.ScaleFor(Screen.Current.Size));

    /// <summary>The one object that has the focus, which text fields need. A hidden object never has it.</summary>
    public SceneObject? Selected
    {
        get => selected.OrNull() is { ActiveInScene: true } shown ? shown : null;
        set
        {
            var old = selected.OrNull();
            if (old == value) return;
            selected = value;
            if (old != null) Send(Find(old, PointerKind.Deselect), PointerKind.Deselect, hover);
            if (value != null) Send(Find(value, PointerKind.Select), PointerKind.Select, hover);
        }
    }

    /// <summary>The frontmost object under the mouse.</summary>
    public SceneObject? Over => hover.Over.OrNull();

    /// <summary>Touches and the held left button alike.</summary>
    public IEnumerable<PointerEvent> Held => presses.Values.Select(p => p.Event);

    /// <summary>Adds all held presses to the caller's list, which can be reused in every frame.</summary>
    public void AddHeld(List<PointerEvent> held)
    {
        foreach (var press in presses.Values) held.Add(press.Event);
    }

    /// <summary>Whether a tap at this point would still count as the second of two quick ones.</summary>
    public bool IsQuick(Vector2 at) => taps.IsNear(at);

    private sealed class Press
    {
        public required PointerEvent Event;
        public required QuickTaps.Tap Tap;
        public (SceneObject Object, IPointerTarget Target) Down, Click, Drag;

        public bool HasStrayed => Vector2.Distance(Event.Position, Event.PressPosition) >= Slip;
    }

    internal void Route(Input input, Painter painter)
    {
        taps.Forget(Clock.Current.RealNow);
        RouteMouse(input, painter);
        var fingers = presses.Count - (presses.ContainsKey(Mouse) ? 1 : 0);
        if (input.Touches.Count > 0 || fingers > 0) RouteTouches(input, painter);
        if (Selected is { } focused) Send(Find(focused, PointerKind.UpdateSelected), PointerKind.UpdateSelected, hover);
    }

    private void RouteMouse(Input input, Painter painter)
    {
        var at = input.Pointer;
        hover.Delta = at - hover.Position;
        hover.Position = at;
        hover.Over = input.HasPointer ? painter.Pick(at) : null;
        Enter(Find(hover.Over, PointerKind.Enter));

        if (input.Wheel != 0)
        {
            hover.Scroll = input.Wheel;
            Send(Find(hover.Over, PointerKind.Scroll), PointerKind.Scroll, hover);
            hover.Scroll = 0;
        }
        if (input.ButtonWentDown(Input.LeftButton)) Begin(Mouse, at, hover.Over, painter);
        else if (presses.TryGetValue(Mouse, out var press))
        {
            // Between two slow frames the hand may let go and move on to the next button. Movement after the release
            // doesn't start a drag.
            var moves = press.Event.IsDragging || input.IsButtonHeld(Input.LeftButton);
            var seen = moves ? at : press.Event.Position;
            Move(press, seen, seen == at ? hover.Over : painter.Pick(seen));
        }
        if (!input.IsButtonHeld(Input.LeftButton)) End(Mouse);
    }

    private void RouteTouches(Input input, Painter painter)
    {
        foreach (var touch in input.Touches)
        {
            var over = painter.Pick(touch.Position);
            if (presses.TryGetValue(touch.Finger, out var press)) Move(press, touch.Position, over);
            else Begin(touch.Finger, touch.Position, over, painter);
        }
        lifted.Clear();
        foreach (var finger in presses.Keys)
        {
            if (finger != Mouse && input.Touches.All(t => t.Finger != finger)) lifted.Add(finger);
        }
        foreach (var finger in lifted) End(finger);
    }

    private void Begin(int pointer, Vector2 at, SceneObject? over, Painter painter)
    {
        var tap = taps.Begin(at, place => Find(painter.Pick(place), PointerKind.Click).Object);
        var data = new PointerEvent
        {
            Pointer = pointer, Position = at, PressPosition = at, Over = over, IsQuick = tap.IsQuick,
            IsDouble = tap.IsDouble
        };
        var press = new Press
        {
            Event = data,
            Tap = tap,
            Down = Find(over, PointerKind.Down),
            Click = Find(over, PointerKind.Click),
            Drag = Find(over, PointerKind.Drag),
        };
        if (press.Drag.Target == null) press.Drag = Find(over, PointerKind.BeginDrag);
        // A list that is still gliding stops under the finger, or it would carry away what the click is for.
        for (var up = over.OrNull(); up != null; up = up.Parent) up.Get<ScrollArea>()?.StopMovement();
        presses[pointer] = press;
        data.Pressed = press.Down.Object ?? press.Click.Object ?? over;
        if (presses.Count > 1) BeginPinch();
        // The second half of a double click leaves the focus where the first half put it.
        var focused = Find(over, PointerKind.Select).Object;
        if (focused != null || !data.IsQuick) Selected = focused;
        Send(press.Down, PointerKind.Down, data);
    }

    /// <summary>Two fingers pinch: neither clicks what is under it, nor begins to drag it.</summary>
    private void BeginPinch()
    {
        foreach (var press in presses.Values)
        {
            press.Click = default;
            if (!press.Event.IsDragging) press.Drag = default;
        }
    }

    private static void Move(Press press, Vector2 at, SceneObject? over)
    {
        var data = press.Event;
        data.Delta = at - data.Position;
        data.Position = at;
        data.Over = over;
        if (press.Drag.Target == null) return;
        if (!data.IsDragging)
        {
            var hasBegun = press.Drag.Target.FollowsAtOnce ? at != data.PressPosition : press.HasStrayed;
            if (!hasBegun) return;
            data.IsDragging = true;
            Send(press.Drag, PointerKind.BeginDrag, data);
            // The movement up to the point where the drag began is part of it, too.
            data.Delta = at - data.PressPosition;
        }
        else if (data.Delta == default) return;
        Send(press.Drag, PointerKind.Drag, data);
    }

    private void End(int pointer)
    {
        if (!presses.Remove(pointer, out var press)) return;
        var data = press.Event;
        var up = press.Down.Target != null && press.Down.Target.Takes(PointerKind.Up)
            ? press.Down
            : Find(data.Pressed, PointerKind.Up);
        Send(up, PointerKind.Up, data);
        var isClick = IsClick(press);
        taps.End(press.Tap, isClick);
        if (isClick && taps.Counts(press.Tap, press.Click.Object)) Send(press.Click, PointerKind.Click, data);
        if (data.IsDragging) Send(press.Drag, PointerKind.EndDrag, data);
        data.IsDragging = false;
    }

    /// <summary>
    /// Press and release have to hit the same thing. In the world, the thing or the view may move in between: there the
    /// press decides, as long as the pointer stays and no panel has come between.
    /// </summary>
    private static bool IsClick(Press press)
    {
        if (press.Event.IsDragging || press.Click.Target == null) return false;
        var (clicked, over) = (press.Click.Object, press.Event.Over.OrNull());
        if (Find(over, PointerKind.Click).Object == clicked) return true;
        return !press.HasStrayed && IsInWorld(clicked) && (over == null || IsInWorld(over))
            && Find(clicked, PointerKind.Click).Object == clicked;
    }

    private static bool IsInWorld(SceneObject thing) => Canvas.RootOf(thing) == null;

    private void Enter((SceneObject Object, IPointerTarget Target) now)
    {
        if (now.Object == entered.Object) return;
        var before = entered;
        entered = now;
        Send(before, PointerKind.Exit, hover);
        Send(now, PointerKind.Enter, hover);
    }

    /// <summary>The nearest target on an object or above it that takes a kind of event.</summary>
    private static (SceneObject Object, IPointerTarget Target) Find(SceneObject? over, PointerKind kind)
    {
        for (var up = over.OrNull(); up != null; up = up.Parent)
        {
            foreach (var component in up.Components)
            {
                if (component is IPointerTarget target && component.IsRunning && target.Takes(kind))
                    return (up, target);
            }
        }
        return default;
    }

    private static void Send((SceneObject Object, IPointerTarget Target) to, PointerKind kind, PointerEvent data)
    {
        if (to.Target == null || !to.Target.IsAlive()) return;
        // Even an object that has since been hidden is told of the end of a hover or a drag.
        if (kind is not (PointerKind.Exit or PointerKind.EndDrag) && !to.Object.ActiveInScene) return;
        try
        {
            to.Target.Handle(kind, data);
        }
        catch (Exception e)
        {
            Log.Error($"{kind} on {to.Object}: {e.Message}", e);
        }
    }
}
