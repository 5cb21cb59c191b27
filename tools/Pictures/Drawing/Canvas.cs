namespace Quorvane.Pictures;

/// <summary>
/// A picture under the brush. Every call returns it, so that a drawing reads from
/// back to front. It remembers its strokes, and can repeat them on a larger one.
/// </summary>
public sealed class Canvas(int width, int height)
{
    private readonly Ink[] pixels = new Ink[width * height];
    private readonly List<Action<Canvas, int>> strokes = [];
    private bool hasLooseDots;

    /// <summary>
    /// The distance between two tests for a shape's edge. In a finer drawing whole pixels would give
    /// a slanting edge a saw-tooth, and exact quarters meet it just where rounding decides.
    /// </summary>
    private double step = 1;

    /// <summary>Draws every shape larger, with edges as fine as before.</summary>
    public double Zoom { get; init; } = 1;

    /// <summary>Where in the picture drawings begin.</summary>
    public (int X, int Y) Origin { get; init; }

    public int Width => width;
    public int Height => height;

    public Ink this[int x, int y]
    {
        get => x >= 0 && x < width && y >= 0 && y < height ? pixels[y * width + x] : Ink.Clear;
        set
        {
            hasLooseDots = true;
            Set(x, y, value);
        }
    }

    /// <summary>The same drawing at this many times the resolution.</summary>
    public Canvas Finer(int times) => Finer(times, strokes.Count);

    /// <summary>
    /// Another drawing takes this one's place where it is repeated finer: letters only become larger there.
    /// </summary>
    public Canvas FinerAs(Canvas other)
    {
        strokes.Clear();
        return Remember((finer, times) => finer.Stamp(other.Finer(times), 0, 0));
    }

    /// <summary>A second shape takes the first one's place where the drawing is repeated finer.</summary>
    public Canvas Fill(Shape shape, Ink ink, Shape? finely = null) =>
        Each(shape, (x, y) => Set(x, y, ink.Over(this[x, y])))
            .Remember((finer, _) => finer.Fill(finely ?? shape, ink));

    public Canvas Erase(Shape shape) => Each(shape, (x, y) => Set(x, y, Ink.Clear))
        .Remember((finer, _) => finer.Erase(shape));

    /// <summary>
    /// Paints a body under the light: edges towards the top left are bright, edges away from it dark.
    /// </summary>
    public Canvas Solid(Shape shape, Tone tone, int depth = 1)
    {
        var body = Place(shape);
        return Each(shape, (x, y) =>
        {
            int light = 0;
            for (double i = step; i <= depth * Zoom && light == 0; i += step)
                light = Edge(body, x, y - i) + Edge(body, x - i, y) - Edge(body, x, y + i) - Edge(body, x + i, y);
            Set(x, y, light > 0 ? tone.Light : light < 0 ? tone.Dark : tone.Base);
        }).Remember((finer, _) => finer.Solid(shape, tone, depth));
    }

    /// <summary>Colours each dot by its place, for fire and smoke.</summary>
    public Canvas Dots(Func<double, double, Ink> color)
    {
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                if (color((x + 0.5) / Zoom - 0.5, (y + 0.5) / Zoom - 0.5) is { A: > 0 } ink)
                    Set(x, y, ink);
        return Remember((finer, _) => finer.Dots(color));
    }

    /// <summary>Surrounds everything drawn so far with a line of one pixel.</summary>
    public Canvas Outline(Ink ink)
    {
        var before = (Ink[])pixels.Clone();
        bool Drawn(int x, int y) => x >= 0 && x < width && y >= 0 && y < height && before[y * width + x].A > 0;
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                if (!Drawn(x, y) && (Drawn(x - 1, y) || Drawn(x + 1, y) || Drawn(x, y - 1) || Drawn(x, y + 1)))
                    Set(x, y, ink);
        return Remember((finer, _) => finer.Outline(ink));
    }

    /// <summary>Draws rows of palette letters.</summary>
    public Canvas Pattern(int left, int top, params string[] rows) => Pattern(left, top, rows, Palette.Letter);

