using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Texts with one button. Questions are in <c>Options.cs</c>, the server's refusals in <c>Reload.cs</c>.
/// </summary>
public static partial class AlertController
{
    private const string AlertTemplate = "MenuPrefabs/AlertPanel";

    /// <summary>Closing the last alert reloads the game. Also true when that alert is already closed.</summary>
    [PerSession] private static partial bool lastAlertReloads { get; set; }

    private static bool IsReloadAlertOpen => lastAlertReloads && IsAlertOpen;

    /// <summary>
    /// A text with one button. <paramref name="closeAction"/> runs once it is closed, in whatever way.
    /// </summary>
    public static void ShowAlert(string? title, string? message, bool isError = false, Action? closeAction = null,
        SpriteDesign? sprite = null) =>
            ShowAlert(new AlertContent
            {
                Title = title, Message = message, IsError = isError, Closed = closeAction, Picture = sprite
            });

    /// <summary>An alert with more to it, such as a link or a check box.</summary>
    public static void ShowAlert(AlertContent content)
    {
        if (Configuration.IsBattleVerificationUser)
        {
            GoOnAlone(content);
            return;
        }
        // An alert must not cover the notice that the player has to log in or to load the game again. What was to
        // follow the alert ends with this login.
        if (IsDisconnected || IsReloadAlertOpen) return;
        lastAlertReloads = content.ReloadsGame;
        if (content.IsError) QVSDebug.LogWarning("Error popup triggered.");
        blockShortcuts = content.BlocksShortcuts;
        BringForward<IAlertPanel>(AlertTemplate).ShowAlertPanel(content with { Closed = Closing(content.Closed) });
    }

    /// <summary>Closes the open alert without what was to follow it: the game that it was about is over.</summary>
    internal static void ForgetAlert()
    {
        if (!IsAlertOpen) return;
        Made<IAlertPanel>()!.Forget();
        HideGreyScreen();
    }

    public static void HideAlert() => Made<IAlertPanel>()?.HideAlertPanel();

    /// <summary>An alert that lists what the player gets.</summary>
    public static void ShowRewardsAlert(string? title, string? message, List<QVResourceGroup> resourceGroups,
        bool isError = false, Action? closeAction = null,
        string okString = "", float delay = 0, Color? titleColor = null, bool canClickExterior = true)
    {
        var content = new AlertContent
        {
            Title = title, Message = message, IsError = isError, Closed = closeAction, ButtonText = okString,
            Delay = delay, TitleColor = titleColor, CanClickOutside = canClickExterior,
        };
        if (Configuration.IsBattleVerificationUser) GoOnAlone(content);
        else
            BringForward<IRewardsAlertPanel>("MenuPrefabs/RewardsAlertPanel")
                .ShowAlertPanel(content with { Closed = Closing(closeAction) }, resourceGroups);
    }

    public static void HideRewardsAlert() => Made<IRewardsAlertPanel>()?.HideAlertPanel();

    /// <summary>The game restarts, as after an error that leaves it without a server.</summary>
    public static void ForceDisconnect(bool clearCache = false) => GameController.ReloadGame(clearData: clearCache);

    private static Action Closing(Action? closeAction) => () =>
    {
        HideGreyScreen();
        closeAction?.Invoke();
        Play("Click.ogg");
    };

    /// <summary>
    /// The client that checks battles has nobody who could close an alert: what was to follow it happens at once. If
    /// nothing was to follow, the game reloads.
    /// </summary>
    private static void GoOnAlone(AlertContent content)
    {
        if (content.Closed != null) content.Closed();
        else GameController.ReloadGame();
    }
}
