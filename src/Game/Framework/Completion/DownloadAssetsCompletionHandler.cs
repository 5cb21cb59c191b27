using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reports every file of a download until it is invalidated or its owner is gone.</summary>
public sealed class DownloadAssetsCompletionHandler : CompletionHandler
{
    public delegate void DownloadAssetsDelegate(
        string url, int fileProgress, int fileId, bool success, int downloadSeed, Action? failAction,
        string errorMessage);

    private DownloadAssetsDelegate? downloadDelegate;

    public DownloadAssetsCompletionHandler(SceneObject? owner, DownloadAssetsDelegate downloadDelegate)
    {
        AttachedObject = owner;
        this.downloadDelegate = downloadDelegate;
    }

    public override void Invoke() => Invoke("", 0, 0, false, 0, null, "");

    public void Invoke(string url, int fileProgress, int fileId, bool success, int downloadSeed, Action? failAction,
        string errorMessage)
    {
        if (AttachedObject.IsAlive())
            downloadDelegate?.Invoke(url, fileProgress, fileId, success, downloadSeed, failAction, errorMessage);
    }

    public override void Invalidate()
    {
        base.Invalidate();
        downloadDelegate = null;
    }
}
