using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Writes one rule: when, then what, then once more both together.</summary>
public sealed partial class AiEditMenuPanel : MenuPanel
{
    public SceneObject confirmPanel = null!;
    public Label confirmConditionText = null!;
    public Label confirmActionText = null!;
    public SceneObject descriptionPanel = null!;
    public Label descriptionText = null!;
    public Button confirmButton = null!;
    public Image confirmIcon = null!;

    private AIMenuPanel menu = null!;
    private QVAIAction? rule;
    private RuleChoices choices = null!;
    private ConditionTypeDesign? condition;
    private ActionTypeDesign? action;

    /// <summary>
    /// The choices as they were when the player last went on to another step. Only these can be sent.
    /// </summary>
    private (ConditionTypeDesign?, ActionTypeDesign?) settled;

    public CurrentAIEditStep currentStep { get; private set; }

    private RuleOwner Owner => menu.Owner;

    /// <summary>A second tap on a choice confirms it, except while the tutorial points at the button below.</summary>
    private static bool ConfirmsByTap =>
        !TutorialManager.tutorialing || TutorialManager.currentStep <= TutorialStep.EndPhase;

    /// <summary>Whether the chosen condition is among those shown.</summary>
    private bool IsConditionSeen => condition is { ConditionTypeCategory: ConditionTypeCategory.None }
        || (condition != null && open == (condition.ConditionTypeCategory, condition.ConditionTypeParameter));

    private bool IsReady => condition != null && action != null && settled == (condition, action);

    /// <param name="changed">Null for a new rule.</param>
    public void Open(AIMenuPanel from, QVAIAction? changed, CurrentAIEditStep step)
    {
        menu = from;
        rule = changed;
        choices = new RuleChoices(from.Owner);
        condition = changed?.ConditionTypeDesign;
        action = changed?.ActionTypeDesign;
        if (IsLesson(TutorialStep.TapNewCommand) && AIManager.GetConditionTypeByID(LessonCondition) is { } first)
            open = (first.ConditionTypeCategory, first.ConditionTypeParameter);
        else if (condition is { ConditionTypeCategory: not ConditionTypeCategory.None })
            open = (condition.ConditionTypeCategory, condition.ConditionTypeParameter);
        titleText.OrNull()?.Text = "Command {0}".Filled(
            (changed == null ? Owner.Rules.Count : Owner.Rules.ToList().IndexOf(changed)) + 1);
        // An older version of the game may not know the rule's condition. Then a new one is chosen first.
        ShowAISetupMenu(condition == null ? CurrentAIEditStep.Condition : step, updated: true);
    }

    /// <param name="updated">Whether the choices are kept, so that they can be sent. A tab only shows its step.</param>
    public void ShowAISetupMenu(CurrentAIEditStep step, bool updated)
    {
        if (step != CurrentAIEditStep.Condition && condition == null) return;
        currentStep = step;
        var isReady = step == CurrentAIEditStep.Confirm;
        selectionsPanel.Object.Active = !isReady;
        confirmPanel.Active = isReady;
        if (!isReady)
            TutorialTips.ShowTip(step == CurrentAIEditStep.Condition ? TutorialTip.Condition : TutorialTip.Action);
        if (step == CurrentAIEditStep.Condition) ShowConditions(isOpened: true);
        else if (step == CurrentAIEditStep.Action) ShowActions();
        if (updated) settled = (condition, action);
        // The lesson's last step is about the same button as the one before, so the button must call the guide again.
        if (isReady && IsLesson(TutorialStep.ConfirmAIAction))
            confirmButton.Object.Get<TutorialObject>()?.runCallTutorial();
        Refresh();
    }

    /// <summary>A second tap on the same choice goes on to the next step.</summary>
    private void SelectAISelection(ConditionTypeDesign chosen)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (condition == chosen && ConfirmsByTap)
        {
            ConfirmAISelection();
            return;
        }
        condition = chosen;
        if (chosen.ConditionTypeCategory == ConditionTypeCategory.None) open = null;
        if (TutorialManager.tutorialing) TutorialManager.StepComplete(TutorialStep.TapAICondition);
        ShowConditions();
        Refresh();
    }

    private void SelectAISelection(ActionTypeDesign chosen)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (action == chosen && ConfirmsByTap)
        {
            ConfirmAISelection();
            return;
        }
        action = chosen;
        if (TutorialManager.tutorialing) TutorialManager.StepComplete(TutorialStep.TapAIAction);
        if (TipFor(chosen.ActionTypeCategory) is { } tip) TutorialTips.ShowTip(tip);
        ShowActions();
        Refresh();
    }

    private static TutorialTip? TipFor(ActionTypeCategory category) => category switch
    {
        ActionTypeCategory.UseSpecialPower => TutorialTip.AbilityAI,
        ActionTypeCategory.SetItem => TutorialTip.ItemAI,
        ActionTypeCategory.SetPower => TutorialTip.PowerAI,
        _ => null,
    };

    private void Refresh()
    {
        RefreshAITabs();
        confirmButton.Interactable = currentStep == CurrentAIEditStep.Condition ? IsConditionSeen : action != null;
        confirmIcon.SetImageSprite(Sign(confirmButton.Interactable));
        descriptionPanel.Active = currentStep != CurrentAIEditStep.Confirm;
        descriptionText.Text = currentStep switch
        {
            CurrentAIEditStep.Condition => condition?.ConditionTypeDescription ?? "",
            CurrentAIEditStep.Action => action?.ActionTypeDescription ?? "",
            _ => "",
        };
        confirmConditionText.Text = conditionTabText.Text;
        confirmActionText.Text = actionTabText.Text;
    }

    private static SpriteDesign? Sign(bool isDone) =>
        SpriteManager.GetSpriteByKey(isDone ? "AISettingButtonTick" : "AISettingButtonCross");

    private void ConfirmAISelection()
    {
        if (currentStep == CurrentAIEditStep.Confirm) ConfirmAICommand();
        else ShowAISetupMenu(currentStep + 1, updated: true);
    }

    private void ConfirmAICommand()
    {
        var (conditionId, actionId) = (condition!.ConditionTypeId, action!.ActionTypeId);
        menu.Ask(done =>
        {
            if (rule == null) Owner.Create(conditionId, actionId, done);
            else Owner.Edit(rule, conditionId, actionId, done);
        }, () =>
        {
            menu.InitializeAIMenu();
            menu.ResetCopyPasteButtons();
            CloseMenu();
        });
    }

    private void ConfirmAISelectionClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ConfirmAISelection();
    }

    private void TabClicked(CurrentAIEditStep step)
    {
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        ShowAISetupMenu(step, updated: false);
    }
}
