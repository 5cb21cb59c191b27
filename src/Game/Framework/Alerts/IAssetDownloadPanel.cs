/*
 * Contract for the panel that downloads asset files by ID; AlertController darkens behind it as
 * for a wait.
 */
namespace Quorvane.Game;

public interface IAssetDownloadPanel
{
    AssetFileManager.DownloadPayload? StartDownloadAssets(HashSet<int> requiredFileIDs, int threadLimit,
        DownloadAssetsCompletionHandler? downloadDel, Action<bool> endAction, Action? leave = null);
    void ToggleStaticLoadingIndicator(bool shouldShow, string text);
    bool IsOpen();
}
