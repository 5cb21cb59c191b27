using System.Numerics;

namespace Quorvane.Engine;

public enum LineMode
{
    Single = 0,
    /// <summary>Wraps; Return submits.</summary>
    WrappedSubmit = 1,
    /// <summary>Return begins a new line.</summary>
    Lines = 2,
}

/// <summary>A text that the player types. Text is shown as it is, never as markup.</summary>
public sealed partial class InputField : Pressable, ITakesKeys
{
    /// <summary>Units that the caret needs after the last letter.</summary>
    private const float RoomForCaret = 2;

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

    /// <summary>Shows what is selected.</summary>
    public TextMarks? Marks { get; set; }

    /// <summary>0 is no limit.</summary>
    public int Limit { get; set; }
    public LineMode LineMode { get; set; }
    public bool ReadOnly { get; set; }

    /// <summary>Changes or refuses ('\0') a typed character; gets the text, the place and the character.</summary>
    [NotCopied]
    public Func<string, int, char, char>? Filter { get; set; }

    [TemplateName("change")]
    public Signal<string> Changed { get; } = new();

    /// <summary>Raised by Return, unless that begins a new line, and by Enter on the keypad.</summary>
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
        set => MoveCaret(value, keepsMark: false);
    }

    public void SetSilently(string? value)
    {
        text = value ?? "";
        if (Limit > 0 && text.Length > Limit) text = Whole(text[..Limit]);
        CaretIndex = text.Length;
        ShowText();
    }

    public void Focus() => PointerRouter.Current.Selected = Object;

    public override bool Takes(PointerKind kind) =>
        base.Takes(kind) || kind == PointerKind.Select && IsUsable
        || kind is PointerKind.Deselect or PointerKind.UpdateSelected or PointerKind.BeginDrag or PointerKind.Drag;

    public override void Handle(PointerKind kind, PointerEvent pointer)
    {
        base.Handle(kind, pointer);
        switch (kind)
        {
            case PointerKind.Down:
                MoveCaret(IndexUnder(pointer.Position), keepsMark: false);
                break;
            case PointerKind.Drag:
                MoveCaret(IndexUnder(pointer.Position), keepsMark: true);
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

    private int IndexUnder(Vector2 pixel)
    {
        if (text.Length == 0) return 0;
        var local = Canvas.PointOn(Label.Object, pixel);
        var rect = Label.Object.Rect;
        // A text longer than its field is shifted to keep the caret in sight.
        return Label.Layout.IndexAt(new Vector2(local.X - rect.X - Label.Object.DrawOffset.Place.X,
            rect.YMax - local.Y));
    }

    protected override void OnCreated()
    {
        // The template may set the line mode after the label.
        if (Label != null) Label.Wraps = LineMode != LineMode.Single;
        ShowText();
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        ShowCaret();
    }

    private void ShowText()
    {
        if (Label == null) return;
        Label.Text = masked ? new string('*', text.Length) : text;
        if (Placeholder.IsAlive()) Placeholder.Object.Active = text.Length == 0;
    }

    private void ShowCaret()
    {
        if (Marks.IsAlive()) Marks.Show(this);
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
            // The text is shifted only as far as the caret needs, and never so far that the field's end stays empty.
            var farthest = Label.Layout.Size.X + RoomForCaret - rect.Width;
            var shift = Math.Min(-label.DrawOffset.Place.X, Math.Min(place.X, farthest));
            shift = Math.Max(shift, Math.Max(0, place.X + RoomForCaret - rect.Width));
            label.DrawOffset.Place = new Vector2(-shift, 0);
            place.X -= shift;
        }
        Caret.Position = label.ToWorldPoint(new Vector3(rect.X + place.X, rect.YMax - place.Y - height / 2, 0));
        // A line is a little higher than its letters.
        Caret.Height = Math.Max(2, height - 3);
    }
}
