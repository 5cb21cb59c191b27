/*
 * Draws the sheet of fittings that go with rooms and ships. Draw loops over three peoples, giving
 * each a tone for frame, doors and lift car and a second one for engine flame and spark, then adds
 * the shields and the gold spark that belong to none of them. Flame paints by frame number, while
 * Bubble paints a resting or a struck shield from the same outlines. The helpers return new
 * canvases and share no changing state, so they can be called in any order.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// What every ship of a people shares: room frames, doors, lift cars, engine flames; and the shields of all.
/// </summary>
public static class FittingSheet
{
    /// <summary>
    /// A third of the frame, whose canvas is therefore 33 square. RoomFrame also uses plain numbers
    /// such as 33, 31 and 21 that depend on it, so it can't be changed alone.
    /// </summary>
    private const int Plaque = 11;

    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/fittings", 512);
        // The name becomes part of the sprite keys, as in frame.coral or door.glass.left.
        foreach (var (people, tone, flame) in new[]
                 { ("steel", Iron, Blue), ("coral",
                     new Tone(Navy.Toward(Plum, 40), Plum.Toward(Hull, 30), Violet.Toward(Steel, 40)), Life),
                     ("glass", new(Plum.Toward(Coal, 60), Violet.Toward(Coal, 62), Lilac.Toward(Plate, 25)), Magic) })
        {
            // The right post is a pixel wider and drawn as the one behind. Particle and Flame get
            // the same tone, so sparks match their fire.
            sheet.Add($"frame.{people}", RoomFrame(tone)).Add($"door.{people}.left", Post(5, tone, false))
                .Add($"door.{people}.right", Post(6, tone, true))
                .Add($"lift.{people}", LiftCar(tone)).Add($"thrust.{people}.particle", Particle(flame))
                .Frames($"thrust.{people}", 4, 12, frame => Flame(frame, flame));
        }
        return sheet.Add("Shield", Bubble(false, Cyan, Ice)).Add("ShieldActive", Bubble(true, Cyan, Ice))
            .Add("shield.gold", Bubble(false, Amber, Straw)).Add("shield.gold.hit", Bubble(true, Amber, Straw))
            .Add("thrust.gold.particle", Particle(Gold))
            .Add("shield.gala", Bubble(false, Violet, Lilac)).Add("shield.gala.hit", Bubble(true, Violet, Lilac));
    }

    /// <summary>
    /// Drawn in thirds over a room: the upper third is the plate for name and power, the rest a thin border.
    /// </summary>
    private static Canvas RoomFrame(Tone tone) => new Canvas(3 * Plaque, 3 * Plaque)
        .Fill(Box(0, 0, 33, 33) - Box(1, Plaque, 31, 21), Pitch)
        .Fill(Box(1, Plaque, 31, 21) - Box(2, Plaque, 29, 20), tone.Light)
        .Fill(Box(1, 1, 31, 9), tone.Base).Fill(Box(1, 1, 31, 1), tone.Light.Toward(White, 30))
        .Fill(Box(1, 9, 31, 1), tone.Dark);

    private static Canvas Post(int width, Tone tone, bool behind)
    {
        // Passes the old dark and base shades on behind Pitch and drops the light one, which makes
        // this post dimmer than its partner.
        if (behind) tone = new(Pitch, tone.Dark, tone.Base);
        // The lamp and the lower line are width - 4 across, so a post must be wider than 4: at 5
        // they are one pixel, at 6 two.
        return new Canvas(width, 36).Fill(Box(0, 0, width, 36), Pitch).Fill(Box(1, 1, width - 2, 34), tone.Base)
            .Fill(Box(1, 1, 1, 34) + Box(1, 1, width - 2, 1), tone.Light).Fill(Box(width - 2, 2, 1, 33), tone.Dark)
            .Fill(Box(2, 4, width - 4, 2), behind ? Deep : Cyan).Fill(Box(2, 32, width - 4, 1), tone.Dark);
    }

    /// <summary>
    /// The bars at top and bottom go on after the interior and cover its upper and lower edges.
    /// Column 12 is the middle of 25, where the two door leaves meet.
    /// </summary>
    private static Canvas LiftCar(Tone tone) => new Canvas(25, 25)
        .Fill(Box(1, 1, 23, 24, 1), Pitch).Fill(Box(3, 4, 19, 18), tone.Dark)
        .Fill(Box(5, 6, 15, 15), tone.Dark.Toward(Steel, 30)).Fill(Box(12, 6, 1, 15), tone.Dark)
        .Solid(Box(2, 2, 21, 3), tone).Solid(Box(2, 21, 21, 3), tone).Fill(Box(9, 3, 7, 1), Straw)
        .Fill(Box(2, 21, 21, 1), Plate).Fill(Box(2, 5, 1, 16) + Box(22, 5, 1, 16), tone.Light);

    /// <summary>
    /// Five is odd, so the white dot has a true centre pixel at 2, 2.
    /// </summary>
    private static Canvas Particle(Tone tone) =>
        new Canvas(5, 5).Solid(Oval(0, 0, 5, 5), tone).Fill(Box(2, 2, 1, 1), White);

    /// <summary>Burns to the left of an engine; the last thirty pixels lie under the hull.</summary>
    private static Canvas Flame(int frame, Tone tone)
    {
        // The x of the tip in each frame, where a smaller number means a longer flame. There must
        // be as many entries as Draw asks for frames, now 4.
        int[] reach = [4, 0, 7, 2];
        double tip = reach[frame];
        // The inner layers start 7 and 15 further right. With the largest reach, 7, their tips are
        // at 14 and 22, still left of the shoulders at 22 and 28; a much larger reach would fold
        // the flame over.
        return new Canvas(60, 20).Fill(Poly(tip, 10, 16, 5, 26, 2, 60, 2, 60, 18, 26, 18, 16, 15), tone.Dark.Fade(200))
            .Fill(Poly(tip + 7, 10, 22, 6, 60, 4, 60, 16, 22, 14), tone.Base)
            .Fill(Poly(tip + 15, 10, 28, 7.5, 60, 6, 60, 14, 28, 12.5), tone.Light)
            .Fill(Box(tip + 1 + frame, 9 - frame % 2 * 2, 3, 1) + Box(12 - frame * 2, 12 + frame % 2 * 2, 2, 1),
                tone.Base);
    }

    /// <summary>A thin rim, nearly clear inside; a hit shows the cells that it is made of.</summary>
    private static Canvas Bubble(bool hit, Ink rim, Ink light)
    {
        const int width = 350, height = 250, cell = 14;
        // The shield's oval drawn in by the given number of pixels on all sides. Subtracting a
        // deeper one from a shallower one leaves a rim of even inset.
        Shape Inner(int by) => Oval(by, by, width - 2 * by, height - 2 * by);
        var canvas = new Canvas(width, height).Fill(Inner(1), rim.Fade(hit ? 30 : 12))
            .Fill(Inner(1) - Inner(8), rim.Fade(hit ? 70 : 34));
        if (hit)
            for (int row = 0; row * cell * 0.87 < height; row++)
                for (int column = 0; column * cell < width + cell; column++)
                {
                    // Odd rows are moved by half a cell, 7 pixels, and rows are 12.18 apart, which
                    // gives a honeycomb.
                    double x = (column + row % 2 * 0.5) * cell, y = row * cell * 0.87;
                    // Scaled so that away is 0 at the centre and 1 on the edge of the ellipse. The
                    // 2.0 keeps the division from dropping halves.
                    double dx = (x - width / 2.0) / width * 2, dy = (y - height / 2.0) / height * 2,
                        away = dx * dx + dy * dy;
                    // Leaves the middle and the outermost edge free of cells. Strength grows
                    // outwards in steps: away 0.5 gives 3 * 26 = 78, and the highest is 5 * 26 =
                    // 130.
                    if (away is > 0.35 and < 0.97)
                        canvas.Fill((Hexagon(x, y, 7.4) - Hexagon(x, y, 6.2)) & Inner(4),
                            light.Fade((int)(away * 6) * 26));
                }
        // The rim follows the cells so that it stays unbroken over them. The last fill is a gleam,
        // a thin ring cut down to the upper left.
        return canvas.Fill(Inner(1) - Inner(3), rim.Fade(hit ? 255 : 170))
            .Fill(Inner(2) - Inner(3), hit ? White : light.Fade(220))
            .Fill((Inner(9) - Inner(12)) & Poly(30, 110, 60, 30, 130, 0, 130, 30, 80, 60, 50, 110),
                White.Fade(hit ? 190 : 80));
    }

    /// <summary>
    /// Stands on a corner, and size runs from centre to corner. The factor 0.87 is about half the
    /// square root of three, the share of it that the upright sides lie from the centre.
    /// </summary>
    private static Shape Hexagon(double x, double y, double size) =>
        Poly(x, y - size, x + size * 0.87, y - size / 2, x + size * 0.87, y + size / 2, x, y + size, x - size * 0.87,
            y + size / 2, x - size * 0.87, y - size / 2);
}
