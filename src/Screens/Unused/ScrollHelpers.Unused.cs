using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Reports, once a frame, that a view's size has changed.</summary>
public sealed class ScrollerViewport : Component
{
    private bool isDirty;

    public Signal rectDimensionsChanged { get; } = new();

    protected override void OnResized() => isDirty = true;

    protected override void OnLateFrame()
    {
        if (!isDirty) return;
        isDirty = false;
        rectDimensionsChanged.Raise();
    }
}

/// <summary>A ticker: what is longer than its area runs through it, rests at both ends and starts again.</summary>
public sealed class AutoInfiniteScroller : Component
{
    private float delayTimer, resetDelayTimer;

    public bool verticalScroll;

    /// <summary>Units in a second.</summary>
    public float scrollSpeed = 10;

    /// <summary>Seconds of rest.</summary>
    public float delay = 3;

    public void ResetPosition()
    {
        var (own, content) = (Object.Rect, Content);
        content.Pivot = verticalScroll ? new Vector2(0.5f, 0) : new Vector2(0, 0.5f);
        var slack = Vector2.Max(own.Size - content.Size, Vector2.Zero) / 2;
        var place = content.LocalPosition;
        content.LocalPosition =
            verticalScroll ? place with { Y = own.Y + slack.Y } : place with { X = own.X + slack.X };
        delayTimer = delay;
        resetDelayTimer = 0;
    }

    protected override void OnEnabled()
    {
        // This component moves the content beyond its ends, where the list would draw it back.
        Get<ScrollArea>()!.Ends = ScrollEnds.Unrestricted;
        ResetPosition();
    }

    protected override void OnFrame()
    {
        var (own, content) = (Object.Rect, Content);
        var (length, end, at) = verticalScroll
            ? (content.Height, own.YMax, content.LocalPosition.Y) : (content.Width, own.XMax, content.LocalPosition.X);
        if (length <= (verticalScroll ? own.Height : own.Width)) return;
        var passed = (float)Clock.Current.Delta;
        if (at < end - length)
        {
            if (resetDelayTimer <= 0) resetDelayTimer = delay;
            resetDelayTimer -= passed;
            if (resetDelayTimer <= 0) ResetPosition();
        }
        else if (delayTimer > 0) delayTimer -= passed;
        else content.LocalPosition -= (verticalScroll ? Vector3.UnitY : Vector3.UnitX) * scrollSpeed * passed;
    }

    private SceneObject Content => Get<ScrollArea>()!.ContentObject;
}

/// <summary>Lets a list scroll as fast as the player wants, never slower than it was made.</summary>
public sealed class ScrollSensitivityModifier : Component
{
    /// <summary>Is 1 when the speed is set, whatever a template says, and so changes nothing.</summary>
    public float BonusModifier = 1;

    protected override void OnStart()
    {
        BonusModifier = 1;
        Get<ScrollArea>()!.WheelSpeed *= Math.Max(QVSKeyBindings.ScrollSensitivityModifier * BonusModifier, 1);
    }
}

/// <summary>
/// A sheet that holds some lists. While the player drags one of them, it sinks and uncovers what lies above it, or
/// rises again.
/// </summary>
public sealed class ScrollerInsetResizer : Component
{
    private float _startingInputYPos, _startingCurrentY;

    public List<ScrollArea> referenceScrollRects = [];

    /// <summary>The raised sheet covers all of it but <see cref="minSize"/>.</summary>
    public SceneObject referenceRect = null!;
    public float minSize;
    public float maxSize;

    /// <summary>At 0 the sheet is fully raised, at 1 fully lowered.</summary>
    public float startingPosition;

    private float Y
    {
        get => Object.AnchoredPosition.Y;
        set => Object.AnchoredPosition = Object.AnchoredPosition with { Y = value };
    }

    protected override void OnStart()
    {
        FitHeight();
        Y = -(maxSize - minSize) * Math.Clamp(startingPosition, 0, 1);
        foreach (var list in referenceScrollRects) list.Scrolled.Add(this, _ => FollowDrag(list));
    }

    protected override void OnResized() => FitHeight();

    protected override void OnFrame()
    {
        if (Input.Current.ButtonWentDown(Input.LeftButton)) RememberStart();
    }

    private void FitHeight() => Object.Height = referenceRect.Height - minSize;

    private void RememberStart()
    {
        _startingCurrentY = MathF.Abs(Y);
        _startingInputYPos = Input.Current.Pointer.Y;
    }

    private void FollowDrag(ScrollArea list)
    {
        var input = Input.Current;
        if (input.Touches.Count == 0 && !input.IsButtonHeld(Input.LeftButton)) return;
        // A raised sheet sinks only once the list itself is at its start.
        if (Y == 0 && list.ContentObject.AnchoredPosition.Y > 0)
        {
            RememberStart();
            return;
        }
        var moved = (_startingInputYPos - input.Pointer.Y) / (Canvas.RootOf(Object)?.ScaleFactor ?? 1);
        Y = -Math.Clamp(moved + _startingCurrentY, 0, maxSize - minSize);
    }
}

/// <summary>A view of two sizes: small while its content fits, large once it doesn't.</summary>
public sealed class ScrollRectDynamicResizer : Component
{
    private Vector2 lastContentSize;

    public Vector2 minSize;
    public Vector2 maxSize;

    protected override void OnFrame()
    {
        var content = Get<ScrollArea>()!.ContentObject.Size;
        if (content == lastContentSize) return;
        lastContentSize = content;
        var view = Object.GetOrAdd<LayoutElement>();
        if (minSize.X > 0 && maxSize.X > 0) view.MinWidth = content.X > minSize.X ? maxSize.X : minSize.X;
        if (minSize.Y > 0 && maxSize.Y > 0) view.MinHeight = content.Y > minSize.Y ? maxSize.Y : minSize.Y;
    }
}
