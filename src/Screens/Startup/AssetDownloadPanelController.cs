using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows how far a download of pictures and sounds has got, on top of everything.</summary>
public sealed class AssetDownloadPanelController : Component, IAssetDownloadPanel
{
    private const float High = 46, Low = 30;

    /// <summary>The panel's height above the window's lower edge. The loading scene has its hints below it.</summary>
    private const float Place = 62, AboveHints = 88;

    public SceneObject face = null!;
    public Image loadingImage = null!;
    public Label what = null!, loadingText = null!;

    /// <summary>News may ask for pictures while others are on their way: each caller waits for its own.</summary>
    private readonly List<Download> downloads = [];
    private int lastSeed;

    private sealed class Download(int required, DownloadAssetsCompletionHandler? handler, Action<bool> end,
        Action? leave)
    {
        public int Required => required;
        public DownloadAssetsCompletionHandler? Handler => handler;
        public Action<bool> End => end;
        public Action? Leave => leave;
        public AssetFileManager.DownloadPayload? Payload { get; set; }

        /// <summary>Of each file, in percent.</summary>
        public Dictionary<int, int> Progress { get; } = [];

        public bool IsOver => Progress.Values.Sum() >= 100 * required;
        public bool HasFailed => Payload?.DownloadFails >= AssetFileManager.MAX_ALLOWED_FAILED_DOWNLOADS;
    }

    public AssetFileManager.DownloadPayload? StartDownloadAssets(HashSet<int> requiredFileIDs, int threadLimit,
        DownloadAssetsCompletionHandler? downloadDel, Action<bool> endAction, Action? leave = null) =>
            StartDownloadAssets(
                requiredFileIDs.Where(static id => id != 0).Select(DesignTables.Files.Find).OfType<QVFile>(),
                threadLimit, downloadDel, endAction, leave);

    /// <summary>Null, and success at once, when all files are here.</summary>
    public AssetFileManager.DownloadPayload? StartDownloadAssets(IEnumerable<QVFile> files, int threadLimit,
        DownloadAssetsCompletionHandler? downloadDel, Action<bool> endAction, Action? leave = null)
    {
        var missing = new Stack<QVFile>(files.Where(static file => !file.DoesFileExist()));
        if (missing.Count == 0)
        {
            endAction(true);
            return null;
        }
        var download = new Download(missing.Count, downloadDel, endAction, leave);
        downloads.Add(download);
        what.Text = "Loading pictures".Translate();
        loadingText.Text = "0%";
        loadingText.Object.Active = true;
        SharedManager.ShowOnLongWait(Object);
        lastSeed++;
        download.Payload = AssetFileManager.Instance.downloadAssets(missing,
            new DownloadAssetsCompletionHandler(Object, (name, progress, fileId, success, seed, failAction, error) =>
            {
                if (!downloads.Contains(download)) return;
                // A file that is tried again begins at 0, but the number on the screen must not fall.
                download.Progress[fileId] = Math.Max(progress, download.Progress.GetValueOrDefault(fileId));
                download.Handler?.Invoke(name, progress, fileId, success, seed, failAction, error);
                if (!success && download.HasFailed) End(download, success: false);
            }), lastSeed, threadLimit);
        return download.Payload;
    }

    public void ToggleStaticLoadingIndicator(bool shouldShow, string text)
    {
        if (text.Length > 0)
        {
            what.Text = text;
            loadingText.Object.Active = false;
        }
        if (shouldShow || downloads.Count > 0) SharedManager.ShowOnLongWait(Object);
        else Object.Active = false;
    }

    public bool IsOpen() => Object.ActiveInScene;

    /// <summary>The loading scene already shows faces of its own.</summary>
    protected override void OnEnabled()
    {
        face.Active = GameController.CurrentScene != GameSceneName.LoadingScene;
        Object.Height = face.Active ? High : Low;
        Object.AnchoredPosition = new(0, face.Active ? Place : AboveHints);
    }

    protected override void OnCreated() =>
        loadingImage.Sprite = Sprites.Current.Find("Props/" + FeatureManager.assetDownloadCrewSprite)
            ?? loadingImage.Sprite;

    protected override void OnFrame()
    {
        if (downloads.Count == 0) return;
        loadingText.Text = (downloads.Sum(static download => download.Progress.Values.Sum()) / downloads.Sum(
            static download => download.Required)).ToString(CultureInfo.InvariantCulture) + "%";
        foreach (var download in downloads.Where(static download => download.IsOver).ToArray())
            End(download, success: true);
    }

    /// <summary>
    /// Downloads still running here belong to a game that is restarting: nobody is waiting for them any more.
    /// </summary>
    protected override void OnDisabled() => downloads.Clear();

    /// <summary>Lets Escape end a download: on a broken line a file takes minutes to fail.</summary>
    protected override void OnKey(Key key)
    {
        if (downloads.FindLast(static download => download.Leave != null) is not { } download
                || !AlertController.TakeEscape(this, key))
            return;
        download.Payload?.Abandon();
        Drop(download, download.Leave!);
    }

    private void End(Download download, bool success)
    {
        if (!success) download.Payload?.Stop();
        Drop(download, () => download.End(success));
    }

    private void Drop(Download download, Action then)
    {
        if (!downloads.Remove(download)) return;
        if (downloads.Count == 0) Object.Active = false;
        then();
    }
}
