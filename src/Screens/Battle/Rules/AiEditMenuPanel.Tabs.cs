/*
 * Paints the three tabs and the arrows between them from condition, action, currentStep and
 * settled, and changes none of these. Each step gets one colour, which its caption and the
 * neighbouring arrows share. Refresh calls RefreshAITabs first, because it then copies the tab
 * texts to the confirm panel.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The three steps: cyan is where the player is, green what is done.</summary>
public sealed partial class AiEditMenuPanel
{
    /// <summary>
    /// CaptionColorOf recognises a missing step by comparing with Ahead, so the other two must
    /// differ from it.
    /// </summary>
    private static readonly Color Current = Color.Of(41, 200, 231), Done = Color.Of(70, 208, 122),
        Ahead = Color.Of(74, 106, 148);

    public Button conditionTab = null!;
    public Label conditionCaption = null!;
    public Label conditionTabText = null!;
    public TabLineAnimator conditionLine = null!;
    public Button actionTab = null!;
    public Label actionCaption = null!;
    public Label actionTabText = null!;
    public TabLineAnimator actionLine = null!;
    public Button readyTab = null!;
    public Image readyIcon = null!;

    private void RefreshAITabs()
    {
        conditionTabText.Text = condition == null ? "" : Owner.GetConditionTypeName(condition);
        actionTabText.Text = action == null ? "" : Owner.GetActionTypeName(action);
        conditionTab.IsSelected = currentStep == CurrentAIEditStep.Condition;
        actionTab.IsSelected = currentStep == CurrentAIEditStep.Action;
        actionTab.Interactable = condition != null;
        readyTab.IsSelected = currentStep == CurrentAIEditStep.Confirm;
        // A choice changed but not yet confirmed differs from settled, which locks this tab again.
        readyTab.Interactable = IsReady;
        readyIcon.SetImageSprite(Sign(IsReady));

        var first = ColorOf(CurrentAIEditStep.Condition, condition != null);
        var second = ColorOf(CurrentAIEditStep.Action, action != null);
        var last = ColorOf(CurrentAIEditStep.Confirm, IsReady);
        conditionCaption.Color = CaptionColorOf(first);
        actionCaption.Color = CaptionColorOf(second);
        conditionLine.startColor = first;
        conditionLine.midColor = first;
        conditionLine.targetColor = second;
        actionLine.startColor = second;
        // With equal start and middle colours the arrows only begin to turn halfway. On the last
        // step they turn from the start.
        actionLine.midColor = currentStep == CurrentAIEditStep.Confirm ? last : second;
        actionLine.targetColor = last;
        // Starting and stopping both repaint the arrows at once, so the colours must be set
        // before.
        conditionLine.BeginAnimation();
        if (condition != null) actionLine.BeginAnimation();
        else actionLine.StopAnimation();
    }

    /// <summary>The words warn of what is still missing; the arrows stay quiet.</summary>
    private static Color CaptionColorOf(Color step) => step == Ahead ? Markup.Red : step;

    private Color ColorOf(CurrentAIEditStep step, bool isDone)
    {
        // The current step stays cyan even when its choice is made.
        if (step == currentStep) return Current;
        return isDone ? Done : Ahead;
    }
}
