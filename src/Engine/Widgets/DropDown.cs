using System.Numerics;

namespace Quorvane.Engine;

/// <summary>A choice of which only the chosen entry is seen until it is opened. A tap elsewhere closes it.</summary>
public sealed class DropDown : Pressable, IPopup
{
    private List<string> options = [];
    private int value;
    private SceneObject? open;

    public Label Label { get; set; } = null!;

    /// <summary>Always hidden: a copy of it opens, in which the first button is copied for each entry.</summary>
    public ScrollArea List { get; set; } = null!;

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

    /// <summary>Pictures before the texts in the open list, if there are any.</summary>
    public List<Sprite?> Pictures { get; set; } = [];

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
        open = new SceneObject("Open list", canvas.Object);
        open.Fill();
        // A clear sheet over the whole canvas catches the tap that
        // closes the list. Taps on the list's scroll bar don't reach it.
        var sheet = new SceneObject("Sheet", open);
        sheet.Fill();
        sheet.Add<Image>().Color = Color.Clear;
        sheet.Add<Button>().Clicked.Add(this, Close);

        var list = List.Object.Copy(open).Get<ScrollArea>()!;
        list.Object.Active = true;
        var entry = list.ContentObject.GetBelow<Button>()!.Object;
        for (var i = 0; i < options.Count; i++)
        {
            var index = i;
            var made = entry.Copy(entry.Parent);
            made.Active = true;
            if (made.GetBelow<Label>() is { } label) label.Text = options[i];
            if (Pictures.ElementAtOrDefault(i) is { } picture && made.Find("picture")?.Get<Image>() is { } image)
            {
                image.Object.Active = true;
                image.Sprite = picture;
            }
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
        open.OrNull()?.Destroy();
        open = null;
    }

    protected override void OnCreated()
    {
        List.Object.Active = false;
        SetSilently(value);
    }

    protected override void OnDisabled() => Close();

    /// <summary>
    /// Places the list below the field, or above it where it doesn't fit below and has more room. What doesn't fit is
    /// scrolled, with the chosen entry in sight.
    /// </summary>
    private void Place(ScrollArea list, SceneObject canvas)
    {
        var own = Object.Rect;
        var around = canvas.Rect;
        var thing = list.Object;
        var below = canvas.ToLocalPoint(Flat(Object.ToWorldPoint(new Vector3(own.X, own.Y, 0))));
        var above = canvas.ToLocalPoint(Flat(Object.ToWorldPoint(new Vector3(own.X, own.YMax, 0))));
        // The scroll bar takes its room from the content, whose size beyond the list's is then less than 0.
        var widest = (list.ContentObject.group?.Preferred(horizontal: true) ?? 0) - list.ContentObject.SizeDelta.X;
        thing.Width = Math.Clamp(widest, own.Width, Math.Max(own.Width, around.XMax - below.X));
        var wanted = list.ContentObject.Height;
        var roomBelow = below.Y - around.Y;
        var roomAbove = around.YMax - above.Y;
        var hangs = wanted <= roomBelow || roomBelow >= roomAbove;
        thing.Height = Math.Min(wanted, hangs ? roomBelow : roomAbove);
        thing.SetAnchors(new Vector2(0.5f), new Vector2(0.5f));
        thing.Pivot = new Vector2(0, hangs ? 1 : 0);
        thing.AnchoredPosition = hangs ? below : above;
        list.VerticalPosition = 1 - value / Math.Max(1f, options.Count - 1);

        static Vector2 Flat(Vector3 v) => new(v.X, v.Y);
    }
}
