namespace Quorvane.Pictures;

/// <summary>
/// A ship seen from its side, nose to the right. Shapes are in cells; a digit of the mask says what may be built there:
/// 0 nothing, 1 rooms, 2 resource rooms, 3 both.
/// </summary>
public sealed record ShipPlan(string Name, ShipStyle Style, string[] Mask, Shape Hull, Shape Wings, Shape Canopy,
    (double Y, double Height)[] Engines)
{
    public const int Cell = 25;

    public int Columns => Mask[0].Length;
    public int Rows => Mask.Length;
    public int Width => Columns * Cell;
    public int Height => Rows * Cell;

    public Shape Cells(Func<char, bool> kind) => new(0, 0, Width, Height, (x, y) =>
        x >= 0 && y >= 0 && x < Width && y < Height && kind(Mask[(int)y / Cell][(int)x / Cell]));

    /// <summary>Every cell of the mask must lie on the hull, so that no room hangs in space.</summary>
    public void Check(Shape hull)
    {
        var cells = Cells(digit => digit != '0');
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
                if (cells.Has(x, y) && !hull.Has(x, y))
                    throw new InvalidOperationException($"{Name}: cell {x / Cell}, {y / Cell} is outside the hull.");
    }
}

/// <summary>What the ships of one people share.</summary>
public sealed record ShipStyle(string People, Tone Hull, Tone Trim, Tone Glass, Ink Lamp, Tone Flame, ShipSkin Skin);

/// <summary>What a hull is made of: it determines seams, windows and cockpit.</summary>
public enum ShipSkin { Plates, Scales, Facets }
