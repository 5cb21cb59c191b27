using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Gives an element the width that this one leaves of their parent.</summary>
public sealed class AnchoredWidthLayout : SizeFollower
{
    public int inset;
    public SceneObject trackedRectTransform = null!;

    public override void Refresh()
    {
        if (Object.Parent is not { } parent) return;
        var room = parent.Width - inset - Object.Width;
        // Its SizeDelta.X becomes the room, by way of the width: setting SizeDelta would fix the height, too.
        trackedRectTransform.Width += room - trackedRectTransform.SizeDelta.X;
    }
}

/// <summary>Sets its active children side by side, each as high as itself.</summary>
public sealed class AutoHorizontalLayoutGroup : SizeFollower
{
    private float? lastUpdateHeight;

    public int spacing;
    public bool resizeParentWidth;
    public float pivotX;
    public float pivotY = 1;

    public void UpdateLayout()
    {
        // Already laid out, as long as the first child keeps the height that it was given.
        if (Object.Children.Count > 0 && Object.Children[0].Height == lastUpdateHeight) return;
        float x = 0;
        foreach (var child in Object.Children)
        {
            if (!child.Active) continue;
            lastUpdateHeight = Object.Height;
            child.SizeDelta = new Vector2(child.Width, Object.Height);
            child.Pivot = new Vector2(pivotX, pivotY);
            child.AnchoredPosition = new Vector2(x, 0);
            x += child.Width + spacing;
        }
        if (resizeParentWidth) Object.Width = x;
    }

    public override void Refresh() => UpdateLayout();
    protected override void OnFrame() => UpdateLayout();
}

/// <summary>Is as wide as another element, and a little more.</summary>
public sealed class ChildAutoWidth : Component
{
    public SceneObject child = null!;
    public float padding = 10;

    protected override void OnFrame() => Object.Width = child.Width + padding;
}

/// <summary>Is as wide as a text wants to be, and a little more.</summary>
public sealed class ChildAutoWidthText : Component
{
    public Label child = null!;
    public float padding = 10;
    public bool clampMinMaxWidth;
    public int minWidth;
    public int maxWidth;

    protected override void OnFrame()
    {
        var width = child.WidthOf(child.Text) + padding;
        Object.Width = clampMinMaxWidth ? Math.Clamp(width, minWidth, maxWidth) : width;
    }
}

/// <summary>The padding of the row or column on its object, in shares of the object's own size.</summary>
public sealed class PercentagePadding : SizeFollower
{
    public float leftPercentage;
    public float rightPercentage;
    public float topPercentage;
    public float bottomPercentage;

    public void UpdateLayout()
    {
        if (Get<LayoutGroup>() is not { } group) return;
        var size = Object.Size;
        group.Padding = new Edges((int)(size.X * leftPercentage), (int)(size.Y * bottomPercentage),
            (int)(size.X * rightPercentage), (int)(size.Y * topPercentage));
    }

    public override void Refresh() => UpdateLayout();
    protected override void OnEnabled() => UpdateLayout();
}

/// <summary>Keeps its children as wide as itself.</summary>
public sealed class AspectRatioFitterAdjustChildren : SizeFollower
{
    public override void Refresh()
    {
        foreach (var child in Object.Children) child.Width = Object.Width;
    }

    protected override void OnEnabled() => Refresh();
}

/// <summary>Shrinks children that are too wide, within limits.</summary>
public sealed class ChildScaler : Component
{
    private float? _lastWidth;

    public bool ForceUpdate;
    public float MaxScale = 1;
    public float MinScale = 0.6f;
    public float SidePadding;

    public void UpdateScale()
    {
        var room = Room;
        _lastWidth = room;
        if (room <= 0) return;
        foreach (var child in Object.Children)
        {
            // A child that is too wide by a tenth of the room shrinks by a tenth.
            var scale = Math.Min(MaxScale, Math.Max(MinScale, 2 - child.Width / room));
            child.LocalScale = new Vector3(scale, scale, 1);
        }
    }

    protected override void OnFrame()
    {
        if (ForceUpdate || _lastWidth != Room) UpdateScale();
    }

    private float Room => Object.Width - 2 * SidePadding;
}

/// <summary>Stays in front of its siblings.</summary>
public sealed class LastSibling : Component
{
    protected override void OnFrame() => Object.SetLast();
}
