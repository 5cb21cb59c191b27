using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Tells how far a download of pictures and sounds is, on top of everything.</summary>
public sealed class AssetDownloadPanelController : Component, IAssetDownloadPanel
{
    private const float High = 46, Low = 30;

    /// <summary>Above the window's edge; the loading scene has its hints below.</summary>
    private const float Place = 62, AboveHints = 88;

    public SceneObject face = null!;
    public Image loadingImage = null!;
    public Label what = null!, loadingText = null!;

    private readonly Dictionary<int, int> fileProgressDictionary = [];
    private DownloadAssetsCompletionHandler? downloadDelegate;
    private AssetFileManager.DownloadPayload? currentDownloadPayload;
    private Action<bool>? currentEndAction;
    private int requiredDownload, currentDownloadSeed, lastProgress;
    private bool isDownloading;

    public AssetFileManager.DownloadPayload? StartDownloadAssets(HashSet<int> requiredFileIDs, int threadLimit, DownloadAssetsCompletionHandler? downloadDel, Action<bool> endAction) =>
        StartDownloadAssets(requiredFileIDs.Where(static id => id != 0).Select(DesignTables.Files.Find).OfType<QVFile>(), threadLimit, downloadDel, endAction);

    /// <summary>None, and success at once, when all files are here.</summary>
    public AssetFileManager.DownloadPayload? StartDownloadAssets(IEnumerable<QVFile> files, int threadLimit, DownloadAssetsCompletionHandler? downloadDel, Action<bool> endAction)
    {
        var missing = new Stack<QVFile>(files.Where(static file => !file.IsOnDevice()));
        if (missing.Count == 0)
        {
            endAction(true);
            return null;
        }
        fileProgressDictionary.Clear();
        // Whoever waits for the download before goes on with this one.
        (downloadDelegate, currentEndAction) = (downloadDel, isDownloading ? currentEndAction + endAction : endAction);
        (requiredDownload, lastProgress, isDownloading) = (missing.Count, 0, true);
        (what.Text, loadingText.Text, loadingText.Object.Active) = ("Loading pictures".Translate(), "0%", true);
        Object.Active = true;
        return currentDownloadPayload = AssetFileManager.Instance.downloadAssets(missing, new DownloadAssetsCompletionHandler(Object, AssetFilesDownloaded), ++currentDownloadSeed, threadLimit);
    }

    public void ToggleStaticLoadingIndicator(bool shouldShow, string text)
    {
        if (text.Length > 0) (what.Text, loadingText.Object.Active) = (text, false);
        isDownloading = false;
        requiredDownload = 0;
        Object.Active = shouldShow;
    }

    public bool IsOpen() => Object.ActiveInScene;

    /// <summary>Faces look out of the loading scene already.</summary>
    protected override void OnEnabled()
    {
        face.Active = GameController.CurrentScene != GameSceneName.LoadingScene;
        Object.Height = face.Active ? High : Low;
        Object.AnchoredPosition = new(0, face.Active ? Place : AboveHints);
    }

    protected override void OnCreated() => loadingImage.Sprite = Sprites.Current.Find("Props/" + FeatureManager.assetDownloadCrewSprite) ?? loadingImage.Sprite;

    protected override void OnFrame()
    {
        if (!isDownloading) return;
        var progress = fileProgressDictionary.Values.Sum();
        if (progress / requiredDownload > lastProgress)
        {
            lastProgress = progress / requiredDownload;
            loadingText.Text = lastProgress.ToString(CultureInfo.InvariantCulture) + "%";
        }
        if (progress / 100 >= requiredDownload) End(true);
    }

    private void AssetFilesDownloaded(string name, int progress, int fileId, bool success, int seed, Action? failAction, string error)
    {
        // Files of an older download still come in.
        if (!isDownloading || seed != currentDownloadSeed) return;
        fileProgressDictionary[fileId] = progress;
        downloadDelegate?.Invoke(name, progress, fileId, success, seed, failAction, error);
        if (!success && currentDownloadPayload?.DownloadFails >= AssetFileManager.MAX_ALLOWED_FAILED_DOWNLOADS) End(false);
    }

    private void End(bool success)
    {
        if (!success) currentDownloadPayload?.Stop();
        isDownloading = false;
        Object.Active = false;
        currentEndAction?.Invoke(success);
    }
}
