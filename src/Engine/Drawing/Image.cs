/*
 * Turns a sprite, or a plain rectangle where there is none, into textured quads. Setters that
 * change something ask for a redraw, and Build then picks the helper that suits the kind. Places
 * count upwards from the bottom while texture rows count downwards, so the helpers turn the
 * vertical direction round. The painter calls ShowFiner before it takes the quads of an image on
 * an overlay canvas, which may swap the drawn picture for a finer one. Sizes and borders still
 * come from the sprite itself, and no sprite means no drawn picture either.
 */
using System.Numerics;

namespace Quorvane.Engine;

public enum ImageKind { Simple, Sliced, Tiled, Filled }

/// <summary>Where a filled image begins. Clockwise it begins at the top, like a clock's hand.</summary>
public enum FillMethod { FromLeft, FromBelow, Clockwise }

/// <summary>
/// A sprite, in the world and on a canvas alike. Without a size of its own it is as large as its sprite.
/// </summary>
public sealed class Image : Graphic
{
    /// <summary>An image that would need more tiles draws none.</summary>
    private const int MaxTiles = 10000;

    private Sprite? sprite;

    /// <summary>The picture that is drawn: the sprite, or its finer picture while it is shown large.</summary>
    private Sprite? drawn;
    private ImageKind kind;
    private float fill = 1;
    private FillMethod fillMethod;
    private bool keepsAspect;
    private bool flipX;
    private bool flipY;

