using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class LayoutTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Wraps like a text: this many letters of 10 by 10 units.</summary>
    private sealed class Letters : Component, IMeasured
    {
        private int count;
        public int Count
        {
            get => count;
            set
            {
                count = value; Object?.Components.OfType<Letters>().Single().Object.Get<LayoutGroup>()
                ?.Rebuild(); Changed();
            }
        }
        public bool Stretches => true;
        public float SmallestWidth => 0;
        private void Changed() => Object?.Parent?.Get<LayoutGroup>()?.Rebuild();
        public Vector2 NaturalSize(float width)
        {
            var perLine = Math.Max(1, (int)Math.Min(count, width / 10));
            return new Vector2(perLine * 10, (count + perLine - 1) / perLine * 10);
        }
    }

    private static SceneObject Sized(SceneObject parent, float width, float height) =>
        new("sized", parent) { SizeDelta = new(width, height) };

    private static Letters Text(SceneObject parent, int count)
    {
        var text = new Letters { Count = count };
        new SceneObject("text", parent).Add(text);
        return text;
    }

    private static Rect Place(SceneObject thing)
    {
        var parent = thing.Parent!;
        var corner = thing.ToWorldPoint(new(thing.Rect.X, thing.Rect.YMax, 0)) - parent.ToWorldPoint(new(parent.Rect.X,
            parent.Rect.YMax, 0));
        return new Rect(corner.X, -corner.Y, thing.Width, thing.Height);
    }

    [Fact]
    public void A_column_fits_its_content_and_wraps_texts()
    {
        var panel = new SceneObject("panel") { Width = 120 };
        var column = panel.Add<Column>();
        (column.Padding, column.Gap) = (new Edges(10), 5);
        var text = Text(panel, 15).Object;
        var button = Sized(panel, 40, 20);

        Assert.Equal(new Rect(10, 10, 100, 20), Place(text));
        Assert.Equal(new Rect(10, 35, 40, 20), Place(button));
        Assert.Equal(65, panel.Height);
    }

    [Fact]
    public void A_row_shares_out_the_room_that_is_left_and_shrinks_texts()
    {
        var panel = new SceneObject("panel") { SizeDelta = new(200, 40) };
        var row = panel.Add<Row>();
        row.Gap = 10;
        row.Align = Alignment.MiddleCenter;
        var icon = Sized(panel, 20, 20);
        var text = Text(panel, 5).Object;
        text.GetOrAdd<LayoutElement>().Grow = 1;

        Assert.Equal(new Rect(0, 10, 20, 20), Place(icon));
        Assert.Equal(new Rect(30, 0, 170, 40), Place(text));
        text.Get<LayoutElement>()!.Remove();
        Assert.Equal(new Rect(60, 10, 20, 20), Place(icon));
        panel.Width = 60;
        Assert.Equal(30, text.Width);
        Assert.Equal(20, icon.Width);
    }

    [Fact]
    public void In_a_crowded_row_texts_give_way_to_buttons()
    {
        var panel = new SceneObject("panel") { SizeDelta = new(100, 40) };
        panel.Add<Row>();
        var sentence = Text(panel, 10).Object;
        var button = new SceneObject("button", panel);
        button.Add<Row>().KeepsWidth = true;
        var word = Text(button, 6).Object;

        Assert.Equal((40f, 60f), (MathF.Round(sentence.Width), word.Width));
        button.Width = 30;
        Assert.Equal((70f, 30f), (MathF.Round(sentence.Width), word.Width));
    }

    [Fact]
    public void Nested_groups_follow_each_other()
    {
        var panel = new SceneObject("panel") { Width = 100 };
        panel.Add<Column>();
        var rowObject = new SceneObject("row", panel);
        rowObject.Add<Row>().Align = Alignment.UpperRight;
        var text = Text(rowObject, 4);
        var below = Sized(panel, 10, 10);

        Assert.Equal(new Rect(60, 0, 40, 10), Place(text.Object));
        text.Count = 12;
        Assert.Equal(new Rect(0, 0, 100, 20), Place(text.Object));
        Assert.Equal(20, Place(below).Y);
        Assert.Equal(30, panel.Height);
    }

    [Fact]
    public void Replaced_children_are_laid_out_in_the_same_frame()
    {
        var panel = new SceneObject("panel") { SizeDelta = new(100, 100) };
        panel.Add<Column>();
        for (var i = 0; i < 3; i++) Sized(panel, 10, 10);
        game.Frame();
        panel.DestroyChildren();
        Sized(panel, 10, 10);
        var last = Sized(panel, 10, 10);
        Assert.Equal(10, Place(last).Y);
    }

    [Fact]
    public void Hidden_ignored_and_bare_objects_are_skipped_and_a_group_switched_off_keeps_its_result()
    {
        var panel = new SceneObject("panel") { SizeDelta = new(100, 100), Active = false };
        var column = panel.Add<Column>();
        Sized(panel, 10, 10).Active = false;
        Sized(panel, 10, 10).GetOrAdd<LayoutElement>().Ignore = true;
        _ = new SceneObject("holder", panel);
        var shown = Sized(panel, 10, 10);
        Assert.Equal(0, Place(shown).Y);

        column.Enabled = false;
        Sized(panel, 10, 30).SetFirst();
        Assert.Equal(0, Place(shown).Y);
        column.Enabled = true;
        Assert.Equal(30, Place(shown).Y);
    }

    [Fact]
    public void A_grid_fills_its_rows()
    {
        var panel = new SceneObject("panel") { Width = 100 };
        var grid = panel.Add<Tiles>();
        (grid.CellSize, grid.Gap) = (new(30, 20), new(5, 5));
        var cells = Enumerable.Range(0, 5).Select(_ => Sized(panel, 1, 1)).ToArray();
        Assert.Equal(new Rect(0, 25, 30, 20), Place(cells[3]));
        Assert.Equal(45, panel.Height);
        grid.Constraint = GridConstraint.FixedColumns;
        grid.Count = 2;
        Assert.Equal(new Rect(35, 25, 30, 20), Place(cells[3]));
        Assert.Equal(70, panel.Height);
    }

    [Fact]
    public void Stretched_groups_follow_a_resized_window()
    {
        var canvasObject = new SceneObject("canvas");
        var canvas = canvasObject.Add<Canvas>();
        canvas.ScaleFactor = 2;
        var panel = new SceneObject("panel", canvasObject);
        panel.Fill();
        panel.Add<Row>();
        var text = Text(panel, 3).Object;
        text.GetOrAdd<LayoutElement>().Grow = 1;
        Assert.Equal(640, text.Width);

        (game.Window.Width, game.Window.Height) = (1900, 1000);
        game.Frame();
        Assert.Equal(950, text.Width);
        Assert.Equal(new Vector3(950, 500, 0), canvasObject.Position);
    }
}
