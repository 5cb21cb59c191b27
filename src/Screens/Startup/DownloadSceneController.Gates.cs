using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What can keep players out of the game: a full device, a lost key, maintenance, a version, a refused login.
/// </summary>
public sealed partial class DownloadSceneController
{
    /// <summary>Shown once per run of the program.</summary>
    [PerSession] private static partial bool maintenanceNoticeShown { get; set; }
    [PerSession] private static partial bool isKeyLossReported { get; set; }

    /// <summary>Starts loading again, with the stored tables or without them.</summary>
    public static void ReloadScene(bool deleteData)
    {
        if (deleteData) DataFiles.DeleteAll();
        Scenes.Current.Load("LoadingScene");
    }

    /// <summary>False if the device is too full. The player is told so, and the game ends with the alert.</summary>
    private static bool HasEnoughFreeSpace()
    {
        if (Device.HasRoom(Device.MinFreeSpace)) return true;
        AlertController.ShowAlert("Error".Translate(), Device.DiskFullText(Device.MinFreeSpace),
            closeAction: static () => GameController.WantsToQuit = true);
        return false;
    }

    /// <summary>Without the key the login would begin a new player, so the game ends.</summary>
    private static void ReportLockedKey() =>
        AlertController.ShowAlert("Error".Translate(),
            $"{"The file with the key to your ship can't be opened. Close any program that uses it, and start the game again.".Translate()}\n\n{Markup.Plain(Preferences.Credentials.FilePath)}",
            closeAction: static () => GameController.WantsToQuit = true);

