/*
 * Keeps a grid of colours that shapes, patterns and other canvases are drawn into, and turns it
 * into a PNG at the end. Shapes go through the indexer, which clips and blends, while Erase,
 * MirrorX, Outline and Shade write the pixels directly and so replace them. The drawing methods
 * return the canvas itself for chaining, and only Tinted makes a new one. Order matters: Outline
 * and Shade judge what has been drawn so far.
 */
namespace Quorvane.Pictures;

/// <summary>A small picture to draw on, pixel by pixel. Places count from the upper left; what lies outside is ignored.</summary>
public sealed class PixelCanvas(int width, int height)
{
    private readonly Rgba[] pixels = new Rgba[width * height];

    public int Width { get; } = width;
    public int Height { get; } = height;

    public Rgba this[int x, int y]
    {
        get => x >= 0 && y >= 0 && x < Width && y < Height ? pixels[y * Width + x] : default;
        set
        {
            // Blends with what is there, so a half clear colour set twice gets denser and a fully
            // clear one does nothing.
            if (x >= 0 && y >= 0 && x < Width && y < Height) pixels[y * Width + x] = value.Over(pixels[y * Width + x]);
        }
    }

    public PixelCanvas Erase(int x, int y)
    {
        if (x >= 0 && y >= 0 && x < Width && y < Height) pixels[y * Width + x] = default;
        return this;
    }

    public PixelCanvas Rect(int x, int y, int w, int h, Rgba color)
    {
        for (var j = y; j < y + h; j++)
        {
            for (var i = x; i < x + w; i++) this[i, j] = color;
        }
        return this;
    }

    /// <summary>
    /// The sides leave out the top and bottom rows, so in a frame at least 2 by 2 a half clear
    /// colour meets the corners only once.
    /// </summary>
    public PixelCanvas Frame(int x, int y, int w, int h, Rgba color) =>
        Rect(x, y, w, 1, color).Rect(x, y + h - 1, w, 1, color).Rect(x, y + 1, 1, h - 2, color).Rect(x + w - 1, y + 1, 1, h - 2, color);

    public PixelCanvas Line(double x0, double y0, double x1, double y1, Rgba color, double thick = 1)
    {
        // Steps of less than half a pixel leave no gaps. The added 1 keeps the division below
        // valid when both ends are the same, which draws a single dot.
        var steps = (int)Math.Ceiling(Math.Max(Math.Abs(x1 - x0), Math.Abs(y1 - y0)) * 2) + 1;
        for (var i = 0; i <= steps; i++)
        {
            double t = (double)i / steps, x = x0 + (x1 - x0) * t, y = y0 + (y1 - y0) * t;
            if (thick <= 1) this[(int)Math.Round(x), (int)Math.Round(y)] = color;
            else Disc(x, y, thick / 2, color);
        }
        return this;
    }

    public PixelCanvas Disc(double cx, double cy, double r, Rgba color) => Ellipse(cx, cy, r, r, color);

    public PixelCanvas Ellipse(double cx, double cy, double rx, double ry, Rgba color)
    {
        for (var y = (int)(cy - ry) - 1; y <= cy + ry + 1; y++)
        {
            for (var x = (int)(cx - rx) - 1; x <= cx + rx + 1; x++)
            {
                // The extra 0.2 rounds small shapes and allows a radius of 0. With radius 2, the
                // pixel 2 to the side is in (0.83), the one 2 across and 1 down is out (1.03).
                double dx = (x - cx) / (rx + 0.2), dy = (y - cy) / (ry + 0.2);
                if (dx * dx + dy * dy <= 1) this[x, y] = color;
            }
        }
        return this;
    }

    public PixelCanvas Ring(double cx, double cy, double r, double inner, Rgba color)
    {
        for (var y = (int)(cy - r) - 1; y <= cy + r + 1; y++)
        {
            for (var x = (int)(cx - r) - 1; x <= cx + r + 1; x++)
            {
                var d = Math.Sqrt((x - cx) * (x - cx) + (y - cy) * (y - cy));
                // Both limits are moved by the same 0.3: with r = 3 and inner = 2, a pixel at
                // distance 3 is drawn and one at 2 is not.
                if (d <= r + 0.3 && d > inner + 0.3) this[x, y] = color;
            }
        }
        return this;
    }

