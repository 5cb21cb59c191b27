using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One rule in the menu. Its grip drags it to another place.</summary>
public sealed class AIMenuSelection : Component
{
    private const double ScrollInterval = 0.05, FlightTime = 0.15;
    private const float ScrollShare = 0.1f, PlaceAlpha = 0.3f, IdleAlpha = 0.45f;

    public Label conditionText = null!;
    public Label actionText = null!;
    public Label idleText = null!;
    public Button deleteButton = null!;
    public SceneObject moveButton = null!;

    private AIMenuPanel aiMenu = null!;
    private int index;

    /// <summary>The place from which the row is dragged; null while it rests.</summary>
    private int? origin;

    private Vector2 finger;
    private SceneObject? ghost;

    public void Show(AIMenuPanel menu, RuleOwner owner, int place, bool mayEdit)
    {
        aiMenu = menu;
        index = place;
        conditionText.Text = $"{place + 1}. {owner.ConditionOf(owner.Rules[place])}";
        actionText.Text = owner.ActionOf(owner.Rules[place]);
        ShowTurn(place, owner.DecidedBy(place));
        moveButton.Active = mayEdit;
        deleteButton.Object.Active = mayEdit;
        Object.Get<Button>()!.Interactable = mayEdit;
        var grip = moveButton.GetOrAdd<PointerEvents>();
        grip.On(PointerKind.BeginDrag).Add(this, Lift);
        grip.On(PointerKind.Drag).Add(this, DragMoveAction);
        grip.On(PointerKind.EndDrag).Add(this, _ => EndDragMoveAction());
    }

    /// <summary>Marks the rule while it is being written.</summary>
    public void SetHighlightColor(bool enable) => Object.Get<Button>()!.IsSelected = enable;

    /// <param name="decider">
    /// The rule that always decides instead, usually one above, or <see cref="RuleTurns.None"/>.
    /// </param>
    private void ShowTurn(int place, int decider)
    {
        var isIdle = decider != RuleTurns.None;
        idleText.Object.Active = isIdle;
        if (!isIdle) return;
        idleText.Text =
            (decider < place ? "Command {0} comes first." : "Command {0} has the last word.").Filled(decider + 1);
        conditionText.Color = conditionText.Color.WithAlpha(IdleAlpha);
        actionText.Color = actionText.Color.WithAlpha(IdleAlpha);
    }

    private void Lift(PointerEvent pointer)
    {
        origin = index;
        ghost = Object.Copy(aiMenu.Object);
        ghost.Size = Object.Size;
        ghost.Get<Button>()!.IsSelected = true;
        ghost.GetOrAdd<OpacityGroup>().CatchesPointer = false;
        Object.GetOrAdd<OpacityGroup>().Alpha = PlaceAlpha;
        DragMoveAction(pointer);
        if (FeatureManager.enableScrollViewAI) Run(ScheduleScrollAI(), "Scroll");
    }

    private void DragMoveAction(PointerEvent pointer)
    {
        if (origin is not { } from) return;
        if (Canvas.RootOf(Object) is not { } canvas) return;
        var place = SharedManager.ConvertScreenToCanvasPosition(pointer.Position, canvas);
        finger = new(place.X, place.Y);
        // The copy hangs by its grip, which stays under the finger.
        if (ghost.IsAlive()) ghost.Position += new Vector3(finger, 0) - GripOf(ghost);
        if (FeatureManager.enableScrollViewAI) TakePlace();
        else aiMenu.pages.DragMoveAICommand(from, ghost!);
    }

    private static Vector3 GripOf(SceneObject row)
    {
        var grip = row.Get<AIMenuSelection>()!.moveButton;
        return grip.ToWorldPoint(new Vector3(grip.Rect.Center, 0)) with { Z = 0 };
    }

    /// <summary>The row takes the place of the one under the finger.</summary>
    private void TakePlace()
    {
        if (Object.Parent is not { } list) return;
        for (var i = 0; i < list.Children.Count; i++)
        {
            var row = list.Children[i];
            var low = row.ToWorldPoint(new Vector3(row.Rect.X, row.Rect.Y, 0)).Y;
            var high = row.ToWorldPoint(new Vector3(row.Rect.XMax, row.Rect.YMax, 0)).Y;
            if (row == Object || finger.Y < low || finger.Y > high) continue;
            Object.SiblingIndex = i;
            return;
        }
    }

    /// <summary>Beyond an edge the list scrolls, the farther the faster.</summary>
    private IEnumerator<Wait> ScheduleScrollAI()
    {
        var view = Object.GetAbove<ScrollArea>()!;
        while (origin != null)
        {
            var at = view.Object.ToLocalPoint(finger).Y;
            var seen = view.Object.Rect;
            var beyond = Math.Clamp(at, seen.Y, seen.YMax) - at;
            if (beyond != 0)
            {
                view.Offset =
                    view.Offset with { Y = Math.Clamp(view.Offset.Y + beyond * ScrollShare, 0, view.Range.Y) };
                TakePlace();
            }
            yield return Wait.Seconds(ScrollInterval);
        }
    }

    /// <summary>Puts the dragged rule down. It stays there, whatever the pointer does afterwards.</summary>
    private void EndDragMoveAction()
    {
        if (origin is not { } from) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        origin = null;
        var target =
            FeatureManager.enableScrollViewAI ? Object.SiblingIndex : aiMenu.pages.EndDragMoveAICommand(ghost!);
        // The copy flies by itself: the server's answer may replace this row before it has landed.
        if (ghost.IsAlive()) ghost.MoveTo(Object.Position, FlightTime).With(Ease.QuadIn).Then(ghost.Destroy);
        ghost = null;
        Object.Get<OpacityGroup>()!.Alpha = 1;
        aiMenu.MoveAICommand(from, target);
    }

    protected override void OnDestroyed() => ghost.OrNull()?.Destroy();

    private void SelectCondition() => aiMenu.AIConditionSelectionClicked(index);
    private void SelectAction() => aiMenu.AIActionSelectionClicked(index);
    private void DeleteAction() => aiMenu.DeleteAICommand(index);
}
