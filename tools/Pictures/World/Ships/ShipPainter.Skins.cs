/*
 * Gives the hull its surface: shading, one of three skins, and windows. Exterior calls Plating,
 * which shades the hull and hands over to the painter of its skin, and then Portholes, whose
 * windows the plating would otherwise cover. Interior calls Facets directly, with a darker tone.
 * The methods draw in pixels on the canvas they are given and read the shared plan, style and
 * hull; later strokes lie on earlier ones, so the order of calls matters.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public sealed partial class ShipPainter
{
    /// <summary>Lit crown, dark belly, and plates whose seams follow the decks.</summary>
    private void Plating(Canvas canvas)
    {
        var tone = style.Hull;
        Ink crown = tone.Base.Toward(tone.Light, 35), belly = tone.Base.Toward(tone.Dark, 50),
            seam = tone.Base.Toward(tone.Dark, 70);
        var inside = Shrunk(hull, 3);
        // Each band is what a shifted hull leaves bare: moved down 14, it uncovers 11 pixels at
        // the top of the shrunk shape. The light rim lies within the crown and so must come after
        // it.
        canvas.Fill(inside - hull.Move(0, 14), crown).Fill(inside - hull.Move(0, -20), belly)
            .Fill(inside - hull.Move(0, 5), tone.Light);
        switch (style.Skin)
        {
            case ShipSkin.Plates: Plates(canvas, inside, crown, seam); break;
            case ShipSkin.Scales: Scales(canvas, inside, crown, seam); break;
            case ShipSkin.Facets: Facets(canvas, inside, tone); break;
        }
    }

    private void Plates(Canvas canvas, Shape inside, Ink crown, Ink seam)
    {
        for (int row = 0; row <= plan.Rows; row++)
            for (int x = -(row * 23 % 40), brick = 0; x < plan.Width; brick++)
            {
                // The pick, 0 to 10, depends on row and brick alone. Row 1 starts at -23 with pick
                // 7, a plate of 69 that ends at 46; the next pick is 21 % 11 = 10, a plate of 84.
                int pick = (row * 7 + brick * 13 + row * brick) % 11, length = 34 + pick * 5, y = row * Cell;
                var plate = Box(x, y, length, Cell) & inside;
                canvas.Fill(Box(x, y, length, 1) & plate, seam);
                if (pick % 3 != 0)
                    canvas.Fill(Box(x, y, 1, Cell) & plate, seam).Fill(Box(x + 1, y + 1, 1, Cell - 1) & plate, crown);
                // One that the hull's edge would cut is left out.
                if (pick == 4 && Inside(x + 8, y + 7, 14, 11))
                    Vent(canvas, Box(x + 8, y + 7, 14, 11) & plate, x + 8, y + 7);
                x += length;
            }
        int belt = plan.Height / 2 + 3;
        canvas.Fill(Box(0, belt, plan.Width, 4) & Shrunk(hull, 4), style.Trim.Base)
            .Fill(Box(0, belt + 4, plan.Width, 1) & Shrunk(hull, 4), style.Trim.Dark);
    }

    /// <summary>Scales that overlap like an armadillo's.</summary>
    private void Scales(Canvas canvas, Shape inside, Ink crown, Ink seam)
    {
        for (int step = 34; step < plan.Width; step += 34)
        {
            // Minus binds tighter than &. What remains is the one column of pixels where the
            // shifted hull ends on its right, so each seam repeats the curve of the nose; the
            // crown takes the two pixels behind it.
            canvas.Fill(inside & hull.Move(-step, 0) - hull.Move(-step - 1, 0), seam);
            canvas.Fill(inside & hull.Move(-step - 1, 0) - hull.Move(-step - 3, 0), crown);
        }
    }

    /// <summary>Cut glass: a net of triangles, of which those that look up catch the light.</summary>
    private void Facets(Canvas canvas, Shape inside, Tone tone)
    {
        var dots = new Noise(plan.Columns);
        const int size = 2 * Cell;
        for (int row = -1; row * size < plan.Height; row++)
            for (int column = -1; column * size < plan.Width; column++)
            {
                double x = column * size + Cell / 2.0, y = (row * 2 + FirstDeck) * Cell, far = x + size, low = y + size;
                bool rising = (row + column) % 2 == 0;
                Facet(rising ? Poly(x, y, far, y, x, low) : Poly(x, y, far, y, far, low), 20);
                Facet(rising ? Poly(far, y, far, low, x, low) : Poly(x, y, far, low, x, low), -20);

                void Facet(Shape facet, int light)
                {
                    // The right side still reads the light passed in, so the two halves of a
                    // square draw different dots. With a dot of 0, row 0 gives 8 for the upper
                    // half, 16 percent toward light, and -32 for the lower, 64 percent toward
                    // dark.
                    light += (int)(dots.Dot(column, row * 2 + (light > 0 ? 1 : 0)) * 40) - 12 - row * 8;
                    var ink = light >= 0
                        ? tone.Base.Toward(tone.Light, Math.Min(100, light * 2))
                        : tone.Base.Toward(tone.Dark, Math.Min(100, -light * 2));
                    canvas.Fill(facet & inside, ((light * 7 + column * 3 + row) % 5) switch
                    {
                        0 => ink.Toward(Rose, 22),
                        3 => ink.Toward(Ice, 25),
                        _ => ink
                    });
                }
            }
    }

    /// <summary>
    /// This is -1 for a mask of zeros only, and Portholes would then read row -1: a plan needs at
    /// least one other digit.
    /// </summary>
    private int FirstDeck => Array.FindIndex(plan.Mask, static row => row.Trim('0').Length > 0);

    private static Shape Slit(double x, double y, double half, double tall) =>
        Poly(x, y - tall, x + half, y, x, y + tall, x - half, y);

    private bool Inside(int x, int y, int width, int height)
    {
        var room = Shrunk(hull, 5);
        return room.Has(x, y) && room.Has(x + width, y) && room.Has(x, y + height) && room.Has(x + width, y + height);
    }

    private void Vent(Canvas canvas, Shape area, int x, int y)
    {
        canvas.Fill(area, style.Hull.Dark);
        for (int slit = 2; slit < 11; slit += 3)
            canvas.Fill(Box(x + 2, y + slit, 10, 1) & area, Pitch);
    }

    /// <summary>One lit window for every second cell of the upper row of each deck.</summary>
    private void Portholes(Canvas canvas)
    {
        // One column in three stays blank, and the blank moves with the deck: columns 0, 3 and 6
        // in row 1, but 2, 5 and 8 in row 3.
        for (int row = FirstDeck; row < plan.Rows; row += 2)
            for (int column = 0; column < plan.Columns; column++)
                if (plan.Mask[row][column] != '0' && (column + row / 2) % 3 != 0)
                {
                    int x = column * Cell + 8, y = row * Cell + 12;
                    var (frame, pane) = style.Skin switch
                    {
                        ShipSkin.Scales => (Oval(x, y, 9, 9), Oval(x + 2, y + 2, 5, 5)),
                        ShipSkin.Facets => (Slit(x + 4.5, y + 4.5, 4, 7), Slit(x + 4.5, y + 4.5, 2.5, 5)),
                        _ => (Box(x, y, 9, 7, 1), Box(x + 1, y + 1, 7, 5)),
                    };
                    bool lit = (column * 5 + row * 3) % 7 < 4;
                    canvas.Fill(frame, style.Hull.Dark.Toward(Pitch, 50)).Fill(pane, lit ? style.Lamp : Dusk)
                        .Fill(Box(x + 2, y + 2, 2, 1), lit ? White : Steel);
                }
    }
}
