using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// A text, on a canvas and in the world alike. A template's text is a key: the label shows its translation and keeps the
/// key, so that translating again changes nothing.
/// </summary>
public sealed class Label : Graphic
{
    private static readonly SessionValue<Func<string, string>> Translation = new(static () => static key => key);

    private string text = "";
    private string? key;
    private TextStyle style = new();
    private Color? lower;
    private TextLayout? measured;
    private (string Text, TextStyle Style, float Width, float Scale) measuredFor;
    private TextLayout? drawn;
    private Vector2 drawnFor;
    private float unitPixels = 1;

    /// <summary>How keys become texts in the player's language; the game supplies it.</summary>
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

    /// <summary>With a colour here the letters shade from the own colour at their top to this one.</summary>
    public Color? LowerColor
    {
        get => lower;
        set
        {
            lower = value;
            Redraw();
        }
    }

    public override bool Stretches => true;
    public override bool Shrinks => style.Wraps || style.Overflow != TextOverflow.Visible || style.MinSize > 0;

    protected internal override bool FollowsPixelSize => true;

    /// <summary>The text as it is set in its rectangle now.</summary>
    public TextLayout Layout
    {
        get
        {
            var size = Object.Size;
            var scale = UnitPixels();
            if (drawn == null || drawnFor != size) (drawn, drawnFor) = (TextLayout.Of(text, style, size.X, size.Y, scale), size);
            return drawn;
        }
    }

    /// <summary>The width that any text would take in this label's style.</summary>
    public float WidthOf(string some) => TextLayout.Of(some, style with { MinSize = 0 }, float.PositiveInfinity, float.PositiveInfinity, UnitPixels()).Size.X;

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
        var wanted = (text, style, style.Wraps ? width : float.PositiveInfinity, UnitPixels());
        if (measured == null || measuredFor != wanted)
        {
            measuredFor = wanted;
            measured = TextLayout.Of(text, style with { MinSize = 0, Overflow = TextOverflow.Visible }, wanted.Item3, float.PositiveInfinity, wanted.Item4);
        }
        return measured.Size;
    }

    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        if (text.Length == 0) return;
        (drawn, drawnFor) = (TextLayout.Of(text, style, place.Width, place.Height, pixelsPerUnit), place.Size);
        foreach (var letter in drawn.Letters)
        {
            var at = new Rect(place.X + letter.Place.X, place.YMax - letter.Place.Y - letter.Place.Height, letter.Place.Width, letter.Place.Height);
            var color = letter.HasColor ? letter.Color : Color32.White;
            if (!letter.IsItalic && lower == null) quads.Add(letter.Page, at, letter.Source, color);
            else AddShaped(quads, letter, at, color);
        }
    }

    private void AddShaped(QuadList quads, in TextLayout.Placed letter, Rect at, Color32 top)
    {
        var slant = letter.IsItalic ? at.Height * 0.25f : 0;
        // The own colour tints everything: what is below must be what is left of it.
        var low = lower is { } l && !letter.HasColor ? new Color(Share(l.R, Color.R), Share(l.G, Color.G), Share(l.B, Color.B), Share(l.A, Color.A)).To32() : top;
        var s = letter.Source;
        quads.Add(letter.Page,
            new Vertex { X = at.X, Y = at.Y, U = s.X, V = s.YMax, Color = low },
            new Vertex { X = at.XMax, Y = at.Y, U = s.XMax, V = s.YMax, Color = low },
            new Vertex { X = at.XMax + slant, Y = at.YMax, U = s.XMax, V = s.Y, Color = top },
            new Vertex { X = at.X + slant, Y = at.YMax, U = s.X, V = s.Y, Color = top });

        static float Share(float wanted, float tint) => tint > 0 ? wanted / tint : 0;
    }

    private void Show(string value)
    {
        if (text == value) return;
        text = value;
        NaturalSizeChanged();
    }

    internal override void CopyFrom(Component source)
    {
        base.CopyFrom(source);
        (text, key, style) = (((Label)source).text, ((Label)source).key, ((Label)source).style);
        // The language may have changed since the prototype was read.
        if (key != null) text = Translator(key);
    }

    protected override void OnChanged() => drawn = null;

    /// <summary>A unit's pixels on the label's canvas: letters are measured as they will be drawn.</summary>
    private float UnitPixels()
    {
        var canvas = Canvas.RootOf(Object);
        var now = canvas is { Kind: not CanvasKind.World } ? canvas.ScaleFactor : 1;
        if (now != unitPixels) (unitPixels, measured, drawn) = (now, null, null);
        return unitPixels;
    }
}
