/*
 * Turns one frame of input into camera movement, with HandleInput as the entry. Held pan keys come
 * first and leave pointer, fingers and wheel unread for that frame; otherwise touches are read,
 * and the mouse only when there are none. Keys and drags both end in MoveDirection, which keeps
 * the bounds, while wheel and pinch end in Zoom. The press and pinch fields carry a gesture from
 * one frame to the next, so frames must be handled in sequence.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Pans and zooms a scene's camera by keys, mouse and fingers, within bounds. Its scene calls it each frame.</summary>
public sealed class InputHandler(Camera camera, bool enableZoom)
{
    public delegate void InputHandlerDelegate();

    private const float KeySpeed = 900, LargestTurn = 1.25f;
    private const int MousePanThreshold = 3, TouchPanThreshold = 10;

    /// <summary>
    /// Screen positions: where the press began, where the last drag step ended, and the two fingers
    /// of the previous pinch frame.
    /// </summary>
    private Vector2 pressed, last, oneBefore, otherBefore;
    private bool isDown, isPanning, wasPinching;
    private int finger;

    /// <summary>After every zoom, after every step of a drag, and when the hand lets go.</summary>
    public InputHandlerDelegate? scrollDelegate { get; set; }
    public InputHandlerDelegate? panDelegate { get; set; }
    public InputHandlerDelegate? inputEndDelegate { get; set; }

    /// <summary>The camera stands still.</summary>
    public bool locked { get; set; }
    public float ZoomSpeedTouch { get; set; } = 0.05f;
    public float ZoomSpeedMouse { get; set; } = 10;
    /// <summary>
    /// Limits for the camera's own position, not for the edges of its view. Least must not exceed
    /// Most, or Math.Clamp throws.
    /// </summary>
    public (float Least, float Most) XBoundaries { get; set; } = (-1200, 1200);
    public (float Least, float Most) YBoundaries { get; set; } = (-2000, 300);
    public Camera Camera => camera;

    public void HandleInput()
    {
        if (locked) return;
        var way = new Vector2(Way("Pan Camera Right", "Pan Camera Left"), Way("Pan Camera Up", "Pan Camera Down"));
        if (way != default)
        {
            // Scaled by the frame's duration, so the speed doesn't depend on the frame rate: 900
            // units a second are 15 in a frame of 1/60 s.
            MoveDirection(new Vector3(way * (KeySpeed * (float)Clock.Current.Delta), 0));
            return;
        }
        if (Input.Current.Touches.Count > 0) Touch(Input.Current.Touches);
        else Mouse();
    }

    /// <summary>
    /// The argument is the whole step to take now, not a speed. Z is not bounded.
    /// </summary>
    public void MoveDirection(Vector3 velocity)
    {
        var to = camera.Object.Position + velocity;
        camera.Object.Position = new Vector3(Math.Clamp(to.X, XBoundaries.Least, XBoundaries.Most), Math.Clamp(to.Y, YBoundaries.Least, YBoundaries.Most), to.Z);
    }

    /// <summary>
    /// When both keys are held, the negative direction wins.
    /// </summary>
    private static int Way(string more, string less) => QVSKeyBindings.GetButton(less) ? -1 : QVSKeyBindings.GetButton(more) ? 1 : 0;

    private void Mouse()
    {
        var input = Input.Current;
        wasPinching = false;
        // A one-finger drag ends here as well: once the touches are gone, isDown is still set, and
        // Release reports the end if the button isn't held.
        if (input.ButtonWentDown(0)) Press(input.Pointer);
        else if (isDown && input.IsButtonHeld(0)) Drag(input.Pointer, MousePanThreshold);
        else if (isDown) Release();
        if (enableZoom) Zoom(Math.Clamp(QVSKeyBindings.GetMWheel() * ZoomSpeedMouse * Configuration.Instance.zoomSensitivity, camera.IsPerspective ? -LargestTurn : float.MinValue, camera.IsPerspective ? LargestTurn : float.MaxValue), 5);
    }

    private void Touch(IReadOnlyList<TouchPoint> touches)
    {
        if (touches is [var one, var other])
        {
            // The first frame with two fingers only stores their positions, as there is no earlier
            // distance to compare. Fingers moving from 200 to 300 apart give -100 * 0.05 = -5,
            // which narrows the view.
            if (wasPinching && enableZoom) Zoom((Vector2.Distance(oneBefore, otherBefore) - Vector2.Distance(one.Position, other.Position)) * ZoomSpeedTouch, 15);
            (oneBefore, otherBefore, wasPinching, isDown) = (one.Position, other.Position, true, false);
            return;
        }
        wasPinching = false;
        if (touches is not [var only]) return;
        // A finger left over from a pinch, or a different one, begins a new press. Dragging on
        // from the old position would make the camera jump.
        if (!isDown || only.Finger != finger) Press(only.Position);
        else Drag(only.Position, TouchPanThreshold);
        finger = only.Finger;
    }

    private void Press(Vector2 at) => (pressed, last, isDown, isPanning) = (at, at, true, false);

    private void Release()
    {
        isDown = isPanning = false;
        inputEndDelegate?.Invoke();
    }

    /// <summary>The point under the hand stays under it.</summary>
    private void Drag(Vector2 at, int threshold)
    {
        // Once the threshold is reached, panning stays on until the next press or release, even if
        // the pointer returns. Until then last stays at the pressed point, so the first step makes
        // up the whole distance.
        isPanning |= Vector2.Distance(at, pressed) >= threshold;
        if (!isPanning || at == last) return;
        // Old point minus new, so the camera moves against the hand.
        var moved = camera.ToWorld(last, 0) - camera.ToWorld(at, 0);
        MoveDirection(moved with { Z = 0 });
        last = at;
        panDelegate?.Invoke();
    }

    private void Zoom(float change, float narrowest)
    {
        if (change == 0) return;
        // The narrowest angle applies to perspective cameras only. An orthographic size just stays
        // at 0.1 or more, since it must be positive.
        if (camera.IsPerspective) camera.FieldOfView = Math.Clamp(camera.FieldOfView + change, narrowest, 60);
        else camera.OrthographicSize = Math.Max(camera.OrthographicSize + change, 0.1f);
        scrollDelegate?.Invoke();
    }
}
