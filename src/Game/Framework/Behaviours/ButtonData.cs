using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Remembers what a button or a room on a ship stands for.</summary>
public sealed class ButtonData : Component
{
    public ButtonType buttonType { get; set; }
    public int category { get; set; }
    public int index { get; set; }
}
