/*
 * Lays out a small scrollable area on a test canvas and supplies the cells, rows and filter that
 * list tests put into it. A test gets its template from TemplateOf, calls Area for a list inside a
 * view of known size, and then runs frames on the shared game. Some of the cells keep what they
 * were told in public fields, so that a test can read it back.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Tests;

/// <summary>A canvas of 400 x 300 units, and templates from a few words.</summary>
public abstract class ListFixture : IDisposable
{
    protected readonly TestGame game = new(400, 300);
    protected readonly Hand hand;
    protected readonly SceneObject canvas = new("canvas");

    protected ListFixture()
    {
        hand = new Hand(game);
        canvas.Add<Canvas>();
    }

    public void Dispose()
    {
        game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Template TemplateOf(string xml)
    {
        // A fresh folder for each call lets every template be named Made without one overwriting
        // another.
        var folder = Path.Combine(DataFolder.Path, Guid.NewGuid().ToString("N"));
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "Made.xml"), xml);
        return new Templates(folder).Get("Made");
    }

    protected T Area<T>(float width, float height, bool vertical = true) where T : ScrollArea, new()
    {
        var view = new SceneObject("view", canvas) { Size = new Vector2(width, height) };
        // The content hangs below the view, whose size is the window onto it, and exactly one
        // direction scrolls.
        var area =
            new T { ContentObject = new SceneObject("content", view), Vertical = vertical, Horizontal = !vertical };
        view.Add<Image>();
        view.Add(area);
        return area;
    }
}

public sealed class TestCell : BasicScrollCellController<int>
{
    public int Index, Recycled;
    protected override void ShowRow(int row, int index) => Index = index;
    public override void OnRecycle() => Recycled++;
}

public sealed class TestGridCell : GridScrollCellController<int>
{
    public int Shown, Fills;
    protected override void ShowRow(int row, int index) => (Shown, Fills) = (row, Fills + 1);
}

public sealed class TestRow : EnhancedScrollCellController<int>
{
    /// <summary>
    /// Heights go 10, 15, 20 and round again, so a list that takes all rows for equally high gets
    /// its places wrong.
    /// </summary>
    protected override void UpdateUI() => Object.GetOrAdd<LayoutElement>().PreferredHeight = 10 + Row % 3 * 5;
}

public sealed class TestWords : EnhancedScrollCellController<string>
{
    protected override void UpdateUI() => Object.GetBelow<Label>()!.Text = Row;
}

public sealed class TestMoreCell : LoadMoreCellBase<int>
{
    public LoadMoreState State;
    public override void SetState(LoadMoreState state) => State = state;
}

/// <summary>Keeps even numbers while it is on.</summary>
public sealed class EvenFilter : FilterControllerBase
{
    public bool IsOn = true;
    /// <summary>
    /// While on, it returns a new list without odd numbers and without anything that isn't an int;
    /// while off, the caller gets its own list back.
    /// </summary>
    public override List<T> RunFilter<T>(List<T> items) =>
        IsOn ? items.FindAll(static i => i is int and var n && n % 2 == 0) : items;
}
