namespace Quorvane.Game;

public static partial class AlertController
{
    private static IAssetDownloadPanel BringDownload(bool overGreyScreen) =>
        BringForward<IAssetDownloadPanel>("AssetDownloadPanel", overGreyScreen);

    /// <summary>
    /// Downloads files while the player watches the progress. If all are there, no panel disturbs a player who is
    /// typing.
    /// </summary>
    /// <param name="leave">
    /// What Escape does in the meantime, if the player can do without them. The end action doesn't run then.
    /// </param>
    public static AssetFileManager.DownloadPayload? StartAssetDownload(HashSet<int> requiredFileIDs,
        int threadLimit = 20,
        DownloadAssetsCompletionHandler? downloadDel = null, Action<bool>? endAction = null,
        bool showBlackOverlay = true, Action? leave = null)
    {
        if (requiredFileIDs.Any(static id => id != 0 && DesignTables.Files.Find(id) is { } file
            && !file.DoesFileExist()))
            return BringDownload(showBlackOverlay).StartDownloadAssets(requiredFileIDs, threadLimit, downloadDel,
                Answering(endAction), leave == null ? null : Closing(leave));
        endAction?.Invoke(true);
        return null;
    }

    public static void StartAssetDownload(HashSet<int> requiredFileIDs, int threadLimit,
        DownloadAssetsCompletionHandler? downloadDel,
        QVSTypedActionCompletionHandler<bool>? qvsTypedEndAction, bool showBlackOverlay = true) =>
            StartAssetDownload(requiredFileIDs, threadLimit, downloadDel, success => qvsTypedEndAction?.Invoke(success),
                showBlackOverlay);

    public static void HideAssetDownloadPanel()
    {
        if (Made<IAssetDownloadPanel>() != null) Panels[typeof(IAssetDownloadPanel)].Object.Active = false;
    }

    public static void ToggleStaticLoadingIndicator(bool shouldShow, string text = "")
    {
        var panel = Made<IAssetDownloadPanel>() ?? BringDownload(overGreyScreen: false);
        panel.ToggleStaticLoadingIndicator(shouldShow, text);
        isBusyShown = shouldShow;
        if (shouldShow) DarkenForWait();
        else HideGreyScreen();
    }
}
