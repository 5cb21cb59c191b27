namespace Quorvane.Engine;

/// <summary>
/// A mouse button as frames see it: down for a frame at least for each press, and up for one between two of them, however
/// quickly the finger was.
/// </summary>
public sealed class SeenButton
{
    private bool isDown;

    /// <summary>Presses that no frame has seen yet; below 0 one that was seen before it was counted.</summary>
    private int owed;

    /// <param name="presses">Since the last frame.</param>
    /// <param name="isHeld">At this moment.</param>
    public bool Next(int presses, bool isHeld)
    {
        owed += presses;
        if (!isDown && !isHeld && owed < 0) owed = 0;
        var wasDown = isDown;
        isDown = owed > 0 ? !wasDown : isHeld;
        if (isDown && !wasDown) owed--;
        return isDown;
    }
}
