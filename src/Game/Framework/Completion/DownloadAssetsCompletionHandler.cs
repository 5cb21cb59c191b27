/*
 * Passes the progress and the outcome of each file to one callback, any number of times. It
 * doesn't go through the base class's Report, which would end the wait after the first call, and
 * checks only that the owner is alive. Invalidate ends the reports.
 */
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

    /// <summary>
    /// A call through the base type carries no details and arrives as a failure with an empty
    /// address.
    /// </summary>
    public override void Invoke() => Invoke("", fileProgress: 0, fileId: 0, success: false, downloadSeed: 0,
        failAction: null, errorMessage: "");

    public void Invoke(string url, int fileProgress, int fileId, bool success, int downloadSeed, Action? failAction,
        string errorMessage)
    {
        if (AttachedObject.IsAlive())
            downloadDelegate?.Invoke(url, fileProgress, fileId, success, downloadSeed, failAction, errorMessage);
    }

    public override void Invalidate()
    {
        // The base class drops the owner but doesn't know this delegate, so it is released here.
        base.Invalidate();
        downloadDelegate = null;
    }
}
