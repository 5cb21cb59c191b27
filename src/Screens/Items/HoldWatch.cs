using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Tells when a button goes down and up, for what happens while it is held.</summary>
internal sealed class HoldWatch(Button button, Action down, Action up)
{
    private bool isDown;

    /// <summary>Each frame.</summary>
    public void Look()
    {
        var now = button.State == PressState.Pressed;
        if (now == isDown) return;
        isDown = now;
        (now ? down : up)();
    }
}
