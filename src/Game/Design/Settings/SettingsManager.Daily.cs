using Quorvane.Engine;

namespace Quorvane.Game;

public partial class SettingsManager
{
    private const string SettingsVersion = "ServerSettingVersion";

    /// <summary>The loading scene has brought everything up to these settings.</summary>
    public void SettingsApplied() => SharedManager.SaveDesignVersionPlayerPref(SettingsVersion, settings.ServerSettingVersion);

    /// <summary>
    /// What a scene does before it begins: brings settings, live operations and login up to date where they are older than a
    /// day. What fails, or has changed so much that the tables don't fit, leads back to the loading scene.
    /// </summary>
    public void PrepareScene(Action ready)
    {
        if (IsDue("SettingsRefresh")) settingsDownloaded = false;
        Step(settingsDownloaded, DownloadSettings, () =>
        {
            if (Preferences.Current.GetInt(Configuration.Cache + SettingsVersion) != settings.ServerSettingVersion)
            {
                StartAnew("Design Version Mismatch Detected".Translate());
                return;
            }
            if (IsDue("LiveOpsRefresh")) liveOpsDownloaded = false;
            Step(liveOpsDownloaded, DownloadLiveOps, () =>
                Step(UserManager.Instance.loginUserId != 0, UserManager.Instance.DownloadUserLogin, ready));
        });
    }

    private static bool IsDue(string key) => RefreshDateHelper.ShouldRefresh(key, RefreshDateHelper.SERVER_RESET_HOUR, RefreshDateHelper.SERVER_RESET_MINUTE);

    private static void Step(bool isDone, Action<DownloadDelegate> download, Action next)
    {
        if (isDone) next();
        else download((message, success, _) =>
        {
            if (success) next();
            else StartAnew(message);
        });
    }

    private static void StartAnew(string message) => AlertController.ShowAlert("Oops".Translate(), message, isError: true,
        closeAction: static () => SharedManager.GoToSceneAsync(nameof(GameSceneName.LoadingScene)));
}
