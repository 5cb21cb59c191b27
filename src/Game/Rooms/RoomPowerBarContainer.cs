/*
 * Fits an object's child bars into its Tiles grid, inside the padding. RefreshCellSize takes as
 * many full-size columns as the width holds, derives the rows from them, then shrinks both sides
 * of the cell by one factor. It runs on enabling; setting baseCellSize alone changes nothing until
 * it is called again.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Lays out a room's bars, and shrinks them where a big room has more than fit.</summary>
public sealed class RoomPowerBarContainer : Component
{
    private static readonly Vector2 Usual = new(2, 5);

    /// <summary>The size of a bar, if there is room.</summary>
    public Vector2 baseCellSize { get; set; } = Usual;

    /// <summary>Call it after bars were added or removed.</summary>
    public void RefreshCellSize()
    {
        if (Object.Get<Tiles>() is not { } gridLayout) return;
        var size = baseCellSize is { X: > 0, Y: > 0 } ? baseCellSize : Usual;
        var (padding, bars) = (gridLayout.Padding, Math.Max(1, Object.Children.Count));
        var width = Math.Max(0, Object.Width - padding.Left - padding.Right);
        var height = Math.Max(0, Object.Height - padding.Top - padding.Bottom);
        var columns = CalculateColumnCount(size, bars, width, gridLayout.Gap.X);
        var rows = (bars + columns - 1) / columns;
        gridLayout.Constraint = GridConstraint.FixedColumns;
        gridLayout.Count = columns;
        // Cells never go below 1 by 1, so very many bars can still overflow.
        gridLayout.CellSize =
            Vector2.Max(Vector2.One, size * CalculateFitScale(size, rows, width, height, columns, gridLayout.Gap));
    }

    /// <summary>
    /// The last column has no gap after it, hence the added gap: width 20, cells of 2 and gap 1
    /// give 21 / 3 = 7.
    /// </summary>
    public static int CalculateColumnCount(Vector2 size, int barCount, float availableWidth, float gap) =>
        size.X + gap <= 0
            ? Math.Max(1, barCount)
            : Math.Clamp((int)MathF.Floor((gap + availableWidth + 0.001f) / (size.X + gap)), 1, Math.Max(1, barCount));

    public static float CalculateFitScale(Vector2 size, int rows, float availableWidth, float availableHeight,
        int columns, Vector2 gap)
    {
        if (rows < 1 || size.X <= 0 || size.Y <= 0) return 1;
        var (high, between) = (Math.Max(0, availableHeight - 1), gap.Y * (rows - 1));
        // Gaps keep their size, only bars shrink: 3 rows of 5 with gap 1 in height 15 give (14 -
        // 2) / 3 / 5 = 0.8.
        var byHeight = size.Y * rows + between > high ? (high - between) / rows / size.Y : 1;
        var needed = size.X * columns + gap.X * Math.Max(0, columns - 1);
        var byWidth = needed > 0 && availableWidth < needed ? availableWidth / needed : 1;
        var scale = MathF.Min(byHeight, byWidth);
        // Gaps taller than the space make the scale negative, which becomes 0.
        return float.IsFinite(scale) ? Math.Clamp(scale, 0, 1) : 1;
    }

    protected override void OnEnabled() => RefreshCellSize();
}