    /// <summary>Null draws a plain rectangle in the image's colour.</summary>
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value) return;
            // Null counts as a size of its own: going from null to a sprite is a change of size,
            // while swapping two sprites of 32 by 32 only redraws.
            var resized = (sprite?.Width, sprite?.Height) != (value?.Width, value?.Height);
            sprite = value;
            // Starts again with the sprite itself, since a finer picture belonged to the previous
            // one; ShowFiner chooses anew.
            drawn = value;
            if (resized) NaturalSizeChanged();
            else Redraw();
        }
    }

    public ImageKind Kind { get => kind; set => Set(ref kind, value); }

    /// <summary>The shown part of a filled image: 0 to 1. Infinity is full, NaN is empty.</summary>
    public float Fill
    {
        get => fill;
        // Math.Clamp hands NaN through, so NaN has to be caught before it.
        set => Set(ref fill, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1));
    }

    public FillMethod FillMethod { get => fillMethod; set => Set(ref fillMethod, value); }
    public bool KeepsAspect { get => keepsAspect; set => Set(ref keepsAspect, value); }
    public bool FlipX { get => flipX; set => Set(ref flipX, value); }
    public bool FlipY { get => flipY; set => Set(ref flipY, value); }

    public override bool Stretches => kind != ImageKind.Simple;

    public override Vector2 NaturalSize(float width) =>
        sprite == null ? default : new Vector2(sprite.Width, sprite.Height);

    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        // Matches only a sprite that lacks its texture; no sprite at all goes on to the plain
        // rectangle below.
        if (sprite is { Texture: null }) return;
        if (place.Width <= 0 || place.Height <= 0) return;
        if (sprite == null)
        {
            // Without a sprite, only the filled kind differs from a plain rectangle; borders,
            // tiles and aspect need a picture's size.
            if (kind == ImageKind.Filled) BuildFilled(quads, place, source: default);
            else quads.Add(texture: null, place, source: default, Color32.White);
            return;
        }
        var source = Source;
        // A flipped source starts at its far edge and has a negative width: X 10 and width 32
        // become X 42 and width -32. The helpers must therefore keep the sign.
        if (flipX) source = new Rect(source.XMax, source.Y, -source.Width, source.Height);
        if (flipY) source = new Rect(source.X, source.YMax, source.Width, -source.Height);
        switch (kind)
        {
            // A sliced image without borders falls through to the default case and is drawn like a
            // simple one.
            case ImageKind.Sliced when sprite.Border != default:
                Slice(quads, place, source);
                break;
            case ImageKind.Tiled:
                Tile(quads, place, source);
                break;
            case ImageKind.Filled:
                BuildFilled(quads, place, source);
                break;
            default:
                // Fitting comes before widening, because the margin is scaled by the place that
                // the sprite really takes up.
                if (keepsAspect) place = Fitted(place);
                if (Margin > 0) Widen(ref place, ref source);
                quads.Add(drawn!.Texture, place, source, Color32.White);
                break;
        }
    }

    internal override Rect Source => drawn == null ? default : new Rect(drawn.X, drawn.Y, drawn.Width, drawn.Height);

    /// <summary>
    /// Takes the finer picture, if there is one, where a pixel of the sprite covers this many units or more.
    /// </summary>
    internal void ShowFiner(float from)
    {
        // The null test must come first, as PixelSize reads the sprite. A sprite without a finer
        // picture stays as it is.
        var wanted = sprite != null && PixelSize >= from ? Sprites.Current.Finer(sprite) ?? sprite : sprite;
        // The painter asks again each time it emits the image, so only a real change may cause a
        // redraw.
        if (wanted == drawn) return;
        drawn = wanted;
        Redraw();
    }

    /// <summary>
    /// Size of one of the sprite's pixels in units; 0 where the sprite is repeated, or its borders keep their own size.
    /// </summary>
    private float PixelSize
    {
        get
        {
            // Slice and Tile use the sprite's own texture. A size of 0 is below any positive
            // limit, so ShowFiner keeps to the sprite for them.
            if (kind == ImageKind.Tiled || kind == ImageKind.Sliced && sprite!.Border != default) return 0;
            var (x, y) = (Object.Size.X / sprite!.Width, Object.Size.Y / sprite.Height);
            // Matches the scale in Fitted: a sprite of 100 by 50 on 300 by 100 units gives 3 and
            // 2, so 2 with its aspect kept and 3 when stretched.
            return keepsAspect ? Math.Min(x, y) : Math.Max(x, y);
        }
    }

    private void BuildFilled(QuadList quads, Rect place, Rect source)
    {
        if (fill <= 0) return;
        switch (fillMethod)
        {
            case FillMethod.FromBelow:
                // The lowest part of the picture lies in the last texture rows: of 40 rows from 0,
                // a fill of 0.25 shows rows 30 to 40. With a flipped source the same sum runs the
                // other way.
                quads.Add(drawn?.Texture, place with { Height = place.Height * fill },
                    new Rect(source.X, source.Y + source.Height * (1 - fill), source.Width, source.Height * fill),
                    Color32.White);
                break;
            case FillMethod.Clockwise:
                FillClockwise(quads, place, source);
                break;
            default:
                quads.Add(drawn?.Texture, place with { Width = place.Width * fill },
                    source with { Width = source.Width * fill }, Color32.White);
                break;
        }
    }

    /// <summary>
    /// Fills quarter by quarter: each reaches from one side's middle over the corner to the next side's.
    /// </summary>
    private void FillClockwise(QuadList quads, Rect place, Rect source)
    {
        // Middles of the sides in a square from -1 to 1, clockwise from the top. The first is
        // repeated so that the last quarter has an end.
        ReadOnlySpan<Vector2> sides = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0), new(0, 1)];
        for (var quarter = 0; quarter < 4 && fill * 4 > quarter; quarter++)
        {
            var from = sides[quarter];
            var to = sides[quarter + 1];
            // How much of this quarter is shown: a fill of 0.375 gives 1 for the first quarter and
            // 0.5 for the second.
            var part = Math.Min(1, fill * 4 - quarter);
            var isPastCorner = part > 0.5f;
            // The tangent finds where the hand meets the edge. A third of the first quarter is 30
            // degrees, which ends at (0.58, 1) on the top side; two thirds end at (1, 0.58) on the
            // right side. At one half both formulas give the corner.
            var end = isPastCorner
                ? to + from * MathF.Tan((1 - part) * MathF.PI / 2)
                : from + to * MathF.Tan(part * MathF.PI / 2);
            // Before the corner the third and fourth points are the same, which makes the quad a
            // triangle.
            quads.Add(drawn?.Texture, At(default), At(from), At(isPastCorner ? from + to : end), At(end));
        }

        // Maps a point of the square to the place and to the texture; V is turned round because
        // texture rows run downwards.
        Vertex At(Vector2 point)
        {
            var (x, y) = ((point.X + 1) / 2, (point.Y + 1) / 2);
            return new Vertex
            {
                X = place.X + place.Width * x, Y = place.Y + place.Height * y,
                U = source.X + source.Width * x, V = source.Y + source.Height * (1 - y), Color = Color32.White,
            };
        }
    }

    /// <summary>
    /// Adds the margin, counted in sprite pixels, on each side of both rectangles, so the sprite
    /// keeps its scale. A sprite 100 wide on 200 units with a margin of 3 grows to 212 units and,
    /// from its own texture, 106 pixels. A flipped source has negative steps and so grows outwards
    /// too.
    /// </summary>
    private void Widen(ref Rect place, ref Rect source)
    {
        var x = place.Width / Math.Max(1, sprite!.Width) * Margin;
        var y = place.Height / Math.Max(1, sprite.Height) * Margin;
        place = new Rect(place.X - x, place.Y - y, place.Width + 2 * x, place.Height + 2 * y);
        var u = source.Width / Math.Max(1, sprite.Width) * Margin;
        var v = source.Height / Math.Max(1, sprite.Height) * Margin;
        source = new Rect(source.X - u, source.Y - v, source.Width + 2 * u, source.Height + 2 * v);
    }

    private Rect Fitted(Rect place)
    {
        // The smaller scale lets both sides fit: 100 by 50 in 300 by 100 becomes 200 by 100,
        // centred with 50 free at the left and right.
        var scale = Math.Min(place.Width / Math.Max(1, sprite!.Width), place.Height / Math.Max(1, sprite.Height));
        var size = new Vector2(sprite.Width, sprite.Height) * scale;
        return new Rect(place.Center.X - size.X / 2, place.Center.Y - size.Y / 2, size.X, size.Y);
    }

    private void Slice(QuadList quads, Rect place, Rect source)
    {
        var border = sprite!.Border;
        // A frame smaller than its own borders shrinks them in proportion.
        var x = Math.Min(1, place.Width / Math.Max(0.01f, border.Horizontal));
        // Borders of 30 and 10 in a height of 20 are halved to 15 and 5, which leaves the middle
        // row empty. The 0.01 avoids dividing by zero when there are no borders.
        var y = Math.Min(1, place.Height / Math.Max(0.01f, border.Vertical));
        // With a flipped source the borders must be stepped off in the negative direction to stay
        // inside it.
        var (signX, signY) = (Math.Sign(source.Width), Math.Sign(source.Height));
        Span<float> xs = [place.X, place.X + border.Left * x, place.XMax - border.Right * x, place.XMax];
        // Runs from top to bottom, so that each row pairs with the texture rows in vs.
        Span<float> ys = [place.YMax, place.YMax - border.Top * y, place.Y + border.Bottom * y, place.Y];
        Span<float> us = [source.X, source.X + border.Left * signX, source.XMax - border.Right * signX, source.XMax];
        Span<float> vs = [source.Y, source.Y + border.Top * signY, source.YMax - border.Bottom * signY, source.YMax];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                // Leaves out parts without an area, such as the column of a border that is 0.
                if (xs[column + 1] <= xs[column] || ys[row] <= ys[row + 1]) continue;
                quads.Add(sprite.Texture,
                    new Rect(xs[column], ys[row + 1], xs[column + 1] - xs[column], ys[row] - ys[row + 1]),
                    new Rect(us[column], vs[row], us[column + 1] - us[column], vs[row + 1] - vs[row]), Color32.White);
            }
        }
    }

    private void Tile(QuadList quads, Rect place, Rect source)
    {
        float width = Math.Abs(source.Width), height = Math.Abs(source.Height);
        // A tile of no width or height would keep the loops below from advancing, so tiny sources
        // are refused before the division.
        if (width < 1 || height < 1 || place.Width / width * (place.Height / height) > MaxTiles) return;
        // Tiles start at the top left. The small tolerance keeps rounding from adding a sliver at
        // the far edge.
        for (var top = place.YMax; top > place.Y + 0.001f; top -= height)
        {
            var partHeight = Math.Min(height, top - place.Y);
            for (var left = place.X; left < place.XMax - 0.001f; left += width)
            {
                var partWidth = Math.Min(width, place.XMax - left);
                // The last tile is cut, not squeezed: on 50 units, tiles 20 wide end with one of
                // 10 that shows half the source. The source's sign survives, so flipped tiles are
                // cut correctly as well.
                var part = new Rect(source.X, source.Y, source.Width * partWidth / width,
                    source.Height * partHeight / height);
                quads.Add(sprite!.Texture, new Rect(left, top - partHeight, partWidth, partHeight), part,
                    Color32.White);
            }
        }
    }

    private void Set<T>(ref T field, T value)
    {
        // Setting the same value again costs no rebuild, so callers may assign every frame.
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Redraw();
    }
}