    public Canvas Pattern(int left, int top, string[] rows, Func<char, Ink> color)
    {
        for (int y = 0; y < rows.Length; y++)
            for (int x = 0; x < rows[y].Length; x++)
                if (color(rows[y][x]) is { A: > 0 } ink)
                    Set(left + x, top + y, ink);
        return Remember((finer, times) => finer.Pattern(left * times, top * times, Enlarged(rows, times), color));
    }

    public Canvas Stamp(Canvas other, int left, int top, bool mirrored = false)
    {
        for (int y = 0; y < other.Height; y++)
            for (int x = 0; x < other.Width; x++)
                if (other[mirrored ? other.Width - 1 - x : x, y] is { A: > 0 } ink)
                    Set(left + x, top + y, ink.Over(this[left + x, top + y]));
        // The other one may be painted on afterwards.
        int known = other.strokes.Count;
        return Remember((finer, times) => finer.Stamp(other.Finer(times, known), left * times, top * times, mirrored));
    }

    /// <summary>Swaps colours, as when a drawing is used again in other tones.</summary>
    public Canvas Recolor(Func<Ink, Ink> change)
    {
        for (int i = 0; i < pixels.Length; i++)
            if (pixels[i].A > 0)
                pixels[i] = change(pixels[i]);
        return Remember((finer, _) => finer.Recolor(change));
    }

    public Canvas Crop(int left, int top, int columns, int rows) => new Canvas(columns, rows).Stamp(this, -left, -top);

    public Canvas Copy() => new Canvas(width, height).Stamp(this, 0, 0);

    public Canvas Turned()
    {
        var turned = new Canvas(height, width);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                turned.Set(height - 1 - y, x, this[x, y]);
        int known = strokes.Count;
        return turned.Remember((finer, times) => finer.Stamp(Finer(times, known).Turned(), 0, 0));
    }

    private static string[] Enlarged(string[] rows, int times) =>
        [.. rows.SelectMany(row => Enumerable.Repeat(string.Concat(row.Select(letter => new string(letter, times))),
            times))];

    private Canvas Finer(int times, int known)
    {
        if (hasLooseDots) throw new InvalidOperationException("Only strokes can be drawn finer, not single pixels.");
        var finer = new Canvas(width * times,
            height * times)
        { Zoom = Zoom * times, Origin = (Origin.X * times, Origin.Y * times), step = 0.23 };
        foreach (var stroke in strokes.Take(known)) stroke(finer, times);
        return finer.Smooth();
    }

    /// <summary>
    /// Takes away single dots: no stroke is as small, only light and shade leave some where two edges meet.
    /// </summary>
    private Canvas Smooth()
    {
        for (int y = 1; y < height - 1; y++)
            for (int x = 1; x < width - 1; x++)
                if (this[x, y - 1] is { A: > 0 } around && this[x, y] != around && this[x - 1, y] == around
                    && this[x + 1, y] == around && this[x, y + 1] == around)
                    Set(x, y, around);
        return this;
    }

    private Canvas Remember(Action<Canvas, int> stroke)
    {
        strokes.Add(stroke);
        return this;
    }

    private void Set(int x, int y, Ink ink)
    {
        if (x >= 0 && x < width && y >= 0 && y < height) pixels[y * width + x] = ink;
    }

    private Shape Place(Shape shape) =>
        Origin == default ? shape.Scale(Zoom) : shape.Scale(Zoom).Move(Origin.X, Origin.Y);

    private static int Edge(Shape shape, double x, double y) => shape.Has(x, y) ? 0 : 1;

    private Canvas Each(Shape shape, Action<int, int> paint)
    {
        shape = Place(shape);
        for (int y = Math.Max(0, shape.Top); y < Math.Min(height, shape.Bottom); y++)
            for (int x = Math.Max(0, shape.Left); x < Math.Min(width, shape.Right); x++)
                if (shape.Has(x, y))
                    paint(x, y);
        return this;
    }
}
