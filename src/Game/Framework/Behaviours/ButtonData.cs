using Quorvane.Engine;

namespace Quorvane.Game;

public enum ButtonType { None = 0, Room = 1, Character = 2, Module = 3, Item = 4 }

/// <summary>Remembers what a button or a room on a ship stands for.</summary>
public sealed class ButtonData : Component
{
    public ButtonType buttonType { get; set; }
    public int category { get; set; }
    public int index { get; set; }
}
