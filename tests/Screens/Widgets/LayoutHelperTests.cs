/*
 * Tests the helpers that place, size and scale things: the store shelf, grids, rows, safe areas,
 * canvas scales and the panel above a keyboard. Box, GridOf and Item build the scenes on the
 * canvas inherited from ListFixture. Some helpers are called directly through Refresh,
 * UpdateLayout or the like, and others act when added or during a frame, so the order of set-up,
 * frame and check matters. The safe area and keyboard tests also set static values on
 * DeviceScreen, which the components read.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class LayoutHelperTests : ListFixture
{
    private SceneObject Box(float width, float height, SceneObject? parent = null) =>
        new("box", parent ?? canvas) { Size = new Vector2(width, height) };

    /// <summary>
    /// Puts the grid on the given object, or on a new box of 100 by 100 where the grid's own size
    /// does not matter.
    /// </summary>
    private Tiles GridOf(float cellWidth, float cellHeight, float gap, SceneObject? on = null)
    {
        var grid = (on ?? Box(100, 100)).Add<Tiles>();
        (grid.CellSize, grid.Gap) = (new Vector2(cellWidth, cellHeight), new Vector2(gap));
        return grid;
    }

    /// <summary>
    /// The shelf reads the flexible width and height as a number of cells, not as a share of free
    /// space.
    /// </summary>
    private static SceneObject Item(SceneObject shelf, int width, int height)
    {
        var item = new SceneObject($"{width}x{height}", shelf);
        var element = item.Add<LayoutElement>();
        (element.FlexibleWidth, element.FlexibleHeight) = (width, height);
        return item;
    }

    /// <summary>Items as width and height; where they stand as column and row; the rows that the shelf takes.</summary>
    [Theory]
    [InlineData("22 11 11 11 11", "00 20 30 21 31", 4)]
    [InlineData("11 11 22 11 11", "20 30 00 21 31", 4)]
    [InlineData("22 22 11 11 11 11 11 11 11 11", "00 22 20 30 21 31 02 12 03 13", 6)]
    [InlineData("21 21 11", "00 11 01", 2)]
    [InlineData("11 11 11 11", "00 10 01 11", 2)]
    [InlineData("22", "00", 4)]
    public void The_shelf_fills_its_halves(string items, string places, int rows)
    {
        // Cells of 60 with gaps of 10: a width of 279 has room for four of them.
        var shelf = Box(279, 10).Add<DynamicStoreLayoutGroup>();
        shelf.cellSpacing = 10;
        var all = items.Split(' ').Select(i => Item(shelf.Object, i[0] - '0', i[1] - '0')).ToArray();
        shelf.ForceUpdateLayout();
        // The second pass must leave places and height as they were, so nothing may add up from
        // one pass to the next.
        shelf.ForceUpdateLayout();
        // One cell and its gap take 70, so dividing by 70 turns a position into a column and a
        // row. Y runs downwards as negative numbers, hence Abs.
        Assert.Equal(places, string.Join(' ',
            all.Select(static i => $"{i.AnchoredPosition.X / 70:0}{MathF.Abs(i.AnchoredPosition.Y) / 70:0}")));
        // Each row counts with its gap, the last one too: four rows are 280.
        Assert.Equal(rows * 70, shelf.Object.Height);
        // An item two cells wide also covers the gap between them: 60 + 10 + 60 = 130.
        Assert.Equal(items[0] == '2' ? 130 : 60, all[0].Width);
    }

    [Fact]
    public void An_item_without_a_place_stays_off_the_shelf()
    {
        var shelf = Box(279, 10).Add<DynamicStoreLayoutGroup>();
        var item = Item(shelf.Object, 3, 1);
        shelf.ForceUpdateLayout();
        // Three cells wide gets no place even on an empty shelf; the layout passes over the item
        // without failing.
        Assert.Equal(default, item.AnchoredPosition);
    }

    /// <summary>
    /// Four cells of 200 with gaps of 20 take 860 of the 1000, and a fifth would not fit, so a
    /// limit of 6 leaves 140, or 70 a side. With a limit of 3 the cells take 640, which leaves 180
    /// a side.
    /// </summary>
    [Theory]
    [InlineData(6, 70)]
    [InlineData(3, 180)]
    public void A_grid_is_centred_by_its_padding(int maxColumns, float side)
    {
        var aligner = canvas.Add<GridLayoutAligner>();
        (aligner.gridLayoutGroup, aligner.referenceRectTransform, aligner.maxColumnCount) =
            (GridOf(200, 50, 20), Box(1000, 100), maxColumns);
        aligner.UpdatePadding();
        Assert.Equal((side, side), (aligner.gridLayoutGroup.Padding.Left, aligner.gridLayoutGroup.Padding.Right));
    }

    /// <summary>
    /// Padding leaves 660 of the 700: six cells take 650, and seven would take 760. In a width of
    /// 100 not even one cell fits, yet the count stays at 1.
    /// </summary>
    [Theory]
    [InlineData(700, 6)]
    [InlineData(100, 1)]
    public void A_grid_has_the_columns_that_fit(float width, int columns)
    {
        var grid = GridOf(100, 50, 10, Box(width, 100));
        (grid.Padding, grid.Constraint) = (new Edges(20, 0, 20, 0), GridConstraint.FixedColumns);
        grid.Object.Add<GridLayoutDynamicConstraints>();
        Assert.Equal(columns, grid.Count);
    }

    [Fact]
    public void Cells_are_sized_from_the_size_in_the_template()
    {
        var grid = GridOf(80, 40, 0);
        var resizer = canvas.Add<GridCellResizer>();
        (resizer.gridLayoutGroup, resizer.referenceRectTransform, resizer.resizeGridCellWidth, resizer.padding) =
            (grid, Box(200, 100), true, new Vector2(5, 5));
        // Each refresh starts from the template's 80 by 40 and not from the last result; otherwise
        // the height would shrink by 10 every time. The width comes from the reference, 200 - 10 =
        // 190, and the height from the cell, 40 - 10 = 30.
        for (var i = 0; i < 3; i++) resizer.Refresh();
        Assert.Equal(new Vector2(190, 30), grid.CellSize);

        var fixedCells = canvas.Add<GridFixedNumberCellResizer>();
        (fixedCells.gridLayoutGroup, fixedCells.referenceRectTransform, fixedCells.originalSize) =
            (grid, Box(340, 220), new Vector2(100));
        (fixedCells.cellPaddingX, fixedCells.cellPaddingY, fixedCells.fixedCellInRow, fixedCells.fixedCellInColumn) =
            (10, 10, 3, 2);
        fixedCells.UpdateUI();
        // By width a cell could be (340 - 20) / 3, about 106.7, but by height only (220 - 10) / 2
        // = 105. The smaller one wins and keeps the cell square. Three cells and two gaps then
        // take 335, and half of the remaining 5 becomes a whole 2 on each side.
        Assert.Equal(new Edges(2, 0, 2, 0), grid.Padding);
        Assert.Equal(105, grid.CellSize.X, 0.01f);
        Assert.Equal(105, grid.CellSize.Y, 0.01f);
    }

    /// <summary>
    /// With 200 + 300 used, 300 of the 800 are left, and the offset of -10 makes that 290 of
    /// padding for the target group. With 200 + 700 the result is -110: the target then gets 0 and
    /// the siblings' own group gets 110.
    /// </summary>
    [Theory]
    [InlineData(300, 290, 0)]
    [InlineData(700, 0, 110)]
    public void A_block_fills_what_its_siblings_leave(float second, float pushed, float own)
    {
        var rect = Box(100, 800);
        var inner = new SceneObject("inner", rect);
        Box(100, 200, inner);
        Box(100, second, inner);
        var helper = new LayoutFillUpSizeHelper
        {
            targetFillUpRect = rect, targetFillUpRectLayoutGroup = inner.Add<Column>(),
            TargetLayoutGroup = Box(10, 10).Add<Column>(), direction = LayoutFillUpSizeDirection.Top, offset = -10,
        };
        rect.Add(helper);
        helper.Refresh();
        game.Frames(2);
        Assert.Equal((pushed, own),
            (helper.TargetLayoutGroup.Padding.Top, helper.targetFillUpRectLayoutGroup.Padding.Top));
    }

    [Fact]
    public void Children_stand_side_by_side_and_shrink_within_limits()
    {
        var row = Box(10, 30);
        foreach (var width in new[] { 100, 50, 80 }) Box(width, 5, row);
        var group = row.Add<AutoHorizontalLayoutGroup>();
        (group.spacing, group.resizeParentWidth) = (10, true);
        group.UpdateLayout();
        Assert.Equal([0, 110, 170], row.Children.ToArray().Select(static c => c.AnchoredPosition.X));
        // The spacing counts after the last child as well: 230 + 3 * 10 = 260.
        Assert.Equal(260, row.Width);

        var parent = Box(320, 10);
        foreach (var width in new[] { 450, 360, 100 }) Box(width, 5, parent);
        var scaler = parent.Add<ChildScaler>();
        scaler.SidePadding = 10;
        scaler.UpdateScale();
        // At these scales 450 becomes 270 and 360 becomes 288, both within the parent's 320 less
        // 10 a side. The child of 100 fits already and is not enlarged.
        Assert.Equal([0.6f, 0.8f, 1f], parent.Children.ToArray().Select(static c => MathF.Round(c.LocalScale.X, 3)));
    }

    [Fact]
    public void Phones_keep_their_notch_free()
    {
        using var phone = new Kit.TestGame(2960, 1440);
        // Set before the components are added, because the checks down to the padding run without
        // a frame: each component must apply the safe area as soon as it is added.
        DeviceScreen.Sim = SimDevice.Pixel3XL_LSR;
        var canvas = new SceneObject("canvas").Add<Canvas>();
        canvas.ScaleFactor = 3;
        var inner = new SceneObject("inner", canvas.Object);
        inner.Fill();
        inner.Add<QVSSafeArea>();
        Assert.Equal(171f / 2960, inner.AnchorMin.X, 0.001f);

        var behind = new SceneObject("behind", canvas.Object);
        behind.Fill();
        behind.Add(new QVSInvertedSafeArea { InverseLeft = true, InverseRight = true });
        // The notch of 171 pixels is 57 units at a scale of 3. The object reaches that far out on
        // the left, but stays put on the right, where nothing is cut off.
        Assert.Equal(-57, behind.OffsetMin.X, 0.01f);
        Assert.Equal(0, behind.OffsetMax.X, 0.01f);

        var padding = new SafeAreaPadding { layoutGroup = inner.Add<Row>(), extraPadding = new Edges(4) };
        inner.Add(padding);
        // The left side adds the notch to the extra padding: 57 + 4 = 61.
        Assert.Equal(new Edges(61, 4, 4, 4), padding.layoutGroup.Padding);
        DeviceScreen.Sim = SimDevice.None;
        phone.Frame();
        Assert.Equal(new Edges(4), padding.layoutGroup.Padding);
        Assert.Equal((Vector2.Zero, Vector2.One), (inner.AnchorMin, inner.AnchorMax));
    }

    /// <summary>
    /// The scale moves in steps that include halves, and even a width of 0 gives 1.
    /// </summary>
    [Theory]
    [InlineData(480, 1)]
    [InlineData(1200, 2)]
    [InlineData(100, 1)]
    [InlineData(0, 1)]
    [InlineData(1080, 1.5f)]
    [InlineData(2400, 3)]
    public void The_canvas_scales_in_steps(float width, float scale) =>
        Assert.Equal(scale, new CanvasResolutionSetting().ScaleFor(width));

    /// <summary>
    /// Both sides of the window count. At a width of 1920, a height of 700 instead of 1080 lowers
    /// the scale from 3 to 2; at a height of 600, a width of 820 instead of 2560 lowers it from 1.5
    /// to 1.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 3)]
    [InlineData(1920, 700, 2)]
    [InlineData(1200, 675, 2)]
    [InlineData(2560, 600, 1.5f)]
    [InlineData(820, 600, 1)]
    public void A_small_window_takes_a_smaller_scale(float width, float height, float scale) =>
        Assert.Equal(scale, Canvas.ScaleFor(new Vector2(width, height)));

    [Fact]
    public void Texts_fit_their_frames_after_a_change_of_size()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.ScaleFactor = 2;
        var row = new SceneObject("row", canvas.Object);
        row.Add<Row>();
        var label = new SceneObject("label", row).Add<Label>();
        label.Text = "Commander";
        game.Frame();
        canvas.ScaleFactor = 1;
        game.Frame();
        // Infinite width asks for the size of the text on one line. The row has to be laid out
        // again although only the scale changed, not the text.
        Assert.Equal(label.NaturalSize(float.PositiveInfinity).X, row.Width, 0.01f);
    }

    [Fact]
    public void The_keyboard_raises_the_panel_and_lets_it_down()
    {
        var panel = Box(200, 100);
        var label = new SceneObject("label", panel).Add<Label>();
        var field = new InputField { Label = label };
        panel.Add(field);
        var moved = Box(10, 10).Add<KeyboardAjustAction>();
        (moved.usingPosition, moved.Position) = (true, new Vector2(7, 7));
        panel.Add(new KeyboardAdjuster { panel = panel, inputField = field, actions = [moved] });
        var before = panel.OffsetMin;
        DeviceScreen.KeyboardHeightRatio = 0.4f;
        game.Frame();
        field.Focus();
        game.Frame();
        Assert.Equal((before with { Y = 40 }, new Vector2(7)), (panel.OffsetMin, moved.Object.AnchoredPosition));
        // The keyboard's height stays at 0.4, so it is the lost focus alone that brings the panel
        // and the moved object back.
        PointerRouter.Current.Selected = null;
        game.Frame();
        Assert.Equal((before, Vector2.Zero), (panel.OffsetMin, moved.Object.AnchoredPosition));
    }
}
