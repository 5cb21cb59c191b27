using System.Runtime.InteropServices;
using Quorvane.Engine;

namespace Quorvane.Window;

/// <summary>
/// Keys are known by their place on an American keyboard. This finds what is printed there on the player's.
/// </summary>
internal static unsafe partial class KeyLetters
{
    private const int CoreKeyboard = 0x100, FirstCode = 8, CodeToKey = 1, PlusOnWindows = 0xBB, MinusOnWindows = 0xBD;

    /// <summary>Keys with the codes that all keyboards send for them, from left to right.</summary>
    private static readonly (int Code, Key[] Keys)[] Rows =
    [
        (12, [Key.Minus, Key.Equals]),
        (16, [Key.Q, Key.W, Key.E, Key.R, Key.T, Key.Y, Key.U, Key.I, Key.O, Key.P, Key.LeftBracket, Key.RightBracket]),
        (30, [Key.A, Key.S, Key.D, Key.F, Key.G, Key.H, Key.J, Key.K, Key.L, Key.Semicolon, Key.Quote]),
        (44, [Key.Z, Key.X, Key.C, Key.V, Key.B, Key.N, Key.M, Key.Comma, Key.Period, Key.Slash]),
    ];

    /// <summary>The key itself if no Latin letter is printed on it.</summary>
    public static Key Printed(Key key)
    {
        foreach (var (code, keys) in Rows)
        {
            if (Array.IndexOf(keys, key) is >= 0 and var at
                    && char.ToLowerInvariant((char)Letter(code + at)) is >= 'a' and <= 'z' and var letter)
                return Key.A + (letter - 'a');
        }
        return key;
    }

    /// <summary>The key that is "+" or "-" on an American keyboard, for the one on which that is printed.</summary>
    public static Key Sign(Key key) => OwnSign(key) switch
    {
        // On some keyboards minus and equals are swapped. The key that lost its sign takes the other's.
        Key.None when key == Key.Minus && OwnSign(Key.Equals) == Key.Minus => Key.Equals,
        Key.None when key == Key.Equals && OwnSign(Key.Minus) == Key.Equals => Key.Minus,
        Key.None => key,
        var sign => sign,
    };

    private static Key OwnSign(Key key)
    {
        foreach (var (code, keys) in Rows)
        {
            if (Array.IndexOf(keys, key) is >= 0 and var at)
                return Letter(code + at) switch { '+' or '=' => Key.Equals, '-' => Key.Minus, _ => Key.None };
        }
        return Key.None;
    }

    private static nuint Letter(int code)
    {
        if (OperatingSystem.IsWindows())
            return MapVirtualKeyW((uint)code, CodeToKey) switch
            {
                PlusOnWindows => '+',
                MinusOnWindows => '-',
                var other => other
            };
        if (!OperatingSystem.IsLinux()) return 0;
        // The display is opened for each query: a connection that stays open keeps the keyboard layout that it started
        // with.
        var display = XOpenDisplay(name: 0);
        if (display == 0) return 0;
        var state = stackalloc byte[32];
        _ = XkbGetState(display, CoreKeyboard, state);
        var layout = state[0];
        var letter = XkbKeycodeToKeysym(display, (byte)(code + FirstCode), layout, level: 0);
        _ = XCloseDisplay(display);
        return letter;
    }

    [LibraryImport("user32.dll")]
    private static partial uint MapVirtualKeyW(uint code, uint way);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XkbGetState(nint display, uint device, byte* state);

    [LibraryImport("libX11.so.6")]
    private static partial nuint XkbKeycodeToKeysym(nint display, byte code, int group, int level);
}
