using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// Shows a scroll area's position, and moves it. While everything fits, there is no bar, and the content takes its
/// room.
/// </summary>
public sealed class ScrollBar : Component, IPointerTarget
{
    private bool isNeeded = true;

    /// <summary>What the bar adds to the content's width while it is shown: less than 0.</summary>
    private float room;

    /// <summary>How far from the thumb's middle the pointer holds it, as a share of the bar.</summary>
    private float grip;

    /// <summary>The area that is scrolled; if not set, the one that the bar is on.</summary>
    public ScrollArea? Area { get; set; }
    public SceneObject Thumb { get; set; } = null!;
    public bool IsHorizontal { get; set; }

    /// <summary>The smallest share of the bar that a thumb takes.</summary>
    public float MinThumb { get; set; } = 0.08f;

    public bool FollowsAtOnce => true;

    public bool Takes(PointerKind kind) => kind is PointerKind.Down or PointerKind.BeginDrag or PointerKind.Drag;

    public void Handle(PointerKind kind, PointerEvent pointer)
    {
        if (!Area.IsAlive() || kind == PointerKind.BeginDrag) return;
        Area.StopMovement();
        var rect = Object.Rect;
        var local = Canvas.PointOn(Object, pointer.Position);
        var at = IsHorizontal ? (local.X - rect.X) / rect.Width : (local.Y - rect.Y) / rect.Height;
        var thumb = ThumbShare();
        if (kind == PointerKind.Down)
        {
            // A press on the thumb only takes hold of it. A press beside it moves it there.
            var fromMiddle = at - ThumbStart(thumb) - thumb / 2;
            var isHeld = Math.Abs(fromMiddle) <= thumb / 2;
            grip = isHeld ? fromMiddle : 0;
            if (isHeld) return;
        }
        var share = thumb >= 1 ? 0 : Math.Clamp((at - grip - thumb / 2) / (1 - thumb), 0, 1);
        if (IsHorizontal) Area.HorizontalPosition = share;
        else Area.VerticalPosition = share;
    }

    protected override void OnCreated()
    {
        Area = Area.OrNull() ?? Object.GetAbove<ScrollArea>();
        if (!IsHorizontal && Area.IsAlive() && Area.ContentObject.IsAlive() && IsWide(Area.ContentObject))
            room = Area.ContentObject.SizeDelta.X;
    }

    protected override void OnLateFrame()
    {
        if (!Area.IsAlive()) return;
        var thumb = ThumbShare();
        var isLarger = thumb < 1;
        if (isNeeded != isLarger) Show(isLarger);
        var start = ThumbStart(thumb);
        if (IsHorizontal) Thumb.SetAnchors(new Vector2(start, 0), new Vector2(start + thumb, 1));
        else Thumb.SetAnchors(new Vector2(0, start), new Vector2(1, start + thumb));
    }

    private void Show(bool show)
    {
        isNeeded = show;
        Thumb.Active = show;
        if (Get<Graphic>() is { } groove) groove.Enabled = show;
        // Only the width changes: the height still follows the content.
        var content = Area!.ContentObject;
        if (room != 0 && IsWide(content)) content.Width += (show ? room : 0) - content.SizeDelta.X;
    }

    private static bool IsWide(SceneObject thing) => thing.AnchorMin.X != thing.AnchorMax.X;

    private float ThumbShare()
    {
        var (seen, all) = (Area!.Object.Size, Area.ContentObject.Size);
        var share = IsHorizontal ? seen.X / Math.Max(1, all.X) : seen.Y / Math.Max(1, all.Y);
        return Math.Clamp(share, MinThumb, 1);
    }

    private float ThumbStart(float thumb) =>
        Math.Clamp((IsHorizontal ? Area!.HorizontalPosition : Area!.VerticalPosition) * (1 - thumb), 0, 1 - thumb);
}
