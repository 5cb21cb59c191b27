namespace Quorvane.Engine;

/// <summary>Children side by side, from the left.</summary>
public sealed class Row : Line
{
    protected override bool IsHorizontal => true;
}

/// <summary>Children below one another, from the top.</summary>
public sealed class Column : Line
{
    protected override bool IsHorizontal => false;
}

public abstract class Line : LayoutGroup
{
    private float gap;
    private bool stretch = true;

    public float Gap { get => gap; set => Set(ref gap, value); }

    /// <summary>
    /// Texts, groups and frames without a size of their own are made as wide as the column, or as tall as the row.
    /// </summary>
    public bool Stretch { get => stretch; set => Set(ref stretch, value); }

    protected abstract bool IsHorizontal { get; }

    /// <summary>Whether the line runs in this direction.</summary>
    private bool Runs(bool horizontal) => horizontal == IsHorizontal;

    internal override float Preferred(bool horizontal)
    {
        var children = Placed();
        float sum = 0, widest = 0;
        foreach (var child in children)
        {
            var wish = LayoutSizes.Preferred(child, horizontal);
            sum += wish;
            widest = Math.Max(widest, wish);
        }
        var edges = horizontal ? Padding.Horizontal : Padding.Vertical;
        return edges + (Runs(horizontal) ? sum + gap * Math.Max(0, children.Count - 1) : widest);
    }

    internal override float Minimum(bool horizontal, bool mayKeepWidth)
    {
        var children = Placed();
        float sum = gap * Math.Max(0, children.Count - 1), widest = 0;
        foreach (var child in children)
        {
            var minimum =
                LayoutSizes.Minimum(child, horizontal, LayoutSizes.Preferred(child, horizontal), mayKeepWidth);
            sum += minimum;
            widest = Math.Max(widest, minimum);
        }
        return (horizontal ? Padding.Horizontal : Padding.Vertical) + (Runs(horizontal) ? sum : widest);
    }

    internal override void Arrange(bool horizontal)
    {
        var children = Placed();
        if (children.Count == 0) return;
        var own = Object.SizeUnsettled();
        var length = horizontal ? own.X : own.Y;
        var room = length - (horizontal ? Padding.Horizontal : Padding.Vertical);
        if (Runs(horizontal)) ArrangeAlong(children, horizontal, length, room);
        else ArrangeAcross(children, horizontal, length, room);
    }

    private void ArrangeAlong(List<SceneObject> children, bool horizontal, float length, float room)
    {
        float wished = gap * (children.Count - 1), flexible = 0;
        foreach (var child in children)
        {
            wished += LayoutSizes.Preferred(child, horizontal);
            flexible += LayoutSizes.Flexible(child, horizontal);
        }
        // Less than 0 in a crowded line.
        var rest = room - wished;
        var spare = rest < 0 ? Spare(children, horizontal, mayKeepWidth: true) : 0;
        // Half a unit too little still counts as enough.
        var mayKeepWidth = rest + spare >= -0.5f;
        if (!mayKeepWidth) spare = Spare(children, horizontal, mayKeepWidth: false);
        var grow = rest > 0 && flexible > 0 ? rest / flexible : 0;
        var shrink = rest < 0 && spare > 0 ? Math.Min(1, -rest / spare) : 0;
        var place = Start(horizontal) + (grow > 0 || rest < 0 ? 0 : rest * AlignShare(horizontal));
        foreach (var child in children)
        {
            var wish = LayoutSizes.Preferred(child, horizontal);
            wish += grow * LayoutSizes.Flexible(child, horizontal);
            if (shrink > 0) wish -= shrink * (wish - LayoutSizes.Minimum(child, horizontal, wish, mayKeepWidth));
            Put(child, horizontal, length, place, wish);
            place += wish + gap;
        }
    }

    /// <summary>The length that the children can do without.</summary>
    private static float Spare(List<SceneObject> children, bool horizontal, bool mayKeepWidth)
    {
        var spare = 0f;
        foreach (var child in children)
        {
            var wish = LayoutSizes.Preferred(child, horizontal);
            spare += wish - LayoutSizes.Minimum(child, horizontal, wish, mayKeepWidth);
        }
        return spare;
    }

    private void ArrangeAcross(List<SceneObject> children, bool horizontal, float length, float room)
    {
        foreach (var child in children)
        {
            var size = SizeAcross(child, horizontal, room);
            Put(child, horizontal, length, Start(horizontal) + (room - size) * AlignShare(horizontal), size);
        }
    }

    private float SizeAcross(SceneObject child, bool horizontal, float room)
    {
        var wish = LayoutSizes.Preferred(child, horizontal);
        if (stretch && LayoutSizes.Stretches(child, horizontal)) return room;
        // A child that is too tall for a row sticks out of it. One that is too wide for a column gets narrower, as far
        // as it can.
        if (!horizontal) return wish;
        return Math.Max(LayoutSizes.Minimum(child, horizontal, wish, mayKeepWidth: false), Math.Min(wish, room));
    }

    private float Start(bool horizontal) => horizontal ? Padding.Left : Padding.Top;

    /// <summary>Heights are counted from the top, rectangles from the bottom.</summary>
    private static void Put(SceneObject child, bool horizontal, float length, float start, float size) =>
        child.PlaceByGroup(horizontal, horizontal ? start : length - start - size, size);
}
