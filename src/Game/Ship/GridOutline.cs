/*
 * Paints a frame around each active cell into one pixel buffer and hangs it into the ship's grid
 * layer as a single image. Draw reads IsActive once and adds a new GridRoot at each call, so later
 * changes to cells don't show in a finished picture.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The lines between a ship's cells, as one picture.</summary>
internal static class GridOutline
{
    private const int Cell = (int)Grid.GRID_WIDTH;

    public static void Draw(ShipEntity ship)
    {
        var cells = ship.gridMap.grid;
        var (width, height) = (cells.GetLength(0) * Cell, cells.GetLength(1) * Cell);
        if (width == 0 || height == 0) return;
        var picture = new PixelBuffer(width, height);
        foreach (var cell in cells)
        {
            // On a flipped ship columns are mirrored as in Grid.localPos: of 10 columns, column 2
            // is drawn at 7, so left is 175.
            if (cell.IsActive)
                Frame(picture, (ship.gridMap.isFlipped ? cells.GetLength(0) - 1 - cell.column : cell.column) * Cell,
                    cell.row * Cell);
        }
        var root = new SceneObject("GridRoot", ship.gridLayer) { Size = new Vector2(width, height) };
        var image = root.Add<Image>();
        image.Sprite = new Sprite
        {
            Texture = Texture.FromPixels("GridRoot", picture), Name = "GridRoot", Width = width, Height = height
        };
        image.SortingLayer = SortingLayer.Grid;
        image.SortingOrder = 1;
        image.CatchesPointer = false;
        if (FeatureManager.animateGrid) image.Material = ship.QVShip.gridFlashMaterial;
    }

    /// <summary>Two pixels wide, one inside the cell and one outside.</summary>
    private static void Frame(PixelBuffer picture, int left, int top)
    {
        // Running from -1 to Cell closes the corners of the outer lines.
        for (var i = -1; i <= Cell; i++)
        {
            // Neighbours share their lines: a cell at 0 paints 24 and 25, and the one at 25 paints
            // the same two.
            foreach (var side in (ReadOnlySpan<int>)[-1, 0, Cell - 1, Cell])
            {
                Dot(picture, left + side, top + i);
                Dot(picture, left + i, top + side);
            }
        }
    }

    private static void Dot(PixelBuffer picture, int x, int y)
    {
        // Outer lines of border cells fall outside the picture; unchecked, x = -1 would land in
        // the row above.
        if (x >= 0 && y >= 0 && x < picture.Width && y < picture.Height)
            picture.Data[y * picture.Width + x] = new Color32(11, 16, 32, 255);
    }
}
