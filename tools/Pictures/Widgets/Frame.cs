using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>The plates, panes and grooves from which every panel and bar is built.</summary>
public static partial class Frame
{
    public static Canvas Glass(int width, int height, int cut, Ink edge, Ink shine, Ink glass)
    {
        int bottom = height - 2;
        var canvas = new Canvas(width, height)
            .Fill(Box(0, 2, width, bottom, cut), Pitch.Fade(120))
            .Erase(Box(0, 0, width, bottom, cut))
            .Fill(Box(0, 0, width, bottom, cut), Pitch)
            .Fill(Box(1, 1, width - 2, bottom - 2, cut), edge)
            .Fill(Box(1 + cut, 1, width - 2 - 2 * cut, 1), shine);
        var inside = Box(2, 2, width - 4, bottom - 4, cut);
        return canvas.Erase(inside).Fill(inside, glass.Fade(244))
            .Fill(Box(2 + cut, 2, width - 4 - 2 * cut, 1), glass.Toward(edge, 45));
    }

    /// <summary>An opaque panel: what lies behind it never shines through its texts.</summary>
    public static Canvas Window(int width, int height, Ink edge, Ink shine, Ink? face = null) =>
        new Canvas(width, height)
            .Fill(Box(0, 0, width, height, 5), Pitch)
            .Fill(Box(1, 1, width - 2, height - 2, 5), edge)
            .Fill(Box(6, 1, width - 12, 1), shine)
            .Fill(Box(2, 2, width - 4, height - 4, 5), face ?? Navy);

    /// <summary>Over the rim of a reward, whose colour stays visible.</summary>
    public static Canvas Corners(Ink edge, Ink shine)
    {
        var (corner, outside) = (Box(0, 0, 6, 2) + Box(0, 0, 2, 6), Box(0, 0, 6, 1) + Box(0, 0, 1, 6));
        return new Canvas(18, 18).Fill(corner.Twin(18).TwinDown(18), edge).Fill(outside.Twin(18).TwinDown(18), shine);
    }

    /// <summary>A flat sheet with a brighter line on top.</summary>
    public static Canvas Plane(int size, Ink face, Ink edge, Ink top, int cut) => new Canvas(size, size)
        .Fill(Box(0, 0, size, size, cut), edge)
        .Fill(Box(cut, 0, size - 2 * cut, 1), top)
        .Erase(Box(1, 1, size - 2, size - 2, cut))
        .Fill(Box(1, 1, size - 2, size - 2, cut), face);

    public static Canvas Sheeted(Ink face, Ink edge, Ink top) => Plane(14, face, edge, top, 1);

    public static Canvas Inset(int width, int height, Ink floor) => new Canvas(width, height)
        .Fill(Box(0, 0, width, height, 1), Hull)
        .Fill(Box(0, 0, width, height - 1, 1), Pitch)
        .Fill(Box(1, 1, width - 2, height - 2, 1), floor.Fade(230))
        .Fill(Box(2, 1, width - 4, 1), Pitch);

    public static Canvas Cell(int size, Ink floor, Ink edge) => new Canvas(size, size)
        .Fill(Box(0, 0, size, size, 1), Pitch)
        .Fill(Box(1, 1, size - 2, size - 2, 1), floor)
        .Fill(Box(2, 1, size - 4, 1), edge)
        .Fill(Box(1, 2, 1, size - 4), edge);

    public static Canvas Slot(Ink edge) => new Canvas(20, 20)
        .Fill(Box(0, 0, 20, 20, 1), Pitch)
        .Fill(Box(1, 1, 18, 18, 1), edge)
        .Fill(Box(2, 1, 16, 1), edge.Toward(White, 60))
        .Fill(Box(2, 2, 16, 16, 1), Pitch)
        .Fill(Box(3, 3, 14, 14), Dusk);

    public static Canvas Brackets(int size, Ink ink)
    {
        var corner = Box(1, 1, 6, 2) + Box(1, 1, 2, 6);
        return new Canvas(size, size).Fill(corner.Twin(size).TwinDown(size), ink)
            .Fill((Box(1, 1, 6, 1) + Box(1, 1, 1, 6)).Twin(size), ink.Toward(White, 50)).Outline(Pitch);
    }

    public static Canvas Groove(int width, int height) => new Canvas(width, height)
        .Fill(Box(0, 0, width, height, 1), Steel)
        .Fill(Box(0, 0, width, height - 1, 1), Hull)
        .Fill(Box(1, 1, width - 2, height - 2, 1), Pitch);

    public static Canvas Liquid(Tone tone) => new Canvas(8, 6)
        .Fill(Box(0, 0, 8, 6), tone.Base).Fill(Box(0, 0, 8, 1), tone.Light)
        .Fill(Box(0, 4, 8, 2), tone.Base.Toward(tone.Dark, 55));

    public static Canvas Field(int width, int height, string state)
    {
        var (edge, floor) = state switch
        {
            ".highlighted" => (Plate, Pitch),
            ".pressed" => (Hull, Navy),
            ".selected" => (Cyan, Pitch),
            ".wrong" => (Red, Pitch),
            ".disabled" => (Coal, Navy),
            _ => (Steel, Pitch),
        };
        return new Canvas(width, height)
            .Fill(Box(0, 0, width, height, 1), Pitch).Fill(Box(1, 1, width - 2, height - 2, 1), edge)
            .Fill(Box(2, 2, width - 4, height - 4), floor)
            .Fill(Box(2, height - 3, width - 4, 1), floor.Toward(edge, 30));
    }
}
