using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Refreshes settings and live operations of an earlier day before a scene begins.</summary>
public partial class SettingsManager
{
    private const string SettingsVersion = "ServerSettingVersion";

    /// <summary>Notes that the loading scene has brought everything up to these settings.</summary>
    public void SettingsApplied() =>
        SharedManager.SaveDesignVersionPlayerPref(SettingsVersion, settings.ServerSettingVersion);

    /// <summary>
    /// Prepares a new scene: settings and live operations from an earlier day are refreshed, and a lost login is
    /// renewed. A failure, or a change that needs new tables, leads back to the loading scene.
    /// </summary>
    public void PrepareScene(Action ready)
    {
        if (IsDue("SettingsRefresh")) settingsDownloaded = false;
        Step(settingsDownloaded, DownloadSettings, () =>
        {
            if (Preferences.Current.GetInt(Configuration.Cache + SettingsVersion) != settings.ServerSettingVersion)
            {
                StartOver("Design Version Mismatch Detected".Translate());
                return;
            }
            if (IsDue("LiveOpsRefresh")) liveOpsDownloaded = false;
            Step(liveOpsDownloaded, DownloadLiveOps, () =>
                Step(UserManager.Instance.loginUserId != 0, UserManager.Instance.DownloadUserLogin, ready));
        });
    }

    private static bool IsDue(string key) => RefreshDateHelper.ShouldRefresh(key, RefreshDateHelper.SERVER_RESET_HOUR,
        RefreshDateHelper.SERVER_RESET_MINUTE);

    private static void Step(bool isDone, Action<DownloadDelegate> download, Action next)
    {
        if (isDone) next();
        else download((message, success, _) =>
        {
            if (success) next();
            else StartOver(message);
        });
    }

    private static void StartOver(string message) =>
        AlertController.ShowAlert("Oops".Translate(), message, isError: true,
            closeAction: static () => SharedManager.GoToSceneAsync(nameof(GameSceneName.LoadingScene)));
}
