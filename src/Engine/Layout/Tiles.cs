using System.Numerics;

namespace Quorvane.Engine;

public enum GridConstraint { Flexible, FixedColumns, FixedRows }

/// <summary>Cells of one size from the upper left, row by row or column by column.</summary>
public sealed class Tiles : LayoutGroup
{
    private Vector2 cellSize = new(25, 25);
    private Vector2 gap;
    private GridConstraint constraint;
    private int count = 1;
    private bool byColumns;

    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }
    public Vector2 Gap { get => gap; set => Set(ref gap, value); }
    public GridConstraint Constraint { get => constraint; set => Set(ref constraint, value); }

    /// <summary>The fixed number of columns or rows.</summary>
    public int Count { get => count; set => Set(ref count, Math.Max(1, value)); }

    /// <summary>Fills each column before the next, as in a grid that scrolls sideways.</summary>
    public bool ByColumns { get => byColumns; set => Set(ref byColumns, value); }

    internal override float Preferred(bool horizontal)
    {
        var cells = Placed().Count;
        // Filled row by row, its height follows from the width that the grid got. Without a constraint it wants about
        // as many columns as rows.
        var columns = horizontal && constraint == GridConstraint.Flexible
            ? (int)MathF.Ceiling(MathF.Sqrt(cells))
            : Columns(cells);
        var lines = horizontal ? columns : (cells + columns - 1) / Math.Max(1, columns);
        return horizontal
            ? Padding.Horizontal + Length(lines, cellSize.X, gap.X)
            : Padding.Vertical + Length(lines, cellSize.Y, gap.Y);
    }

    internal override void Arrange(bool horizontal)
    {
        var children = Placed();
        if (children.Count == 0) return;
        var columns = Columns(children.Count);
        var rows = byColumns ? RowsPerColumn(children.Count) : (children.Count + columns - 1) / columns;
        var own = Object.SizeUnsettled();
        var used =
            horizontal ? Length(Math.Min(columns, children.Count), cellSize.X, gap.X) : Length(rows, cellSize.Y, gap.Y);
        var room = horizontal ? own.X - Padding.Horizontal : own.Y - Padding.Vertical;
        var start = (horizontal ? Padding.Left : Padding.Top) + (room - used) * AlignShare(horizontal);
        for (var i = 0; i < children.Count; i++)
        {
            var (column, row) = byColumns ? (i / rows, i % rows) : (i % columns, i / columns);
            // Heights are counted from the top, rectangles from the bottom.
            var (from, length) = horizontal
                ? (start + column * (cellSize.X + gap.X), cellSize.X)
                : (own.Y - start - row * (cellSize.Y + gap.Y) - cellSize.Y, cellSize.Y);
            children[i].PlaceByGroup(horizontal, from, length);
        }
    }

    private int Columns(int cells)
    {
        if (constraint == GridConstraint.FixedColumns) return count;
        if (constraint == GridConstraint.FixedRows) return Math.Max(1, (cells + count - 1) / count);
        if (byColumns) return Math.Max(1, (cells + RowsPerColumn(cells) - 1) / RowsPerColumn(cells));
        return FitInto(Object.SizeUnsettled().X - Padding.Horizontal, cellSize.X, gap.X);
    }

    private int RowsPerColumn(int cells)
    {
        if (constraint == GridConstraint.FixedRows) return count;
        if (constraint == GridConstraint.FixedColumns) return Math.Max(1, (cells + count - 1) / count);
        return FitInto(Object.SizeUnsettled().Y - Padding.Vertical, cellSize.Y, gap.Y);
    }

    /// <summary>
    /// How many cells fit into a length. Room that is a hair too small because of rounding still counts.
    /// </summary>
    private static int FitInto(float room, float size, float gap) =>
        Math.Max(1, (int)((room + gap + 0.01f) / Math.Max(1, size + gap)));

    private static float Length(int lines, float size, float gap) => lines == 0 ? 0 : lines * (size + gap) - gap;
}
