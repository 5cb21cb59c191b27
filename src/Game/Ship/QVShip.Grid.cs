using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The cells of the hull, as its design says.</summary>
public partial class QVShip
{
    /// <summary>By column and row: bits of <see cref="GridType"/>, 0 for none.</summary>
    [NotXml] public int[,] mask { get; set; } = new int[0, 0];
    [NotXml] public int rows { get; set; }
    [NotXml] public int columns { get; set; }

    /// <summary>
    /// A ship with an unknown design keeps what it has; cells that the design leaves out aren't part of it.
    /// </summary>
    public void ReadMask()
    {
        if (ShipDesign is not { } design) return;
        rows = Math.Max(0, design.Rows);
        columns = Math.Max(0, design.Columns);
        mask = new int[columns, rows];
        if (design.Mask.Length < rows * columns)
            Log.Warning(
                $"The mask of ship {design.ShipDesignId} has {design.Mask.Length} cells and needs {rows * columns}.");
        for (var i = 0; i < Math.Min(design.Mask.Length, rows * columns); i++)
        {
            if (char.IsAsciiDigit(design.Mask[i])) mask[i % columns, i / columns] = design.Mask[i] - '0';
        }
    }
}
