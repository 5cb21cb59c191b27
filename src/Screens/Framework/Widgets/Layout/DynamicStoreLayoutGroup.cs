using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// A shop's shelf: four columns of square cells, filled in blocks of two rows, each with a left and a right half. An
/// item's flexible size gives its cells: 1 x 1, 2 x 1, or 2 x 2 for a featured one, which takes a half; featured ones
/// change sides.
/// </summary>
public sealed class DynamicStoreLayoutGroup : SizeFollower
{
    /// <summary>The halves of a block, as <see cref="lastFeaturePos"/> names them.</summary>
    private static readonly Vector2 None = new(-1), Left = Vector2.Zero, Right = new(2);

    private readonly List<SceneObject> pending = [];
    private int stepXCell, stepYCell;
    private Vector2 lastFeaturePos = None;
    private bool hasDrawnFeatureThisRow;
    private float side;

    public int cellSpacing;

    /// <summary>Called after each layout.</summary>
    [NotCopied]
    public Action? layoutRecalculatedDelegate;

    public void ForceUpdateLayout() => UpdateLayout();
    public override void Refresh() => UpdateLayout();

    public void UpdateLayout()
    {
        pending.Clear();
        foreach (var child in Object.Children)
        {
            if (child.Active) pending.Add(child);
        }
        stepXCell = 0;
        stepYCell = 0;
        lastFeaturePos = None;
        hasDrawnFeatureThisRow = false;
        // Four gaps less one unit, and not the three that are there, so the shelf doesn't reach the right border.
        side = (Object.Width - (4 * cellSpacing - 1)) * 0.25f;
        StepLayout();
        Object.Height = (side + cellSpacing) * (stepYCell + 1);
        layoutRecalculatedDelegate?.Invoke();
    }

    private void StepLayout()
    {
        while (pending.Count > 0)
        {
            // The shelf has places only for items of 1x1, 2x1 and 2x2 cells.
            if (FindNext() is not { } item) return;
            pending.Remove(item);
            var element = item.Get<LayoutElement>()!;
            while (!WillItemFit(element)) SkipCell();
            Place(item, element);
            Step((int)element.FlexibleWidth, (int)element.FlexibleHeight);
        }
        // The shelf ends with a whole block. If the last item fills its block or is featured, another block follows,
        // which stays empty.
        if (stepYCell % 2 == 0) stepYCell++;
    }

    private void Place(SceneObject item, LayoutElement element)
    {
        var cells = new Vector2(element.FlexibleWidth, element.FlexibleHeight);
        item.SetAnchors(new Vector2(0, 1), new Vector2(0, 1));
        item.Pivot = new Vector2(0, 1);
        item.AnchoredPosition = new Vector2(stepXCell, -stepYCell) * (side + cellSpacing);
        item.Size = (cells - Vector2.One) * cellSpacing + cells * side;
    }

    /// <summary>The first remaining item that is this many cells wide and high.</summary>
    private SceneObject? GetNext(int width, int height) =>
        pending.Find(i => i.Get<LayoutElement>() is { } element && element.FlexibleWidth == width
            && element.FlexibleHeight == height);

    /// <summary>
    /// The item for the next free cell. Where a half begins, the featured ones come first, on the opposite side to the
    /// last one.
    /// </summary>
    private SceneObject? FindNext()
    {
        var startsBlock = stepYCell % 2 == 0;
        if (stepXCell == 0 && lastFeaturePos != Left && startsBlock && TakeFeatured(Left) is { } left) return left;
        if (stepXCell == 2 && !hasDrawnFeatureThisRow && lastFeaturePos != Right && startsBlock
                && TakeFeatured(Right) is { } right)
            return right;
        var wide = startsBlock && stepXCell is 0 or 2 ? GetNext(2, 1) : null;
        return wide ?? GetNext(1, 1) ?? GetNext(2, 1) ?? GetNext(2, 2);
    }

    /// <summary>The next featured item, if any is left. Notes which half it is in.</summary>
    private SceneObject? TakeFeatured(Vector2 half)
    {
        var found = GetNext(2, 2);
        lastFeaturePos = found != null ? half : None;
        if (found != null) hasDrawnFeatureThisRow = true;
        return found;
    }

    private bool WillItemFit(LayoutElement element) =>
        element.FlexibleWidth + stepXCell <= 4
        && (element.FlexibleHeight < 2 || (stepYCell + (int)element.FlexibleHeight) % 2 == 0);

    private void SkipCell()
    {
        stepXCell++;
        if (stepXCell < 4) return;
        if (stepYCell % 2 == 0) stepXCell = 2;
        else
        {
            stepXCell = 0;
            hasDrawnFeatureThisRow = false;
        }
        stepYCell++;
    }

    /// <summary>
    /// Goes on to the next free cell: along a row of the half, then its second row, then the other half.
    /// </summary>
    private void Step(int width, int height)
    {
        var isUpperRow = stepYCell % 2 == 0;
        stepXCell += width;
        if (stepXCell < 4 && stepXCell != 2) return;
        if (stepXCell == 2)
        {
            if (!isUpperRow)
            {
                stepYCell--;
                hasDrawnFeatureThisRow = false;
            }
            else if (height == 1)
            {
                stepXCell = 0;
                stepYCell++;
            }
            else if (pending.Count == 0) stepYCell += 2;
        }
        else if (height < 2 && isUpperRow)
        {
            stepXCell = 2;
            stepYCell++;
        }
        else
        {
            stepXCell = 0;
            stepYCell += Math.Max(1, height);
            hasDrawnFeatureThisRow = false;
        }
    }
}

/// <summary>Is as high as the shelf inside it, with room above and below.</summary>
public sealed class DynamicStoreLayoutParant : Component
{
    public int topInset;
    public int bottomInset;
    public DynamicStoreLayoutGroup childDynamicStoreLayoutGroup = null!;

    public void UpdateSize() => Object.Height = childDynamicStoreLayoutGroup.Object.Height + topInset + bottomInset;

    protected override void OnCreated() => childDynamicStoreLayoutGroup.layoutRecalculatedDelegate += UpdateSize;

    protected override void OnDestroyed() => childDynamicStoreLayoutGroup.layoutRecalculatedDelegate -= UpdateSize;
}
