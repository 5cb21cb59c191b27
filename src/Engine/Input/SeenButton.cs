namespace Quorvane.Engine;

/// <summary>
/// A mouse button as frames see it: down for a frame at least for each press,
/// and up for one between two of them, however quickly the finger was.
/// </summary>
public sealed class SeenButton
{
    private bool isDown, isLate;

    /// <summary>Presses that no frame has seen yet; below 0 one that was seen before it was counted.</summary>
    private int owed;

    /// <param name="presses">The presses since the last frame.</param>
    /// <param name="isHeld">Whether the button is held, as far as the window knows.</param>
    /// <param name="isPressed">Whether the finger itself holds it. A window manager may hand a press on frames later,
    /// which would otherwise count as another one.</param>
    public bool Next(int presses, bool isHeld, bool isPressed = false)
    {
        owed += presses;
        isLate = isPressed && !isHeld && (isLate || presses > 0);
        isHeld |= isLate;
        if (!isDown && !isHeld && owed < 0) owed = 0;
        var wasDown = isDown;
        isDown = owed > 0 ? !wasDown : isHeld;
        if (isDown && !wasDown) owed--;
        return isDown;
    }
}
