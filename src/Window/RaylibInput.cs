/*
 * Fills an InputFrame once a frame from what the window library has polled. Read first empties the
 * key queue, then looks for released and repeated keys, then takes typed characters, the pointer,
 * buttons, wheel and fingers. A table built from one list of pairs translates key numbers, and a
 * second, changeable copy remembers what each held key was reported as. For the first three mouse
 * buttons ReadButtons combines the library's state with a separate press counter while that is
 * counting.
 */
using System.Numerics;
using System.Text;
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>Turns the window library's input into the engine's: its own key numbers, places with y upwards.</summary>
internal sealed class RaylibInput : IDisposable
{
    /// <summary>
    /// MaxKeys is the length of the key tables, and the range check on the queue keeps larger
    /// numbers from being used as an index.
    /// </summary>
    private const int MaxKeys = 512, MouseButtons = 5;

    /// <summary>
    /// Must stand above KeysByNumber: static fields are set in the order of the text, and Indexed
    /// reads this one.
    /// </summary>
    private static readonly (KeyboardKey Theirs, Key Ours)[] Keys = Pairs();

    /// <summary>The engine's keys by the library's numbers.</summary>
    private static readonly Key[] KeysByNumber = Indexed();

    /// <summary>
    /// For each of the library's numbers the key that was reported when it last went down: it goes up as that key,
    /// whatever layout has been chosen since.
    /// </summary>
    private readonly Key[] toOurs = Indexed();

    private readonly PressCounter counter = new();
    /// <summary>
    /// One for each of the first three buttons; the other two go by the library's state alone.
    /// </summary>
    private readonly LatchedButton[] counted = [new(), new(), new()];

    public void Dispose() => counter.Dispose();

    /// <summary>
    /// Adds to the frame's key and text lists without clearing them, but overwrites pointer, wheel
    /// and buttons. The height is in pixels, as the pointer's place is after scaling.
    /// </summary>
    public void Read(InputFrame frame, int height)
    {
        // The queue has the keys in their order, including those that were let go within the same frame.
        while (Raylib.GetKeyPressed() is > 0 and < MaxKeys and var pressed)
        {
            // Numbers without a pair still have the zero value of a new array and are passed over.
            if (toOurs[pressed] == Key.None) continue;
            // Starts from the fixed table, not from toOurs, so that an earlier translation is
            // never translated again.
            var key = KeyLetters.Sign(KeysByNumber[pressed]);
            toOurs[pressed] = key;
            // A key pressed and let go between two polls is up in both, so IsKeyReleased doesn't
            // see it. Its release is therefore added here, right after the press.
            frame.KeysDown.Add(key);
            // The library calls these two keys held as long as their lights are on.
            if (key is Key.CapsLock or Key.Numlock || Raylib.IsKeyUp((KeyboardKey)pressed)) frame.KeysUp.Add(key);
        }
        foreach (var (theirs, _) in Keys)
        {
            if (Raylib.IsKeyReleased(theirs)) frame.KeysUp.Add(toOurs[(int)theirs]);
            if (Raylib.IsKeyPressedRepeat(theirs)) frame.KeysRepeated.Add(toOurs[(int)theirs]);
        }
        // Zero means that the queue is empty. Surrogates and numbers beyond Unicode's range are
        // dropped, as the Rune constructor would throw on them.
        while (Raylib.GetCharPressed() is > 0 and var code)
        {
            if (Rune.IsValid(code)) frame.Typed.Add(new Rune(code));
        }

        // A Mac counts in points, of which each has several pixels.
        var scale = OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI().X : 1;
        // Turns y round within the rows 0 to height - 1. With height 1440 and scale 2, the point
        // (10, 20) becomes (20, 1399).
        Vector2 Place(Vector2 point) => new(point.X * scale, height - 1 - point.Y * scale);
        frame.Pointer = Place(Raylib.GetMousePosition());
        frame.PointerPresent = Raylib.IsCursorOnScreen();
        // Comes after PointerPresent is set, because ReadButtons reads it.
        ReadButtons(frame);
        frame.Wheel = Raylib.GetMouseWheelMove();
        if (frame.PointerPresent && Raylib.IsWindowFocused()) counter.Fingers.AddTo(frame);
    }

