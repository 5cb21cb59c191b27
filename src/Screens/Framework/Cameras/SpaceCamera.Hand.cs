using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Mouse, fingers and keys.</summary>
public abstract partial class SpaceCamera
{
    private const float KeySpeed = 900, ZoomSpeed = 16, KeyZoom = 2.5f;

    /// <summary>Seconds without a notch after which the next one begins another turn of the hand.</summary>
    private const double TurnPause = 0.2;

    /// <summary>The point of the world that the hand holds; null while it holds nothing.</summary>
    private Vector2? holds;
    protected bool isTraveling { get; private set; }

    /// <summary>The window pixel that the zoom keeps in its place.</summary>
    private Vector2 pivot;

    /// <summary>Pixels between two fingers in the last frame; 0 unless there are two.</summary>
    private float pinch;

    /// <summary>Notches of the wheel that don't make a whole step yet.</summary>
    private float wheel;

    /// <summary>The time when the wheel last turned.</summary>
    private double turnedAt = double.NegativeInfinity;
    private bool turnedNearer, hasArrived;
    private readonly List<PointerEvent> fingers = [];

    private void Steer()
    {
        fingers.Clear();
        PointerRouter.Current.AddHeld(fingers);
        fingers.RemoveAll(static held => !IsInSpace(held.Pressed.OrNull() ?? held.Over));
        if (fingers.Count == 0) ignorePanning = false;
        if (fingers.Count == 2) Pinch(fingers[0].Position, fingers[1].Position);
        else
        {
            if (pinch != 0) RestAtNearestStep();
            pinch = 0;
            Pan(fingers.Count == 1 ? fingers[0] : null);
            TurnWheel();
        }
        MoveByKeys();
        Approach();
    }

    private static bool IsInSpace(SceneObject? thing) => thing.OrNull() is { } there && Canvas.RootOf(there) == null;

    private void Pan(PointerEvent? finger)
    {
        if (finger is not { IsDragging: true } || ignorePanning)
        {
            holds = null;
            return;
        }
        TakeOver();
        holds ??= ToWorld(finger.PressPosition);
        Place(eye + holds.Value - ToWorld(finger.Position));
        // The view stops at its border while the hand goes on. It must follow at once when the hand turns round.
        holds = ToWorld(finger.Position);
    }

    /// <summary>Ends a journey of the view: the player's hand comes first.</summary>
    protected void TakeOver()
    {
        if (!isTraveling) return;
        isTraveling = false;
        Tweens.Current.StopFor(this, "travel");
    }

    private void Pinch(Vector2 one, Vector2 other)
    {
        TakeOver();
        var apart = Vector2.Distance(one, other);
        pivot = (one + other) / 2;
        if (pinch > 0) Zoom(pixels * apart / pinch);
        wanted = pixels;
        pinch = Math.Max(apart, 1);
        holds = null;
        // One of the two fingers leaves a moment later, and must not move the view.
        ignorePanning = true;
    }

    /// <summary>
    /// A notch of the wheel is a step. A trackpad reports many more notches than there are steps, so one turn of the
    /// hand ends where the ships fit: that scale would be hard to find again.
    /// </summary>
    private void TurnWheel()
    {
        var notches = Input.Current.Wheel;
        if (notches == 0 || !IsInSpace(PointerRouter.Current.Over)) return;
        TakeOver();
        pivot = Input.Current.Pointer;
        var turnsNearer = notches > 0;
        if (Clock.Current.RealNow - turnedAt > TurnPause || turnsNearer != turnedNearer) hasArrived = false;
        turnedAt = Clock.Current.RealNow;
        turnedNearer = turnsNearer;
        wheel += notches * Configuration.Instance.zoomSensitivity;
        while (Math.Abs(wheel) >= 1 && !hasArrived)
        {
            Step(nearer: wheel > 0);
            hasArrived = wanted == Between;
            wheel -= Math.Sign(wheel);
        }
        if (hasArrived) wheel = 0;
    }

    private void Step(bool nearer)
    {
        var next = nearer
            ? RestScales.FirstOrDefault(step => step > wanted + 0.01f, wanted)
            : RestScales.LastOrDefault(step => step < wanted - 0.01f, wanted);
        wanted = Math.Clamp(next, Farthest, Nearest);
    }

    private void MoveByKeys()
    {
        // The keys answer an open question, and must not move the view behind it.
        var isAsked = AlertController.IsAnyAlertOpen;
        var way = isAsked
            ? default
            : new Vector2(Held("Pan Camera Right") - Held("Pan Camera Left"),
                Held("Pan Camera Up") - Held("Pan Camera Down"));
        var zoom = isAsked ? 0 : QVSKeyBindings.GetAxis("Camera Zoom");
        if (way != default || zoom != 0) TakeOver();
        if (way != default) Place(eye + way * (KeySpeed * (float)Clock.Current.Delta / pixels));
        if (zoom != 0)
        {
            pivot = Screen.Current.Size / 2;
            Zoom(pixels * MathF.Pow(KeyZoom,
                -zoom * (float)Clock.Current.Delta * Configuration.Instance.zoomSensitivity));
            wanted = pixels;
        }
        else if (pinch == 0 && wanted != Between && !Steps.Contains(wanted)) RestAtNearestStep();
    }

    private static int Held(string action) => QVSKeyBindings.GetButton(action) ? 1 : 0;

    /// <summary>Lets the view come to rest at the nearest step.</summary>
    private void RestAtNearestStep() =>
        wanted = Math.Clamp(RestScales.MinBy(step => Math.Abs(MathF.Log(step / pixels))), Farthest, Nearest);

    private void Approach()
    {
        if (pixels == wanted || isTraveling || pinch != 0) return;
        var left = MathF.Exp(-ZoomSpeed * (float)Clock.Current.Delta);
        var next = wanted * MathF.Pow(pixels / wanted, left);
        Zoom(Math.Abs(next / wanted - 1) < 0.004f ? wanted : next);
    }

    /// <summary>The point under the pivot stays where it is.</summary>
    private void Zoom(float to)
    {
        var under = ToWorld(pivot);
        pixels = Math.Clamp(to, Farthest, Nearest);
        Place(eye + under - ToWorld(pivot));
    }

    private void Place(Vector2 wish) => eye = Inside(wish);
}
