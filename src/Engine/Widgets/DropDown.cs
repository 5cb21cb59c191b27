using System.Numerics;

namespace Quorvane.Engine;

/// <summary>A choice of which only the chosen entry is seen until it is opened. A tap elsewhere closes it.</summary>
public sealed class DropDown : Pressable
{
    private List<string> options = [];
    private int value;
    private SceneObject? open;

    public Label Label { get; set; } = null!;

    /// <summary>Holds the entries while it is open; hidden in between. Its first button is copied for each entry.</summary>
    public SceneObject List { get; set; } = null!;

    [TemplateName("change")]
    public Signal<int> Changed { get; } = new();

    /// <summary>Texts as they are shown.</summary>
    public List<string> Options
    {
        get => options;
        set
        {
            options = value;
            SetSilently(this.value);
        }
    }

    public int Value
    {
        get => value;
        set
        {
            var now = Math.Clamp(value, 0, Math.Max(0, options.Count - 1));
            if (now == this.value) return;
            SetSilently(now);
            Changed.Raise(now);
        }
    }

    public bool IsOpen => open.IsAlive();

    public void SetSilently(int newValue)
    {
        value = Math.Clamp(newValue, 0, Math.Max(0, options.Count - 1));
        if (Label != null) Label.Text = options.Count > 0 ? options[value] : "";
    }

    public override void Handle(PointerKind kind, PointerEvent pointer)
    {
        base.Handle(kind, pointer);
        if (kind != PointerKind.Click || !IsUsable) return;
        if (IsOpen) Close();
        else Open();
    }

    public void Open()
    {
        Close();
        var canvas = Canvas.RootOf(Object);
        if (canvas == null || options.Count == 0) return;
        // A sheet over the whole canvas catches the tap that closes the list.
        open = new SceneObject("Open list", canvas.Object);
        open.Fill();
        open.Add<Image>().Color = Color.Clear;
        open.Add<Button>().Clicked.Add(this, Close);

        var list = List.Copy(open);
        list.Active = true;
        var entry = list.GetBelow<Button>()!.Object;
        for (var i = 0; i < options.Count; i++)
        {
            var index = i;
            var made = entry.Copy(entry.Parent);
            made.Active = true;
            if (made.GetBelow<Label>() is { } label) label.Text = options[i];
            var button = made.Get<Button>()!;
            button.IsSelected = i == value;
            button.Clicked.Add(this, () =>
            {
                Close();
                Value = index;
            });
        }
        entry.Destroy();
        Place(list, canvas.Object);
    }

    public void Close()
    {
        open.OrNone()?.Destroy();
        open = null;
    }

    protected override void OnCreated()
    {
        List.Active = false;
        SetSilently(value);
    }

    protected override void OnDisabled() => Close();

    /// <summary>Below the field, or above it where there is no room.</summary>
    private void Place(SceneObject list, SceneObject canvas)
    {
        var own = Object.Rect;
        list.Width = own.Width;
        var below = canvas.ToLocalPoint(Flat(Object.ToWorldPoint(new Vector3(own.X, own.Y, 0))));
        var above = canvas.ToLocalPoint(Flat(Object.ToWorldPoint(new Vector3(own.X, own.YMax, 0))));
        var fits = below.Y - list.Height >= canvas.Rect.Y;
        list.SetAnchors(new Vector2(0.5f), new Vector2(0.5f));
        list.Pivot = new Vector2(0, fits ? 1 : 0);
        list.AnchoredPosition = fits ? below : above;

        static Vector2 Flat(Vector3 v) => new(v.X, v.Y);
    }
}
