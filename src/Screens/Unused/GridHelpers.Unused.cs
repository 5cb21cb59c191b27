using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Makes a grid's cells as large as a reference rectangle, less a padding.</summary>
public sealed class GridCellResizer : SizeFollower
{
    private Vector2? authored;

    public bool resizeGridCellWidth;
    public bool resizeGridCellHeight;
    public bool shouldClampWidth;
    public bool shouldClampHeight;
    public Vector2 sizeClamp;
    public Vector2 padding;
    public Tiles? gridLayoutGroup;
    public SceneObject? referenceRectTransform;

    public void UpdateCellSize()
    {
        if (!gridLayoutGroup.IsAlive() || !referenceRectTransform.IsAlive()) return;
        authored ??= gridLayoutGroup.CellSize;
        var own = authored.Value;
        var reference = referenceRectTransform.Size;
        var width = (resizeGridCellWidth ? reference.X : own.X) - 2 * padding.X;
        var height = (resizeGridCellHeight ? reference.Y : own.Y) - 2 * padding.Y;
        if (shouldClampWidth) width = Math.Clamp(width, 0, sizeClamp.X);
        if (shouldClampHeight) height = Math.Clamp(height, 0, sizeClamp.Y);
        gridLayoutGroup.CellSize = new Vector2(width, height);
    }

    public override void Refresh() => UpdateCellSize();
}

/// <summary>Keeps a container as high as a cell.</summary>
public sealed class GridColHeightExpand : SizeFollower
{
    [TemplateName("refContainer")] public SceneObject? RefContainer;
    [TemplateName("refCell")] public SceneObject? RefCell;

    public void UpdateContainerSize()
    {
        if (RefContainer.IsAlive() && RefCell.IsAlive()) RefContainer.Height = RefCell.Height;
    }

    public override void Refresh() => UpdateContainerSize();
}

/// <summary>Shares a rectangle's width among a grid's fixed columns. The cells are as high as the rectangle.</summary>
public sealed class GridColResize : SizeFollower
{
    public Tiles? gridLayoutGroup;
    public SceneObject? referenceRectTransform;

    public void UpdateCellSize()
    {
        if (!gridLayoutGroup.IsAlive() || !referenceRectTransform.IsAlive()) return;
        var size = referenceRectTransform.Size;
        gridLayoutGroup.CellSize = size with { X = size.X / gridLayoutGroup.Count };
    }

    public override void Refresh() => UpdateCellSize();
}

/// <summary>Centres a grid by its side paddings.</summary>
public sealed class GridLayoutAligner : SizeFollower
{
    public Tiles? gridLayoutGroup;
    public SceneObject? referenceRectTransform;
    public int maxColumnCount = 1;
    public Signal<Edges> paddingUpdated { get; } = new();

    public void UpdatePadding()
    {
        if (!gridLayoutGroup.IsAlive() || !referenceRectTransform.IsAlive()) return;
        var room = referenceRectTransform.Width;
        var cell = gridLayoutGroup.CellSize.X;
        var gap = gridLayoutGroup.Gap.X;
        var columns = Math.Min(Math.Max((int)MathF.Floor(room / (cell + gap)), 1), maxColumnCount);
        var side = Math.Max((int)(room * 0.5f - cell * columns * 0.5f - gap * (columns - 1) * 0.5f), 0);
        gridLayoutGroup.Padding = gridLayoutGroup.Padding with { Left = side, Right = side };
        paddingUpdated.Raise(gridLayoutGroup.Padding);
    }

    public override void Refresh() => UpdatePadding();
}

/// <summary>Gives the grid on its object as many fixed columns (or rows) as there is room for.</summary>
public sealed class GridLayoutDynamicConstraints : SizeFollower
{
    public int minConstraint = 1;

    public void UpdateRowCount()
    {
        if (Get<Tiles>() is not { } grid) return;
        var (room, cell, gap) = grid.Constraint == GridConstraint.FixedColumns
            ? (Object.Width - grid.Padding.Horizontal, grid.CellSize.X, grid.Gap.X)
            : (Object.Height - grid.Padding.Vertical, grid.CellSize.Y, grid.Gap.Y);
        grid.Count = Math.Max(minConstraint, (int)MathF.Floor(room / (cell + gap)));
    }

    public override void Refresh() => UpdateRowCount();
    protected override void OnEnabled() => UpdateRowCount();
}

/// <summary>
/// Fits a fixed number of cells into a reference rectangle, in the shape of the original cell, and centres them.
/// </summary>
public sealed class GridFixedNumberCellResizer : SizeFollower
{
    /// <summary>The size changes only by <see cref="UpdateUI"/>.</summary>
    public bool manualUpdate;

    public Vector2 originalSize;
    public float cellPaddingX;
    public float cellPaddingY;
    public int fixedCellInRow = 1;
    public int fixedCellInColumn = 1;

    /// <summary>
    /// The cells are at most as high as the original one, and as wide as the room allows, whatever the original's
    /// shape.
    /// </summary>
    public bool keepNativeHeight;
    public bool ignorePaddingX;
    public bool ignorePaddingY;
    public Tiles? gridLayoutGroup;
    public SceneObject? referenceRectTransform;

    public void UpdateCellSize()
    {
        if (!gridLayoutGroup.IsAlive() || !referenceRectTransform.IsAlive()) return;
        var room = referenceRectTransform.Size;
        var gaps = new Vector2(cellPaddingX * (fixedCellInRow - 1), cellPaddingY * (fixedCellInColumn - 1));
        var width = (room.X - gaps.X) / fixedCellInRow;
        var height = (room.Y - gaps.Y) / fixedCellInColumn;
        var wanted = originalSize.Y * width / originalSize.X;
        if (keepNativeHeight) height = Math.Min(height, originalSize.Y);
        else if (wanted > height) width = height / originalSize.Y * originalSize.X;
        else height = wanted;

        gridLayoutGroup.CellSize = new Vector2(width, height);
        gridLayoutGroup.Gap = new Vector2(cellPaddingX, cellPaddingY);
        var padding = gridLayoutGroup.Padding;
        var sides = (int)((room.X - (gaps.X + width * fixedCellInRow)) * 0.5f);
        var ends = (int)((room.Y - (gaps.Y + height * fixedCellInColumn)) * 0.5f);
        if (!ignorePaddingX) padding = padding with { Left = sides, Right = sides };
        if (!ignorePaddingY) padding = padding with { Top = ends, Bottom = ends };
        gridLayoutGroup.Padding = padding;
    }

    public void UpdateUI() => UpdateCellSize();

    public override void Refresh()
    {
        if (!manualUpdate) UpdateCellSize();
    }
}

/// <summary>Shrinks content that is higher than its view.</summary>
public sealed class GridContentResize : SizeFollower
{
    [TemplateName("viewPort")] public SceneObject? ViewPort;
    [TemplateName("viewContent")] public SceneObject? ViewContent;

    public void UpdateAndResize()
    {
        if (!ViewPort.IsAlive() || !ViewContent.IsAlive() || ViewContent.Height <= 0) return;
        ViewContent.LocalScale = new Vector3(Math.Clamp(ViewPort.Height / ViewContent.Height, 0, 1));
    }

    public override void Refresh() => UpdateAndResize();
}
