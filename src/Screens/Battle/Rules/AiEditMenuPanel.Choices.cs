/*
 * Fills the rule editor's selection list, either with groups of conditions, one of them open, or
 * with the actions that suit the chosen condition. A tap changes condition, action or open, then
 * rebuilds the list from those fields and calls Refresh, so the buttons hold no state of their
 * own. Each rebuild empties the containers first and scrolls last, once the new buttons exist. The
 * actions depend on the condition, so ShowActions may only run when one is chosen; ShowAISetupMenu
 * sees to that.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What can be chosen: groups of conditions, one of them open, or actions.</summary>
public sealed partial class AiEditMenuPanel
{
    private const float Faint = 0.75f, Margin = 2;

    /// <summary>A rule without a condition.</summary>
    private const int AlwaysCondition = 1;

    /// <summary>The rule that lessons make: repair what is damaged.</summary>
    private const int LessonCondition = 33, LessonAction = 29;

    public ScrollArea selectionsPanel = null!;
    public SceneObject leftContainer = null!;
    public SceneObject selectedContainer = null!;
    public SceneObject selectedPlace = null!;
    public SceneObject innerContainer = null!;
    public SceneObject rightContainer = null!;
    public Template buttonTemplate = null!;

    /// <summary>
    /// Null while no group is open. Both halves must match for a group to count as open, and
    /// IsConditionSeen compares the chosen condition with the same pair.
    /// </summary>
    private (ConditionTypeCategory Category, ConditionTypeParameter Parameter)? open;

    /// <param name="isOpened">Whether the tab has just opened, and shows its beginning.</param>
    private void ShowConditions(bool isOpened = false)
    {
        ResetButtonContainers(isOpen: open != null);
        // This condition belongs to no group, so it stands before them all. If the design is
        // unknown, its button is left out.
        if (AIManager.GetConditionTypeByID(AlwaysCondition) is { } always)
            Add(leftContainer, Owner.GetConditionTypeName(always), AIButtonType.Default, condition == always,
                () => SelectAISelection(always));
        // The open group splits the others. With groups A, B and C and B open, A goes left, B to
        // selectedPlace and C right; with none open, all three go left.
        var list = leftContainer;
        foreach (var pair in choices.Categories)
        {
            var isOpen = open == pair;
            Add(isOpen ? selectedPlace : list, CategoryTexts.Of(pair.Category, pair.Parameter),
                AIButtonTypes.Of(pair.Category), isOpen, () => SelectAIConditionCategory(pair));
            if (isOpen) list = rightContainer;
        }
        if (open is not { } shown)
        {
            // Closing a group also ends here, but with isOpened false, so the list stays where the
            // player had scrolled it.
            if (isOpened) selectionsPanel.Offset = selectionsPanel.Offset with { X = 0 };
            return;
        }
        foreach (var each in choices.Conditions(shown.Category, shown.Parameter))
        {
            var button = Add(innerContainer, Owner.GetConditionTypeName(each),
                AIButtonTypes.Of(each.ConditionTypeCategory), condition == each, () => SelectAISelection(each));
            if (each.ConditionTypeId == LessonCondition && IsLesson(TutorialStep.TapNewCommand))
                TutorialObject.Mark(button, TutorialStep.TapAICondition);
        }
        SnapTo(selectedContainer);
    }

    /// <summary>
    /// Opens a group; a second tap closes it. A chosen condition is forgotten if the group has neither its category nor
    /// its parameter.
    /// </summary>
    private void SelectAIConditionCategory((ConditionTypeCategory Category, ConditionTypeParameter Parameter) pair)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // One shared half is enough to keep the condition: your ship's HP survives a tap on your
        // room's HP. The confirm button still stays disabled until the condition's own group is
        // open again, because IsConditionSeen asks for both halves.
        if (condition != null && condition.ConditionTypeCategory != pair.Category
                && condition.ConditionTypeParameter != pair.Parameter)
            condition = null;
        open = open == pair ? null : pair;
        ShowConditions();
        Refresh();
    }

    /// <summary>An action that doesn't go with the condition any more is forgotten.</summary>
    private void ShowActions()
    {
        var place = selectionsPanel.Offset;
        ResetButtonContainers(isOpen: false);
        // False sorts before true, so the Target actions come last. Actions with the same look
        // keep the order in which RuleChoices gave them, as LINQ's sort is stable.
        var all = choices.Actions(condition!)
            .OrderBy(static each => each.ActionTypeCategory == ActionTypeCategory.Target).ThenBy(AIButtonTypes.Of)
            .ToList();
        // ShowAISetupMenu stores settled only after this, so a forgotten action can't remain among
        // the choices to be sent.
        if (action != null && !all.Contains(action)) action = null;
        SceneObject? chosen = null;
        foreach (var each in all)
        {
            var button = Add(leftContainer, Owner.GetActionTypeName(each), AIButtonTypes.Of(each), action == each,
                () => SelectAISelection(each));
            if (action == each) chosen = button;
            if (each.ActionTypeId != LessonAction || !IsLesson(TutorialStep.ConfirmAICondition)) continue;
            // The lesson's button is scrolled into view even if no action has been chosen yet.
            chosen = button;
            TutorialObject.Mark(button, TutorialStep.TapAIAction);
        }
        if (chosen != null) SnapTo(chosen);
        else selectionsPanel.Offset = place with { X = 0 };
    }

    private static bool IsLesson(TutorialStep step) =>
        TutorialManager.tutorialing && TutorialManager.currentStep == step;

    private void ResetButtonContainers(bool isOpen)
    {
        foreach (var list in (SceneObject[])[leftContainer, selectedPlace, innerContainer, rightContainer])
            list.DestroyChildren();
        rightContainer.Active = isOpen;
        selectedContainer.Active = isOpen;
        var alpha = isOpen ? Faint : 1;
        rightContainer.GetOrAdd<OpacityGroup>().Alpha = alpha;
        leftContainer.GetOrAdd<OpacityGroup>().Alpha = alpha;
    }

    /// <summary>Scrolls until the target is in view.</summary>
    private void SnapTo(SceneObject target)
    {
        var content = selectionsPanel.ContentObject;
        var seen = selectionsPanel.Object.Size.X;
        var edge = target.ToWorldPoint(new(target.Rect.X, 0, 0));
        // Measured from the content's own left edge, so that it can be compared with the scroll
        // offset.
        var left = content.ToLocalPoint(new(edge.X, edge.Y)).X - content.Rect.X;
        var now = selectionsPanel.Offset.X;
        // With an offset of 100 and a width of 300, 100 to 400 is in view. A target from 380 to
        // 430 sticks out, so the offset becomes 378, or the end of the range if that is less.
        if (left >= now && left + target.Size.X <= now + seen) return;
        // The list begins with the target's left edge, so that whole columns are seen.
        selectionsPanel.Offset = new(Math.Clamp(left - Margin, 0, selectionsPanel.Range.X), 0);
    }

    private SceneObject Add(SceneObject list, string text, AIButtonType look, bool isChosen, Action click)
    {
        var button = buttonTemplate.Make<AIEditButton>(list);
        button.Show(text, look, isChosen, click);
        return button.Object;
    }
}
