using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// A carousel: the children of a sideways scroll area are choices, and the one in its middle is the selection. Call
/// <see cref="Initialize"/> once the choices are there.
/// </summary>
public sealed partial class FocusedScrollSelector : Component
{
    private readonly List<FocusedScrollElement> elements = [];
    private bool initialized;

    /// <summary>The scroll area of this object, unless another one is named.</summary>
    public ScrollArea? scrollRect;
    public Button? leftButton;
    public Button? rightButton;

    public int initialSelectionIndex;

    /// <summary>Stepping past an end leads to the other, even without the loop.</summary>
    public bool wrapSelection;

    /// <summary>The choices follow one another without end.</summary>
    public bool infiniteLoop = true;

    /// <summary>Called with the index of the selection.</summary>
    [TemplateName("select")]
    public Signal<int> OnSelectionChanged { get; } = new();

    public int SelectedIndex { get; private set; } = -1;
    public FocusedScrollElement? SelectedElement =>
        SelectedIndex >= 0 && SelectedIndex < elements.Count ? elements[SelectedIndex] : null;
    public SceneObject? SelectedRectTransform => SelectedElement.OrNull()?.TargetRectTransform;

    public int GetCurrentSelectionIndex() => SelectedIndex;
    public FocusedScrollElement? GetCurrentSelectionElement() => SelectedElement;
    public SceneObject? GetCurrentSelectionRectTransform() => SelectedRectTransform;

    public void Initialize(int? preferredInitialSelectionIndex = null)
    {
        if (!scrollRect.IsAlive()) scrollRect = Get<ScrollArea>();
        if (!scrollRect.IsAlive()) return;
        initialized = false;
        pendingSnapOnScrollStop = false;
        isSnappingToTarget = false;
        SelectedIndex = -1;
        elements.Clear();
        foreach (var child in scrollRect.ContentObject.Children) elements.Add(child.GetOrAdd<FocusedScrollElement>());
        if (elements.Count == 0) return;

        if (infiniteLoop) scrollRect.Ends = ScrollEnds.Unrestricted;
        MeasureLoop();
        SetSelection(Math.Clamp(preferredInitialSelectionIndex ?? initialSelectionIndex, 0, elements.Count - 1),
            snapToSelection: true, forceEvent: true);
        initialized = true;
        suppressProximityFocusFrames = 2;
        forceCenterFramesRemaining = Math.Max(initialFocusStabilizationFrames, 0);
        FocusOnCurrentSelectionImmediate();
    }

    public void SetSelection(int index, bool snapToSelection, bool forceEvent)
    {
        if (elements.Count == 0)
        {
            SelectedIndex = -1;
            return;
        }
        var before = SelectedIndex;
        SelectedIndex = Math.Clamp(index, 0, elements.Count - 1);
        if (snapToSelection)
        {
            targetAnchoredX = GetAnchoredXToCenterIndex(SelectedIndex);
            isSnappingToTarget = true;
            // No snap runs during a drag, so the choice goes to the middle at once.
            if (scrollRect!.IsDragging) ContentX = targetAnchoredX;
        }
        if (before != SelectedIndex || forceEvent) OnSelectionChanged.Raise(SelectedIndex);
    }

    public void SelectNext() => Step(1);
    public void SelectPrevious() => Step(-1);

    private void Step(int by)
    {
        if (elements.Count == 0 || SelectedIndex < 0) return;
        var next = SelectedIndex + by;
        next = infiniteLoop || wrapSelection
            ? (next + elements.Count) % elements.Count
            : Math.Clamp(next, 0, elements.Count - 1);
        SetSelection(next, snapToSelection: true, forceEvent: false);
    }

    private void UpdateButtonsState()
    {
        // A single choice in a loop has no other to step to. With wrapping the buttons always stay on.
        var isEndless = wrapSelection || (infiniteLoop && elements.Count > 1);
        if (leftButton.IsAlive()) leftButton.Interactable = isEndless || SelectedIndex > 0;
        if (rightButton.IsAlive()) rightButton.Interactable = isEndless || SelectedIndex < elements.Count - 1;
    }
}
