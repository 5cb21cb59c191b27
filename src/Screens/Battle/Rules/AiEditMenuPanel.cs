using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Writes one rule: when, then what, then once more both together.</summary>
public sealed class AiEditMenuPanel : MenuPanel
{
    public Button conditionTab = null!;
    public Label conditionTabText = null!;
    public Button actionTab = null!;
    public Label actionTabText = null!;
    public Button readyTab = null!;
    public SceneObject selectionsPanel = null!;
    public SceneObject categoryContent = null!;
    public SceneObject innerPanel = null!;
    public SceneObject innerContent = null!;
    public SceneObject confirmPanel = null!;
    public Label confirmConditionText = null!;
    public Label confirmActionText = null!;
    public Label descriptionText = null!;
    public Button confirmButton = null!;
    public Template buttonTemplate = null!;

    private AIMenuPanel menu = null!;
    private QVAIAction? rule;
    private RuleChoices choices = null!;
    private ConditionTypeDesign? condition;
    private ActionTypeDesign? action;
    private (ConditionTypeCategory Category, ConditionTypeParameter Parameter)? open;

    public CurrentAIEditStep currentStep { get; private set; }

    private RuleOwner Owner => menu.Owner;

    /// <param name="changed">None for a new rule.</param>
    public void Open(AIMenuPanel from, QVAIAction? changed, CurrentAIEditStep step)
    {
        (menu, rule, choices) = (from, changed, new RuleChoices(from.Owner));
        (condition, action) = (changed?.ConditionTypeDesign, changed?.ActionTypeDesign);
        if (condition is { ConditionTypeCategory: not ConditionTypeCategory.None }) open = (condition.ConditionTypeCategory, condition.ConditionTypeParameter);
        titleText.OrNone()?.Text = string.Format(CultureInfo.InvariantCulture, "Command {0}".Translate(), (changed == null ? Owner.Rules.Count : Owner.Rules.ToList().IndexOf(changed)) + 1);
        ShowAISetupMenu(step);
    }

    public void ShowAISetupMenu(CurrentAIEditStep step)
    {
        if (step != CurrentAIEditStep.Condition && condition == null) return;
        currentStep = step;
        TutorialManager.ShowTip(step == CurrentAIEditStep.Condition ? TutorialTip.Condition : TutorialTip.Action);
        var isReady = step == CurrentAIEditStep.Confirm;
        selectionsPanel.Active = !isReady;
        confirmPanel.Active = isReady;
        if (step == CurrentAIEditStep.Condition) ShowConditions();
        else if (step == CurrentAIEditStep.Action) ShowActions();
        Refresh();
    }

    private void ShowConditions()
    {
        innerPanel.Active = true;
        categoryContent.DestroyChildren();
        innerContent.DestroyChildren();
        if (AIManager.GetConditionTypeByID(1) is { } always) Add(categoryContent, Owner.NameOf(always), AIButtonType.Default, condition == always, () => Select(always));
        foreach (var pair in choices.Categories)
        {
            Add(categoryContent, CategoryTexts.Of(pair.Category, pair.Parameter), AIButtonTypes.Of(pair.Category), open == pair, () =>
            {
                // A second tap closes it.
                open = open == pair ? null : pair;
                if (condition != null && condition.ConditionTypeCategory != pair.Category && condition.ConditionTypeParameter != pair.Parameter) condition = null;
                ShowAISetupMenu(CurrentAIEditStep.Condition);
            });
        }
        if (open is not { } shown) return;
        foreach (var each in choices.Conditions(shown.Category, shown.Parameter)) Add(innerContent, Owner.NameOf(each), AIButtonTypes.Of(each.ConditionTypeCategory), condition == each, () => Select(each));
    }

    private void ShowActions()
    {
        innerPanel.Active = true;
        categoryContent.DestroyChildren();
        innerContent.DestroyChildren();
        var all = choices.Actions(condition!);
        // What is aimed at stands at the right, all else at the left.
        foreach (var each in all) Add(each.ActionTypeCategory == ActionTypeCategory.Target ? innerContent : categoryContent, Owner.NameOf(each), AIButtonTypes.Of(each), action == each, () => Select(each));
        if (innerContent.Children.Count == 0) innerPanel.Active = false;
    }

    /// <summary>The second tap on the same goes on.</summary>
    private void Select(ConditionTypeDesign chosen)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (condition == chosen)
        {
            ConfirmAISelection();
            return;
        }
        condition = chosen;
        if (chosen.ConditionTypeCategory == ConditionTypeCategory.None) open = null;
        ShowAISetupMenu(CurrentAIEditStep.Condition);
    }

    private void Select(ActionTypeDesign chosen)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (action == chosen)
        {
            ConfirmAISelection();
            return;
        }
        action = chosen;
        ShowAISetupMenu(CurrentAIEditStep.Action);
    }

    private void Refresh()
    {
        conditionTabText.Text = condition == null ? "" : Owner.NameOf(condition);
        actionTabText.Text = action == null ? "" : Owner.NameOf(action);
        conditionTab.IsSelected = currentStep == CurrentAIEditStep.Condition;
        (actionTab.IsSelected, actionTab.Interactable) = (currentStep == CurrentAIEditStep.Action, condition != null);
        (readyTab.IsSelected, readyTab.Interactable) = (currentStep == CurrentAIEditStep.Confirm, condition != null && action != null);
        confirmButton.Interactable = currentStep == CurrentAIEditStep.Condition ? condition != null : action != null;
        descriptionText.Text = currentStep switch
        {
            CurrentAIEditStep.Condition => condition?.ConditionTypeDescription ?? "",
            CurrentAIEditStep.Action => action?.ActionTypeDescription ?? "",
            _ => "",
        };
        (confirmConditionText.Text, confirmActionText.Text) = (conditionTabText.Text, actionTabText.Text);
    }

    private void ConfirmAISelection()
    {
        if (currentStep == CurrentAIEditStep.Confirm) ConfirmAICommand();
        else ShowAISetupMenu(currentStep + 1);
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
        ShowAISetupMenu(step);
    }

    private void Add(SceneObject list, string text, AIButtonType look, bool isChosen, Action click) => buttonTemplate.Make<AIEditButton>(list).Show(text, look, isChosen, click);
}
