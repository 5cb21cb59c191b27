using System.Text;

namespace Quorvane.Engine;

// Typing, and the part of the text that is selected: between the
// caret and the mark, which stays where the selection began.
public sealed partial class InputField
{
    /// <summary>The directions in which the caret moves.</summary>
    private const int Back = -1, Ahead = 1;

    private int mark;

    public int SelectionStart => Math.Min(caret, mark);
    public int SelectionEnd => Math.Max(caret, mark);
    public string SelectedText => text[SelectionStart..SelectionEnd];

    public void SelectAll()
    {
        mark = 0;
        caret = text.Length;
    }

    private void MoveCaret(int to, bool keepsMark)
    {
        caret = Math.Clamp(to, 0, text.Length);
        mark = keepsMark ? Math.Min(mark, text.Length) : caret;
        blinkFrom = Clock.Current.RealNow;
    }

    private void Type()
    {
        var input = Input.Current;
        foreach (var rune in input.Typed) Insert(rune.ToString());
        foreach (var key in input.Pressed) Press(key, input);
        foreach (var key in input.Repeated) Press(key, input);
    }

    private void Press(Key key, Input input)
    {
        var command = input.IsHeld(Key.LeftControl) || input.IsHeld(Key.RightControl) || input.IsHeld(Key.LeftCommand)
            || input.IsHeld(Key.RightCommand);
        var extends = input.IsHeld(Key.LeftShift) || input.IsHeld(Key.RightShift);
        var isSelected = caret != mark;
        // Arrows go where they point, even in text that is read from the right.
        var right = Label.Layout.IsRightToLeft ? Back : Ahead;
        switch (command ? Screen.Current.Window.Printed(key) : key)
        {
            case Key.Backspace or Key.Delete when isSelected: Replace(SelectionStart, SelectionEnd, ""); break;
            case Key.Backspace when caret > 0: Replace(command ? StepByWord(Back) : Step(Back), caret, ""); break;
            case Key.Delete when caret < text.Length:
                Replace(caret, command ? StepByWord(Ahead) : Step(Ahead), "");
                break;
            // Without Shift an arrow moves the caret to that end of the selection.
            case Key.LeftArrow or Key.RightArrow:
                var by = key == Key.RightArrow ? right : -right;
                if (command) MoveCaret(StepByWord(by), extends);
                else if (extends || !isSelected) MoveCaret(Step(by), extends);
                else MoveCaret(by < 0 ? SelectionStart : SelectionEnd, extends);
                break;
            case Key.Home: MoveCaret(to: 0, extends); break;
            case Key.End: MoveCaret(text.Length, extends); break;
            case Key.A when command: SelectAll(); break;
            case Key.V when command: Insert(Screen.Current.Clipboard); break;
            case Key.C when command && !masked: Screen.Current.Clipboard = isSelected ? SelectedText : text; break;
            case Key.X when command && !masked && isSelected:
                Screen.Current.Clipboard = SelectedText;
                Replace(SelectionStart, SelectionEnd, "");
                break;
            // Escape only leaves the field. The panel hears the key, too, and may close.
            case Key.Escape: PointerRouter.Current.Selected = null; break;
            case Key.Return or Key.KeypadEnter:
                if (LineMode == LineMode.Lines && key == Key.Return) Insert("\n");
                else Submitted.Raise(text);
                break;
        }
    }

    private int Step(int by)
    {
        var to = Math.Clamp(caret + by, 0, text.Length);
        // The two halves of a surrogate pair are one character.
        return to > 0 && to < text.Length && char.IsLowSurrogate(text[to]) ? Math.Clamp(to + by, 0, text.Length) : to;
    }

    /// <summary>The next beginning of a word to the left, or its end to the right.</summary>
    private int StepByWord(int by)
    {
        // The caret in a password jumps to its ends: stops at words would tell how long they are.
        if (masked) return by < 0 ? 0 : text.Length;
        var at = caret;
        char Next() => text[by < 0 ? at - 1 : at];
        bool HasNext() => by < 0 ? at > 0 : at < text.Length;
        while (HasNext() && char.IsWhiteSpace(Next())) at += by;
        while (HasNext() && !char.IsWhiteSpace(Next())) at += by;
        return at;
    }

    private void Insert(string typed)
    {
        var (start, end) = (SelectionStart, SelectionEnd);
        var rest = string.Concat(text.AsSpan(0, start), text.AsSpan(end));
        var allowed = new StringBuilder();
        foreach (var letter in typed)
        {
            var isNewLine = letter == '\n' && LineMode == LineMode.Lines;
            if (letter < ' ' && !isNewLine) continue;
            var kept = Filter == null ? letter : Filter(rest + allowed, start + allowed.Length, letter);
            if (kept != '\0' && (Limit == 0 || rest.Length + allowed.Length < Limit)) allowed.Append(kept);
        }
        if (Whole(allowed.ToString()) is { Length: > 0 } whole) Replace(start, end, whole);
    }

    /// <summary>The text without the first half of a character whose second had no room.</summary>
    private static string Whole(string cut) => cut.Length > 0 && char.IsHighSurrogate(cut[^1]) ? cut[..^1] : cut;

    private void Replace(int from, int to, string with)
    {
        text = string.Concat(text.AsSpan(0, from), with, text.AsSpan(to));
        CaretIndex = from + with.Length;
        ShowText();
        Changed.Raise(text);
    }
}
