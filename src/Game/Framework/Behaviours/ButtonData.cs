using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Remembers what a button, a room on a ship or a crew member's figure stands for.</summary>
public sealed class ButtonData : Component
{
    public ButtonType buttonType;
    public int category;
    public int index;
}
