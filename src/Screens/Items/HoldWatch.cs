using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Reports when a button goes down and up, for what happens while it is held.</summary>
internal sealed class HoldWatch(Button button, Action down, Action up)
{
    private bool isDown;

    /// <summary>Must be called in each frame.</summary>
    public void Look()
    {
        var isPressed = button.State == PressState.Pressed;
        if (isPressed == isDown) return;
        isDown = isPressed;
        if (isDown) down();
        else up();
    }
}
