namespace Quorvane.Game;

public static partial class GameController
{
    /// <summary>Starts the game with another player on this device. Only the pictures stay from the last one.</summary>
    public static void ChangePlayer(bool clearAssets = false)
    {
        GuideController.Instance.EndGuide();
        TutorialManager.ResetStates();
        NotificationController.CancelAllNotifications();
        PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.User);
        ReloadGame(clearData: true, clearAssets);
    }

    /// <summary>
    /// Does nothing when the player has this language already. The game restarts once the server knows it, or the next
    /// login would bring the old one back.
    /// </summary>
    /// <param name="refused">The language stays as it was.</param>
    public static void ChangeLocalizationLanguage(string key, Action? refused = null)
    {
        if (Configuration.isChinaBuild || key == LocalizationManager.CurrentServerLanguage) return;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        UserManager.Instance.UpdateUserLanguageKey(key, failure =>
        {
            AlertController.HideWaitPanel();
            if (failure != null)
            {
                AlertController.ShowRefusal(failure);
                refused?.Invoke();
                return;
            }
            LocalizationManager.Instance.ChangeLanguage(key);
            LocalizationManager.Instance.ClearTranslations();
            // Names in the tables and some pictures are of the old language.
            SharedManager.DeleteAssetFiles(deleteLanguageOnly: true);
            ReloadGame(clearData: true);
        });
    }
}