    /// <summary>
    /// A player who closes the alert begins with a new ship, so a backup must be copied back before that.
    /// </summary>
    private static void ReportLostKey() => AlertController.ShowAlert("Oops".Translate(),
        $"{"The file with the key to your ship is damaged. If the ship is registered, \"I have an account\" brings it back. If you have a backup of the file, close the game now and copy it here:".Translate()}\n\n{Markup.Plain(Preferences.Credentials.FilePath)}",
        closeAction: static () => isKeyLossReported = true);

    /// <summary>Why the server on this computer can't start: players who click on an icon see no console.</summary>
    private static void ShowObstacle(Exception why)
    {
        Log.Error(why.Message);
        static void Quit() => GameController.WantsToQuit = true;
        if (why is not DamagedWorldException damage)
        {
            AlertController.ShowAlert("Oops".Translate(), why.Message, closeAction: Quit);
            return;
        }
        AlertController.ShowOptionPanel("Oops".Translate(),
            "The world is damaged. Its last good copy is from {0}. Do you want to continue from that copy? The damaged one is kept.".Filled(damage.Copied.ToDateText()),
            static () => ServerAddress.GoOnWithCopy!(), Quit);
    }

    /// <summary>
    /// Third-party services hear of the player only with consent. If none is connected, there is nothing to ask.
    /// </summary>
    private static bool NeedsConsent =>
        FeatureManager.checkConsent && Reporters.IsAnyPresent && Preferences.Current.GetInt("ConsentAcquired") != 1;

    /// <summary>Reports maintenance, and versions that are too old.</summary>
    /// <returns>Whether loading ends there.</returns>
    private bool StopBySettings()
    {
        var settings = Settings.settings;
        if (settings.IsUnderMaintenance(SharedManager.CurrentTime()))
        {
            AlertController.ShowAlert(new AlertContent
            {
                Title = settings.MaintenanceTitle.Length > 0 ? settings.MaintenanceTitle : "Maintenance".Translate(),
                Message = settings.MaintenanceMessage, Closed = static () => ReloadScene(deleteData: false),
                BlocksShortcuts = true,
            });
            return true;
        }
        try
        {
            Configuration.Instance.InitializeGameVersions();
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            // A wrong value in the server's settings must not keep players out.
            Log.Warning($"The versions that the server asks for can't be read, minimum \"{settings.MinimumVersion}\", recommended \"{settings.RecommendedVersion}\": {e.Message}");
            return false;
        }
        if (newVersionNotificationButton.IsAlive())
            newVersionNotificationButton.Object.Active = !Configuration.Instance.RecommendedVersionMet;
        if (Configuration.Instance.IsServerOlder)
        {
            AlertController.ShowAlert(new AlertContent
            {
                Title = "Oops".Translate(),
                Message = "This server is older than your game. Ask whoever runs it to update it.".Translate(),
                Closed = static () => ReloadScene(deleteData: false), BlocksShortcuts = true,
            });
            return true;
        }
        if (Configuration.Instance.MinimumVersionMet) return false;
        AlertController.ShowAlert("New Version".Translate(),
            "A new version of Quorvane is available. Please update to version {0} or above when available.".Filled(
                settings.MinimumVersion),
            closeAction: GoToAppStore);
        return true;
    }

    /// <summary>
    /// Leads to the newest version. What this one has kept is deleted, since the next one can't use it.
    /// </summary>
    private void GoToAppStore()
    {
        SharedManager.ClearPlayerPrefVersionNumbers();
        SharedManager.DeleteDataFiles();
        SharedManager.GetNewVersion(static () => ReloadScene(deleteData: false));
    }

    private static void ShowFailure(string message) =>
        AlertController.ShowAlert("Oops".Translate(), message, closeAction: static () => ReloadScene(deleteData: true));

    /// <summary>Says that a part of the game, or of the player's data, didn't arrive.</summary>
    private void ShowLoss(StartupStep step)
    {
        WriteDebug("Debug Fail: " + step.Message);
        ShowFailure(step.Message);
    }

    private static void ShowLoginFailure(StartupStep login)
    {
        var message = login.Message;
        static void AnotherLogin()
        {
            // Nobody is logged in, so every address must be accepted: a ban may be lifted, for example.
            UserManager.Instance.user = new QVUser();
            AlertController.ShowLoginPanel(static () => ReloadScene(deleteData: false));
        }
        switch (login.Code)
        {
            case ErrorCode.AuthenticationJWTFailed:
                // The message is the address of the account whose password is asked for.
                if (MenuPanelController.OpenMenuPanel("JWTLoginPanel",
                        GameController.CurrentSceneController?.GetMenuPanel()) is { } panel)
                    panel.Get<JWTLoginMenuPanel>()!.SetEmailAddress(message);
                break;
            case ErrorCode.UserAccountBanned:
                AlertController.ShowAlert(new AlertContent
                {
                    Title = "Account Banned".Translate(),
                    Message = "Your account has been banned. Please contact support via {0} if you believe to be in error.".Filled(Settings.settings.SupportEmail),
                    Closed = AnotherLogin, ButtonText = "Retry".Translate().Capitals(),
                });
                break;
            case ErrorCode.TooManyAccounts:
                AlertController.ShowAlert("Oops".Translate(), message, closeAction: AnotherLogin);
                break;
            case ErrorCode.TimeLimitReached:
                AlertController.ShowOptionPanel("Oops".Translate(), message,
                    [new AlertOptionButton("Retry".Translate(), static () => ReloadScene(deleteData: true)),
                        .. string.IsNullOrWhiteSpace(UserManager.Instance.user.Email)
                                ? Array.Empty<AlertOptionButton>()
                                : [new AlertOptionButton("Switch Account".Translate(), AnotherLogin)]
                    ],
                    cancelAction: static () => ReloadScene(deleteData: true), showCancelButton: false);
                break;
            default:
                // The login to a starbase may have been refused. The next one leads to the player's own ship.
                UserManager.stationLogin = false;
                UserManager.OriginalQvUser = null;
                ShowFailure(message);
                break;
        }
    }

    /// <summary>Progress on a test server doesn't last.</summary>
    /// <returns>Whether the player is told so now; the game opens after that.</returns>
    private bool ShowBetaDisclaimer()
    {
        if (Configuration.IsProdEnvironment || !FeatureManager.showTestServerNotification
                || Preferences.Current.GetInt("DontShowBetaNotification") == 1)
            return false;
        AlertController.ShowAlert(new AlertContent
        {
            Title = "Running Staging Version".Translate(),
            Message = $"{"You have installed a staging version of Quorvane.".Translate()}\n\n<color=yellow>{"Note".Translate().WithValue("Progress is not saved in staging versions.".Translate())}</color>",
            Closed = OpenGame, ButtonText = "I Understand".Translate(),
            CheckBoxText = "Don't show this again".Translate(), CheckBoxClosed = static isTicked =>
            {
                if (!isTicked) return;
                Preferences.Current.SetInt("DontShowBetaNotification", 1);
                Preferences.Current.Save();
            },
        });
        return true;
    }

    /// <summary>Maintenance that is still to come is announced before the game opens.</summary>
    /// <returns>Whether there is any to announce; the game opens after that.</returns>
    private bool AnnounceMaintenance()
    {
        var settings = Settings.settings;
        var until = settings.MaintenanceDate - SharedManager.CurrentTime();
        if (maintenanceNoticeShown || string.IsNullOrWhiteSpace(settings.MaintenanceMessage) || until <= TimeSpan.Zero)
            return false;
        maintenanceNoticeShown = true;
        AlertController.ShowAlert("Scheduled Server Maintenance".Translate(),
            "We will be performing a scheduled server maintenance beginning in {0} minutes. You will not be able to login or perform any actions while the server is under maintenance.".Filled((int)until.TotalMinutes),
            closeAction: OpenGame);
        return true;
    }
}
