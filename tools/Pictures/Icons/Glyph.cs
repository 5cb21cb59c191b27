/*
 * Paints a named sign on a square canvas: Draw runs the function found in Glyphs.All, which chains
 * calls on the glyph, and then adds the outline.
 */
namespace Quorvane.Pictures;

/// <summary>Draws a sign laid out on 14 × 14 units at any size, with its outline around it.</summary>
public sealed class Glyph(Canvas canvas, double scale)
{
    public const int Units = 14;

    public static Canvas Draw(string name, int size)
    {
        var canvas = new Canvas(size, size);
        // Two pixels are kept back as a margin for the outline: size 16 gives scale 1, size 30
        // gives 2.
        Glyphs.All[name](new Glyph(canvas, (size - 2) / (double)Units));
        return canvas.Outline(Palette.Pitch);
    }

    public Glyph Solid(Shape shape, Tone tone)
    {
        canvas.Solid(Place(shape), tone);
        return this;
    }

    public Glyph Fill(Shape shape, Ink ink)
    {
        canvas.Fill(Place(shape), ink);
        return this;
    }

    public Glyph Cut(Shape shape)
    {
        canvas.Erase(Place(shape));
        return this;
    }

    /// <summary>
    /// Scaling comes first, or the margin of one pixel would grow with the sign.
    /// </summary>
    private Shape Place(Shape shape) => shape.Scale(scale).Move(1, 1);
}
