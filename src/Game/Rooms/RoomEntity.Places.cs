using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Where a room stands: on its ship, in the scene and in the world. Its place is where its top left cell is.
/// </summary>
public partial class RoomEntity
{
    private const double HalfCell = Grid.GRID_WIDTH / 2;

    public override GameEntityType GameEntityType => GameEntityType.Room;
    public override int Id => Room?.RoomId ?? 0;

    public override Vector2Double Position
    {
        get => Room?.Position ?? base.Position;
        set
        {
            if (Room is { } room) room.Position = value;
            else base.Position = value;
        }
    }

    /// <summary>The room's centre on its ship.</summary>
    public override Vector2Double LocalPosition =>
        new(Object.Width / 2 - HalfCell + Position.x, Position.y - (Object.Height / 2 - HalfCell));

    /// <summary>What missiles, craft and effects aim at.</summary>
    public override Vector2Double PositionInWorld => shipEntity.OrNull() is not { } ship ? LocalPosition
        : new(ship.Position.x + (Position.x + Width / 2 - HalfCell) * ship.Object.LocalScale.X,
            ship.Position.y + (Position.y - Height / 2 + HalfCell));

    protected Grid[,] Cells => shipEntity.OrNull()?.gridMap.grid ?? new Grid[0, 0];

    /// <summary>The cell at the top left as it is drawn; the ship's nearest one if the room sticks out.</summary>
    public static Grid? FirstCell(ShipEntity ship, QVRoom room, RoomDesign design)
    {
        var column = room.Column + (ship.gridMap.isFlipped ? design.Columns - 1 : 0);
        return Nearest(ship.gridMap.grid, column, room.Row);
    }

    /// <summary>
    /// The crew stands in the cells of the room's bottom row; after the last one comes the first again.
    /// </summary>
    public Grid? GetGridByPositionNum(int thisPositionNum, bool isTargetingAnotherShip)
    {
        if (Room is not { } room || room.RoomDesign is not { } design) return null;
        var floor = room.Row
            + (design.ConstructionSprite?.Height ?? design.Rows * (int)Grid.GRID_WIDTH) / (int)Grid.GRID_WIDTH - 1;
        if (design.Columns <= 0) return Nearest(Cells, room.Column, floor);
        var place = (thisPositionNum % design.Columns + design.Columns) % design.Columns;
        if (isTargetingAnotherShip) place = design.Columns - 1 - place;
        return Nearest(Cells, room.Column + place, floor);
    }

    /// <summary>Call it after the room has moved.</summary>
    public void UpdateSurroundingGrids()
    {
        surroundingGrids.Clear();
        if (Room is { } room && RoomDesign is { } design)
            surroundingGrids.AddRange(Covered(room, design).Select(cell => Nearest(Cells, cell.Column, cell.Row))
                .OfType<Grid>());
    }

    public void ArrangeOccupiedGrids()
    {
        if (Room is { } room && RoomDesign is { } design)
            occupiedGrids = shipEntity.OrNull() is { } ship ? [.. CellsOf(ship, room, design)] : [];
    }

    protected static Grid? CellAt(Grid[,] cells, int column, int row) =>
        column >= 0 && row >= 0 && column < cells.GetLength(0) && row < cells.GetLength(1) ? cells[column, row] : null;

    /// <summary>The cells that a room covers; what sticks out of the ship covers none.</summary>
    public static IEnumerable<Grid> CellsOf(ShipEntity ship, QVRoom room, RoomDesign design) =>
        Covered(room, design).Select(cell => CellAt(ship.gridMap.grid, cell.Column, cell.Row)).OfType<Grid>();

    /// <summary>Column by column.</summary>
    protected static IEnumerable<(int Column, int Row)> Covered(QVRoom room, RoomDesign design) =>
        from column in Enumerable.Range(room.Column, Math.Max(0, design.Columns))
        from row in Enumerable.Range(room.Row, Math.Max(0, design.Rows))
        select (column, row);

    private static Grid? Nearest(Grid[,] cells, int column, int row) => cells.Length == 0 ? null
        : cells[Math.Clamp(column, 0, cells.GetLength(0) - 1), Math.Clamp(row, 0, cells.GetLength(1) - 1)];
}
