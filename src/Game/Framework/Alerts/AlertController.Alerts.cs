using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class AlertController
{
    private const string AlertTemplate = "MenuPrefabs/AlertPanel";

    /// <summary>A text with one button. <paramref name="closeAction"/> runs once it is closed, in whatever way.</summary>
    public static void ShowAlert(string? title, string? message, bool isError = false, Action? closeAction = null, SpriteDesign? sprite = null,
        Action<bool>? checkBoxAction = null, string checkBoxMessage = "", string? okString = null, float delay = 0, Color? titleColor = null,
        bool canClickExterior = true, List<QVRequirementSet>? requirements = null, string? urlString = null, string? urlLink = null,
        bool blockShortcuts = false, float alertWidth = 264)
    {
        if (NobodyLooks(closeAction)) return;
        if (isError) QVSDebug.LogWarning("Error popup triggered.");
        AlertController.blockShortcuts = blockShortcuts;
        Front<IAlertPanel>(AlertTemplate).ShowAlertPanel(new AlertContent
        {
            Title = title, Message = message, IsError = isError, Closed = Closing(closeAction), Picture = sprite, CheckBoxClosed = checkBoxAction, CheckBoxText = checkBoxMessage,
            ButtonText = okString, Delay = delay, TitleColor = titleColor, CanClickOutside = canClickExterior, Requirements = requirements, LinkText = urlString, Link = urlLink, Width = alertWidth,
        });
    }

    public static void ShowAlertWithTitleIcon(string? title, SpriteDesign? titleIcon, string? message, bool isError = false, Action? closeAction = null,
        SpriteDesign? sprite = null, Action<bool>? checkBoxAction = null, string checkBoxMessage = "", string? okString = null, float delay = 0,
        Color? titleColor = null, bool canClickExterior = true, List<QVRequirementSet>? requirements = null, bool blockShortcuts = false)
    {
        if (NobodyLooks(closeAction)) return;
        AlertController.blockShortcuts = blockShortcuts;
        Front<IAlertPanel>(AlertTemplate).ShowAlertPanel(new AlertContent
        {
            Title = title, TitleIcon = titleIcon, Message = message, IsError = isError, Closed = Closing(closeAction), Picture = sprite, CheckBoxClosed = checkBoxAction,
            CheckBoxText = checkBoxMessage, ButtonText = okString, Delay = delay, TitleColor = titleColor, CanClickOutside = canClickExterior, Requirements = requirements,
        });
    }

    public static void HideAlert() => Made<IAlertPanel>()?.HideAlertPanel();

    /// <summary>An alert that lists what the player gets.</summary>
    public static void ShowRewardsAlert(string? title, string? message, List<QVResourceGroup> resourceGroups, bool isError = false, Action? closeAction = null,
        string? okString = "", float delay = 0, Color? titleColor = null, bool canClickExterior = true)
    {
        if (NobodyLooks(closeAction)) return;
        Front<IRewardsAlertPanel>("MenuPrefabs/RewardsAlertPanel").ShowAlertPanel(title, message, resourceGroups, isError, Closing(closeAction), okString,
            titleColor, delay, canClickExterior);
    }

    public static void HideRewardsAlert() => Made<IRewardsAlertPanel>()?.HideAlertPanel();

    /// <summary>The game restarts, as after an error that leaves it without a server.</summary>
    public static void ForceDisconnect(bool clearCache = false) => GameController.ReloadGame(clearCache, false, false, true);

    private static Action Closing(Action? closeAction) => () =>
    {
        HideGreyScreen();
        closeAction?.Invoke();
        Play("Click.ogg");
    };

    /// <summary>The client that checks battles goes on by itself.</summary>
    private static bool NobodyLooks(Action? closeAction)
    {
        if (!Configuration.IsBattleVerificationUser) return false;
        if (closeAction != null) closeAction();
        else GameController.ReloadGame(false, false, false, true);
        return true;
    }
}
