using System.Numerics;
using System.Text;

namespace Quorvane.Engine;

public enum LineMode
{
    Single = 0,
    /// <summary>Wraps; Return submits.</summary>
    WrappedSubmit = 1,
    /// <summary>Return begins a new line.</summary>
    Lines = 2,
}

/// <summary>A text that the player types. Text is shown as it stands, never as markup.</summary>
public sealed class InputField : Pressable, ITakesKeys
{
    private string text = "";
    private int caret;
    private bool masked;
    private double blinkFrom;

    public Label Label
    {
        get;
        set
        {
            field = value;
            if (value == null) return;
            value.Markup = false;
            value.Wraps = LineMode != LineMode.Single;
            ShowText();
        }
    } = null!;

    /// <summary>Shown while nothing is typed.</summary>
    public Label? Placeholder { get; set; }
    public SceneObject? Caret { get; set; }

    /// <summary>0 is no limit.</summary>
    public int Limit { get; set; }
    public LineMode LineMode { get; set; }
    public bool ReadOnly { get; set; }

    /// <summary>May change or refuse ('\0') a character; gets the text, the place and the character.</summary>
    [NotCopied]
    public Func<string, int, char, char>? Filter { get; set; }

    [TemplateName("change")]
    public Signal<string> Changed { get; } = new();

    /// <summary>Return was pressed.</summary>
    [TemplateName("submit")]
    public Signal<string> Submitted { get; } = new();

    /// <summary>The focus went elsewhere.</summary>
    [TemplateName("end")]
    public Signal<string> Ended { get; } = new();

    public bool Masked
    {
        get => masked;
        set
        {
            masked = value;
            ShowText();
        }
    }

    [NotCopied]
    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            SetSilently(value);
            Changed.Raise(text);
        }
    }

    public bool HasFocus => PointerRouter.Current.Selected == Object;

    /// <summary>Index in the text before which the next character goes.</summary>
    [NotCopied]
    public int CaretIndex
    {
        get => caret;
        set
        {
            caret = Math.Clamp(value, 0, text.Length);
            blinkFrom = Clock.Current.RealNow;
        }
    }

    public void SetSilently(string? value)
    {
        text = value ?? "";
        if (Limit > 0 && text.Length > Limit) text = text[..Limit];
        CaretIndex = text.Length;
        ShowText();
    }

    public void Focus() => PointerRouter.Current.Selected = Object;

    public override bool Takes(PointerKind kind) =>
        base.Takes(kind) || kind is PointerKind.Select or PointerKind.Deselect or PointerKind.UpdateSelected;

    public override void Handle(PointerKind kind, PointerEvent pointer)
    {
        base.Handle(kind, pointer);
        switch (kind)
        {
            case PointerKind.Down:
                var local = Label.Object.ToLocalPoint(Canvas.RootOf(Object)?.ToWorld(pointer.Position) ?? pointer.Position);
                var rect = Label.Object.Rect;
                if (text.Length > 0) CaretIndex = Label.Layout.IndexAt(new Vector2(local.X - rect.X, rect.YMax - local.Y));
                break;
            case PointerKind.Select:
                CaretIndex = text.Length;
                IsSelected = true;
                break;
            case PointerKind.Deselect:
                IsSelected = false;
                Ended.Raise(text);
                break;
            case PointerKind.UpdateSelected when !ReadOnly && IsUsable:
                Type();
                break;
        }
    }

    protected override void OnCreated()
    {
        // The line mode may have come after the label.
        if (Label != null) Label.Wraps = LineMode != LineMode.Single;
        ShowText();
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        ShowCaret();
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
        var command = input.IsHeld(Key.LeftControl) || input.IsHeld(Key.RightControl) || input.IsHeld(Key.LeftCommand) || input.IsHeld(Key.RightCommand);
        switch (key)
        {
            case Key.Backspace when command:
                Replace(0, caret, "");
                break;
            case Key.Backspace when caret > 0:
                Replace(Step(-1), caret, "");
                break;
            case Key.Delete when caret < text.Length:
                Replace(caret, Step(1), "");
                break;
            case Key.LeftArrow: CaretIndex = Step(-1); break;
            case Key.RightArrow: CaretIndex = Step(1); break;
            case Key.Home: CaretIndex = 0; break;
            case Key.End: CaretIndex = text.Length; break;
            case Key.V when command: Insert(Screen.Current.Clipboard); break;
            case Key.C when command && !masked: Screen.Current.Clipboard = text; break;
            case Key.Return or Key.KeypadEnter:
                if (LineMode == LineMode.Lines && key == Key.Return) Insert("\n");
                else Submitted.Raise(text);
                break;
        }
    }

    private int Step(int by)
    {
        var to = Math.Clamp(caret + by, 0, text.Length);
        // Both halves of one character go together.
        return to > 0 && to < text.Length && char.IsLowSurrogate(text[to]) ? Math.Clamp(to + by, 0, text.Length) : to;
    }

    private void Insert(string typed)
    {
        var allowed = new StringBuilder();
        foreach (var letter in typed)
        {
            if (letter < ' ' && !(letter == '\n' && LineMode == LineMode.Lines)) continue;
            var kept = Filter == null ? letter : Filter(text + allowed, caret + allowed.Length, letter);
            if (kept != '\0' && (Limit == 0 || text.Length + allowed.Length < Limit)) allowed.Append(kept);
        }
        if (allowed.Length > 0) Replace(caret, caret, allowed.ToString());
    }

    private void Replace(int from, int to, string with)
    {
        text = string.Concat(text.AsSpan(0, from), with, text.AsSpan(to));
        CaretIndex = from + with.Length;
        ShowText();
        Changed.Raise(text);
    }

    private void ShowText()
    {
        if (Label == null) return;
        Label.Text = masked ? new string('*', text.Length) : text;
        if (Placeholder.IsAlive()) Placeholder.Object.Active = text.Length == 0;
    }

    private void ShowCaret()
    {
        if (!Caret.IsAlive() || Label == null) return;
        var seen = HasFocus && !ReadOnly && (Clock.Current.RealNow - blinkFrom) % 1 < 0.5;
        Caret.Active = seen;
        if (!HasFocus && LineMode == LineMode.Single) Label.Object.DrawOffset.Place = default;
        if (!HasFocus) return;
        var (place, height) = Label.Layout.CaretAt(caret);
        var label = Label.Object;
        var rect = label.Rect;
        if (LineMode == LineMode.Single)
        {
            // A text longer than its field moves so that the caret stays in sight.
            var shift = Math.Max(0, place.X + 2 - rect.Width);
            label.DrawOffset.Place = new Vector2(-shift, 0);
            place.X -= shift;
        }
        Caret.Position = label.ToWorldPoint(new Vector3(rect.X + place.X, rect.YMax - place.Y - height / 2, 0));
        Caret.Height = Math.Max(2, height - 3);
    }
}
