/*
 * Supplies two example pages, one with a shelf of items in several sizes and a carousel, the other
 * with a small upgrade tree. Each scenario overrides Fill and looks up its widgets in the page by
 * name. The tree page builds its nodes in code and hands the root to ExampleTreeLayout, which
 * makes an object for each node, places them and draws the connecting lines.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed class TabsAndShelf() : ListScenario("Tabs")
{
    protected override void Fill(SceneObject page)
    {
        var shelf = Part<DynamicStoreLayoutGroup>(page, "shelf");
        foreach (var (width, height) in new[] { (2, 2), (1, 1), (1, 1), (2, 1), (2, 1), (1, 1), (1, 1) })
        {
            var item = Templates.Current.Get("Lists/ShelfItem").Make(shelf.Object);
            item.GetBelow<Label>()!.Text = $"{width} x {height}";
            item.GetOrAdd<LayoutElement>().FlexibleWidth = width;
            item.Get<LayoutElement>()!.FlexibleHeight = height;
        }
        shelf.ForceUpdateLayout();
        Part<FocusedScrollSelector>(page, "carousel").Initialize(2);
    }
}

public sealed class UpgradeTree() : ListScenario("Tree")
{
    protected override void Fill(SceneObject page)
    {
        var root = new ExampleNode("Reactor 1");
        foreach (var (name, upgrades) in new[] { ("Reactor 2", 3), ("Solar sail", 1), ("Shielded core", 2) })
        {
            var child = new ExampleNode(name);
            // Takes that many letters, so 2 gives children A and B; more than 3 would throw.
            foreach (var letter in "ABC"[..upgrades]) child.AddChild(new ExampleNode($"{name} {letter}"));
            root.AddChild(child);
        }
        Part<ExampleTreeLayout>(page, "tree").LayoutTree(root);
    }
}

public sealed class ExampleNode(string title) : GenericTree<ExampleNode>
{
    public string Title { get; } = title;
}

/// <summary>Children stand to the right of their parent, and a parent in the middle of its children.</summary>
public sealed class ExampleTreeLayout : TreeLayoutGroup<ExampleNode>
{
    public Template node = null!;

    public override void LayoutTree(GenericTree<ExampleNode> tree)
    {
        Object.DestroyChildren();
        var root = (ExampleNode)tree;
        float bottom = verticalPadding;
        root.TraverseDFS(each =>
        {
            each.nodeObject = node.Make(Object);
            each.nodeObject.GetBelow<Label>()!.Text = each.Title;
        });
        Place(root, ref bottom);
        maxTreeY = (int)bottom;
        Object.Size = new Vector2(maxTreeX, maxTreeY);
        // The base hands maxTreeX and maxTreeY to the resize delegate, so both must be set by now.
        // It also clears branchObjects, so the lines are drawn only afterwards.
        base.LayoutTree(tree);
        root.TraverseDFS(DrawBranch);
    }

    /// <summary>
    /// Places the children first, then centres the parent between the first and the last. Only
    /// leaves move next down: with nodes 20 high and a padding of 5, three leaves get the middles
    /// 15, 40 and 65, and their parent 40.
    /// </summary>
    private float Place(ExampleNode at, ref float next)
    {
        var thing = at.nodeObject!;
        var step = thing.Size + new Vector2(horizontalPadding, verticalPadding);
        float middle;
        if (at.GetChildCount() == 0)
        {
            middle = next + thing.Height / 2;
            next += step.Y;
        }
        else
        {
            var places = new List<float>();
            foreach (var child in at.children) places.Add(Place(child, ref next));
            middle = (places[0] + places[^1]) / 2;
        }
        thing.SetAnchors(new Vector2(0, 1), new Vector2(0, 1));
        // Anchored to the upper left, where y grows upwards, so the middle is negated.
        thing.AnchoredPosition = new Vector2(horizontalPadding / 2f + step.X * at.depth + thing.Width / 2, -middle);
        maxTreeX = Math.Max(maxTreeX, (int)(step.X * (at.depth + 1)));
        return middle;
    }

    /// <summary>
    /// The line runs from the parent's right edge to the child's left edge and bends halfway, so
    /// both must have been placed. The root has no parent and gets no line.
    /// </summary>
    private void DrawBranch(ExampleNode child)
    {
        if (child.parent is not { } parent) return;
        var (from, to) = (parent.nodeObject!, child.nodeObject!);
        var start = from.LocalPosition.X + from.Width / 2;
        var end = to.LocalPosition.X - to.Width / 2;
        var bend = (start + end) / 2;
        Vector2[] points =
        [
            new(start, from.LocalPosition.Y), new(bend, from.LocalPosition.Y), new(bend, to.LocalPosition.Y),
            new(end, to.LocalPosition.Y)
        ];
        branchLocations.Add(points);
        var line = new SceneObject("branch", Object);
        branchObjects.Add(line);
        line.LocalPosition = default;
        var drawn = line.Add<Polyline>();
        drawn.Thickness = 1;
        drawn.Color = Color.Of(0x7d, 0x9c, 0xc0);
        drawn.SetPoints(points);
    }
}
