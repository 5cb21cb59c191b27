using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Remembers what a button or a room on a ship stands for.</summary>
public sealed class ButtonData : Component
{
    public ButtonType buttonType;
    public int category;
    public int index;
}
