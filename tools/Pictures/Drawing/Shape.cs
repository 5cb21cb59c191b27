namespace Quorvane.Pictures;

/// <summary>A set of pixels, built from simple forms by adding, cutting and moving.</summary>
public sealed class Shape(int left, int top, int right, int bottom, Func<int, int, bool> has)
{
    public int Left => left;
    public int Top => top;
    public int Right => right;
    public int Bottom => bottom;

    public bool Has(int x, int y) => x >= left && x < right && y >= top && y < bottom && has(x, y);

    /// <summary>A rectangle whose corners are cut off diagonally.</summary>
    public static Shape Box(int x, int y, int width, int height, int cut = 0) =>
        new(x, y, x + width, y + height, (px, py) =>
            Math.Min(px - x, x + width - 1 - px) + Math.Min(py - y, y + height - 1 - py) >= cut);

    /// <summary>An ellipse that fills the rectangle.</summary>
    public static Shape Oval(int x, int y, int width, int height) =>
        new(x, y, x + width, y + height, (px, py) =>
        {
            double dx = (px + 0.5 - x) / width * 2 - 1, dy = (py + 0.5 - y) / height * 2 - 1;
            return dx * dx + dy * dy <= 1;
        });

    public static Shape Ring(int x, int y, int size, int thickness) =>
        Oval(x, y, size, size) - Oval(x + thickness, y + thickness, size - 2 * thickness, size - 2 * thickness);

    /// <summary>A polygon through the corners given as x, y, x, y …; a pixel belongs to it by its centre.</summary>
    public static Shape Poly(params double[] corners)
    {
        int count = corners.Length / 2;
        double X(int i) => corners[i % count * 2];
        double Y(int i) => corners[i % count * 2 + 1];
        var every = Enumerable.Range(0, count).ToArray();
        return new((int)Math.Floor(every.Min(X)), (int)Math.Floor(every.Min(Y)),
            (int)Math.Ceiling(every.Max(X)), (int)Math.Ceiling(every.Max(Y)), (px, py) =>
        {
            double cx = px + 0.5, cy = py + 0.5;
            bool inside = false;
            for (int i = 0; i < count; i++)
                if (Y(i) > cy != Y(i + 1) > cy && cx < (X(i + 1) - X(i)) * (cy - Y(i)) / (Y(i + 1) - Y(i)) + X(i))
                    inside = !inside;
            return inside;
        });
    }

    /// <summary>A straight stroke with a square pen, from pixel to pixel.</summary>
    public static Shape Line(int x1, int y1, int x2, int y2, int pen = 1)
    {
        var dots = new HashSet<(int, int)>();
        int steps = Math.Max(1, Math.Max(Math.Abs(x2 - x1), Math.Abs(y2 - y1)));
        for (int i = 0; i <= steps; i++)
        {
            int x = (int)Math.Round(x1 + (x2 - x1) * i / (double)steps, MidpointRounding.AwayFromZero);
            int y = (int)Math.Round(y1 + (y2 - y1) * i / (double)steps, MidpointRounding.AwayFromZero);
            for (int dx = 0; dx < pen; dx++)
                for (int dy = 0; dy < pen; dy++)
                    dots.Add((x + dx, y + dy));
        }
        return new(Math.Min(x1, x2), Math.Min(y1, y2), Math.Max(x1, x2) + pen, Math.Max(y1, y2) + pen,
            (x, y) => dots.Contains((x, y)));
    }

    public static Shape operator +(Shape a, Shape b) =>
        new(Math.Min(a.Left, b.Left), Math.Min(a.Top, b.Top), Math.Max(a.Right, b.Right), Math.Max(a.Bottom, b.Bottom),
            (x, y) => a.Has(x, y) || b.Has(x, y));

    public static Shape operator -(Shape a, Shape b) =>
        new(a.Left, a.Top, a.Right, a.Bottom, (x, y) => a.Has(x, y) && !b.Has(x, y));

    public static Shape operator &(Shape a, Shape b) =>
        new(a.Left, a.Top, a.Right, a.Bottom, (x, y) => a.Has(x, y) && b.Has(x, y));

    public Shape Move(int dx, int dy) => new(left + dx, top + dy, right + dx, bottom + dy, (x, y) => Has(x - dx, y - dy));

    /// <summary>The shape together with its mirror image in a picture of this width.</summary>
    public Shape Twin(int width) =>
        this + new Shape(width - right, top, width - left, bottom, (x, y) => Has(width - 1 - x, y));

    /// <summary>The shape together with its image upside down in a picture of this height.</summary>
    public Shape TwinDown(int height) =>
        this + new Shape(left, height - bottom, right, height - top, (x, y) => Has(x, height - 1 - y));
}
