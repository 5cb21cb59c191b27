namespace Quorvane.Game;

/// <summary>
/// The cells of a ship, and the crew's paths between them: along the floors of rooms, up and down in lifts.
/// </summary>
public partial class GridMap(Grid[,] grid)
{
    /// <summary>
    /// The order in which neighbours are tried: the floor below, the cell to the right, the floor above, the cell to
    /// the left. Among equally long paths the first one found wins.
    /// </summary>
    private static readonly (int Column, int Row)[] NeighborOffsets = [(0, 1), (1, 0), (0, -1), (-1, 0)];

    private bool[,] floors = new bool[0, 0], lifts = new bool[0, 0];

    /// <summary>The cells by column and row; row 0 is at the top.</summary>
    public Grid[,] grid { get; } = grid;

    /// <summary>True if the ship is drawn mirrored.</summary>
    public bool isFlipped { get; set; }

    private int Columns => grid.GetLength(0);
    private int Rows => grid.GetLength(1);

    /// <summary>Reads the cells from the ship's rooms, initially and whenever they change.</summary>
    public void Initialize(ShipEntity shipEntity)
    {
        floors = new bool[Columns, Rows];
        lifts = new bool[Columns, Rows];
        ReserveSearch();
        foreach (var room in shipEntity.roomEntities)
        {
            if (room.Room is not { } record || room.RoomDesign is not { } design || design.RoomType == RoomType.Wall)
                continue;
            if (design.RoomType == RoomType.Lift) Mark(lifts, record.Column, record.Row);
            // Crew stands on the lowest row of a room.
            var (width, height) = design.ConstructionSprite is { } sprite
                ? (sprite.Width / CellSize, sprite.Height / CellSize)
                : (design.Columns, design.Rows);
            for (var i = 0; i < width; i++) Mark(floors, record.Column + i, record.Row + height - 1);
        }
    }

    /// <summary>Whether there is a floor in the cell of this column and row.</summary>
    public bool GetX(int x, int y) => x >= 0 && y >= 0 && x < Columns && y < Rows && floors[x, y];

    /// <summary>Whether a crew member may step from one cell to the next.</summary>
    public bool LinkAvailableFromPoint(Grid start, Grid des)
    {
        if (!GetX(start.column, start.row) || !GetX(des.column, des.row)) return false;
        if (CalculateHeuristic(start, des) != 1) return false;
        return start.row == des.row || lifts[start.column, start.row] && lifts[des.column, des.row];
    }

    private void AddValidNeighbors(Grid current, List<Grid> found)
    {
        foreach (var (column, row) in NeighborOffsets)
        {
            int x = current.column + column, y = current.row + row;
            if (x >= 0 && y >= 0 && x < Columns && y < Rows && LinkAvailableFromPoint(current, grid[x, y]))
                found.Add(grid[x, y]);
        }
    }

    private const int CellSize = (int)Grid.GRID_WIDTH;

    /// <summary>Marks a cell. One beyond the right or the lower edge counts as the last one before it.</summary>
    private void Mark(bool[,] map, int column, int row)
    {
        if (Columns > 0 && Rows > 0 && column >= 0 && row >= 0)
            map[Math.Min(column, Columns - 1), Math.Min(row, Rows - 1)] = true;
    }
}