    public PixelCanvas Polygon(Rgba color, params ReadOnlySpan<(double X, double Y)> points)
    {
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                var inside = false;
                for (int i = 0, j = points.Length - 1; i < points.Length; j = i++)
                {
                    var (a, b) = (points[i], points[j]);
                    // Counts the edges to the right of the pixel; an odd number means inside, so
                    // overlapping parts of one outline leave a hole. Level edges fail the first
                    // test, which also avoids dividing by zero. A square from 0, 0 to 4, 4 fills 0
                    // to 3 both ways.
                    if (a.Y > y != b.Y > y && x < (b.X - a.X) * (y - a.Y) / (b.Y - a.Y) + a.X) inside = !inside;
                }
                if (inside) this[x, y] = color;
            }
        }
        return this;
    }

    /// <summary>Draws a pattern: each letter is one of the colours, a space or a dot is clear.</summary>
    public PixelCanvas Pattern(int x, int y, string rows, params ReadOnlySpan<(char Letter, Rgba Color)> colors)
    {
        // Empty rows are dropped and do not move y, so a blank row needs at least one dot or
        // space.
        foreach (var row in rows.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            for (var i = 0; i < row.Length; i++)
            {
                foreach (var (letter, color) in colors)
                {
                    if (row[i] == letter) this[x + i, y] = color;
                }
            }
            y++;
        }
        return this;
    }

    public PixelCanvas Draw(PixelCanvas other, int x, int y, bool mirrored = false)
    {
        for (var j = 0; j < other.Height; j++)
        {
            // Goes through both indexers: clear pixels of the other picture leave this one as it
            // was, and parts outside are cut off.
            for (var i = 0; i < other.Width; i++) this[x + (mirrored ? other.Width - 1 - i : i), y + j] = other[i, j];
        }
        return this;
    }

    /// <summary>Copies the left half to the right.</summary>
    public PixelCanvas MirrorX()
    {
        for (var y = 0; y < Height; y++)
        {
            // Replaces the right half, clear pixels included. With an odd width the middle column
            // stays: of 5 columns, 0 and 1 go to 4 and 3.
            for (var x = 0; x < Width / 2; x++) pixels[y * Width + Width - 1 - x] = pixels[y * Width + x];
        }
        return this;
    }

    /// <summary>A dark line of one pixel around everything solid.</summary>
    public PixelCanvas Outline(Rgba? color = null)
    {
        // Solid asks this copy, otherwise fresh outline pixels would count as solid and the line
        // would spread across the picture.
        var before = (Rgba[])pixels.Clone();
        bool Solid(int x, int y) => x >= 0 && y >= 0 && x < Width && y < Height && before[y * Width + x].A > 100;
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                // Only the four direct neighbours count, so outer corners stay open. The line lies
                // outside the shape, which needs a free pixel at the border of the canvas to show
                // it there.
                if (!Solid(x, y) && (Solid(x - 1, y) || Solid(x + 1, y) || Solid(x, y - 1) || Solid(x, y + 1))) pixels[y * Width + x] = color ?? Palette.Ink;
            }
        }
        return this;
    }

    /// <summary>Light from the upper left on one colour: its upper and left edges get lighter, the lower and right ones darker.</summary>
    public PixelCanvas Shade(Palette.Tone tone)
    {
        var before = (Rgba[])pixels.Clone();
        // Needs the exact middle colour, alpha included; the border of the canvas counts as an
        // edge.
        bool Same(int x, int y) => x >= 0 && y >= 0 && x < Width && y < Height && before[y * Width + x] == tone.Mid;
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                if (!Same(x, y)) continue;
                // Light wins where both apply, so a line one pixel wide turns all light. A block
                // of 3 by 3 gets 5 light pixels, 3 dark ones and the middle one unchanged.
                if (!Same(x, y - 1) || !Same(x - 1, y)) pixels[y * Width + x] = tone.Light;
                else if (!Same(x, y + 1) || !Same(x + 1, y)) pixels[y * Width + x] = tone.Dark;
            }
        }
        return this;
    }

    public PixelCanvas Tinted(Func<Rgba, Rgba> change)
    {
        var copy = new PixelCanvas(Width, Height);
        // Clear pixels skip change, so a tint cannot make the background visible.
        for (var i = 0; i < pixels.Length; i++) copy.pixels[i] = pixels[i].A == 0 ? default : change(pixels[i]);
        return copy;
    }

    public byte[] ToPng()
    {
        // PNG rows start with a filter byte, 0 for none, followed by four bytes a pixel: a picture
        // 2 wide and 3 high takes 3 * 9 = 27 bytes.
        var raw = new byte[Height * (Width * 4 + 1)];
        for (int y = 0, at = 0; y < Height; y++)
        {
            raw[at++] = 0;
            for (var x = 0; x < Width; x++)
            {
                var p = pixels[y * Width + x];
                (raw[at], raw[at + 1], raw[at + 2], raw[at + 3]) = (p.R, p.G, p.B, p.A);
                at += 4;
            }
        }
        return Png.Write(Width, Height, raw);
    }
}
