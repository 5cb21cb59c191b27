namespace Quorvane.Game;

/// <summary>The smallest box of cells around the ship's body, which crafts circle.</summary>
public partial class ShipBattleEntity
{
    private Vector2Double? innerCenter;
    private double innerWidth, innerHeight, innerLeftOffset, innerRightOffset, innerTopOffset, innerBottomOffset;

    public double InnerWidth
    {
        get
        {
            if (innerWidth == 0) Measure();
            return innerWidth;
        }
    }

    public double InnerHeight
    {
        get
        {
            if (innerHeight == 0) Measure();
            return innerHeight;
        }
    }

    /// <summary>The centre of the ship's body, measured when it is first read.</summary>
    public Vector2Double InnerCenterPosition
    {
        get
        {
            if (innerCenter != null) return innerCenter;
            Measure();
            return innerCenter = new(Position.x + innerLeftOffset / 2 - innerRightOffset / 2,
                Position.y + innerBottomOffset / 2 - innerTopOffset / 2);
        }
    }

    /// <summary>A point above or below the whole ship, where a craft's way turns.</summary>
    public Vector2Double GetCraftFlightPathMiddlePosition(double flipMod, double distance) =>
        new(Position.x, Position.y + (IsAttacker ? 1 : -1) * (Height * 0.5 + distance) * flipMod);

    /// <summary>A point above or below the ship's body alone, where a craft's way turns.</summary>
    public Vector2Double GetInnerCraftFlightPathMiddlePosition(double flipMod, double distance) =>
        new(InnerCenterPosition.x,
            InnerCenterPosition.y + (IsAttacker ? 1 : -1) * (InnerHeight * 0.5 + distance) * flipMod);

    private void Measure()
    {
        var cells = gridMap.grid;
        int columns = cells.GetLength(0), rows = cells.GetLength(1), left = columns, right = 0, top = rows, bottom = 0;
        foreach (var cell in cells)
        {
            if (cell.mask == 0) continue;
            left = Math.Min(left, cell.column);
            right = Math.Max(right, cell.column);
            top = Math.Min(top, cell.row);
            bottom = Math.Max(bottom, cell.row);
        }
        if (left == columns) left = top = 0;
        innerWidth = Grid.GRID_WIDTH * (right - left + 1);
        innerHeight = Grid.GRID_WIDTH * (bottom - top + 1);
        innerTopOffset = Grid.GRID_WIDTH * top;
        innerBottomOffset = Grid.GRID_WIDTH * (rows - 1 - bottom);
        innerLeftOffset = Grid.GRID_WIDTH * left;
        innerRightOffset = Grid.GRID_WIDTH * (columns - 1 - right);
        if (!IsAttacker) (innerLeftOffset, innerRightOffset) = (innerRightOffset, innerLeftOffset);
    }
}
