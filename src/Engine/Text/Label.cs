using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// A text, on a canvas and in the world alike. A template's text is a key: the label
/// shows its translation and keeps the key, so that translating again changes nothing.
/// </summary>
public sealed class Label : Graphic
{
    private static readonly SessionValue<Func<string, string>> Translation = new(static () => static key => key);

    /// <summary>Pixels per unit in the world: as on a canvas in the usual window.</summary>
    private const float WorldPixels = 2;

    private string text = "";
    private string? key;
    private TextStyle style = new();
    private Vector2? whole, wrapped;
    private float wrappedAt;
    private TextLayout? layout;
    private Vector2 layoutFor;
    private float unitPixels;

    /// <summary>Translates keys into the player's language; the game supplies it.</summary>
    public static Func<string, string> Translator
    {
        get => Translation.Value;
        set => Translation.Value = value;
    }

    [NotCopied, TemplateName("text")]
    public string Text
    {
        get => text;
        set
        {
            key = null;
            Show(value ?? "");
        }
    }

    /// <summary>Shows the translation of a key.</summary>
    [NotCopied, TemplateName("key")]
    public string? Key
    {
        get => key;
        set
        {
            key = value;
            Show(value == null ? "" : Translator(value));
        }
    }

    public TextStyle Style
    {
        get => style;
        set
        {
            if (style == value) return;
            style = value;
            NaturalSizeChanged();
        }
    }

    public float Size { get => style.Size; set => Style = style with { Size = value }; }
    public float MinSize { get => style.MinSize; set => Style = style with { MinSize = value }; }
    public FontFace Face { get => style.Face; set => Style = style with { Face = value }; }
    public Alignment Align { get => style.Align; set => Style = style with { Align = value }; }
    public bool Wraps { get => style.Wraps; set => Style = style with { Wraps = value }; }
    public TextOverflow Overflow { get => style.Overflow; set => Style = style with { Overflow = value }; }

    /// <summary>Off for names and chat texts that players typed.</summary>
    public bool Markup { get => style.Markup; set => Style = style with { Markup = value }; }
    public float LineSpacing { get => style.LineSpacing; set => Style = style with { LineSpacing = value }; }

    public override bool Stretches => true;

    /// <summary>Words stay whole, in the smallest letters. A text that may be cut needs no width.</summary>
    public override float SmallestWidth
    {
        get
        {
            if (style.Overflow != TextOverflow.Visible) return 0;
            return style.Wraps
                ? TextLayout.LongestWord(text, Smallest, UnitPixels())
                : TextLayout.Measure(text, Smallest, float.PositiveInfinity, UnitPixels()).X;
        }
    }

    private TextStyle Smallest =>
        style.MinSize > 0 && style.MinSize < style.Size ? style with { Size = style.MinSize } : style;

    protected internal override bool FollowsPixelSize => true;
    protected internal override bool HasOwnColors => layout is { HasColors: true };

    /// <summary>The text as it is set in its rectangle now.</summary>
    public TextLayout Layout
    {
        get
        {
            var size = Object.Size;
            var scale = UnitPixels();
            if (layout == null || layoutFor != size)
            {
                layout = TextLayout.Of(text, style with { IsAlone = Object.Parent?.Get<Column>() != null }, size.X,
                    size.Y, scale);
                layoutFor = size;
            }
            return layout;
        }
    }

    /// <summary>The width that any text would take in this label's style.</summary>
    public float WidthOf(string some) => TextLayout.Measure(some, style, float.PositiveInfinity, UnitPixels()).X;

    /// <summary>The link under a window pixel.</summary>
    public string? LinkAt(Vector2 pixel)
    {
        var canvas = Canvas.RootOf(Object);
        if (!Object.ToWorld.TryInvert(canvas?.ToWorld(pixel) ?? pixel, out var local)) return null;
        var rect = Object.Rect;
        return Layout.LinkAt(new Vector2(local.X - rect.X, rect.YMax - local.Y));
    }

    public override Vector2 NaturalSize(float width)
    {
        var scale = UnitPixels();
        whole ??= TextLayout.Measure(text, style, float.PositiveInfinity, scale);
        var size = whole.Value;
        if (!style.Wraps || size.X <= width) return size;
        if (wrapped == null || wrappedAt != width)
        {
            wrapped = TextLayout.Measure(text, style, width, scale);
            wrappedAt = width;
        }
        return wrapped.Value;
    }

    /// <summary>Lines may get smaller letters where there are too many of them.</summary>
    public override float SmallestHeight(float width) =>
        style.Wraps ? TextLayout.Measure(text, Smallest, width, UnitPixels()).Y : NaturalSize(width).Y;

    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        if (text.Length == 0) return;
        var set = Layout;
        // Letters without a colour of their own are tinted when they are drawn, unless others need their final colours.
        set.Draw(quads, place, pixelsPerUnit, (HasOwnColors ? Color.WithAlpha(1) : Color.White).To32(), Margin);
    }

    /// <summary>Whether the label is in the world, where cameras move.</summary>
    internal bool IsInWorld => SeenOn == null;

    private Canvas? SeenOn => Canvas.RootOf(Object) is { Kind: not CanvasKind.World } canvas ? canvas : null;

    internal void ScaleChanged() => NaturalSizeChanged();

    private void Show(string value)
    {
        if (text == value) return;
        text = value;
        NaturalSizeChanged();
    }

    internal override void CopyFrom(Component source)
    {
        base.CopyFrom(source);
        text = ((Label)source).text;
        key = ((Label)source).key;
        style = ((Label)source).style;
        // The language may have changed since the prototype was read.
        if (key != null) text = Translator(key);
    }

    protected override void OnChanged()
    {
        layout = null;
        whole = null;
        wrapped = null;
    }

    /// <summary>
    /// Pixels per unit on the label's canvas: letters are measured as they will be drawn. In the world, where cameras
    /// move, they are set as on a canvas in the usual window, or for the one scale at which these would blur.
    /// </summary>
    private float UnitPixels()
    {
        var now = SeenOn is { } canvas ? canvas.ScaleFactor : Camera.Uneven?.UnevenScale ?? WorldPixels;
        if (now != unitPixels)
        {
            unitPixels = now;
            OnChanged();
        }
        return unitPixels;
    }
}
