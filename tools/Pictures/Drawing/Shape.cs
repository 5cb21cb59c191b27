namespace Quorvane.Pictures;

/// <summary>
/// An area, built from simple forms by adding, cutting, moving and scaling. A pixel belongs to it by its centre.
/// </summary>
public sealed class Shape(double left, double top, double right, double bottom, Func<double, double, bool> holds)
{
    public int Left => (int)Math.Floor(left);
    public int Top => (int)Math.Floor(top);
    public int Right => (int)Math.Ceiling(right);
    public int Bottom => (int)Math.Ceiling(bottom);

    public bool Has(double x, double y) => Holds(x + 0.5, y + 0.5);

    private bool Holds(double x, double y) => x >= left && x < right && y >= top && y < bottom && holds(x, y);

    /// <summary>An empty shape, in the place of one that only the finer picture has.</summary>
    public static readonly Shape Nothing = new(0, 0, 0, 0, static (_, _) => false);

    /// <summary>A rectangle whose corners are cut off diagonally.</summary>
    public static Shape Box(double x, double y, double width, double height, double cut = 0) =>
        new(x, y, x + width, y + height, (px, py) =>
            Math.Min(px - x, x + width - px) + Math.Min(py - y, y + height - py) > cut + 0.5 || cut == 0);

    /// <summary>An ellipse that fills the rectangle.</summary>
    public static Shape Oval(double x, double y, double width, double height) =>
        new(x, y, x + width, y + height, (px, py) =>
        {
            double dx = (px - x) / width * 2 - 1, dy = (py - y) / height * 2 - 1;
            return dx * dx + dy * dy <= 1;
        });

    public static Shape Ring(double x, double y, double size, double thickness) =>
        Oval(x, y, size, size) - Oval(x + thickness, y + thickness, size - 2 * thickness, size - 2 * thickness);

    /// <summary>A polygon through the corners given as x, y, x, y …</summary>
    public static Shape Poly(params double[] corners)
    {
        int count = corners.Length / 2;
        double X(int i) => corners[i % count * 2];
        double Y(int i) => corners[i % count * 2 + 1];
        var every = Enumerable.Range(0, count).ToArray();
        return new(every.Min(X), every.Min(Y), every.Max(X), every.Max(Y), (px, py) =>
        {
            bool inside = false;
            for (int i = 0; i < count; i++)
                if (Y(i) > py != Y(i + 1) > py && px < (X(i + 1) - X(i)) * (py - Y(i)) / (Y(i + 1) - Y(i)) + X(i))
                    inside = !inside;
            return inside;
        });
    }

    /// <summary>A stroke with a round pen through the points given as x, y, x, y …</summary>
    public static Shape Line(double pen, params double[] points)
    {
        Shape? stroke = null;
        for (int i = 0; i + 3 < points.Length; i += 2)
            stroke = stroke is null ? Segment(i) : stroke + Segment(i);
        return stroke ?? throw new ArgumentException("A stroke needs two points.");

        Shape Segment(int i)
        {
            double x = points[i], y = points[i + 1], dx = points[i + 2] - x, dy = points[i + 3] - y, half = pen / 2;
            double length = Math.Max(1e-9, dx * dx + dy * dy);
            return new(Math.Min(x, x + dx) - half, Math.Min(y, y + dy) - half, Math.Max(x, x + dx) + half,
                Math.Max(y, y + dy) + half, (px, py) =>
                {
                    double along = Math.Clamp(((px - x) * dx + (py - y) * dy) / length, 0, 1);
                    double ox = px - x - along * dx, oy = py - y - along * dy;
                    return ox * ox + oy * oy <= half * half + 1e-9;
                });
        }
    }

    /// <summary>A star or a cog: points that lie by turns on an outer and an inner circle.</summary>
    public static Shape Star(double x, double y, double outer, double inner, int points, double turn = 0)
    {
        var corners = new double[points * 4];
        for (int i = 0; i < points * 2; i++)
        {
            double angle = (i / (points * 2.0) + turn) * Math.Tau - Math.PI / 2, radius = i % 2 == 0 ? outer : inner;
            corners[i * 2] = x + Math.Cos(angle) * radius;
            corners[i * 2 + 1] = y + Math.Sin(angle) * radius;
        }
        return Poly(corners);
    }

    public static Shape operator +(Shape a, Shape b) =>
        new(Math.Min(a.X1, b.X1), Math.Min(a.Y1, b.Y1), Math.Max(a.X2, b.X2), Math.Max(a.Y2, b.Y2),
            (x, y) => a.Holds(x, y) || b.Holds(x, y));

    public static Shape operator -(Shape a, Shape b) =>
        new(a.X1, a.Y1, a.X2, a.Y2, (x, y) => a.Holds(x, y) && !b.Holds(x, y));

    public static Shape operator &(Shape a, Shape b) =>
        new(a.X1, a.Y1, a.X2, a.Y2, (x, y) => a.Holds(x, y) && b.Holds(x, y));

    public Shape Move(double dx, double dy) =>
        new(left + dx, top + dy, right + dx, bottom + dy, (x, y) => Holds(x - dx, y - dy));

    public Shape Scale(double by) =>
        by == 1 ? this : new(left * by, top * by, right * by, bottom * by, (x, y) => Holds(x / by, y / by));

    /// <summary>The shape together with its mirror image in a picture of this width.</summary>
    public Shape Twin(double width) =>
        this + new Shape(width - right, top, width - left, bottom, (x, y) => Holds(width - x, y));

    /// <summary>The shape together with its image upside down in a picture of this height.</summary>
    public Shape TwinDown(double height) =>
        this + new Shape(left, height - bottom, right, height - top, (x, y) => Holds(x, height - y));

    private double X1 => left;
    private double Y1 => top;
    private double X2 => right;
    private double Y2 => bottom;
}