    private void ReadButtons(InputFrame frame)
    {
        // Take is called in every frame, even when the pointer or the focus is elsewhere; its
        // presses are then passed on as 0.
        var (presses, isHere) = (counter.Take(), frame.PointerPresent && Raylib.IsWindowFocused());
        // The loop only adds bits, so those of an earlier frame must go first.
        frame.ButtonsHeld = 0;
        for (var button = 0; button < MouseButtons; button++)
        {
            bool isHeld = Raylib.IsMouseButtonDown((MouseButton)button);
            if (button < counted.Length && counter.IsCounting)
                isHeld = counted[button].Next(isHere ? presses[button] : 0, isHeld, counter.IsDown(button));
            // One bit a button: with buttons 0 and 2 held the value is 1 + 4 = 5.
            if (isHeld) frame.ButtonsHeld |= 1 << button;
        }
    }

    /// <summary>
    /// Makes a new array at each call, so changes to toOurs leave KeysByNumber as it is.
    /// </summary>
    private static Key[] Indexed()
    {
        var all = new Key[MaxKeys];
        foreach (var (theirs, ours) in Keys) all[(int)theirs] = ours;
        return all;
    }

    private static (KeyboardKey, Key)[] Pairs()
    {
        var pairs = new List<(KeyboardKey, Key)>
        {
            (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Tab, Key.Tab), (KeyboardKey.Enter, Key.Return),
            (KeyboardKey.Pause, Key.Pause), (KeyboardKey.Escape, Key.Escape), (KeyboardKey.Space, Key.Space),
            (KeyboardKey.Apostrophe, Key.Quote), (KeyboardKey.Comma, Key.Comma), (KeyboardKey.Minus, Key.Minus),
            (KeyboardKey.Period, Key.Period), (KeyboardKey.Slash, Key.Slash), (KeyboardKey.Semicolon, Key.Semicolon),
            (KeyboardKey.Equal, Key.Equals), (KeyboardKey.LeftBracket, Key.LeftBracket),
            (KeyboardKey.Backslash, Key.Backslash),
            (KeyboardKey.RightBracket, Key.RightBracket), (KeyboardKey.Grave, Key.BackQuote),
            (KeyboardKey.Delete, Key.Delete),
            (KeyboardKey.KpDecimal, Key.KeypadPeriod), (KeyboardKey.KpDivide, Key.KeypadDivide),
            (KeyboardKey.KpMultiply, Key.KeypadMultiply), (KeyboardKey.KpSubtract, Key.KeypadMinus),
            (KeyboardKey.KpAdd, Key.KeypadPlus),
            (KeyboardKey.KpEnter, Key.KeypadEnter), (KeyboardKey.KpEqual, Key.KeypadEquals),
            (KeyboardKey.Up, Key.UpArrow), (KeyboardKey.Down, Key.DownArrow), (KeyboardKey.Right, Key.RightArrow),
            (KeyboardKey.Left, Key.LeftArrow), (KeyboardKey.Insert, Key.Insert), (KeyboardKey.Home, Key.Home),
            (KeyboardKey.End, Key.End),
            (KeyboardKey.PageUp, Key.PageUp), (KeyboardKey.PageDown, Key.PageDown), (KeyboardKey.NumLock, Key.Numlock),
            (KeyboardKey.CapsLock, Key.CapsLock), (KeyboardKey.ScrollLock, Key.ScrollLock),
            (KeyboardKey.RightShift, Key.RightShift), (KeyboardKey.LeftShift, Key.LeftShift),
            (KeyboardKey.RightControl, Key.RightControl), (KeyboardKey.LeftControl, Key.LeftControl),
            (KeyboardKey.RightAlt, Key.RightAlt), (KeyboardKey.LeftAlt, Key.LeftAlt),
            (KeyboardKey.RightSuper, Key.RightCommand), (KeyboardKey.LeftSuper, Key.LeftCommand),
            (KeyboardKey.KeyboardMenu, Key.Menu),
        };
        // These loops need both enums to number digits, letters and function keys without gaps:
        // Zero + 3 is paired with Alpha0 + 3.
        for (var i = 0; i < 10; i++)
        {
            pairs.Add((KeyboardKey.Zero + i, Key.Alpha0 + i));
            pairs.Add((KeyboardKey.Kp0 + i, Key.Keypad0 + i));
        }
        for (var i = 0; i < 26; i++) pairs.Add((KeyboardKey.A + i, Key.A + i));
        for (var i = 0; i < 12; i++) pairs.Add((KeyboardKey.F1 + i, Key.F1 + i));
        return [.. pairs];
    }
}
