/*
 * Turns one plan into its pictures: the ship from outside, cut open, its lamps, a small likeness
 * and the frames of its fire. The plan's shapes are scaled from cells to pixels once, and the
 * pictures are drawn from these. Exterior, Interior and Lights start from Body, which layers
 * wings, nozzles and hull, so their silhouettes agree; the first two end with Lines. NozzleLeft
 * places both the nozzles and the flames, so a change there moves both. Exterior alone checks the
 * mask against the hull.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>Paints a plan from outside and cut open.</summary>
public sealed partial class ShipPainter(ShipPlan plan)
{
    private const int Cell = ShipPlan.Cell;

    private readonly ShipStyle style = plan.Style;
    private readonly Shape hull = plan.Hull.Scale(Cell), wings = plan.Wings.Scale(Cell),
        canopy = plan.Canopy.Scale(Cell);

    public Canvas Exterior()
    {
        plan.Check(hull);
        var canvas = Body(style.Hull);
        Plating(canvas);
        Portholes(canvas);
        canvas.Fill(Grown(canopy, 1) & hull, Pitch).Solid(canopy & hull, style.Glass, 2);
        if (style.Skin == ShipSkin.Scales)
            canvas.Fill(
                Box(canopy.Left + canopy.Right >> 1, canopy.Top + 4, 4, canopy.Bottom - canopy.Top - 8, 1).Move(2, 0),
                Pitch);
        return Lines(canvas);
    }

    public Canvas Interior()
    {
        var shade =
            new Tone(style.Hull.Dark.Toward(Pitch, 40), style.Hull.Dark.Toward(style.Hull.Base, 35), style.Hull.Base);
        var canvas = Body(shade);
        if (style.Skin == ShipSkin.Facets)
            Facets(canvas, Shrunk(hull, 3), new(shade.Dark, style.Hull.Dark.Toward(Pitch, 18), style.Hull.Dark));
        var rooms = plan.Cells(digit => digit != '0');
        // The dark shape is one pixel smaller than the light one, so a bright line remains around
        // it. The floors painted next cover the rooms themselves, which is why neighbouring cells
        // get no wall between them.
        canvas.Fill(Grown(rooms, 2) & hull, style.Hull.Light).Fill(Grown(rooms, 1) & hull, Pitch);
        for (int row = 0; row < plan.Rows; row++)
            for (int column = 0; column < plan.Columns; column++)
                if (plan.Mask[row][column] is var digit and not '0')
                    Floor(canvas, column * Cell, row * Cell, digit);
        return Lines(canvas);
    }

    /// <summary>A lamp at the highest, the lowest and the foremost point.</summary>
    public Canvas Lights()
    {
        var body = Body(style.Hull);
        (int X, int Y) top = (0, plan.Height), keel = (0, 0), nose = (0, 0);
        // The scan runs row by row from the top. Among equals, top takes the rightmost pixel, keel
        // the leftmost and nose the highest, because only a strictly greater value replaces the
        // last two.
        for (int y = 0; y < plan.Height; y++)
            for (int x = 0; x < plan.Width; x++)
            {
                if (body[x, y].A == 0) continue;
                if (y < top.Y || (y == top.Y && x > top.X)) top = (x, y);
                if (y > keel.Y) keel = (x, y);
                if (x > nose.X) nose = (x, y);
            }
        var canvas = new Canvas(plan.Width, plan.Height);
        foreach (var ((x, y), ink) in new[] { (top, Red), (keel, Green), (nose, White) })
        {
            // Keeps the halo of 6 by 6 inside the picture: at a width of 300, x = 299 is held to
            // 295 and the halo covers 294 to 299.
            int left = Math.Clamp(x - 2, 1, plan.Width - 5), high = Math.Clamp(y - 1, 1, plan.Height - 5);
            canvas.Fill(Box(left - 1, high - 1, 6, 6, 2), ink.Fade(90)).Fill(Box(left, high, 4, 4, 1), ink)
                .Fill(Box(left + 1, high + 1, 2, 2), White);
        }
        return canvas;
    }

    /// <summary>A small likeness for maps and lists, sampled from the painted hull in whole steps.</summary>
    public Canvas Mini(int step)
    {
        // The division rounds up, and one pixel on each side is left for the outline: a width of
        // 325 at step 10 gives 33 + 2 = 35. A step of 0 would throw.
        var mini = new Canvas((plan.Width + step - 1) / step + 2, (plan.Height + step - 1) / step + 2);
        var small = hull.Scale(1.0 / step).Move(1, 1);
        mini.Solid(wings.Scale(1.0 / step).Move(1, 1), style.Trim).Solid(small, style.Hull)
            .Solid(canopy.Scale(1.0 / step).Move(1, 1) & small, style.Glass);
        foreach (var (y, height) in plan.Engines)
            mini.Fill(Box(0, y * Cell / step + 1, 2, Math.Max(2, height * Cell / step)), style.Lamp);
        return mini.Outline(Pitch);
    }

    private Canvas Body(Tone tone)
    {
        var canvas = new Canvas(plan.Width, plan.Height);
        canvas.Solid(wings, style.Skin == ShipSkin.Facets
            ? style.Trim
            : new(style.Trim.Dark.Toward(Pitch, 20), style.Trim.Dark, style.Trim.Base), 2);
        foreach (var (y, height) in plan.Engines)
            Nozzle(canvas, (int)(y * Cell), (int)(height * Cell));
        return canvas.Solid(hull, new(tone.Dark, tone.Base, tone.Light), 3);
    }

    /// <summary>An engine reaches out from the edge of hull or pod at its height.</summary>
    private void Nozzle(Canvas canvas, int top, int height)
    {
        int x = NozzleLeft(top, height), end = x + 29;
        canvas.Solid(
            Poly(x, top, x + 8, top + 3, end, top + 3, end, top + height - 3, x + 8, top + height - 3, x, top + height),
            Stone, 2)
            .Fill(Box(x + 7, top + 3, 2, height - 6) + Box(x + 12, top + 3, 2, height - 6), Coal)
            .Fill(Box(x, top + 3, 3, height - 6), style.Lamp);
    }

    /// <summary>
    /// Probes the first and last inner row of the nozzle from the left and stops where either meets
    /// hull or wing. It then goes back 17, so that 12 of the nozzle's 29 pixels lie past that edge:
    /// an edge at 40 gives a nozzle from 23 to 52.
    /// </summary>
    private int NozzleLeft(int top, int height)
    {
        int edge = 0;
        var body = hull + wings;
        while (edge < plan.Width && !body.Has(edge, top + 3) && !body.Has(edge, top + height - 4)) edge++;
        return Math.Max(1, edge - 17);
    }

    /// <summary>The fire of all engines, level with the main one; its right edge lies under the hull.</summary>
    public Canvas Flames(int frame)
    {
        var (main, height) = plan.Engines[0];
        // The main engine's centre comes to lie at half the picture's height. For engines (5, 2),
        // (7.7, 1.3) and (2.8, 1.1) the middle is 150, distance plus height comes to 50, 90 and
        // 94, and the picture is 188 tall. A plan without engines already fails at the line above.
        int middle = (int)((main + height / 2) * Cell), away = plan.Engines.Max(
            engine => Math.Abs((int)((engine.Y + engine.Height / 2) * Cell) - middle) + (int)(engine.Height * Cell));
        var canvas = new Canvas(FlamesRight + MaxFlameLength, 2 * away);
        for (int i = 0; i < plan.Engines.Length; i++)
        {
            int top = (int)(plan.Engines[i].Y * Cell), high = (int)(plan.Engines[i].Height * Cell);
            Flame(canvas, MaxFlameLength + NozzleLeft(top, high) + 4, top + high / 2 - middle + away, high - 7,
                (frame + i) % 4, style.Flame);
        }
        return canvas;
    }

    /// <summary>How far the flames' picture reaches into the ship's.</summary>
    public int FlamesRight =>
        plan.Engines.Max(engine => NozzleLeft((int)(engine.Y * Cell), (int)(engine.Height * Cell))) + 4;

    /// <summary>
    /// An engine two cells tall gives a high of 43 and, in frame 1, the longest tongue: 20 + 49.45
    /// = 69.45. A taller engine needs more room here.
    /// </summary>
    private const int MaxFlameLength = 72;

    private static void Flame(Canvas canvas, double right, double y, double high, int frame, Tone tone)
    {
        double length = 20 + high * 1.15 - new[] { 4, 0, 7, 2 }[frame], half = high / 2;
        Shape Tongue(double part, double wide) => Poly(right - length * part, y, right - length * part * 0.72,
            y - half * wide * 0.5, right - length * part * 0.45, y - half * wide, right, y - half * wide,
            right, y + half * wide, right - length * part * 0.45, y + half * wide, right - length * part * 0.72,
            y + half * wide * 0.5);
        canvas.Fill(Tongue(1, 1), tone.Dark.Fade(200)).Fill(Tongue(0.8, 0.72), tone.Base)
            .Fill(Tongue(0.56, 0.42), tone.Light)
            .Fill(Box(right - length - 4 + frame, y - 1 - frame % 2 * 2, 3, 1), tone.Base);
    }

    private static void Floor(Canvas canvas, int x, int y, char digit)
    {
        var ground = digit == '2' ? Deep.Toward(Navy, 70) : Navy;
        // The second box leaves one pixel free at the left and top only; the lines of the next
        // cells close the other two sides.
        canvas.Fill(Box(x, y, Cell, Cell), ground.Toward(Steel, 18)).Fill(Box(x + 1, y + 1, Cell - 1, Cell - 1), ground)
            .Fill(Box(x + 3, y + 3, 2, 1) + Box(x + 3, y + 3, 1, 2) + Box(x + 21, y + 22, 2, 1)
                + Box(x + 22, y + 21, 1, 2), ground.Toward(Steel, 35));
        // Ore and gas: a mark that nobody takes for a button.
        if (digit == '2')
            canvas.Fill(Poly(x + 12.5, y + 7, x + 17, y + 12, x + 12.5, y + 19, x + 8, y + 12), ground.Toward(Cyan, 18))
                .Fill(Poly(x + 12.5, y + 7, x + 12.5, y + 19, x + 8, y + 12), ground.Toward(Cyan, 30));
    }

    /// <summary>A dark line along the silhouette, inside the picture.</summary>
    private Canvas Lines(Canvas canvas)
    {
        // The neighbours are read without a guard, so the canvas must answer for points just off
        // its edge. The edge pixels themselves are recoloured, and the silhouette does not grow.
        var edge = new List<(int X, int Y)>();
        for (int y = 0; y < canvas.Height; y++)
            for (int x = 0; x < canvas.Width; x++)
                if (canvas[x, y].A > 0 && (canvas[x - 1, y].A == 0 || canvas[x + 1, y].A == 0 || canvas[x, y - 1].A == 0
                    || canvas[x, y + 1].A == 0))
                    edge.Add((x, y));
        foreach (var (x, y) in edge)
            canvas[x, y] = Pitch;
        return canvas;
    }

    private Shape Grown(Shape shape, int by) => new(0, 0, plan.Width, plan.Height, (x, y) =>
        Around(by).Any(step => shape.Has((int)x + step.X, (int)y + step.Y)));

    private Shape Shrunk(Shape shape, int by) => new(0, 0, plan.Width, plan.Height, (x, y) =>
        Around(by).All(step => shape.Has((int)x + step.X, (int)y + step.Y)));

    /// <summary>
    /// The centre and eight points at the full distance; what lies between them is not looked at.
    /// </summary>
    private static (int X, int Y)[] Around(int by) =>
        [(0, 0), (by, 0), (-by, 0), (0, by), (0, -by), (by, by), (-by, by), (by, -by), (-by, -by)];
}
