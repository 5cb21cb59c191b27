using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

// The choices move towards the middle and around the loop, and get smaller with their distance.
public sealed partial class FocusedScrollSelector
{
    private float targetAnchoredX, loopLength, averageItemSpacing = 1;
    private bool dragging, pendingSnapOnScrollStop, isSnappingToTarget;
    private int suppressProximityFocusFrames, forceCenterFramesRemaining;

    /// <summary>
    /// In each frame a snap covers this part of its remaining way, times the frame's seconds. With
    /// <see cref="keepSelectionCentered"/> the selection jumps to the middle instead.
    /// </summary>
    public float snapSpeed = 12;

    /// <summary>The selection follows the choice nearest to the middle.</summary>
    public bool updateSelectionWhileScrolling = true;
    public bool snapWhenFocusChanges;
    public bool snapOnScrollStop = true;

    /// <summary>Units a second at which scrolling counts as stopped.</summary>
    public float scrollStopVelocityThreshold = 40;

    /// <summary>The selection jumps to the middle once the player has let go and the scrolling has stopped.</summary>
    public bool keepSelectionCentered = true;

    /// <summary>Frames in which the selection is centred again, while the layout still settles.</summary>
    public int initialFocusStabilizationFrames = 3;

    public float focusedScale = 1;
    public float edgeScale;

    /// <summary>Where <see cref="edgeScale"/> is reached, as a share of half the view.</summary>
    public float visibleRangeRatio = 1;

    public void FocusOnCurrentSelectionImmediate()
    {
        if (!SelectedRectTransform.IsAlive()) return;
        targetAnchoredX = GetAnchoredXToCenterIndex(SelectedIndex);
        ContentX = targetAnchoredX;
        pendingSnapOnScrollStop = false;
        isSnappingToTarget = false;
        scrollRect!.StopMovement();
    }

    protected override void OnResized()
    {
        if (initialized) MeasureLoop();
    }

    protected override void OnLateFrame()
    {
        if (!initialized || !scrollRect.IsAlive()) return;
        var gone = elements.RemoveAll(static e => !e.IsAlive());
        if (gone > 0 || SelectedIndex < 0)
            SelectedIndex = Math.Clamp(SelectedIndex, 0, Math.Max(0, elements.Count - 1));
        if (elements.Count == 0)
        {
            initialized = false;
            SelectedIndex = -1;
            return;
        }
        FollowDrag();
        if (forceCenterFramesRemaining > 0)
        {
            forceCenterFramesRemaining--;
            MeasureLoop();
            FocusOnCurrentSelectionImmediate();
        }
        if (suppressProximityFocusFrames > 0) suppressProximityFocusFrames--;
        else if (updateSelectionWhileScrolling && !isSnappingToTarget) SelectClosestToViewportFocus();
        if (!dragging) Snap();
        WrapElementsForInfiniteLoop();
        if (keepSelectionCentered && !dragging && !pendingSnapOnScrollStop
            && MathF.Abs(ContentX - GetAnchoredXToCenterIndex(SelectedIndex)) >= 0.01f)
            FocusOnCurrentSelectionImmediate();
        UpdateElementVisuals();
        UpdateButtonsState();
    }

    private void FollowDrag()
    {
        if (dragging == scrollRect!.IsDragging) return;
        dragging = scrollRect.IsDragging;
        isSnappingToTarget = false;
        if (!dragging) SelectClosestToViewportFocus();
        pendingSnapOnScrollStop = !dragging && snapOnScrollStop;
    }

    private void Snap()
    {
        if (pendingSnapOnScrollStop && MathF.Abs(scrollRect!.Velocity.X) <= Math.Max(scrollStopVelocityThreshold, 0))
        {
            pendingSnapOnScrollStop = false;
            SetSelection(SelectedIndex, snapToSelection: true, forceEvent: false);
        }
        if (!isSnappingToTarget) return;
        var x = float.Lerp(ContentX, targetAnchoredX, Math.Clamp((float)Clock.Current.RealDelta * snapSpeed, 0, 1));
        isSnappingToTarget = MathF.Abs(x - targetAnchoredX) >= 0.05f;
        ContentX = isSnappingToTarget ? x : targetAnchoredX;
        scrollRect!.StopMovement();
    }

    private float ContentX
    {
        get => scrollRect!.ContentObject.AnchoredPosition.X;
        set =>
            scrollRect!.ContentObject.AnchoredPosition = scrollRect.ContentObject.AnchoredPosition with { X = value };
    }

    /// <summary>The middle of a choice, seen from the view.</summary>
    private float MiddleOf(int index)
    {
        var target = elements[index].TargetRectTransform;
        var middle = target.ToWorldPoint(new Vector3(target.Rect.Center, 0));
        return scrollRect!.Object.ToLocalPoint(new Vector2(middle.X, middle.Y)).X;
    }

    private float ViewMiddle => scrollRect!.Object.Rect.Center.X;

    /// <summary>Where the content stands when a choice is in the middle.</summary>
    private float GetAnchoredXToCenterIndex(int index)
    {
        var x = ViewMiddle - MiddleOf(index) + ContentX;
        return !infiniteLoop && scrollRect!.Ends == ScrollEnds.Clamped ? Math.Clamp(x, -scrollRect.Range.X, 0) : x;
    }

    private void SelectClosestToViewportFocus()
    {
        var (closest, shortest) = (0, float.MaxValue);
        for (var i = 0; i < elements.Count; i++)
        {
            var away = MathF.Abs(MiddleOf(i) - ViewMiddle);
            if (away < shortest)
            {
                closest = i;
                shortest = away;
            }
        }
        SetSelection(closest, snapToSelection: snapWhenFocusChanges && closest != SelectedIndex, forceEvent: false);
    }

    private void MeasureLoop()
    {
        loopLength = 0;
        averageItemSpacing = 1;
        if (elements.Count < 2) return;
        var places = elements.ConvertAll(static e => e.TargetRectTransform.AnchoredPosition.X);
        var span = places.Max() - places.Min();
        var gap = span / (elements.Count - 1);
        averageItemSpacing = Math.Max(gap, 1);
        loopLength = Math.Max(span + gap, 0.01f);
    }

    /// <summary>Each choice goes to the nearer side of the selection, so that the strip never ends.</summary>
    private void WrapElementsForInfiniteLoop()
    {
        if (!infiniteLoop || loopLength <= 0.01f || elements.Count < 2) return;
        var (count, start) = (elements.Count, SelectedRectTransform!.AnchoredPosition.X);
        for (var i = 0; i < count; i++)
        {
            if (i == SelectedIndex) continue;
            var away = i - SelectedIndex;
            if (away > count / 2) away -= count;
            else if (away < -(count / 2)) away += count;
            var choice = elements[i].TargetRectTransform;
            choice.AnchoredPosition = choice.AnchoredPosition with { X = start + averageItemSpacing * away };
        }
    }

    private void UpdateElementVisuals()
    {
        var range = Math.Max(visibleRangeRatio, 0.01f) * Math.Max(scrollRect!.Object.Width / 2, 1);
        var focus = MiddleOf(SelectedIndex);
        for (var i = 0; i < elements.Count; i++)
        {
            var away = Math.Clamp(MathF.Abs(MiddleOf(i) - focus) / range, 0, 1);
            elements[i].ApplyVisualState(float.Lerp(focusedScale, edgeScale, away), alpha: 1);
        }
    }
}
