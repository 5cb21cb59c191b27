using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>Questions: yes or no, one of several choices, a text, a price.</summary>
public static partial class AlertController
{
    private static IOptionPanel BringOptions() => BringForward<IOptionPanel>("MenuPrefabs/OptionPanel");

    /// <summary>Yes or no, with an action for each.</summary>
    public static void ShowOptionPanel(string? title, string? message, Action? yesAction, Action? noAction = null,
        float countdownTime = 0, SpriteDesign? sprite = null) =>
            BringOptions().ShowOptionPanel(new QuestionContent
            {
                Title = title, Message = message, Picture = sprite, Delay = countdownTime,
                Answered = Choosing(yesAction, noAction)
            });

    /// <summary>
    /// Yes or no, with one action that is told which. A call without an action, or with a lambda that would also suit
    /// the question for a text, means this one.
    /// </summary>
    [OverloadResolutionPriority(1)]
    public static void ShowOptionPanel(string? title, string? message, Action<bool>? yesAction = null,
        string? yesString = "", string? noString = "", SpriteDesign? sprite = null, float countdownTime = 0) =>
            BringOptions().ShowOptionPanel(new QuestionContent
            {
                Title = title, Message = message, YesText = yesString, NoText = noString, Picture = sprite,
                Delay = countdownTime, Answered = Answering(yesAction),
            });

    /// <summary>
    /// One button for each choice. Cancelled by its button, by Escape or after <paramref name="autoCancel"/> seconds.
    /// </summary>
    public static void ShowOptionPanel(string? title, string? message, AlertOptionButton[] buttons,
        Action<int>? optionAction = null, Action? cancelAction = null,
        float autoCancel = 0, bool showCancelButton = true)
    {
        BringOptions().ShowOptionPanel(title, message, buttons, index =>
        {
            HideGreyScreen();
            optionAction?.Invoke(index);
        }, () =>
        {
            HideGreyScreen();
            cancelAction?.Invoke();
        }, autoCancel, showCancelButton);
    }

    /// <summary>Asks for a text.</summary>
    public static void ShowOptionPanel(string? title, string? message, Action<string>? yesAction,
        string? yesString = "", string? noString = "",
        string inputFieldText = "", string inputFieldPlaceholderText = "", string? giantString = "")
    {
        var panel = BringOptions();
        panel.ShowOptionPanel(new QuestionContent
        {
            Title = title, Message = message, YesText = yesString, NoText = noString, Typed = inputFieldText,
            Placeholder = inputFieldPlaceholderText, GiantText = giantString, Answered = Answering(yes =>
            {
                if (!yes || yesAction == null) return;
                var typed = panel.InputText;
                panel.InputText = "";
                yesAction(typed);
            }),
        });
    }

    /// <summary>Offers to pay for what is missing.</summary>
    /// <param name="leftoverCost">What is missing; here the message names it.</param>
    public static void ShowMissingResourceOptionPanel(string? title, string? message, QVResourceGroup leftoverCost,
        QVResourceGroup vorazirCost, Action? yesAction,
        Action? noAction = null, float countdownTime = 0, SpriteDesign? sprite = null) =>
            BringOptions().ShowOptionPanel(new QuestionContent
            {
                Title = title, Message = message, Price = vorazirCost, Picture = sprite, Delay = countdownTime,
                Answered = Choosing(yesAction, noAction),
            });

    public static void ShowMissingResourceOptionPanel(string? title, QVResourceGroup leftoverCost,
        QVResourceGroup vorazirCost, Action? yesAction,
        Action? noAction = null, float countdownTime = 0, SpriteDesign? sprite = null) =>
            ShowMissingResourceOptionPanel(title, QVResourceGroup.GetRewardVorazirCostString(leftoverCost, vorazirCost),
                leftoverCost, vorazirCost, yesAction, noAction, countdownTime, sprite);

    /// <summary>Yes or no, with the price on the yes button.</summary>
    public static void ShowPurchaseOptionPanel(string? title, QVResourceGroup item, string? message,
        Action<bool>? yesAction = null, string? noString = "", SpriteDesign? sprite = null, float countdownTime = 0) =>
            BringOptions().ShowOptionPanel(new QuestionContent
            {
                Title = title, Message = message, Price = item, NoText = noString, Picture = sprite,
                Delay = countdownTime, Answered = Answering(yesAction),
            });

    public static void HideOptionPanel() => Made<IOptionPanel>()?.HideOptionPanel();

    public static void ShowQuitDialog() => PromptQuitDialogue();

    public static void PromptQuitDialogue() =>
        ShowOptionPanel("Exit".Translate(), "Are you sure you want to quit the game?".Translate(), yes =>
        {
            if (yes) ConfirmQuit();
        });

    public static void ConfirmQuit()
    {
        QVSDebug.LogWarning("Application Quit");
        GameController.WantsToQuit = true;
    }

    private static Action<bool> Answering(Action<bool>? action) => yes =>
    {
        HideGreyScreen();
        action?.Invoke(yes);
    };

    /// <summary>Without an action for yes, a yes runs the one for no.</summary>
    private static Action<bool> Choosing(Action? yesAction, Action? noAction) =>
        Answering(yes => (yes && yesAction != null ? yesAction : noAction)?.Invoke());
}
