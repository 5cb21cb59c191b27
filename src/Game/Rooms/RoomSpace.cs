namespace Quorvane.Game;

/// <summary>Where rooms may stand on a ship. Game and server judge by the same rule.</summary>
public static class RoomSpace
{
    public const string NoPlace = "There is no space for this room.";
    public const string NextToLift = "You cannot place this lift here as there is another lift adjacent to it.";
    public const string WrongCells =
        "You cannot place this room here as the target grid does not support its room type.";

    /// <summary>Why a room can't go to a place; some reasons need no words.</summary>
    /// <param name="Swap">The room of the same size that would go where the moving one came from.</param>
    public readonly record struct Verdict(bool IsInvalid, string? Message = null, QVRoom? Swap = null);

    /// <param name="moving">The room that moves, whose own cells count as free; null for a new one.</param>
    public static Verdict Judge(QVShip ship, RoomDesign design, int row, int column, QVRoom? moving)
    {
        if (row < 0 || column < 0 || row > ship.rows - design.Rows || column > ship.columns - design.Columns)
            return new(IsInvalid: true);
        QVRoom? swap = null;
        foreach (var (c, r) in Area(design, row, column))
        {
            if (swap == null && RoomAt(ship, r, c, moving) is { } held)
            {
                if (moving == null || held.RoomDesign is not { } other
                        || (other.Columns, other.Rows) != (design.Columns, design.Rows)
                        || (held.Row, held.Column) != (row, column))
                    return new(IsInvalid: true);
                // A room that is being bought is unknown to the server, and the inventory takes none
                // that is being built.
                if (held.Locked || moving.RoomStatus == RoomStatus.Inventory && held.RoomStatus != RoomStatus.Normal)
                    return new(IsInvalid: true);
                if (moving.RoomStatus != RoomStatus.Inventory
                        && SwapFault(ship, moving, design, held, other) is { } fault)
                    return new(IsInvalid: true, fault);
                swap = held;
            }
            if ((ship.mask[c, r] & design.SupportedGridTypes) == 0) return new(IsInvalid: true, WrongCells);
        }
        return design.RoomType == RoomType.Lift && HasLiftBeside(ship, row, column, moving)
            ? new(IsInvalid: true, NextToLift)
            : new(IsInvalid: false, Swap: swap);
    }

    /// <summary>
    /// Whether a room is entirely on the hull. The kind of cells under it only matters when it is placed.
    /// </summary>
    public static bool IsOnHull(QVShip ship, QVRoom room) =>
        room.RoomDesign is not { } design || Area(design, room.Row, room.Column)
            .All(cell => IsHull(ship, cell.Column, cell.Row));

    /// <summary>Whether any part of a room would lie on the hull.</summary>
    public static bool TouchesHull(QVShip ship, RoomDesign design, int row, int column) =>
        Area(design, row, column).Any(cell => IsHull(ship, cell.Column, cell.Row));

    /// <summary>The room on a cell of the ship.</summary>
    public static QVRoom? RoomAt(QVShip ship, int row, int column, QVRoom? except = null) =>
        Array.Find(ship.Rooms, room => room != except
            && room.RoomStatus != RoomStatus.Inventory && room.RoomDesign is { } design
            && row >= room.Row && row < room.Row + design.Rows && column >= room.Column
            && column < room.Column + design.Columns);

    /// <summary>The other room must fit where the moving one stands now.</summary>
    private static string? SwapFault(QVShip ship, QVRoom moving, RoomDesign design, QVRoom held, RoomDesign other)
    {
        if (other.RoomType == RoomType.Lift && HasLiftBeside(ship, moving.Row, moving.Column, held)) return NextToLift;
        if (Area(design, moving.Row, moving.Column).Any(cell => !Supports(ship, cell.Column, cell.Row, other)))
            return WrongCells;
        return design.RoomType == RoomType.Lift && HasLiftBeside(ship, held.Row, held.Column, moving)
            ? NextToLift
            : null;
    }

    private static bool IsHull(QVShip ship, int column, int row) =>
        column >= 0 && row >= 0 && column < ship.columns && row < ship.rows && ship.mask[column, row] != 0;

    private static bool Supports(QVShip ship, int column, int row, RoomDesign design) =>
        IsHull(ship, column, row) && (ship.mask[column, row] & design.SupportedGridTypes) != 0;

    private static bool HasLiftBeside(QVShip ship, int row, int column, QVRoom? except) =>
        RoomAt(ship, row, column - 1, except)?.RoomType == RoomType.Lift
        || RoomAt(ship, row, column + 1, except)?.RoomType == RoomType.Lift;

    private static IEnumerable<(int Column, int Row)> Area(RoomDesign design, int row, int column) =>
        from c in Enumerable.Range(column, Math.Max(1, design.Columns))
        from r in Enumerable.Range(row, Math.Max(1, design.Rows))
        select (c, r);
}
