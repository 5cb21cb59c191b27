namespace Quorvane.Game;

/// <summary>The smallest box of cells around a ship's body: craft circle it.</summary>
public sealed class ShipOrbit
{
    private readonly ShipBattleEntity ship;

    public ShipOrbit(ShipBattleEntity ship)
    {
        this.ship = ship;
        var cells = ship.gridMap.grid;
        int columns = cells.GetLength(0), rows = cells.GetLength(1), left = columns, right = 0, top = rows, bottom = 0;
        foreach (var cell in cells)
        {
            if (cell.mask == 0) continue;
            left = Math.Min(left, cell.column);
            right = Math.Max(right, cell.column);
            top = Math.Min(top, cell.row);
            bottom = Math.Max(bottom, cell.row);
        }
        var hasCells = left < columns;
        if (!hasCells)
        {
            top = 0;
            left = 0;
        }
        InnerWidth = Grid.GRID_WIDTH * (right - left + 1);
        InnerHeight = Grid.GRID_WIDTH * (bottom - top + 1);
        double before = Grid.GRID_WIDTH * left, behind = Grid.GRID_WIDTH * (columns - 1 - right);
        double above = Grid.GRID_WIDTH * top, below = Grid.GRID_WIDTH * (rows - 1 - bottom);
        if (!ship.IsAttacker) (before, behind) = (behind, before);
        InnerCenterPosition = new(ship.Position.x + before / 2 - behind / 2, ship.Position.y + below / 2 - above / 2);
    }

    public double InnerWidth { get; }
    public double InnerHeight { get; }

    /// <summary>The centre of the ship's body.</summary>
    public Vector2Double InnerCenterPosition { get; }

    /// <summary>A point above or below the whole ship. Not used by the game: craft turn at the body.</summary>
    public Vector2Double GetCraftFlightPathMiddlePosition(double flipMod, double distance) =>
        new(ship.Position.x,
            ship.Position.y + (ship.IsAttacker ? 1 : -1) * (ship.Height * 0.5 + distance) * flipMod);

    /// <summary>A point above or below the ship's body alone, where a craft's path turns.</summary>
    public Vector2Double GetInnerCraftFlightPathMiddlePosition(double flipMod, double distance) =>
        new(InnerCenterPosition.x,
            InnerCenterPosition.y + (ship.IsAttacker ? 1 : -1) * (InnerHeight * 0.5 + distance) * flipMod);
}
