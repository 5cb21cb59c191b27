using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The cells.</summary>
public partial class ShipEntity
{
    private const double Cell = Grid.GRID_WIDTH;

    /// <summary>Area effects ask for the same rectangles with every hit.</summary>
    private readonly Dictionary<(float, float, float, float), List<Grid>> dicTargetedGrids = [];

    /// <summary>Makes the cells, mirrored for a defender, and their outline if the player is to see it.</summary>
    public void CreateGridsNew(ShipDelegate? del, bool flip, bool createGridObjects)
    {
        gridLayer.DestroyChildren();
        dicTargetedGrids.Clear();
        var (columns, rows) = (QVShip.columns, QVShip.rows);
        gridMap = new GridMap(new Grid[columns, rows]) { isFlipped = flip };
        var id = 1;
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++, id++)
            {
                var mask = QVShip.mask[column, row];
                gridMap.grid[column, row] = new Grid(this, id, column, row, mask, flip) { IsActive = mask != 0 };
            }
        }
        if (createGridObjects) GridOutline.Draw(this);
        gridLayer.Active = true;
        del?.Invoke(this);
    }

    /// <summary>
    /// The cell under a place on the ship; null beyond the last column and row. Before the first ones, places are
    /// mirrored.
    /// </summary>
    public Grid? ConvertPositionToGrid(Vector2Double position)
    {
        var column = (int)(FromEdge(position.x) / Cell);
        var row = (int)(Math.Abs(position.y - Height / 2) / Cell);
        return column < gridMap.grid.GetLength(0) && row < gridMap.grid.GetLength(1) ? gridMap.grid[column, row] : null;
    }

    /// <summary>
    /// Cells of a rectangle, without its last column and row. The
    /// list must not be changed: the next caller gets the same one.
    /// </summary>
    public List<Grid> GetAllGridsFromBounds(float minX, float maxX, float minY, float maxY)
    {
        if (dicTargetedGrids.TryGetValue((minX, maxX, minY, maxY), out var cells)) return cells;
        cells = CellsOf((int)minX, (int)maxX, (int)minY, (int)maxY);
        dicTargetedGrids[(minX, maxX, minY, maxY)] = cells;
        return cells;
    }

    /// <summary>
    /// Adds the cells around an entity that belong to rooms with several rows. The radius counts hundredths of a cell.
    /// </summary>
    protected void FindGridsWithinRadiusOfPosition(GameEntity target, double radius, List<Grid> found)
    {
        var place = target.Position;
        var x = place.x + target.Width / 2 - Cell / 2;
        var y = place.y - target.Height / 2 + Cell / 2;
        var (left, right, top, bottom) = Around(x, y, radius);
        foreach (var cell in GetAllGridsFromBounds(left, right, top, bottom))
        {
            if (cell.RoomEntity.OrNull()?.RoomDesign?.Rows > 1) found.Add(cell);
        }
    }

    private double FromEdge(double x) => Math.Abs(gridMap.isFlipped ? x - Width / 2 : x + Width / 2);

    private (int Left, int Right, int Top, int Bottom) Around(double x, double y, double radius)
    {
        var column = FromEdge(x);
        var row = Math.Abs(y - Height / 2);
        // A radius comes in hundredths of a cell.
        var reach = Cell * radius / 100;
        return ((int)Math.Floor((column - reach) / Cell), (int)Math.Ceiling((column + reach) / Cell),
            (int)Math.Floor((row - reach) / Cell), (int)Math.Ceiling((row + reach) / Cell));
    }

    private List<Grid> CellsOf(int left, int right, int top, int bottom)
    {
        var cells = new List<Grid>();
        for (var column = Math.Max(0, left); column < Math.Min(right, gridMap.grid.GetLength(0)); column++)
        {
            for (var row = Math.Max(0, top); row < Math.Min(bottom, gridMap.grid.GetLength(1)); row++)
                cells.Add(gridMap.grid[column, row]);
        }
        return cells;
    }
}
