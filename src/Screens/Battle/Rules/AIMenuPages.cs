using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The rules four at a time, in the place of the list that scrolls. A dragged one opens a gap where it would land.
/// </summary>
public sealed class AIMenuPages : Component
{
    private const int Seen = 4;
    private const float RowHeight = 32;
    private const double aiAnimationDuration = 0.5, PageInterval = 0.3;

    public SceneObject aiMenuSelectionsHolder = null!;
    public Image aiMenuSelectionMoveTarget = null!;
    public Button aiMenuSelectionScrollUpButton = null!;
    public Button aiMenuSelectionScrollDownButton = null!;

    private List<AIMenuSelection> aiMenuSelections = [];

    /// <summary>The first rule that is seen.</summary>
    private int topSelection;

    private const int None = -1;

    /// <summary>The dragged rule and where it would land.</summary>
    private int currentDraggingAIIndex = None, preChangingIndex = None;

    /// <summary>The number of the list's animations that are still running.</summary>
    private int aiAnimatingActionTracking;

    [LivesWithOwner] private SceneObject? held;

    private int Last => Math.Max(0, aiMenuSelections.Count - Seen);

    public void Show(List<AIMenuSelection> rows)
    {
        aiMenuSelections = rows;
        currentDraggingAIIndex = None;
        preChangingIndex = None;
        held = null;
        topSelection = Math.Min(topSelection, Last);
        foreach (var row in rows)
        {
            row.Object.SetAnchors(new(0, 1), new(1, 1));
            row.Object.Pivot = new(0.5f, 1);
            row.Object.SizeDelta = new(0, RowHeight - 1);
        }
        Arrange();
    }

    public void ShowFirst() => topSelection = 0;

    /// <param name="copy">What the hand holds; the row itself is unseen until it lands.</param>
    public void DragMoveAICommand(int index, SceneObject copy)
    {
        held = copy;
        if (currentDraggingAIIndex == None)
        {
            currentDraggingAIIndex = index;
            Run(ScrollAI(), nameof(ScrollAI));
        }
        if (aiAnimatingActionTracking > 0) return;
        var place = PlaceUnder(copy);
        if (place == preChangingIndex) return;
        preChangingIndex = place;
        Arrange();
    }

    /// <summary>Ends a drag, and returns the place where the rule was dropped.</summary>
    public int EndDragMoveAICommand(SceneObject copy)
    {
        currentDraggingAIIndex = None;
        preChangingIndex = None;
        held = null;
        return PlaceUnder(copy);
    }

    private void AIMenuScrollUp() => Turn(-1);
    private void AIMenuScrollDown() => Turn(1);

    private void Turn(int by)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        aiMenuSelectionScrollDownButton.Interactable = false;
        aiMenuSelectionScrollUpButton.Interactable = false;
        topSelection += by;
        preChangingIndex = None;
        aiMenuSelectionMoveTarget.Object.Active = false;
        for (var i = 0; i < aiMenuSelections.Count; i++)
        {
            var row = aiMenuSelections[i].Object;
            var isSeen = IsSeen(i);
            if (!isSeen && !row.Active) continue;
            var shown = row.Get<OpacityGroup>()!;
            if (!row.Active)
            {
                row.Active = true;
                // It comes in from where it was before this turn.
                row.AnchoredPosition = Slot(i + by);
                shown.Alpha = 0;
            }
            row.MoveAnchoredTo(Slot(i), aiAnimationDuration);
            if (i != currentDraggingAIIndex) shown.FadeTo(isSeen ? 1 : 0, aiAnimationDuration);
        }
        aiAnimatingActionTracking++;
        Motion.After(this, aiAnimationDuration, () =>
        {
            aiAnimatingActionTracking--;
            if (aiAnimatingActionTracking == 0) Arrange();
        });
    }

    /// <summary>The list scrolls on while a rule is held at its edge.</summary>
    private IEnumerator<Wait> ScrollAI()
    {
        while (held.IsAlive())
        {
            var y = HeightOf(held, share: 0.5f);
            var list = aiMenuSelectionsHolder;
            if (y <= HeightOf(list, share: 0) && topSelection < Last) AIMenuScrollDown();
            else if (y >= HeightOf(list, share: 1) && topSelection > 0) AIMenuScrollUp();
            yield return Wait.Seconds(PageInterval);
        }
    }

    /// <summary>Puts all rows in their places, and hides those beyond the window.</summary>
    private void Arrange()
    {
        for (var i = 0; i < aiMenuSelections.Count; i++)
        {
            var row = aiMenuSelections[i].Object;
            var place = PlaceOf(i);
            var isHeld = i == currentDraggingAIIndex;
            // The row that is being dragged stays active wherever the list goes. An inactive one would get no more
            // pointer events.
            row.Active = isHeld || IsSeen(place);
            row.AnchoredPosition = Slot(place);
            row.GetOrAdd<OpacityGroup>().Alpha = isHeld ? 0 : 1;
        }
        aiMenuSelectionScrollDownButton.Interactable = true;
        aiMenuSelectionScrollUpButton.Interactable = true;
        aiMenuSelectionScrollUpButton.Object.Active = topSelection > 0;
        aiMenuSelectionScrollDownButton.Object.Active = topSelection < Last;
        aiMenuSelectionMoveTarget.Object.Active = preChangingIndex != None;
        aiMenuSelectionMoveTarget.Object.AnchoredPosition =
            aiMenuSelectionsHolder.AnchoredPosition + Slot(preChangingIndex);
    }

    /// <summary>Rows between the dragged one and the gap make room.</summary>
    private int PlaceOf(int index)
    {
        var (from, to) = (currentDraggingAIIndex, preChangingIndex);
        if (from == None || to == None) return index;
        if (index == from) return to;
        if (index > from && index <= to) return index - 1;
        if (index < from && index >= to) return index + 1;
        return index;
    }

    private bool IsSeen(int place) => place >= topSelection && place < topSelection + Seen;

    private Vector2 Slot(int place) => new(0, -RowHeight * Math.Clamp(place - topSelection, -1, Seen));

    /// <summary>The nearest one in the window; of two the upper one.</summary>
    private int PlaceUnder(SceneObject copy)
    {
        var down = aiMenuSelectionsHolder.Rect.YMax
            - aiMenuSelectionsHolder.ToLocalPoint(new Vector2(copy.Position.X, HeightOf(copy, share: 0.5f))).Y;
        return topSelection
            + Math.Clamp((int)MathF.Ceiling(down / RowHeight) - 1, 0, Math.Min(Seen, aiMenuSelections.Count) - 1);
    }

    /// <param name="share">0 for its lower edge, 1 for the upper.</param>
    private static float HeightOf(SceneObject thing, float share) =>
        thing.ToWorldPoint(new Vector3(thing.Rect.X, thing.Rect.Y + thing.Rect.Height * share, 0)).Y;
}
