using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One rule in the menu. Its grip drags it to another place.</summary>
public sealed class AIMenuSelection : Component
{
    private static readonly Color Lifted = Color.Of(160, 235, 255);

    public Label conditionText = null!;
    public Label actionText = null!;
    public Button deleteButton = null!;
    public SceneObject moveButton = null!;

    private AIMenuPanel aiMenu = null!;
    private int index, origin = -1;

    public void Show(AIMenuPanel menu, RuleOwner owner, int place, bool mayEdit)
    {
        (aiMenu, index) = (menu, place);
        conditionText.Text = $"{place + 1}. {owner.ConditionOf(owner.Rules[place])}";
        actionText.Text = owner.ActionOf(owner.Rules[place]);
        deleteButton.Object.Active = moveButton.Active = mayEdit;
        Object.Get<Button>()!.Interactable = mayEdit;
        var grip = moveButton.GetOrAdd<PointerEvents>();
        grip.On(PointerKind.BeginDrag).Add(this, _ => Lift());
        grip.On(PointerKind.Drag).Add(this, pointer => Follow(pointer.Position));
        grip.On(PointerKind.EndDrag).Add(this, _ => Drop());
    }

    private void Lift()
    {
        origin = Object.SiblingIndex;
        Object.Get<Image>()!.Color = Lifted;
    }

    /// <summary>The row takes the place of the one under the pointer.</summary>
    private void Follow(Vector2 pointer)
    {
        if (origin < 0 || Object.Parent is not { } list) return;
        for (var i = 0; i < list.Children.Count; i++)
        {
            var row = list.Children[i];
            var (low, high) = (row.ToWorldPoint(new Vector3(row.Rect.X, row.Rect.Y, 0)).Y, row.ToWorldPoint(new Vector3(row.Rect.XMax, row.Rect.YMax, 0)).Y);
            if (row == Object || pointer.Y < low || pointer.Y > high) continue;
            Object.SiblingIndex = i;
            return;
        }
    }

    /// <summary>From here on it stays where it was dropped, whatever the pointer does.</summary>
    private void Drop()
    {
        if (origin < 0) return;
        var from = origin;
        origin = -1;
        Object.Get<Image>()!.Color = Color.White;
        aiMenu.MoveAICommand(from, Object.SiblingIndex);
    }

    private void SelectCondition() => aiMenu.AIConditionSelectionClicked(index);
    private void SelectAction() => aiMenu.AIActionSelectionClicked(index);
    private void DeleteAction() => aiMenu.DeleteAICommand(index);
}
