namespace Quorvane.Game;

public static partial class GameController
{
    /// <summary>Restarts the game through its loading scene, login included.</summary>
    /// <param name="stationLogin">The next login is to the fleet's starbase.</param>
    public static void ReloadGame(bool clearData = false, bool clearAssets = false, bool stationLogin = false,
        bool resetFeatureManager = true)
    {
        TutorialManager.SwitchOffTutorial();
        MessageManager.Instance.ResetInboxClaimQueue();
        MessageManager.Instance.ResetInboxNotificationQueue();
        if (resetFeatureManager)
        {
            FeatureManager.featureUpdated = false;
            FeatureManager.ResetApiUrlAppliedFlag();
        }
        UserManager.stationLogin = stationLogin;
        UserManager.OriginalQvUser = stationLogin ? UserManager.OriginalQvUser ?? UserManager.Instance.user : null;
        if (clearData)
        {
            SharedManager.ClearPlayerPrefVersionNumbers();
            SharedManager.DeleteDataFiles();
        }
        if (clearAssets) SharedManager.DeleteAssetFiles(deleteLanguageOnly: false);
        // The heartbeat belongs to the login that ends here.
        Heartbeat.Instance.StopHeartbeatCheck(disconnectHub: true);
        AssetFileManager.Instance.StopAllCoroutines();
        AlertController.HideAssetDownloadPanel();
        AlertController.HideDisconnectPanel();
        AlertController.ForgetAlert();
        // The screen that announces a battle would stay, and keep all taps from the game.
        AlertController.ToggleVSTransitionScreen(show: false);

        // A laptop may have travelled since the start. Hours and days have to be the new place's.
        TimeZoneInfo.ClearCachedData();
        if (CurrentSceneController is { } scene) scene.LoadNextScene(nameof(GameSceneName.LoadingScene));
        else SharedManager.GoToSceneAsync(nameof(GameSceneName.LoadingScene));
        DebugMethodCall.Clear();
    }
}
