using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What keys are called.</summary>
public sealed partial class QVSKeyBindings
{
    /// <summary>The text on a key, in the player's language.</summary>
    public static string GetDescription(Key key) => key switch
    {
        Key.Return => "Enter".Translate(),
        Key.Space => "Spacebar",
        // "Escape" isn't translated: the translation means what ships do.
        Key.Escape => "Escape",
        >= Key.Alpha0 and <= Key.Alpha9 => $"{key - Key.Alpha0}",
        >= Key.A and <= Key.Z => $"{Screen.Current.Window.Printed(key)}",
        >= Key.F1 and <= Key.F12 => $"{key}",
        >= Key.Keypad0 and <= Key.Keypad9 => Pad($"{key - Key.Keypad0}"),
        Key.KeypadPeriod => Pad("."),
        Key.KeypadDivide => Pad("/"),
        Key.KeypadMultiply => Pad("*"),
        Key.KeypadMinus => Pad("-"),
        Key.KeypadPlus => Pad("+"),
        Key.UpArrow => "Up Arrow".Translate(),
        Key.DownArrow => "Down Arrow".Translate(),
        Key.RightArrow => "Right Arrow".Translate(),
        Key.LeftArrow => "Left Arrow".Translate(),
        Key.PageUp => "Page Up".Translate(),
        Key.PageDown => "Page Down".Translate(),
        Key.Numlock => "Num Lock".Translate(),
        Key.CapsLock => "Caps Lock".Translate(),
        Key.ScrollLock => "Scroll Lock".Translate(),
        Key.RightShift => "Shift (Right)".Translate(),
        Key.LeftShift => "Shift (Left)".Translate(),
        Key.RightControl => "Control (Right)".Translate(),
        Key.LeftControl => "Control (Left)".Translate(),
        Key.RightAlt => "Alt (Right)".Translate(),
        Key.LeftAlt => "Alt (Left)".Translate(),
        _ => $"{key}".Translate(),
    };

    private static string Pad(string key) => $"{"Number Pad".Translate()} {key}";
}
