namespace Quorvane.Engine;

/// <summary>
/// A mouse button as frames see it: down for at least one frame for each press, and up for at least one between two
/// presses, however quick the finger was.
/// </summary>
public sealed class LatchedButton
{
    private bool isDown;

    /// <summary>The window doesn't yet know of a press that the finger still holds.</summary>
    private bool isLate;

    /// <summary>Presses that no frame has seen yet; below 0 if one was seen before it was counted.</summary>
    private int owed;

    /// <param name="presses">The presses since the last frame.</param>
    /// <param name="isHeld">Whether the button is held, as far as the window knows.</param>
    /// <param name="isPressed">
    /// Whether the finger itself holds it. A window manager may pass a press on several frames late, which would
    /// otherwise count as another one.
    /// </param>
    public bool Next(int presses, bool isHeld, bool isPressed = false)
    {
        owed += presses;
        isLate = isPressed && !isHeld && (isLate || presses > 0);
        var holds = isHeld || isLate;
        // A press that was seen early and has ended won't be counted any more.
        if (!isDown && !holds && owed < 0) owed = 0;
        var wasDown = isDown;
        // Each owed press is down for one frame, and up for one before it.
        isDown = owed > 0 ? !wasDown : holds;
        if (isDown && !wasDown) owed--;
        return isDown;
    }
}
