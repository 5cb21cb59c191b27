using System.Numerics;

namespace Quorvane.Engine;

// Each side gets its length from one of four sources: the content, as long as nothing else decides; the parent, where
// the anchors are apart; code or a template that sets it; or a layout group that places its children.
public sealed partial class SceneObject
{
    private bool widthIsSet;
    private bool heightIsSet;
    private bool widthIsPlaced;
    private bool heightIsPlaced;
    private Vector2 sizeDelta;
    /// <summary>The size from a layout: the parent's group, or its own for an object that fits its content.</summary>
    private Vector2 given;
    private Vector2 size;
    private bool sizeIsStale = true;

    /// <summary>The size beyond what the anchors span: with both anchors at one point, the size itself.</summary>
    public Vector2 SizeDelta
    {
        get => Size - Spanned();
        set
        {
            if (widthIsSet && heightIsSet && sizeDelta == value) return;
            widthIsSet = true;
            heightIsSet = true;
            sizeDelta = value;
            SizeSet();
        }
    }

    public Vector2 Size
    {
        get
        {
            world.Layout.Settle(this);
            return SizeUnsettled();
        }
        set => SizeDelta = value - Spanned();
    }

    public float Width
    {
        get => Size.X;
        set
        {
            var delta = value - Spanned().X;
            if (widthIsSet && sizeDelta.X == delta) return;
            widthIsSet = true;
            sizeDelta.X = delta;
            SizeSet();
        }
    }

    public float Height
    {
        get => Size.Y;
        set
        {
            var delta = value - Spanned().Y;
            if (heightIsSet && sizeDelta.Y == delta) return;
            heightIsSet = true;
            sizeDelta.Y = delta;
            SizeSet();
        }
    }

    /// <summary>Lets the content decide the size again, as it does until one is set.</summary>
    public void SetNaturalSize()
    {
        widthIsSet = false;
        heightIsSet = false;
        sizeDelta = default;
        ContentChanged();
    }

    /// <summary>The length that code or a template set for a side; null if neither did.</summary>
    internal float? FixedLength(bool horizontal)
    {
        var isSet = horizontal ? widthIsSet : heightIsSet;
        if (!isSet) return null;
        return horizontal ? sizeDelta.X + Spanned().X : sizeDelta.Y + Spanned().Y;
    }

    internal bool FitsContent(bool horizontal) => horizontal
        ? !widthIsSet && !widthIsPlaced && anchorMin.X == anchorMax.X
        : !heightIsSet && !heightIsPlaced && anchorMin.Y == anchorMax.Y;

    internal Vector2 SizeUnsettled()
    {
        if (!sizeIsStale) return size;
        size = sizeDelta + Spanned();
        if (widthIsPlaced) size.X = given.X;
        else if (FitsContent(horizontal: true))
            size.X = group is { Enabled: true } ? given.X : LayoutSizes.Preferred(this, horizontal: true);
        if (heightIsPlaced) size.Y = given.Y;
        else if (FitsContent(horizontal: false))
            size.Y = group is { Enabled: true } ? given.Y : LayoutSizes.Preferred(this, horizontal: false, size.X);
        sizeIsStale = false;
        return size;
    }

    /// <summary>A group places one side of a child, counted from the lower left corner of its own rectangle.</summary>
    internal void PlaceByGroup(bool horizontal, float start, float length)
    {
        var corner = -parent!.pivot * parent.SizeUnsettled();
        var before = at.Anchored;
        if (horizontal)
        {
            widthIsPlaced = true;
            at.Anchored.X = corner.X + start + length * pivot.X - AnchorPoint().X;
        }
        else
        {
            heightIsPlaced = true;
            at.Anchored.Y = corner.Y + start + length * pivot.Y - AnchorPoint().Y;
        }
        Give(horizontal, length);
        if (before != at.Anchored) Moved();
    }

    /// <summary>Takes a length that a layout worked out.</summary>
    internal void Give(bool horizontal, float length)
    {
        if (horizontal) given.X = length;
        else given.Y = length;
        if (!sizeIsStale && (horizontal ? size.X : size.Y) == length) return;
        sizeIsStale = true;
        RectangleChanged(resized: true);
    }

    /// <summary>Content or layout of this object may want another size.</summary>
    internal void ContentChanged()
    {
        world.Layout.ContentChanged(this);
        InvalidateFittedSize();
    }

    internal bool layoutIsStale;

    internal void InvalidateFittedSize()
    {
        if (FitsContent(horizontal: true) || FitsContent(horizontal: false)) InvalidateSize();
    }

    /// <summary>No group above places this object any more.</summary>
    private void LeaveGroup()
    {
        widthIsPlaced = false;
        heightIsPlaced = false;
    }

    private Vector2 Spanned() => anchorMin == anchorMax ? default : (anchorMax - anchorMin) * ParentSize();

    private void SizeSet()
    {
        // A group that is on will place it again.
        LeaveGroup();
        world.Layout.ContentChanged(this);
        InvalidateSize();
    }

    private void InvalidateSize()
    {
        world.Layout.SizeChanged(this);
        if (sizeIsStale) return;
        sizeIsStale = true;
        RectangleChanged(resized: true);
    }

    /// <summary>Children are where the rectangle's edges and its pivot put them.</summary>
    private void RectangleChanged(bool resized)
    {
        for (var i = 0; i < childCount; i++)
        {
            var child = children[i];
            child.Moved();
            if (resized && child.anchorMin != child.anchorMax) child.InvalidateSize();
        }
    }
}
